/*
 * Works as a small state machine that TickAuto moves on by one step a call. autoTarget holds the
 * chosen vein, nextAuto the earliest time for the next step, and autoWalkStart tells whether a
 * walk is under way. Search picks the vein, Approach watches the walk and Arrive hands over to
 * BeginLocal, after which the session's handlers plan the next search. SetAuto is the switch and
 * takes or leaves the lead over the player's feet; losing that lead switches auto-mining off,
 * unless the veins themselves moved the player.
 */
using Selvane;
using static Qel.QelMineNet;

namespace Qel;

// Auto-mining: find the nearest vein, walk beside it, mine it, and again; until the player takes over or something is in the way.
public sealed partial class QelMineWorld
{
    public const string AutoName = "Auto-mining", AutoWord = "auto-mining";

    /// <summary>Until when each vein is passed over.</summary>
    readonly Dictionary<int, double> autoSkip = [];
    /// <summary>
    /// A negative autoWalkStart means no walk. Negative infinity keeps IsCarried false until a
    /// first journey is done.
    /// </summary>
    double nextAuto, autoWalkStart = -1, carriedAt = double.NegativeInfinity;
    /// <summary>
    /// autoTarget is 0 for none. autoFails counts the veins given up since the last arrival or
    /// fresh start.
    /// </summary>
    int autoTarget, autoFails;
    Leadership? lead;

    public static bool AutoOn { get; private set; }

    /// <summary>What it is doing; empty while it is off.</summary>
    public static string AutoState { get; private set; } = "";

    /// <summary>Herbs and fruit are gathered by hand.</summary>
    public static bool CanAuto => InMiningMap && (!MapHasGather || MapHasVeins);

    bool AutoWalking => autoWalkStart > 0;
    /// <summary>The veins take the player to another chamber. The word of it may come before the body or after it.</summary>
    bool IsCarried => Travelling || Now - carriedAt < 1;

    public static void ToggleAuto()
    {
        if (Instance is not { } world) return;
        if (AutoOn) world.SetAuto(false, $"{AutoName} off.");
        else if (WhyNotAuto() is { } why) Tell(why);
        else world.SetAuto(true, $"{AutoName} on. Move to take control.");
    }

    /// <summary>How far from a node one stands to work it.</summary>
    public static float StandOffOf(NodeDef? d) => d switch
    {
        null => AutoStand,
        { IsHerb: true } => GatherStand,
        { IsTree: true } => ShakeStand * MathF.Max(d.scale, 0.6f) * MathF.Sqrt(TreeScaleMul),
        _ => AutoStand + AutoStandPerScale * MathF.Max(d.scale, 0.5f),
    };

    /// <summary>
    /// Null means auto-mining may start. Without a usable pickaxe, the answer tells a broken one
    /// from none owned.
    /// </summary>
    static string? WhyNotAuto() =>
        !CanAuto ? "There are no veins here. Herbs and fruit are gathered by hand."
        : ActivePick() is not null ? AutoPlayHandler.AnyActive ? "Stop AUTO battle first." : null
        : OwnsAnyPick() ? "Your pickaxe is broken. Mend it in RESOURCES."
        : "You need a pickaxe first. The Trial in RESOURCES gives one.";

    /// <summary>
    /// Switching to the state it already has changes nothing but still gives the notice, so callers
    /// need not test AutoOn first. A null reason is silent.
    /// </summary>
    void SetAuto(bool on, string? why)
    {
        if (on != AutoOn)
        {
            AutoOn = on;
            AutoState = on ? "searching" : "";
            // Leaves autoWalkStart alone, so StopWalk below can still see and end a running walk.
            StartAfresh(0.2f);
            if (on) lead = Feet.Take(Leader.AutoMining, OnLeadLost);
            else
            {
                Feet.Leave(lead);
                StopWalk();
            }
        }
        if (why is not null) Tell(why);
    }

    /// <summary>
    /// A set-down by the veins takes the lead anew and auto-mining goes on. The other endings are
    /// matched in order, so a strike is told as a strike whoever leads next, and death passes
    /// without a notice.
    /// </summary>
    void OnLeadLost(LeadLoss ending)
    {
        // It was auto-mining itself that the veins carried to another chamber.
        if (ending.What == Happening.IsSetDown && IsCarried) lead = Feet.Take(Leader.AutoMining, OnLeadLost);
        else SetAuto(false, ending switch
        {
            { What: Happening.Dies } => null,
            { What: Happening.IsStruck } => $"You were struck - {AutoWord} stopped.",
            { What: Happening.IsSetDown } => $"{AutoName} ended.",
            { Next: Leader.AutoBattle } => $"AUTO battle took over - {AutoWord} off.",
            _ => $"You took control - {AutoWord} off.",
        });
    }

    void StartAfresh(float delay)
    {
        autoTarget = 0;
        autoFails = 0;
        nextAuto = Now + delay;
        autoSkip.Clear();
    }

    /// <summary>
    /// Unlike StartAfresh, this keeps the skipped veins and the count of failures, so a vein just
    /// given up is not chosen again at once.
    /// </summary>
    void SearchAgain(float delay)
    {
        autoTarget = 0;
        nextAuto = Now + delay;
        AutoState = "searching";
    }

