using Qel;
using static System.FormattableString;

namespace Selvane;

// Abilities for which the player has to stand, or to walk first.
public sealed partial class Abilities
{
    // In seconds.
    const float HoldsSwings = 1.5f, Halts = 0.15f, LongestHalt = 0.5f, Settles = 0.08f;
    /// <summary>In metres a second.</summary>
    const float StandingSpeed = 0.05f;
    const int StillFrames = 2;

    /// <summary>Abilities that call a pet of which only one may be out, each with the pet's profile.</summary>
    static readonly Dictionary<int, int> petAbilityBlockList = new() { [220571] = 2 };

    /// <summary>So many seconds after it was asked for, a cast has begun, or was refused.</summary>
    const float BeginsWithin = 1;

    static double castIsAwaitedUntil = double.NegativeInfinity;

    /// <summary>Whether a step would break off what the player is about: also a moment before the server has said that he casts.</summary>
    public static bool IsPlayerCasting =>
        QelSafeClient.Player?.CheckBooleanProperty("casting") is true || Instance is { abilityPowerUp: > 0 } || Clock.Time < castIsAwaitedUntil;

    /// <summary>In seconds of game time; 0 before the first.</summary>
    public static double PlayerLastAbilityCastTime { get; internal set; }

    /// <summary>Asks the server for it; when the target is too far off for it, the player walks there first.</summary>
    /// <param name="hasWalkedUp">
    /// The player has just done so. The walk ends well within the range, so the target may have gone on a little:
    /// to walk up again would be to trail behind it for as long as it walks.
    /// </param>
    public void StartAbility(int id, bool hasWalkedUp = false)
    {
        if (petAbilityBlockList.TryGetValue(id, out var profile) && Door<IPetBarDoor>.Window?.IsPetProfileActive(profile) is true)
        {
            Refuse("Pet is already summoned");
            return;
        }
        if (GetDefinition(id) is not { } ability) return;
        if (QelSafeClient.Player?.CheckBooleanProperty("casting") == true)
        {
            Log.Info("Already casting - ignoring ability request");
            return;
        }
        if (Camera.Main?.Object.Get<AutoChaseHandler>() is { isChasing: true }) return;
        if (ability.NeedsTarget)
        {
            StartOnTarget(ability, hasWalkedUp);
            return;
        }
        RecordCastStart();
        StartRoutine(AbilityCommand.SendAfterHalt(id, ClientAPI.GetPlayerOid));
    }

    void StartOnTarget(SelvaneAbility ability, bool hasWalkedUp)
    {
        if (QelSafeClient.Target is null && ability.targetSubType == TargetSubType.Friendly) ClientAPI.SetTarget(QelSafeClient.PlayerOid);
        if (QelSafeClient.Target?.SceneObject is not { } target)
        {
            Refuse("You need a valid target");
            return;
        }
        var needsChase = hasWalkedUp ? AutoChaseHandler.DistanceTo(target) > ability.maxRange : ability.BeyondChaseRange();
        WriteRangeTest(ability, target, needsChase);
        if (!needsChase)
        {
            RecordCastStart();
            AutoAttackController.Instance?.SendStopOnce();
            StartRoutine(ActivateWait(ability.id));
        }
        else if (Camera.Main?.Object.Get<SelvaneUniversalInput>() is { } input) input.StartAbility(ability.id);
        else Refuse("The Target is Too Far Away");
    }

    static void WriteRangeTest(SelvaneAbility ability, SceneObject target, bool needsChase)
    {
        var eye = Camera.Main?.Object;
        var chase = eye?.Get<AutoChaseHandler>();
        Log.Info($"[QEL-CHASE] ability={ability.id} '{ability.name}' targetType={ability.targetType} subType={ability.targetSubType} "
            + Invariant($"aoe='{ability.aoeType}' maxRange={ability.maxRange} buffer={chase?.abilityRangeBuffer ?? 0} ")
            + Invariant($"effective={ability.EffectiveRange:F1} dist={AutoChaseHandler.DistanceTo(target):F1} needsChase={needsChase} ")
            + $"cam={eye is not null} chaseHandler={chase is not null} input={eye?.Get<SelvaneUniversalInput>() is not null} "
            + $"scene={Scenes.Active.Name}");
    }

    /// <summary>The server breaks off the cast of somebody whom it still sees running.</summary>
    static IEnumerable<Wait?> ActivateWait(int id)
    {
        var body = QelSafeClient.Player?.SceneObject;
        body?.Send("NoMove", Halts);
        var pressedAt = Clock.Time;
        for (var still = 0; still < StillFrames && Clock.Time - pressedAt < LongestHalt;)
        {
            yield return Wait.NextFrame;
            var isMoving = body.Live()?.Get<Mover>() is { } mover && mover.Velocity.Flat.Length >= StandingSpeed;
            still = isMoving ? 0 : still + 1;
        }
        yield return Wait.Seconds(Settles);
        Log.Info(Invariant($"[CAST] ability {id} sent {Clock.Time - pressedAt:F2}s after the press (stopped)"));
        AbilityCommand.SendAimed(id, ClientAPI.GetTargetOid());
        // Nobody holds a key down for it, so it is let go as soon as it is full.
        if (Instance is { } abilities && abilities.GetDefinition(id) is { IsCharged: true }) abilities.abilityPowerUp = id;
    }

    /// <summary>An ability was asked for.</summary>
    internal static void AwaitCast(int id)
    {
        if (Instance?.GetDefinition(id) is { castTime: > 0, castingInRun: false }) castIsAwaitedUntil = Clock.Time + BeginsWithin;
    }

    /// <summary>The server has answered.</summary>
    static void EndWaitForCast() => castIsAwaitedUntil = double.NegativeInfinity;

    static void RecordCastStart()
    {
        PlayerLastAbilityCastTime = Clock.Time;
        SelvaneClipMixerDriver.LocalPlayer?.HoldSwings(HoldsSwings);
    }

    static void Refuse(string why) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, why);

    static void ReadWeaponKey()
    {
        if (QelSafeClient.Player is not { } player || QelSafeClient.UIHasFocus()) return;
        if (SelvaneInputSystemManager.Instance.ShowHideWeaponWasReleased && !player.CheckBooleanProperty("weaponIsDrawing"))
            NetworkAPI.SendRequest("inventory.DRAW_WEAPON", new() { ["draw"] = !player.CheckBooleanProperty("weaponIsDrawn") });
    }
}
