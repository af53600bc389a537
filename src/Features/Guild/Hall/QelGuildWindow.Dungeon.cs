using Selvane;

namespace Qel;

// The weekly halls of the house: when they open, who has a seat, and who is ready.
public sealed partial class QelGuildWindow
{
    const string DungeonKey = "ashram";
    const float HallsTickMs = 1000, ReadyPollMs = 3000;
    /// <summary>However many a server names, so many are drawn.</summary>
    const int MostSeats = 32;

    static readonly string[] dayNames = ["MON", "TUE", "WED", "THU", "FRI", "SAT", "SUN"];

    /// <param name="Oid">0 for a seat that is free.</param>
    sealed record HallSeat(int Number, long Oid, string Name, bool IsLeader, bool IsReady);

    /// <summary>The members that are to go, in their order.</summary>
    readonly List<long> seats = [];
    KeyedList<int, HallSeat>[] seatRows = [];
    KeyedList<long, SelvaneGuildMember> comrades = null!;

    static QelDungeonClient.Def? Halls => QelDungeonClient.DefOf(DungeonKey);

    /// <summary>The player's own word counts at once, before the server has passed it on.</summary>
    static bool IsReady(long oid) => oid == Src.PlayerOid ? QelDungeonClient.MyReady : QelDungeonClient.GuildReady.Contains(oid);

    void BuildDungeon()
    {
        seatRows = [SeatRow("gl_seats0"), SeatRow("gl_seats1")];
        comrades = new(parts["gl_comrades"], "guild/comrade", static member => member.oid.ToLong(), BindComrade)
        {
            SelectedClass = null,
            Clicked = (member, _) =>
            {
                if (Halls is { canLaunch: true } halls) ToggleSeat(member.oid.ToLong(), halls);
            },
        };
        BuildRun();
    }

    KeyedList<int, HallSeat> SeatRow(string host) => new(parts[host], "guild/place", static seat => seat.Number, BindSeat)
    {
        SelectedClass = null,
        Clicked = (seat, _) =>
        {
            if (seat.Oid != 0 && Halls is { canLaunch: true } halls) ToggleSeat(seat.Oid, halls);
        },
    };

    void FollowHalls(Wiring wiring)
    {
        QelDungeonClient.Changed += OnDungeon;
        QelDungeonClient.GuildReadyChanged += OnDungeon;
        QelDungeonClient.RunChanged += OnDungeonRun;
        wiring.AtEnd(() =>
        {
            QelDungeonClient.Changed -= OnDungeon;
            QelDungeonClient.GuildReadyChanged -= OnDungeon;
            QelDungeonClient.RunChanged -= OnDungeonRun;
        });
        wiring.Every(Root, HallsTickMs, TickDungeon, HallsTickMs);
        wiring.Every(Root, ReadyPollMs, () =>
        {
            if (IsInTheHalls && !HasMockSource) QelDungeonClient.RequestGuildReady(DungeonKey);
        }, ReadyPollMs);
    }

    bool IsInTheHalls => room == Room.Dungeon && !munOpen && Src.InGuild;

    void AskForHalls()
    {
        if (HasMockSource) return;
        QelDungeonClient.RequestStatus();
        QelDungeonClient.RequestGuildReady(DungeonKey);
    }

    void OnDungeon()
    {
        if (IsInTheHalls) news.Restart();
    }

    /// <summary>The end of a run changes the week.</summary>
    void OnDungeonRun()
    {
        if (QelDungeonClient.CurrentRun is null && Src.InGuild && !HasMockSource) QelDungeonClient.RequestStatus();
        OnDungeon();
    }

    void PaintDungeon()
    {
        var run = HallsRun;
        parts.Show("gl_run", run is not null);
        parts.Show("gl_halls", run is null && Halls is not null);
        Empty(null);
        if (run is not null)
        {
            PaintRun(run);
        }
        else if (Halls is { } halls)
        {
            PaintHalls(halls);
        }
        else
        {
            RStat(QelDungeonClient.Known ? "NOT ON THIS SERVER" : "ASKING THE HALLS");
            Empty(QelDungeonClient.Known
                ? "The guild halls are not open on this server yet. Nothing is missing from your ashram - it is not switched on for anyone."
                : "Asking the server for the halls...");
        }
        TickDungeon();
    }

    void PaintHalls(QelDungeonClient.Def halls)
    {
        RStat(halls.open ? "THE GATES ARE OPEN" : $"THE GATES ARE SHUT{Dot}{Days(halls.days)}");
        var tier = halls.tiers.FirstOrDefault();
        var minutes = Math.Max(1, (tier is { timerSec: > 0 } ? tier.timerSec : halls.timerSec) / 60);
        QelWindowGround.Paint(parts["gl_heroart"], "ashram");
        parts.WritePlain("gl_herot", halls.name.ToUpperInvariant());
        parts.WritePlain("gl_heros",
            Joined("ZURORUD", tier?.name.ToUpperInvariant(), $"{minutes} MIN", halls.minLevel > 0 ? $"LEVEL {halls.minLevel}+" : null));
        parts.Write("gl_herodays", Days(halls.days));
        parts.Write("gl_heroseats", $"{halls.rosterMax} SEATS");
        parts.Show("gl_herogm", halls.bypass);
        PaintFacts(halls);

        if (halls.canLaunch && Src.PlayerOid is not 0 and var me && !seats.Contains(me) && seats.Count < halls.rosterMax) seats.Insert(0, me);
        PaintSeats(halls);
        var online = Src.Members.Where(static member => member.status > 0).ToArray();
        parts.Write("gl_onlinecap", halls.canLaunch ? $"ONLINE NOW{Dot}TAP TO SEAT" : "ONLINE NOW");
        parts.Write("gl_nooneon", online.Length == 0 ? "No one else is online." : "");
        comrades.Show(online);
    }

