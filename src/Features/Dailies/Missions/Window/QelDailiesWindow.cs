using Selvane;

namespace Qel;

/// <summary>The missions, the weekly chest, the month's ladder and the wheel. It shows what the server reports and decides nothing.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelDailiesWindow()
    : GameWindow<QelDailiesWindow>("dailies/window", order: 33630, suppressor: "dailies", hold: "Qel.Dailies"), IDailiesDoor
{
    const float NoteMs = 6000, BeatMs = 16;

    readonly AwaitedClaims awaited = new();
    IDailiesSource source = null!;
    ObtainedCard obtained = null!;
    ScheduledJob? noteEnd;
    bool lockShown;

    /// <summary>Takes the server's place for a window that is enabled afterwards.</summary>
    public static IDailiesSource? MockSource { get; set; }

    public static bool ReduceMotion => CalmMotion.IsOn;

    protected override bool HasMockSource => source is not QelDailiesSelvaneSource;
    protected override bool MayOpen => source.WorldReady;

    protected override void Listen(Wiring wiring)
    {
        source = MockSource ?? new QelDailiesSelvaneSource();
        source.OnSnapshot += OnSnapshot;
        source.OnResult += OnResult;
        source.OnSpinResult += OnSpinResult;
        source.OnCalendarSlots += OnCalendarSlots;
        source.OnSpinPrizes += OnSpinPrizes;
        source.Attach();
        QelAttendance.Month = new MonthLadder(this);
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], () =>
        {
            iconsDirty = true;
            if (!spinning) PaintSoon();
        });
        wiring.AtEnd(StopListening);
    }

    void StopListening()
    {
        source.OnSnapshot -= OnSnapshot;
        source.OnResult -= OnResult;
        source.OnSpinResult -= OnSpinResult;
        source.OnCalendarSlots -= OnCalendarSlots;
        source.OnSpinPrizes -= OnSpinPrizes;
        source.Detach();
        Badge = 0;
        if (QelAttendance.Month is not MonthLadder ladder || !ladder.Owns(this)) return;
        QelAttendance.Month = null;
        QelAttendance.Raise();
    }

    protected override void Build(Wiring wiring)
    {
        foreach (var id in QelDailiesArt.Ids) QelDailiesArt.Register(Resources.Load<Picture>(QelDailiesArt.Folder + id));
        obtained = new(Need("dl_obtained"), source, () => IsCovered);
        wiring.Click(Need("dl_dim"), Dismiss);
        BuildNav(wiring);
        BuildSheet(wiring);
        BuildMissions(wiring);
        BuildChest(wiring);
        BuildMonth(wiring);
        BuildSpin(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        source.RequestSnapshot();
        if (calSlots.Count == 0) source.RequestCalendarSlots();
        if (prizes.Count == 0 && page != Page.Spin) source.RequestSpinPrizes();
        ShowPage(entering: true);
        wiring.Every(Root, BeatMs, WatchTurn);
        wiring.Every(Root, BeatMs, SendQueuedClaim);
        wiring.Every(Root, 1000, EverySecond, firstAfterMs: 1000);
        wiring.Every(Root, Glimmer.TickMs, new Glimmer([.. Root.FindAllByClass("sheen")]).Tick);
    }

    protected override void Closed()
    {
        if (spinning) AbandonTurn();
        obtained.Close();
        ShowSheet(false);
        StopPageFx();
        Note("");
    }

    protected override void Dock() => PadToSafeArea(Need("dl_win"), side: 40, top: 24, bottom: 30);

    /// <summary>This one is open; the class's own <c>IsOpen</c> speaks of the instance.</summary>
    bool IsUp => ((GameWindow)this).IsOpen;

    void EverySecond()
    {
        PaintClocks();
        if (awaited.DropOverdue() || Locked != lockShown) PaintSoon();
    }

    protected override void Paint()
    {
        PaintLock();
        PaintNav();
        PaintClocks();
        if (Light(Page.Missions, snap?.missionsOn)) PaintMissions(snap!);
        if (Light(Page.Chest, snap?.missionsOn)) PaintChest(snap!);
        if (Light(Page.Month, snap?.calendarOn)) PaintMonth(snap!);
        if (Light(Page.Spin, snap?.spinOn)) PaintSpin(snap!);
    }

    void PaintLock()
    {
        lockShown = Locked;
        Need("dl_body").Classes.Set("dl__body--locked", lockShown);
        if (!lockShown) return;
        Set("dl_lock_t", $"DAILIES OPEN AT LEVEL {MinLevel}");
        Set("dl_lock_s", $"You are level {PlayerLevel}  ·  {MinLevel - PlayerLevel} more to go. "
            + "The missions, the chest, the ladder and the wheel will be waiting.");
    }

    void PaintClocks()
    {
        Set("dl_reset", QelServerClock.Clock(snap?.SecondsToReset() ?? -1));
        Need("dl_reset").Tooltip = snap is null ? "" : $"The day ends at {snap.resetHour:00}:00 server time.";
        Set("dl_reset_k", snap is null ? "DAILY RESET" : $"DAILY RESET  ·  {DailiesWording.ServerDay(snap).ToUpperInvariant()}");
        Set("dl_chest_reset", snap is { missionsOn: true } ? $"Resets in {QelServerClock.Span(snap.SecondsToWeekReset())}" : "");

        var name = source.PlayerName.ToUpperInvariant();
        SetVerbatim("dl_player", name.Length > 0 && source.Level >= 1
            ? $"{name}   ·   {QelLocalize.T(QelLevel.Text(source.Level, upper: true))}"
            : name);
    }

    void OnResult(DailiesResult result)
    {
        awaited.Answer(result);
        Note(DailiesWording.Sentence(result, MinLevel), good: result.ok);
        if (!result.ok)
        {
            // The almanac claims days as well, while this window is closed.
            if (!IsUp && result.verb == ClaimCalendarVerb)
                SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, QelLocalize.T(DailiesWording.Sentence(result, MinLevel)));
            if (result.verb == ClaimMissionVerb) claimQueue.Clear();
            if (result.reason == "BadSlot") source.RequestSnapshot();
            PaintSoon();
            return;
        }
        if (result.reason != DailiesWording.Mailed) AnnounceGain(result);
        if (result.verb == ClaimCalendarVerb) pendingRevealSlot = result.slot;
        if (result.verb == ClaimMissionVerb) (flashSlot, flashUntil) = (result.slot, Clock.UnscaledTime + FlashWithinSeconds);
    }

    /// <summary>The snapshot that follows an answer may hold other missions already, so the reward is read from the one before.</summary>
    void AnnounceGain(DailiesResult result)
    {
        if (snap is null || !IsUp) return;
        var reward = result.verb switch
        {
            ClaimMissionVerb when MissionIn(result.slot) is { } mission => DailyReward.Of(mission),
            ClaimChestVerb when snap.chests.Find(one => one.tier == result.slot) is { } chest => DailyReward.Of(chest),
            ClaimCalendarVerb when Def(result.slot) is { } day => DailyReward.Of(day),
            _ => null,
        };
        if (reward is not null) obtained.Gain(reward, moreToCome: claimQueue.Count > 0);
    }

    void Note(string text, bool good = false)
    {
        if (!IsBuilt || (!IsUp && text.Length > 0)) return;
        var note = Need<Label>("dl_note");
        note.Text = text;
        note.Classes.Set("dl__note--good", good);
        note.Classes.Set("dl__note--bad", !good);
        noteEnd?.Pause();
        if (text.Length > 0) noteEnd = note.Schedule.Once(() => Note(""), NoteMs);
    }

    /// <summary>A button of a page's foot, whose caption and sheen are named after it.</summary>
    void Offer(string name, string caption, bool enabled, string plate = "kb--primary")
    {
        var button = Need(name);
        button.Enabled = enabled;
        button.Classes.Set(plate, enabled);
        button.Classes.Set("kb--disabled", !enabled);
        Set($"{name}_t", caption);
        if (button.Find($"{name}_sheen") is { } sheen) Glimmer.Live(sheen, enabled);
    }

    /// <summary>Fills a row of chips in their order.</summary>
    void Stats(string host, params ReadOnlySpan<(string Value, bool Hot)> stats)
    {
        var chips = Need(host).Children;
        for (var i = 0; i < stats.Length && i < chips.Count; i++)
        {
            chips[i].Need<Label>("value").Text = stats[i].Value;
            chips[i].Classes.Set("stat--hot", stats[i].Hot);
        }
    }

    static Picture? Kit(string id) => QelDailiesArt.Load(id);
}
