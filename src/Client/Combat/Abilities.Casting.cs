namespace Selvane;

// Using an ability.
public sealed partial class Abilities
{
    /// <summary>The ability whose area the player is placing; below 1 for none.</summary>
    public int aoeAbilityId = -1;

    public bool isAbilityAoe => aoeAbilityId > 0;

    /// <summary>Asks the server for it; when the target is too far off for it, the player walks there first.</summary>
    public void StartAbility(int id)
    {
        if (GetAbility(id) is not { } ability) return;
        if (ClientAPI.GetInputController() is SelvaneUniversalInput input && MustWalkFor(ability, input)) input.StartAbility(id);
        else if (ability.targetSubType == TargetSubType.Self) StartRoutine(AbilityCommand.SendAfterHalt(id, ClientAPI.GetPlayerOid));
        else StartRoutine(AbilityCommand.SendAfterHalt(id, ClientAPI.GetTargetOid));
    }

    static bool MustWalkFor(SelvaneAbility ability, SelvaneUniversalInput input) =>
        ClientAPI.GetTargetObject()?.SceneObject is { } target && input.Get<AutoChaseHandler>()!.IsOutOfRange(ability, target);
}
