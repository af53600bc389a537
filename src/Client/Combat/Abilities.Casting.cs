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
        var target = ClientAPI.GetTargetObject()?.SceneObject;
        if (target is not null && ClientAPI.GetInputController() is SelvaneUniversalInput input && input.Get<AutoChaseHandler>()!.IsOutOfRange(ability, target))
            input.StartAbility(id);
        else
            StartRoutine(AbilityCommand.SendAfterHalt(id, ability.targetSubType == TargetSubType.Self ? ClientAPI.GetPlayerOid : ClientAPI.GetTargetOid));
    }
}
