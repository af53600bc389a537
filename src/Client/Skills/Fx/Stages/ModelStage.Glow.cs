using static Qel.OndaraFxEffect;

namespace Qel;

// The three looks of a model: plain, the glow of a skill, and the breathing glow of wings.
sealed partial class ModelStage
{
    static readonly ShaderProperty colourValue = "_Color", intensityValue = "_Intensity", premultiplied = "_Premul";
    static readonly ShaderProperty rim = "_Fresnel", rimPower = "_FresnelPower", shimmer = "_Distort", shimmerSpeed = "_DistortSpeed";

    bool glowsAsWings;
    int glowTier;
    float glowIntensity;
    Colour tint;

    void ChooseLook()
    {
        glowsAsWings = WingGlow && Fx.IsWingFx;
        glowTier = glowsAsWings ? 0 : Fx.SkillGlowTier(Def.texture, out glowIntensity);
        tint = SkillGlowFxTint.GetValueOrDefault(Fx.FxName);
    }

    void Paint(Colour colour)
    {
        var values = renderer.Overrides;
        var alpha = colour.A;
        if (glowsAsWings)
        {
            colour = Saturated(colour, 0.299f * colour.R + 0.587f * colour.G + 0.114f * colour.B, WingSaturation);
            Breathe(values);
        }
        else if (glowTier > 0)
        {
            colour = Colour.Lerp(colour, tint, tint.A);
            colour = Saturated(colour, 0.2126f * colour.R + 0.7152f * colour.G + 0.0722f * colour.B, SkillGlowSaturation);
            values.Set(intensityValue, glowIntensity);
            values.Set(premultiplied, glowTier == 2 ? 1 : 0);
        }
        values.Set(colourValue, new Colour(colour.R * alpha, colour.G * alpha, colour.B * alpha, glowTier == 2 ? 1 : alpha));
    }

    void Breathe(PropertyBlock values)
    {
        // Each pair of wings has a beat of its own. It goes by the effect, since a stage is made anew in every cycle.
        var phase = (Fx.Id & 1023) / 1023.0;
        var pulse = WingPulsePeriod > 0.01f ? (float)Math.Sin(Math.Tau * (Clock.Time / WingPulsePeriod + phase)) : 0;
        values.Set(intensityValue, WingGlowIntensity * (1 + pulse * WingPulse));
        values.Set(rim, WingRim);
        values.Set(rimPower, WingRimPower);
        values.Set(shimmer, WingShimmer);
        values.Set(shimmerSpeed, WingShimmerSpeed);
    }

    static Colour Saturated(Colour colour, float grey, float by)
    {
        float Part(float value) => MathF.Max(0, grey + (value - grey) * by);
        return new(Part(colour.R), Part(colour.G), Part(colour.B));
    }
}
