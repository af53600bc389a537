using Selvane;

namespace Qel;

/// <summary>A burst on whomever a player has hit critically with a skill.</summary>
public static class QelCritFx
{
    public const string Fx = "FX_CRITICAL";
    public const float Scale = StagedPlay.PersonScale;

    /// <summary>In metres from the camera.</summary>
    public const float Range = 45;

    const float UsualLife = 1.5f;

    /// <summary>The second lets plain blows have it too.</summary>
    public static bool Enabled = true, AutoAttacks;

    /// <summary>The player has hit critically with an ability; 0 stands for a plain blow.</summary>
    public static event Action<int>? PlayerCrit;

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register() => SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);

    static void OnCombatEvent(SelvaneEventData happened) => QelMobOndaraFx.Warnings.Guard("crit fx", () =>
    {
        if (QelSafeClient.Player is not { } player) return;
        if (new CombatWords(happened.eventArgs) is not { IsCritical: true, Caster: { ObjectType: ObjectNodeType.User } caster } words) return;
        var isAuto = words.Ability > 0 && words.Ability == caster.Properties.GetValueOrDefault("combat.autoability").ToInt();
        if (caster.Oid == player.Oid) RaisePlayerCrit(isAuto ? 0 : words.Ability ?? 0);

        if (!Enabled || isAuto && !AutoAttacks) return;
        if (words.Target?.SceneObject is { } target && Sight.IsNear(target.Position, Range))
            QelMobOndaraFx.PlayOnce(Fx, target, UsualLife, Scale);
    });

    static void RaisePlayerCrit(int abilityId) => QelMobOndaraFx.Warnings.Guard("crit hook", () => PlayerCrit?.Invoke(abilityId));
}
