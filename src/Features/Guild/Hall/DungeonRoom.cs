/*
 * Shows the guild's weekly dungeon, or the run that is under way in its place. Open begins a visit
 * by clearing the seats, subscribing to the dungeon client and starting two timers; Enter asks the
 * server for fresh data. Paint and Bar then choose in the same order: a current run goes to
 * DungeonRun, known halls to DungeonSeats and DungeonLaunch, and otherwise a sign tells whether
 * the server has answered. Client events repaint through the desk, while the one-second tick
 * repaints the clocks alone.
 */
using static Qel.GuildWords;

namespace Qel;

/// <summary>
/// The weekly halls of the house: when they open, and who may lead the others there; or the run that has taken their place.
/// </summary>
sealed class DungeonRoom : IGuildRoom
{
    public const string DungeonKey = "ashram";
    /// <summary>
    /// The countdowns move by the second, while the ready marks of others are asked for every three
    /// seconds.
    /// </summary>
    const float HallsTickMs = 1000, ReadyPollMs = 3000;
    static readonly string[] dayNames = ["MON", "TUE", "WED", "THU", "FRI", "SAT", "SUN"];

    readonly Element page;
    readonly NamedParts parts;
    readonly GuildDesk desk;
    readonly DungeonSeats seats;
    readonly DungeonLaunch launch;
    readonly DungeonRun run;

    public DungeonRoom(Element page, GuildDesk desk)
    {
        this.page = page;
        parts = new(page);
        this.desk = desk;
        seats = new(page, desk);
        // Launch gets the same seats object that this room paints, so it sends whoever is shown as
        // seated.
        launch = new(seats, desk);
        run = new(page, desk);
    }

    public static QelDungeonClient.Def? Halls => QelDungeonClient.DefOf(DungeonKey);

    /// <summary>A run that takes the place of the halls: their own, or any where the server has none.</summary>
    static QelDungeonClient.Run? HallsRun =>
        QelDungeonClient.CurrentRun is { Running: true } run && (run.key == DungeonKey || Halls is null) ? run : null;

    /// <summary>A source that only shows the window has no server to ask.</summary>
    static bool HasServer => QelGuildWindow.MockSource is null;

    GuildSource Src => desk.Src;

    /// <summary>A new visit begins: nobody has a seat, and the week is followed until it ends.</summary>
    public void Open(Wiring wiring)
    {
        // The room outlives a visit, so seats chosen earlier would otherwise still be taken.
        seats.Clear();
        QelDungeonClient.Changed += OnDungeon;
        QelDungeonClient.GuildReadyChanged += OnDungeon;
        QelDungeonClient.RunChanged += OnDungeonRun;
        // The client's events are static: without this, they would go on calling the room after
        // the visit, and a second Open would subscribe it twice.
        wiring.AtEnd(() =>
        {
            QelDungeonClient.Changed -= OnDungeon;
            QelDungeonClient.GuildReadyChanged -= OnDungeon;
            QelDungeonClient.RunChanged -= OnDungeonRun;
        });
        wiring.Every(page, HallsTickMs, Tick, HallsTickMs);
        wiring.Every(page, ReadyPollMs, () =>
        {
            // No request goes out while another page is shown.
            if (page.IsShown && HasServer) QelDungeonClient.RequestGuildReady(DungeonKey);
        }, ReadyPollMs);
    }

    public void Enter()
    {
        if (!HasServer) return;
        QelDungeonClient.RequestStatus();
        QelDungeonClient.RequestGuildReady(DungeonKey);
    }

    void OnDungeon()
    {
        if (page.IsShown) desk.Refresh();
    }

    /// <summary>The end of a run changes the week.</summary>
    void OnDungeonRun()
    {
        // The new week's state is asked for once the run is gone, as an attempt or a clear may
        // have changed it.
        if (QelDungeonClient.CurrentRun is null && Src.InGuild && HasServer) QelDungeonClient.RequestStatus();
        OnDungeon();
    }

    public RoomSign Paint()
    {
        // The two blocks exclude each other, and both stay hidden while neither a run nor the
        // halls are known.
        parts.Show("gl_run", HallsRun is not null);
        parts.Show("gl_halls", HallsRun is null && Halls is not null);
        // Comes before the branches, so a fresh page has its times at once and does not wait for
        // the next tick.
        PaintClocks();
        if (HallsRun is { } underWay) return run.Paint(underWay);
        if (Halls is { } halls) return PaintHalls(halls);
        // Known separates a server that has answered without these halls from one that has not
        // answered yet.
        return QelDungeonClient.Known
            ? new("NOT ON THIS SERVER",
                "The guild halls are not open on this server yet. Nothing is missing from your ashram - it is not switched on for anyone.")
            : new("ASKING THE HALLS", "Asking the server for the halls...");
    }

