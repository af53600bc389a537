namespace Diya.Art;

/// <summary>Slender boats with high ends. The waterline is at the object's place, the bow along +Z.</summary>
static class Boats
{
    const float HalfLength = 2.7f, HalfWidth = 0.55f, Deep = 0.22f, Board = 0.24f;

    public static void Moor(SceneObject boat, bool lit)
    {
        Works.Raise(boat, Colour.White, (45, works => Build(works, 12)), (0, works => Build(works, 6)));
        boat.Add<Afloat>(afloat => afloat.Length = 2 * HalfLength);
        if (lit) Lamps.Lantern(boat.Child("Lantern"), new(0, 0.72f, HalfLength * 0.86f));
    }

    static void Build(Works works, int along)
    {
        works.Plain.Paint(new Colour(0.26f, 0.17f, 0.12f));
        Hull(works.Plain, along, 1, inside: false);
        works.Plain.Paint(new Colour(0.34f, 0.24f, 0.17f));
        Hull(works.Plain, along, 0.90f, inside: true);
        foreach (var at in (float[])[-1.1f, 0.6f]) works.Plain.Block(new(-0.42f, 0.10f, at), new(0.42f, 0.15f, at + 0.26f), bottom: true);
    }

    /// <summary>A hull from board to board below the keel, narrow and high at both ends.</summary>
    static void Hull(Shape shape, int along, float size, bool inside) => shape.Sheet(6, along, (u, v) =>
    {
        var length = v * 2 - 1;
        var bow = MathF.Abs(length);
        var half = HalfWidth * MathF.Sqrt(MathF.Max(0.0004f, 1 - MathF.Pow(bow, 2.6f))) * size;
        var (sin, cos) = MathF.SinCos((u - 0.5f) * MathF.PI);
        var lift = 0.75f * MathF.Pow(bow, 4);
        // Dry inside: its floor lies above the water.
        return new(sin * half, Board + lift - cos * (inside ? Board - 0.05f : Deep + Board) * (1 - 0.45f * bow),
            length * HalfLength * (0.985f + 0.015f * size));
    }, inside: inside);
}
