using Selvane;

namespace Qel;

/// <summary>"Walk there" and "stop", for every window and key that offers them.</summary>
public static class Journeys
{
    static readonly List<Vector3> wayAhead = [];
    static Vector3? clicked;

    /// <summary>The scene's; null where the player cannot be led.</summary>
    public static OndaraPathFollower? Follower { get => field.Live(); internal set; }

    /// <summary>
    /// Where the player was last sent, by whomever and however far he has come. Whoever leads him knows by it whether the walk is still his
    /// own, to watch and to end. Null once a walk was called off, or gave way to a chase.
    /// </summary>
    public static Vector3? SentTo { get; internal set; }

    /// <summary>Where the body is going now, which may be a portal on the way; null without a journey.</summary>
    public static Vector3? Destination =>
        Follower is { IsTravelling: true } follower ? follower.FinalDestination
        : OndaraMapSelvaneBridge.HasDestination ? OndaraMapSelvaneBridge.LastDestination
        : null;

    /// <summary>Starts a journey and pins it on the maps. False in a scene that has nothing to do either with.</summary>
    /// <inheritdoc cref="OndaraPathFollower.TravelTo" path="/param"/>
    public static bool WalkTo(Vector3 destination, float? standoff = null)
    {
        // Automatic play would turn back to the next foe.
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.CancelAutoPlayOnManualInput();
        // Whoever waits at the end becomes the target by striking first, unless there still is one.
        if (QelSafeClient.Target is SelvaneMobNode and not SelvanePlayer && QelSafeClient.Target.CheckBooleanProperty("attackable"))
            ClientAPI.ClearTarget();
        var follower = Follower;
        var bridge = Scenes.FindComponent<OndaraMapSelvaneBridge>(inactive: true);
        follower?.TravelTo(destination, standoff);
        if (destination.IsFinite) bridge?.TravelTo(destination);
        return follower is not null || bridge is not null;
    }

    /// <summary>To ground that the player has clicked. Unlike a journey, this ends when he falls, is thrown or is set down elsewhere.</summary>
    /// <param name="routed">Around obstacles, where the scene knows its ways.</param>
    internal static void WalkToClick(Vector3 point, bool routed)
    {
        if (routed && Follower is { Object.ActiveInTree: true } follower) follower.TravelTo(point);
        else
        {
            Follower?.Cancel();
            WalkStraightTo(point);
        }
        clicked = point;
    }

    internal static void ForgetClick()
    {
        if (clicked is not null && SentTo == clicked) Stop();
        clicked = null;
    }

    /// <summary>Over whatever stands there.</summary>
    internal static void WalkStraightTo(Vector3 point)
    {
        SentTo = point;
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathMoveTo(point);
    }

    public static void Stop()
    {
        SentTo = null;
        Follower?.Stop();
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
