namespace Diya.Art;

/// <summary>The roads of a country as curves, with a table of how far every spot is from the nearest.</summary>
sealed class RoadNet
{
    const int Cells = 1024;
    /// <summary>Beyond this many metres nobody asks.</summary>
    const float Far = 6;

    readonly float[] beside = new float[Cells * Cells];
    readonly Vector2 origin;
    readonly float cell;

    public RoadNet(LandPlan.Road[] roads, Vector2 origin, float side)
    {
        this.origin = origin;
        cell = side / Cells;
        Array.Fill(beside, Far);
        foreach (var road in roads)
        {
            var curve = Curve(road);
            for (var i = 1; i < curve.Length; i++) Tread(curve[i - 1], curve[i], road.Width / 2);
        }
    }

    /// <summary>Metres from the nearest road's edge; negative on it.</summary>
    public float DistanceAt(float x, float z) => beside[Index(z - origin.Y) * Cells + Index(x - origin.X)];

    /// <summary>Where a road's lamps stand: left and right in turn, a step beside it.</summary>
    public static IEnumerable<Vector2> Lamps(LandPlan.Road road)
    {
        if (road.Lamps <= 0) yield break;
        var curve = Curve(road);
        var ahead = road.Lamps / 2;
        var side = 1;
        for (var i = 1; i < curve.Length; i++)
        {
            var leg = curve[i] - curve[i - 1];
            var way = leg.Normalised;
            for (; ahead < leg.Length; ahead += road.Lamps, side = -side)
                yield return curve[i - 1] + way * ahead + new Vector2(way.Y, -way.X) * (side * (road.Width / 2 + 0.6f));
            ahead -= leg.Length;
        }
    }

    /// <summary>Corners are cut again and again, as walkers do.</summary>
    static Vector2[] Curve(LandPlan.Road road)
    {
        var line = road.Through;
        for (var round = 0; round < 3 && line.Length > 2; round++)
        {
            var cut = line.Zip(line[1..])
                .SelectMany(static leg => (float[])[0.25f, 0.75f], static (leg, share) => Vector2.Lerp(leg.First, leg.Second, share));
            line = [line[0], .. cut, line[^1]];
        }
        return line;
    }

    int Index(float metres) => Math.Clamp((int)(metres / cell), 0, Cells - 1);

    void Tread(Vector2 from, Vector2 to, float halfWidth)
    {
        var reach = Vector2.One * (halfWidth + Far);
        Vector2 low = Vector2.Min(from, to) - reach - origin, high = Vector2.Max(from, to) + reach - origin, leg = to - from;
        for (var row = Index(low.Y); row <= Index(high.Y); row++)
            for (var column = Index(low.X); column <= Index(high.X); column++)
            {
                var off = origin + new Vector2(column + 0.5f, row + 0.5f) * cell - from;
                var away = (off - leg * Maths.Clamp01(Vector2.Dot(off, leg) / leg.SquaredLength)).Length - halfWidth;
                beside[row * Cells + column] = MathF.Min(beside[row * Cells + column], away);
            }
    }
}
