namespace Diya.Art;

/// <summary>Hair and beards: shells over the head that end in a hairline, and what is knotted or plaited from them.</summary>
public static partial class Hair
{
    static readonly Vector3 skull = new(0, 1.708f, -0.016f);

    /// <summary>
    /// How far down from the crown hair reaches, in degrees, over the way from the brow (0) round to the nape (1):
    /// level over the brow, falling at the temples, and again behind the ears.
    /// </summary>
    static float Line(float front, float side, float nape, float around) =>
        front + (side - front) * Figure.Step(0.16f, 0.42f, around) + (nape - side) * Figure.Step(0.54f, 0.76f, around);

    /// <summary>Strands: light and dark in turn, with a gleam that lies around the head like a ring.</summary>
    static void Strands(Shape shape, float u, float v, float shade = 1)
    {
        var fine = shape.IsClose ? 0.14f * MathF.Cos(u * MathF.Tau * 24) : 0;
        var gleam = Figure.Step(0.25f, 0, MathF.Abs(v - 0.46f + fine * 0.4f));
        shade *= 0.88f + fine + 0.13f * MathF.Cos(u * MathF.Tau * 9) + 0.10f * MathF.Sin(u * MathF.Tau * 5 + 1) + 0.55f * gleam;
        shape.Shade = new(shade, shade, shade);
    }

