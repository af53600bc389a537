using Selvane;

namespace Qel;

// The instant in which a blow lands: its sound, its slash, its spark, and whatever has waited for it.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>A blow that has yet to land.</summary>
    sealed record Impact(AttackCombo Combo, int Step, SlashPlacementData.Entry? Placement);

    /// <summary>Feedback waits so many seconds longer than its blow should take.</summary>
    const float HoldMargin = 0.6f;

    /// <summary>Of swings, impacts and skills.</summary>
    public float impactVolume = 1;
    public SlashPlacementData? slashPlacements;
    /// <summary>Whether the slash hangs on the main hand, and whether every second one is mirrored.</summary>
    public bool slashFollow = true, slashAlternate = true;
    /// <summary>Shown on the player's target.</summary>
    public Template? hitVFX;
    public float hitVFXScale = 0.2f;
    public bool hitScaleToTarget = true;
    /// <summary>Where a target is struck of which nothing is seen, in metres above its place.</summary>
    public float hitTargetHeight = 1;

    Impact? impact;
    /// <summary>The share of the last swing at which it lands, or has landed.</summary>
    float _impactNT;

    public bool SwingImpactPending => impact is not null;
    /// <summary>Counts the blows that have landed; a projectile leaves when it changes.</summary>
    public int ImpactSerial { get; set; }
    public double LastImpactAt { get; set; } = -10;

    public static bool LocalImpactPending => LocalPlayer is { SwingImpactPending: true };
    public static float LocalRangedFlight => LocalPlayer?.RangedArrivalSeconds() ?? 0;
    public static float LocalFeedbackHold => LocalRangedFlight + HoldMargin;

    static SceneObject? PlayersTarget => SelvaneClient.Instance?.WorldManager.Target?.SceneObject;

    /// <summary>From the start of the swing until its shot is at the player's target; 0 for a weapon that does not shoot.</summary>
    public float RangedArrivalSeconds()
    {
        if (ShotTiming.Of(ActiveWeapon) is not { } shot || PlayersTarget is not { } target) return 0;
        var release = _oneShotState is { Speed: > 0.01f } swing ? _impactNT * swing.Length / swing.Speed : shot.Delay;
        return Math.Clamp(release + Vector3.Distance(Object.Position, target.Position) / shot.Speed, 0, 4);
    }

    void FireImpact()
    {
        if (impact is not { } blow) return;
        impact = null;
        ImpactSerial++;
        LastImpactAt = Now;
        if (IsLocal) ReleaseFeedback();
        PlaySfx(blow.Combo.impactSound, impactVolume);
        if (blow.Combo.slashVFX is { } slash) ShowSlash(slash.Make(), blow);
        // A shot brings its own spark, when it is there.
        if (IsLocal && hitVFX is not null && ShotTiming.Of(ActiveWeapon) is null && PlayersTarget is { } target) ShowSpark(hitVFX, target);
    }

    void ReleaseFeedback()
    {
        var arrival = RangedArrivalSeconds();
        var remaining = arrival - (float)(Now - _oneShotStart);
        if (arrival > 0.05f && remaining > 0.02f) After(remaining, CombatImpactSync.Release);
        else CombatImpactSync.Release();
    }

    void ShowSlash(SceneObject slash, Impact blow)
    {
        var combo = blow.Combo;
        var size = MathF.Max(0.01f, combo.slashScale);
        if (slashFollow && MainHand is { } hand)
        {
            var placement = blow.Placement
                ?? new() { localPos = combo.slashLocalPos, localEuler = combo.slashLocalEuler, localScale = Vector3.One * size };
            slash.SetParent(hand);
            slash.SetLocalPlace(placement.localPos, Quaternion.FromAngles(placement.localEuler));
            slash.LocalScale = placement.localScale;
        }
        else
        {
            slash.SetPlace(Object.WorldPoint(combo.slashLocalPos), Object.Rotation * Quaternion.FromAngles(combo.slashLocalEuler));
            slash.LocalScale *= size * MathF.Max(0.1f, Object.Scale.Y);
        }
        if (slashAlternate && blow.Step % 2 == 1) slash.LocalScale = slash.LocalScale with { X = -slash.LocalScale.X };
        slash.DestroyAfter(2.5f);
    }

    void ShowSpark(Template template, SceneObject target)
    {
        var seen = SeenOf(target);
        var size = hitScaleToTarget && seen is { } body ? MathF.Max(0.1f, body.Size.Y) : Object.Scale.Y;
        var spark = template.Make(seen?.Centre ?? target.Position + Vector3.Up * hitTargetHeight, Object.Rotation);
        spark.LocalScale *= size * MathF.Max(0.01f, hitVFXScale);
        spark.DestroyAfter(2);
    }

    static Bounds? SeenOf(SceneObject thing)
    {
        Bounds? all = null;
        foreach (var renderer in thing.GetAllInChildren<Renderer>())
            if (renderer is { Enabled: true } and not (GroundMark or Glow or ParticleEmitter or WorldText or SpriteRenderer))
                all = all?.Including(renderer.Bounds) ?? renderer.Bounds;
        return all;
    }
}
