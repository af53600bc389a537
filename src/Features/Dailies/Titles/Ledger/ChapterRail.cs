/*
 * Builds one tile per chapter in the rail and shows the chosen chapter's picture, name and counts
 * above the list. The constructor creates the tiles once and hands a tapped tile's index to the
 * callback; it paints nothing itself, so the owner must call Paint for counts, emblems and the
 * picture to appear. Paint refreshes the tiles and then the picture, both drawing their numbers
 * from the same Tally over LedgerTitles.
 */
using static Qel.LedgerTitles;

namespace Qel;

/// <summary>The rail of chapters at the left, and the picture that stands over the chosen one.</summary>
sealed class ChapterRail
{
    /// <summary>
    /// A row's position is its chapter number, the same number that LedgerTitles.Of filters by and
    /// that CollectionChapter (5) names. Moving a row would put its words over another chapter's
    /// titles.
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

    readonly Element window, rail;
    readonly LedgerTitles titles;

    public ChapterRail(Wiring wiring, Element window, LedgerTitles titles, Action<int> chosen)
    {
        this.window = window;
        this.titles = titles;
        rail = window.Need("lg_chapters");
        foreach (var (number, row) in Chapters.Index())
        {
            var tile = Layout.Need("titles/chapter").CreateOne();
            tile.Need<Label>("name").Text = row.Name;
            // The pip takes a name of its own here, so PaintTile has to look it up under this name
            // and no longer as "pip".
            tile.Need("pip").Name = $"lg_chdot_{number}";
            tile.Name = $"lg_ch_{number}";
            tile.Need("line").Displayed = number > 0;
            rail.Add(tile);
            wiring.Tap(tile, () => chosen(number));
        }
        QelRailFx.Attach(rail);
    }

    public void Paint(int chapter)
    {
        for (var number = 0; number < Chapters.Length; number++) PaintTile(number, number == chapter);
        PaintHero(chapter);
    }

    (int Held, int Total) Tally(int number) => number == CollectionChapter
        ? (titles.BoundFaces(), QelTitleBadges.All.Count)
        : (titles.Of(number).Count(static entry => entry.IsHeld), titles.Of(number).Count());

    void PaintTile(int number, bool isChosen)
    {
        // Tiles are found by position, so the rail's children must stay in the order the
        // constructor added them, with nothing in front.
        var tile = rail.Children[number];
        var (held, total) = Tally(number);
        var emblem = EmblemOf(number);
        tile.Classes.Set("rw-ri--on", isChosen);
        // The dot tells that something here can be started now. OfferFor gives null until the
        // quests are known, so the dot stays dark until then.
        tile.Need($"lg_chdot_{number}").Displayed = titles.Of(number).Any(static entry =>
            entry is { IsHeld: false, IsConqueror: false } && OfferFor(entry) is { CanBegin: true });
        tile.Need<Label>("count").Text = $"{held} of {total}";
        tile.Need("fill").FillTo(held, total);
        tile.Need("emblem").Style.BackgroundImage = emblem;
        tile.Need("emblem").Classes.Set("lgz__em--none", emblem is null);
    }

    /// <summary>The face of the worn title, else of the first that is held, else of the first.</summary>
    Picture? EmblemOf(int number)
    {
        // True sorts above false, so worn (true, true) precedes held (false, true) and the rest
        // (false, false). The sort is stable, which keeps chapter order among equals, and titles
        // without a picture are passed over. The collection ignores what is held and takes its
        // first face that has art.
        var faces = number == CollectionChapter ? QelTitleBadges.All.Select(QelTitleBadges.ArtOf)
            : titles.Of(number).OrderByDescending(static entry => (entry.state == QelLedgerWindow.State.Worn, entry.IsHeld))
                .Select(static entry => QelTitleBadges.ArtFor(entry.a.name));
        return faces.FirstOrDefault(static face => face is not null);
    }

    void PaintHero(int chapter)
    {
        var row = Chapters[chapter];
        var (held, total) = Tally(chapter);
        QelWindowGround.Paint(window.Need("lg_hero"), row.HeroArt);
        window.Need<Label>("lg_chk").Text = $"CHAPTER {row.Number} - {row.Name}";
        window.Need<Label>("lg_hero_ct").Text = row.Name;
        window.Need<Label>("lg_hero_cs").Text =
            $"Chapter {row.Number}  ·  {held} of {(chapter == CollectionChapter ? InWords.Counted(total, "face yours", "faces yours")
                : InWords.Counted(total, "name bound", "names bound"))}";
        window.Need<Label>("lg_hero_cx").Text = row.Line;
    }
}
