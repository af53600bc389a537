using Selvane;

namespace Qel;

/// <summary>"Walk there" and "stop", for every window and key that offers them.</summary>
public static class Journeys
{
    static readonly List<Vector3> wayAhead = [];

    /// <summary>The scene's; null where the player cannot be led.</summary>
    public static OndaraPathFollower? Follower { get => field.Live(); internal set; }

    /// <summary>The latest walk that began here. Whoever began it knows by it whether the player is still on it, and may end it.</summary>
    public static Leadership? Latest { get; private set; }

    /// <summary>Where the body is going now, which may be a portal on the way; null without a journey.</summary>
    public static Vector3? Destination =>
        Follower is { IsTravelling: true } follower ? follower.FinalDestination
        : OndaraMapSelvaneBridge.HasDestination ? OndaraMapSelvaneBridge.LastDestination
        : null;

    /// <summary>Starts a journey and pins it on the maps. False in a scene that has nothing to do either with.</summary>
    /// <inheritdoc cref="OndaraPathFollower.TravelTo" path="/param"/>
    public static bool WalkTo(Vector3 destination, float? standoff = null)
    {
        var bridge = Scenes.FindComponent<OndaraMapSelvaneBridge>(inactive: true);
        if (Follower is null && bridge is null) return false;
        Walk(Leader.Journey, destination, standoff);
        if (destination.IsFinite) bridge?.TravelTo(destination);
        return true;
    }

    /// <summary>To ground that the player has clicked, or to a drop.</summary>
    /// <param name="routed">Around obstacles, where the scene knows its ways.</param>
    internal static void WalkToClick(Vector3 point, bool routed)
    {
        if (routed && Follower is { Object.ActiveInTree: true }) Walk(Leader.Click, point, standoff: 0);
        else
        {
            Take(Leader.Click);
            Follower?.Cancel();
            (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathMoveTo(point);
        }
    }

    /// <summary>Around obstacles, where the scene knows its ways.</summary>
    /// <inheritdoc cref="OndaraPathFollower.TravelTo" path="/param"/>
    internal static void Walk(Leader leader, Vector3 destination, float? standoff)
    {
        // Where the server leads nobody, the walk that is under way goes on.
        if (Follower is null || QelTuning.PathOn && destination.IsFinite) Take(leader);
        // Not sooner: who ends a fight names the foe to the server by the selection.
        if (leader == Leader.Journey) LetGoOfFoe();
        if (Follower is { } follower) follower.TravelTo(destination, standoff);
        else (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathMoveTo(destination);
    }

    /// <summary>Ends whatever walks the player somewhere.</summary>
    public static void Stop() => Feet.Meet(Happening.Halts);

    /// <summary>The follower has arrived, or has given up. An errand has yet to do its deed.</summary>
    internal static void WalkIsOver()
    {
        if (Latest is { Leader: Leader.Click or Leader.Journey }) Feet.Leave(Latest);
    }

    static void Take(Leader leader) => Latest = Feet.Take(leader, static ending =>
    {
        // The next walk begins from a run.
        if (ending.Next is not (Leader.Click or Leader.Errand or Leader.Journey)) Halt();
    });

    static void Halt()
    {
        Follower?.Stop();
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathCancel();
    }

    /// <summary>Clears a foe as target, so that whoever waits at the end can become it by striking first.</summary>
    static void LetGoOfFoe()
    {
        if (QelSafeClient.Target is SelvaneMobNode and not SelvanePlayer && QelSafeClient.Target.CheckBooleanProperty("attackable"))
            ClientAPI.ClearTarget();
    }

    /// <summary>Points at an even distance along the way ahead, and its end as the last.</summary>
    public static void BeadsAhead(Vector3 player, float gap, List<Vector3> beads)
    {
        beads.Clear();
        WayAhead(player, wayAhead);
        var next = 0f;
        for (var i = 1; i < wayAhead.Count; i++)
        {
            var leg = (wayAhead[i] - wayAhead[i - 1]).Flat;
            for (; next < leg.Length; next += gap) beads.Add(wayAhead[i - 1] + leg.Normalised * next);
            next -= leg.Length;
        }
        if (wayAhead.Count > 0) beads.Add(wayAhead[^1]);
    }

    /// <summary>From the player over the waypoints that are left to the destination; empty without a journey.</summary>
    public static void WayAhead(Vector3 player, List<Vector3> way)
    {
        const float SamePlace = 1;
        way.Clear();
        if (Follower is not { IsTravelling: true } follower) return;
        way.Add(player);
        for (var i = follower.Cursor; i < follower.CurrentPath.Count; i++) way.Add(follower.CurrentPath[i]);
        if (Vector3.Distance(way[^1], follower.FinalDestination) > SamePlace) way.Add(follower.FinalDestination);
    }
}
