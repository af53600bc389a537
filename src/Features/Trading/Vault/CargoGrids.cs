/*
 * Fills the vault grid and the bag grid, both narrowed by one search text and one filter chip, and
 * passes taps on either to a callback. Typing or choosing another chip only asks the counter for a
 * repaint; Paint then reads the slots afresh, narrows both lists and shows them. Carried and Tally
 * describe the last Paint, so read them after it. Cell sizes do not depend on painting: they
 * follow the geometry of the two scroll areas.
 */
using Selvane;
using static Qel.QelVaultWindow;

namespace Qel;

/// <summary>The cells of the vault and of the bags, and the search and the filters that narrow both.</summary>
sealed class CargoGrids
{
    const int VaultCols = 10, BagCols = 6;
    const float VaultCellMax = 152, BagCellMax = 130;

    static readonly string[] Filters = ["ALL", "GEAR", "USABLE", "MATERIALS"];

    readonly NamedParts parts;
    readonly VaultKeeper keeper;
    readonly ICounter counter;
    readonly CellGrid vaultGrid, bagGrid;
    readonly KeyedList<string, string> filters;
    string bagFilter = Filters[0];
    bool cascadeArmed;

    /// <param name="tapped">Hears what was tapped, on which cell, and whether that is one of the bags'.</param>
    public CargoGrids(Wiring wiring, Element root, VaultKeeper keeper, ICounter counter, Action<SelvaneInventoryItem, Element, bool> tapped)
    {
        parts = new(root);
        this.keeper = keeper;
        this.counter = counter;
        vaultGrid = new(parts["vt_vaultgrid"], "cgc", (place, well, _) => tapped(place.Item!, well, false), AddBoundMark);
        bagGrid = new(parts["vt_baggrid"], "cgc", (place, well, _) => tapped(place.Item!, well, true), AddBoundMark);
        filters = new(parts["vt_filters"], "trading/chip", key => key, (chip, key) =>
        {
            // SelectedClass is null below, so the lit chip is decided here, from bagFilter.
            chip.Classes.Set("k-chip--on", key == bagFilter);
            chip.Find<Label>()!.Text = Reckoning.Cap(key);
        })
        { SelectedClass = null, Clicked = (key, _) => Filter(key) };
        wiring.On<ValueChange<string>>(parts["vt_search"], _ => counter.PaintSoon());
        wiring.On<GeometryChange>(parts["vt_vaultscroll"], _ => SizeAllCells());
        wiring.On<GeometryChange>(parts["vt_bagscroll"], _ => SizeAllCells());

        static void AddBoundMark(Element well) => well.Add(new Element { Classes = { "cell__bound" }, IgnoresPointer = true });
    }

    string Search => parts.Get<TextField>("vt_search").Value.Trim();

    bool IsFiltering => Search.Length > 0 || bagFilter != Filters[0];

    /// <summary>Stacks in the bags, of which search and filter may hide some.</summary>
    public int Carried { get; private set; }

    /// <summary>How much search and filter have left; null while neither narrows anything.</summary>
    public string? Tally
    {
        get
        {
            if (!IsFiltering) return null;
            // Counts what the last Paint put in the grids, whereas IsFiltering reads the search
            // field as it is now.
            var (inVault, inBag) = (vaultGrid.Filled.Count(), bagGrid.Filled.Count());
            return $"{inVault + inBag} match · {inVault} in the vault, {inBag} in your bag";
        }
    }

    void Filter(string key)
    {
        if (key == bagFilter) return;
        bagFilter = key;
        QelUIAudio.Tick();
        counter.PaintSoon();
    }

    /// <summary>
    /// An empty slot never matches, so narrowing also removes the free cells. An empty search
    /// matches every name, and ALL falls through to the last case.
    /// </summary>
    bool Matches(SelvaneInventoryItem? item, string search) =>
        item is not null && item.ShownName.Contains(search, StringComparison.OrdinalIgnoreCase) && bagFilter switch
        {
            "GEAR" => VaultOrder.IsGear(item),
            "USABLE" => VaultOrder.IsUsable(item),
            "MATERIALS" => VaultOrder.IsMaterial(item),
            _ => true,
        };

    /// <summary>Lets the cells of the next paint come in one after another.</summary>
    public void ArmCascade() => cascadeArmed = true;

    public void Paint()
    {
        var search = Search;
        var narrows = IsFiltering;
        var bagSlots = Src.Bags.Slots.ToArray();
        // Counted before narrowing, so the figure and the meter stay the same while a search hides
        // stacks.
        Carried = bagSlots.Count(static place => place.Item is not null);
        filters.Show(Filters);
        vaultGrid.Show(Narrow(keeper.VaultSlots));
        bagGrid.Show(Narrow(bagSlots));
        parts.Set("vt_bagn", bagSlots.Length > 0 ? $"{Carried} / {bagSlots.Length}" : "No bag on this client yet");
        VaultMeter.Show(parts["vt_bmeter"], Carried, bagSlots.Length);
        // Comes after both Show calls, because it animates the cells that they have put in place.
        if (cascadeArmed) PlayCascade();

        // Uses the text and the flag read at the start of Paint, so both grids are narrowed alike
        // however late the slots are enumerated.
        IEnumerable<GoodsSlot> Narrow(IEnumerable<GoodsSlot> slots) => narrows ? slots.Where(place => Matches(place.Item, search)) : slots;
    }

    void PlayCascade()
    {
        const int LastToWait = 40, StepMs = 12;
        cascadeArmed = false;
        // The index runs on from the vault into the bags. Cell 0 plays from 16 to 316 ms and cell
        // 10 from 136 to 436; from cell 40 on they all start at 496, so a big vault does not hold
        // up the rest.
        foreach (var (place, well) in parts["vt_vaultgrid"].Children.Concat(parts["vt_baggrid"].Children).Index())
        {
            var wait = Math.Min(place, LastToWait) * StepMs;
            well.PlayIn("cgc-in", wait + 16, wait + 316);
        }
    }

    void SizeAllCells()
    {
        Size(vaultGrid, parts["vt_vaultscroll"], VaultCols, VaultCellMax);
        Size(bagGrid, parts["vt_bagscroll"], BagCols, BagCellMax);

        // The scroll lane is taken off the width before the cell is worked out, and the cap keeps
        // a wide window from blowing the cells up.
        static void Size(CellGrid grid, Element room, int columns, float largest) =>
            grid.Apply(columns, MathF.Min(CellGrid.CellFor(room.Place.Width - CellGrid.ScrollLane, columns), largest));
    }
}
