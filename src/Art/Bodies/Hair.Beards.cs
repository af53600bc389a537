namespace Diya.Art;

// Beards and moustaches.
public static partial class Hair
{
    /// <summary>A beard in heavy locks, and a moustache over it.</summary>
    /// <param name="length">How many metres it hangs below the chin.</param>
    public static void Beard(Shape shape, Anatomy body, Detail detail, float length)
    {
        const int Locks = 9;
        // u runs from ear to ear around the chin, v from the jaw down to the tips.
        Vector3 Hang(float u, float v, float off)
        {
            var a = u * 2 - 1;
            var (x, z) = MathF.SinCos(a * 104 * Maths.Radians);
            var jaw = body.Head.Feel(new(0, 1.621f + 0.052f * MathF.Pow(MathF.Abs(a), 1.6f), 0.008f), new(x, 0, z), 0.2f);
            var outwards = new Vector3(x, 0, z);
            var full = 1 - a * a;
            var hangs = length * MathF.Pow(full, 0.8f) + 0.006f * MathF.Cos(a * Locks * MathF.PI);
            // A long one lies on what is wound around the neck.
            var tip = new Vector3(x * 0.046f, 1.594f - hangs, 0.030f + 0.066f * z + 0.25f * hangs);
            // It swells away from the face before it falls, but lies on the cheeks below the ears, where one would see between them.
            var swell = Vector3.Lerp(jaw, tip, 0.42f) + outwards * ((0.016f + length * (0.11f + 0.1f * full)) * MathF.Min(1, 3 * full));
            var place = Vector3.Lerp(Vector3.Lerp(jaw, swell, v), Vector3.Lerp(swell, tip, v), v);
            var curl = MathF.Cos(a * Locks * MathF.PI + 0.8f * MathF.Sin(v * 7));
            return place + outwards * (0.003f + off + (0.002f + 0.028f * length) * curl * MathF.Min(1, v * 3));
        }
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        int across = detail == Detail.Near ? 18 : 6, along = detail == Detail.Near ? 4 : 2;
        shape.Sheet(across, along, (u, v) => Hang(u, 1 - v, 0), paint: (u, v) =>
        {
            var shade = 0.84f + 0.22f * MathF.Cos((u * 2 - 1) * Locks * MathF.PI) + 0.08f * v;
            shape.Shade = new(shade, shade, shade);
        });
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Hair", 0.5f);
        shape.Sheet(6, 2, (u, v) => Hang(u, 1 - v, -0.006f), inside: true);
        Moustache(shape, body, detail);
    }

    /// <summary>A moustache whose tips hang down, or are twirled up.</summary>
    public static void Moustache(Shape shape, Anatomy body, Detail detail, bool twirled = false)
    {
        if (detail != Detail.Near) return;
        Vector3 On(float x, float y, float off) => body.Head.Feel(new(x, y, 0), Vector3.Forward, 0.3f) + new Vector3(0, 0, off);
        (Vector3, float)[] root = [(On(0.001f, 1.6455f, 0.002f), 0.0035f), (On(0.014f, 1.6440f, 0.003f), 0.0062f)];
        (Vector3, float)[] tip = twirled
            ? [(On(0.031f, 1.6395f, 0.006f), 0.0052f), (On(0.044f, 1.6455f, 0.011f), 0.0030f), (On(0.046f, 1.6580f, 0.009f), 0)]
            : [(On(0.027f, 1.6360f, 0.005f), 0.0060f), (On(0.034f, 1.6220f, 0.010f), 0.0042f), (On(0.035f, 1.6100f, 0.018f), 0)];
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair", 1.05f);
        shape.Mirror(() => shape.Tube(4, 0.7f, [.. root, .. tip]), Figure.Other);
    }

    /// <summary>A point of hair on the chin, under a twirled moustache.</summary>
    public static void Goatee(Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        Moustache(shape, body, detail, twirled: true);
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        shape.Tube(detail == Detail.Near ? 5 : 3, 0.75f,
            (new(0, 1.623f, 0.092f), 0.004f), (new(0, 1.602f, 0.084f), 0.020f), (new(0, 1.578f, 0.088f), 0.014f), (new(0, 1.548f, 0.100f), 0));
    }
}
