/*
 * Ties the dailies window together: the desk holds the source and the snapshot, and the claims,
 * the month, the prizes and the turns work on it. Listen connects them to the source's events,
 * Build creates the sheet, the card and the pages, and Opened asks for data and starts the timers.
 * Snapshots and answers come in through OnSnapshot and OnResult, also while the window is closed.
 * Changes ask for PaintSoon, and Paint redraws the lock, the rail, the clocks and the pages.
 */
using Selvane;

namespace Qel;

/// <summary>The missions, the weekly chest, the month's ladder and the wheel. It shows what the server reports and decides nothing.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelDailiesWindow : GameWindow<QelDailiesWindow>, IDailiesDoor
{
    const float BeatMs = 16;

    readonly DailiesDesk desk;
    readonly MissionClaims claims;
    readonly MonthDays month;
    readonly PrizeTable prizes;
    readonly WheelTurns turns;
    DailiesSheet sheet = null!;
    ObtainedCard obtained = null!;
    /// <summary>
    /// The lock as last painted; EverySecond compares it with the present one.
    /// </summary>
    bool lockShown;

    public QelDailiesWindow() : base("dailies/window", order: 33630, suppressor: "dailies", hold: "Qel.Dailies")
    {
        // The desk comes first, since the others are made from it, and the turns also need the
        // prizes.
        desk = new(this);
        claims = new(desk);
        month = new(desk);
        prizes = new(desk);
        turns = new(desk, prizes, isInSight: () => IsInSight && page == Page.Spin);
        turns.Won += prize => obtained.Gain(DailyReward.Of(prize), tier: QelDailiesWheel.Tier(prize.tier));
    }

    /// <summary>Takes the server's place for a window that is enabled afterwards.</summary>
    public static IDailiesSource? MockSource { get; set; }

    public static bool ReduceMotion => CalmMotion.IsOn;

    /// <summary>How many rewards wait.</summary>
    public static int Badge => DailiesDesk.Badge;

    /// <summary>The level at which the dailies open.</summary>
    public static int MinLevel => DailiesDesk.MinLevel;

    public int PlayerLevel => desk.PlayerLevel;
    public bool Locked => desk.Locked;

    int IDailiesDoor.Badge => Badge;

    /// <summary>For the <see cref="DailiesWatch"/>; null while the window is disabled.</summary>
    internal IDailiesSource? Source => Enabled ? desk.Source : null;

    protected override bool HasMockSource => desk.Source is not QelDailiesSelvaneSource;
    protected override bool MayOpen => desk.Source.WorldReady;

    internal void LoseWorld()
    {
        DailiesDesk.Badge = 0;
        SetOpen(false);
    }

    protected override void Listen(Wiring wiring)
    {
        // The source is chosen once per Listen, so a MockSource set later has no effect on this
        // one. The handlers are added before Attach, so that events raised during it are heard.
        var source = desk.Source = MockSource ?? new QelDailiesSelvaneSource();
        source.OnSnapshot += OnSnapshot;
        source.OnResult += OnResult;
        source.OnSpinResult += turns.OnSpinResult;
        source.OnCalendarSlots += month.OnCalendarSlots;
        source.OnSpinPrizes += turns.OnSpinPrizes;
        source.Attach();
        QelAttendance.Month = new MonthLadder(this);
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], () =>
        {
            // Marked even during a turn, but the repaint is left out then so as not to disturb the
            // turning wheel.
            prizes.IconsDirty = true;
            if (!turns.Spinning) PaintSoon();
        });
        wiring.AtEnd(StopListening);
    }

    /// <summary>
    /// Undoes Listen on the same source, which is why desk.Source must not be exchanged in between.
    /// The badge is static and would outlive the window, so it is set to zero here.
    /// </summary>
    void StopListening()
    {
        var source = desk.Source;
        source.OnSnapshot -= OnSnapshot;
        source.OnResult -= OnResult;
        source.OnSpinResult -= turns.OnSpinResult;
        source.OnCalendarSlots -= month.OnCalendarSlots;
        source.OnSpinPrizes -= turns.OnSpinPrizes;
        source.Detach();
        DailiesDesk.Badge = 0;
        // Another window may have put its own ladder there by now; that one is left alone.
        // Otherwise the ladder is cleared before Raise, so listeners find it gone.
        if (QelAttendance.Month is not MonthLadder ladder || !ladder.Owns(this)) return;
        QelAttendance.Month = null;
        QelAttendance.Raise();
    }

    protected override void Build(Wiring wiring)
    {
        foreach (var id in QelDailiesArt.Ids) QelDailiesArt.Register(Resources.Load<Picture>(QelDailiesArt.Folder + id));
        obtained = new(Need("dl_obtained"), desk.Source, () => !IsInSight);
        // Must come before BuildPages, which hands sheet.Describe to the pages and would fail on a
        // null sheet.
        sheet = new(wiring, Need("dl_sheet"), desk.Source);
        wiring.Click(Need("dl_dim"), Dismiss);
        wiring.On<PointerDown>(Root, _ => QelTooltip.HideForOtherStack(), Way.Down);
        BuildPages(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        desk.Source.RequestSnapshot();
        // Slots and prizes are asked for only while there are none; the snapshot is asked for at
        // every opening.
        if (month.CalSlots.Count == 0) desk.Source.RequestCalendarSlots();
        if (prizes.All.Count == 0 && page != Page.Spin) desk.Source.RequestSpinPrizes();
        ShowPage(entering: true);
        wiring.Every(Root, BeatMs, turns.WatchTurn);
        wiring.Every(Root, BeatMs, claims.SendQueuedClaim);
        wiring.Every(Root, 1000, EverySecond, firstAfterMs: 1000);
        wiring.Every(Root, Glimmer.TickMs, new Glimmer([.. Root.FindAllByClass("sheen")]).Tick);
    }

    protected override void Closed()
    {
        turns.AbandonTurn();
        obtained.Close();
        sheet.Close();
        LeavePages();
        // Comes last, so a note left by giving up the turn does not greet the player at the next
        // opening.
        desk.Note("");
    }

    /// <summary>
    /// One layer per call, the tooltip before the sheet and the sheet before the card. False says
    /// that there was none to close.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (QelTooltip.Visible) QelTooltip.HideForOtherStack();
        else if (sheet.IsShown) sheet.Close();
        else if (obtained.IsShown) obtained.Close();
        else return false;
        return true;
    }

    protected override void Dock() => PadToSafeArea(Need("dl_win"), side: 40, top: 24, bottom: 30);

    void EverySecond()
    {
        PaintClocks();
        // DropOverdue stands first because || skips its right side: in this order it runs every
        // second, whatever the lock does. The lock is compared because the player's level can
        // change without a repaint having been asked for.
        if (desk.Awaited.DropOverdue() || Locked != lockShown) PaintSoon();
    }

    protected override void Paint()
    {
        PaintLock();
        PaintNav();
        PaintClocks();
        foreach (var one in pages) one.Paint();
    }

    void PaintLock()
    {
        // Stored before the early return, so that unlocking is remembered too and EverySecond does
        // not ask for a repaint again.
        lockShown = Locked;
        Need("dl_body").Classes.Set("dl__body--locked", lockShown);
        if (!lockShown) return;
        Set("dl_lock_t", $"DAILIES OPEN AT LEVEL {MinLevel}");
        // At level 52 with an opening level of 60 this says 8 more to go.
        Set("dl_lock_s", $"You are level {PlayerLevel}  ·  {MinLevel - PlayerLevel} more to go. "
            + "The missions, the chest, the ladder and the wheel will be waiting.");
    }

    void PaintClocks()
    {
        var snapshot = desk.Snap;
        // Without a snapshot the clock is given -1, and the tooltip and the name of the day are
        // left out.
        Set("dl_reset", QelServerClock.Clock(snapshot?.SecondsToReset() ?? -1));
        Need("dl_reset").Tooltip = snapshot is null ? "" : $"The day ends at {snapshot.resetHour:00}:00 server time.";
        Set("dl_reset_k", snapshot is null ? "DAILY RESET" : $"DAILY RESET  ·  {DailiesWording.ServerDay(snapshot).ToUpperInvariant()}");
        foreach (var one in pages) one.PaintClock();

        var name = desk.Source.PlayerName.ToUpperInvariant();
        // The level is added only when there is a name and the level is at least 1; otherwise the
        // name stands alone.
        SetVerbatim("dl_player", name.Length > 0 && desk.Source.Level >= 1
            ? $"{name}   ·   {QelLocalize.T(QelLevel.Text(desk.Source.Level, upper: true))}"
            : name);
    }

    /// <summary>
    /// During a turn the desk is told to wait, since the new numbers could give away the prize
    /// before the wheel lands.
    /// </summary>
    void OnSnapshot(DailiesSnapshot snapshot) => desk.OnSnapshot(snapshot, wait: turns.Spinning);

    void OnResult(DailiesResult result)
    {
        desk.Awaited.Answer(result);
        var sentence = DailiesWording.Sentence(result, MinLevel);
        // The almanac claims days as well, while nobody sees this window.
        var isToldAbove = !result.ok && !IsInSight && result.verb == MonthDays.ClaimCalendarVerb;
        // A calendar claim that fails while the window is out of sight would leave its note
        // unseen, so it goes out as an error message instead. Other answers become a note on the
        // desk.
        if (!isToldAbove) desk.Note(sentence, good: result.ok);
        // Stands before claims.OnResult, so the mission and IsClaimingAll are read before the
        // claims take in the answer. A mailed reward gets no card.
        if (result.ok && result.reason != DailiesWording.Mailed) AnnounceGain(result);
        claims.OnResult(result);
        month.OnResult(result);
        if (result.ok) return;
        if (isToldAbove) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, QelLocalize.T(sentence));
        // The server refused the slot, so a fresh snapshot is fetched to replace the one that
        // offered it.
        if (result.reason == "BadSlot") desk.Source.RequestSnapshot();
        PaintSoon();
    }

    /// <summary>The snapshot that follows an answer may hold other missions already, so the reward is read from the one before.</summary>
    void AnnounceGain(DailiesResult result)
    {
        if (desk.Snap is null || !desk.IsOpen) return;
        // The slot means something else for each verb: a mission's slot, a chest's tier or a day
        // of the month. If nothing matches it, the reward is null and no card appears.
        var reward = result.verb switch
        {
            MissionClaims.ClaimMissionVerb when claims.MissionIn(result.slot) is { } mission => DailyReward.Of(mission),
            WeeklyChestPage.ClaimChestVerb when desk.Snap.chests.Find(one => one.tier == result.slot) is { } chest => DailyReward.Of(chest),
            MonthDays.ClaimCalendarVerb when month.Def(result.slot) is { } day => DailyReward.Of(day),
            _ => null,
        };
        if (reward is not null) obtained.Gain(reward, moreToCome: claims.IsClaimingAll);
    }
}
