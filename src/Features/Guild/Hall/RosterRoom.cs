/*
 * Paints the guild's notice, its member list and the bar below them. Paint copies the members from
 * the source into shownMembers in sorted order, and the list view draws its rows from there
 * through MakeMember and BindMember. A click on a row changes sel and asks the desk for a repaint,
 * after which Bar offers the verbs for the chosen member, or those for the house when nobody is
 * chosen.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The first room: what the house has to say, and who belongs to it.</summary>
sealed class RosterRoom : IGuildRoom
{
    const float MemberHeight = 112;

    readonly NamedParts parts;
    readonly GuildDesk desk;
    readonly RosterVerbs verbs;
    /// <summary>
    /// The list view holds this same list as its Items, so it must be refilled in place and
    /// followed by a Refresh; a new list would not reach the view.
    /// </summary>
    readonly List<SelvaneGuildMember> shownMembers = [];
    readonly ListView roster;
    /// <summary>The chosen member.</summary>
    long? sel;

    public RosterRoom(Element page, GuildDesk desk, RosterVerbs verbs)
    {
        parts = new(page);
        this.desk = desk;
        this.verbs = verbs;
        roster = parts.Get<ListView>("gl_members");
        roster.RowHeight = MemberHeight;
        roster.MakeRow = MakeMember;
        roster.BindRow = BindMember;
        roster.Selection = ListSelection.None;
        roster.Items = shownMembers;
        QelDragScroll.Enable(roster.ScrollView);
        QelScrollFade.Attach(roster.ScrollView);
    }

    GuildSource Src => desk.Src;

    /// <summary>
    /// Looked up by id on each use, so the bar works with the member's present rank and status, and
    /// gets null once they have left the roster.
    /// </summary>
    SelvaneGuildMember? Selected => sel is { } oid ? Src.Member(oid) : null;

    /// <summary>False when nobody was chosen.</summary>
    public bool Deselect()
    {
        var had = sel is not null;
        sel = null;
        return had;
    }

    public RoomSign Paint()
    {
        // Forgets a choice whose member is gone; otherwise the old id would select them again if
        // they came back.
        if (Selected is null) sel = null;
        PaintNotice();
        shownMembers.Clear();
        // Online members come first. Their last-seen key is fixed at 0, so they are ordered by
        // rank and then name, while offline members go by the latest visit before rank and name
        // count. Ranks ascend, and a lower number is the higher rank.
        shownMembers.AddRange(Src.Members
            .OrderByDescending(static member => member.status > 0)
            .ThenByDescending(static member => member.status > 0 ? 0 : member.lastOnline)
            .ThenBy(static member => member.rank)
            .ThenBy(static member => member.name, StringComparer.OrdinalIgnoreCase));
        roster.Refresh();
        return new(shownMembers.Count == 0 ? "The roster is empty." : "");
    }

    void PaintNotice()
    {
        parts.SetVerbatim("gl_notice",
            Src.Motd.Length > 0 ? Src.Motd.Clipped(RosterVerbs.MotdCap) : QelLocalize.T("No announcement has been written."));
        parts.Set("gl_recruiting", Src.Recruiting ? "RECRUITING" : "CLOSED");
        parts.Mark("gl_recruiting", "rw-pill--jade", Src.Recruiting);
        parts.Mark("gl_recruiting", "rw-pill--dim", !Src.Recruiting);
        parts.Show("gl_verified", Src.Verified);
        // The cap is left out when it is 0 or less: 12 members with a cap of 50 read "12 / 50",
        // without one just "12".
        parts.Set("gl_counts", $"{Src.Members.Count}{(Src.MemberCap > 0 ? $" / {Src.MemberCap}" : "")} members{Dot}{Src.OnlineCount} online");
        parts.SetPlain("gl_leader", "Maharaja " + Src.LeaderName);
    }

    Element MakeMember()
    {
        var row = Layout.Need("guild/member").CreateOne();
        // Attached once when the row is made. The handler takes the id from UserData at click
        // time, because BindMember may since have given the row to another member.
        row.On<Click>(click =>
        {
            if (click.IsRepeated || row.UserData is not long oid) return;
            QelUIAudio.Tick();
            // A second click on the chosen member clears the choice.
            sel = sel == oid ? null : oid;
            desk.PaintSoon();
        });
        return row;
    }

    void BindMember(Element row, int index)
    {
        var member = shownMembers[index];
        var oid = member.oid.ToLong();
        var isOnline = member.status > 0;
        var race = member.race ?? "";
        // Must be set on each bind, as the click handler learns from it whom the row stands for.
        // It has to be a long, or the handler ignores the click.
        row.UserData = oid;
        row.Classes.Set("rw-row--on", sel == oid);
        row.Classes.Set("gl__mrow--off", !isOnline);
        Tribes.Dress(row.Need("face"), "gl__face--", race);
        row.Need("dot").Classes.Set("gl__facedot--off", !isOnline);
        QelPatronTag.Bind(row.Need<Label>("name"), QelPatronState.TierOfOid(oid), NameOf(member), " ");
        row.Need<Label>("tribe").Text = TribeWord(Tribes.TribeKey(race));
        row.Need<Label>("rank").Plain = Src.RankName(member.rank);
        row.Need<Label>("level").Text = QelLevel.Text(member.level, upper: true);
        var status = row.Need<Label>("status");
        status.Plain = QelLocalize.T(!isOnline ? LastSeen(member.lastOnline) : member.zone.Length > 0 ? member.zone : "Online");
        status.Classes.Set("gl__mst--on", isOnline);
    }

    static string TribeWord(string? key) => key is { Length: > 0 } ? char.ToUpperInvariant(key[0]) + key[1..] : "";

    /// <param name="epoch">In Unix seconds; 0 or less when it is not known.</param>
    static string LastSeen(long epoch)
    {
        // Plain seconds, so Hour is 3600 and Day is 86400.
        const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
        if (epoch <= 0) return "Offline";
        // The server's clock is preferred, in milliseconds and so divided by 1000; the local clock
        // serves until the server's is known.
        var now = QelServerClock.Known ? QelServerClock.NowMs / 1000 : new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds();
        // The first arm that fits wins, and whole-number division rounds down: 5400 seconds gives
        // "1h ago". A time ahead of the clock gives "Just now".
        return (now - epoch) switch
        {
            <= 0 => "Just now",
            < Minute and var seconds => $"{seconds}s ago",
            < Hour and var seconds => $"{seconds / Minute}m ago",
            < Day and var seconds => $"{seconds / Hour}h ago",
            < 30 * Day and var seconds => $"{seconds / Day}d ago",
            _ => "30d+ ago",
        };
    }

    /// <summary>
    /// With nobody chosen, the bar doubles as the place for the receipt while a request is under
    /// way.
    /// </summary>
    public RoomBar Bar() => Selected is { } member
        ? new($"{Src.RankName(member.rank).ToUpperInvariant()}{Dot}{QelLevel.Text(member.level, upper: true)}",
            member.status > 0 ? "Online now." : "Offline.", verbs.ForMember(member))
        {
            Title = NameOf(member).ToUpperInvariant(), IsSomebody = true,
        }
        : new(desk.IsBusy ? desk.ReceiptText : "THE HOUSE",
            desk.IsBusy ? "" : $"{Src.OnlineCount} online of {Src.Members.Count}. Tap a member for their verbs.", verbs.ForHouse());
}
