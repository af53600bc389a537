namespace Diya.Art;

// Weapons that are worn for their looks, over a plain one.
static partial class Weapons
{
    /// <summary>Curved like the young moon, with a pale stone in its guard.</summary>
    public static void MoonSabre(Shape shape)
    {
        Hilt(shape, 0.085f, 0.014f, 0.026f);
        shape.Tube(6, 0.8f,
            (new(-0.085f, 0.110f, 0), 0), (new(-0.060f, 0.062f, 0), 0.012f), (new(0, 0.044f, 0), 0.020f),
            (new(0.060f, 0.062f, 0), 0.012f), (new(0.085f, 0.110f, 0), 0));
        shape.Paint(Colour.White, Matter.Metal);
        Tinted(shape, new(0.80f, 0.95f, 1.35f), () => Blade(shape, 0.006f,
            (0.05f, 0.022f, 0), (0.25f, 0.026f, -0.004f), (0.48f, 0.034f, 0.014f),
            (0.68f, 0.046f, 0.056f), (0.80f, 0.036f, 0.104f), (0.90f, 0, 0.180f)));
        shape.Paint(new Colour(0.55f, 0.80f, 1.6f), Matter.Bright);
        shape.Ball(new(0, 0.050f, 0), new(0.018f, 0.018f, 0.026f), 6, 3);
    }

    /// <summary>A blade that never left the forge: it waves like a flame, and glows.</summary>
    public static void EmberBlade(Shape shape)
    {
        Hilt(shape, 0.090f, 0.015f, 0.024f);
        shape.Paint("_Color_Metal_Dark", 1, Matter.Metal);
        shape.Tube(6, 0.8f,
            (new(-0.110f, 0.020f, 0), 0), (new(-0.070f, 0.052f, 0), 0.015f), (new(0, 0.050f, 0), 0.024f),
            (new(0.070f, 0.052f, 0), 0.015f), (new(0.110f, 0.020f, 0), 0));
        shape.Paint(Colour.White, Matter.Glowing);
        Tinted(shape, new(1.05f, 0.36f, 0.05f), () => Blade(shape, 0.007f,
            (0.055f, 0.030f, 0), (0.18f, 0.036f, 0.012f), (0.32f, 0.032f, -0.012f), (0.46f, 0.034f, 0.012f),
            (0.60f, 0.028f, -0.010f), (0.74f, 0.024f, 0.010f), (0.92f, 0, -0.004f)));
    }

    /// <summary>A hooked dagger of jade.</summary>
    public static void SerpentFang(Shape shape)
    {
        Hilt(shape, 0.060f, 0.012f, 0.019f);
        shape.Ball(new(0, 0.038f, 0), new(0.034f, 0.016f, 0.020f), 8, 3);
        shape.Paint(Colour.White, Matter.Bright);
        Tinted(shape, new(0.30f, 0.85f, 0.58f), () => Blade(shape, 0.007f,
            (0.040f, 0.024f, 0), (0.14f, 0.028f, -0.008f), (0.24f, 0.024f, 0.006f), (0.32f, 0.015f, 0.036f), (0.38f, 0, 0.084f)));
    }

    /// <summary>A needle of amber, with a light caught in it.</summary>
    public static void AmberSting(Shape shape)
    {
        Hilt(shape, 0.060f, 0.012f, 0.019f);
        shape.Tube(6, 0.8f, (new(-0.062f, 0.070f, 0), 0), (new(0, 0.036f, 0), 0.016f), (new(0.062f, 0.070f, 0), 0));
        shape.Paint(Colour.White, Matter.Glowing);
        Tinted(shape, new(0.75f, 0.50f, 0.08f), () => Blade(shape, 0.008f, (0.040f, 0.016f, 0), (0.12f, 0.030f, 0), (0.42f, 0, 0)));
    }

    /// <summary>A shield that has come into bloom.</summary>
    public static void LotusGuard(Shape shape)
    {
        const int Petals = 12;
        Shield(shape);
        (float Reach, float Ahead, float Turn, Colour Colour)[] rings =
            [(0.40f, 0.050f, 0, new(0.86f, 0.36f, 0.52f)), (0.28f, 0.086f, 0.5f, new(1, 0.80f, 0.84f))];
        foreach (var (reach, ahead, turn, colour) in rings)
        {
            shape.Paint(colour, Matter.Bright);
            for (var petal = 0; petal < Petals; petal++)
            {
                var (x, y) = MathF.SinCos((petal + turn) * MathF.Tau / Petals);
                Vector3 At(float share, float lift) => new(x * reach * share, y * reach * share, -ahead - lift);
                shape.Tube(6, 0.6f, (At(0.25f, 0), 0.012f), (At(0.66f, 0.004f), reach * 0.13f), (At(1, 0.022f), 0));
            }
        }
        Gold(shape);
        shape.Ball(new(0, 0, -0.105f), new(0.075f, 0.075f, 0.030f), 12, 4);
    }

    /// <summary>The rain god's bow: its colours run from tip to tip.</summary>
    public static void Rainbow(Shape shape)
    {
        Colour[] bands = [new(0.95f, 0.25f, 0.22f), new(1, 0.72f, 0.20f), new(0.36f, 0.84f, 0.45f), new(0.30f, 0.58f, 1), new(0.66f, 0.42f, 1)];
        Bow(shape);
        foreach (var (band, colour) in bands.Index())
        {
            shape.Paint(colour, Matter.Bright);
            var swell = 0.014f * (bands.Length - band);
            shape.Tube(4, 1, [.. Enumerable.Range(-6, 13).Select(step => step / 7f).Select(at =>
                (new Vector3(swell * (1 - at * at) - 0.26f * at * at + 0.15f * MathF.Pow(at, 6), at * 0.66f, 0), 0.009f))]);
        }
    }

    /// <summary>A blade shades its own edges, so its colour is washed over it afterwards.</summary>
    static void Tinted(Shape shape, Colour colour, Action build)
    {
        var first = shape.Corners.Count;
        build();
        shape.Tint(first, _ => colour);
    }
}
