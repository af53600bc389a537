/*
 * Covers the launch of the halls and the run that follows. DungeonBar describes the current state
 * and takes its verbs from RunVerbs during a run, or from HallVerbs before one. HallVerbs offers
 * READY and, to those who may see it, the launch, for which LaunchObjection gives the reason
 * against it or null. PaintRun draws the name, progress and seats of a run, while TickRun
 * refreshes the clock and phase. The seats list is shared with the rest of the window and decides
 * who is sent in.
 */
using System.Globalization;

namespace Qel;

// Opening the halls, and the run while it lasts.
public sealed partial class QelGuildWindow
{
    const float LastSeconds = 120;

    KeyedList<long, QelDungeonClient.Seat> runSeats = null!;

    /// <summary>A run that takes the place of the halls: their own, or any where the server has none.</summary>
    static QelDungeonClient.Run? HallsRun =>
        QelDungeonClient.CurrentRun is { Running: true } run && (run.key == DungeonKey || Halls is null) ? run : null;

    /// <summary>
    /// Must run before PaintRun, which fills this list. Seats are keyed by oid, so a plate belongs
    /// to its player and not to a position.
    /// </summary>
    void BuildRun() => runSeats = new(parts["gl_runseats"], "guild/runner", static seat => seat.oid, static (pip, seat) =>
    {
        pip.Need<Label>("name").Plain = Joined(seat.name, seat.here ? null : "AWAY");
        pip.Classes.Set("gl__runner--on", seat.here);
    }) { SelectedClass = null };

    void PaintRun(QelDungeonClient.Run run)
    {
        RStat($"THE HALLS ARE OPEN{Dot}{(run.phase == "BOSS" ? "THE BOSS" : "THE FORCES")}");
        parts.Write("gl_runname", RichText.Escape(run.name.ToUpperInvariant()));
        parts["gl_runfill"].FillTo(run.killed, run.total);
        runSeats.Show(run.seats);
    }

    void TickRun(QelDungeonClient.Run run)
    {
        var boss = run.bossName.ToUpperInvariant();
        parts.Write("gl_runclock", ClockText.Minutes(run.SecondsLeftNow));
        // The warning starts strictly below the limit: 120 seconds left is still plain, 119 is
        // marked.
        parts.Mark("gl_runclock", "gl__runclock--warn", run.SecondsLeftNow < LastSeconds);
        // Before the boss phase this shows the kill count and, if a boss with a name will follow,
        // who comes next. In the boss phase a nameless boss gets the general wording from
        // BossState.
        parts.WritePlain("gl_runphase",
            run.phase != "BOSS" ? Joined("THE FORCES", $"{run.killed} OF {run.total}", run.hasBoss && boss.Length > 0 ? $"THEN {boss}" : null)
            : boss.Length == 0 ? BossState(run)
            : Joined(boss, run.bossDead ? "SLAIN" : "RISES"));
        // A negative graceLeft means no grace to show; zero is still written out.
        parts.Write("gl_runforces",
            Joined($"{run.killed} / {run.total} FORCES SLAIN", run.graceLeft >= 0 ? $"GRACE {ClockText.Minutes(run.graceLeft)}" : null));
    }

    static string BossState(QelDungeonClient.Run run) => run.bossDead ? "THE BOSS IS SLAIN" : "THE BOSS RISES";

    Bar DungeonBar()
    {
        const string Title = "THE HALLS";
        if (HallsRun is { } run)
        {
            return new(Title, run.phase == "BOSS" ? BossState(run) : $"{run.killed} OF {run.total} FORCES",
                "The halls hold the house until they are cleared or sealed.", RunVerbs());
        }
        if (Halls is not { } halls) return new(Title, QelDungeonClient.Known ? "NOT ON THIS SERVER" : "ASKING", "", []);
        // The last refusal counts just while "enter" is the latest verb and it failed. It goes
        // ahead of the other hints and turns the status "bad", so the player sees why the halls
        // did not open.
        var refusal = QelDungeonClient.LastVerb == "enter" && !QelDungeonClient.LastOk
            ? QelDungeonClient.ReasonText(QelDungeonClient.LastReason, QelDungeonClient.LastNames)
            : "";
        return new(Title, HallsStatus(halls),
            refusal.Length > 0 ? refusal
            : QelDungeonClient.EnterPending ? "Opening the halls..."
            : halls.canLaunch ? "Seat the house, wait for READY, then launch."
            : IsReady(Src.PlayerOid) ? "You are READY. The launcher opens the halls."
            : "Press READY when you are seated.",
            HallVerbs(halls), refusal.Length > 0 ? "bad" : "");
    }

