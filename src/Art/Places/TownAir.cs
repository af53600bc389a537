using static Diya.WeatherValue;

namespace Diya.Art;

/// <summary>
/// Gives the town the light of the hour and the weather of the world. Where the world has neither, it is a clear night with a full moon.
/// </summary>
public sealed class TownAir : Component
{
    const float Night = 22.2f;
    /// <summary>The seconds in which the weather changes: at an arrival it is there almost at once, and after that it goes slowly.</summary>
    const float Arrival = 2, Change = 4;

    static readonly ShaderProperty zenith = "_DayZenith", horizon = "_DayHorizon", sunset = "_SunsetTint",
        cloudColour = "_CloudColor", clouds = "_Clouds", overcast = "_Overcast", fogColour = "_FogColor", fogAmount = "_FogAmount",
        sunColour = "_SunColor", sunWay = "_OndaraSunDir", moonWay = "_MoonDir", moonPhase = "_MoonPhase", mist = "_Mist",
        deep = "_Deep", exposure = "_Exposure", emission = "_EmissionColor";

    public Light Light = null!;
    public Water? Lake;
    /// <summary>Towards a moon that never moves. With one it is always a clear night, whatever the world has.</summary>
    public Vector3? StillMoon;
    /// <summary>As seen from the lake, in radians.</summary>
    public float MoonSize = 0.085f, HillHeight = 0.17f;

    /// <summary>Somebody else keeps the day and puts up the sky, and calls <see cref="LayOver"/> after each change.</summary>
    public bool IsLed;

    Material? sky;
    ClearAir clear;
    double came;
    float hour = Night, cloudy, hazy, misty, phase = 0.5f;

    /// <summary>How hard it rains, 0 to 1.</summary>
    public float Rain { get; private set; }
    /// <summary>How wet the stones are, 0 to 1: from rain, and by night a little from dew.</summary>
    public float Wet => MathF.Max(Maths.Clamp01(Rain * 2), 0.5f * Maths.SmoothStep(0, 1, Daylight.Lamps.At(clear.Hour / 24) * 2 - 1));
    /// <summary>How bright lightning makes the sky now.</summary>
    public float Flash { get; set; }

    /// <summary>Gives a place the light of sun and moon, and a lake if there is a rectangle of X and Z for it.</summary>
    public static TownAir Surround(SceneObject place, Rect? waters)
    {
        var light = place.Child("Sun and moon").Add<Light>(static light => light.Shape = LightShape.Sun);
        var lake = waters is { } area ? Pour(place.Child("Lake"), area) : null;
        return place.Child("Air").Add<TownAir>(air => (air.Light, air.Lake) = (light, lake));
    }

    static Water Pour(SceneObject lake, Rect area)
    {
        lake.LocalPosition = new(area.Centre.X, TempleTown.LakeLevel, area.Centre.Y);
        return lake.Add<Water>(water => (water.Size, water.Material) = (area.Size, new("Water")));
    }

    /// <param name="floor">Where drops splash at height 0.</param>
    public void LetItRain(Rect floor)
    {
        var rain = Object.Child("Rain").Add<Rain>(rain => rain.Floor = floor);
        rain.Object.Add<TownRain>(town =>
        {
            town.Air = this;
            town.Rain = rain;
            town.Lake = Lake;
        });
    }

    protected override void OnEnabled()
    {
        came = Clock.Time;
        if (IsLed) return;
        Sky.Material = sky = new Material("Sky");
        sky.Set("_MoonSize", MoonSize);
        sky.Set("_RidgeHeight", HillHeight);
        OnFrame();
    }

    /// <summary>Other places have lamps, too.</summary>
    protected override void OnDisabled() => Lamps.Brightness = Ambient.Intensity = 1;

    protected override void OnFrame()
    {
        Follow();
        if (!IsLed) clear = ClearAir.At(hour, MoonWay);
        Paint();
    }

    /// <summary>Takes the light that the world has now as that of a clear day at this hour.</summary>
    public void LayOver(float hourOfDay)
    {
        if ((sky = Sky.Material) is null) return;
        clear = ClearAir.AsLeft(hourOfDay, sky, Light);
        Paint();
    }

    void Paint()
    {
        if (sky is null) return;
        PaintSky(sky, clear.Hour / 24);
        PaintAir(clear.Hour / 24);
        Shine(clear.Hour / 24);
    }

    bool FollowsTheWorld => Weather.On && StillMoon is null;

