/*
 * Shows the weekly guild halls with their gates, attempts, seats and launch ranks, or the run in
 * progress in their place. FollowHalls subscribes to the dungeon client's events and starts two
 * timers, one for the clocks and one for the ready list. The events lead to a repaint through
 * PaintDungeon, which picks between run, halls and an explanation, while TickDungeon rewrites the
 * texts that change with time. With a mock source, nothing here asks the server.
 */
namespace Qel;

// The weekly halls of the house: when they open, and who may lead the others there.
public sealed partial class QelGuildWindow
{
    const string DungeonKey = "ashram";
    const float HallsTickMs = 1000, ReadyPollMs = 3000;
    static readonly string[] dayNames = ["MON", "TUE", "WED", "THU", "FRI", "SAT", "SUN"];

    static QelDungeonClient.Def? Halls => QelDungeonClient.DefOf(DungeonKey);

    /// <summary>The player's own word counts at once, before the server has passed it on.</summary>
    static bool IsReady(long oid) => oid == Src.PlayerOid ? QelDungeonClient.MyReady : QelDungeonClient.GuildReady.Contains(oid);

    void FollowHalls(Wiring wiring)
    {
        QelDungeonClient.Changed += OnDungeon;
        QelDungeonClient.GuildReadyChanged += OnDungeon;
        QelDungeonClient.RunChanged += OnDungeonRun;
        // The events are static, so handlers left on them would keep this window alive and
        // reacting after its end.
        wiring.AtEnd(() =>
        {
            QelDungeonClient.Changed -= OnDungeon;
            QelDungeonClient.GuildReadyChanged -= OnDungeon;
            QelDungeonClient.RunChanged -= OnDungeonRun;
        });
        wiring.Every(Root, HallsTickMs, TickDungeon, HallsTickMs);
        wiring.Every(Root, ReadyPollMs, () =>
        {
            // Tested at each poll rather than when the timer starts, because the player may change
            // rooms or leave the guild in between.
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
        if (IsInTheHalls) PaintWhenFree(PaintSoon);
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
        // Fills the clocks at once; otherwise they would stay stale until the next one-second
        // tick.
        TickDungeon();
    }

    void PaintHalls(QelDungeonClient.Def halls)
    {
        RStat(halls.open ? "THE GATES ARE OPEN" : $"THE GATES ARE SHUT{Dot}{Days(halls.days)}");
        var tier = halls.tiers.FirstOrDefault();
        // The first tier's timer wins if it is positive, otherwise the halls' own is used. The
        // division drops odd seconds and the result is at least 1: 1800 seconds give 30, 90 give
        // 1, and 0 also gives 1.
        var minutes = Math.Max(1, (tier is { timerSec: > 0 } ? tier.timerSec : halls.timerSec) / 60);
        QelWindowGround.Paint(parts["gl_heroart"], "ashram");
        parts.Write("gl_herot", RichText.Escape(halls.name.ToUpperInvariant()));
        parts.WritePlain("gl_heros",
            Joined("ZURORUD", tier?.name.ToUpperInvariant(), $"{minutes} MIN", halls.minLevel > 0 ? $"LEVEL {halls.minLevel}+" : null));
        parts.Write("gl_herodays", Days(halls.days));
        parts.Write("gl_heroseats", $"{halls.rosterMax} SEATS");
        parts.Show("gl_herogm", halls.bypass);
        PaintFacts(halls);

        PaintSeats(halls);
        PaintComrades(halls);
    }

    void PaintFacts(QelDungeonClient.Def halls)
    {
        parts.Write("gl_weekv", halls.cleared ? "CLEARED" : $"{halls.attempts} / {halls.attemptsMax}");
        parts.Mark("gl_weekv", "gl__factvt--jade", halls.cleared);
        parts.Show("gl_weekcheck", halls.cleared);
        parts.Write("gl_weeks", halls.cleared
            ? "The halls fall again next week."
            : $"{halls.AttemptsLeft}{(halls.AttemptsLeft == 1 ? " RUN LEFT" : " RUNS LEFT")}{Dot}A CLEAR ENDS THE WEEK");
        parts.Write("gl_gatesv", halls.open ? QelLocalize.T("OPEN", "State") : "CLOSED");
        parts.Mark("gl_gatesv", "gl__factvt--jade", halls.open);
        parts.WritePlain("gl_whov", LaunchRanks(halls.launchRank).ToUpperInvariant());
        // A smaller rank number stands higher. With launchRank 2 and myRank 4 the player's rank is
        // too low, so the permission comes from the bypass and the text says so.
        parts.Write("gl_whos",
            !halls.canLaunch ? "Not your rank."
            : halls.bypass && halls.launchRank < halls.myRank ? "You may, as a Game Master."
            : "You may.");
        parts.Mark("gl_whos", "gl__facts2--jade", halls.canLaunch);
    }

    /// <summary>From numbers between commas, with Monday as 1.</summary>
    static string Days(string days)
    {
        // Entries that are no number, or lie outside 1 to 7, drop out. "6,7" gives "SAT & SUN",
        // "1,3,5" gives "MON, WED & FRI", and a list without a valid day falls back to "WEEKENDS".
        string[] names = [.. days.Split(',').Select(DayName).OfType<string>()];
        return names.Length switch { 0 => "WEEKENDS", 1 => names[0], _ => $"{string.Join(", ", names[..^1])} & {names[^1]}" };

        static string? DayName(string day) => int.TryParse(day.Trim(), out var number) ? dayNames.ElementAtOrDefault(number - 1) : null;
    }

    static string Countdown(long seconds)
    {
        // Shows the two units that matter most: 90061 seconds give "1D 1H", 3725 give "1H 2M", and
        // 59 give "0M 59S". Negative input counts as zero.
        var left = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return left.Days > 0 ? $"{left.Days}D {left.Hours}H"
            : left.Hours > 0 ? $"{left.Hours}H {left.Minutes}M"
            : $"{left.Minutes}M {left.Seconds}S";
    }

    static string LaunchRanks(int lowest)
    {
        // The limit is inclusive: with lowest 2, the ranks 1 and 2 are joined by " & ". An unnamed
        // rank shows its number, and when no rank matches the fallback title stands in.
        var ranks = Src.Ranks.Where(rank => rank.rankLevel <= lowest)
            .Select(static rank => rank.rankName.Length > 0 ? rank.rankName : $"Rank {rank.rankLevel}");
        return string.Join(" & ", ranks) is { Length: > 0 } names ? names : "The Maharaja";
    }

    void TickDungeon()
    {
        if (!IsInTheHalls) return;
        if (!HasMockSource) QelDungeonClient.Tick();
        if (Halls is { } halls)
        {
            // A negative value means there is no countdown to show, so the text falls back to
            // "OPEN NOW" or the opening days. Zero still counts down, as "0M 0S".
            var seconds = halls.GateSecondsNow;
            var days = Days(halls.days);
            parts.Write("gl_gatess", Joined(halls.open
                ? seconds < 0 ? "OPEN NOW" : $"CLOSES IN {Countdown(seconds)}"
                : seconds < 0 ? $"OPENS {days}" : $"OPENS IN {Countdown(seconds)}", days));
        }
        if (HallsRun is { } run) TickRun(run);
    }
}
