namespace Diya.Art;

/// <summary>The heights of a square country.</summary>
public sealed class Terrain
{
    /// <summary>Metres from one height to the next.</summary>
    public const float Step = 2.4f;
    public const float WaterLevel = TempleTown.LakeLevel;

    /// <summary>Levelled ground lies a little below its site, so that floors and feet are on top of it.</summary>
    internal const float Sunk = 0.04f;

    const float LakeBed = -4, Lowland = 0.5f;
    /// <summary>How far a shore strays to either side of its plan.</summary>
    const float Ragged = 8;

    /// <param name="origin">The corner with the least X and Z.</param>
    public Terrain(LandPlan plan, Vector3 origin, float side)
    {
        Plan = plan;
        Origin = new(origin.X, origin.Z);
        Side = side;
        Cells = (int)MathF.Round(side / Step);
        Heights = new float[Cells + 1, Cells + 1];
        Parallel.For(0, Cells + 1, row =>
        {
            for (var column = 0; column <= Cells; column++) Heights[row, column] = Raise(Origin.X + column * Step, Origin.Y + row * Step);
        });
    }

    public LandPlan Plan { get; }
    public Vector2 Origin { get; }
    public float Side { get; }
    public int Cells { get; }
    /// <summary>The heights by row (Z) and column (X).</summary>
    public float[,] Heights { get; }

    /// <summary>
    /// The area that a sheet of water has to cover, and no more, since it costs a mirrored picture while it is in view. Null for a dry country.
    /// </summary>
    public Rect? Waters => Plan.Lakes.Length == 0 ? null : Plan.Lakes.Select(static lake => lake.Frame.Grown(Ragged)).Aggregate(Rect.Union);

    /// <summary>The land that people can reach, as far as the mountains go.</summary>
    internal Rect Inland => new Rect(Origin.X, Origin.Y, Side, Side).Grown(-Plan.RimWidth * 0.62f);

    /// <summary>The height of the ground, on the same two triangles of each cell that feet meet.</summary>
    public float HeightAt(float x, float z)
    {
        float across = Math.Clamp((x - Origin.X) / Step, 0, Cells), along = Math.Clamp((z - Origin.Y) / Step, 0, Cells);
        int column = Math.Min((int)across, Cells - 1), row = Math.Min((int)along, Cells - 1);
        float u = across - column, v = along - row;
        float a = Heights[row, column], b = Heights[row, column + 1], c = Heights[row + 1, column], d = Heights[row + 1, column + 1];
        return u + v <= 1 ? a + (b - a) * u + (c - a) * v : d + (c - d) * (1 - u) + (b - d) * (1 - v);
    }

    public Vector3 NormalAt(float x, float z) =>
        new Vector3(HeightAt(x - Step, z) - HeightAt(x + Step, z), 2 * Step, HeightAt(x, z - Step) - HeightAt(x, z + Step)).Normalised;

    internal Vector3 Corner(int column, int row) => new(Origin.X + column * Step, Heights[row, column], Origin.Y + row * Step);

    /// <summary>Where something stands that is put at a point.</summary>
    internal Vector3 Footing(Vector2 point) => new(point.X, HeightAt(point.X, point.Y) + Sunk, point.Y);

    /// <summary>Numbers from 0 to 1 that swell and sink over about so many metres.</summary>
    internal float Swell(float x, float z, float metres, int seed, int layers = 3)
    {
        const int Waves = 256;
        return Noise.At(x / (metres * Waves), z / (metres * Waves), Waves, layers, Plan.Seed * 31 + seed);
    }

    float Raise(float x, float z)
    {
        var rough = Swell(x, z, 26, 1) - 0.5f;
        var height = Lowland + Plan.Roll * Swell(x, z, 70, 2) + Rim(x, z);
        foreach (var hill in Plan.Hills)
            height += hill.Position.Y * (1 + 0.5f * rough) * Maths.SmoothStep(0, 1, -hill.Distance(x, z) / hill.Radius);
        foreach (var lake in Plan.Lakes) height = Flood(height, lake.Distance(x, z) + 2 * Ragged * rough);
        foreach (var level in Plan.Levels)
        {
            var beyond = level.Distance(x, z) / (level.Bank * (1 + rough));
            height = Maths.SmoothStep(level.Position.Y - Sunk, height, beyond);
        }
        return height;
    }

    float Rim(float x, float z)
    {
        var fromMiddle = new Vector2(MathF.Abs(x - Origin.X - Side / 2), MathF.Abs(z - Origin.Y - Side / 2));
        var share = 1 - (Side / 2 - MathF.Max(fromMiddle.X, fromMiddle.Y)) / Plan.RimWidth;
        if (share <= 0) return 0;
        var crest = 1 - MathF.Abs(2 * Swell(x, z, 75, 3) - 1);
        return Plan.RimHeight * Maths.SmoothStep(0, 1, share * 1.15f) * (0.25f + 0.95f * crest * crest);
    }

    /// <summary>The higher the land, the farther from the water it begins to fall.</summary>
    static float Flood(float height, float fromShore) => fromShore < 0
        ? MathF.Min(height, Maths.Lerp(WaterLevel, LakeBed, -fromShore / 18))
        : MathF.Min(height, WaterLevel + fromShore * 0.1f + fromShore * fromShore * 0.004f);
}
