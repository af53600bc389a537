/*
 * Shows the roster, filtered, searched and sorted, and beside it the card of the chosen member.
 * Chips, search and row clicks only change state and ask for a paint; PaintMembers then refills
 * shownMembers, refreshes the list and paints the card. The choice is kept as an oid and not as a
 * member, so the card shows current data after a roster update and is hidden when the oid is no
 * longer found. BuildMembers must run before any paint, since it wires the list.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// Everybody in the house, and the card of one of them.
public sealed partial class QelAshramWindow
{
    /// <summary>
    /// The values number the chip parts: All is as_mchip0, Online as_mchip1, Officers as_mchip2.
    /// Reordering them would tie the chips to other filters.
    /// </summary>
    enum Filter { All, Online, Officers }

    const int LowestOfficer = 2;
    const float MemberHeight = 100;
    /// <summary>Three lines at the most.</summary>
    const int LongestNote = 60;

    /// <summary>
    /// The list view is given this very instance once, so it must be cleared and refilled in place,
    /// followed by Refresh. Assigning a new list would leave the view on the old one.
    /// </summary>
    readonly List<SelvaneGuildMember> shownMembers = [];
    ListView memberList = null!;
    VerbList memberVerbs = null!;
    Filter filter;
    /// <summary>The member whose card is open.</summary>
    long? chosen;

    SelvaneGuildMember? Chosen => chosen is { } oid ? Src.Member(oid) : null;

    void BuildMembers(Wiring wiring)
    {
        memberList = parts.Get<ListView>("as_mrows");
        memberList.RowHeight = MemberHeight;
        memberList.Selection = ListSelection.None;
        memberList.MakeRow = MakeMember;
        memberList.BindRow = BindMember;
        memberList.Items = shownMembers;
        memberVerbs = new(parts["as_mc_verbs"]);
        foreach (var kind in Enum.GetValues<Filter>())
            wiring.Tap(parts[$"as_mchip{(int)kind}"], () =>
            {
                filter = kind;
                PaintSoon();
            });
        parts.Get<TextField>("as_search").OnChange(_ => PaintSoon());
        wiring.Tap(parts["as_add"], AddPlayer);
        wiring.Tap(parts["as_leave"], Leave);
        wiring.Tap(parts["as_mc_x"], () => Choose(null));
    }

    void Choose(long? oid)
    {
        // There is room for one card beside the list.
        chosen = oid;
        isManaging = false;
        PaintSoon();
    }

    /// <summary>
    /// Ranks 0 to 2 count as officers, online or not.
    /// </summary>
    static bool Passes(SelvaneGuildMember member, Filter filter) =>
        filter switch { Filter.Online => member.status > 0, Filter.Officers => member.rank <= LowestOfficer, _ => true };

    void PaintMembers()
    {
        var all = Src.Members;
        foreach (var kind in Enum.GetValues<Filter>())
        {
            parts.Mark($"as_mchip{(int)kind}", "k-chip--on", kind == filter);
            // The chip counts cover the whole roster and ignore the search text, so they can be
            // higher than the number of rows shown.
            parts.Write($"as_mchip{(int)kind}_n", $"{all.Count(member => Passes(member, kind))}");
        }
        parts["as_add"].Enabled = May(invite);
        parts.Show("as_leave", !IsLeader);

        var search = parts.Get<TextField>("as_search").Value.Trim();
        shownMembers.Clear();
        // An empty search matches every name. Online members come first, then the higher rank,
        // then the higher level: an online member of rank 3 stands above the Maharaja when he is
        // offline.
        shownMembers.AddRange(all.Where(member => Passes(member, filter) && member.name.Contains(search, StringComparison.OrdinalIgnoreCase))
            .OrderByDescending(static member => member.status > 0)
            .ThenBy(static member => member.rank).ThenByDescending(static member => member.level));
        memberList.Refresh();
        parts.Write("as_nomembers",
            shownMembers.Count > 0 ? ""
            : all.Count > 0 ? "No member matches."
            : "The roster has not arrived from the server yet.");
        parts.Write("as_mshow", Joined($"SHOWING {shownMembers.Count} OF {all.Count}", "SORTED RANK, ONLINE, LEVEL", "OFFLINE LAST"));
        PaintCard();
    }

    void PaintCard()
    {
        // The card also gives way to the manage panel, so the two are not shown in the same place.
        parts.Show("as_mcard", Chosen is not null && !isManaging);
        // Without a member the old texts stay in the card, which was hidden just above.
        if (Chosen is not { } member) return;
        var isOnline = member.status > 0;
        parts.WriteVerbatim("as_mc_name", Joined(Upper(member.name), IsMe(member) ? QelLocalize.T("YOU") : null));
        ShowRank(parts.Get<Label>("as_mc_rank"), member.rank);
        parts.WritePlain("as_mc_class", Joined(LevelText(member.level), Upper(member.race ?? ""), "CLASS IS NOT ON THE WIRE"));
        parts.Mark("as_mc_dot", "as__dot--off", !isOnline);
        parts.WritePlain("as_mc_zone", isOnline
            ? Joined("ONLINE", member.zone.Length > 0 ? member.zone : "ZONE NOT POPULATED")
            : Joined("OFFLINE", "LAST SEEN IS A SERVER ASK"));
        parts.WriteVerbatim("as_mc_note", member.note.Length > 0 ? member.note.Clipped(LongestNote) : QelLocalize.T("No public note."));
        memberVerbs.Show(VerbsFor(member));
    }

    static bool IsMe(SelvaneGuildMember member) => member.oid.ToLong() == Src.PlayerOid;

    Element MakeMember()
    {
        var row = Layout.Need("ashram/member").CreateOne();
        // The handler is attached once, when the row is made, but the list can bind the row to
        // other members later. It therefore reads the oid from UserData at the click, where
        // BindMember puts it. A click on the member already chosen closes the card.
        row.On<Click>(_ =>
        {
            if (row.UserData is not long oid) return;
            QelUIAudio.Tick();
            Choose(chosen == oid ? null : oid);
        });
        return row;
    }

    void BindMember(Element row, int index)
    {
        var member = shownMembers[index];
        var oid = member.oid.ToLong();
        var isOnline = member.status > 0;
        // Must be set at every bind, or a click on a reused row would open the card of its former
        // member.
        row.UserData = oid;
        row.Classes.Set("rw-row--on", chosen == oid);
        row.Classes.Set("as-mrow--off", !isOnline);
        // The slice would throw on an empty name, hence the question mark.
        row.Need<Label>("glyph").Plain = member.name.Length > 0 ? Upper(member.name[..1]) : "?";
        QelPatronTag.Bind(row.Need<Label>("name"), QelPatronState.TierOfOid(oid), member.name, " ");
        row.Need("you").Displayed = IsMe(member);
        ShowRank(row.Need<Label>("rank"), member.rank);
        row.Need<Label>("level").Text = LevelText(member.level);
        row.Need<Label>("zone").Plain = isOnline && member.zone.Length > 0 ? QelLocalize.T(member.zone) : "-";
        row.Need("dot").Classes.Set("as__dot--off", !isOnline);
        row.Need<Label>("state").Text = isOnline ? "ONLINE" : "OFFLINE";
    }
}
