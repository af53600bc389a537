using static System.MathF;

namespace Diya.Art;

/// <summary>Cloth that is worn like gear.</summary>
static class Cloths
{
    /// <summary>Broad folds wound around the head and over each other; the origin is the top of the skull.</summary>
    public static void Turban(Shape shape, Detail detail)
    {
        const float Folds = 4.6f;
        // How far up the winding a place lies: folds climb from the left ear to the right brow.
        static float Winding(float u, float v) => v * Folds + 0.62f * Sin(u * Tau) + 0.25f * Cos(u * Tau);
        static float Swell(float at) => Sqrt(Abs(Sin(at * PI)));
        Vector3 Cloth(float u, float v)
        {
            var (x, z) = SinCos(u * Tau);
            var (out0, up) = SinCos((1 - v) * 2.15f);
            var wide = 0.130f * Pow(Max(0, out0), 0.66f) + 0.013f * Swell(Winding(u, v)) * Min(1, (1 - v) * 4);
            // It leans back, and sits lower on the nape than over the brow.
            return new(x * wide * 0.96f, -0.010f + 0.108f * up + 0.012f * z, z * wide * 1.06f - 0.012f * v);
        }
        var (around, along) = detail switch { Detail.Near => (12, shape.IsClose ? 12 : 8), Detail.Crowd => (8, 4), _ => (5, 2) };
        shape.Paint("_Color_Tertiary");
        shape.Sheet(around, along, Cloth, closed: true, paint: (u, v) =>
        {
            var shade = 0.62f + 0.52f * Swell(Winding(u, v));
            shape.Shade = new(shade, shade, shade);
        });
        if (detail == Detail.Far) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Ball(new(0, 0.006f, 0.150f), new(0.021f, 0.029f, 0.013f), detail == Detail.Near ? 8 : 4, detail == Detail.Near ? 4 : 2);
        if (detail == Detail.Near)
            shape.Tube(5, 1, (new(0, 0.030f, 0.150f), 0.008f), (new(0.001f, 0.080f, 0.148f), 0.006f), (new(0.004f, 0.112f, 0.142f), 0.003f));
        shape.Paint(new Colour(0.93f, 0.88f, 0.78f));
        shape.Tube(detail == Detail.Near ? 5 : 3, 0.4f, (new(0.001f, 0.070f, 0.148f), 0.006f), (new(0.004f, 0.128f, 0.144f), 0.017f),
            (new(0.010f, 0.186f, 0.118f), 0.014f), (new(0.014f, 0.228f, 0.080f), 0));
    }
}
