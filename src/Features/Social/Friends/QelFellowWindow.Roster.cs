/*
 * Paints the middle list of the fellowship and keeps which friend is selected in `sel`. Gather
 * takes the people of a circle from the source, PaintRoster filters them by the search and sorts
 * them, and BindFriend fills each row. Taps only change `sel`, `sortBy` or a favourite and ask for
 * a repaint, which works everything out afresh. BuildRoster has to run before any of it, since it
 * creates `roster`.
 */
namespace Qel;

// The people of the chosen circle.
public sealed partial class QelFellowWindow
{
    /// <summary>
    /// The numbers are part of the element names, fw_srt_0 to fw_srt_2, so reordering the values
    /// rewires the sort chips. The first is the default.
    /// </summary>
    enum Sort { OnlineFirst, Name, Level }

    /// <summary>
    /// Keyed by id and name together, because the id alone is 0 for whoever the server gave none.
    /// </summary>
    KeyedList<(long, string), Friend> roster = null!;
    Sort sortBy;
    long? sel;

    Friend? Selected => roster.Items.FirstOrDefault(friend => friend.Oid == sel);

    /// <summary>
    /// Requests and PlayWith hold no friends and fall to the empty list.
    /// </summary>
    static IEnumerable<Friend> Gather(Circle circle) => circle switch
    {
        Circle.All => Src.Friends,
        Circle.Online => Src.Friends.Where(static friend => friend.Online),
        Circle.Favourites => Src.Friends.Where(static friend => IsFav(friend.Oid)),
        Circle.Blocked => Src.Blocked,
        _ => [],
    };

    /// <summary>
    /// What the client sees now goes before the level in the rankings, which may be older. A friend
    /// who is far away but ranked at 72 shows 72; one known to neither gives 0.
    /// </summary>
    int LevelOf(Friend friend) => SelvaneSource.LiveLevel(friend) is > 0 and var level ? level : Rankings.Ranked(friend.Name)?.Level ?? 0;

    void BuildRoster(Wiring wiring)
    {
        roster = new(parts["fw_rows"], "fellow/friend", static friend => (friend.Oid, friend.Name), BindFriend)
        {
            SelectedClass = null,
            Clicked = (friend, _) => Select(friend),
        };
        roster.OnButton("star", friend =>
        {
            QelUIAudio.Tick();
            SetFav(friend.Oid, !IsFav(friend.Oid));
            PaintSoon();
        });
        Field("fw_search").OnChange(_ => PaintSoon());
        foreach (var sort in Enum.GetValues<Sort>()) wiring.Tap(parts[$"fw_srt_{(int)sort}"], () =>
        {
            sortBy = sort;
            PaintSoon();
        });
    }

    void Select(Friend friend)
    {
        if (friend.Oid == sel) return;
        QelUIAudio.Tick();
        sel = friend.Oid;
        PaintSoon();
    }

    void PaintRoster()
    {
        var search = Field("fw_search").Value.Trim();
        // An empty search is contained in every name, so it lets everybody through.
        List<Friend> people = [.. Sorted(Listed().Where(friend => friend.Name.Contains(search, StringComparison.OrdinalIgnoreCase)))];
        // Must come before roster.Show, because BindFriend marks the selected row by `sel`. If a
        // search hides the selected friend, the first match takes over; with an empty list, as in
        // Requests and PlayWith, nobody is selected.
        if (!people.Exists(friend => friend.Oid == sel)) sel = people.FirstOrDefault()?.Oid;
        roster.Show(people);
        foreach (var sort in Enum.GetValues<Sort>()) parts.Mark($"fw_srt_{(int)sort}", "k-chip--on", sort == sortBy);
        // Goes by the untrimmed text, so a lone space hides the hint although it filters nothing.
        parts.Show("fw_searchhint", Field("fw_search").Value.Length == 0);
        parts.Show("fw_tools", circle is not (Circle.Requests or Circle.PlayWith));
        // The banner belongs to the rankings page, which may have left it showing.
        parts.Show("fwz_hero", false);
        PaintSent();
        if (circle == Circle.Requests) PaintRequests();
        else if (circle == Circle.PlayWith) PaintPlayWith();
        else PaintNames(people.Count, search);
    }