    void PaintFacts(QelDungeonClient.Def halls)
    {
        parts.Write("gl_weekv", halls.cleared ? "CLEARED" : $"{halls.attempts} / {halls.attemptsMax}");
        parts.Mark("gl_weekv", "gl__factvt--jade", halls.cleared);
        parts.Show("gl_weekcheck", halls.cleared);
        parts.Write("gl_weeks", halls.cleared
            ? "The halls fall again next week."
            : $"{halls.AttemptsLeft}{(halls.AttemptsLeft == 1 ? " RUN LEFT" : " RUNS LEFT")}{Dot}A CLEAR ENDS THE WEEK");
        parts.Write("gl_gatesv", halls.open ? "OPEN" : "CLOSED");
        parts.Mark("gl_gatesv", "gl__factvt--jade", halls.open);
        parts.WritePlain("gl_whov", LaunchRanks(halls.launchRank).ToUpperInvariant());
        parts.Write("gl_whos",
            !halls.canLaunch ? "Not your rank."
            : halls.bypass && halls.launchRank < halls.myRank ? "You may, as a Game Master."
            : "You may.");
        parts.Mark("gl_whos", "gl__facts2--jade", halls.canLaunch);
    }

    void PaintSeats(QelDungeonClient.Def halls)
    {
        var count = Math.Clamp(halls.rosterMax, 0, MostSeats);
        var inARow = Math.Max(1, (count + 1) / 2);
        parts.Write("gl_seatsn", $"{seats.Count} / {halls.rosterMax} SEATED");
        foreach (var (row, list) in seatRows.Index())
            list.Show(Enumerable.Range(1, count).Where(number => (number - 1) / inARow == row).Select(SeatAt));
    }

    HallSeat SeatAt(int number)
    {
        if (number > seats.Count) return new(number, 0, "EMPTY", IsLeader: false, IsReady: false);
        var (oid, member) = (seats[number - 1], Src.Member(seats[number - 1]));
        return new(number, oid, member?.name is { Length: > 0 } name ? name : "SEATED", member?.rank == 0, IsReady(oid));
    }

    static void BindSeat(Element place, HallSeat seat)
    {
        place.Classes.Set("gl__seat--on", seat.Oid != 0);
        place.Classes.Set("gl__seat--lead", seat.IsLeader);
        place.Classes.Set("gl__seat--ready", seat.IsReady);
        place.Need<Label>("number").Text = $"{seat.Number}";
        place.Need<Label>("name").Plain = seat.Name;
        place.Tooltip = seat.Oid == 0 ? "Empty seat" : $"{seat.Name.Clipped()}{Dot}{(seat.IsReady ? "READY" : "not ready")}";
    }

    void BindComrade(Element plate, SelvaneGuildMember member)
    {
        var (oid, ready) = (member.oid.ToLong(), IsReady(member.oid.ToLong()));
        plate.Classes.Set("gl__plate--on", seats.Contains(oid));
        plate.Need("dot").Classes.Set("gl__dot--on", ready);
        QelPatronTag.Bind(plate.Need<Label>("name"), QelPatronState.TierOfOid(oid), NameOf(member), " ");
        plate.Need<Label>("line").Plain = Joined(Src.RankName(member.rank).ToUpperInvariant(), QelLevel.Text(member.level, upper: true));
        var state = plate.Need<Label>("state");
        state.Text = ready ? "READY" : "NOT READY";
        state.Classes.Set("k-pip--on", ready);
    }

    void ToggleSeat(long oid, QelDungeonClient.Def halls)
    {
        if (!seats.Remove(oid) && seats.Count < halls.rosterMax) seats.Add(oid);
        QelUIAudio.Tick();
        PaintSoon();
    }

    /// <summary>From numbers between commas, with Monday as 1.</summary>
    static string Days(string days)
    {
        string[] names = [.. days.Split(',').Select(static day => int.TryParse(day.Trim(), out var number) ? dayNames.ElementAtOrDefault(number - 1) : null).OfType<string>()];
        return names.Length switch { 0 => "WEEKENDS", 1 => names[0], _ => $"{string.Join(", ", names[..^1])} & {names[^1]}" };
    }

    static string Countdown(long seconds)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return left.Days > 0 ? $"{left.Days}D {left.Hours}H" : left.Hours > 0 ? $"{left.Hours}H {left.Minutes}M" : $"{left.Minutes}M {left.Seconds}S";
    }

    static string LaunchRanks(int lowest) =>
        string.Join(" & ", Src.Ranks.Where(rank => rank.rankLevel <= lowest).Select(static rank => rank.rankName.Length > 0 ? rank.rankName : $"Rank {rank.rankLevel}"))
            is { Length: > 0 } names ? names : "The Maharaja";

    void TickDungeon()
    {
        if (!IsInTheHalls) return;
        if (!HasMockSource) QelDungeonClient.Tick();
        if (Halls is { } halls)
        {
            var (seconds, days) = (halls.GateSecondsNow, Days(halls.days));
            parts.Write("gl_gatess", Joined(halls.open
                ? seconds < 0 ? "OPEN NOW" : $"CLOSES IN {Countdown(seconds)}"
                : seconds < 0 ? $"OPENS {days}" : $"OPENS IN {Countdown(seconds)}", days));
        }
        if (HallsRun is { } run) TickRun(run);
    }
}
