namespace Selvane;

// The attack button, and abilities whose target is out of reach.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>Starts the blows on the target, after walking into reach.</summary>
    public void UIButton_Attack()
    {
        var oid = ClientAPI.GetTargetOid();
        Log.Info($"[ATK] UIButton_Attack() called. targetOid={oid}");
        if (oid == -1) Log.Info("[ATK] abort: no target selected.");
        else if (ClientAPI.GetObjectNode(oid) is not { SceneObject: { } body } node) Log.Info("[ATK] abort: target node / scene object is null.");
        else if (!node.CheckBooleanProperty("attackable")) Log.Info($"[ATK] abort: target '{body.Name}' is not attackable.");
        else AutoAttackController.Instance?.RequestAutoAttackWithChase(oid, body);
    }

    /// <summary>Uses an ability on the target, after walking into its range.</summary>
    public void StartAbility(int id)
    {
        if (Abilities.Instance is not { } abilities || abilities.GetAbility(id) is not { } ability) return;
        if (ClientAPI.GetTargetObject()?.SceneObject is not { } target) return;
        if (ability.BeyondChaseRange()) autoChaseHandler.StartAbilityChase(target, id, ability.maxRange);
        else abilities.StartAbility(id);
    }
}
