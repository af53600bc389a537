namespace Diya.Art;

/// <summary>The measures of the one cavern, in metres from the middle of its floor. Ways around it are given in turns from the north.</summary>
static class CavernForm
{
    public const float Height = 24;

    /// <summary>The bay in the north-west, where the warden stands in the camp.</summary>
    const float BayTurn = 0.872f, BayWidth = 0.06f, BayDepth = 14;

    /// <summary>Columns that reach the roof, clear of the ring in which veins wake.</summary>
    public static readonly (Vector3 Place, float Radius)[] Columns =
    [
        (Greenery.Heading(0.03f) * 31, 2.4f), (Greenery.Heading(0.15f) * 30, 1.7f), (Greenery.Heading(0.29f) * 31.5f, 2.8f),
        (Greenery.Heading(0.42f) * 30, 1.9f), (Greenery.Heading(0.57f) * 31, 2.5f), (Greenery.Heading(0.69f) * 30, 1.6f),
        (Greenery.Heading(0.79f) * 32, 2.2f),
    ];

    /// <summary>Crystals in the wall, whose light is painted on all around them.</summary>
    public static readonly (Vector3 Place, Colour Light)[] Glimmers =
    [
        .. from number in Enumerable.Range(0, 12)
           let turn = (number + 0.35f * MathF.Sin(number * 2.4f)) / 12
           select (OnWall(turn, 0.1f + 0.07f * (number % 3)), Colour.Parse(number % 3 == 1 ? "#8A6CF0" : "#3CC0D8")),
    ];

    /// <summary>Where floor and wall meet.</summary>
    public static float Radius(float turn)
    {
        var offBay = (Maths.Repeat(turn - BayTurn + 0.5f, 1) - 0.5f) / BayWidth;
        return 37.5f + 1.8f * float.SinPi(turn * 6 + 0.4f) + 1.3f * float.SinPi(turn * 14) + BayDepth * MathF.Exp(-offBay * offBay);
    }

    /// <param name="up">0 at the floor, 1 in the middle of the roof.</param>
    public static Vector3 OnWall(float turn, float up)
    {
        var (high, wide) = float.SinCosPi(up / 2);
        var rough = MathF.Min(up * 8, 1) * wide * (Noise.At(Maths.Repeat(turn, 1), up, 14, 2, 5) - 0.55f) * 9;
        return Greenery.Heading(turn) * (Radius(turn) * MathF.Pow(MathF.Max(wide, 0), 0.7f) + rough) + Vector3.Up * (Height * high);
    }

    /// <summary>Warm around the vein stone, cold towards the walls, and coloured near their crystals.</summary>
    public static Colour LightAt(Vector3 place)
    {
        var light = new Colour(0.33f, 0.36f, 0.44f) * (1 + 0.03f * place.Y) + new Colour(0.30f, 0.23f, 0.08f) * Near(default, 26);
        foreach (var (glimmer, colour) in Glimmers) light += colour * (0.85f * Near(glimmer, 15));
        return light.WithAlpha(1);

        float Near(Vector3 source, float reach) => MathF.Pow(MathF.Max(0, 1 - (place - source).Length / reach), 2);
    }
}
