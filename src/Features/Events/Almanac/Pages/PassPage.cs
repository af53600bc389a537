/*
 * Stages the page of a battle pass: a head with level and points, two tabs, and below them the
 * reward track or the day's tasks. StagePass builds it all from QelBattlePass, with the
 * programme's figures standing in until the server has answered. Pressing a tab changes hallTab
 * and asks the almanac to paint again, which brings control back to StagePass. Reset must run
 * before another page uses the stage, since tabs, track and wide layout would remain; Forget lets
 * the server be asked anew.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.TaskCards;

namespace Qel;

/// <summary>The page of an event that is a pass: the player's level, and below it the rewards or the day's tasks.</summary>
sealed class PassPage(AlmanacStage stage, EventWells wells, PassTrack track, IAlmanacFrame almanac)
{
    /// <summary>
    /// Used when neither the server nor the event's track tells the number of levels, or the points
    /// for one.
    /// </summary>
    const int UsualLevels = 30, UsualPointsPerLevel = 1000;

    enum HallTab { Tasks, Rewards }

    readonly Element tabs = stage.Detail.Need("al_tabs");
    /// <summary>
    /// Outlives a repaint, so the chosen tab stays until ShowFirstTab or an event without a track
    /// changes it.
    /// </summary>
    HallTab hallTab = HallTab.Rewards;
    /// <summary>The event for which the server was asked how the pass stands.</summary>
    string passAsked = "";

    /// <summary>Another page may stand there now.</summary>
    public void Reset()
    {
        // Takes back what StagePass did to elements shared with other pages.
        track.Hide();
        tabs.Displayed = false;
        tabs.Clear();
        stage.Detail.Classes.Remove("evh__detail--wide");
    }

    public void Forget()
    {
        // No longer matches the event's id, so the next StagePass asks the server again.
        passAsked = "";
        track.Forget();
    }

    /// <summary>A pass that the player turns to opens on its rewards.</summary>
    public void ShowFirstTab() => hallTab = HallTab.Rewards;

    public void StagePass(Ev one)
    {
        stage.Detail.Classes.Add("evh__detail--wide");
        stage.SetGo(null);
        // The page is staged again at each tab change; keeping the id limits the two requests to
        // one round per event.
        if (passAsked != one.id)
        {
            passAsked = one.id;
            QelBattlePass.AskFresh();
            QelBattlePass.AskMissions();
        }
        // Must come before the tabs are built, because they read hallTab to mark the one that is
        // on. Without a track there is only the tab of tasks.
        if (one.track.Count == 0) hallTab = HallTab.Tasks;
        tabs.Displayed = true;
        tabs.Refill(
            one.track.Count > 0 ? Tab("REWARDS", HallTab.Rewards) : null, Tab("DAILY TASKS", HallTab.Tasks), Spacer(), ClaimAll());

        PassHead(one);
        // The tasks are cards in the scrolling list, while the track has its own view, so the list
        // gives way to it.
        stage.Detail.Need("al_dscroll").Displayed = hallTab == HallTab.Tasks;
        if (hallTab == HallTab.Rewards) track.Show(one);
        else PassTasks(one);
    }

    Element Tab(string text, HallTab shown) => Verb(text, "k-tab", () =>
    {
        // The open tab ignores a press, so it costs neither a sound nor a request.
        if (hallTab == shown) return;
        hallTab = shown;
        QelUIAudio.Tick();
        if (shown == HallTab.Tasks) QelBattlePass.AskMissions();
        almanac.PaintSoon();
    }).With("k-tab--on", hallTab == shown);

    Element ClaimAll()
    {
        // This number is fixed at painting, for the label and the highlight. The press below reads
        // Waiting again, as it may have changed since.
        var waiting = QelBattlePass.Known ? QelBattlePass.Waiting : 0;
        return Verb(waiting > 0 ? $"CLAIM ALL  ({waiting})" : "CLAIM ALL", "k-b et__claim", () =>
        {
            if (QelBattlePass.Known && QelBattlePass.Waiting > 0)
            {
                QelUIAudio.Confirm();
                QelBattlePass.ClaimAll();
            }
            else
            {
                QelUIAudio.Tick();
                almanac.Say("Nothing to claim yet.");
            }
        }).With("k-b--go et--ready", waiting > 0);
    }

    void PassHead(Ev one)
    {
        var isKnown = QelBattlePass.Known;
        // The server's number of levels goes first, then the level of the track's last entry, then
        // the usual 30.
        var last = isKnown && QelBattlePass.Levels > 0 ? QelBattlePass.Levels : one.track.LastOrDefault()?.level ?? UsualLevels;
        // Until the server has answered, the pass stands at level 0 with no points.
        var (level, points) = isKnown ? (QelBattlePass.Level, QelBattlePass.Points) : (0, 0);
        var takes = isKnown && QelBattlePass.PointsPerLevel > 0 ? QelBattlePass.PointsPerLevel : UsualPointsPerLevel;
        var isLast = level >= last;
        var seal = Layout.Need("kit/seal").CreateOne();
        var fill = Group("k-bar-fill k-bar-fill--gold");
        var line = Words("", "epw__line num");
        seal.Need<Label>("level").Text = $"{level}";
        // The cast keeps the fraction: 250 of 1000 points fill a quarter, where whole numbers
        // would give 0. On the last level the ring is full whatever the points.
        seal.Need<Dial>("ring").Share = isLast ? 1 : Math.Clamp((float)points / takes, 0, 1);
        fill.FillTo(isLast ? 1 : (float)points / takes, 1);
        // Hand.Each writes the line at once and again whenever the server's minute turns, so the
        // label may start empty.
        stage.Hand.Each(() => line.Text = AlmanacTexts.FeedLine(one));
        stage.Progress.Displayed = true;
        stage.Progress.Refill(Group("epw", seal.With("epw__med"),
            Group("epw__c1",
                Words($"PASS LEVEL  {level} / {last}", "k-cap num"),
                Words(isLast ? "MAX LEVEL" : $"{QelNum.N(points)} / {QelNum.N(takes)}  EVENT EXP", "epw__xp num"),
                Group("k-bar epw__bar", fill)),
            Group("epw__c2", Words(Capitals(one.name), "epw__name"), line),
            stage.HasSteps ? Verb("HOW IT WORKS", "k-b", Ticking(() => stage.ShowInfo(true))) : null));
    }

    void PassTasks(Ev one)
    {
        var tasks = QelBattlePass.Missions;
        stage.Section(TasksLine(one));
        // The server's tasks replace the announced ones as soon as there are any; the two are not
        // mixed. Announced tasks without a label are left out.
        Element[] cards = tasks.Count > 0
            ? [.. tasks.Select(OfServer)]
            : [.. one.missions.Where(static task => task.label.Length > 0).Select(OfProgramme)];
        // Dealt out in turn so that the order reads across: of five cards, the first, third and
        // fifth go left and the others right.
        stage.Cards.Add(Group("tkc__cols",
            Group("tkc__col", cards.Where(static (_, place) => place % 2 == 0)),
            Group("tkc__col", cards.Where(static (_, place) => place % 2 == 1))));

        Element OfServer(QelBattlePass.Mission task)
        {
            // GoTo gives null for tasks that are done by being online, so their card leads
            // nowhere.
            var end = task.done ? CardEnd.Done : CardEnd.Go(GoTo(task.kind));
            return TaskCard(task.title, [wells.XpWell(task.points)], end, task.progress, task.target);
        }

        // As it is announced, before the server has told of the day's.
        Element OfProgramme(Mission task)
        {
            // An announced task has no progress yet, so it stands at 0 of at least 1, and can be
            // followed only while the event is live.
            var end = StateOf(one) == State.Live ? CardEnd.Go(GoTo(task.kind)) : CardEnd.Soon(one);
            return TaskCard(task.label, [wells.XpWell(task.points)], end, 0, Math.Max(1, task.target), task.from);
        }
    }

    /// <summary>Where nothing leads there, the player is back in the world, where it is done. Being there is done by itself.</summary>
    Action? GoTo(string kind) => Norm(kind) is "login" or "online" ? null : () =>
    {
        // The departure goes through LeaveFor, which is handed the way to the task as a function.
        QelUIAudio.Confirm();
        almanac.LeaveFor(() => QelPassMissionGo.Go(kind));
    };

    static string TasksLine(Ev one)
    {
        const string Tasks = "DAILY TASKS";
        // With tasks from the server the line counts what is done: 2 of 5 finished at 100 points
        // each read "2 / 5 DONE" and "+200".
        var all = QelBattlePass.Missions;
        if (all.Count > 0)
        {
            var done = all.Where(static task => task.done).ToArray();
            return $"{Tasks}  ·  {done.Length} / {all.Count} DONE  ·  +{QelNum.N(done.Sum(static task => task.points))} EVENT EXP TODAY";
        }
        // Sums what an ordinary day can bring. Tasks with a "from" text or "Catch-up" in their
        // label are not part of it, and adding as long keeps large points from overflowing.
        var aDay = one.missions
            .Where(static task => task.from.Length == 0 && !task.label.Contains("Catch-up", StringComparison.OrdinalIgnoreCase))
            .Sum(static task => (long)task.points);
        // A sum of 0 would say nothing, so the heading then stands alone.
        return aDay > 0 ? $"{Tasks}  ·  {QelNum.N(aDay)} EVENT EXP A DAY" : Tasks;
    }
}
