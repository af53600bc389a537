/*
 * Draws the collection chapter and, for a chosen face without a title, the record column beside
 * it. A face is tied to a title by its key in byName, and the rank that follows from the title's
 * state decides its place, group, look and wording. PaintCollection groups the sorted matches,
 * cuts them to the given room and passes them to faceGroups, which BuildCollection must have made
 * before. Clicking a face stores the selection in selId and collSel and asks for a repaint, in
 * which Tile reads both.
 */
using Badge = Qel.QelTitleBadges.Badge;

namespace Qel;

// The last chapter: every face that was drawn, whether its title exists or not.
public sealed partial class QelLedgerWindow
{
    const string Yours = "YOURS";

    /// <summary>
    /// Declared from nearest to the player to farthest. Sorting, the index into ranks and the
    /// "&lt;= Bound" tests rely on this order, so a new rank needs its place here and a row in
    /// ranks.
    /// </summary>
    enum Rank { Worn, Bound, Known, Dark }

    /// <param name="Faces">Those that are shown so far, of <paramref name="Count"/>.</param>
    sealed record FaceGroup(string Name, int Count, Badge[] Faces);

    static readonly (string Look, string Word)[] ranks =
        [("cw--worn", "WORN"), ("cw--bound", "BOUND"), ("cw--known", "IN THE LEDGER"), ("cw--dark", "NOT GRANTED YET")];

    KeyedList<string, FaceGroup> faceGroups = null!;

    Entry? TitleOf(Badge badge) => byName.GetValueOrDefault(badge.key);

    /// <summary>
    /// Null means that no title answers to the face's key. States other than worn and earned, such
    /// as locked or in progress, count as known.
    /// </summary>
    Rank CollRank(Badge badge) => TitleOf(badge)?.state switch
    {
        null => Rank.Dark,
        State.Worn => Rank.Worn,
        State.Earned => Rank.Bound,
        _ => Rank.Known,
    };

    int BoundFaces() => QelTitleBadges.All.Count(badge => CollRank(badge) <= Rank.Bound);

    /// <summary>
    /// Rank comes before catalogue number, which puts the player's faces on top and so makes YOURS
    /// the first group when there is one.
    /// </summary>
    IEnumerable<Badge> CollectionList() => QelTitleBadges.All
        .Where(badge => IsSought(badge.name, badge.unlock, badge.category))
        .OrderBy(badge => (CollRank(badge), badge.catalogId));

    void BuildCollection() => faceGroups = new(Need("lg_coll"), MakeGroup, static group => group.Name, ShowGroup) { SelectedClass = null };

    Element MakeGroup()
    {
        var group = Make("face-group");
        // Each group keeps its own list of tiles in UserData; ShowGroup casts it back to fill it.
        group.UserData = new KeyedList<Badge, Badge>(group.Need("faces"), "titles/face", static badge => badge, Tile)
        {
            SelectedClass = null,
            Clicked = (badge, _) =>
            {
                // Exactly one half of the selection is set below: a title's id with no face, or -1
                // with the face itself. Tile depends on that to choose how it compares.
                QelUIAudio.Tick();
                (selId, collSel) = TitleOf(badge) is { } title ? (title.a.id, null) : (-1, badge);
                PaintSoon();
            },
        };
        return group;
    }

    /// <summary>Returns how many faces match, shown yet or not.</summary>
    int PaintCollection(int room)
    {
        var drawn = QelTitleBadges.All.Count;
        var bound = BoundFaces();
        var real = QelTitleBadges.All.Count(badge => TitleOf(badge) is not null);
        Set("lg_collnote", drawn == 0 ? "The collection is not available right now."
            : $"{drawn} faces were drawn for this world. {real} of them are real names, and {bound} {(bound == 1 ? "is" : "are")} yours. "
                + "The rest are drawings and nothing more — a face here is art, never a promise, "
                + "and nothing on this page can be bought or claimed.");

        List<FaceGroup> groups = [];
        var count = 0;
        // Groups come in the order their first face appears. The room is spent across them: with
        // groups of 10 and 20 and a room of 24, the second shows 14 tiles while its heading says
        // 20. Groups beyond the room are still counted, so PaintBody sees that another batch is
        // due.
        foreach (var group in CollectionList().GroupBy(GroupOf))
        {
            if (count < room) groups.Add(new(group.Key, group.Count(), [.. group.Take(room - count)]));
            count += group.Count();
        }
        faceGroups.Show(groups);
        return count;
    }

    /// <summary>
    /// Worn and bound faces leave their category and gather under YOURS; known and dark ones of one
    /// category share a group.
    /// </summary>
    string GroupOf(Badge badge) =>
        CollRank(badge) <= Rank.Bound ? Yours : badge.category.Length > 0 ? badge.category.ToUpperInvariant() : "UNCATEGORISED";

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
        // With no face selected, the title's id decides. A face without a title yields null, which
        // does not match even a selId of -1.
        tile.Classes.Set("cw--on", collSel is null ? TitleOf(badge)?.a.id == selId : badge == collSel);
        tile.Need("badge").Style.BackgroundImage = QelTitleBadges.ArtOf(badge);
        tile.Need<Label>("name").Text = badge.name;
        tile.Need<Label>("state").Text = ranks[rank].Word;
    }

    /// <summary>The column for a face whose title is not in the world.</summary>
    void PaintCollectionRecord(Badge badge)
    {
        // There is no Entry behind this face, so the words come from the badge alone, null stands
        // in for the title's data, and the wear button is disabled.
        PaintGrant(null);
        PaintState(badge.name, "COMING SOON", "THE CATALOGUE'S NOTE");
        AddObj(badge.category);
        AddObj(badge.unlock);
        AddObj("These words belong to the drawing. They are not yet a way to earn a name.");
        PaintWarning("This face was drawn for this world. The name behind it is not in the world yet, "
            + "so there is nothing here to earn, buy or wear.", calm: false);
        PaintWearButton("COMING SOON", enabled: false, primary: false);
        PaintBegin(null);
    }
}
