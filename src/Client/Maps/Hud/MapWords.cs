/*
 * Turns positions, distances and levels into short texts, working from the arguments alone and
 * keeping no state. Where there is nothing to say, Bearing and LevelVsYou return an empty string
 * but PeopleNear returns null, so a caller has to expect both.
 */
using static System.FormattableString;

namespace Qel;

/// <summary>How the maps put places, distances and levels into words.</summary>
public static class MapWords
{
    static readonly string[] bearings = ["north", "north-east", "east", "south-east", "south", "south-west", "west", "north-west"];

    public static string Coordinates(Vector3 world) => Invariant($"{(int)MathF.Round(world.X)}, {(int)MathF.Round(world.Z)}");

    public static string DistanceText(float metres) =>
        metres >= 1000 ? Invariant($"{metres / 1000:F1} KM") : Invariant($"{MathF.Round(metres)} M");

    public static string Plural(int count, string one, string many) => $"{count} {(count == 1 ? one : many)}";

    /// <summary>North is up the map's picture. Empty for what is the same spot there.</summary>
    public static string Bearing(OndaraMapCoords? coords, Vector3 from, Vector3 to)
    {
        const float SameSpot = 0.002f;
        // Null coords make the whole subtraction null, which fails the pattern just as too short a
        // way does.
        if (coords?.WorldToMap(to) - coords?.WorldToMap(from) is not { Length: >= SameSpot } way) return "";
        // With X given first, 0 is up the picture and angles grow clockwise. 350 degrees gives
        // 7.8, rounds to 8 and wraps to 0, "north".
        var degrees = Maths.Repeat(MathF.Atan2(way.X, way.Y) * Maths.Degrees, 360);
        return bearings[(int)MathF.Round(degrees / 45) % bearings.Length];
    }

    /// <summary>
    /// A lead of 5 is "far above you", 1 to 4 "above you", 0 to -9 "your match".
    /// </summary>
    public static string LevelVsYou(int level, int mine) => mine < 1 ? "" : (level - mine) switch
    {
        > 4 => "far above you",
        > 0 => "above you",
        >= -9 => "your match",
        _ => "far below you",
    };

    /// <summary>"Barro, Padu, Sisel and 2 more"; null when nobody is there.</summary>
    public static string? PeopleNear(OndaraDirectory? directory, Vector3 at, float radius, int most)
    {
        var near = directory?.All(OndaraFindKind.Npc).Where(person => Off(person) <= radius).OrderBy(Off).ToList();
        if (near is not { Count: > 0 }) return null;
        var names = string.Join(", ", near.Take(most).Select(static person => person.name));
        return near.Count > most ? $"{names} and {near.Count - most} more" : names;

        float Off(OndaraDirectory.Entry person) => (OndaraDirectory.Nearest(person, at, out _) - at).Flat.Length;
    }
}
