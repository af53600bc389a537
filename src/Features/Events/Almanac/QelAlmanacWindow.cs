using Selvane;

namespace Qel;

/// <summary>
/// The almanac: what is on in the game on a rail, and beside it a page for the chosen event, with what it asks, what it gives and how long
/// it lasts.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAlmanacWindow()
    : GameWindow<QelAlmanacWindow>("events/Qel_Almanac", order: 33696, suppressor: "almanac", hold: "Qel.Almanac"), IAlmanacDoor
{
    const float PollMs = 500;
    const string NoClock = "The server's clock has not arrived yet - it comes in a few seconds after you enter the world. "
        + "Nothing here guesses a time from your own machine.";
    const string NoEvents = "The almanac carries no events and the server lists none.";

    public enum Page { Events, Attend }

    Page page;
    /// <summary>What follows the server's clock on the present page.</summary>
    readonly List<Action> ticking = [];
    int lastMinute;

    int IAlmanacDoor.GiftsWaiting => QelEvGift.Waiting;
    (string Id, DateTime? Start)? IAlmanacDoor.PassCard =>
        QelEventFeed.PassCard() is { } card ? (card.id, card.HasStart ? DateTime.UnixEpoch.AddMilliseconds(card.startMs) : null) : null;
    void IAlmanacDoor.OpenEvents() => OpenEvents();
    void IAlmanacDoor.OpenCard(string id) => OpenFeed(id);

    protected override bool MayOpen => Src.WorldReady;

    public static void OpenEvents() => Instance?.OpenAt(null);

    /// <summary>Opens on an event of the programme; on the first of all when there is none with this id.</summary>
    public static void OpenFeed(string id) => Instance?.OpenAt(Row.FeedId(id));

    void OpenAt(string? row)
    {
        page = Page.Events;
        chosenId = row;
        openGroup = null;
        ShowFirstTab();
        SetOpen(true);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.GLOABL_EVENTS_UPDATE, EVENTS.GLOABL_EVENTS_ICON], PaintSoon);
        QelEventFeed.Changed += PaintSoon;
        QelEvGift.Changed += PaintSoon;
        QelAttendance.Changed += PaintSoon;
        QelServerClock.Changed += OnClock;
        wiring.AtEnd(() =>
        {
            QelEventFeed.Changed -= PaintSoon;
            QelEvGift.Changed -= PaintSoon;
            QelAttendance.Changed -= PaintSoon;
            QelServerClock.Changed -= OnClock;
        });
        ListenToPass(wiring);
        ListenToExchange(wiring);
    }

    protected override void Build(Wiring wiring)
    {
        BuildStage(wiring);
        BuildFestival();
        QelDragScroll.EnableHorizontal(Need<ScrollView>("al_track_sv"));
        foreach (var name in (string[])["alz_list", "al_dscroll", "al_scroll", "ev_info_sv"])
        {
            QelDragScroll.Enable(Need<ScrollView>(name));
            QelScrollFade.Attach(Need<ScrollView>(name));
        }
    }

    protected override void Opened(Wiring wiring)
    {
        QelEventPopup.Skip();
        QelEvGift.AskStatus();
        ForgetBanner();
        staged = null;
        lastMinute = MinuteNow;
        wiring.Every(Root, PollMs, Tick, PollMs);
        wiring.Every(Need("ev_stage"), BeatMs, Beat, BeatMs);
    }

    protected override void Closed()
    {
        ticking.Clear();
        HideTip();
        ClosePreview();
        ForgetPass();
        exchange = null;
        QelEventFeed.ReleaseBanners();
        QelTooltip.HideForOtherStack();
        QelUIAudio.Tick();
    }

    protected override bool CloseLayer()
    {
        if (IsPreviewing) ClosePreview();
        else if (IsInfoShown) ShowInfo(false);
        else if (page == Page.Attend) TurnTo(Page.Events);
        else return false;
        QelUIAudio.Tick();
        return true;
    }

    /// <summary>A stamp of the clock comes with every snapshot of the dailies; only the first changes what the almanac can say.</summary>
    void OnClock()
    {
        if (lastMinute < 0) PaintSoon();
    }

    /// <summary>This one is open; the class's own <c>IsOpen</c> speaks of the instance.</summary>
    bool IsUp => ((GameWindow)this).IsOpen;

    static int MinuteNow => QelServerClock.Known ? QelServerClock.ServerNow.Minute : -1;

    void Tick()
    {
        if (!MayOpen) Close();
        if (MinuteNow == lastMinute) return;
        lastMinute = MinuteNow;
        foreach (var follow in ticking.ToArray()) follow();
    }

    /// <summary>Shows what the clock changes: now, and whenever its minute has turned.</summary>
    void EachMinute(Action show)
    {
        show();
        ticking.Add(show);
    }

    void TurnTo(Page next)
    {
        page = next;
        PaintSoon();
    }

    protected override void Paint() => PaintWhenFree(PaintAll);

    void PaintAll()
    {
        ticking.Clear();
        lastMinute = MinuteNow;
        ApplyTheme();
        ListRows();
        if (SelFeed is { } looked) QelEventFeed.MarkViewed(looked);
        PaintHall();

        var isEvent = page == Page.Events && Chosen is not null;
        Need("al_events").Displayed = page == Page.Events && !isEvent;
        Need("al_detail").Displayed = isEvent;
        Need("al_attend").Displayed = page == Page.Attend;
        ResetStage();
        if (isEvent) PaintStage(Chosen!);
        else if (page == Page.Attend) PaintAttendance();
        else PaintEmpty();
    }

    void PaintEmpty()
    {
        Need<Label>("al_note").Text = QelServerClock.Known ? "" : NoClock;
        Need<Label>("al_empty").Text = QelAlmanac.All.Count > 0 ? NoEvents : $"{NoEvents} Resources/QelAlmanac.txt is missing.";
    }

    /// <summary>Notices of the almanac go to the overlay, where they outlive the window.</summary>
    public override void Say(string line)
    {
        if (line.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line);
    }
}
