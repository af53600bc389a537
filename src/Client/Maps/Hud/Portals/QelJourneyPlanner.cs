using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>Leads a journey through a portal where no way leads on foot, and tells the player of each step.</summary>
public sealed class QelJourneyPlanner : ListeningComponent
{
    sealed record Passage(QelPortal Portal, QelPortal.Route Route, Vector3 Final);

    /// <summary>Seconds after a landing. Word of it comes a little after the body, and ends every walk that is under way.</summary>
    const float Settles = 0.25f;

    /// <summary>Without one, everything counts as within reach.</summary>
    public WalkMesh? mesh;
    /// <summary>So near the landing, the player has gone through.</summary>
    public float teleportDetectRadius = 40;
    /// <summary>After so many seconds without a step forward, the journey is forgotten.</summary>
    public float pendingTimeout = 120;
    /// <summary>How many metres of walking one coin of a fee is worth.</summary>
    public float feeMetres = 0.02f;

    Passage? pending;
    /// <summary>The walk to its portal; null once the player is there.</summary>
    Leadership? walk;
    double pendingSince;

    public static QelJourneyPlanner? Instance { get; private set; }

    /// <summary>The portal to walk to first; null when the journey needs none, or none helps.</summary>
    public Vector3? Plan(Vector3 from, Vector3 to)
    {
        pending = Reachable(from, to) ? null : BestPassage(from, to);
        if (pending is not var (portal, route, _)) return null;
        pendingSince = Clock.UnscaledTime;
        walk = Journeys.Latest;
        Say($"No walking route there. Heading to Portal: {portal.portalName} first, then {route.destName}.");
        return portal.Object.Position;
    }

    protected override void Listen(Wiring wiring)
    {
        Func<Vector3, Vector3, Vector3?> plan = Plan;
        Instance = this;
        OndaraPathFollower.LegPlanner = plan;
        OndaraPathFollower.LegArrived += OnLegArrived;
        OndaraPathFollower.NoRoute += OnNoRoute;
        wiring.AtEnd(() =>
        {
            OndaraPathFollower.LegArrived -= OnLegArrived;
            OndaraPathFollower.NoRoute -= OnNoRoute;
            if (OndaraPathFollower.LegPlanner == plan) OndaraPathFollower.LegPlanner = null;
            if (Instance == this) Instance = null;
        });
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime - pendingSince > pendingTimeout) pending = null;
        if (pending is not var (_, route, final) || QelSafeClient.Player is not { Position: var here }) return;
        // A landing across a canal is near as well.
        var isThrough = Vector3.Distance(here, route.landing) <= teleportDetectRadius && Reachable(here, route.landing);
        // Who was stopped on the way, or went elsewhere, may take the portal for another reason later.
        if (isThrough || walk is { IsOn: false }) pending = null;
        if (!isThrough) return;
        Say("Through the portal. Continuing to your destination.");
        WalkOn(final);
    }

    void WalkOn(Vector3 final) => After(Settles, () => Journeys.WalkTo(final));

    Passage? BestPassage(Vector3 from, Vector3 to)
    {
        var level = QelSafeClient.Stat(QelSafeClient.Player, "level");
        return QelPortal.All
            .Where(portal => Reachable(from, portal.Object.Position))
            .SelectMany(portal => portal.routes.Where(Helps), (portal, route) => new Passage(portal, route, to))
            .OrderBy(passage => passage.Route.IsLockedAt(level))
            .ThenBy(Cost)
            .FirstOrDefault();

        bool Helps(QelPortal.Route route) =>
            route.landing != Vector3.Zero && route.LeadsTo(Scenes.Active.Name) && Reachable(route.landing, to);

        float Cost(Passage passage) =>
            passage.Portal.DistanceTo(from) + Vector3.Distance(passage.Route.landing, to) + feeMetres * Math.Max(0, passage.Route.fee);
    }

    bool Reachable(Vector3 from, Vector3 to) => NodeAt(from) is not { } start || NodeAt(to) is not { } goal || start.Area == goal.Area;

    WalkNode? NodeAt(Vector3 point) => mesh?.Nearest(point, area: null, flat: true)?.Node;

    void OnLegArrived(OndaraPathFollower follower, Vector3 legEnd)
    {
        if (pending is not var (portal, route, _)) return;
        walk = null;
        pendingSince = Clock.UnscaledTime;
        Say($"At Portal: {portal.portalName}. Take {route.destName} to continue.");
        QelPortalWindow.Open(portal);
    }

    static void OnNoRoute(Vector3 destination, float distance) =>
        Say(Invariant($"No route to that destination ({distance:F0} m away) — not reachable on foot from here, and no portal leads there."));

    static void Say(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, text);
}
