using State = Qel.QelQuestBook.State;

namespace Qel;

/// <summary>The tracker: the followed quests and, where there is room, the next step of the story, each with the one thing to do about it.</summary>
public sealed partial class QelQuestPreview : HudPiece<QelQuestPreview>
{
    const float SortingOrder = 31650;
    const string PrefFold = "qel.qt.fold";
    const float SayMs = 2800, FoldMs = 170, UnfoldMs = 20;
    /// <summary>A new level opens quests without a word from the book, so it paints at least this often, in seconds.</summary>
    const float Backstop = 1;
    const int DockEveryFrames = 15;

    /// <summary>The quests that have counted one more since the last paint.</summary>
    readonly HashSet<int> lit = [];
    Element win = null!;
    KeyedList<int, Want> rows = null!;
    Toast saying = null!;
    Label tale = null!;
    double taleUntil;
    ScheduledJob? foldAnim;
    bool folded, dirty;
    double nextBackstop;

    protected override string DuplicateWarning => "[QEL Quest Tracker] duplicate tracker retired; the first remains authoritative.";

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "quests/tracker", "QuestTracker", SortingOrder);
        owner.Add<QelQuestPreview>();
    }

    protected override void Bind(Element screen, Wiring wiring)
    {
        win = screen.Need("qt_win");
        saying = new(screen.Need("qt_word"), "qt__say--on", SayMs);
        tale = screen.Need<Label>("qt_tale");
        rows = new(win.Need("qt_list"), MakeRow, static want => want.q.id, Fill)
        {
            SelectedClass = null,
            Clicked = static (want, _) =>
            {
                QelUIAudio.Tick();
                QelChronicleWindow.OpenQuest(want.q.id);
            },
        };
        rows.OnButton("qt_verb", DoVerb);
        wiring.ClickOnce(win.Need("qt_tab"), () => SetFolded(!folded));
        wiring.Click(win.Need("qt_cap"), static () =>
        {
            QelUIAudio.Tick();
            QelChronicleWindow.Open();
        });
        wiring.On<GeometryChange>(win, _ => Dock());
        // The minimap comes out where the card stood, which must not take the first tap on it.
        QelMinimap.RoomChanged += Dock;
        wiring.AtEnd(() => QelMinimap.RoomChanged -= Dock);

        folded = Preferences.GetInt(PrefFold) == 1;
        win.Classes.Set("qt--folded", folded);
        win.Need("qt_body").Classes.Set("qt__body--off", folded);

        QelQuestBook.Changed += Stale;
        QelQuestBook.Progressed += Light;
        wiring.AtEnd(() => QelQuestBook.Changed -= Stale);
        wiring.AtEnd(() => QelQuestBook.Progressed -= Light);
        Stale();
    }

    protected override void Tick()
    {
        if (dirty || Clock.UnscaledTime >= nextBackstop) Paint();
        if (Clock.Frame % DockEveryFrames == 0) Dock();
    }

    void Stale() => dirty = true;

    void Light(QuestDef q, int objective)
    {
        lit.Add(q.id);
        Stale();
    }

    void Paint()
    {
        dirty = false;
        nextBackstop = Clock.UnscaledTime + Backstop;
        var wanted = Wanted();
        var anyReady = wanted.Exists(static want => want.state == State.Ready);
        // The last quest to be handed in still has its word.
        win.Displayed = wanted.Count > 0 || saying.IsShown;
        win.Need<Label>("qt_count").Text = $"{wanted.Count(static want => !want.next)} / {QelQuestBook.TrackCap}";
        win.Need("qt_tab").Tooltip = folded ? "Show the quest tracker" : "Fold the quest tracker";

        var badge = win.Need<Label>("qt_badge");
        badge.Text = anyReady ? "!" : $"{wanted.Count}";
        badge.Displayed = folded;
        badge.Classes.Set("qt__badge--ready", anyReady);
        rows.Show(wanted);
        lit.Clear();
    }

    /// <summary>The quests to show; those that are ready come first.</summary>
    static List<Want> Wanted()
    {
        var wanted = QelQuestBook.Tracked.Select(QelQuestBook.Get).Where(QelQuestBook.IsInHand)
            .Select(static q => new Want(q!, QelQuestBook.StateOf(q), next: false))
            .OrderByDescending(static want => want.state).ToList();
        if (wanted.Count < QelQuestBook.TrackCap && NextMain() is { } step) wanted.Add(new(step, QelQuestBook.StateOf(step), next: true));
        return wanted;
    }

    /// <summary>The player's next step of the story, unless it is taken already or waits for another.</summary>
    static QuestDef? NextMain()
    {
        var step = QelQuestBook.Line(QelQuestBook.MainLine).FirstOrDefault(static q => !QelQuestBook.IsDone(q.id) && QelQuestBook.TribeOk(q));
        return QelQuestBook.Unlocked(step) && !QelQuestBook.IsInHand(step) ? step : null;
    }

    /// <summary>The rows fade before the card shrinks, and appear after it has grown.</summary>
    void SetFolded(bool on)
    {
        folded = on;
        Preferences.Set(PrefFold, on ? 1 : 0);
        QelUIAudio.Tick();
        foldAnim?.Pause();
        Action fade = () => win.Need("qt_body").Classes.Set("qt__body--off", on), shrink = () => win.Classes.Set("qt--folded", on);
        (on ? fade : shrink)();
        foldAnim = on ? win.Schedule.Once(shrink, FoldMs) : win.Schedule.Once(fade, UnfoldMs);
        Stale();
    }
}
