/*
 * Builds the altar window and steers it through its states. Build makes the four pages around two
 * places and one shared price, and tab picks the page that answers. The state st runs from Idle,
 * through Confirm where a page asks first, to Ritual and Result. Handlers change st, tab, picker
 * or the choice and request a repaint, and Paint derives the view from those fields. Server
 * replies and bag updates come in through Listen even while the window is closed, whereas Tick
 * starts with each opening. Build must have run before anything uses Page.
 */
using Selvane;

namespace Qel;

/// <summary>
/// The altar: upgrades gear, sets gems and takes them out, and moves upgrades from donors to a receiver. Each of the four is a <see
/// cref="ForgePage"/>. The server prices every rite before it may run, and the verdict is read from the item itself. A rite goes on while
/// the window is closed.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelForgeWindow()
    : FormWindow<QelForgeWindow>("crafting/Qel_Forge", order: 33615, suppressor: "forge", hold: "Qel.Forge"), IForgeDoor, IForge
{
    public enum State { Idle, Confirm, Ritual, Result }
    public enum Picker { PickNone, PickItem, PickStone, PickAid, PickGem, PickReceiver, PickDonor, PickAid2 }

    /// <summary>
    /// These numbers index pages and TabNames and double as the rite kinds, and the first three
    /// also index Channels and KindWords. Reordering one means reordering all; a transfer, 3, is
    /// brought to channel 0 by Chan.
    /// </summary>
    public const int TabUpgrade = 0, TabSocket = 1, TabReset = 2, TabTransfer = 3;
    public const int VeridaId = CurrencyIds.Verida, DovozId = CurrencyIds.Dovoz;
    public const string ClosedWords = "Upgrading at the Altar is closed for now.";
    /// <summary>Seconds until a quote or a reset detail counts as lost.</summary>
    public const float QuoteWait = 6;

    const string Painting = "ravodeze";
    const string NoWordYet = "No word from the altar yet. What comes of the rite shows here.";
    const string NeverOpened = "The rite never opened. Nothing was spent as far as this window can see.";
    /// <summary>
    /// Waits are checked 20 times a second, while the ring's effects step about 60 times.
    /// </summary>
    const float TickMs = 50, FxStepMs = 16;

    static readonly string[] TabNames = ["UPGRADE", "SOCKET", "RESET", "TRANSFER"];

    /// <summary>The places on the altar: one item for the first three pages, and the receiver of a transfer.</summary>
    readonly AltarPlace target = new(), receiver = new();

    Segments tabs = null!;
    AltarPrice price = null!;
    ForgePage[] pages = [];
    UpgradePage upgrades = null!;
    SocketPage sockets = null!;
    ResetPage resets = null!;
    TransferPage transfers = null!;
    AltarStage stage = null!;
    AltarRing ring = null!;
    PickerCard picks = null!;
    AskCard asks = null!;
    ResultCard results = null!;

    int tab;
    State st;
    Picker picker;
    /// <summary>The donor tile that is being filled.</summary>
    int pickIndex;

    /// <summary>
    /// commitAt, ritualStart and verdictUntil are moments on this clock and must not be compared
    /// with Clock.Time. WatchRite crosses over by subtracting a duration, not a moment.
    /// </summary>
    static double Now => Clock.UnscaledTime;

    /// <summary>
    /// While this holds, choices, tab changes and Baseline are refused, so the pieces stay as they
    /// were when the player was asked or the rite began. Result is not busy: a new choice may be
    /// made over it.
    /// </summary>
    public bool Busy => st is State.Confirm or State.Ritual;
    ForgePage Page => pages[tab];

    protected override string Tag => "[QEL Altar]";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    /// <summary>Return says yes, but never to what may destroy the item.</summary>
    protected override Element? MainButton => st switch
    {
        State.Confirm when !Page.AskedStakes.IsGrave => asks.Button,
        State.Result => results.Button,
        _ => null,
    };

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GEAR_MODIFICATION_OPEN, Open);
        // Followed behind a closed window too, because a verdict may be waiting for these updates.
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE], FollowTheBags);
        wiring.Event(EVENTS.CURRENCY_UPDATE, PaintSoon);
        wiring.Reply(Channels[KindEnchant], OnEnchantingMsg);
        wiring.Reply(Channels[KindSocket], reply => Handle(KindSocket, reply));
        wiring.Reply(Channels[KindReset], reply => Handle(KindReset, reply));
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        tabs = new(Piece("fg_tabs"), TabNames, TurnTo);
        // Takes a function and not a page, so the price follows the tab without being told of a
        // change.
        price = new(() => Page.Chosen);
        // Upgrade, socket and reset pages share target, so an item chosen on one is still there on
        // the others. The transfer page has a place of its own.
        upgrades = new(wiring, Piece("fg_right_up"), target, price, this);
        sockets = new(Piece("fg_right_soc"), target, price, this);
        resets = new(Piece("fg_right_rst"), target, this);
        transfers = new(Piece("fg_right_tr"), receiver, price, this);
        // The order must match the Tab constants, since Page is simply pages[tab].
        pages = [upgrades, sockets, resets, transfers];
        stage = new(wiring, Piece("fg_stage"), () => Page.Cur, PickCurrent);
        ring = new(Piece("fg_stage"), Piece("fg_result_fx"));
        picks = new(wiring, Piece("fg_pick"), Choose, Changed, ClosePicker);
        asks = new(wiring, Piece("fg_ask"), CommitAsk, CancelAsk);
        results = new(wiring, Piece("fg_result"), DismissResult);
        wiring.Click(Piece("fg_go"), PressGo);
        wiring.Click(Piece("fg_veil_lift"), LiftVeil);
        // A click beside the card closes the window only when nothing is being asked, run or
        // picked.
        wiring.Click(Piece("fg_dim"), () =>
        {
            if (!Busy && picker == Picker.PickNone) Close();
        });
        wiring.On<PointerDown>(Root, press =>
        {
            if (QelTooltip.Visible && !ForgeKit.WithinInfo(press.Target)) QelTooltip.Hide();
        }, Way.Down);
    }

    protected override void Opened(Wiring wiring)
    {
        picker = Picker.PickNone;
        // A quote that was lost behind the closed window must not swallow the one asked for now.
        price.Watch();
        // A running rite or an unseen result keeps the choice it was made with. Otherwise the gem
        // is cleared and the rest is held against bags that may have changed meanwhile.
        if (!resultPendingShow && !Busy)
        {
            sockets.GemTemplate = SocketPage.NoGem;
            Baseline(reask: false);
        }
        // Cleared only after the test above has used it; any earlier and the unseen result would
        // lose its choice.
        resultPendingShow = false;
        if (tab == TabReset) resets.Reopened();
        QelWindowGround.PaintBehind(Piece("fgz_paint"), Painting);
        wiring.Every(Root, TickMs, Tick);
        wiring.Every(Root, FxStepMs, () => ring.Step(st == State.Ritual, st == State.Result ? verdict.IsWin : null));
        // Decided once per opening: a veil that comes on later is dressed by Paint alone.
        if (QelAltarVeil.On) wiring.Every(Root, 1000, PaintVeil);
    }

    protected override void PlayEntrance()
    {
        Card!.PlayIn("k-in", 24, 460);
        QelUIAudio.AltarOpen();
    }

    protected override void Closed()
    {
        // An unanswered question is dropped with nothing committed. Ritual and Result are left
        // standing, so the rite goes on and shows at the next opening.
        if (st == State.Confirm) st = State.Idle;
        QelUIAudio.AltarClose();
    }

    /// <summary>
    /// Takes away one layer per call, from the top: tooltip, question, picker, result. False means
    /// that none was left; a running rite is not a layer and cannot be cancelled here.
    /// </summary>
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
        // Set even when no verdict is awaited yet, since the bags may change before the server
        // reports completion. BeginRite clears it.
        hasSeenChange = true;
        if (awaitVerdict)
        {
            // Counted before the attempt, because TryVerdict turns back at 0.
            updatesSinceComplete++;
            TryVerdict(timedOut: false);
        }
        // A closed window skips the check of the choice; Opened makes up for it.
        if (!IsOpen) return;
        Baseline(reask: false);
        PaintSoon();
    }

    /// <summary>All patience goes by moments, so nothing is lost while the closed window does not look.</summary>
    void Tick()
    {
        if (price.Watch()) PaintSoon();
        WatchRite();
        if (!IsOpen) return;
        if (tab == TabReset && resets.Watch(st)) PaintSoon();
        // Null tells the ring that no rite runs. The length stays 0 until the server's start is
        // heard, and ritualStart is set again at that moment.
        ring.FollowHeat(st == State.Ritual ? (float)(Now - ritualStart) : null, ritualLen);
        if (!Src.WorldReady) Close();
    }

    /// <inheritdoc/>
    public void Changed()
    {
        QelUIAudio.Tick();
        PaintSoon();
    }

    void TurnTo(int index)
    {
        // The kind of a rite is read from the tab, so turning during one would have its replies
        // taken for another kind.
        if (Busy || index == tab) return;
        tab = index;
        sockets.GemTemplate = SocketPage.NoGem;
        picker = Picker.PickNone;
        Baseline(reask: false);
        Page.Root.PlayIn("k-pane-in");
        Changed();
    }

    protected override void Paint()
    {
        PaintVeil();
        tabs.Mark(tab);
        Piece("fg_x").Enabled = !Busy;
        PaintPurse("r", VeridaId);
        PaintPurse("t", DovozId);
        var item = Page.Cur;
        stage.Paint(item, tab == TabTransfer ? "Choose the receiver" : "Choose the item", item is null ? null : Page.OutlookOf(item));
        ring.IsFilled = item is not null;
        foreach (var page in pages) page.Root.Displayed = page == Page;
        Page.Paint();
        PaintFoot();
        picks.Paint(picker == Picker.PickNone ? null : Page.OfferOf(picker, pickIndex));
        // Each card is handed null outside its own state, so a repaint after a change of st is
        // enough to swap them.
        asks.Paint(st == State.Confirm ? Page.AskedStakes : null);
        results.Paint(st == State.Result ? verdict : null, item, tab == TabReset ? "BACK" : "ANOTHER");
    }

    void PaintPurse(string letter, int currency)
    {
        Set($"fg_purse_{letter}", N(Src.Purse(currency)));
        Piece($"fg_coin_{letter}").Style.BackgroundImage = LateIcon.Usable(Src.CurrencyIcon(currency));
    }

    void PaintVeil() => QelAltarVeil.Dress(Card, "fg", "fg--veiled");

    void LiftVeil()
    {
        // Works as a switch: a second press puts the veil back.
        if (!QelAltarVeil.ShowLift) return;
        QelAltarVeil.GmLifted = !QelAltarVeil.GmLifted;
        Changed();
    }

    void PaintFoot()
    {
        // Outside Idle the window's own words replace the page's next step. Result stays live
        // because PressGo dismisses it.
        var step = st switch
        {
            State.Confirm => new("CONFIRMING"),
            State.Ritual => new("THE RITE RUNS"),
            State.Result => new("DONE", IsLive: true),
            _ => Page.NextStep,
        };
        Set("fg_go_t", step.Label);
        // One line serves three messages: the page's own comes first, then the stalled rite, then
        // the commit that never started. The last is shown in Idle only, and the next choice or
        // rite clears it.
        Set("fg_foot_err", step.Message.Or(st == State.Ritual && isOverdue ? NoWordYet : commitFailed && st == State.Idle ? NeverOpened : ""));
        Gate("fg_go", step.IsLive);
        // Hidden on the reset page once an item lies there. Without one it stays, as PressGo then
        // opens the item picker.
        Show("fg_go", tab != TabReset || !Page.HasTarget);
        Mark("fg_go", "k-b--go", step.IsLive && st != State.Result);
        QelUIFx.Shimmer(Piece("fg_go"), step.Shines);
    }

    /// <summary>Lays all pieces at once, without a picker.</summary>
    public void ProbeSet(
        int tabIndex, long item, long stone = 0, long aid = 0, long aid2 = 0, long[]? donors = null, int gem = SocketPage.NoGem)
    {
        // Out-of-range tabs are clamped, so 7 becomes 3. This must come first: Page.Place on the
        // next line depends on the tab and is the receiver for a transfer.
        tab = Math.Clamp(tabIndex, TabUpgrade, TabTransfer);
        Page.Place.Oid = item;
        upgrades.Lay(stone, aid, aid2);
        sockets.GemTemplate = gem;
        transfers.Lay(donors ?? []);
        picker = Picker.PickNone;
        resets.ForgetDetail();
        price.Forget();
        // Must precede Baseline, which returns at once while the window is busy.
        st = State.Idle;
        Baseline(reask: true);
        PaintSoon();
    }

    /// <summary>Runs a rite without a server.</summary>
    public void ProbeRitual()
    {
        BeginRite();
        // Set after BeginRite, which resets the length to 0. If no completion comes, WatchRite
        // lets the 3 seconds and then CommitWait's 8 pass, and ends the rite as interrupted after
        // 11, unless the network layer reports that it may be under way.
        ritualLen = 3;
    }
}
