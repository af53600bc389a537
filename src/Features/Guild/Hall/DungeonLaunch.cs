/*
 * Builds the bar below the guild halls: its status, its advice, and the buttons to get ready and
 * to launch. DungeonSeats says who is seated and for whom the launch waits, QelDungeonClient holds
 * the player's ready mark and the running request, and GuildDesk asks for confirmation. Status and
 * LaunchObjection judge the same gates separately, so a new condition belongs in both.
 */
using static Qel.GuildWords;

namespace Qel;

/// <summary>Opening the halls: who may, and what is still missing.</summary>
sealed class DungeonLaunch(DungeonSeats seats, GuildDesk desk)
{
    /// <summary>The halls of the house have one path only.</summary>
    const int Path = 0;

    public RoomBar Bar(QelDungeonClient.Def halls)
    {
        // A refusal of the last opening outranks the other advice and turns the bar to its bad
        // tone.
        var refusal = QelDungeonClient.RefusalOf(DungeonRoom.DungeonKey, Path);
        return new(Status(halls),
            refusal.Length > 0 ? refusal
            : QelDungeonClient.IsOpening(DungeonRoom.DungeonKey) ? "Opening the halls..."
            : halls.canLaunch ? "Seat the house, wait for READY, then launch."
            : QelDungeonClient.MyReady ? "You are READY. The launcher opens the halls."
            : "Press READY when you are seated.",
            HallVerbs(halls)) { Tone = refusal.Length > 0 ? "bad" : "" };
    }

    /// <summary>A game master of too low a rank tries the halls out, and no attempt is spent.</summary>
    static bool IsTest(QelDungeonClient.Def halls) => halls.bypass && halls.launchRank < halls.myRank;

    /// <summary>
    /// The first match wins, so a test run is named before a lock or a spent week that does not
    /// stop it.
    /// </summary>
    string Status(QelDungeonClient.Def halls) =>
        IsTest(halls) ? $"TEST RUN{Dot}GM"
        : halls.locked ? "UNDER GM TESTING"
        : halls.cleared ? "CLEARED THIS WEEK"
        : !halls.open ? "GATES CLOSED"
        : halls.AttemptsLeft < 1 ? "NO RUNS LEFT"
        : $"{seats.Taken.Count} OF {halls.rosterMax} SEATED";

    IEnumerable<Verb> HallVerbs(QelDungeonClient.Def halls)
    {
        var ready = QelDungeonClient.MyReady;
        // Sends the opposite of the mark as it was when the button was built, so the bar has to be
        // painted again after a press.
        yield return new(ready ? $"READY{Dot}ON" : "READY", () => GetReady(!ready),
            QelDungeonClient.EnterPending ? "OPENING" : null, ready ? Verb.Bright : "");
        if (halls.canLaunch || halls.bypass)
            yield return new(IsTest(halls) ? $"TEST RUN{Dot}GM" : "LAUNCH", () => AskLaunch(halls), LaunchObjection(halls), Verb.Bright);
    }

    void GetReady(bool ready)
    {
        QelDungeonClient.SetReady(ready);
        desk.PaintSoon();
    }

    /// <summary>
    /// Why the launch button is off, or null when it may be pressed.
    /// </summary>
    string? LaunchObjection(QelDungeonClient.Def halls)
    {
        // At least one seat must be taken, even where the server names no minimum. With a minimum
        // of 5 and 3 seated, the button reads 3 OF 5 SEATED.
        var least = Math.Max(1, halls.minRoster);
        var few = seats.Taken.Count >= least && seats.Taken.Count <= halls.rosterMax ? null : $"{seats.Taken.Count} OF {least} SEATED";
        if (QelDungeonClient.EnterPending) return "OPENING...";
        if (!halls.canLaunch) return "NOT YOUR RANK";
        var isBusy = QelDungeonClient.CurrentRun is not null ? GuildDesk.Sending : null;
        // A game master skips the lock, the gates, the week and the wait for READY, but still
        // needs enough seats and no current run.
        if (halls.bypass) return few ?? isBusy;
        return halls.locked ? "UNDER GM TESTING"
            : !halls.open ? "GATES CLOSED"
            : halls.cleared ? "CLEARED THIS WEEK"
            : halls.AttemptsLeft < 1 ? "NO RUNS LEFT"
            : few ?? seats.Waiting() ?? isBusy;
    }

    void AskLaunch(QelDungeonClient.Def halls) => desk.Ask("OPEN THE HALLS", $"Seating {seats.Taken.Count}. " + (IsTest(halls)
        ? "A Game Master's test run: no attempt is spent."
        : $"One of the week's {halls.attemptsMax} runs is spent the moment the halls open; a clear ends the week."), "LAUNCH", _ =>
    {
        // The seats are read at the confirmation, not when the question was put.
        QelDungeonClient.EnterGuild(DungeonRoom.DungeonKey, Path, seats.Taken);
        desk.PaintSoon();
    });
}
