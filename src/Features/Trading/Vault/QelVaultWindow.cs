/*
 * Ties the vault window together: it builds the pages, grids, chores and moves around one shared
 * keeper, feeds them events and paints them in turn. Bank updates go to the keeper first and may
 * open the window; while it is open, chores get a timed step. Turning the page or closing the
 * window stops whatever chore is running.
 */
using Selvane;

namespace Qel;

/// <summary>A page of the player's vault beside the bags. It changes neither by itself: every move is asked of the server.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelVaultWindow()
    : CommerceWindow<QelVaultWindow>("trading/Qel_Vault", order: 33610, suppressor: "vault", hold: "Qel.Vault"), IVaultDoor
{
    const float PadSide = 44, PadT = 26, PadB = 34;

    readonly VaultKeeper keeper = new();
    VaultPages pages = null!;
    CargoGrids grids = null!;
    VaultChores chores = null!;
    CargoMoves moves = null!;

    protected override bool EndsOnTheWay => Inventory.Instance is { IsStorageLeftBehind: true };

    public static void OpenCargo() => Open();
    public static void OpenRepair() => QelRepairWindow.Open();

    void IVaultDoor.OpenCargo() => OpenCargo();
    void IVaultDoor.OpenRepair() => OpenRepair();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.BANK_UPDATE, TakeBankUpdate);
        wiring.Event(EVENTS.CLOSE_STORAGE_WINDOW, Close);
        wiring.Event(EVENTS.ERROR_MESSAGE, error =>
        {
            // A running chore takes the refusal as its own; otherwise the window says it.
            if (IsOpen && !chores.TakeRefusal(error)) SayRefusal(error);
        });
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        LightRoom(band: new(0.30f, 0.24f, 0.14f, 0.22f));
        SweepFrame();
        pages = new(wiring, Root, keeper, this);
        // The order of building matters: moves needs the finished chores, and grids needs the Tap
        // of moves.
        chores = new(wiring, Root, keeper, this);
        moves = new(keeper, chores, this);
        grids = new(wiring, Root, keeper, this, moves.Tap);
        chores.Begun += () => moves.Deselect();
        keeper.Turned = () =>
        {
            moves.Deselect();
            chores.Stop();
        };
    }

    protected override void Opened(Wiring wiring)
    {
        moves.Deselect();
        grids.ArmCascade();
        keeper.Greet();
        // Interval 0 only polls; Step does nothing while the page turns.
        wiring.Every(Root, 0, chores.Step);
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Piece("vt_vaultpane").PlayIn("win-pane", 24, 560);
        Piece("vt_bagpane").PlayIn("win-pane", 70, 600);
    }

    protected override void Dock() => PadToSafeArea(Piece("vt_cgpad"), PadSide, PadT, PadB);

    protected override void Paint()
    {
        moves.DropStaleSelection();
        pages.Paint();
        PaintPurse("vt_purse_k0", "vt_purse_v0", VeridaId, "Verida");
        PaintPurse("vt_purse_k1", "vt_purse_v1", DovozId, "Dovoz");
        // Must precede the chores, which are given the Carried and Tally of this very paint.
        grids.Paint();
        chores.Paint(hasCargo: grids.Carried > 0, grids.Tally);
    }

    /// <summary>
    /// True only if something was selected, so a selection is given up as a layer of its own.
    /// </summary>
    protected override bool CloseLayer() => moves.Deselect();

    protected override void Closed()
    {
        base.Closed();
        chores.Stop();
        Src.StorageClosed();
    }

    void PaintPurse(string nameLabel, string amountLabel, int id, string fallback)
    {
        SetPlain(nameLabel, Src.CurrencyName(id, fallback));
        Set(amountLabel, Src.Currency(id) is { } held ? N(held.current) : "");
    }

    void TakeBankUpdate(SelvaneEventData update)
    {
        // The keeper hears of every update, even with the window closed; the chores only while it
        // is open.
        keeper.TakeAnswer();
        if (IsOpen) chores.TakeAnswer();
        PaintSoon();
        // Only a first argument of True, in any case, goes on to open the window. Any other, or
        // none, is a plain update.
        if (!"True".Equals(update.eventArgs.FirstOrDefault(), StringComparison.OrdinalIgnoreCase)) return;
        keeper.TakeOpening();
        Open();
    }
}