    /// <param name="parted">It is combed to both sides from the middle of the brow.</param>
    /// <param name="ragged">How many degrees its locks reach beyond the hairline.</param>
    static void Cap(
        Shape shape, Anatomy body, Detail detail, float front, float side, float nape, float thick, bool parted = false, float ragged = 0)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Hair");
        // The fewer its corners, the deeper it sags into the skull between them.
        var clear = shape.IsClose ? 0.0008f : detail == Detail.Near ? 0.003f : 0.012f;
        Vector3 Surface(float u, float v)
        {
            var around = 1 - MathF.Abs(u - 0.5f) * 2;
            var locks = shape.IsClose ? MathF.Cos(u * MathF.Tau * 24) + 0.7f * MathF.Sin(u * MathF.Tau * 7) : 0;
            var parting = parted ? MathF.Pow(MathF.Max(0, 1 - MathF.Abs(around) / 0.22f), 1.6f) : 0;
            var tilt = (Line(front, side, nape, around) - 9 * parting + ragged * locks) * v * Maths.Radians;
            var (x, z) = MathF.SinCos((u + 0.006f * ragged * v * v) * MathF.Tau);
            var place = body.Head.Feel(skull, new(x * MathF.Sin(tilt), MathF.Cos(tilt), z * MathF.Sin(tilt)), 0.25f);
            var groove = parted ? 0.6f * Figure.Step(0.05f, 0, MathF.Abs(around)) * Figure.Step(0, 0.3f, v) : 0;
            var full = MathF.Sqrt(Math.Clamp((1.004f - v) * 4, 0, 1)) * (1 - groove + 0.07f * locks * v);
            return place + (place - skull).Normalised * (clear + thick * full);
        }
        var (across, along) = shape.IsClose ? (24, 4) : detail == Detail.Near ? (12, 4) : (6, 2);
        shape.Sheet(across, along, (u, v) => Surface(u, 1 - v), closed: true, paint: (u, v) => Strands(shape, u, v));
    }

    /// <summary>Cut close, with locks that fall over the brow.</summary>
    public static void Short(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 56, 96, 124, 0.013f, ragged: 0.5f);
        if (!shape.IsClose) return;
        // They are swept from a parting on the left: most across the brow, a few to the near temple.
        (float From, float To, float Down)[] locks =
            [(-34, -6, 68), (-32, 20, 73), (-26, 42, 80), (-8, 62, 88), (24, 80, 92), (-44, -48, 77), (-58, -68, 88), (-84, -88, 92)];
        foreach (var (i, (from, to, down)) in locks.Index())
        {
            shape.Paint("_Color_Hair", i % 2 == 0 ? 1.3f : 1);
            Lock(shape, body, new(from, 20), new(to, down));
        }
    }

    /// <summary>A lock that lies on the head between two places, each given in degrees round from the brow and down from the crown.</summary>
    static void Lock(Shape shape, Anatomy body, Vector2 root, Vector2 tip)
    {
        Vector3 Surface(float u, float v)
        {
            var swell = MathF.Sqrt(MathF.Max(0, MathF.Sin(MathF.Pow(v, 0.8f) * MathF.PI)));
            var (outwards, up) = MathF.SinCos(Maths.Lerp(root.Y, tip.Y, v) * Maths.Radians);
            var (x, z) = MathF.SinCos((Maths.Lerp(root.X, tip.X, v * v) + (u - 0.5f) * 40 * swell * (1.1f - v * v)) * Maths.Radians);
            var way = new Vector3(x * outwards, up, z * outwards);
            var off = 0.012f * Figure.Step(1.15f, 0.6f, v) + swell * (0.003f + 0.008f * MathF.Sin(u * MathF.PI));
            return body.Head.Feel(skull, way, 0.25f) + way * off;
        }
        shape.Sheet(2, 4, (u, v) => Surface(u, 0.995f - 0.99f * v));
    }

    /// <summary>Drawn back into a knot.</summary>
    public static void Knot(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 60, 96, 126, 0.012f, parted: body.Figure.IsWoman);
        Bun(shape, detail, Matrix.From(new(0, 1.762f, -0.096f), Quaternion.About(Vector3.Right, -62), Vector3.One), 0.046f, 0.066f);
    }

    /// <summary>Piled high on the crown, as hermits and princes wear it.</summary>
    public static void Topknot(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 58, 96, 126, 0.011f, parted: body.Figure.IsWoman);
        var crown = Matrix.From(new(0, 1.822f, -0.034f), Quaternion.About(Vector3.Right, -12), Vector3.One);
        Bun(shape, detail, crown, 0.048f, 0.058f);
        if (detail == Detail.Near) Bun(shape, detail, crown * Matrix.Translation(new(0, 0.050f, 0)), 0.029f, 0.040f);
    }

    /// <summary>One heavy plait, laid over the shoulder and ended with gold.</summary>
    public static void Braid(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 63, 98, 128, 0.013f, parted: true);
        if (detail == Detail.Far) return;
        var breast = body.Figure.IsWoman ? 0.152f : 0.140f;
        Vector3[] path =
        [
            new(0.020f, 1.670f, -0.085f), new(0.066f, 1.610f, -0.045f), new(0.092f, 1.555f, 0.030f),
            new(0.092f, 1.470f, 0.100f), new(0.084f, 1.370f, breast), new(0.080f, 1.270f, breast),
        ];
        shape.Follow = body.Figure.Trunk;
        if (shape.IsClose) Plait(shape, path);
        else shape.Tube(detail == Detail.Near ? 4 : 3, 1, [.. path.Select((place, i) => (place, 0.026f - 0.002f * i))]);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Hair");
        shape.Lathe(path[^1], 4, (-0.085f, 0), (-0.045f, 0.017f), (-0.010f, 0.010f));
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Lathe(path[^1], 4, (-0.018f, 0.012f), (-0.006f, 0.017f), (0.008f, 0.014f));
    }

    /// <summary>Bound high and falling down the back, like a horse's tail.</summary>
    public static void Tail(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 60, 96, 124, 0.011f, parted: body.Figure.IsWoman);
        if (detail == Detail.Far) return;
        shape.Follow = Figure.Only(Bone.Head);
        var locks = shape.IsClose ? 3 : 1;
        for (var i = 0; i < locks; i++)
        {
            var side = (i - (locks - 1) / 2f) * 0.020f;
            var thick = locks == 1 ? 0.032f : 0.023f;
            shape.Paint("_Color_Hair", i == 1 ? 1.25f : 1);
            shape.Tube(detail == Detail.Near ? 4 : 3, 1,
                (new(0, 1.805f, -0.062f), 0.018f), (new(side * 0.3f, 1.862f, -0.100f), thick * 0.8f), (new(side, 1.842f, -0.160f), thick),
                (new(side * 1.3f, 1.730f, -0.182f), thick), (new(side, 1.630f, -0.172f), thick * 0.7f), (new(side * 1.6f, 1.540f, -0.190f), 0));
        }
        if (detail == Detail.Near) Band(shape, Matrix.From(new(0, 1.822f, -0.072f), Quaternion.About(Vector3.Right, -32), Vector3.One), 0.023f);
    }

    /// <summary>Long and loose over the shoulders.</summary>
    public static void Long(Shape shape, Anatomy body, Detail detail)
    {
        Cap(shape, body, detail, 62, 100, 118, 0.015f, parted: true);
        shape.Follow = body.Figure.Trunk;
        var slim = body.Figure.IsWoman ? 0.90f : 1;
        // From ear to ear behind the head: close to the skull above, on shoulders and breast below.
        Vector3 Fall(float u, float v, float off)
        {
            var a = u * 2 - 1;
            var (x, z) = MathF.SinCos((180 + a * 112) * Maths.Radians);
            var width = Vector3.Distance(new(0, 1.70f, -0.012f), body.Head.Feel(new(0, 1.70f, -0.012f), new(x, 0, z), 0.2f)) + 0.014f;
            var wide = Maths.LerpUnclamped(0.148f * slim, width, Figure.Step(0, 0.82f, v)) + 0.006f * MathF.Cos(a * 19 + v * 4) * (1 - v) + off;
            return new(x * wide, Maths.LerpUnclamped(1.355f + 0.05f * a * a + 0.010f * MathF.Cos(a * 19), 1.735f, v), z * wide - 0.012f);
        }
        int across = shape.IsClose ? 22 : detail == Detail.Near ? 14 : 5, along = detail == Detail.Near ? 5 : 2;
        shape.Paint("_Color_Hair");
        shape.Sheet(across, along, (u, v) => Fall(u, v, 0), paint: (u, v) => Strands(shape, u * 0.6f, v, 0.96f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Hair", 0.45f);
        shape.Sheet(7, 2, (u, v) => Fall(u, v, -0.004f), inside: true);
        if (!shape.IsClose) return;
        // Two heavy tresses come out from below it, frame the face and lie on the breast.
        shape.Mirror(() =>
        {
            for (var tress = 0; tress < 2; tress++)
            {
                Vector3 At(float x, float y, float z) => new((x + 0.012f * tress) * (0.5f + slim / 2), y + 0.012f * tress, z - 0.026f * tress);
                Tress(shape, (At(0.070f, 1.748f, 0.004f), 0.006f), (At(0.079f, 1.700f, 0.014f), 0.014f), (At(0.088f, 1.630f, 0.026f), 0.020f),
                    (At(0.106f, 1.550f, 0.060f), 0.021f), (At(0.109f, 1.475f, 0.104f), 0.017f), (At(0.098f, 1.395f, 0.138f), 0.001f));
            }
        }, Figure.Other);
    }

    /// <summary>A thick lock of many strands along a line, which winds a little as it falls.</summary>
    static void Tress(Shape shape, params (Vector3 Place, float Thickness)[] line)
    {
        const int Strands = 5;
        (Vector3 Place, float Thickness) At(float share)
        {
            var along = Maths.Clamp01(share) * (line.Length - 1);
            var i = Math.Min((int)along, line.Length - 2);
            float t = along - i, soft = t * t * (3 - 2 * t);
            return (Vector3.Lerp(line[i].Place, line[i + 1].Place, Maths.Lerp(t, soft, 0.35f)), Maths.Lerp(line[i].Thickness, line[i + 1].Thickness, soft));
        }
        static float Strand(float u) => MathF.Cos(u * Strands * MathF.Tau);
        shape.Paint("_Color_Hair");
        shape.Sheet(Strands, 8, (u, v) =>
        {
            var (place, thick) = At(1 - v);
            var way = (At(1.04f - v).Place - At(0.96f - v).Place).Normalised;
            var ahead = Vector3.ProjectOnPlane(Vector3.Forward, way).Normalised;
            var (sin, cos) = MathF.SinCos((u + 0.12f * v) * MathF.Tau);
            return place + (Vector3.Cross(way, ahead) * cos + ahead * (sin * 1.15f)) * (thick * (1 + 0.14f * Strand(u)));
        }, closed: true, paint: (u, v) =>
        {
            // No lighter than the crown, with the same soft gleam where it bends.
            var gleam = Figure.Step(0.22f, 0, MathF.Abs(v - 0.62f));
            var shade = 0.74f + 0.16f * Strand(u) + 0.20f * gleam + 0.06f * MathF.Sin(u * MathF.Tau * 2 + 1);
            shape.Shade = new(shade, shade, shade);
        });
    }

    /// <summary>Hair wound round and round, on a band of gold.</summary>
    static void Bun(Shape shape, Detail detail, Matrix place, float wide, float high)
    {
        if (detail == Detail.Far) return;
        float Coil(float u, float v) => shape.IsClose ? MathF.Cos((u * 2 + v * 2.5f) * MathF.Tau) : 0;
        Vector3 Surface(float u, float v)
        {
            var (width, height) = MathF.SinCos((1 - v) * 0.86f * MathF.PI);
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            width *= wide * (1 + 0.06f * Coil(u, v));
            return place.Point(new(x * width, (height + 0.95f) * high / 2, z * width));
        }
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        var (across, along) = shape.IsClose ? (8, 6) : detail == Detail.Near ? (6, 3) : (4, 2);
        shape.Sheet(across, along, Surface, closed: true, paint: (u, v) => shape.Shade = Colour.White * (1.1f + 0.35f * Coil(u, v)));
        if (detail == Detail.Near) Band(shape, place, wide * 0.76f);
    }

    static void Band(Shape shape, Matrix place, float wide)
    {
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Lathe(place, 6, (0, wide * 0.92f), (0.007f, wide * 1.1f), (0.014f, wide * 0.92f));
    }

    /// <summary>Lobes that lean to the left and the right in turn, each tucked under the one before.</summary>
    static void Plait(Shape shape, Vector3[] path)
    {
        const int Lobes = 20;
        Vector3 At(float share)
        {
            var along = Maths.Clamp01(share) * (path.Length - 1);
            var i = Math.Min((int)along, path.Length - 2);
            return Vector3.Lerp(path[i], path[i + 1], along - i);
        }
        for (var lobe = 0; lobe < Lobes; lobe++)
        {
            float share = lobe / (float)Lobes, thick = 0.019f - 0.007f * share;
            var aside = Vector3.Right * (thick * (lobe % 2 == 0 ? 1 : -1));
            shape.Paint("_Color_Hair", lobe % 2 == 0 ? 1.05f : 0.76f);
            shape.Tube(3, 1,
                (At(share - 0.06f) + aside, 0.002f), (At(share + 0.01f) + aside * 0.55f, thick), (At(share + 0.09f) - aside * 0.4f, 0.002f));
        }
    }
}
