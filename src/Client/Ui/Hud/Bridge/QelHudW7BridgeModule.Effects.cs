using Selvane;

namespace Qel;

public sealed partial class QelHudW7BridgeModule
{
    /// <summary>The ring of a running orb stands for at least four hours.</summary>
    const float OrbSeconds = 14_400;

    bool hasEffects = true;

    void RefreshEffects()
    {
        if (Abilities.Instance is not { } abilities) return;
        if (hasEffects || abilities.PlayerEffects.Count > 0) drv.SetPlayerEffectsLive(abilities.PlayerEffects.Select(DescribeOwn));
        hasEffects = abilities.PlayerEffects.Count > 0;
        if (target is not null) RefreshTargetEffects();
    }

    /// <summary>The effect of an orb lasts as long as the orb has minutes.</summary>
    static PlyFx DescribeOwn(SelvaneEffect effect, int pos) => QelTimedOrbs.TryMinutesForEffect(effect.id, out var minutes)
        ? Describe(effect, pos) with { length = MathF.Max(effect.length, OrbSeconds), left = minutes * 60f }
        : Describe(effect, pos);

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
