/*
 * Fills the middle list with the quests of the chosen act, region or journal list, and handles
 * taps on them. RowsFor picks and filters the quests for EnsureSelection, and PaintRows then shows
 * them, with BindRow filling each row. WayThrough gives a quest's line as this player walks it,
 * and both the step numbers here and the strip on the page count along it. nextId is shared
 * between PaintRows and BindRow and has to be set before the rows are shown.
 */
using State = Qel.QelQuestBook.State;

namespace Qel;

// The list of quests in the middle.
public sealed partial class QelChronicleWindow
{
    /// <summary>The endings of a row's classes, in the order of the states.</summary>
    static readonly string[] stateClasses = ["locked", "open", "active", "ready", "done"];

    KeyedList<int, QuestDef> rows = null!;
    /// <summary>The next quest of the listed line; 0 for none.</summary>
    int nextId;
    readonly DoubleTap doubleTap = new();

    static IEnumerable<QuestDef> StepsOf(string chapterId) => QelQuestBook.Line(QelQuestBook.MainLine).Where(q => q.chapter == chapterId);

    /// <summary>The line of a quest as this player follows it: without what other tribes do in a step's place, or nobody has told of.</summary>
    static List<QuestDef> WayThrough(QuestDef q) =>
    [
        .. QelQuestBook.Line(q.line).Where(step => step == q
            || QelQuestBook.TribeOk(step) && QelTitleQuestLine.IsListed(step) && !TakesPlaceOf(step, q)),
    ];

    /// <summary>Two tribes each have a step of their own after the same one.</summary>
    static bool TakesPlaceOf(QuestDef step, QuestDef other) =>
        step.tribe.Length > 0 && other.tribe.Length > 0 && step.tribe != other.tribe && step.after.SequenceEqual(other.after);

    /// <summary>
    /// Rows are keyed by quest id, the same number selId holds, which is why Select and RowOf can
    /// be given selId directly.
    /// </summary>
    void BuildRows() => rows = new(Need<ScrollView>("qs_rows"), "quests/row", static q => q.id, BindRow)
    {
        SelectedClass = "cqr--on",
        Empty = Need("qs_blank"),
        Clicked = (q, _) => TapRow(q),
    };

    /// <summary>
    /// What nav means depends on the tab: a chapter's id, a line's id, or one of the journal
    /// constants. In the journal, a nav that is none of the first three constants gives the
    /// finished quests.
    /// </summary>
    List<QuestDef> RowsFor(Tab t, string nav)
    {
        var quests = t switch
        {
            Tab.Main => StepsOf(nav),
            Tab.Apva => QelQuestBook.Line(nav),
            _ => QelQuestBook.Catalogue.quests.Where(q => nav switch
            {
                JournalActive => QelQuestBook.IsInHand(q),
                JournalReady => QelQuestBook.StateOf(q) == State.Ready,
                JournalTracked => QelQuestBook.IsTracked(q.id),
                _ => IsFinished(q),
            }),
        };
        // The search and the listing rule hold in all tabs, so the counts in the list's heading
        // are those of the filtered list.
        return [.. quests.Where(q => QelTitleQuestLine.IsListed(q) && Matches(q))];
    }

    /// <summary>
    /// TurnTo asks this too, to learn whether the current search would hide the quest it turns to.
    /// </summary>
    bool Matches(QuestDef q) => Answers(q.title) || Answers(q.giver) || q.objectives.Exists(o => Answers(o.name));
    bool Answers(string text) => QelLocalize.Holds(text, query);

    void PaintRows(List<QuestDef> listed)
    {
        // A step that another tribe takes is read, but never finished.
        var finished = listed.Count(IsFinished);
        // Steps of other tribes stay in the list but out of the total: ten listed, two of them
        // another tribe's and three finished, reads "3 / 8". The journal shows the plain number of
        // rows instead.
        var own = listed.Count(QelQuestBook.TribeOk);
        Need<Label>("qs_list_t").Text = RichText.Escape(ListTitle());
        Need<Label>("qs_list_n").Text = tab == Tab.Journal ? $"{listed.Count}" : $"{finished} / {own}";
        Need("qs_list_meter").FillTo(finished, own);
        // A search that finds nothing is explained before the list's own reason for being empty.
        Need<Label>("qs_empty").Text = query.Length > 0 ? $"Nothing here answers \"{RichText.Escape(query)}\"." : Nav switch
        {
            JournalActive => "No quest in hand. Take one from the Main Story or from Apva's Order.",
            JournalReady => "Nothing is ready yet - finish an objective and it will wait for you here.",
            JournalTracked => "Follow a quest (TRACK) and it rides on your screen while you play.",
            JournalDone => "Your finished quests will be kept here.",
            _ => "",
        };
        // Set before rows.Show, because BindRow compares each quest with it. The journal mixes
        // lines, so there it is 0 and no row is marked as next.
        nextId = tab == Tab.Journal ? 0 : QelQuestBook.Current(tab == Tab.Main ? QelQuestBook.MainLine : Nav)?.id ?? 0;
        rows.Show(listed);
        rows.Select(selId);
    }