    void Follow()
    {
        var share = Clock.Time < came + Arrival ? 1 : 1 - MathF.Exp(-Clock.Step / Change);
        float Towards(float now, WeatherValue value, float otherwise) => now + ((FollowsTheWorld ? Weather.Get(value) : otherwise) - now) * share;
        var wanted = FollowsTheWorld ? (float)Weather.GameTime.TimeOfDay.TotalHours : Night;
        // Around the clock the short way.
        hour = Maths.Repeat(hour + Maths.DeltaAngle(hour * 15, wanted * 15) / 15 * share, 24);
        cloudy = Towards(cloudy, CloudPower, 0.4f);
        hazy = Towards(hazy, FogDistancePower, 0);
        misty = Towards(misty, FogHeightPower, 0);
        Rain = Towards(Rain, RainPower, 0);
        phase = Towards(phase, MoonPhase, 0.5f);
    }

    /// <summary>How far the clouds are closed. They take the colours away, and some of the light.</summary>
    float Closed => Maths.SmoothStep(0, 1, (cloudy - 0.4f) / 0.6f);

    Colour Under(Colour bright, float dim)
    {
        var grey = bright.Grey;
        return Colour.Lerp(bright, new Colour(grey * 0.96f, grey, grey * 1.06f, bright.A) * dim, Closed * 0.85f);
    }

    Vector3 MoonWay => StillMoon ?? Vista.Moon ?? Daylight.MoonWay(hour);

    /// <summary>How much of the moon is lit.</summary>
    float Moonlit => 0.5f - 0.5f * MathF.Cos(phase * MathF.Tau);

    void PaintSky(Material sky, float now)
    {
        sky.Set(sunWay, (Vector4)clear.SunWay);
        sky.Set(moonWay, (Vector4)clear.MoonWay);
        sky.Set(moonPhase, phase);
        sky.Set(sunColour, Daylight.Sun.At(now) * (1 - Closed));
        sky.Set(zenith, Under(Daylight.Zenith.At(now), 1.1f));
        sky.Set(horizon, Under(Daylight.Horizon.At(now), 0.8f));
        var glow = Daylight.Glow.At(now);
        sky.Set(sunset, glow.WithAlpha(glow.A * (1 - 0.9f * Closed)));
        var cloud = Daylight.Clouds.At(now);
        sky.Set(cloudColour, Under(cloud, 0.72f).WithAlpha(cloud.A));
        sky.Set(clouds, 0.4f + cloudy);
        sky.Set(overcast, Closed);
        sky.Set(exposure, 1 + 1.6f * Flash);
        sky.Set(fogColour, Under(clear.Haze, 0.85f));
        sky.Set(fogAmount, 0.9f * hazy);
        sky.Set(mist, Maths.Lerp(1.6f * Daylight.Mist.At(now), 1.4f, misty));
    }

    void PaintAir(float now)
    {
        Ambient.Sky = Under(clear.Above, 0.9f);
        Ambient.Equator = Under(clear.Around, 0.85f);
        Ambient.Ground = Under(clear.Below, 0.8f);
        Ambient.Intensity = 1 + 1.5f * Flash;
        Fog.On = true;
        Fog.Colour = Under(clear.Haze, 0.85f);
        Fog.Start = Maths.Lerp(20, 4, hazy);
        Fog.End = Maths.Lerp(clear.Sight, 70, hazy);
        Fog.Mist = Maths.Lerp(Daylight.Mist.At(now), 1, misty);
        Fog.MistLevel = TempleTown.LakeLevel;
        Fog.MistHeight = Maths.Lerp(9, 14, misty);
        Lake?.Material?.Set(deep, Under(Daylight.Water.At(now), 0.8f));
    }

    /// <summary>The sun by day, the moon by night, and what people light themselves.</summary>
    void Shine(float now)
    {
        var (way, colour, strength, isSun) = clear.Shine;
        var share = isSun ? 1 - 0.8f * Closed : (0.35f + 0.65f * Moonlit) * (1 - 0.6f * Closed);
        Light.Object.Forward = -way;
        Light.Colour = colour;
        Light.Intensity = strength * share;
        // They are lit under dark clouds, too.
        Lamps.Brightness = MathF.Max(Daylight.Lamps.At(now), 0.6f * Closed);
        Stone.Lights.Set(emission, Colour.White * Lamps.Brightness);
        Stone.Lights.Tint = Colour.Lerp(new(0.35f, 0.24f, 0.20f), Colour.White, Lamps.Brightness);
    }
}