    RoomSign PaintHalls(QelDungeonClient.Def halls)
    {
        var tier = halls.tiers.FirstOrDefault();
        // The first tier's time counts if it is above 0, else that of the halls. Whole minutes, at
        // least 1: 2100 seconds give 35, and 30 seconds give 1.
        var minutes = Math.Max(1, (tier is { timerSec: > 0 } ? tier.timerSec : halls.timerSec) / 60);
        QelWindowGround.Paint(parts["gl_heroart"], "ashram");
        parts.Set("gl_herot", RichText.Escape(halls.name.ToUpperInvariant()));
        // Joined is given null for a missing tier or level, so that such a fact can be left out.
        parts.SetPlain("gl_heros",
            Joined("ZURORUD", tier?.name.ToUpperInvariant(), $"{minutes} MIN", halls.minLevel > 0 ? $"LEVEL {halls.minLevel}+" : null));
        parts.Set("gl_herodays", Days(halls.days));
        parts.Set("gl_heroseats", $"{halls.rosterMax} SEATS");
        parts.Show("gl_herogm", halls.bypass);
        PaintFacts(halls);
        seats.Paint(halls);
        return new(halls.open ? "THE GATES ARE OPEN" : $"THE GATES ARE SHUT{Dot}{Days(halls.days)}");
    }

    void PaintFacts(QelDungeonClient.Def halls)
    {
        parts.Set("gl_weekv", halls.cleared ? "CLEARED" : $"{halls.attempts} / {halls.attemptsMax}");
        parts.Mark("gl_weekv", "gl__factvt--jade", halls.cleared);
        parts.Show("gl_weekcheck", halls.cleared);
        parts.Set("gl_weeks", halls.cleared
            ? "The halls fall again next week."
            : $"{halls.AttemptsLeft}{(halls.AttemptsLeft == 1 ? " RUN LEFT" : " RUNS LEFT")}{Dot}A CLEAR ENDS THE WEEK");
        parts.Set("gl_gatesv", halls.open ? QelLocalize.T("OPEN", "State") : "CLOSED");
        parts.Mark("gl_gatesv", "gl__factvt--jade", halls.open);
        // The lowest rank that may launch, and those above it.
        parts.SetPlain("gl_whov", LaunchRanks(halls.launchRank).ToUpperInvariant());
        parts.Set("gl_whos",
            !halls.canLaunch ? "Not your rank."
            : halls.bypass && halls.launchRank < halls.myRank ? "You may, as a Game Master."
            : "You may.");
        parts.Mark("gl_whos", "gl__facts2--jade", halls.canLaunch);
    }

    /// <summary>From numbers between commas, with Monday as 1.</summary>
    static string Days(string days)
    {
        // Whatever is no number from 1 to 7 yields null and is dropped by OfType.
        string[] names = [.. days.Split(',').Select(DayName).OfType<string>()];
        // "5,6,7" gives FRI, SAT & SUN, and "6" gives SAT. Without a readable day it falls back to
        // WEEKENDS.
        return names.Length switch { 0 => "WEEKENDS", 1 => names[0], _ => $"{string.Join(", ", names[..^1])} & {names[^1]}" };

        static string? DayName(string day) => int.TryParse(day.Trim(), out var number) ? dayNames.ElementAtOrDefault(number - 1) : null;
    }

    /// <summary>
    /// The two largest units that matter: 90000 seconds give 1D 1H, 3700 give 1H 1M, and 59 give 0M
    /// 59S. A negative time counts as 0.
    /// </summary>
    static string Countdown(long seconds)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return left.Days > 0 ? $"{left.Days}D {left.Hours}H"
            : left.Hours > 0 ? $"{left.Hours}H {left.Minutes}M"
            : $"{left.Minutes}M {left.Seconds}S";
    }

    string LaunchRanks(int lowest)
    {
        // Higher ranks have smaller numbers, so this takes the lowest allowed rank and those above
        // it.
        var ranks = Src.Ranks.Where(rank => rank.rankLevel <= lowest)
            .Select(static rank => rank.rankName.Length > 0 ? rank.rankName : $"Rank {rank.rankLevel}");
        return string.Join(" & ", ranks) is { Length: > 0 } names ? names : "The Maharaja";
    }

    void Tick()
    {
        if (page.IsShown) PaintClocks();
    }

    /// <summary>
    /// Called by each paint and by the tick. It advances the client's clock first, then writes the
    /// times read from it.
    /// </summary>
    void PaintClocks()
    {
        if (HasServer) QelDungeonClient.Tick();
        if (Halls is { } halls)
        {
            // A negative value means that there is no time to count down to, so the text names the
            // state or the days instead.
            var seconds = halls.GateSecondsNow;
            var days = Days(halls.days);
            parts.Set("gl_gatess", Joined(halls.open
                ? seconds < 0 ? "OPEN NOW" : $"CLOSES IN {Countdown(seconds)}"
                : seconds < 0 ? $"OPENS {days}" : $"OPENS IN {Countdown(seconds)}", days));
        }
        if (HallsRun is { } underWay) run.PaintClock(underWay);
    }

    public RoomBar Bar()
    {
        var bar =
            HallsRun is { } underWay ? run.Bar(underWay)
            : Halls is { } halls ? launch.Bar(halls)
            : new(QelDungeonClient.Known ? "NOT ON THIS SERVER" : "ASKING", "", []);
        // The bars of the run and of the launch carry no title of their own, so it is added here
        // for all three cases.
        return bar with { Title = "THE HALLS" };
    }
}
