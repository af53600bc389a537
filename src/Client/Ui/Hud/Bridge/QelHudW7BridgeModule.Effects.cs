using Selvane;

namespace Qel;

public sealed partial class QelHudW7BridgeModule
{
    void RefreshEffects()
    {
        if (Abilities.Instance is not { } abilities) return;
        drv.SetPlayerEffectsLive(abilities.PlayerEffects.Select(Describe));
        RefreshTargetEffects();
    }

    void RefreshTargetEffects() => drv.SetTargetEffectsLive(
        target is not null && Abilities.Instance is { } abilities ? abilities.GetTargetEffects().Select(Describe) : []);

    static PlyFx Describe(SelvaneEffect effect, int pos) => new(effect.id, effect.name, effect.length, pos)
    {
        left = (float)Math.Max(0, effect.expiration - Clock.Time),
        removable = effect.isBuff,
        stack = effect.stackSize,
        sprite = effect.Icon,
    };

    /// <summary>False when the list has changed since it was painted.</summary>
    static bool SendDispel(int effectId, int pos)
    {
        if (Abilities.Instance is not { } abilities || abilities.PlayerEffects.ElementAtOrDefault(pos) is not { } effect) return false;
        if (effect.id != effectId) return false;
        abilities.RemoveBuff(effect, pos);
        return true;
    }
}