    IEnumerable<Verb> RunVerbs()
    {
        yield return new("RETURN TO THE HALLS", QelDungeonClient.Rejoin, Look: Verb.Bright);
        if (Halls is { bypass: true }) yield return new($"GM{Dot}SLAY ALL", AskSlay);
    }

    /// <summary>A game master of too low a rank tries the halls out, and no attempt is spent.</summary>
    static bool IsTest(QelDungeonClient.Def halls) => halls.bypass && halls.launchRank < halls.myRank;

    /// <summary>
    /// Chooses the label by the first case that holds, so closed gates hide the number of runs
    /// left. Whether a launch may go ahead is settled in LaunchObjection, not here.
    /// </summary>
    string HallsStatus(QelDungeonClient.Def halls) =>
        IsTest(halls) ? $"TEST RUN{Dot}GM"
        : halls.locked ? "UNDER GM TESTING"
        : halls.cleared ? "CLEARED THIS WEEK"
        : !halls.open ? "GATES CLOSED"
        : halls.AttemptsLeft < 1 ? "NO RUNS LEFT"
        : $"{seats.Count} OF {halls.rosterMax} SEATED";

    IEnumerable<Verb> HallVerbs(QelDungeonClient.Def halls)
    {
        var ready = IsReady(Src.PlayerOid);
        // The callback sends the opposite of the state painted here, so the button works as a
        // switch.
        yield return new(ready ? $"READY{Dot}ON" : "READY", () => GetReady(!ready),
            QelDungeonClient.EnterPending ? "OPENING" : null, ready ? Verb.Bright : "");
        if (halls.canLaunch || halls.bypass)
            yield return new(IsTest(halls) ? $"TEST RUN{Dot}GM" : "LAUNCH", () => AskLaunch(halls), LaunchObjection(halls), Verb.Bright);
    }

    void GetReady(bool ready)
    {
        QelDungeonClient.SetReady(ready);
        PaintSoon();
    }

    string? LaunchObjection(QelDungeonClient.Def halls)
    {
        // At least one seat is needed even when minRoster is 0. With a minimum of 5, three seated
        // players give "3 OF 5 SEATED"; a count above rosterMax is refused as well.
        var least = Math.Max(1, halls.minRoster);
        var few = seats.Count >= least && seats.Count <= halls.rosterMax ? null : $"{seats.Count} OF {least} SEATED";
        if (QelDungeonClient.EnterPending) return "OPENING...";
        if (!halls.canLaunch) return "NOT YOUR RANK";
        var isBusy = QelDungeonClient.CurrentRun is not null ? Sending : null;
        // A bypass skips the lock, the gates, the week's limits and the wait for READY. It still
        // needs a fitting number of seats and no current run, and the rank test above comes first.
        if (halls.bypass) return few ?? isBusy;
        return halls.locked ? "UNDER GM TESTING"
            : !halls.open ? "GATES CLOSED"
            : halls.cleared ? "CLEARED THIS WEEK"
            : halls.AttemptsLeft < 1 ? "NO RUNS LEFT"
            : few ?? Waiting() ?? isBusy;
    }

    /// <summary>For whom the launch waits; null when all who have a seat are ready.</summary>
    string? Waiting() => seats.FindAll(static oid => !IsReady(oid)) switch
    {
        [] => null,
        [var oid] => $"WAITING FOR {RichText.Escape(NameOf(oid).ToUpperInvariant().Clipped(16))}",
        var many => $"WAITING FOR {many.Count} MEMBERS",
    };

    /// <summary>
    /// A member who is unknown or has an empty name appears as the bare oid, so the waiting text
    /// still points at somebody.
    /// </summary>
    static string NameOf(long oid) => Src.Member(oid)?.name is { Length: > 0 } name ? name : oid.ToString(CultureInfo.InvariantCulture);

    void AskLaunch(QelDungeonClient.Def halls) => Ask("OPEN THE HALLS", $"Seating {seats.Count}. " + (IsTest(halls)
        ? "A Game Master's test run: no attempt is spent."
        : $"One of the week's {halls.attemptsMax} runs is spent the moment the halls open; a clear ends the week."), "LAUNCH", _ =>
    {
        // The seats are read when this callback runs, whereas the number in the question was fixed
        // when it was asked.
        QelDungeonClient.EnterGuild(DungeonKey, 0, seats);
        PaintSoon();
    });

    void AskSlay() => Ask("SLAY ALL", "Every living force in the halls is despawned and counted. "
        + "A Game Master's test - no loot, no EXP, the run still clears.", "SLAY", static _ => QelDungeonClient.Slay());
}