    string ListTitle() => (tab, Nav) switch
    {
        (Tab.Main, var nav) => Acts.Find(act => act.id == nav) is { } act ? $"ACT {ChapterNumeral(nav)}  ·  {act.title}" : "THE MAIN STORY",
        (Tab.Apva, var nav) => QelQuestBook.LineInfo(nav) is { } line ? $"APVA'S ORDER  ·  {line.title}" : "APVA'S ORDER",
        (_, JournalActive) => "IN HAND",
        (_, JournalReady) => "READY TO HAND IN",
        (_, JournalTracked) => "FOLLOWED",
        _ => "HANDED IN",
    };

    void BindRow(Element row, QuestDef q)
    {
        // The state is cast to an index into stateClasses below, so that array must keep the order
        // and length of State.
        var state = QelQuestBook.StateOf(q);
        var isNext = q.id == nextId;
        row.Name = $"qs_row_{q.id}";
        row.WearOneOf("cqr--", stateClasses, stateClasses[(int)state]);
        row.Classes.Set("cqr--boss", q.boss);
        row.Classes.Set("cqr--next", isNext);
        row.Classes.Set("cqr--last", q == rows.Items[^1]);
        // The number is the step's place in its line, not in the list, so a search or the journal
        // does not renumber it. A finished step shows none.
        row.Write("cqr__n", state == State.Done ? "" : $"{WayThrough(q).IndexOf(q) + 1}");
        row.Write("cqr__t", q.title);
        row.Write("cqr__s", SecondLine(q));
        row.FindByClass("cqr__fill")!.FillTo(QelQuestBook.Fraction(q), 1);

        // For an open quest, being next outranks being a boss, and that outranks new. A locked
        // quest has words only if it is next; the empty mark of the others is what brings up the
        // lock icon below.
        var (mark, colour) = state switch
        {
            State.Done => ("DONE", "done"),
            State.Ready => ("READY", "on"),
            State.Active => ("TAKEN", "gold"),
            State.Available => isNext ? ("NEXT", "next") : q.boss ? ("BOSS", "warn") : ("NEW", "gold"),
            _ => (isNext ? $"NEXT  ·  {QuestWords.OpeningLevel(q)}" : "", "next"),
        };
        row.Write("cqr__state", mark);
        row.FindByClass("cqr__state")!.WearOneOf("k-pip--", ["done", "on", "gold", "next", "warn"], colour);
        row.FindByClass("cqr__ic--lock")!.Displayed = mark.Length == 0;
    }

    string SecondLine(QuestDef q)
    {
        // Only the journal names the kind, since the other tabs hold one kind each. IsGiven is
        // asked before Is, so a quest that answers to both shows its giver.
        var kind = tab != Tab.Journal ? "" : q.IsMain ? "MAIN STORY" : QelTitleQuestLine.IsGiven(q) ? q.giver.ToUpperInvariant() : QelTitleQuestLine.Is(q) ? "TITLE SCROLL" : "APVA'S ORDER";
        string[] words = [kind, QelLevel.Text(q.level, upper: true), FirstWhere(q)];
        return InWords.Joined("   ·   ", words);
    }

    /// <summary>
    /// Takes the first objective that has a place, which need not be the first objective; if none
    /// has one, RegionName is given null.
    /// </summary>
    static string FirstWhere(QuestDef q) => QelQuestNav.RegionName(q.objectives.Find(static o => o.HasWhere)?.where.scene);

    /// <summary>Selects a row, and with a second tap right after it does what the page's button would.</summary>
    void TapRow(QuestDef q)
    {
        // Asked on every tap, even one that only selects, so that two quick taps on an unselected
        // row first select it and then act.
        var isDouble = doubleTap.IsSecond(q.id);
        if (q.id != selId)
        {
            // Stops a pending turn to the next quest, which would take this choice away again.
            moveOn?.Pause();
            selId = q.id;
            QelUIAudio.Tick();
            Paint();
        }
        else if (isDouble) DoVerb();
    }

    /// <summary>
    /// Runs 40 ms later and looks up the selection as it stands then, so callers may call it before
    /// the list has been painted. A row that is not in the list is passed over.
    /// </summary>
    void ScrollRowIntoView() => Root.Schedule.Once(() =>
    {
        if (rows.RowOf(selId) is { } row) Need<ScrollView>("qs_rows").ScrollTo(row);
        if (cards.RowOf(Nav) is { } card) Need<ScrollView>("qs_nav").ScrollTo(card);
    }, 40);
}
