/*
 * Paints the page of a pass: a head with level and progress, the tabs, and below them the reward
 * track or the day's tasks. StagePass is the way in and expects ResetPass to have emptied the page
 * first. The figures come from QelBattlePass, and when it reports a change, ListenToPass asks for
 * a repaint. Between paintings hallTab keeps the open tab, and passAsked keeps the server from
 * being asked again each time.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;

namespace Qel;

// The page of an event that is a pass: the player's level, and below it the rewards or the day's tasks.
public sealed partial class QelAlmanacWindow
{
    /// <summary>
    /// Stand in for the length of the pass and the price of a level while neither server nor event
    /// gives them.
    /// </summary>
    const int UsualLevels = 30, UsualPointsPerLevel = 1000;

    enum HallTab { Tasks, Rewards }

    HallTab hallTab = HallTab.Rewards;
    /// <summary>The event for which the server was asked how the pass stands.</summary>
    string passAsked = "";

    void ListenToPass(Wiring wiring)
    {
        QelBattlePass.Changed += OnPass;
        // QelBattlePass outlives the window, so without this it would go on calling a window that
        // has ended.
        wiring.AtEnd(() => QelBattlePass.Changed -= OnPass);

        void OnPass()
        {
            // Changes matter here only while the chosen event is a pass; other pages are not
            // repainted for them.
            if (SelFeed is { } one && IsPass(one)) PaintSoon();
        }
    }

    void BuildPass(Wiring wiring)
    {
        QelDragScroll.Enable(Need<ScrollView>("al_track_sv"));
        // Hides the tip as soon as the track is touched, since its well may be dragged away from
        // under it.
        wiring.On<PointerDown>(Need("al_track_sv"), _ => HideTip(), Way.Down);
    }

    /// <summary>Another page may stand there now.</summary>
    void ResetPass()
    {
        // Must come first: once the track is hidden and emptied, its scroll place can no longer be
        // read.
        KeepTrackPlace();
        Need("al_track").Displayed = Need("al_tabs").Displayed = false;
        Need("al_detail").Classes.Remove("evh__detail--wide");
        foreach (var name in (string[])["al_tabs", "al_track_row", "ev_trackside", "ev_prize"]) Need(name).Clear();
    }

    /// <summary>
    /// After this the next pass to be staged asks the server again and finds a new place on its
    /// track.
    /// </summary>
    void ForgetPass()
    {
        passAsked = "";
        trackOf = null;
    }

    /// <summary>A pass that the player turns to opens on its rewards.</summary>
    void ShowFirstTab() => hallTab = HallTab.Rewards;

    void StagePass(Ev one)
    {
        Need("al_detail").Classes.Add("evh__detail--wide");
        SetGo(null);
        if (passAsked != one.id)
        {
            // Noted before asking, because an answer that raises Changed leads back here through a
            // repaint; without the note each answer would set off another question.
            passAsked = one.id;
            QelBattlePass.AskFresh();
            QelBattlePass.AskMissions();
        }
        // An event without a track has no rewards tab, so the tasks are the one page left to it.
        if (one.track.Count == 0) hallTab = HallTab.Tasks;
        Need("al_tabs").Displayed = true;
        Need("al_tabs").Refill(one.track.Count > 0 ? Tab("REWARDS", HallTab.Rewards) : null, Tab("DAILY TASKS", HallTab.Tasks), Spacer(), ClaimAll());

        PassHead(one);
        Need("al_dscroll").Displayed = hallTab == HallTab.Tasks;
        Need("al_track").Displayed = hallTab == HallTab.Rewards;
        if (hallTab == HallTab.Rewards) PassTrack(one);
        else PassTasks(one);
    }

    /// <summary>
    /// A press on the open tab does nothing. Turning to the tasks asks for them again, whatever
    /// passAsked says.
    /// </summary>
    Element Tab(string text, HallTab shown) => Verb(text, "k-tab", () =>
    {
        if (hallTab == shown) return;
        hallTab = shown;
        QelUIAudio.Tick();
        if (shown == HallTab.Tasks) QelBattlePass.AskMissions();
        PaintSoon();
    }).With("k-tab--on", hallTab == shown);

    Element ClaimAll()
    {
        var waiting = QelBattlePass.Known ? QelBattlePass.Waiting : 0;
        return Verb(waiting > 0 ? $"CLAIM ALL  ({waiting})" : "CLAIM ALL", "k-b et__claim", () =>
        {
            // Counted anew at the press, as the number on the button dates from its painting. With
            // nothing waiting the button still answers, in words.
            if (QelBattlePass.Known && QelBattlePass.Waiting > 0)
            {
                QelUIAudio.Confirm();
                QelBattlePass.ClaimAll();
            }
            else
            {
                QelUIAudio.Tick();
                Say("Nothing to claim yet.");
            }
        }).With("k-b--go et--ready", waiting > 0);
    }

    void PassHead(Ev one)
    {
        var isKnown = QelBattlePass.Known;
        // The server's number of levels goes first, then the level of the last step in the track,
        // then the usual one.
        var last = isKnown && QelBattlePass.Levels > 0 ? QelBattlePass.Levels : one.track.LastOrDefault()?.level ?? UsualLevels;
        var (level, points) = isKnown ? (QelBattlePass.Level, QelBattlePass.Points) : (0, 0);
        var takes = isKnown && QelBattlePass.PointsPerLevel > 0 ? QelBattlePass.PointsPerLevel : UsualPointsPerLevel;
        // At the last level ring and bar are shown full, whatever points are left over.
        var isLast = level >= last;
        var seal = Layout.Need("kit/seal").CreateOne();
        var fill = Group("k-bar-fill k-bar-fill--gold");
        var line = Words("", "epw__line num");
        seal.Need<Label>("level").Text = $"{level}";
        // The cast keeps the fraction: 250 of 1000 points give 0.25, where whole division would
        // give 0. The clamp holds the ring at full if the points exceed one level.
        seal.Need<Dial>("ring").Share = isLast ? 1 : Math.Clamp((float)points / takes, 0, 1);
        fill.FillTo(isLast ? 1 : (float)points / takes, 1);
        EachMinute(() => line.Text = FeedLine(one));
        evProg.Displayed = true;
        // The button for the explanation appears only if al_steps already has children, so the
        // steps must be filled before the head.
        evProg.Refill(Group("epw", seal.With("epw__med"),
            Group("epw__c1",
                Words($"PASS LEVEL  {level} / {last}", "k-cap num"),
                Words(isLast ? "MAX LEVEL" : $"{QelNum.N(points)} / {QelNum.N(takes)}  EVENT EXP", "epw__xp num"),
                Group("k-bar epw__bar", fill)),
            Group("epw__c2", Words(Capitals(one.name), "epw__name"), line),
            Need("al_steps").Children.Count == 0 ? null : Verb("HOW IT WORKS", "k-b", Ticking(() => ShowInfo(true)))));
    }

    void PassTasks(Ev one)
    {
        var tasks = QelBattlePass.Missions;
        Section(TasksLine(one));
        // The server's tasks win. Until there are some, the event's own list stands in, without
        // unnamed tasks, at progress 0 and with a target of at least 1.
        Element[] cards = tasks.Count > 0
            ? [.. tasks.Select(task =>
                TaskCard(task.title, [XpWell(task.points)], task.done ? CardEnd.Done : CardEnd.Go, GoTo(task.kind), task.progress, task.target))]
            : [.. one.missions.Where(static task => task.label.Length > 0).Select(task => TaskCard(task.label, [XpWell(task.points)],
                StateOf(one) == State.Live ? CardEnd.Go : CardEnd.Soon, GoTo(task.kind), 0, Math.Max(1, task.target), task.from))];
        // Even places go left and odd ones right, so the order reads across: tasks 0, 2, 4 beside
        // 1, 3, 5.
        evCards.Add(Group("tkc__cols",
            Group("tkc__col", cards.Where(static (_, place) => place % 2 == 0)),
            Group("tkc__col", cards.Where(static (_, place) => place % 2 == 1))));
    }

    /// <summary>Where nothing leads there, the player is back in the world, where it is done. Being there is done by itself.</summary>
    Action? GoTo(string kind) => Norm(kind) is "login" or "online" ? null : () =>
    {
        QelUIAudio.Confirm();
        Close();
        QelPassMissionGo.Go(kind);
    };

    static string TasksLine(Ev one)
    {
        const string Tasks = "DAILY TASKS";
        var all = QelBattlePass.Missions;
        if (all.Count > 0)
        {
            // Only finished tasks count towards the sum: two done of five, worth 100 and 150, read
            // "2 / 5 DONE" and "+250".
            var done = all.Where(static task => task.done).ToArray();
            return $"{Tasks}  ·  {done.Length} / {all.Count} DONE  ·  +{QelNum.N(done.Sum(static task => task.points))} EVENT EXP TODAY";
        }
        // Without server tasks the line tells what a day can bring, so tasks with a from text and
        // those labelled Catch-up are left out. The sum is taken in long so that large points do
        // not overflow, and a sum of 0 leaves the bare title.
        var aDay = one.missions.Where(static task => task.from.Length == 0 && !task.label.Contains("Catch-up", StringComparison.OrdinalIgnoreCase))
            .Sum(static task => (long)task.points);
        return aDay > 0 ? $"{Tasks}  ·  {QelNum.N(aDay)} EVENT EXP A DAY" : Tasks;
    }

    /// <summary>
    /// Built by hand because points are no Reward. The well shows the short form of the number and
    /// its tip the full one.
    /// </summary>
    Element XpWell(long points)
    {
        var well = new Button().With("k-well ew ew--xp");
        well.Add(Group("k-ico ew__i--xp"));
        well.Add(Words(Short(points), "k-count num"));
        well.Clicked += () =>
        {
            SelectWell(well);
            Tip(well, $"+{QelNum.N(points)} EVENT EXP");
        };
        return well;
    }
}
