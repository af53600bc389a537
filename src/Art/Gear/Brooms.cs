/*
 * Models the broom into the Shape that Gear hands over, which Gear then turns into a mesh; for the
 * close view it runs again with a finer Shape. Paint holds for what is drawn after it. The glowing
 * ball also makes Gear hang a halo there.
 */
namespace Diya.Art;

/// <summary>A broom as it flies: the handle points along +Z, and the rider sits over the origin.</summary>
static class Brooms
{
    const int Twigs = 26;
    /// <summary>In degrees. It spreads any number of twigs evenly.</summary>
    const float GoldenAngle = 137.5f;

    static readonly Colour wood = Colour.Parse("#7A4A28"), straw = Colour.Parse("#D9B466"), gold = Colour.Parse("#E9BE6A"),
        silk = Colour.Parse("#8E2630");

    public static void Broom(Shape shape)
    {
        shape.Paint(wood).Tube(8, 1, Along(-0.6f, 0.03f), Along(0.5f, 0.028f), Along(0.85f, 0.026f, up: 0.05f), Along(1.05f, 0.02f, up: 0.16f));
        shape.Paint(silk).Tube(10, 1, Along(-0.22f, 0.03f), Along(-0.16f, 0.07f), Along(0.14f, 0.07f), Along(0.2f, 0.03f));
        shape.Paint(gold, Matter.Metal).Tube(10, 1, Along(-0.64f, 0.085f), Along(-0.54f, 0.07f), Along(-0.5f, 0.03f));
        shape.Paint(new Colour(1, 0.72f, 0.36f), Matter.Glowing).Ball(new(0, 0.19f, 1.08f), new(0.045f, 0.045f, 0.045f), 9, 5);
        for (var twig = 0; twig < Twigs; twig++)
        {
            // The root spreads twigs evenly over the area of the bundle, not crowded in its
            // middle: the first lies at 0.14 of the spread, the last at 0.99.
            var outwards = Quaternion.About(Vector3.Forward, twig * GoldenAngle) * Vector3.Up * MathF.Sqrt((twig + 0.5f) / Twigs);
            (Vector3, float) At(float z, float spread, float thickness) => (outwards * spread + Vector3.Forward * z, thickness);
            // Three shades and four lengths together repeat only after twelve twigs.
            shape.Paint(Colour.Lerp(straw, wood, twig % 3 * 0.18f))
                .Tube(4, 1, At(-0.6f, 0.055f, 0.022f), At(-0.9f, 0.15f, 0.032f), At(-1.25f - twig % 4 * 0.04f, 0.2f, 0));
        }
    }

    static (Vector3 Place, float Thickness) Along(float z, float thickness, float up = 0) => (new(0, up, z), thickness);
}
