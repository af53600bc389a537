/*
 * Works out the look of the world from one number, timeOfDay, and writes it to the ambient light,
 * the fog, the shader globals, one light and the sky material. OnFrame moves the hour on if it is
 * allowed to and calls Apply at intervals; Apply does the writing in a fixed order and raises
 * Applied at its end. The sky is normally painted on a copy of the material, which ResolveSky
 * makes and OnDisabled takes away again.
 */
namespace Qel;

/// <summary>Turns the hour into the look of the world: its ambient light and fog, the light of sun and moon, and the sky.</summary>
public sealed partial class OndaraDayNightCycle : Component
{
    static readonly ShaderProperty dayNight = "_OndaraDayNight", dirLight = "_OndaraDirLight", sunDir = "_OndaraSunDir";
    static readonly ShaderProperty tint = "_Tint", tintOfSky = "_SkyTint", exposure = "_Exposure", nightLow = "_SkyNightColor",
        nightHigh = "_NightTintColor";
    static readonly ShaderProperty fog = "_FogColor", fogAmount = "_FogAmount", warmth = "_HorizonWarmth",
        sunset = "_SunsetTint", sunDisc = "_SunColor";
    static readonly ShaderProperty moonPicture = "_MoonTex", moonDisc = "_MoonColor", moonWidth = "_MoonSize", moonDir = "_MoonDir";

    double nextUpdate;
    Material? skyInstance, skySource;

    /// <summary>Tells the hour whose look was just written, so that weather can be laid over it.</summary>
    public event Action<float>? Applied;

    public bool IsDaytime => (SunRotation * Vector3.Forward).Y < 0;
    public float NormalizedTime => Hour / 24;

    /// <summary>
    /// Brings any value into the day: 25 becomes 1, and -1 becomes 23.
    /// </summary>
    float Hour => Maths.Repeat(timeOfDay, 24);
    /// <summary>
    /// The sun turns 15 degrees an hour: 0 at 6 o'clock, 90 at noon with the light straight down,
    /// 180 at 18.
    /// </summary>
    Quaternion SunRotation => Quaternion.FromAngles((Hour - 6) / 12 * 180, sunAzimuth, 0);

    public void Apply()
    {
        var hour = Hour;
        var now = NormalizedTime;
        var turn = SunRotation;
        // Used twice, as the intensity itself and as a factor on the three colours below.
        var strength = Ambient.Intensity = MathF.Max(ambientIntensity.At(hour), 0);
        Ambient.Sky = ambientSky.At(now) * strength;
        Ambient.Equator = ambientEquator.At(now) * strength;
        Ambient.Ground = ambientGround.At(now) * strength;
        Fog.On = true;
        Fog.Colour = fogColor.At(now);
        Fog.Start = fogStart;
        // Keeps the end beyond the start, so that the fog always has some depth.
        Fog.End = MathF.Max(fogEnd.At(hour), fogStart + 1);
        Shader.Globals.Set(dayNight, MathF.Max(surfaceDayNight.At(hour), 0));
        Shader.Globals.Set(dirLight, MathF.Max(propMoonlight.At(hour), 0));
        Shader.Globals.Set(sunDir, (Vector4)(turn * Vector3.Back));
        if (sun.Live() is { } light) Shine(light, turn);
        // After the fog, because Paint copies the fog's colour into the sky.
        if (ResolveSky() is { } sky) Paint(sky, MoonDirection(turn));
        // Must stay last, or the writes above would cover what a listener lays over them.
        Applied?.Invoke(hour);
    }

