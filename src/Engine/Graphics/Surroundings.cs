namespace Diya;

/// <summary>Haze that grows with distance, from nothing at <see cref="Start"/> to its full colour at <see cref="End"/>.</summary>
public static class Fog
{
    public static bool On { get; set; }
    public static Colour Colour { get; set; }
    /// <summary>In metres.</summary>
    public static float Start { get; set; }
    public static float End { get; set; }

    /// <summary>How thick the mist is that lies over the ground, 0 to 1. It takes the fog's colour.</summary>
    public static float Mist { get; set; }
    /// <summary>The height at which it lies, and how many metres above there is only half of it.</summary>
    public static float MistLevel { get; set; }
    public static float MistHeight { get; set; }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        On = false;
        Colour = new(0.5f, 0.5f, 0.5f);
        (Start, End) = (0, 300);
        Mist = 0;
        MistLevel = 0;
        MistHeight = 6;
    }
}

/// <summary>The light that comes from everywhere: from above, from the sides and from the ground.</summary>
public static class Ambient
{
    public static Colour Sky { get; set; }
    public static Colour Equator { get; set; }
    public static Colour Ground { get; set; }
    public static float Intensity { get; set; }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Sky = new(0.42f, 0.45f, 0.52f);
        Equator = new(0.33f, 0.34f, 0.37f);
        Ground = new(0.2f, 0.19f, 0.18f);
        Intensity = 1;
    }
}

/// <summary>Clear air with a light of its own, for stages: a person in a window looks the same by day and by night.</summary>
public sealed record Air(Colour Sky, Colour Equator, Colour Ground)
{
    /// <summary>Dim, cool from above and warm from below: lamps do the rest.</summary>
    public static Air OfStages { get; } = new(new(0.36f, 0.38f, 0.50f), new(0.23f, 0.21f, 0.25f), new(0.23f, 0.16f, 0.13f));
}

/// <summary>The sky, behind everything in the pictures of cameras that clear to it.</summary>
public static class Sky
{
    public static Material? Material { get; set; }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => Material = null;
}
