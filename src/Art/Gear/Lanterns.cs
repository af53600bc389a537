/*
 * Makes a lantern in two steps: Lantern adds its surfaces to a Shape, and Light gives a scene
 * object the Hanging that swings it and a child that shines. Both measure downwards from the ring
 * at the origin, the point about which Hanging turns the object, so the light swings along with
 * the cage. If the cage changes its height, the place of the light has to follow.
 */
namespace Diya.Art;

/// <summary>Lamps that are carried.</summary>
static class Lanterns
{
    static readonly Colour flame = new(1, 0.62f, 0.28f);

    /// <summary>A cage of brass around a flame. It hangs from its origin, a ring for the hand.</summary>
    public static void Lantern(Shape shape)
    {
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        const int Links = 12;
        // Thirteen points for twelve links: the last falls on the first and closes the ring.
        shape.Tube(5, 1, [.. Enumerable.Range(0, Links + 1).Select(i => MathF.SinCos(i * MathF.Tau / Links))
            .Select(at => (new Vector3(at.Sin * 0.030f, at.Cos * 0.034f - 0.020f, 0), 0.0050f))]);
        // Foot, floor, roof and knob; between them six posts and the glass.
        var top = new Vector3(0, -0.155f, 0);
        shape.Lathe(top, 12, (-0.004f, 0.066f), (0.010f, 0.070f), (0.028f, 0.052f), (0.046f, 0.026f),
            (0.060f, 0.018f), (0.070f, 0.024f), (0.084f, 0.016f), (0.106f, 0.004f));
        shape.Lathe(new(0, -0.330f, 0), 12, (-0.030f, 0.020f), (-0.020f, 0.046f), (-0.004f, 0.064f), (0.010f, 0.068f), (0.016f, 0.058f));
        for (var post = 0; post < 6; post++)
        {
            // The posts run from -0.318 to -0.156, a little into the floor, which ends at -0.314,
            // and into the roof, which starts at -0.159, so no gap shows.
            var (x, z) = MathF.SinCos(post * MathF.Tau / 6);
            shape.Tube(4, 1, (new(x * 0.058f, -0.318f, z * 0.058f), 0.0050f), (new(x * 0.064f, -0.240f, z * 0.064f), 0.0050f),
                (new(x * 0.060f, -0.156f, z * 0.060f), 0.0050f));
        }
        shape.Paint(new Colour(0.25f, 0.05f, 0), Matter.Glowing);
        shape.Lathe(new(0, -0.318f, 0), 9, (0, 0.044f), (0.040f, 0.052f), (0.110f, 0.050f), (0.160f, 0.042f));
        shape.Paint(new Colour(2.4f, 1.9f, 1.2f), Matter.Glowing);
        // The tongues stand 0.055 from the middle, just outside the glass, which is at most 0.052
        // wide.
        foreach (var side in new[] { 0, 90, 180, 270 })
            shape.Within(Matrix.From(new(0, -0.300f, 0), Quaternion.About(Vector3.Up, side), Vector3.One), () =>
                shape.Tube(4, 0.2f, (new(0, 0.012f, 0.055f), 0.010f), (new(0, 0.045f, 0.056f), 0.015f), (new(0, 0.100f, 0.055f), 0)));
    }

    /// <summary>The light it gives, and the way it hangs.</summary>
    public static void Light(SceneObject lantern)
    {
        lantern.Add<Hanging>();
        // A height of -0.25 puts the light among the painted tongues, which reach from -0.288 to
        // -0.200.
        new SceneObject("Flame", lantern) { LocalPosition = new(0, -0.25f, 0) }.Add<Light>(light =>
        {
            light.Colour = flame;
            light.Intensity = 1.5f;
            light.Range = 2.4f;
            light.Flicker = 0.12f;
        });
    }
}
