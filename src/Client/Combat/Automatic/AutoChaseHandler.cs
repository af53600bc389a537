using Qel;
using static System.FormattableString;

namespace Selvane;

/// <summary>
/// Sits on the camera, and leads the player to a target that is out of reach, to strike or cast there.
/// It only knows the way: the input controller walks it.
/// </summary>
public sealed partial class AutoChaseHandler : Component
{
    /// <summary>No chase has to come closer; in metres.</summary>
    const float Closest = 0.5f;

    readonly RareLine startLine = new();

    Leadership? lead;
    float requiredRange;
    /// <summary>-1 while it chases to strike.</summary>
    int abilityToUse = -1;

    public bool isChasing { get; private set; }
    public double ChaseStartedAt { get; private set; } = -10;
    public SceneObject? chaseTarget { get => field.Live(); private set; }
    public float abilityRangeBuffer => QelTuning.ChaseAbilityBuffer;

    static SceneObject? Body => QelSafeClient.Player?.SceneObject;
    /// <summary>He would turn after a foe who passes by.</summary>
    static bool LiesDead => QelSafeClient.Player?.MobController is MobController3D { LiesDead: true };

    /// <summary>From how far the player's plain blows can start, with what is in hand now.</summary>
    public static float PlayerEngageDistance => EngageDistance(QelSafeClient.Player, PlayerAutoAbility(QelSafeClient.Player));

    public static SelvaneAbility? PlayerAutoAbility(SelvaneObjectNode? player) =>
        QelSafeClient.Stat(player, "combat.autoability") is var id and > 0 ? Abilities.Instance?.GetDefinition(id) : null;

    public static float EngageDistance(SelvaneObjectNode? player, SelvaneAbility? autoAbility)
    {
        var range = autoAbility?.distance ?? 2;
        if (range >= QelTuning.ChaseRangedMinRange) return range - QelTuning.ChaseRangedBackoff;
        var weapons = player?.Properties.GetValueOrDefault("weaponType").Boxed as IEnumerable<EncodedValue>;
        return weapons?.FirstOrDefault().Boxed is "Spear" ? QelTuning.ChaseReachSpear : QelTuning.ChaseReachMelee;
    }

    /// <summary>How far a target may walk off before the player goes after it.</summary>
    public static float LeaveDistance(SelvaneObjectNode? player, SelvaneAbility? autoAbility) =>
        EngageDistance(player, autoAbility) + QelTuning.ChaseHysteresis;

    public static float DistanceTo(SceneObject target) =>
        Body is { } body ? Vector3.Distance(body.Position, target.Position) : float.PositiveInfinity;

    public static bool IsInReachOfBlows(SceneObject target) => IsInReach(target, MathF.Max(PlayerEngageDistance, Closest));

    /// <summary>Automatic play may choose somebody behind a wall, but fights them only from where it sees them. A player decides that himself.</summary>
    public static bool IsInReach(SceneObject target, float reach) =>
        DistanceTo(target) <= reach
        && (!AutoPlayHandler.AnyActive || NearestOnFoot.ClearShot(Body!.Position, target.Position, target));

    /// <summary>
    /// A walk that is on its way to strike the same target goes on, with the clocks that tell when it is in vain. One that was to end in a
    /// skill now ends in blows.
    /// </summary>
    public void StartAutoAttackChase(SceneObject target)
    {
        var distance = DistanceTo(target);
        if (!QelTuning.ChaseOn || LiesDead || distance > QelTuning.ChaseMaxDistance || chaseTarget == target && abilityToUse < 1) return;
        AutoAttackController.Instance?.Disengage();
        Start(target, PlayerEngageDistance, -1);
        startLine.Write(Invariant($"[ATK] StartAutoAttackChase: target='{target.Name}' reach={requiredRange:F1} dist={distance:F1}")
            + (followArmed ? " (follow)" : ""));
    }

    public void StartAbilityChase(SceneObject target, int abilityId, float range)
    {
        if (LiesDead) return;
        if (DistanceTo(target) > QelTuning.ChaseMaxDistance)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
            return;
        }
        DisarmFollow("skill chase");
        Start(target, range - abilityRangeBuffer, abilityId);
    }

    public void StopChase(string reason = "unspecified")
    {
        LogStop(reason);
        DisarmFollow($"chase stopped: {reason}");
        EndChaseLeg();
    }

    /// <summary>Also calls off the strikes or the ability of a chase that has just arrived.</summary>
    public void Abandon(string reason)
    {
        StopChase(reason);
        arrival?.Stop();
    }

    /// <summary>Zero while nobody is chased.</summary>
    public Vector3 GetChaseDirection()
    {
        if (chaseTarget is not { } target || Body is not { } body) return Vector3.Zero;
        var routed = OndaraChaseRouter.Instance?.SteerToward(body.Position, target.Position) ?? Vector3.Zero;
        return routed.SquaredLength > 0.01f ? routed : (target.Position - body.Position).Normalised.Flat;
    }

    protected override void OnFrame()
    {
        if (!isChasing && !followArmed) return;
        if (!QelTuning.ChaseOn)
        {
            DisarmFollow("chase turned off by the server");
            StopChase("chase turned off by the server");
        }
        else if (!isChasing) FollowTick();
        else if (chaseTarget is { } target) Pursue(target, DistanceTo(target));
        else StopChase("target gone");
    }

    void Start(SceneObject target, float reach, int abilityId)
    {
        lead = Feet.Take(Leader.Chase, OnLeadLost, QelTuning.ChaseGrace);
        chaseTarget = target;
        requiredRange = MathF.Max(reach, Closest);
        abilityToUse = abilityId;
        isChasing = true;
        ChaseStartedAt = Clock.Time;
        ResetStuckTracking(target);
        OndaraChaseRouter.Instance?.Standoff = requiredRange;
    }

    void OnLeadLost(LeadLoss ending)
    {
        // The next chase goes on from here.
        if (ending.Next != Leader.Chase) LogStop($"{ending}");
        EndChaseLeg();
    }

    void LogStop(string reason)
    {
        if (isChasing) Log.Info(Invariant($"[ATK] StopChase({reason}) after {Clock.Time - ChaseStartedAt:F2}s"));
    }

    void EndChaseLeg()
    {
        Feet.Leave(lead);
        if (isChasing) OndaraChaseRouter.Instance?.Clear();
        chaseTarget = null;
        isChasing = false;
    }

    void Pursue(SceneObject target, float distance)
    {
        if (distance > QelTuning.ChaseMaxDistance) StopChase(Invariant($"target too far {distance:F1}"));
        else if (QelSafeClient.Player!.CheckBooleanProperty("casting")) StopChase("player 'casting' property is true");
        else if (ClickWalk.IsDead(target)) StopChase("target dead");
        else if (IsInReach(target, requiredRange)) Arrive(target, distance);
        else if (Feet.MustWait) ResetStuckTracking(target);
        else if (!EndsStuck(target) && !EndsWithoutProgress(target, distance)) WriteHeartbeat(distance);
    }
}
