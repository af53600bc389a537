/*
 * Keeps the list of one circle together with its search text, sort order and selection.
 * PaintRoster filters and sorts the people it is given, settles the selection and shows the rows,
 * which BindFriend draws. Clicks, typing and the sort chips change only the state and then call
 * repaint, whose owner is expected to come back with PaintRoster. Selected and Count read the rows
 * last shown, not the people of the next paint.
 */
using static Qel.FellowWords;
using static Qel.FriendNotes;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The names of the chosen circle, searched and sorted, with one of them selected.</summary>
sealed class FriendRoster
{
    enum Sort { OnlineFirst, Name, Level }

    /// <summary>
    /// The key joins id and name, while the selection goes by id alone.
    /// </summary>
    readonly KeyedList<(long, string), Friend> roster;
    readonly TextField search;
    readonly NamedParts parts;
    readonly RankingBoards boards;
    readonly Action repaint;
    Sort sortBy;
    /// <summary>
    /// Null when nobody is selected, which lasts until the next PaintRoster that has a row to
    /// offer.
    /// </summary>
    long? sel;
    bool isBlocked;

    public FriendRoster(Wiring wiring, NamedParts parts, RankingBoards boards, Action repaint)
    {
        this.parts = parts;
        this.boards = boards;
        this.repaint = repaint;
        roster = new(parts["fw_rows"], "fellow/friend", static friend => (friend.Oid, friend.Name), BindFriend)
        {
            SelectedClass = null,
            Clicked = (friend, _) => Select(friend),
        };
        roster.OnButton("star", friend =>
        {
            // Another friend may move below the pointer.
            Router.CountOnce();
            QelUIAudio.Tick();
            SetFav(friend.Oid, !IsFav(friend.Oid));
            repaint();
        });
        search = parts.Get<TextField>("fw_search");
        search.OnChange(_ => repaint());
        // The chips are found by the number of their sort, fw_srt_0 for OnlineFirst up to fw_srt_2
        // for Level, so reordering the enum would swap what they do.
        foreach (var sort in Enum.GetValues<Sort>()) wiring.Tap(parts[$"fw_srt_{(int)sort}"], () =>
        {
            sortBy = sort;
            repaint();
        });
    }

    /// <summary>
    /// Null after Deselect, and also when the selected friend is not among the rows last shown.
    /// </summary>
    public Friend? Selected => roster.Items.FirstOrDefault(IsSelected);
    public string Sought => search.Value.Trim();
    public int Count => roster.Items.Count;

    public bool IsSelected(Friend friend) => friend.Oid == sel;

    /// <summary>The next paint selects the first row.</summary>
    public void Deselect() => sel = null;

    /// <summary>The roster selects its first row by itself, so only another one is a choice to step back from.</summary>
    public bool StepBack()
    {
        // A selected friend proves that the list is not empty, so reading the first row cannot
        // fail.
        if (Selected is not { } chosen || chosen == roster.Items[0]) return false;
        Deselect();
        return true;
    }

    /// <summary>For other people, or at another opening.</summary>
    public void Clear()
    {
        Deselect();
        search.SetSilently("");
    }

    /// <summary>
    /// Needs a paint afterwards to show, as it does not call repaint itself; Clear leaves the sort
    /// order as it is.
    /// </summary>
    public void SortAnew() => sortBy = Sort.OnlineFirst;

    void Select(Friend friend)
    {
        if (IsSelected(friend)) return;
        QelUIAudio.Tick();
        sel = friend.Oid;
        repaint();
    }

    /// <param name="areBlocked">They are the player's blocked, and no friends.</param>
    public void PaintRoster(IEnumerable<Friend> listed, bool areBlocked)
    {
        // Set before the rows are shown, because BindFriend reads it.
        isBlocked = areBlocked;
        // An empty search is contained in every name and so lists everybody.
        List<Friend> people = [.. Sorted(listed.Where(friend => friend.Name.Contains(Sought, StringComparison.OrdinalIgnoreCase)))];
        // Keeps the selection while its row survives the filter, else moves to the first row, or
        // to null when no row is left. This must come before Show, since BindFriend marks the
        // selected row.
        if (!people.Exists(IsSelected)) sel = people.FirstOrDefault()?.Oid;
        roster.Show(people);
        foreach (var sort in Enum.GetValues<Sort>()) parts.Mark($"fw_srt_{(int)sort}", "k-chip--on", sort == sortBy);
        // Looks at the untrimmed text: typed spaces hide the hint although they filter nobody out.
        parts.Show("fw_searchhint", search.Value.Length == 0);
    }

    /// <summary>
    /// Three keys in turn. OnlineFirst puts those online on top, favourites first within each half,
    /// then goes by name. Level puts the highest first and ignores favourites. For Name the first
    /// two keys are equal for everybody, so the name alone decides.
    /// </summary>
    IEnumerable<Friend> Sorted(IEnumerable<Friend> people) => people
        .OrderByDescending(friend => sortBy switch { Sort.Level => LevelOf(friend, boards), Sort.OnlineFirst when friend.Online => 1, _ => 0 })
        .ThenByDescending(friend => sortBy == Sort.OnlineFirst && IsFav(friend.Oid))
        .ThenBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase);

    void BindFriend(Element row, Friend friend)
    {
        var isFavourite = IsFav(friend.Oid);
        var star = row.Need<Button>("star");
        row.Classes.Set("fw__fr--on", IsSelected(friend));
        row.Classes.Set("fw__fr--live", friend.Online);
        // Blocked people are not dimmed as offline, since the whole list would carry that look for
        // another reason.
        row.Classes.Set("fw__fr--off", !friend.Online && !isBlocked);
        row.Need("dot").Classes.Set("fw__dot--on", friend.Online);
        Tribes.Dress(row.Need("face"), "fwz__face--", boards.Ranked(friend.Name)?.Race ?? "");
        QelPatronTag.Bind(row.Need<Label>("name"), QelPatronState.TierOfOid(friend.Oid), NameOf(friend.Name), " ");
        row.Need<Label>("line").Plain = isBlocked ? QelLocalize.T("Blocked. They cannot see you or write to you.") : LineOf(friend);
        row.Need<Label>("level").Text = LevelText(LevelOf(friend, boards));
        star.Displayed = !isBlocked;
        star.Text = isFavourite ? "★" : "☆";
        star.Classes.Set("fw__star--on", isFavourite);
        // The name is shortened before it is escaped, so that the cut cannot fall inside an
        // escape.
        var name = RichText.Escape(friend.Name.Clipped());
        star.Tooltip = isFavourite ? $"Unpin {name}" : $"Pin {name} to your favourites (kept on this device)";
    }

    string LineOf(Friend friend) => InWords.Joined(WideDot,
        QelLocalize.T(friend.Online ? "Online now" : "Offline"),
        Src.InMyParty(friend.Oid) ? QelLocalize.T("in your party") : null,
        Src.InMyGuild(friend.Name) ? QelLocalize.T("in your ashram") : null,
        boards.Ranked(friend.Name)?.Class,
        NoteOf(friend.Oid) is { Length: > 0 } note ? $"“{note}”" : null);
}
