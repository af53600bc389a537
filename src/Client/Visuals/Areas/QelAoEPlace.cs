using Selvane;

namespace Qel;

/// <summary>Holding an area skill shows where it would fall; letting go casts it, and sliding off does not.</summary>
public static class QelAoEPlace
{
    /// <summary>Of the mark at its own size; in metres.</summary>
    public const float MarkerBaseRadius = 0.94f;

    /// <summary>With somebody selected, the area falls on them at once.</summary>
    public static bool TapCastsOnTarget = true;

    /// <summary>The ability that is held; 0 for none.</summary>
    static int holding;

    /// <summary>Its mark lies on the ground, or its circle around the player.</summary>
    static bool placing, preview;

    public static float MarkerScale(int aoeRadius) => Math.Max(1, aoeRadius) / MarkerBaseRadius;

    public static bool WantsHold(int abilityId) =>
        Abilities.Instance?.GetDefinition(abilityId) is { targetType: TargetType.AoE, aoeType: "LocationRadius" or "PlayerRadius" };

    public static void Begin(int abilityId) => QelMobOndaraFx.Warnings.Guard("aoe place begin", () =>
    {
        Cancel();
        if (Abilities.Instance?.GetAbility(abilityId) is not { } ability) return;
        holding = abilityId;
        placing = ability.aoeType == "LocationRadius" && !HasHostileTarget();
        preview = ability.aoeType == "PlayerRadius";
        if (placing) ability.Activate();
        if (preview) QelAoECircle.Preview(abilityId);
    });

    public static void Confirm() => QelMobOndaraFx.Warnings.Guard("aoe place confirm", () =>
    {
        var ability = holding;
        var wasPlacing = placing;
        LetGo();
        if (wasPlacing) Abilities.Instance!.QelConfirmAoe();
        else if (ability > 0) Abilities.Instance!.GetAbility(ability)?.Activate();
    });

    public static void Cancel()
    {
        if (placing) Abilities.Instance?.QelCancelAoe();
        LetGo();
    }

    static void LetGo()
    {
        if (preview) QelAoECircle.EndPreview(holding);
        holding = 0;
        placing = false;
        preview = false;
    }

    /// <summary>Anybody but the player counts: the area then falls on them, and needs no mark.</summary>
    static bool HasHostileTarget() => QelSafeClient.Target is { SceneObject: not null } target && target.Oid != QelSafeClient.PlayerOid;
}
