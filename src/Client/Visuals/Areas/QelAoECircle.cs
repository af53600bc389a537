using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Shows on the ground where the area that the player is casting will land: a circle, or a cone towards the target.</summary>
public static partial class QelAoECircle
{
    /// <summary>Smaller areas get none; in metres.</summary>
    public const float MinRadius = 2;

    /// <summary>In seconds: how long it stays after the cast, and the least that it is seen.</summary>
    public const float Linger = 0.5f, MinShow = 1.2f;

    const float ShortestCast = 0.3f, PreviewSeconds = 30;

    /// <summary>Seconds within which a cast that starts is the one that was asked for.</summary>
    const float AnswerSeconds = 5;

    public static bool Enabled = true;

    /// <summary>Whether what is cast on the party, and what falls around the player, is shown too.</summary>
    public static bool PartyBuffs, SelfAoE;

    /// <summary>In degrees, for the abilities whose names begin with these words.</summary>
    public static readonly Dictionary<string, float> ConeAngles = new() { ["Prabeja"] = 180, ["Augni Lesman"] = 200 };

    static (int Ability, Vector3 Point, double At)? aimed;

    /// <summary>The cast of this ability was asked for at a point, which the server's answer does not repeat.</summary>
    public static void AimedAt(int abilityId, Vector3 point) => aimed = (abilityId, point, Clock.UnscaledTime);

    /// <summary>The circle around the player, while such a skill is held.</summary>
    public static void Preview(int abilityId) => QelMobOndaraFx.Warnings.Guard("aoe preview", () =>
    {
        if (QelSafeClient.Player?.SceneObject is not { } body) return;
        if (SelvanePrefabManager.Instance?.FindAbilityPrefab(abilityId)?.aoeRadius is { } radius && radius >= MinRadius)
            Show(new(abilityId, radius, ConeAngle: 0, body, body), PreviewSeconds);
    });

    public static void EndPreview(int abilityId)
    {
        if (shown?.Ability == abilityId) Hide();
    }

    /// <summary>0 for a circle.</summary>
    public static float ConeAngle(string? name)
    {
        var words = name?.Trim() + " ";
        return ConeAngles.FirstOrDefault(cone => words.StartsWith(cone.Key + " ", StringComparison.OrdinalIgnoreCase)).Value;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register()
    {
        SelvaneEventSystem.RegisterEvent(EVENTS.CASTING_STARTED, OnCastStarted);
        SelvaneEventSystem.RegisterEvent(EVENTS.CASTING_CANCELLED, OnCastCancelled);
        EffectHost.Start(nameof(QelAoECircle), 0, Tick, static failure =>
        {
            Hide();
            QelMobOndaraFx.Warn("aoe indicator", failure);
        });
    }

    static void OnCastStarted(SelvaneEventData happened) => QelMobOndaraFx.Warnings.Guard("aoe circle", () =>
    {
        if (!Enabled || happened.eventArgs is not [var time, var caster, var ability, ..] || !IsMe(caster)) return;
        if (ability.AsInt() is not { } id || QelSafeClient.Player?.SceneObject is not { } body) return;
        if (SelvanePrefabManager.Instance?.FindAbilityPrefab(id) is not { } cast || !IsShown(cast)) return;

        var isAroundSelf = cast.aoeType == "PlayerRadius";
        var centre = TakeAim(id) ?? (isAroundSelf ? null : QelSafeClient.Target?.SceneObject) ?? body;
        var seconds = float.TryParse(time?.Replace(',', '.'), CultureInfo.InvariantCulture, out var told) && float.IsFinite(told) ? told : 0;
        Show(new(id, cast.aoeRadius, ConeAngle(cast.name), centre, body), MathF.Max(MinShow, Linger + MathF.Max(seconds, ShortestCast)));
    });

    static void OnCastCancelled(SelvaneEventData happened) => QelMobOndaraFx.Warnings.Guard("aoe circle cancel", () =>
    {
        if (shown is null || happened.eventArgs is not [var ability, var caster, ..] || !IsMe(caster)) return;
        if (ability.AsInt() is not { } id || id == shown.Ability) Hide();
    });

    static bool IsShown(AbilityPrefabData cast) =>
        cast.aoeRadius >= MinRadius
        && (cast.targetType == TargetType.AoE || PartyBuffs && cast.targetType == TargetType.Group)
        && (SelfAoE || cast.aoeType != "PlayerRadius");

    static bool IsMe(string? oid) => CombatWords.Node(oid) is { } node && node.Oid == QelSafeClient.PlayerOid;

    /// <summary>Something that stands at the point that was sent, if one was. There is one for a scene.</summary>
    static SceneObject? TakeAim(int abilityId)
    {
        if (aimed is not var (ability, point, at) || ability != abilityId) return null;
        aimed = null;
        if (Clock.UnscaledTime - at > AnswerSeconds) return null;
        ground = ground.Live() ?? new("AoE centre");
        ground.Position = point;
        return ground;
    }
}
