/*
 * Paints the roster, with its filters and search, and the card of the chosen member. Paint refills
 * shownMembers, which the list view reads through BindMember, and then paints the card with the
 * verbs from MemberVerbs. Clicks, chips and typing only change the state and ask the desk for a
 * paint. The choice is kept as an oid, not as a member object, so it survives a new roster.
 */
using Selvane;
using static Qel.GuildWords;
using static Qel.RankWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>Everybody in the house, and the card of one of them.</summary>
sealed class MembersFace
{
    enum Filter { All, Online, Officers }

    /// <summary>
    /// Officers are the ranks from 0 to 2, as a smaller number is a higher seat.
    /// </summary>
    const int LowestOfficer = 2, PlayerNameCap = 64;
    const float MemberHeight = 100;
    /// <summary>Three lines at the most.</summary>
    const int LongestNote = 60;

    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly Action chose;
    readonly MemberVerbs verbs;
    /// <summary>
    /// The list view holds this same list, so it is cleared and refilled in place and never
    /// replaced.
    /// </summary>
    readonly List<SelvaneGuildMember> shownMembers = [];
    readonly ListView memberList;
    readonly VerbList memberVerbs;
    Filter filter;
    /// <summary>The member whose card is open.</summary>
    long? chosen;

    /// <param name="chose">A card opens or closes; there is room for one beside the list.</param>
    public MembersFace(Wiring wiring, Element page, AshramDesk desk, Action chose)
    {
        parts = new(page);
        this.desk = desk;
        this.chose = chose;
        // After a kick the card closes at once, though the member may stay in the list until the
        // server's roster arrives.
        verbs = new(desk, removed: () => Choose(null));
        memberList = parts.Get<ListView>("as_mrows");
        memberList.RowHeight = MemberHeight;
        // The list's own selection is off because BindMember marks the chosen row by oid; a
        // position would point at somebody else after sorting.
        memberList.Selection = ListSelection.None;
        memberList.MakeRow = MakeMember;
        memberList.BindRow = BindMember;
        memberList.Items = shownMembers;
        memberVerbs = new(parts["as_mc_verbs"]);
        // The chips are found by the number of the filter, as_mchip0 for All, so the order of the
        // enum has to match the layout.
        foreach (var kind in Enum.GetValues<Filter>())
            wiring.Tap(parts[$"as_mchip{(int)kind}"], () =>
            {
                filter = kind;
                desk.PaintSoon();
            });
        parts.Get<TextField>("as_search").OnChange(_ => desk.PaintSoon());
        wiring.Tap(parts["as_add"], AddPlayer);
        wiring.Tap(parts["as_leave"], Leave);
        wiring.Tap(parts["as_mc_x"], () => Choose(null));
    }

    GuildSource Src => desk.Src;

    /// <summary>
    /// Looked up again on each use. A member who is no longer in the roster gives null, and
    /// PaintCard then hides the card.
    /// </summary>
    SelvaneGuildMember? Chosen => chosen is { } oid ? Src.Member(oid) : null;

    /// <summary>False when nobody was chosen.</summary>
    public bool Deselect()
    {
        // Neither paints nor runs chose, unlike Choose; the caller has to ask for the paint.
        var had = chosen is not null;
        chosen = null;
        return had;
    }

    /// <summary>Shows everybody again.</summary>
    public void Reset()
    {
        chosen = null;
        filter = Filter.All;
        parts.Get<TextField>("as_search").SetSilently("");
    }

    void Choose(long? oid)
    {
        chosen = oid;
        // Runs on closing a card as well as on opening one. The window closes the manage panel
        // here, which takes the same room.
        chose();
        desk.PaintSoon();
    }

    /// <summary>
    /// Serves both the counts on the chips and the list, so the two agree.
    /// </summary>
    static bool Passes(SelvaneGuildMember member, Filter filter) =>
        filter switch { Filter.Online => member.status > 0, Filter.Officers => member.rank <= LowestOfficer, _ => true };

    public void Paint()
    {
        var all = Src.Members;
        foreach (var kind in Enum.GetValues<Filter>())
        {
            parts.Mark($"as_mchip{(int)kind}", "k-chip--on", kind == filter);
            // Counts the whole roster without the search, so a chip may say 12 while the list
            // shows 1.
            parts.Set($"as_mchip{(int)kind}_n", $"{all.Count(member => Passes(member, kind))}");
        }
        parts["as_add"].Enabled = desk.May(invite);
        parts.Show("as_leave", !desk.IsLeader);

        var search = parts.Get<TextField>("as_search").Value.Trim();
        shownMembers.Clear();
        // An empty search is contained in every name and so hides nobody. Presence sorts first: an
        // online member of rank 4 stands above an offline one of rank 0. Within a rank, level 50
        // comes before level 40.
        shownMembers.AddRange(all.Where(member => Passes(member, filter) && member.name.Contains(search, StringComparison.OrdinalIgnoreCase))
            .OrderByDescending(static member => member.status > 0)
            .ThenBy(static member => member.rank).ThenByDescending(static member => member.level));
        memberList.Refresh();
        // An empty list has two causes, told apart by the roster: either filter and search left
        // nobody, or no member has arrived.
        parts.Set("as_nomembers",
            shownMembers.Count > 0 ? ""
            : all.Count > 0 ? "No member matches."
            : "The roster has not arrived from the server yet.");
        parts.Set("as_mshow", Joined($"SHOWING {shownMembers.Count} OF {all.Count}", "SORTED RANK, ONLINE, LEVEL", "OFFLINE LAST"));
        PaintCard();
    }

