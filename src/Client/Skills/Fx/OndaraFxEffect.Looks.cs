/*
 * Answers from the settings and the name tables how this effect is to look: its pack, plane size,
 * muted stages and glow. The pack tests come first in the chain, as HasSkillLook decides both the
 * scope of plane fixes and whether a texture may glow. Results are worked out at each call and not
 * stored.
 */
namespace Qel;

// What the settings and the tables mean for this one effect.
public sealed partial class OndaraFxEffect
{
    public bool IsWingFx => NameIn(WingFx);

    public bool IsPlayerPack =>
        definition is { mapKey.Length: 0 } && definition.sourceFile.StartsWith("fxPC", StringComparison.OrdinalIgnoreCase);

    public bool MobSkillLook => !IsPlayerPack && NameIn(SkillLookMapFx);
    public bool HasSkillLook => IsPlayerPack || MobSkillLook;

    /// <summary>Its textures are shown with their top up.</summary>
    public bool Upright => UprightSprites == UprightMode.All || UprightSprites == UprightMode.WingsOnly && IsWingFx;

    public bool NameIn(HashSet<string> set) => FxName.Length > 0 && set.Contains(FxName);

    public bool InPlaneFixScope(PlaneFixScope scope) =>
        definition is not null && (scope == PlaneFixScope.All || scope == PlaneFixScope.PlayerEffects && HasSkillLook);

    public float PlaneSize(string? texture)
    {
        if (FxName.Length == 0) return 1;
        // An entry for effect and texture together goes before one for the effect alone; without
        // either the size is 1.
        if (!string.IsNullOrEmpty(texture) && PlaneSizeFx.TryGetValue($"{FxName}/{texture}", out var size)) return size;
        return PlaneSizeFx.GetValueOrDefault(FxName, 1);
    }

    /// <summary>
    /// With ColorCycles at 2, a period of 4 seconds becomes 2. Values up to 1.001, zero included,
    /// leave the period alone.
    /// </summary>
    public static float ColorPeriod(float period) => ColorCycles > 1.001f ? period / ColorCycles : period;

    public static bool MutedByTable(string name, int index) => MuteStagesFx.TryGetValue(name, out var muted) && muted.Contains(index);

    /// <summary>How a model with that texture glows: 0 not at all, 1 or 2. A dim texture is given more intensity.</summary>
    public int SkillGlowTier(string? texture, out float intensity)
    {
        intensity = 1;
        if (SkillGlow == GlowMode.Off || IsWingFx) return 0;
        // An entry here skips the texture tables and the MayGlow test. Its value is the intensity
        // itself, and zero or less turns the glow off.
        if (MapModelGlowFx.TryGetValue(FxName, out var own))
        {
            if (own <= 0) return 0;
            intensity = own;
            return 1;
        }
        if (string.IsNullOrEmpty(texture) || !MayGlow) return 0;
        // A texture in both tables gets tier 1, with the level from that table.
        var tier = SkillGlowTextures.TryGetValue(texture, out var level) ? 1 : SkillEmissiveTextures.TryGetValue(texture, out level) ? 2 : 0;
        if (tier == 0) return 0;
        // A level of 255 gives a gain of 1, and 128 gives about 2.3 if the maximum allows it. The
        // upper bound is held at 1 or more because Math.Clamp throws when its bounds cross.
        var gain = Math.Clamp(MathF.Pow(Math.Clamp(level, 1, 255) / 255f, -1.2f), 1, MathF.Max(SkillGlowDimGainMax, 1));
        intensity = gain * SkillGlowFxIntensity.GetValueOrDefault(FxName, SkillGlowIntensity);
        return tier;
    }

    /// <summary>
    /// GlowMode.Off does not get this far, as SkillGlowTier has already returned.
    /// </summary>
    bool MayGlow => HasSkillLook && SkillGlow switch
    {
        GlowMode.Listed => NameIn(SkillGlowFx),
        GlowMode.SkillEffects => NameIn(SkillEffectFx) || NameIn(SkillGlowFx) || MobSkillLook,
        _ => true,
    };
}