    /// <summary>Whose note is being written stays on going offline, or the rest of it would go into the next friend's.</summary>
    IEnumerable<Friend> Listed() => circle == Circle.Online && Field("fw_notef").HasFocus
        ? Src.Friends.Where(friend => friend.Online || friend.Oid == sel)
        : Gather(circle);

    void PaintNames(int count, string search)
    {
        offers.Show([]);
        // One match for "an" reads 1 NAME MATCHES "AN", three read 3 NAMES MATCH "AN".
        parts.SetPlain("fw_rstat", search.Length > 0
            ? $"{count}{(count == 1 ? " NAME MATCHES " : " NAMES MATCH ")}\"{search.ToUpperInvariant()}\""
            : $"{CircleTitle}{Dot}{count}{(count == 1 ? " NAME" : " NAMES")}");
        // Null when there are names to show. A search that finds nothing is explained before the
        // circle is, since the circle itself may have people in it.
        Empty(count > 0 ? null : search.Length > 0 ? "No name in this circle matches that." : circle switch
        {
            Circle.Favourites => "No favourites yet. Tap a star beside any name to pin them here.",
            Circle.Blocked => "You have blocked nobody.",
            Circle.Online => "None of your friends is online right now.",
            _ => "Nobody yet. PEOPLE YOU PLAY WITH is the quickest way to start.",
        });
    }

    /// <summary>
    /// By Name the first two keys are equal for everybody, so the name decides. By OnlineFirst
    /// favourites lead only within their half: an offline favourite stands below any friend who is
    /// online.
    /// </summary>
    IEnumerable<Friend> Sorted(IEnumerable<Friend> people) => people
        .OrderByDescending(friend => sortBy switch { Sort.Level => LevelOf(friend), Sort.OnlineFirst when friend.Online => 1, _ => 0 })
        .ThenByDescending(friend => sortBy == Sort.OnlineFirst && IsFav(friend.Oid))
        .ThenBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase);

    void BindFriend(Element row, Friend friend)
    {
        var isBlocked = circle == Circle.Blocked;
        var isFavourite = IsFav(friend.Oid);
        var star = row.Need<Button>("star");
        row.Classes.Set("fw__fr--on", friend.Oid == sel);
        row.Classes.Set("fw__fr--live", friend.Online);
        // Somebody blocked is not dimmed as offline, for their presence is not what the row tells.
        row.Classes.Set("fw__fr--off", !friend.Online && !isBlocked);
        row.Need("dot").Classes.Set("fw__dot--on", friend.Online);
        Tribes.Dress(row.Need("face"), "fwz__face--", RaceOf(friend));
        QelPatronTag.Bind(row.Need<Label>("name"), QelPatronState.TierOfOid(friend.Oid), NameOf(friend.Name), " ");
        row.Need<Label>("line").Plain = isBlocked ? QelLocalize.T("Blocked. They cannot see you or write to you.") : LineOf(friend);
        row.Need<Label>("level").Text = LevelText(LevelOf(friend));
        star.Displayed = !isBlocked;
        star.Text = isFavourite ? "★" : "☆";
        star.Classes.Set("fw__star--on", isFavourite);
        // Clipped before it is escaped, so the cut cannot fall inside an escape sequence.
        var name = RichText.Escape(friend.Name.Clipped());
        star.Tooltip = isFavourite ? $"Unpin {name}" : $"Pin {name} to your favourites (kept on this device)";
    }

    string RaceOf(Friend friend) => Rankings.Ranked(friend.Name)?.Race ?? "";

    /// <summary>
    /// Whatever does not apply is handed over as null, an empty note included.
    /// </summary>
    string LineOf(Friend friend) => InWords.Joined(WideDot,
        QelLocalize.T(friend.Online ? "Online now" : "Offline"),
        Src.InMyParty(friend.Oid) ? QelLocalize.T("in your party") : null,
        Src.InMyGuild(friend.Name) ? QelLocalize.T("in your ashram") : null,
        Rankings.Ranked(friend.Name)?.Class,
        NoteOf(friend.Oid) is { Length: > 0 } note ? $"“{note}”" : null);
}
