using Selvane;

namespace Qel;

/// <summary>
/// The altar: upgrades gear, sets gems and takes them out, and moves upgrades from donors to a receiver. The server prices every rite
/// before it may run, and the window reads the verdict from the item itself. A rite goes on while the window is closed.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelForgeWindow()
    : FormWindow<QelForgeWindow>("crafting/Qel_Forge", order: 33615, suppressor: "forge", hold: "Qel.Forge"), IForgeDoor
{
    public enum State { Idle, Confirm, Ritual, Result }

    public const int TabUpgrade = 0, TabSocket = 1, TabReset = 2, TabTransfer = 3;
    public const int VeridaId = 1, DovozId = 4;
    public const string ClosedWords = "Upgrading at the Altar is closed for now.";
    const string Painting = "ravodeze";
    const float TickMs = 50;

    static readonly string[] TabNames = ["UPGRADE", "SOCKET", "RESET", "TRANSFER"];
    static readonly SelvaneSource live = new();

    int tab;
    State st;

    /// <summary>Replaces the server; the window then needs neither world nor HUD.</summary>
    public static ISource? MockSource { get; set; }

    static ISource Src => MockSource ?? live;
    static double Now => Clock.UnscaledTime;

    bool Busy => st is State.Confirm or State.Ritual;

    protected override string Tag => "[QEL Altar]";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GEAR_MODIFICATION_OPEN, Open);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE], FollowTheBags);
        wiring.Event(EVENTS.CURRENCY_UPDATE, PaintSoon);
        wiring.Reply(Channels[KindEnchant], OnEnchantingMsg);
        wiring.Reply(Channels[KindSocket], reply => Handle(KindSocket, reply));
        wiring.Reply(Channels[KindReset], reply => Handle(KindReset, reply));
    }

    protected override void Opened(Wiring wiring)
    {
        picker = Picker.PickNone;
        // A quote that was lost behind the closed window must not swallow the one asked for now.
        WatchQuote();
        if (!resultPendingShow && !Busy)
        {
            gemTemplate = NoGem;
            Baseline(reask: false);
        }
        resultPendingShow = false;
        if (tab == TabReset && !resetPending && !QelAltarVeil.Up) RequestReset();
        QelWindowGround.Paint(Piece("fgz_paint"), Painting);
        wiring.Every(Root, TickMs, Tick);
        wiring.Every(Root, FxStepMs, FxStep);
        if (QelAltarVeil.On) wiring.Every(Root, 1000, PaintVeil);
    }

    protected override void PlayEntrance()
    {
        Card!.PlayIn("k-in", 24, 460);
        QelUIAudio.AltarOpen();
    }

    protected override void Closed()
    {
        QelTooltip.HideForOtherStack();
        if (st == State.Confirm) CloseAsk();
        QelUIAudio.AltarClose();
    }

    protected override bool CloseLayer()
    {
        if (QelTooltip.Visible) QelTooltip.HideForOtherStack();
        else if (st == State.Confirm) CancelAsk();
        else if (picker != Picker.PickNone) ClosePicker();
        else if (st == State.Result) DismissResult();
        else return false;
        return true;
    }

    void FollowTheBags()
    {
        hasSeenChange = true;
        if (awaitVerdict)
        {
            updatesSinceComplete++;
            TryVerdict(timedOut: false);
        }
        if (!IsOpen) return;
        Baseline(reask: false);
        PaintSoon();
    }

    /// <summary>All patience goes by moments, so nothing is lost while the closed window does not look.</summary>
    void Tick()
    {
        WatchQuote();
        WatchRite();
        if (!IsOpen) return;
        WatchReset();
        FollowHeat();
        if (!Src.WorldReady) Close();
    }

    /// <summary>After a press that has changed something.</summary>
    void Ticked()
    {
        QelUIAudio.Tick();
        PaintSoon();
    }
}