    void PaintCard()
    {
        // Painted from the whole roster, so the card stays open when filter or search hides its
        // row.
        parts.Show("as_mcard", Chosen is not null);
        if (Chosen is not { } member) return;
        var isOnline = member.status > 0;
        parts.SetVerbatim("as_mc_name", Joined(Upper(member.name), IsMe(member) ? QelLocalize.T("YOU") : null));
        ShowRank(parts.Get<Label>("as_mc_rank"), Src, member.rank);
        parts.SetPlain("as_mc_class", Joined(LevelText(member.level), Upper(member.race ?? ""), "CLASS IS NOT ON THE WIRE"));
        parts.Mark("as_mc_dot", "as__dot--off", !isOnline);
        parts.SetPlain("as_mc_zone", isOnline
            ? Joined("ONLINE", member.zone.Length > 0 ? member.zone : "ZONE NOT POPULATED")
            : Joined("OFFLINE", "LAST SEEN IS A SERVER ASK"));
        parts.SetVerbatim("as_mc_note", member.note.Length > 0 ? member.note.Clipped(LongestNote) : QelLocalize.T("No public note."));
        memberVerbs.Show(verbs.For(member));
    }

    bool IsMe(SelvaneGuildMember member) => member.oid.ToLong() == Src.PlayerOid;

    Element MakeMember()
    {
        var row = Layout.Need("ashram/member").CreateOne();
        row.On<Click>(_ =>
        {
            // The row is reused for other members, so the handler reads the oid that BindMember
            // stored last. It has to be stored as a long, or the click does nothing.
            if (row.UserData is not long oid) return;
            QelUIAudio.Tick();
            // A second click on the same member closes the card.
            Choose(chosen == oid ? null : oid);
        });
        return row;
    }

    void BindMember(Element row, int index)
    {
        var member = shownMembers[index];
        var oid = member.oid.ToLong();
        var isOnline = member.status > 0;
        row.UserData = oid;
        row.Classes.Set("rw-row--on", chosen == oid);
        row.Classes.Set("as-mrow--off", !isOnline);
        // The test on length keeps the slice from throwing on an empty name.
        row.Need<Label>("glyph").Plain = member.name.Length > 0 ? Upper(member.name[..1]) : "?";
        QelPatronTag.Bind(row.Need<Label>("name"), QelPatronState.TierOfOid(oid), member.name, " ");
        row.Need("you").Displayed = IsMe(member);
        ShowRank(row.Need<Label>("rank"), Src, member.rank);
        row.Need<Label>("level").Text = LevelText(member.level);
        row.Need<Label>("zone").Plain = isOnline && member.zone.Length > 0 ? QelLocalize.T(member.zone) : "-";
        row.Need("dot").Classes.Set("as__dot--off", !isOnline);
        row.Need<Label>("state").Text = isOnline ? "ONLINE" : "OFFLINE";
    }

    void AddPlayer() => desk.Sheet.Show(new("ADD PLAYER",
        "Invites go by name, at any distance; the server resolves it and asks them.", "INVITE", () =>
    {
        var name = desk.Sheet.Written;
        // Written is checked for length only; whether such a player exists is for the server to
        // find out.
        if (name.Length < 2) return desk.Sheet.Reject("Type a player name first.");
        Src.InviteByName(name);
        desk.SaySent($"Invite sent to {name}", "SENT - inviteByName");
        return true;
    }) { Longest = PlayerNameCap });

    void Leave()
    {
        // The rank can be unknown while the own seat is missing from the roster, and the question
        // then says "a member".
        var rank = Src.MyRank == GuildSource.NoRank ? "a member" : Src.RankTitle(Src.MyRank);
        desk.Ask($"LEAVE {Upper(desk.HouseName)}?", $"You are {rank}. Leaving gives up the rank; rejoining starts at the bottom.",
            "The ashram keeps everything you contributed.", "LEAVE", () =>
            {
                Src.Command("quit");
                desk.Say("Leaving the ashram...");
            }, destructive: true);
    }
}
