/*
 * Paints what counts titles: the overall total, the chapter tiles, the filter chips and the
 * chapter banner. BuildChapters and BuildChips add the controls, and the paint methods find them
 * again by their position among the children, so building must come first and keep the order of
 * Chapters, Filter and Sorts. A tap changes the state fields and calls PaintSoon instead of
 * painting by itself. Passes decides which entries a filter keeps, and the chip counts come from
 * it too.
 */
namespace Qel;

// The rail of chapters, the chips above the list, and all that counts titles.
public sealed partial class QelLedgerWindow
{
    /// <summary>
    /// The numeric values matter: each is the index of its word in FilterWords and of its chip in
    /// lg_filter.
    /// </summary>
    enum Filter { All, Ready, InProgress, Earned, Locked }

    /// <summary>
    /// The index in Sorts of the chip that toggles byProgress; PaintChips uses the same index to
    /// light it.
    /// </summary>
    const int LiveSort = 2;

    /// <summary>
    /// The position of a row is its chapter number, as stored in the entries. ShowChapter allows 0
    /// to CollectionChapter, which is 5, so there must be six rows.
    /// </summary>
    static readonly (string Number, string Name, string Line, string HeroArt)[] Chapters =
    [
        ("I", "TITLE QUESTS", "Scroll quests that end in a name. Start one, finish its steps, and the name is yours to wear.", "zurorud"),
        ("II", "EVENT TITLES", "Names from the realm's festivals, given while the event runs.", "rozoz"),
        ("III", "SPECIAL", "Names given by title items and the Redorazurav ladder.", "zivu-village"),
        ("IV", "THE CONQUERORS",
            "Bring down the realm's great beasts. A name is bound the moment the last blow lands, and it is yours for good.", "arena-durga"),
        ("V", "ACHIEVEMENTS", "Deeds counted as you play. Reach the top of a ladder and its name is bound to you.", "vuded-dungeon"),
        ("VI", "THE COLLECTION", "Every face drawn for this world. The ones you hold come first.", "forge"),
    ];

    static readonly string[] FilterWords = ["ALL", "READY", "IN PROGRESS", "EARNED", "LOCKED"];
    static readonly string[] Sorts = ["RARITY", "COST", "BY PROGRESS", "NEWEST"];

    int chapter;
    Filter filter;
    bool byProgress;

    bool IsOnCollection => chapter == CollectionChapter;

    IEnumerable<Entry> EntriesOf(int number) => entries.Where(entry => entry.chapter == number);

    public void ShowChapter(int number)
    {
        // Out of range numbers go to the nearest chapter: -1 opens the first and 9 the collection.
        chapter = Math.Clamp(number, 0, CollectionChapter);
        // Lets go of the collection face, since the column would otherwise go on showing it
        // instead of a title.
        collSel = null;
        PaintSoon();
    }

    void BuildChapters(Wiring wiring)
    {
        foreach (var (number, row) in Chapters.Index())
        {
            var tile = Make("chapter");
            tile.Need<Label>("name").Text = row.Name;
            // Renamed with the chapter number because PaintTile looks the dot up by this name.
            tile.Need("pip").Name = $"lg_chdot_{number}";
            tile.Name = $"lg_ch_{number}";
            tile.Need("line").Displayed = number > 0;
            Need("lg_chapters").Add(tile);
            wiring.Tap(tile, () => ShowChapter(number));
        }
        QelRailFx.Attach(Need("lg_chapters"));
    }

    void BuildChips(Wiring wiring)
    {
        foreach (var (number, word) in FilterWords.Index())
            Choose(wiring, AddChip("lg_filter", $"lg_f_{number}", word), () => filter = (Filter)number);
        foreach (var (number, word) in Sorts.Index())
        {
            var chip = AddChip("lg_sort", $"lg_s_{number}", word);
            chip.Classes.Set("chip--off", number != LiveSort);
            if (number == LiveSort) Choose(wiring, chip, () => byProgress = !byProgress);
        }
    }

    Element AddChip(string host, string name, string word)
    {
        var chip = Make("chip");
        chip.Need<Label>("word").Text = word;
        chip.Name = name;
        Need(host).Add(chip);
        return chip;
    }

    /// <summary>
    /// The change is made before the repaint is asked for, so the paint sees the new state.
    /// </summary>
    void Choose(Wiring wiring, Element control, Action change) => wiring.Tap(control, () =>
    {
        change();
        PaintSoon();
    });

    void PaintHeader()
    {
        // Counts only the entries that passed Mine, so quests of another god affect neither the
        // number held nor the total.
        var held = entries.Count(static entry => entry.IsHeld);
        Set("lg_bn", $"{held}");
        Set("lg_bk", $"/ {entries.Count}");
        Need("lg_barf").FillTo(held, entries.Count);
        // The order matters: a missing service is reported before missing data, and the count is
        // shown only once there has been some data.
        Set("lg_carried", !Src.ServiceReady ? "Titles are not available here."
            : !hasAnyData ? "Reading your names..."
            : categories is null ? $"{held} titles are yours, all listed as deeds." : $"{held} titles are yours.");
        for (var number = 0; number < Chapters.Length; number++) PaintTile(number);
        PaintChips();
        PaintHero();
    }

