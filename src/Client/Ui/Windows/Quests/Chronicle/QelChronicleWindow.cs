/*
 * Holds the quest book's state and lifecycle: which tab is open, which act, region or list it
 * shows, which quest is selected and what is searched for. Input changes tab, navFor, selId or
 * query and then asks for a paint; Paint first lets EnsureSelection settle these fields and then
 * draws the head, navigation, list and page from them. Changes in QelQuestBook arrive through its
 * Changed event and lead to a paint as well. SwitchTab, PickNav and TurnTo are the ways to another
 * list, and each stops a pending turn of the page.
 */
using State = Qel.QelQuestBook.State;

namespace Qel;

/// <summary>
/// The quest book: acts, regions or the journal's lists at the left, their quests in the middle, and one quest's page at the right.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelChronicleWindow()
    : GameWindow<QelChronicleWindow>("quests/book", order: 33670, suppressor: "chronicle", hold: "Qel.Chronicle", binding: "quest"),
        IChronicleDoor
{
    /// <summary>
    /// The values index tabNames, so both must keep the same order.
    /// </summary>
    public enum Tab { Main, Apva, Journal }

    const string JournalActive = "journal.active", JournalReady = "journal.ready";
    const string JournalTracked = "journal.tracked", JournalDone = "journal.done";

    static readonly string[] tabNames = ["qs_tab_main", "qs_tab_apva", "qs_tab_journal"];

    /// <summary>Each tab remembers its own act, region or list.</summary>
    readonly Dictionary<Tab, string> navFor = [];
    Tab tab;
    /// <summary>The selected quest in all tabs; 0 for none.</summary>
    int selId;
    string query = "";

    protected override string Title => "Quests";
    protected override string DuplicateWarning => "[QEL Quests] duplicate quest window retired; the first window remains authoritative.";

    /// <summary>
    /// Looked up by id at each read, so no reference to a quest is kept here.
    /// </summary>
    QuestDef? Selected => QelQuestBook.Get(selId);
    /// <summary>
    /// Empty until the tab has been shown once; EnsureSelection then fills it.
    /// </summary>
    string Nav => navFor.GetValueOrDefault(tab, "");
    static List<QuestChapter> Acts => QelQuestBook.LineInfo(QelQuestBook.MainLine)?.chapters ?? [];

    /// <summary>Opens at a quest's page. An unknown one opens the book as it was.</summary>
    public static void OpenQuest(int questId)
    {
        // Comes before Open, so that the book opens on this quest and not on the one selected
        // before.
        if (QelQuestBook.Get(questId) is { } q) Instance?.TurnTo(q);
        Open();
        // Opening may not succeed, and only an open book is sure to have an instance.
        if (IsOpen) Instance!.ScrollRowIntoView();
    }

    protected override void Listen(Wiring wiring)
    {
        QelQuestBook.Changed += PaintSoon;
        // The event is static and would keep calling a window that is gone if the handler were not
        // taken off.
        wiring.AtEnd(() => QelQuestBook.Changed -= PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("qs_screen");
        Toast = Toast.Float(Need("qs_toast"));
        foreach (var name in (string[])["qs_nav", "qs_rows", "qs_body"]) QelDragScroll.Enable(Need<ScrollView>(name));
        foreach (var each in Enum.GetValues<Tab>()) wiring.Click(Need(tabNames[(int)each]), () => SwitchTab(each));
        wiring.On<ValueChange<string>>(Need("qs_search"), _ =>
        {
            // Trimmed and lowercased once here, so Answers hands on the query as it is.
            query = Need<TextField>("qs_search").Value.Trim().ToLowerInvariant();
            Need("qs_search_hint").Displayed = query.Length == 0;
            PaintSoon();
        });
        BuildNav();
        BuildRows();
        BuildPage(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        Card!.Classes.Add("cq--on");
        wiring.AtEnd(() => Card?.Classes.Remove("cq--on"));
        wiring.Every(Root, PulseMs, Pulse);
        ScrollRowIntoView();
    }

    protected override void PlayEntrance()
    {
        base.PlayEntrance();
        Enter("qs_navpane", 24, 540);
        Enter("qs_listpane", 64, 580);
        Enter("qs_scrollpane", 104, 620);
    }

    protected override void Dock() => PadToSafeArea(Need("qs_pad"), side: 44, top: 26, bottom: 34);

    protected override bool CloseLayer()
    {
        // True only if there was a tooltip to put away; Closed calls this just for that effect.
        var wasUp = QelTooltip.Visible;
        if (wasUp) QelTooltip.Hide();
        return wasUp;
    }

    protected override void Closed()
    {
        CloseLayer();
        // Without this the book could change its selection after it was closed.
        moveOn?.Pause();
        QelUIAudio.Tick();
    }

    protected override void Paint()
    {
        // Comes first, because it may change navFor and selId, which the methods below read.
        var listed = EnsureSelection();
        PaintHead();
        PaintNav();
        PaintRows(listed);
        PaintScroll();
        PaintGround();
    }

    void PaintHead()
    {
        var inHand = QelQuestBook.ActiveCount;
        var taken = QelQuestBook.Catalogue.quests.FindAll(QelQuestBook.IsInHand);
        var ready = taken.FindAll(static q => QelQuestBook.StateOf(q) == State.Ready);
        Need<Label>("qs_journal").Text = $"{inHand} / {QelQuestBook.ActiveCap}";
        (Need<Label>("qs_kind").Text, Need<Label>("qs_meta").Text) = tab switch
        {
            Tab.Main => ("THE MAIN STORY", $"STORY  {Finished(main: true)}"),
            Tab.Apva => ("APVA'S ORDER", $"ORDERS  {Finished(main: false)}"),
            _ => ("MY JOURNAL", $"{inHand} OF {QelQuestBook.ActiveCap} IN HAND"),
        };
        foreach (var (place, name) in tabNames.Index()) Need(name).Classes.Set("k-tab--on", place == (int)tab);
        Badge("qs_tab_main_n", ready.Count(static q => q.IsMain), " READY");
        Badge("qs_tab_apva_n", ready.Count(static q => !q.IsMain), " READY");
        Badge("qs_tab_journal_n", taken.Count, "");

        static string Finished(bool main)
        {
            // Leaves out steps of other tribes and unlisted quests, which would keep the count
            // from reaching its total.
            var quests = QelQuestBook.Catalogue.quests.FindAll(q => q.IsMain == main && QelQuestBook.TribeOk(q) && QelTitleQuestLine.IsListed(q));
            return $"{quests.Count(IsFinished)} / {quests.Count}";
        }
    }

    void Badge(string name, int count, string word)
    {
        var badge = Need<Label>(name);
        badge.Text = $"{count}{word}";
        // A count of 0 hides the badge altogether.
        badge.Displayed = count > 0;
    }

    /// <summary>Gives the quests of the list, one of which is selected by then.</summary>
    List<QuestDef> EnsureSelection()
    {
        // An entry that comes back empty, as when there are no acts, is sought again on the next
        // paint.
        if (Nav.Length == 0) navFor[tab] = DefaultEntry();
        var listed = RowsFor(tab, Nav);
        // A selection that the list still holds stays, also across tabs. Otherwise the choice
        // falls on a quest in hand, then an open one, then any unfinished one, then the last; an
        // empty list leaves 0.
        if (listed.Exists(q => q.id == selId)) return listed;
        var choice = listed.Find(QelQuestBook.IsInHand) ?? listed.Find(IsAvailable)
            ?? listed.Find(static q => !IsFinished(q)) ?? listed.LastOrDefault();
        selId = choice?.id ?? 0;
        return listed;
    }

    string DefaultEntry() => tab switch
    {
        Tab.Main => QelQuestBook.Current(QelQuestBook.MainLine)?.chapter ?? Acts.LastOrDefault()?.id ?? "",
        Tab.Apva => BestRegion(),
        _ => QelQuestBook.Catalogue.quests.Exists(QelQuestBook.IsInHand) ? JournalActive : JournalDone,
    };

    static string BestRegion()
    {
        // Only side lines with quests count. The first with a quest in hand is taken, else the
        // first with an open one, else simply the first.
        var written = QelQuestBook.Catalogue.lines.FindAll(static line => line is { IsMain: false, count: > 0 });
        var best = written.Find(static line => QelQuestBook.Line(line.id).Any(QelQuestBook.IsInHand))
            ?? written.Find(static line => QelQuestBook.Line(line.id).Any(IsAvailable))
            ?? written.FirstOrDefault();
        return best?.id ?? "";
    }

    void SwitchTab(Tab to)
    {
        if (to == tab) return;
        tab = to;
        Enter("qs_navpane", 16, 480);
        ShowAnotherList(48, 520);
    }

    void PickNav(string id)
    {
        if (Nav == id) return;
        navFor[tab] = id;
        // Dropping the selection makes EnsureSelection choose afresh in the new list. SwitchTab
        // keeps it, so a quest that the other tab also lists stays selected.
        selId = 0;
        ShowAnotherList(16, 480);
    }

    void ShowAnotherList(float onMs, float clearMs)
    {
        moveOn?.Pause();
        QelUIAudio.Tick();
        Paint();
        Enter("qs_listpane", onMs, clearMs);
        ScrollRowIntoView();
    }

    /// <summary>Chooses a quest with its tab and its entry there, and drops a search that would hide it.</summary>
    void TurnTo(QuestDef q)
    {
        // Only sets the fields and does not paint: OpenQuest opens the book afterwards, and DoVerb
        // paints after GoOnFrom.
        moveOn?.Pause();
        tab = q.IsMain ? Tab.Main : Tab.Apva;
        navFor[tab] = q.IsMain ? q.chapter : q.line;
        selId = q.id;
        // Field and query are both emptied here, so the filter is off at the next paint whether or
        // not the field has reported its change.
        if (!Matches(q)) (Need<TextField>("qs_search").Value, query) = ("", "");
    }

    void Enter(string pane, float onMs, float clearMs) => Need(pane).PlayIn("cq-pane", onMs, clearMs);

    /// <summary>
    /// Also asks whether the quest is listed, so a quest hidden from the lists does not decide
    /// which region or row is chosen.
    /// </summary>
    static bool IsAvailable(QuestDef q) => QelQuestBook.StateOf(q) == State.Available && QelTitleQuestLine.IsListed(q);
    static bool IsFinished(QuestDef q) => QelQuestBook.StateOf(q) == State.Done;
}