    /// <summary>
    /// The order of the tests matters: leaving the mining map ends auto-mining even during a wait,
    /// while work, a pending start, travel or nextAuto hold back the steps below.
    /// </summary>
    void TickAuto(SelvanePlayer player, Vector3 pos)
    {
        if (!AutoOn) return;
        if (!CanAuto) SetAuto(false, $"{AutoName} ended.");
        else if (Current is not null || PendingStartNode != 0 || Travelling || Now < nextAuto) return;
        else if (autoTarget == 0) Search(pos);
        else if (IsLive(autoTarget) && Nodes.TryGetValue(autoTarget, out var vein)) Approach(player, pos, vein);
        else
        {
            // The vein went away during the approach. nextAuto is already past, so the next tick
            // can search.
            autoTarget = 0;
            StopWalk();
        }
    }

    void Search(Vector3 pos)
    {
        // Asked at each search, because the pickaxe can break between two veins.
        if (ActivePick() is null)
        {
            SetAuto(false, OwnsAnyPick() ? $"Your pickaxe broke - {AutoWord} off. Mend it in RESOURCES." : $"{AutoName} ended.");
        }
        else if (NearestVein(pos) is { } vein)
        {
            // Set before the walk, since OnNoRoute may come at once and ignores a call without a
            // target.
            autoTarget = vein.id;
            if (!IsBeside(vein, pos)) WalkBeside(vein, pos);
        }
        else
        {
            AutoState = "waiting for a vein";
            nextAuto = Now + 2;
        }
    }

    NodeDef? NearestVein(Vector3 pos)
    {
        if (QelMineLibrary.Loaded is null) return null;
        var nearest = (NodeDef?)null;
        // Starting from AutoRange shuts out veins at that distance or beyond. Of two equally near,
        // the first one met stays.
        var least = AutoRange;
        var here = ChamberAt(pos);
        foreach (var (id, state) in States)
        {
            if (state.st != StLive || Nodes.GetValueOrDefault(id) is not { IsShard: false, IsGather: false } vein) continue;
            // A vein that was not skipped gives 0, which is not later than Now. One skipped until
            // 115 is passed over at 100 and allowed again at 115.
            if (!InArea(vein, here) || MathF.Abs(vein.pos.Y - pos.Y) > AutoFloorGap || autoSkip.GetValueOrDefault(id) > Now) continue;
            if (Flat(vein.pos - pos) is var distance && distance < least) (nearest, least) = (vein, distance);
        }
        return nearest;
    }

    /// <summary>
    /// AutoArrive is the tolerance for a walk that ends a little outside the stand-off.
    /// </summary>
    static bool IsBeside(NodeDef vein, Vector3 pos) => Flat(vein.pos - pos) <= StandOffOf(vein) + AutoArrive;

    void Approach(SelvanePlayer player, Vector3 pos, NodeDef vein)
    {
        var walked = Now - autoWalkStart;
        // The first second is exempt because the follower may not be travelling yet: a walk begun
        // at 100 cannot count as stalled at 100.5.
        var isStalled = AutoWalking && walked > 1 && Journeys.Follower is not { IsTravelling: true } && Settled;
        // A walk that stalled short of the stand-off still counts as arrived if the node is within
        // PromptReach.
        if (IsBeside(vein, pos) || isStalled && Flat(vein.pos - pos) <= PromptReach) Arrive(player, vein);
        else if (!AutoWalking) WalkBeside(vein, pos);
        else if (isStalled || walked > AutoWalkTimeout) GiveUpOne(AutoSkipSeconds);
    }

    void Arrive(SelvanePlayer player, NodeDef vein)
    {
        StopWalk();
        // The target is kept, so a later tick tries again once the player has settled.
        if (!Settled) return;
        if (Mounted(player))
        {
            SetAuto(false, DismountTo(vein.id));
            return;
        }
        AutoState = "mining";
        autoFails = 0;
        // Holds TickAuto for a second, so a quick refusal does not lead to a start every tick.
        nextAuto = Now + 1;
        BeginLocal(player, vein.id, auto: true);
    }

    void WalkBeside(NodeDef vein, Vector3 pos)
    {
        if (!QelTuning.PathOn) SetAuto(false, "Auto-walking is switched off right now - work the node in reach.");
        else if (Journeys.Follower is not { } follower) SetAuto(false, $"{AutoName} cannot walk here - work the node in reach.");
        else
        {
            // Points from the vein to the player, so the walk ends on the near side: from 10 m
            // east with a stand-off of 2, it stops 2 m east of the vein. Almost on top of it,
            // Forward serves instead.
            var side = (pos - vein.pos).Flat;
            // Before the journey starts, since the follower may say at once that there is no route.
            autoWalkStart = Now;
            AutoState = "walking";
            follower.TravelTo(vein.pos + (side.SquaredLength > 0.01f ? side.Normalised : Vector3.Forward) * StandOffOf(vein), standoff: 0);
        }
    }

    void StopWalk()
    {
        if (!AutoWalking) return;
        // Cleared before the follower is cancelled, so a no-route call during the cancel finds no
        // walk and is not counted as a failure.
        autoWalkStart = -1;
        if (Journeys.Follower is { IsTravelling: true } follower) follower.Cancel();
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathCancel();
    }

    void Skip(int node, float seconds) => autoSkip[node] = Now + seconds;

    void GiveUpOne(float skipSeconds)
    {
        // Uses autoTarget, so it must come before the reset below.
        Skip(autoTarget, skipSeconds);
        StopWalk();
        autoTarget = 0;
        nextAuto = Now + 0.5;
        if (++autoFails >= AutoGiveUp) SetAuto(false, $"{AutoName} cannot reach anything from here. Walk closer and try again.");
    }

    void OnNoRoute(Vector3 destination, float distance)
    {
        // The follower may report on journeys that are not auto-mining's, hence the test for a
        // target and a walk of its own.
        if (AutoOn && autoTarget != 0 && AutoWalking) GiveUpOne(AutoSkipSeconds * 1.5f);
    }
}
