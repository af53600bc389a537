/*
 * Shows a dungeon run in progress: forces slain, boss, time left and who is inside. DungeonRoom
 * calls Paint when the run's data changes, PaintClock at each tick as well, and Bar for the
 * buttons. Nothing of the run is stored here; it is handed in at every call.
 */
using static Qel.GuildWords;

namespace Qel;

/// <summary>The run in the halls, while it lasts.</summary>
sealed class DungeonRun
{
    /// <summary>
    /// Below this many seconds the clock takes its warning look.
    /// </summary>
    const float LastSeconds = 120;

    readonly NamedParts parts;
    readonly GuildDesk desk;
    readonly KeyedList<long, QelDungeonClient.Seat> runSeats;

    public DungeonRun(Element page, GuildDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        // Seats are keyed by the member's oid, and somebody who has left the halls stays in the
        // list, marked AWAY.
        runSeats = new(parts["gl_runseats"], "guild/runner", static seat => seat.oid, static (pip, seat) =>
        {
            pip.Need<Label>("name").Plain = Joined(seat.name, seat.here ? null : "AWAY");
            pip.Classes.Set("gl__runner--on", seat.here);
        }) { SelectedClass = null };
    }

    public RoomSign Paint(QelDungeonClient.Run run)
    {
        parts.Set("gl_runname", RichText.Escape(run.name.ToUpperInvariant()));
        parts["gl_runfill"].FillTo(run.killed, run.total);
        runSeats.Show(run.seats);
        return new($"THE HALLS ARE OPEN{Dot}{(run.phase == "BOSS" ? "THE BOSS" : "THE FORCES")}");
    }

    /// <summary>Shows the time that is left, which then goes on by itself.</summary>
    public void PaintClock(QelDungeonClient.Run run)
    {
        var boss = run.bossName.ToUpperInvariant();
        parts.Set("gl_runclock", ClockText.Minutes(run.SecondsLeftNow));
        parts.Mark("gl_runclock", "gl__runclock--warn", run.SecondsLeftNow < LastSeconds);
        // Before the boss phase the forces are counted, and the boss is announced if it has a
        // name. In that phase a nameless boss gets the general sentence of BossState.
        parts.SetPlain("gl_runphase",
            run.phase != "BOSS" ? Joined("THE FORCES", $"{run.killed} OF {run.total}", run.hasBoss && boss.Length > 0 ? $"THEN {boss}" : null)
            : boss.Length == 0 ? BossState(run)
            : Joined(boss, run.bossDead ? "SLAIN" : "RISES"));
        // A negative graceLeft means that no grace is running, so the line ends after the forces.
        parts.Set("gl_runforces",
            Joined($"{run.killed} / {run.total} FORCES SLAIN", run.graceLeft >= 0 ? $"GRACE {ClockText.Minutes(run.graceLeft)}" : null));
    }

    static string BossState(QelDungeonClient.Run run) => run.bossDead ? "THE BOSS IS SLAIN" : "THE BOSS RISES";

    public RoomBar Bar(QelDungeonClient.Run run) => new(
        run.phase == "BOSS" ? BossState(run) : $"{run.killed} OF {run.total} FORCES",
        "The halls hold the house until they are cleared or sealed.", RunVerbs());

    IEnumerable<Verb> RunVerbs()
    {
        yield return new("RETURN TO THE HALLS", QelDungeonClient.Rejoin, Look: Verb.Bright);
        // Read from the halls, not from the run: where the server has no halls, this button is
        // missing.
        if (DungeonRoom.Halls is { bypass: true }) yield return new($"GM{Dot}SLAY ALL", AskSlay);
    }

    void AskSlay() => desk.Ask("SLAY ALL", "Every living force in the halls is despawned and counted. "
        + "A Game Master's test - no loot, no EXP, the run still clears.", "SLAY", static _ => QelDungeonClient.Slay());
}
