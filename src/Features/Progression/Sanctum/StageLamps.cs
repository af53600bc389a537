namespace Qel;

/// <summary>Two lamps that breathe, and flash for an awakening.</summary>
sealed class StageLamps
{
    /// <summary>A light with the values that it returns to.</summary>
    sealed record Lamp(Light Light, float BaseIntensity, Colour BaseColor);

    /// <summary>A flash: the seconds in which it rises and falls, and how many times the usual light it adds.</summary>
    public readonly record struct Flash(Colour Tint, float Attack, float Decay, float Gain);

    readonly Lamp keyLight, rimLight;
    Flash flash;
    /// <summary>Since the flash began; below 0 without one.</summary>
    float pulseTime = -1;

    /// <param name="k">How many times as large the figure is as the one that the lamps were first set for.</param>
    public StageLamps(SceneObject owner, int layer, float k)
    {
        keyLight = CreateLight("QelStageKey", new Vector3(1.6f, 2.4f, -1.8f) * k, 1.35f * k * k, new(1, 0.93f, 0.78f), 9 * k);
        rimLight = CreateLight("QelStageRim", new Vector3(-1.2f, 1.8f, 2) * k, k * k, new(0.85f, 0.72f, 0.45f), 8 * k);

        Lamp CreateLight(string lightName, Vector3 pos, float intensity, Colour color, float range)
        {
            var light = new SceneObject(lightName, owner) { Position = QelSanctumStageRig.STAGE_POS + pos, Layer = layer }.Add<Light>();
            light.Colour = color;
            light.Intensity = intensity;
            light.Range = range;
            light.Mask = Layers.Mask(layer);
            return new(light, intensity, color);
        }
    }

    public IEnumerable<SceneObject> Objects => [keyLight.Light.Object, rimLight.Light.Object];

    public void Pulse(Flash wanted)
    {
        flash = wanted;
        pulseTime = 0;
    }

    /// <param name="swell">The share by which the light swells and sinks.</param>
    /// <param name="period">The seconds of one breath.</param>
    public void Breathe(float swell, float period)
    {
        const float RimAhead = 2.1f;
        var pulse = AdvancePulse();
        Shine(keyLight, swell * QelSanctumStageRig.Wave(period), pulse);
        Shine(rimLight, swell * QelSanctumStageRig.Wave(period, RimAhead), pulse);
    }

    void Shine(Lamp lamp, float breath, float pulse)
    {
        const float MostTint = 0.85f;
        if (lamp.Light.Live() is not { } light) return;
        light.Intensity = lamp.BaseIntensity * (1 + breath + pulse * flash.Gain);
        light.Colour = Colour.Lerp(lamp.BaseColor, flash.Tint, MostTint * pulse);
    }

    /// <summary>The strength of the flash in this frame, 0 to 1.</summary>
    float AdvancePulse()
    {
        if (pulseTime < 0) return 0;
        pulseTime += Clock.UnscaledStep;
        if (pulseTime <= flash.Attack) return flash.Attack > 0 ? pulseTime / flash.Attack : 1;
        var level = 1 - (pulseTime - flash.Attack) / MathF.Max(flash.Decay, 0.0001f);
        if (level <= 0) pulseTime = -1;
        return MathF.Max(level, 0);
    }
}