    (int Held, int Total) Tally(int number) => number == CollectionChapter
        ? (BoundFaces(), QelTitleBadges.All.Count)
        : (EntriesOf(number).Count(static entry => entry.IsHeld), EntriesOf(number).Count());

    void PaintTile(int number)
    {
        var (tile, (held, total), emblem) = (Need("lg_chapters").Children[number], Tally(number), EmblemOf(number));
        tile.Classes.Set("rw-ri--on", number == chapter);
        // The dot shows when at least one title's quest can be started now. Conquerors' titles are
        // left out, as they have no offers to begin.
        tile.Need($"lg_chdot_{number}").Displayed = EntriesOf(number).Any(static entry =>
            entry is { IsHeld: false, IsConqueror: false } && OfferFor(entry) is { CanBegin: true });
        tile.Need<Label>("count").Text = $"{held} of {total}";
        tile.Need("fill").FillTo(held, total);
        tile.Need("emblem").Style.BackgroundImage = emblem;
        tile.Need("emblem").Classes.Set("lgz__em--none", emblem is null);
    }

    /// <summary>The face of the worn title, else of the first that is held, else of the first.</summary>
    Picture? EmblemOf(int number)
    {
        // The tuple sorts the worn title first, then held ones, then the rest, and LINQ's stable
        // sort keeps the chapter's order within each group. Titles without art are passed over, so
        // a worn title with no picture gives way to the next one that has it.
        var faces = number == CollectionChapter ? QelTitleBadges.All.Select(QelTitleBadges.ArtOf)
            : EntriesOf(number).OrderByDescending(static entry => (entry.state == State.Worn, entry.IsHeld))
                .Select(static entry => QelTitleBadges.ArtFor(entry.a.name));
        return faces.FirstOrDefault(static face => face is not null);
    }

    void PaintChips()
    {
        // Done before the loop, so that the chips are painted with the filter already back on ALL.
        if (IsOnCollection) filter = Filter.All;
        foreach (var one in Enum.GetValues<Filter>())
        {
            var chip = Need("lg_filter").Children[(int)one];
            // On the collection, ALL counts faces from CollectionList; elsewhere each chip counts
            // the chapter's entries that its own filter would keep.
            var count = IsOnCollection && one == Filter.All ? CollectionList().Count() : EntriesOf(chapter).Count(entry => Passes(entry, one));
            chip.Classes.Set("chip--on", one == filter);
            chip.Classes.Set("chip--off", IsOnCollection && one != Filter.All);
            chip.Classes.Set("chip--can", one == Filter.Ready && count > 0);
            chip.Need<Label>("count").Text = $"{count}";
        }
        Need("lg_sort").Children[LiveSort].Classes.Set("chip--on", byProgress);
        Need("lg_sort").Displayed = Need("lg_sortk").Displayed = !IsOnCollection;
    }

    void PaintHero()
    {
        var (row, (held, total)) = (Chapters[chapter], Tally(chapter));
        QelWindowGround.Paint(Need("lg_hero"), row.HeroArt);
        Set("lg_chk", $"CHAPTER {row.Number} - {row.Name}");
        Set("lg_hero_ct", row.Name);
        Set("lg_hero_cs", $"Chapter {row.Number}  ·  {held} of {total} {(IsOnCollection ? "faces yours" : "names bound")}");
        Set("lg_hero_cx", row.Line);
    }

    bool Passes(Entry entry, Filter which)
    {
        if (which == Filter.All) return true;
        // Settles every held title and the whole Earned filter at once: a held title passes Earned
        // but not Ready. Below this line the entry is not held and the filter is Ready, InProgress
        // or Locked.
        if (entry.IsHeld || which == Filter.Earned) return entry.IsHeld && which == Filter.Earned;
        if (entry.IsConqueror)
            return which == (ConqLocked(entry) ? Filter.Locked : ConqProgress(entry).Done > 0 ? Filter.InProgress : Filter.Ready);
        var offer = OfferFor(entry);
        // These tests are independent of each other. A deed in progress whose quest can begin
        // passes both Ready and InProgress, while a locked one with a goal of 50 and no offer
        // passes neither these nor Locked, so the chip counts need not add up to ALL.
        return which switch
        {
            Filter.Ready => offer is { CanBegin: true },
            Filter.InProgress => entry.state == State.Progress || offer is { alreadyRunning: true },
            _ => offer is { IsRefused: true } || ComingSoon(entry, offer),
        };
    }
}
