/*
 * Runs one chase at a time as a small state machine. A start method stores the target, the
 * distance that counts as arrival and the ability to use, with -1 for plain blows. From then on
 * OnFrame measures the distance and either gives up, arrives, or checks that the player still
 * makes headway. Arrival halts the body, ends the chase and schedules the cast or the blows a
 * moment later. The static distance helpers also serve callers that decide whether a chase is
 * needed.
 */
using Qel;

namespace Selvane;

/// <summary>
/// Sits on the camera, and leads the player to a target that is out of reach, to strike or cast there.
/// It only knows the way: the input controller walks it.
/// </summary>
public sealed partial class AutoChaseHandler : Component
{
    /// <summary>No chase has to come closer; in metres.</summary>
    const float Closest = 0.5f;
    const float CastDelay = 0.05f;

    /// <summary>
    /// Fixed at the start of a chase, so a change of weapon on the way does not alter it.
    /// </summary>
    float requiredRange;
    /// <summary>-1 while it chases to strike.</summary>
    int abilityToUse = -1;
    Vector3 lastStuckCheckPos;
    double lastStuckCheckTime;

    public bool isChasing { get; private set; }
    public double ChaseStartedAt { get; private set; } = -10;
    /// <summary>
    /// Goes through Live() on each read, so it can turn null while isChasing is still true; OnFrame
    /// then ends the chase.
    /// </summary>
    public SceneObject? chaseTarget { get => field.Live(); private set; }
    public float abilityRangeBuffer => QelTuning.ChaseAbilityBuffer;

    static SceneObject? Body => QelSafeClient.Player?.SceneObject;

    /// <summary>From how far the player's plain blows can start, with what is in hand now.</summary>
    public static float PlayerEngageDistance => EngageDistance(QelSafeClient.Player, PlayerAutoAbility(QelSafeClient.Player));

    public static SelvaneAbility? PlayerAutoAbility(SelvaneObjectNode? player) =>
        QelSafeClient.Stat(player, "combat.autoability") is var id and > 0 ? Abilities.Instance?.GetAbility(id) : null;

    /// <summary>
    /// An ability distance below ChaseRangedMinRange is not used as such: the first weapon type
    /// then decides, and a missing one counts as melee.
    /// </summary>
    public static float EngageDistance(SelvaneObjectNode? player, SelvaneAbility? autoAbility)
    {
        var range = autoAbility?.distance ?? 2;
        if (range >= QelTuning.ChaseRangedMinRange) return range - QelTuning.ChaseRangedBackoff;
        var weapons = player?.Properties.GetValueOrDefault("weaponType").Boxed as IEnumerable<EncodedValue>;
        return weapons?.FirstOrDefault().Boxed is "Spear" ? QelTuning.ChaseReachSpear : QelTuning.ChaseReachMelee;
    }

    /// <summary>
    /// Without a body the distance is infinite, so nothing is in reach and no chase starts.
    /// </summary>
    public static float DistanceTo(SceneObject target) =>
        Body is { } body ? Vector3.Distance(body.Position, target.Position) : float.PositiveInfinity;

    public static bool IsInReachOfBlows(SceneObject target) => DistanceTo(target) <= MathF.Max(PlayerEngageDistance, Closest);

    /// <summary>Whether the player has to walk before using an ability on somebody.</summary>
    public bool IsOutOfRange(SelvaneAbility ability, SceneObject target)
    {
        var needsReach = ability is { targetSubType: not TargetSubType.Self }
            and ({ targetType: TargetType.Single_Target } or { targetType: TargetType.AoE, aoeType: "TargetRadius" or "LocationRadius" });
        // With a maxRange of 4 and a buffer of 1, the player has to walk from beyond 3 m.
        return needsReach && DistanceTo(target) > MathF.Max(ability.maxRange - abilityRangeBuffer, Closest);
    }

    public void StartAutoAttackChase(SceneObject target)
    {
        if (DistanceTo(target) <= QelTuning.ChaseMaxDistance) Start(target, PlayerEngageDistance, -1);
    }

    /// <summary>
    /// Expects the full range, because the buffer is taken off here.
    /// </summary>
    public void StartAbilityChase(SceneObject target, int abilityId, float range)
    {
        if (DistanceTo(target) <= QelTuning.ChaseMaxDistance) Start(target, range - abilityRangeBuffer, abilityId);
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
    }

    void Start(SceneObject target, float reach, int abilityId)
    {
        (chaseTarget, requiredRange, abilityToUse) = (target, MathF.Max(reach, Closest), abilityId);
        (isChasing, ChaseStartedAt) = (true, Clock.Time);
        // Without this, the first check would measure against the place and time of an earlier
        // chase and could end this one at once.
        ResetStuckTracking();
    }

    public void StopChase(string reason = "unspecified")
    {
        if (isChasing) Log.Info(FormattableString.Invariant($"[ATK] StopChase({reason}) after {Clock.Time - ChaseStartedAt:F2}s"));
        EndChaseLeg();
    }

    void EndChaseLeg() => (chaseTarget, isChasing) = (null, false);

    /// <summary>Zero while nobody is chased.</summary>
    public Vector3 GetChaseDirection() =>
        chaseTarget is { } target && Body is { } body ? (target.Position - body.Position).Normalised.Flat : Vector3.Zero;

    protected override void OnFrame()
    {
        if (!isChasing) return;
        if (chaseTarget is not { } target) StopChase("target gone");
        else Pursue(target, DistanceTo(target));
    }

    void Pursue(SceneObject target, float distance)
    {
        // Comes first because a lost body gives an infinite distance, which ends the chase before
        // Player and Body are dereferenced below.
        if (distance > QelTuning.ChaseMaxDistance) StopChase(FormattableString.Invariant($"target too far {distance:F1}"));
        else if (QelSafeClient.Player!.CheckBooleanProperty("casting")) StopChase("player 'casting' property is true");
        else if (ClickWalk.IsDead(target)) StopChase("target dead");
        else if (distance <= requiredRange) Arrive();
        else if (Clock.Time - lastStuckCheckTime >= QelTuning.ChaseStuckTime) CheckStuck(target);
    }

    void ResetStuckTracking() => (lastStuckCheckPos, lastStuckCheckTime) = (Body?.Position ?? Vector3.Zero, Clock.Time);

    void CheckStuck(SceneObject target)
    {
        // Measured in a straight line from the start of the window, so running in a circle counts
        // as stuck too.
        var moved = Vector3.Distance(lastStuckCheckPos, Body!.Position);
        ResetStuckTracking();
        if (moved >= QelTuning.ChaseStuckDist) return;
        SelvaneEventSystem.DispatchIfHeard("AUTOPLAY_STUCK", target.Name);
        StopChase(FormattableString.Invariant($"stuck: moved {moved:F2}m in {QelTuning.ChaseStuckTime}s"));
    }

    void Arrive()
    {
        // Copied now, since a new chase may overwrite the field before the delayed action runs.
        var (ability, oid) = (abilityToUse, ClientAPI.GetTargetOid());
        Body!.Send("NoMove", 0f);
        if (ability > 0)
        {
            StopChase("reached (skill)");
            After(CastDelay, () => Abilities.Instance?.StartAbility(ability));
            return;
        }
        EndChaseLeg();
        After(QelTuning.ChaseSettleFirst, () =>
        {
            // A new chase or another selection during the delay drops the blows.
            if (!isChasing && oid > 0 && ClientAPI.GetTargetOid() == oid) AutoAttackController.Instance?.RequestAutoAttack(oid);
        });
    }
}
