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

    static SelvaneUniversalInput? Input => ClientAPI.GetInputController() as SelvaneUniversalInput;

    /// <summary>Starts a journey and pins it on the maps, or says why not. False in a scene that has nothing to do either with.</summary>
    /// <inheritdoc cref="OndaraPathFollower.TravelTo" path="/param"/>
    public static bool WalkTo(Vector3 destination, float? standoff = null)
    {
        var bridge = Scenes.FindComponent<OndaraMapSelvaneBridge>(inactive: true);
        if (Follower is null && bridge is null) return false;
        if (Walk(Leader.Journey, destination, standoff)) bridge?.TravelTo(destination);
        return true;
    }

    /// <summary>To ground that the player has clicked, or to a drop.</summary>
    /// <param name="routed">Around obstacles, where the scene knows its ways.</param>
    internal static void WalkToClick(Vector3 point, bool routed) =>
        Walk(Leader.Click, point, standoff: 0, routed && Follower is { Object.ActiveInTree: true });

    /// <summary>
    /// Around obstacles, where the scene knows its ways and the server leads people along them. Else a click and an errand go straight; a journey does
    /// not begin, and the answer is false.
    /// </summary>
    /// <inheritdoc cref="OndaraPathFollower.TravelTo" path="/param"/>
    internal static bool Walk(Leader leader, Vector3 destination, float? standoff, bool routed = true)
    {
        if (!destination.IsFinite) return false;
        if (leader == Leader.Journey && !QelTuning.PathOn)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Auto-walking is switched off right now.");
            return false;
        }
        var lead = Take(leader);
        // Not sooner: who ends a fight names the foe to the server by the selection.
        if (leader == Leader.Journey) LetGoOfFoe();
        if (routed && QelTuning.PathOn && Follower is { } follower) follower.TravelTo(destination, standoff, lead);
        else
        {
            Follower?.Cancel();
            Input?.AutoPathMoveTo(destination, lead);
        }
        return true;
    }

    /// <summary>Ends whatever walks the player somewhere.</summary>
    public static void Stop() => Feet.Meet(Happening.Halts);

    static Leadership Take(Leader leader)
    {
        var runs = Input is { AutoPathActive: true, AutoPathArrived: false };
        var lead = Latest = Feet.Take(leader, static _ => { });
        if (runs) Input!.HandOver(lead);
        return lead;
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
