namespace Qel;

// Two lamps that breathe, and flash for an awakening.
public sealed partial class QelSanctumStageRig
{
    /// <summary>The height of the figure that the lamps were first set for.</summary>
    const float LIGHT_REF_METRES = 0.966f;

    /// <summary>A light with the values that it returns to.</summary>
    sealed record Lamp(Light Light, float BaseIntensity, Colour BaseColor);

    /// <summary>The share by which the light swells and sinks, and the seconds of one breath.</summary>
    public float idleLightBreathe = 0.11f, idleLightPeriod = 5.5f;

    /// <summary>The seconds in which a flash rises and falls, and how many times the usual light it adds.</summary>
    public float pulseAttack = 0.09f, pulseDecay = 1, pulseIntensityGain = 2.1f;

    Lamp? keyLight, rimLight;
    /// <summary>Since the flash began; below 0 without one.</summary>
    float pulseTime = -1;
    Colour pulseColor = Colour.White;

    /// <summary>Lets the lights flash in a colour.</summary>
    public void Pulse(Colour tint)
    {
        pulseColor = tint;
        pulseTime = 0;
    }

    void CreateLights()
    {
        var k = Math.Clamp(FigureBoxPixels / MathF.Max(PixelsPerMetre * LIGHT_REF_METRES, Tiny), 1, 4);
        keyLight = CreateLight("QelStageKey", new Vector3(1.6f, 2.4f, -1.8f) * k, 1.35f * k * k, new(1, 0.93f, 0.78f), 9 * k);
        rimLight = CreateLight("QelStageRim", new Vector3(-1.2f, 1.8f, 2) * k, k * k, new(0.85f, 0.72f, 0.45f), 8 * k);
        pulseTime = -1;
    }

    Lamp CreateLight(string lightName, Vector3 pos, float intensity, Colour color, float range)
    {
        var light = new SceneObject(lightName, Object) { Position = STAGE_POS + pos, Layer = StageLayer }.Add<Light>();
        light.Colour = color;
        light.Intensity = intensity;
        light.Range = range;
        light.Mask = Layers.Mask(StageLayer);
        return new(light, intensity, color);
    }

    void Breathe()
    {
        const float RimAhead = 2.1f;
        var pulse = AdvancePulse();
        Shine(keyLight, Wave(idleLightPeriod), pulse);
        Shine(rimLight, Wave(idleLightPeriod, RimAhead), pulse);
    }

    void Shine(Lamp? lamp, float breath, float pulse)
    {
        const float MostTint = 0.85f;
        if (lamp?.Light.Live() is not { } light) return;
        light.Intensity = lamp.BaseIntensity * (1 + MathF.Max(idleLightBreathe, 0) * breath + pulse * pulseIntensityGain);
        light.Colour = Colour.Lerp(lamp.BaseColor, pulseColor, MostTint * pulse);
    }

    /// <summary>The strength of the flash in this frame, 0 to 1.</summary>
    float AdvancePulse()
    {
        if (pulseTime < 0) return 0;
        pulseTime += Clock.UnscaledStep;
        if (pulseTime <= pulseAttack) return pulseAttack > 0 ? pulseTime / pulseAttack : 1;
        var level = 1 - (pulseTime - pulseAttack) / MathF.Max(pulseDecay, Tiny);
        if (level <= 0) pulseTime = -1;
        return MathF.Max(level, 0);
    }
}
