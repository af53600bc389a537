namespace Selvane;

// Using an ability.
public sealed partial class Abilities
{
    /// <summary>The ability whose area the player is placing; below 1 for none.</summary>
    public int aoeAbilityId = -1;

    /// <summary>In seconds of game time; 0 before the first.</summary>
    public static double PlayerLastAbilityCastTime { get; private set; }

    public bool isAbilityAoe => aoeAbilityId > 0;

    /// <summary>Asks the server for it; when the target is too far off for it, the player walks there first.</summary>
    public void StartAbility(int id)
    {
        if (GetAbility(id) is not { } ability) return;
        if (ClientAPI.GetInputController() is SelvaneUniversalInput input && MustWalkFor(ability, input))
        {
            input.StartAbility(id);
            return;
        }
        PlayerLastAbilityCastTime = Clock.Time;
        AutoAttackController.Instance?.SendStopOnce();
        StartRoutine(AbilityCommand.SendAfterHalt(id, ability.targetSubType == TargetSubType.Self ? ClientAPI.GetPlayerOid : ClientAPI.GetTargetOid));
    }

    static bool MustWalkFor(SelvaneAbility ability, SelvaneUniversalInput input) =>
        ClientAPI.GetTargetObject()?.SceneObject is { } target && input.Get<AutoChaseHandler>()!.IsOutOfRange(ability, target);
}
