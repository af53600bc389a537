using Selvane;
using static Qel.QelEventFeed;

namespace Qel;

/// <summary>
/// The almanac: what is on in the game on a rail, and beside it a page for the chosen event, with what it asks, what it gives and how long
/// it lasts.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAlmanacWindow()
    : GameWindow<QelAlmanacWindow>("events/Qel_Almanac", order: 33696, suppressor: "almanac", hold: "Qel.Almanac"),
    IAlmanacDoor, IAlmanacFrame
{
    const float PollMs = 500;
    const string NoClock = "The server's clock has not arrived yet - it comes in a few seconds after you enter the world. "
        + "Nothing here guesses a time from your own machine.";
    const string NoEvents = "The almanac carries no events and the server lists none.";

    public enum Page { Events, Attend }

    readonly MinuteHand hand = new();
    List<AlmanacRow> rows = [];
    string? chosenId;
    Page page;

    LookTurntable? turntable;
    AlmanacRail rail = null!;
    AlmanacPicture picture = null!;
    AlmanacStage stage = null!;
    EventWells wells = null!;
    RewardPreview preview = null!;
    ProgrammePage programme = null!;
    GiftPage gifts = null!;
    TokenPage tokens = null!;
    ExchangePage exchange = null!;
    ShopPage shop = null!;
    PassPage pass = null!;
    CalendarPage calendar = null!;
    AttendancePage attendance = null!;

    int IAlmanacDoor.GiftsWaiting => QelEvGift.Waiting;
    (string Id, DateTime? Start)? IAlmanacDoor.PassCard =>
        PassCard() is { } card ? (card.id, card.HasStart ? DateTime.UnixEpoch.AddMilliseconds(card.startMs) : null) : null;
    void IAlmanacDoor.OpenEvents() => OpenEvents();
    void IAlmanacDoor.OpenCard(string id) => OpenFeed(id);

    protected override bool MayOpen => Src.WorldReady;

    AlmanacRow? Chosen => rows.Find(row => row.Id == chosenId);

    /// <summary>The event of the programme whose page is shown.</summary>
    Ev? SelFeed => IsUp && page == Page.Events ? Chosen?.f : null;

    /// <summary>This one is open; the class's own <c>IsOpen</c> speaks of the instance.</summary>
    bool IsUp => ((GameWindow)this).IsOpen;

    public static void OpenEvents() => Instance?.OpenAt(null);

    /// <summary>Opens on an event of the programme; on the first of all when there is none with this id.</summary>
    public static void OpenFeed(string id) => Instance?.OpenAt(AlmanacRow.FeedId(id));

    void OpenAt(string? row)
    {
        page = Page.Events;
        chosenId = row;
        if (IsBuilt)
        {
            rail.ShowChosenGroup();
            pass.ShowFirstTab();
        }
        SetOpen(true);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.GLOABL_EVENTS_UPDATE, EVENTS.GLOABL_EVENTS_ICON], PaintSoon);
        Changed += PaintSoon;
        QelEvGift.Changed += PaintSoon;
        QelAttendance.Changed += PaintSoon;
        QelServerClock.Changed += OnClock;
        QelBattlePass.Changed += OnPass;
        wiring.AtEnd(() =>
        {
            Changed -= PaintSoon;
            QelEvGift.Changed -= PaintSoon;
            QelAttendance.Changed -= PaintSoon;
            QelServerClock.Changed -= OnClock;
            QelBattlePass.Changed -= OnPass;
        });
    }

    /// <summary>A stamp of the clock comes with every snapshot of the dailies; only the first changes what the almanac can say.</summary>
    void OnClock()
    {
        if (!hand.HasTime) PaintSoon();
    }

    void OnPass()
    {
        if (SelFeed is { } one && IsPass(one)) PaintSoon();
    }

    protected override void Build(Wiring wiring)
    {
        // A window that is built anew keeps its stage.
        turntable ??= new(Object);
        preview = new(wiring, Need("ev_pv"), turntable);
        picture = new(wiring, Need("Screen"));
        rail = new(Need("alz_rows"), hand, Choose, OpenAttendance, PaintSoon);
        attendance = new(Need("al_attend"));

        stage = new(wiring, Need("al_detail"), hand, this, GoPressed);
        wells = new(wiring, Need("ev_stage"));
        programme = new(stage, wells);
        gifts = new(stage, wells);
        tokens = new(stage, wells, gifts);
        exchange = new(wiring, stage, wells, tokens, gifts, this, () => SelFeed);
        shop = new(stage, wells, preview, this, GoFeed);
        pass = new(stage, wells, new(stage, wells, preview, this), this);
        calendar = new(stage, wells, GoPressed);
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
        picture.ForgetBanner();
        hand.Clear();
        attendance.Open();
        wiring.Every(Root, PollMs, Tick, PollMs);
        stage.Start(wiring);
    }

    protected override void Closed()
    {
        hand.Clear();
        wells.HideTip();
        preview.ClosePreview();
        pass.Forget();
        exchange.TurnTo("");
        picture.StopWaiting();
        ReleaseBanners();
        QelUIAudio.Tick();
    }

    protected override bool CloseLayer()
    {
        if (preview.IsOpen) preview.ClosePreview();
        else if (stage.IsInfoShown) stage.ShowInfo(false);
        else if (page == Page.Attend) TurnTo(Page.Events);
        else return false;
        QelUIAudio.Tick();
        return true;
    }

    void Tick()
    {
        if (!MayOpen) Close();
        hand.Tick();
    }

    /// <summary>Notices of the almanac go to the overlay, where they outlive the window.</summary>
    public override void Say(string line)
    {
        if (line.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line);
    }
}
