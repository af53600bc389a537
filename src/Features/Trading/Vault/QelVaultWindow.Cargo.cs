/*
 * Builds and paints the cargo: the vault and bag grids, their search and filter chips, the purses,
 * and the buttons for sorting and depositing with their hint line. BuildCargo wires the pieces,
 * and PaintCargo redraws everything from Src and the window's own state. Search and filter never
 * touch the grids directly; they ask for a repaint. Within a paint the order matters, since
 * PaintPages may settle on another vault and PaintControls counts the cells that the grids have
 * just been given.
 */
using Selvane;

namespace Qel;

// The two grids, and the search and filters that narrow both.
public sealed partial class QelVaultWindow
{
    const int VaultCols = 10, BagCols = 6;
    const float VaultCellMax = 152, BagCellMax = 130;

    static readonly string[] Filters = ["ALL", "GEAR", "USABLE", "MATERIALS"];

    string bagFilter = Filters[0];
    bool cascadeArmed;
    CellGrid vaultGrid = null!, bagGrid = null!;
    KeyedList<string, string> filters = null!;

    string Search => Piece<TextField>("vt_search").Value.Trim();
    bool IsFiltering => Search.Length > 0 || bagFilter != Filters[0];

    void BuildCargo(Wiring wiring)
    {
        vaultGrid = new(Piece("vt_vaultgrid"), "cgc", (place, well, _) => Tap(place.Item!, well, inBag: false), AddBoundMark);
        bagGrid = new(Piece("vt_baggrid"), "cgc", (place, well, _) => Tap(place.Item!, well, inBag: true), AddBoundMark);
        filters = new(Piece("vt_filters"), "trading/chip", key => key, (chip, key) =>
        {
            chip.Classes.Set("k-chip--on", key == bagFilter);
            chip.Find<Label>()!.Text = Reckoning.Cap(key);
        })
        { SelectedClass = null, Clicked = (key, _) => Filter(key) };
        wiring.On<ValueChange<string>>(Piece("vt_search"), _ => PaintSoon());
        wiring.On<GeometryChange>(Piece("vt_vaultscroll"), _ => SizeAllCells());
        wiring.On<GeometryChange>(Piece("vt_bagscroll"), _ => SizeAllCells());

        // The mark ignores the pointer, so that a tap on it is not kept from the cell beneath.
        static void AddBoundMark(Element well) => well.Add(new Element { Classes = { "cell__bound" }, IgnoresPointer = true });
    }

    void Filter(string key)
    {
        // Tapping the chip that is already on makes no sound and causes no repaint.
        if (key == bagFilter) return;
        bagFilter = key;
        QelUIAudio.Tick();
        PaintSoon();
    }

    /// <summary>
    /// Both the name and the chip must agree; case is ignored in the name. A null item, that is a
    /// free slot, fails at once.
    /// </summary>
    bool Matches(SelvaneInventoryItem? item, string search) =>
        item is not null && item.ShownName.Contains(search, StringComparison.OrdinalIgnoreCase) && bagFilter switch
        {
            "GEAR" => VaultOrder.IsGear(item),
            "USABLE" => VaultOrder.IsUsable(item),
            "MATERIALS" => VaultOrder.IsMaterial(item),
            _ => true,
        };

