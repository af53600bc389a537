/*
 * Runs one errand for each effect pet that was sent against a target, kept in petTargetMap under
 * the pet's id. Send starts a routine that waits for the pet's node, orders the attack and then
 * watches the target's "deadstate". A death leads to a delayed despawn, and a periodic check
 * catches targets that leave the world. Both end in ExecuteDespawn, which closes the errand
 * through CleanupPet and hides the pet.
 */
using Qel;

namespace Selvane;

// The way of one effect pet: it is awaited, sent against its target, and goes when that has fallen or left.
public sealed partial class EffectPetController
{
    /// <summary>Every pet watches for itself, so that all pets of a target go with it.</summary>
    sealed class Errand(long target)
    {
        public long Target => target;
        /// <summary>The pet's present wait: first to be sent, at last to go.</summary>
        public Routine? Waiting;
        /// <summary>
        /// Null until the target is being watched; then it takes the handler off again.
        /// </summary>
        public Action? EndDeathWatch;
    }

    const string DeadState = "deadstate";

    // In seconds.
    public float maxNodeWaitTime = 5, nodePollingInterval = 0.25f, attackCommandDelay = 0.5f;
    public float targetExistenceCheckInterval = 1, despawnDelayAfterTargetDeath = 1.5f;

    readonly Dictionary<long, Errand> petTargetMap = [];

    protected override void OnStarted() => Every(targetExistenceCheckInterval, CheckTargetExistence);

    void Send(Pet pet)
    {
        var target = ClientAPI.GetTargetOid();
        DebugLog($"New effect pet detected: OID={pet.Oid}, profile={pet.Profile}, target={target}");
        // Without a target other than the player, the pet gets no errand, so nothing here despawns
        // it later.
        if (target < 1 || target == QelSafeClient.PlayerOid)
        {
            DebugLog("No valid target for effect pet -- will not send attack command");
            return;
        }
        // Ends an older errand of the same pet, whose routine and watch could no longer be reached
        // once its entry is replaced.
        CleanupPet(pet.Oid);
        var errand = petTargetMap[pet.Oid] = new(target);
        errand.Waiting = StartRoutine(WaitForNodeAndAttack(pet.Oid, errand));
    }

    IEnumerable<Wait?> WaitForNodeAndAttack(long pet, Errand errand)
    {
        // With 5 and 0.25 this makes at most 20 waits. The interval must be above zero, since only
        // it brings the count to the limit.
        for (var waited = 0f; waited < maxNodeWaitTime && ClientAPI.GetObjectNode(pet)?.SceneObject is null; waited += nodePollingInterval)
            yield return Wait.Seconds(nodePollingInterval);
        // A node that still has no scene object after the wait is good enough to go on; only a
        // missing node ends the routine. The errand then stays in the map, so the periodic check
        // still covers it.
        if (ClientAPI.GetObjectNode(pet) is null)
        {
            DebugLog($"Timed out waiting for pet node: OID={pet}");
            yield break;
        }
        DebugLog($"Pet node ready: OID={pet}");
        yield return Wait.Seconds(attackCommandDelay);
        if (StandingTarget(pet, errand, ifGone: "no longer exists") is null) yield break;

        ClientAPI.SetTarget(errand.Target);
        yield return null;
        DebugLog($"Sending attack command for effect pet {pet} against target {errand.Target}");
        NetworkAPI.SendTargetedCommand(errand.Target, "/petCommand attack");
        RegisterTargetDeathWatch(pet, errand);
    }

    /// <summary>Null when it is gone or dead, and the pet has been taken away for that.</summary>
    SelvaneObjectNode? StandingTarget(long pet, Errand errand, string ifGone)
    {
        var target = ClientAPI.GetObjectNode(errand.Target);
        // A missing target gives null, which is not false, so it takes the same way out as a dead
        // one.
        if (target?.CheckBooleanProperty(DeadState) is false) return target;
        DebugLog($"Target {errand.Target} {(target is null ? ifGone : "already dead")} -- despawning pet");
        ExecuteDespawn(pet);
        return null;
    }

    void RegisterTargetDeathWatch(long pet, Errand errand)
    {
        if (StandingTarget(pet, errand, ifGone: "already gone") is not { } target) return;
        // Kept in a variable because registering and removing must name the same delegate.
        PropertyChangeEventHandler handler = (changed, _) =>
        {
            if (changed.CheckBooleanProperty(DeadState)) ScheduleDelayedDespawn(pet, errand);
        };
        target.RegisterPropertyChangeHandler(DeadState, handler);
        errand.EndDeathWatch = () => target.RemovePropertyChangeHandler(DeadState, handler);
        DebugLog($"Registered deadstate watcher on target {errand.Target} for pet {pet}");
    }

    void ScheduleDelayedDespawn(long pet, Errand errand)
    {
        var delay = despawnDelayAfterTargetDeath;
        DebugLog($"Target {errand.Target} died -- scheduling despawn for effect pet {pet} in {delay}s");
        // The watch ends first, so that further changes of the property during the delay cannot
        // start a second timer.
        errand.EndDeathWatch?.Invoke();
        if (delay <= 0)
        {
            ExecuteDespawn(pet);
            return;
        }
        DebugLog($"Waiting {delay}s before despawning pet {pet}");
        // Stored as the present wait, so that CleanupPet can stop the timer if the pet goes
        // sooner.
        errand.Waiting = After(delay, () => ExecuteDespawn(pet));
    }

    void CheckTargetExistence()
    {
        if (petTargetMap.Count == 0) return;
        // Copied to an array because ExecuteDespawn removes entries from the map during the loop.
        // No delay applies here, even if one is already running.
        foreach (var (pet, errand) in petTargetMap.Where(static sent => ClientAPI.GetObjectNode(sent.Value.Target) is null).ToArray())
        {
            DebugLog($"Monitored target {errand.Target} no longer in world -- despawning pet {pet}");
            ExecuteDespawn(pet);
        }
    }

    void ExecuteDespawn(long pet)
    {
        CleanupPet(pet);
        KillEffectPetClientSide(pet);
        DebugLog($"Killed effect pet {pet} client-side (target died or was removed)");
    }

    /// <summary>A pet that was still awaited then neither changes the player's target nor attacks.</summary>
    void CleanupPet(long pet)
    {
        // A pet without an errand is left alone here, though ExecuteDespawn still goes on to hide
        // it.
        if (!petTargetMap.Remove(pet, out var errand)) return;
        errand.Waiting?.Stop();
        errand.EndDeathWatch?.Invoke();
    }
}
