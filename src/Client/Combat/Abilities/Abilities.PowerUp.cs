using static System.FormattableString;

namespace Selvane;

// Abilities that grow stronger while they are held.
public sealed partial class Abilities
{
    /// <summary>In milliseconds: a charge is let go this long before its last stage, so that the server hears of it in time.</summary>
    const int ReleaseLead = 100;

    Routine? powerUpTimeOut;

    /// <summary>The ability that is being charged; -1 for none.</summary>
    public int abilityPowerUp
    {
        get => character.Value.PowerUp;
        set => (character.Value.PowerUp, character.Value.PowerUpIsConfirmed) = (value, false);
    }

    /// <summary>Begins to charge an ability with stages, or lets it go. False when the player aims with the pointer, and at nothing.</summary>
    public static bool SendCharge(int id) => AbilityCommand.SendWithAim(id);

    /// <summary>Tells where the player aims with the crosshair, for a cast that is about to go off.</summary>
    public static void SendAim(int id)
    {
        if (AbilityCommand.PointerAim is null && AbilityCommand.AimPoint(id) is { } point)
            NetworkAPI.SendRequest("combat.ABILITY_VECTOR", new() { ["aid"] = id, ["v"] = point });
    }

    void HandlePowerUp(ReplyReader reply)
    {
        if (abilityPowerUp < 1 || !reply.Has("ability")) return;
        var id = reply.Need<int>("ability");
        if (Definitions.FindAbilityPrefab(id)?.powerup is not [.., var lastStage]) return;
        abilityPowerUp = id;
        character.Value.PowerUpIsConfirmed = true;
        SelvaneEventSystem.DispatchEvent(EVENTS.START_POWER_UP, Invariant($"{id}"), Invariant($"{lastStage}"));
        powerUpTimeOut?.Stop();
        powerUpTimeOut = StartRoutine(AbilityTimeOut(id, lastStage));
    }

    /// <summary>Not every server also says that a charge is over which has never begun.</summary>
    void HandleRefusal()
    {
        EndWaitForCast();
        if (!character.Value.PowerUpIsConfirmed) abilityPowerUp = -1;
    }

    void HandlePowerUpEnd()
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.CANCEL_POWER_UP, "", "");
        abilityPowerUp = -1;
        powerUpTimeOut?.Stop();
        powerUpTimeOut = null;
    }

    IEnumerable<Wait?> AbilityTimeOut(int id, long lastStage)
    {
        yield return Wait.Seconds((lastStage - ReleaseLead) / 1000f);
        if (abilityPowerUp < 1) yield break;
        abilityPowerUp = -1;
        if (AbilityCommand.PointerAim is not { } clicks) AbilityCommand.SendAimed(id, ClientAPI.GetTargetOid());
        else if (AbilityCommand.Pointed(clicks.layerMask) is { } hit) AbilityCommand.Send(id, ClientAPI.GetPlayerOid(), hit.Point);
    }
}
