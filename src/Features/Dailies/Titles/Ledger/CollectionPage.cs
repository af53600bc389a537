/*
 * Shows the drawn faces in groups, the player's own first and the others by category, and reports
 * how many match the search. Paint sorts and groups what List returns, cuts the groups to the room
 * it is given and hands them to a keyed list, whose groups each hold a second keyed list of tiles.
 * The caller raises the room and paints again while the returned count exceeds it. A click changes
 * nothing here: it goes out through the pick callback, and the mark moves when Paint is next
 * called with the new selection.
 */
using Badge = Qel.QelTitleBadges.Badge;
using State = Qel.QelLedgerWindow.State;

namespace Qel;

/// <summary>The last chapter: every face that was drawn, whether its title exists or not.</summary>
sealed class CollectionPage
{
    const string Yours = "YOURS";

    /// <summary>
    /// The order carries meaning: it sorts the faces, serves as the index into ranks, and lets
    /// "&lt;= Bound" stand for a face that is the player's.
    /// </summary>
    enum Rank { Worn, Bound, Known, Dark }

    /// <param name="Faces">Those that are shown so far, of <paramref name="Count"/>.</param>
    sealed record FaceGroup(string Name, int Count, Badge[] Faces);

    /// <summary>
    /// One row per Rank, in the same order.
    /// </summary>
    static readonly (string Look, string Word)[] ranks =
        [("cw--worn", "WORN"), ("cw--bound", "BOUND"), ("cw--known", "IN THE LEDGER"), ("cw--dark", "NOT GRANTED YET")];

    readonly Element host;
    readonly Label note;
    readonly LedgerTitles titles;
    readonly Action<LedgerPick> pick;
    readonly KeyedList<string, FaceGroup> faceGroups;
    /// <summary>
    /// Kept as a field because Tile reads it while the keyed lists are being filled.
    /// </summary>
    LedgerPick picked = LedgerPick.None;

    public CollectionPage(Element window, LedgerTitles titles, Action<LedgerPick> pick)
    {
        this.titles = titles;
        this.pick = pick;
        host = window.Need("lg_coll");
        note = window.Need<Label>("lg_collnote");
        faceGroups = new(host, MakeGroup, static group => group.Name, ShowGroup) { SelectedClass = null };
    }

    public bool Displayed { set => host.Displayed = note.Displayed = value; }

    public IEnumerable<Badge> List(string search) => QelTitleBadges.All
        .Where(badge => LedgerTitles.IsSought(search, badge.name, badge.unlock, badge.category))
        .OrderBy(badge => (CollRank(badge), badge.catalogId));

    /// <summary>Returns how many faces match, shown yet or not.</summary>
    public int Paint(string search, int room, LedgerPick selected)
    {
        // Must be set before faceGroups.Show, or the tiles would be marked by the previous
        // selection.
        picked = selected;
        var drawn = QelTitleBadges.All.Count;
        var bound = titles.BoundFaces();
        var real = QelTitleBadges.All.Count(badge => titles.TitleOf(badge) is not null);
        note.Text = drawn == 0 ? "The collection is not available right now."
            : $"{drawn} faces were drawn for this world. {real} of them are real names, and {bound} {(bound == 1 ? "is" : "are")} yours. "
                + "The rest are drawings and nothing more — a face here is art, never a promise, "
                + "and nothing on this page can be bought or claimed.";

        List<FaceGroup> groups = [];
        var count = 0;
        // Counting goes on after the room is used up, so the caller learns that more is waiting.
        // With groups of 5, 30 and 10 and a room of 24, the first is shown whole, the second gets
        // 19 tiles under a heading of 30, the third is left out, and 45 is returned.
        foreach (var group in List(search).GroupBy(GroupOf))
        {
            if (count < room) groups.Add(new(group.Key, group.Count(), [.. group.Take(room - count)]));
            count += group.Count();
        }
        faceGroups.Show(groups);
        return count;
    }

    Rank CollRank(Badge badge) => titles.TitleOf(badge)?.state switch
    {
        null => Rank.Dark,
        State.Worn => Rank.Worn,
        State.Earned => Rank.Bound,
        _ => Rank.Known,
    };

    string GroupOf(Badge badge) =>
        CollRank(badge) <= Rank.Bound ? Yours : badge.category.Length > 0 ? badge.category.ToUpperInvariant() : "UNCATEGORISED";

    Element MakeGroup()
    {
        // The inner list travels in UserData, where ShowGroup finds it again when the group is
        // filled.
        var group = Layout.Need("titles/face-group").CreateOne();
        group.UserData = new KeyedList<Badge, Badge>(group.Need("faces"), "titles/face", static badge => badge, Tile)
        {
            SelectedClass = null,
            Clicked = (badge, _) =>
            {
                QelUIAudio.Tick();
                pick(titles.TitleOf(badge) is { } title ? new(title.a.id) : new(-1, badge));
            },
        };
        return group;
    }

    static void ShowGroup(Element element, FaceGroup group)
    {
        element.Need("head").Classes.Set("cg--mine", group.Name == Yours);
        element.Need<Label>("group").Text = group.Name;
        element.Need<Label>("count").Text = $"{group.Count} {(group.Count == 1 ? "FACE" : "FACES")}";
        ((KeyedList<Badge, Badge>)element.UserData!).Show(group.Faces);
    }

    void Tile(Element tile, Badge badge)
    {
        var rank = (int)CollRank(badge);
        tile.Name = $"lg_face_{badge.slug}";
        for (var other = 0; other < ranks.Length; other++) tile.Classes.Set(ranks[other].Look, other == rank);
        // A face without a title gives null here, which equals no id, so the empty selection (-1)
        // marks nothing.
        tile.Classes.Set("cw--on", picked.Face is null ? titles.TitleOf(badge)?.a.id == picked.Title : badge == picked.Face);
        tile.Need("badge").Style.BackgroundImage = QelTitleBadges.ArtOf(badge);
        tile.Need<Label>("name").Text = badge.name;
        tile.Need<Label>("state").Text = ranks[rank].Word;
    }
}
