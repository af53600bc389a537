/*
 * Works out one Foot, made of a state, a line of text and a button, from the match phase, the
 * queues and the chosen arena, and paints it. Paint asks MatchFoot, QueueFoot and EntryFoot in
 * that order; the first two return null to pass the question on, and the last one always answers.
 * The class keeps no state of its own between paints, and a press is handed to the caller's
 * action.
 */
using Selvane;
using static Qel.ArenaFacts;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>The player's standing with the chosen arena, and the one button that goes with it.</summary>
sealed class ArenaFoot
{
    /// <summary>
    /// Paint compares against these verbs to choose its styles, so they mark the kind of foot as
    /// well as label the button.
    /// </summary>
    const string Queue = "QUEUE", LeaveQueue = "LEAVE QUEUE", Score = "SCORE";
    const string Asked = "Asked the server; the list refreshes when it answers.";

    /// <summary>
    /// The defaults describe a button that can be pressed to queue; a foot names only what differs.
    /// </summary>
    sealed record Foot(string State, string Line, string Verb = Queue, bool IsEnabled = true);

    readonly NamedParts parts;
    readonly SelvaneSource source;
    readonly ArenaQueues queues;

    /// <param name="go">The button was pressed.</param>
    public ArenaFoot(Wiring wiring, Element page, SelvaneSource source, ArenaQueues queues, Action go)
    {
        parts = new(page);
        this.source = source;
        this.queues = queues;
        wiring.Click(parts["ar_go"], go);
    }

    public void Paint(ArenaEntry? chosen)
    {
        // The order is the priority: a running match hides queue news, and queue news hides the
        // entry rules. With no arena chosen not even the match is shown.
        var foot = chosen is { } arena
            ? MatchFoot() ?? QueueFoot(arena) ?? EntryFoot(arena)
            : new("NO ARENA", "Pick an arena in the rail once the list arrives.", IsEnabled: false);
        parts.Set("ar_qstate", foot.State);
        parts.Mark("ar_qstate", "ar__qstate--found", foot.Verb == Score);
        // Lit only for a place in the queue that can be left. While leaving, the verb is the same
        // but the button is disabled, so the mark goes out.
        parts.Mark("ar_qstate", "ar__qstate--live", foot is { Verb: LeaveQueue, IsEnabled: true });
        // Trouble replaces only the explanatory line; the state and the button still come from the
        // foot. It is set as plain text, unlike the foot's own line.
        if (queues.Trouble.Length > 0) parts.SetPlain("ar_qsub", queues.Trouble);
        else parts.Set("ar_qsub", foot.Line);
        parts.Set("ar_go_t", foot.Verb);
        parts.Mark("ar_go", "vt__b--stop", foot.Verb == LeaveQueue);
        parts.Mark("ar_go", "vt__b--go", foot.Verb != LeaveQueue);
        parts["ar_go"].Enabled = foot.IsEnabled;
    }

    Foot? MatchFoot() => source.MatchPhase switch
    {
        Phase.Setup => new("MATCH FOUND", "Sides are drawn.", Score),
        Phase.Countdown => new(Facts("MATCH FOUND", source.PhaseClock), "The arena is setting up. The board opens on the bell, or now.", Score),
        Phase.Live => new($"MATCH LIVE  -  {source.PhaseClock} LEFT", "The board follows the fight.", Score),
        Phase.Ended => new("MATCH OVER", "The bell has rung. The board holds the result.", Score),
        _ => null,
    };

    Foot? QueueFoot(ArenaEntry arena)
    {
        // An unanswered request comes before what the source says about the queue, and the button
        // stays disabled until the request is gone.
        if (queues.RequestFor(arena) is { } request)
            return request.IsLeaving ? new("LEAVING...", Asked, LeaveQueue, IsEnabled: false) : new("QUEUEING...", Asked, IsEnabled: false);
        if (source.Queued(arena))
        {
            // Tells the player where the clock started, since the wait is measured on this client.
            var counted = queues.IsFromTap(arena)
                ? "Counted on this client from your tap"
                : "Counted on this client from when it saw you queued";
            return new(Facts("IN QUEUE", queues.QueueClock(arena)),
                counted + " - the server sends no queue clock and no players-found count. Leaving the queue costs nothing.", LeaveQueue);
        }
        if (queues.QueuedOther(arena) is not { } other) return null;
        // Clipped before it is escaped, so that the cut cannot fall inside an escape.
        var name = RichText.Escape(other.Title.Clipped());
        var clock = queues.QueueClock(other);
        return new("READY", $"You are already in the {name} queue - {clock}. Leave it first; one queue at a time.", IsEnabled: false);
    }

    Foot EntryFoot(ArenaEntry arena)
    {
        // Doors are checked before level, so a player outside the band of a closed arena reads
        // about the doors first.
        if (!source.DoorsOpen(arena)) return new("CLOSED", $"Doors {arena.Doors}. The server refuses the queue outside them.", IsEnabled: false);
        if (!arena.InBand(source.Level))
            return new("READY", $"{arena.Band(upper: false)} only. You are {QelLevel.Word(source.Level)}.", IsEnabled: false);
        // An arena with no team sizes counts as one per side. With sizes 3 and 3 and a party size
        // of 0, the line ends at "fills your side."
        return new("READY", arena.Side < 2
            ? "One per side. The server draws the match."
            : "Queue alone and the arena fills your side" + (source.PartySize > 0 ? ", or bring your party." : "."));
    }
}
