using Selvane;

namespace Qel;

/// <summary>A page of the player's vault beside the bags. It changes neither by itself: every move is asked of the server.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelVaultWindow()
    : CommerceWindow<QelVaultWindow>("trading/Qel_Vault", order: 33610, suppressor: "vault", hold: "Qel.Vault"), IVaultDoor
{
    const float PadSide = 44, PadT = 26, PadB = 34;

    public static void OpenCargo() => Open();
    public static void OpenRepair() => QelRepairWindow.Open();

    void IVaultDoor.OpenCargo() => OpenCargo();
    void IVaultDoor.OpenRepair() => OpenRepair();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.BANK_UPDATE, TakeBankUpdate);
        wiring.Event(EVENTS.CLOSE_STORAGE_WINDOW, Close);
        wiring.Event(EVENTS.ERROR_MESSAGE, TakeRefusal);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        LightRoom(band: new(0.30f, 0.24f, 0.14f, 0.22f));
        SweepFrame();
        BuildPages(wiring);
        BuildCargo(wiring);
        wiring.Click(Piece("vt_sort"), StartSort);
        wiring.Click(Piece("vt_depall"), () => StartDeposit(materialsOnly: false));
        wiring.Click(Piece("vt_depmat"), () => StartDeposit(materialsOnly: true));
    }

    protected override void Opened(Wiring wiring)
    {
        selectedOid = 0;
        cascadeArmed = true;
        unanswered = 0;
        // The storage still holds the page that was asked for last.
        if (page != 0) RequestPage(0);
        wiring.Every(Root, 0, StepLoops);
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Piece("vt_vaultpane").PlayIn("win-pane", 24, 560);
        Piece("vt_bagpane").PlayIn("win-pane", 70, 600);
    }

    protected override void Dock() => PadToSafeArea(Piece("vt_cgpad"), PadSide, PadT, PadB);

    protected override void Paint() => PaintCargo();

    protected override bool CloseLayer()
    {
        var hadSelection = selectedOid != 0;
        selectedOid = 0;
        return hadSelection;
    }

    protected override void Closed()
    {
        base.Closed();
        QelOverlay.CancelAmount(askingAmount);
        sorting = null;
        depositing = null;
        Src.StorageClosed();
    }

    void StepLoops()
    {
        if (IsTurningPage) return;
        if (depositing is { } deposit) StepDeposit(deposit);
        if (sorting is { } sort) StepSort(sort);
    }

    void TakeBankUpdate(SelvaneEventData update)
    {
        unanswered = Math.Max(unanswered - 1, 0);
        sorting?.TakeAnswer();
        PaintSoon();
        if (!"True".Equals(update.eventArgs.FirstOrDefault(), StringComparison.OrdinalIgnoreCase)) return;
        // Only the first page comes as an opening.
        page = 0;
        Open();
    }

    void TakeRefusal(SelvaneEventData error)
    {
        var reason = error.eventArgs.FirstOrDefault() is { } text ? RichText.Escape(text) : null;
        if (depositing is { } deposit)
            EndDeposit($"Stopped after {InWords.Counted(deposit.Sent, "deposit")}: {reason ?? "the server refused."}");
        else if (sorting is not null)
            EndSort($"Sorting stopped: {(string.IsNullOrEmpty(reason) ? "the keeper refused a move." : reason)}");
        else SayRefusal(error);
    }
}