    void PaintCargo()
    {
        if (!Src.BagItems.Concat(Src.Storage.Items).Any(item => item.Oid == selectedOid)) selectedOid = 0;
        // Must come before the vault grid is shown: it may change the vault key that CurrentVault
        // looks up, or ask for another page.
        PaintPages();
        PaintPurse("vt_purse_k0", "vt_purse_v0", VeridaId, "Verida");
        PaintPurse("vt_purse_k1", "vt_purse_v1", DovozId, "Dovoz");
        filters.Show(Filters);

        var search = Search;
        var narrows = IsFiltering;
        var bagSlots = Src.Bags.Slots.ToArray();
        var carried = bagSlots.Count(place => place.Item is not null);
        // Without a current vault the grid is shown empty rather than left with its old cells.
        vaultGrid.Show(Narrow(CurrentVault() is { } shown ? Holdings.SlotsOf(vault, shown) : []));
        bagGrid.Show(Narrow(bagSlots));
        Set("vt_bagn", bagSlots.Length > 0 ? $"{carried} / {bagSlots.Length}" : "No bag on this client yet");
        Meter("vt_bmeter", carried, bagSlots.Length);
        if (cascadeArmed) PlayCascade();
        PaintControls(carried);

        // Passes everything through, free slots included, unless a search or a filter is on.
        IEnumerable<GoodsSlot> Narrow(IEnumerable<GoodsSlot> slots) => narrows ? slots.Where(place => Matches(place.Item, search)) : slots;
    }

    void PaintPurse(string nameLabel, string amountLabel, int id, string fallback)
    {
        SetPlain(nameLabel, Src.CurrencyName(id, fallback));
        // A currency that the source does not know leaves the amount blank, which differs from
        // holding 0.
        Set(amountLabel, Src.Currency(id) is { } held ? N(held.current) : "");
    }

    void PlayCascade()
    {
        const int LastToWait = 40, StepMs = 12;
        // Disarmed first, so one arming gives one cascade and later repaints leave the cells
        // still.
        cascadeArmed = false;
        foreach (var (place, well) in Piece("vt_vaultgrid").Children.Concat(Piece("vt_baggrid").Children).Index())
        {
            // Each cell starts 12 ms after the one before and plays for 300 ms; the wait stops
            // growing at 40 × 12 = 480 ms.
            var wait = Math.Min(place, LastToWait) * StepMs;
            well.PlayIn("cgc-in", wait + 16, wait + 316);
        }
    }

    void PaintControls(int carried)
    {
        var shown = CurrentVault();
        // Sorting and depositing exclude each other, so either one locks all three buttons.
        var isIdle = sorting is null && depositing is null;
        var hasRoom = FreeVaultSlot(shown) >= 0;
        var (inVault, inBag) = (vaultGrid.Filled.Count(), bagGrid.Filled.Count());
        Gate("vt_depall", isIdle && hasRoom && carried > 0);
        Gate("vt_depmat", isIdle && hasRoom && carried > 0);
        // One stack or none has no order to bring about.
        Gate("vt_sort", isIdle && shown is { items.Count: > 1 });
        Set("vt_sort_t", sorting is { } sort ? $"Sorting {sort.Moves}" : "Sort");
        // With 3 sent and 5 queued this reads 3 / 8. A queued stack that has left the bags is
        // dropped without being counted as sent, so the total can shrink during a run.
        Set("vt_depall_t", depositing is { } run ? $"Depositing {run.Sent} / {run.Sent + run.Queue.Count}" : "Deposit all");
        // The first case that holds wins: a running chore hides the search tally, and the tally
        // hides the notice of a full vault.
        Set("vt_selhint", sorting is not null ? "Sorting the vault: gear, then usables, then materials. Stacks of the same item merge."
            : depositing is not null ? "Depositing one stack every half second. The loop stops on the first refusal."
            : IsFiltering ? $"{inVault + inBag} match · {inVault} in the vault, {inBag} in your bag"
            : shown is not null && !hasRoom ? "This vault is full. Take something out, or choose another vault."
            : "Tap an item to see it. Double-tap to move it.");
    }

    void SizeAllCells()
    {
        Size(vaultGrid, Piece("vt_vaultscroll"), VaultCols, VaultCellMax);
        Size(bagGrid, Piece("vt_bagscroll"), BagCols, BagCellMax);

        // Takes the smaller of the size that fits the columns and the given cap.
        static void Size(CellGrid grid, Element room, int columns, float largest) =>
            grid.Apply(columns, MathF.Min(CellGrid.CellFor(room.Place.Width - CellGrid.ScrollLane, columns), largest));
    }
}
