/*
 * Keeps the list of members chosen for the guild dungeon and draws it as two rows of seats above
 * the members who are online. A click on a member or on a taken seat goes through ToggleSeat,
 * which changes the list and asks the desk to repaint. DungeonLaunch reads Taken and Waiting to
 * decide on a launch. The list lives in this client alone until the launch sends it, and
 * DungeonRoom clears it when a visit opens.
 */
using System.Globalization;
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The seats of those who are to go into the halls, with a mark on who is ready.</summary>
sealed class DungeonSeats
{
    /// <summary>However many a server names, so many are drawn.</summary>
    const int MostSeats = 32;

    /// <param name="Oid">0 for a seat that is free.</param>
    sealed record HallSeat(int Number, long Oid, string Name, bool IsLeader, bool IsReady);

    readonly NamedParts parts;
    readonly GuildDesk desk;
    /// <summary>The members that are to go, in their order.</summary>
    readonly List<long> seats = [];
    /// <summary>
    /// Two lists for the two rows of the page; the index of a list is the number of its row.
    /// </summary>
    readonly KeyedList<int, HallSeat>[] seatRows;
    readonly KeyedList<long, SelvaneGuildMember> comrades;

    public DungeonSeats(Element page, GuildDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        seatRows = [SeatRow("gl_seats0"), SeatRow("gl_seats1")];
        comrades = new(parts["gl_comrades"], "guild/comrade", static member => member.oid.ToLong(), BindComrade)
        {
            SelectedClass = null,
            Clicked = (member, click) =>
            {
                // The second click of a double click would take the seat away again.
                if (!click.IsRepeated) ToggleSeat(member.oid.ToLong());
            },
        };
    }

    KeyedList<int, HallSeat> SeatRow(string host) => new(parts[host], "guild/place", static seat => seat.Number, BindSeat)
    {
        SelectedClass = null,
        Clicked = (seat, _) =>
        {
            // The next member moves up into a seat that has been left.
            Router.CountOnce();
            if (seat.Oid != 0) ToggleSeat(seat.Oid);
        },
    };

    /// <summary>
    /// The list itself, not a copy: its count changes with each toggle.
    /// </summary>
    public IReadOnlyList<long> Taken => seats;

    GuildSource Src => desk.Src;

    public void Clear() => seats.Clear();

    /// <summary>The player's own word counts at once, before the server has passed it on.</summary>
    bool IsReady(long oid) => oid == Src.PlayerOid ? QelDungeonClient.MyReady : QelDungeonClient.GuildReady.Contains(oid);

    /// <summary>For whom a launch waits; null when all who have a seat are ready.</summary>
    public string? Waiting() => seats.FindAll(oid => !IsReady(oid)) switch
    {
        [] => null,
        [var oid] => $"WAITING FOR {RichText.Escape(NameOf(oid).ToUpperInvariant().Clipped(16))}",
        var many => $"WAITING FOR {many.Count} MEMBERS",
    };

    /// <summary>
    /// Somebody who is no longer on the roster, or has no name, is shown by the number of the oid.
    /// </summary>
    string NameOf(long oid) => Src.Member(oid)?.name is { Length: > 0 } name ? name : oid.ToString(CultureInfo.InvariantCulture);

    public void Paint(QelDungeonClient.Def halls)
    {
        PaintSeats(halls);
        PaintComrades(halls);
    }

    /// <summary>
    /// Seats the launcher first, then draws. As this runs at each paint, a launcher who gives up
    /// the seat gets it back at the next one while there is room.
    /// </summary>
    void PaintSeats(QelDungeonClient.Def halls)
    {
        // Who launches goes along.
        if (halls.canLaunch && Src.PlayerOid is not 0 and var me && !seats.Contains(me) && seats.Count < halls.rosterMax) seats.Insert(0, me);
        // The drawing stops at 32 places, while the caption and the limit for seating go by
        // rosterMax itself.
        var count = Math.Clamp(halls.rosterMax, 0, MostSeats);
        // Rounded up, so the first row takes the odd seat: of 5 seats, numbers 1 to 3 go into row
        // 0, and 4 and 5 into row 1.
        var inARow = Math.Max(1, (count + 1) / 2);
        parts.Set("gl_seatsn", $"{seats.Count} / {halls.rosterMax} SEATED");
        foreach (var (row, list) in seatRows.Index())
            list.Show(Enumerable.Range(1, count).Where(number => (number - 1) / inARow == row).Select(SeatAt));
    }

    HallSeat SeatAt(int number)
    {
        // Seats fill from the front without gaps, so numbers beyond the list are free and carry
        // oid 0.
        if (number > seats.Count) return new(number, 0, "EMPTY", IsLeader: false, IsReady: false);
        var oid = seats[number - 1];
        var member = Src.Member(seats[number - 1]);
        // Rank 0 marks the leader. Somebody missing from the roster is neither, and reads SEATED.
        return new(number, oid, member?.name is { Length: > 0 } name ? name : "SEATED", member?.rank == 0, IsReady(oid));
    }

    static void BindSeat(Element place, HallSeat seat)
    {
        place.Classes.Set("gl__seat--on", seat.Oid != 0);
        place.Classes.Set("gl__seat--lead", seat.IsLeader);
        place.Classes.Set("gl__seat--ready", seat.IsReady);
        place.Need<Label>("number").Text = $"{seat.Number}";
        // The word for a free seat is translated, but a member's name is shown as it is.
        place.Need<Label>("name").Plain = seat.Oid == 0 ? QelLocalize.T(seat.Name) : seat.Name;
        place.Tooltip = seat.Oid == 0 ? "Empty seat" : $"{seat.Name.Clipped()}{Dot}{(seat.IsReady ? "READY" : "not ready")}";
    }

    void PaintComrades(QelDungeonClient.Def halls)
    {
        var online = Src.Members.Where(static member => member.status > 0).ToArray();
        parts.Set("gl_onlinecap", halls.canLaunch ? $"ONLINE NOW{Dot}TAP TO SEAT" : "ONLINE NOW");
        parts.Set("gl_nooneon", online.Length == 0 ? "No one else is online." : "");
        comrades.Show(online);
    }

    void BindComrade(Element plate, SelvaneGuildMember member)
    {
        var oid = member.oid.ToLong();
        // Readiness is shown for anyone online, whether seated or not.
        var ready = IsReady(member.oid.ToLong());
        plate.Classes.Set("gl__plate--on", seats.Contains(oid));
        plate.Need("dot").Classes.Set("gl__dot--on", ready);
        QelPatronTag.Bind(plate.Need<Label>("name"), QelPatronState.TierOfOid(oid), GuildWords.NameOf(member), " ");
        plate.Need<Label>("line").Plain = QelLocalize.T(
            Joined(Src.RankName(member.rank).ToUpperInvariant(), QelLevel.Text(member.level, upper: true)));
        var state = plate.Need<Label>("state");
        state.Text = ready ? "READY" : "NOT READY";
        state.Classes.Set("k-pip--on", ready);
    }

    /// <summary>
    /// Does nothing for a player who may not launch, so for others the lists can only be looked at.
    /// </summary>
    void ToggleSeat(long oid)
    {
        if (DungeonRoom.Halls is not { canLaunch: true } halls) return;
        // Remove tells whether the member had a seat. If not, the member is added at the end,
        // unless the roster is full; a full roster still allows leaving.
        if (!seats.Remove(oid) && seats.Count < halls.rosterMax) seats.Add(oid);
        QelUIAudio.Tick();
        desk.PaintSoon();
    }
}
