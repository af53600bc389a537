namespace Diya.Art;

/// <summary>The lamplit way through the lake: 8 metres wide along +Z, with steps into the water at its start and at its right side.</summary>
static class Causeway
{
    public const float HalfWidth = 4, Start = -14, End = 60 - GreatTemple.Wide;
    const float Kerb = 0.7f, KerbHeight = 0.26f, Bed = -2.5f;

    // The steps at the side, and how all steps into the lake are cut.
    const float SideFrom = 8, SideTo = 14, Rise = 0.16f, Depth = 0.4f;
    const int Steps = 9;

    static readonly Colour paving = new(0.46f, 0.43f, 0.45f);

    /// <param name="fromLand">It starts on a shore, not with steps out of the water.</param>
    public static void Build(SceneObject causeway, bool fromLand)
    {
        // In stretches, so that each gets the light of its own lamps.
        const float Stretch = 6.25f;
        for (var start = Start; start < End - 0.01f; start += Stretch)
        {
            var end = MathF.Min(End, start + Stretch);
            Works.Raise(causeway.Child($"Stretch {start:0}"), paving, (0, works => Pave(works.Floor, start, end)));
        }
        IntoTheLake(causeway.Child("Side steps"), new(HalfWidth, 0, (SideFrom + SideTo) / 2), -90, SideTo - SideFrom);
        if (!fromLand) IntoTheLake(causeway.Child("Landing"), new(0, 0, Start), 0, 2 * HalfWidth);
        Solids(causeway);
    }

    /// <summary>The stretches of kerb on one side; it is open where steps go down.</summary>
    static (float From, float To)[] Kerbs(float side, float from, float to) =>
        side > 0 && from < SideTo && to > SideFrom
            ? [.. new[] { (from, MathF.Max(from, SideFrom)), (MathF.Min(to, SideTo), to) }.Where(kerb => kerb.Item2 - kerb.Item1 > 0.05f)]
            : [(from, to)];

    static (Vector3 Min, Vector3 Max) KerbStone(float side, float from, float to) =>
        (new(MathF.Min(side * HalfWidth, side * (HalfWidth - Kerb)), 0, from),
            new(MathF.Max(side * HalfWidth, side * (HalfWidth - Kerb)), KerbHeight, to));

    static void Pave(Shape floor, float start, float end)
    {
        floor.Face(new(-HalfWidth, 0, start), new(-HalfWidth, 0, end), new(HalfWidth, 0, end), new(HalfWidth, 0, start), Vector3.Up);
        foreach (var side in (float[])[-1, 1])
        {
            foreach (var (from, to) in Kerbs(side, start, end))
            {
                var (min, max) = KerbStone(side, from, to);
                if (from == Start) min.Z += Slope(floor, min, max);
                floor.Block(min, max);
            }
            floor.Face(new(side * HalfWidth, Bed, start), new(side * HalfWidth, 0, start), new(side * HalfWidth, 0, end),
                new(side * HalfWidth, Bed, end), new(side, 0, 0));
        }
    }

    /// <summary>The kerb rises from the ground where it begins: no lamp shines on an upright end, which would be a black square by night.</summary>
    /// <returns>Its length.</returns>
    static float Slope(Shape floor, Vector3 min, Vector3 max)
    {
        const float Length = 0.8f;
        var top = min.Z + Length;
        floor.Face(min, new(min.X, max.Y, top), new(max.X, max.Y, top), min with { X = max.X }, Vector3.Up);
        foreach (var x in (float[])[min.X, max.X])
            floor.Face(min with { X = x }, new(x, max.Y, top), new(x, min.Y, top), new(x, min.Y, top), new(2 * x - min.X - max.X, 0, 0));
        return Length;
    }

    /// <summary>Steps that go down from an edge into the water. Unturned, they come up along +Z.</summary>
    static void IntoTheLake(SceneObject steps, Vector3 edge, float turn, float width)
    {
        steps.LocalPosition = edge;
        steps.LocalRotation = Quaternion.About(Vector3.Up, turn);
        var stairs = new Shape();
        stairs.Paint(paving);
        for (var i = 1; i <= Steps; i++) stairs.Block(new(-width / 2, Bed, -i * Depth), new(width / 2, -i * Rise, (1 - i) * Depth));
        Works.Raise(steps, paving, (0, works => works.Floor.Add(stairs)));
        steps.Add<MeshCollider>(solid => solid.Set(stairs.ToMesh("Steps")));
        // The lake holds walkers back where it would reach their hips.
        const float Reach = Steps * Depth;
        steps.Bar(new(-width / 2 - 0.5f, -3, -Reach - 0.4f), new(width / 2 + 0.5f, 3, 0.2f - Reach));
        foreach (var side in (float[])[-1, 1]) steps.Bar(new(side * width / 2 - 0.25f, -3, -Reach), new(side * width / 2 + 0.25f, 3, -0.05f));
    }

    static void Solids(SceneObject causeway)
    {
        causeway.Solid(new(-HalfWidth, -3, Start), new(HalfWidth, 0, End));
        foreach (var side in (float[])[-1, 1])
            foreach (var (from, to) in Kerbs(side, Start, End))
            {
                var (min, max) = KerbStone(side, from, to);
                causeway.Solid(min, max);
                causeway.Bar(new(side * (HalfWidth + 0.25f) - 0.25f, -3, from), new(side * (HalfWidth + 0.25f) + 0.25f, Barriers.High, to));
            }
    }
}