    /// <summary>Towards the moon.</summary>
    public Vector3 MoonDirection(Quaternion sunRotation)
    {
        if (!moonOppositeSun) return Quaternion.FromAngles(moonElevation, moonAzimuth, 0) * Vector3.Back;
        var sunlight = sunRotation * Vector3.Forward;
        // Scales the sun's angle down to the moon's range. At 21 o'clock the sun stands 45 degrees
        // below the horizon, so with a maximum of 26 the moon stands at 13. By day the angle is
        // negative and the moon is down. The clamp is there because rounding may push Y just past
        // 1, where Asin gives NaN.
        var (sin, cos) = MathF.SinCos(MathF.Asin(Math.Clamp(sunlight.Y, -1, 1)) * moonMaxElevation / 90);
        // At noon and midnight the sunlight is vertical and has no heading to normalise, so a
        // fixed one steps in.
        var heading = sunlight.Flat.SquaredLength < 1e-6f ? Vector3.Forward : sunlight.Flat.Normalised;
        return heading * cos + Vector3.Up * sin;
    }

    protected override void OnEnabled()
    {
        nextUpdate = 0;
        Apply();
    }

    protected override void OnFrame()
    {
        // The hour moves each frame, even when its look is not written. The limit keeps a day of
        // no length from dividing by zero.
        if (advanceAutomatically && dayLengthSeconds > 0.01f) timeOfDay = Maths.Repeat(timeOfDay + 24 / dayLengthSeconds * Clock.Step, 24);
        if (Clock.UnscaledTime < nextUpdate) return;
        nextUpdate = Clock.UnscaledTime + MathF.Max(updateInterval, 0);
        Apply();
    }

    protected override void OnDisabled()
    {
        if (skyInstance is null) return;
        // The next scene may have put up its own sky already.
        if (Sky.Material == skyInstance) Sky.Material = skySource;
        skyInstance.Destroy();
        skyInstance = null;
    }

    void Shine(Light light, Quaternion turn)
    {
        var sunlight = turn * Vector3.Forward;
        (light.Object.Forward, light.Colour, light.Intensity) = sunlight.Y < 0
            ? (sunlight, sunColor.At(NormalizedTime), MathF.Max(sunIntensity.At(Hour), 0))
            : (-MoonDirection(turn), moonLightColor, Maths.Lerp(0.45f, 1, 4 * sunlight.Y) * moonLightIntensity);
        light.Enabled = light.Intensity > 0.001f;
    }

    Material? ResolveSky()
    {
        if ((skybox ?? Sky.Material).Live() is not { } source) return null;
        if (!useSkyboxInstance) return Sky.Material = source;
        // With no skybox set, the source found above is by now the copy itself; this check keeps
        // it from being copied again at each update. A source with another shader gets a new copy.
        if (skyInstance is not null && skyInstance.Shader == source.Shader) return skyInstance;
        skySource = source;
        return Sky.Material = skyInstance = new(source) { Name = $"{source.Name} (cycle instance)" };
    }

    void Paint(Material sky, Vector3 moon)
    {
        var (hour, now) = (Hour, NormalizedTime);
        Set(tint, (Vector4)skyTint.At(now));
        // Skies name their tint differently; Set skips the name that the material lacks.
        Set(tintOfSky, (Vector4)skyTint.At(now));
        SetNumber(exposure, skyExposure.At(hour));
        Set(nightLow, (Vector4)skyNightColor.At(now));
        Set(nightHigh, (Vector4)nightTintColor.At(now));
        Set(fog, (Vector4)Fog.Colour);
        SetNumber(fogAmount, skyFogAmount);
        SetNumber(warmth, horizonWarmth.At(hour));
        Set(sunset, (Vector4)sunsetTint.WithAlpha(Maths.Clamp01(sunsetStrength.At(hour))));
        Set(sunDisc, (Vector4)sunColor.At(now));
        SetNumber(moonWidth, moonSize);
        Set(moonDisc, (Vector4)moonColor.At(now));
        Set(moonDir, (Vector4)moon);
        if (moonTexture is not null && sky.Has(moonPicture)) sky.Set(moonPicture, moonTexture);

        // Plain numbers travel in the x of a vector, so that they pass through the same check.
        void SetNumber(ShaderProperty property, float value) => Set(property, new(value, 0, 0, 0));

        void Set(ShaderProperty property, Vector4 value)
        {
            if (sky.Has(property)) sky.Set(property, value);
        }
    }
}
