namespace Diya.Art;

/// <summary>The light of an hour before any weather is laid over it.</summary>
/// <param name="Sight">How far one sees, in metres.</param>
/// <param name="Shine">The light of sun or moon: where it comes from, its colour and its strength.</param>
readonly record struct ClearAir(
    float Hour, Colour Above, Colour Around, Colour Below, Colour Haze, float Sight, Vector3 SunWay, Vector3 MoonWay,
    (Vector3 Way, Colour Colour, float Strength, bool IsSun) Shine)
{
    /// <summary>So near the horizon, as the sine of the sun's height, sun and moon are faint: when they change places, nothing may jump.</summary>
    const float Exchange = 0.09f;

    /// <summary>The air of the lake, where nobody else keeps the day.</summary>
    public static ClearAir At(float hour, Vector3 moonWay)
    {
        var now = hour / 24;
        var sunWay = Daylight.SunWay(hour);
        float bySun = Daylight.SunStrength.At(now), byMoon = Daylight.MoonStrength.At(now);
        return new(hour, Daylight.Above.At(now), Daylight.Around.At(now), Daylight.Below.At(now), Daylight.Haze.At(now), Daylight.Sight.At(now),
            sunWay, moonWay, bySun > byMoon ? (sunWay, Daylight.Sun.At(now), bySun, true) : (moonWay, Daylight.Moon, byMoon, false));
    }

    /// <summary>The air as whoever keeps the day has just left it in the world.</summary>
    public static ClearAir AsLeft(float hour, Material sky, Light light)
    {
        Vector3 sunWay = Shader.Globals.Vector("_OndaraSunDir");
        return new(hour, Ambient.Sky, Ambient.Equator, Ambient.Ground, Fog.Colour, Fog.End, sunWay, sky.Vector("_MoonDir"),
            (-light.Object.Forward, light.Colour, light.Intensity * Maths.SmoothStep(0, 1, MathF.Abs(sunWay.Y) / Exchange), sunWay.Y > 0));
    }
}
