/*
 * Runs the ledger window: it keeps the chapter and the pick, builds the parts that draw the rail,
 * filter, list and column, and repaints them together. Taps, game events and the poll change the
 * state and call PaintSoon; Paint then rebuilds the titles and hands the parts the current chapter
 * or pick. Build has to run before Opened, Closed and Paint, which use those parts without
 * checking for null.
 */
using Selvane;

namespace Qel;

/// <summary>The ledger of names: every title, what it takes and grants, and the one that is worn.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelLedgerWindow()
    : GameWindow<QelLedgerWindow>("titles/ledger", order: 33695, suppressor: "ledger", hold: "Qel.Ledger"), ITitlesDoor, ITitleQuests
{
    const float PollMs = 500, NarrowBelow = 2600;

    /// <summary>The categories of titles. Without them every title is a deed.</summary>
    public TitleCategories? categories = Resources.Load<TitleCategories>(TitleCategories.Path);

    readonly LedgerTitles titles = new();
    ChapterRail rail = null!;
    TitleFilter filter = null!;
    LedgerList list = null!;
    /// <summary>
    /// Null until Build has run. The update handler in Listen allows for that; the other users
    /// expect it to be set.
    /// </summary>
    TitleColumn? column;
    TitleQuestButton quest = null!;

    /// <summary>The ids of the titles that are held; null until the first report, which brings no cards.</summary>
    HashSet<int>? boundSeen;
    int chapter;
    LedgerPick picked = LedgerPick.None;
    /// <summary>
    /// The worn title as last seen, which Tick compares with the current one to notice a change.
    /// </summary>
    string wornCache = "";

    protected override bool HasMockSource => Src is not SelvaneSource;
    protected override bool MayOpen => Src.WorldReady;

    IEnumerable<int> ITitleQuests.ChainQuests() => QelTitleQuests.Instance?.ChainQuests(Src.God) ?? [];

    public void ShowChapter(int number)
    {
        chapter = Math.Clamp(number, 0, LedgerTitles.CollectionChapter);
        // Only the face is dropped. The picked title stays, and Paint replaces it if the new
        // chapter does not have it.
        picked = picked with { Face = null };
        PaintSoon();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, () =>
        {
            // Set on any update, even one with an empty list, so the header stops saying that the
            // names are being read.
            titles.HasAnyData = true;
            column?.LandWear();
            WatchArrivals();
            PaintSoon();
        });
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.QUEST_LOG_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        var side = Need("lg_column");
        // The order follows the constructors: the column takes the quest button, and the list
        // takes the filter and the plates.
        quest = new(wiring, side, titles, PaintSoon, LeaveFor);
        column = new(wiring, side, titles, quest, PaintSoon);
        rail = new(wiring, Root, titles, ShowChapter);
        filter = new(wiring, Root, titles, PaintSoon);
        var plates = new TitlePlates(Need("lg_plates"), titles, Pick, Act);
        list = new(wiring, Root, titles, filter, plates, new CollectionPage(Root, titles, Pick));
        foreach (var view in Root.FindAll<ScrollView>()) QelDragScroll.Enable(view);
        QelScrollFade.Attach(Need<ScrollView>("lg_scroll"));
        QelScrollFade.Attach(Need<ScrollView>("lg_colscroll"));
    }

    protected override void Opened(Wiring wiring)
    {
        chapter = 0;
        filter.Reset();
        // Taken on opening, so that the first Tick does not mistake an older change for a new one.
        wornCache = Src.WornTitle;
        column!.LandWear();
        Src.Request();
        QelWindowGround.Paint(Need("lg_paint"), "emperors-tomb");
        wiring.Every(Root, PollMs, Tick, firstAfterMs: PollMs);
    }

    protected override void Closed()
    {
        quest.WithdrawQuestion();
        QelUIAudio.Tick();
    }

    protected override void Dock()
    {
        PadToSafeArea(Need("lg_pad"), side: 36, top: 26, bottom: 22);
        // A width of 0 is not treated as narrow; 1800 is, and 2600 is not.
        Need("Screen").Classes.Set("rw--narrow", Root.Resolved.Width is > 0 and < NarrowBelow);
    }

    protected override void Paint()
    {
        // Comes first because the check of the pick and all the parts below read the rebuilt
        // titles.
        titles.Rebuild(categories);
        var isOnCollection = chapter == LedgerTitles.CollectionChapter;
        // Keeps the pick inside the chapter: if its title is not there, the chapter's first title
        // is taken, or -1 when the chapter is empty. On the collection the pick is left alone.
        if (!isOnCollection && !titles.Of(chapter).Any(entry => entry.a.id == picked.Title))
            picked = new(titles.Of(chapter).FirstOrDefault()?.a.id ?? -1);
        PaintHead();
        rail.Paint(chapter);
        filter.Paint(chapter, isOnCollection ? list.CountFaces() : null);
        list.Paint(chapter, picked);
        column!.Paint(picked);
    }

    void PaintHead()
    {
        var held = titles.All.Count(static entry => entry.IsHeld);
        Set("lg_bn", $"{held}");
        Set("lg_bk", $"/ {titles.All.Count}");
        Need("lg_barf").FillTo(held, titles.All.Count);
        Set("lg_carried", !Src.ServiceReady ? "Titles are not available here."
            : !titles.HasAnyData ? "Reading your names..."
            : InWords.Counted(held, "title is yours", "titles are yours") + (categories is null ? ", all listed as deeds." : "."));
    }

    void Tick()
    {
        if (!Src.WorldReady) SetOpen(false);
        // Polling catches a change of the worn title that comes without an achievement update.
        if (Src.WornTitle == wornCache) return;
        wornCache = Src.WornTitle;
        column!.LandWear();
        PaintSoon();
    }

    void Pick(LedgerPick pick)
    {
        picked = pick;
        PaintSoon();
    }

    void Act(Entry entry)
    {
        if (entry.IsHeld) column!.Wear(entry);
        else quest.Press(entry);
    }

    /// <summary>Shows a card for each title that is newly held, whether the window is open or not.</summary>
    void WatchArrivals()
    {
        // Read before the set is created, since afterwards the first report could not be told from
        // later ones.
        var isFirst = boundSeen is null;
        boundSeen ??= [];
        foreach (var title in Src.Achievements.Where(static title => title is { id: > 0, active: true, name.Length: > 0 }))
        {
            // Add must run before isFirst is looked at, so that the first report is recorded
            // without cards. If it holds 3 and 5 and the next holds 3, 5 and 8, only 8 gets a
            // card. Ids stay in the set, so a title that is lost and regained brings no second
            // card.
            if (!boundSeen.Add(title.id) || isFirst) continue;
            QelOverlay.NameBound(title.name, QelTitleBadges.ArtFor(title.name), TitlePerks.PerkLine(categories?.GetMetadata(title.id)));
        }
    }

    /// <summary>
    /// Shortens large amounts with at most one decimal: 999 stays "999", 1500 becomes "1.5K" and
    /// 2000000 becomes "2M". Negative amounts match the first arm and are written in full.
    /// </summary>
    public static string Short(long amount) => amount switch
    {
        < 1000 => $"{amount}",
        < 1_000_000 => $"{amount / 1e3f:0.#}K",
        _ => $"{amount / 1e6f:0.#}M",
    };
}
