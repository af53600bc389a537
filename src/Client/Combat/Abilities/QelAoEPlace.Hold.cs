using Selvane;

namespace Qel;

// Holding an area skill shows where it would fall; letting go casts it, and sliding off does not.
public static partial class QelAoEPlace
{
    /// <summary>The ability that is held; 0 for none.</summary>
    static int holding;
    /// <summary>Its mark lies on the ground.</summary>
    static bool placing;

    public static bool WantsHold(int abilityId) =>
        Abilities.Instance?.GetDefinition(abilityId) is { targetType: TargetType.AoE, aoeType: "LocationRadius" or "PlayerRadius" };

    public static void Begin(int abilityId)
    {
        Cancel();
        if (Abilities.Instance?.GetAbility(abilityId) is not { } ability) return;
        holding = abilityId;
        placing = ability.aoeType == "LocationRadius" && !HasHostileTarget();
        if (placing) ability.Activate();
    }

    public static void Confirm()
    {
        if (placing) Abilities.Instance?.QelConfirmAoe();
        else if (holding > 0) Abilities.Instance?.GetAbility(holding)?.Activate();
        (holding, placing) = (0, false);
    }

    public static void Cancel()
    {
        if (placing) Abilities.Instance?.QelCancelAoe();
        (holding, placing) = (0, false);
    }

    /// <summary>Anybody but the player counts: the area then falls on them, and needs no mark.</summary>
    static bool HasHostileTarget() => QelSafeClient.Target is { SceneObject: not null } target && target.Oid != QelSafeClient.PlayerOid;
}
