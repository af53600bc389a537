namespace Diya.Art;

// The pickaxes that are bought. The warden's is the plain one.
static partial class Weapons
{
    /// <summary>A long, thin head of blue steel.</summary>
    public static void SwiftPickaxe(Shape shape)
    {
        Shaft(shape, 0.28f, 0.64f, 0.014f);
        shape.Paint(new Colour(0.52f, 0.74f, 0.96f), Matter.Metal);
        shape.Tube(6, 0.6f, (new(-0.38f, 0.50f, 0), 0), (new(-0.22f, 0.60f, 0), 0.014f), (new(0, 0.64f, 0), 0.028f),
            (new(0.22f, 0.60f, 0), 0.014f), (new(0.38f, 0.50f, 0), 0));
        Steel(shape);
        shape.Lathe(Vector3.Zero, 6, (0.56f, 0.018f), (0.60f, 0.028f), (0.67f, 0.028f), (0.74f, 0));
    }

    /// <summary>A heavy golden head around a piece of jade.</summary>
    public static void LuckyPickaxe(Shape shape)
    {
        Shaft(shape, 0.28f, 0.60f, 0.017f);
        Gold(shape);
        shape.Tube(6, 0.8f, (new(-0.32f, 0.47f, 0), 0), (new(-0.21f, 0.56f, 0), 0.024f), (new(0, 0.60f, 0), 0.04f),
            (new(0.21f, 0.56f, 0), 0.024f), (new(0.32f, 0.47f, 0), 0));
        shape.Paint(new Colour(0.25f, 0.9f, 0.6f), Matter.Glowing);
        shape.Ball(new(0, 0.6f, 0), new(0.036f, 0.05f, 0.052f), 6, 3);
    }
}
