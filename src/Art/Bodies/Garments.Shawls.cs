namespace Diya.Art;

// Shawls, scarves, and what hangs from a shoulder.
public static partial class Garments
{
    /// <summary>A long shawl, twisted, laid once around the neck and falling over the breast, with stripes of gold thread.</summary>
    public static void Shawl(this Shape shape, Anatomy body, Detail detail)
    {
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        (Vector3, float)[] tail = [(new(0.060f, 1.545f, 0.078f), 0.036f), (new(0.046f, 1.480f, 0.132f), 0.044f),
            (new(0.008f, 1.380f, 0.158f), 0.048f), (new(-0.032f, 1.270f, 0.164f), 0.050f), (new(-0.062f, 1.140f, 0.156f), 0.054f),
            (new(-0.080f, 1.020f, 0.164f), 0.058f)];
        shape.Follow = body.Figure.Trunk;
        void Lay((Vector3, float)[] path, float flat, float turns) =>
            Twist(shape, detail, [.. path.Select(point => (Vector3.Scale(point.Item1, new(slim, 1, slim)), point.Item2))], flat, turns);
        if (detail != Detail.Far) Lay(AroundNeck(0.098f, 1.552f, 0.042f, from: 30), 1, 3.2f);
        Lay(tail, 0.62f, 2.6f);
        if (detail != Detail.Near) return;
        shape.Follow = Figure.Only(Bone.Chest);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Disc(new(0.010f, 1.375f, 0.194f), 0.034f, 0.016f, 9);
        if (shape.IsClose)
            shape.Mirror(() => shape.Tube(4, 0.5f, (new(0.036f, 1.375f, 0.194f), 0.008f), (new(0.060f, 1.391f, 0.190f), 0.011f),
                (new(0.088f, 1.383f, 0.176f), 0)), Figure.Other);
    }

    /// <summary>A scarf for the road.</summary>
    public static void Scarf(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        shape.Follow = body.Figure.Trunk;
        Twist(shape, detail, AroundNeck(0.092f * slim, 1.540f, 0.033f, from: 195), 1, 2);
    }

    /// <summary>A bag on the left hip, on a strap over the right shoulder.</summary>
    public static void Bag(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        var slim = body.Figure.IsWoman ? 0.95f : 1;
        // The strap lies in a plane from the right shoulder to the left hip.
        Vector3 middle = new(-0.022f, 1.27f, -0.008f), up = new Vector3(0.24f, 0.46f, 0).Normalised, across = new(up.Y, -up.X, 0);
        Vector3 Strap(float u, float v)
        {
            var (ahead, along) = MathF.SinCos(u * MathF.Tau);
            var way = up * along + Vector3.Forward * ahead;
            return body.Trunk.Feel(middle + across * ((v - 0.5f) * 0.036f), way, 0.5f) + way * 0.021f;
        }
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Leather_Primary", 0.9f);
        shape.Sheet(Pick(detail, 14, 7, 5), 1, Strap, closed: true);
        if (detail != Detail.Near) return;
        // It lies on the shirt, and a leg that rises pushes both.
        var hip = new Vector3(-0.248f * slim, 0.945f, 0.030f);
        var follows = body.Figure.Tails(hip);
        shape.Follow = _ => follows;
        shape.Paint("_Color_Leather_Primary", 1.1f);
        shape.Ball(hip, new(0.045f, 0.085f, 0.090f), 8, 5);
        shape.Paint("_Color_Leather_Primary", 0.7f);
        shape.Ball(hip + new Vector3(-0.003f, 0.016f, 0), new(0.049f, 0.076f, 0.094f), 8, 3, 0.5f);
    }

    /// <summary>
    /// A rope's path around the neck, lower in front. It begins at an angle from the front. Both ends are closed, and each lies in the other:
    /// nobody looks into the rope.
    /// </summary>
    static (Vector3 Place, float Thickness)[] AroundNeck(float wide, float high, float thick, float from) => [.. Enumerable.Range(0, 10).Select(i =>
    {
        var (x, z) = MathF.SinCos(i * MathF.Tau / 8 + from * Maths.Radians);
        return (new Vector3(x * wide, high - 0.023f * z, z * wide * 0.94f - 0.005f), i is 0 or 9 ? 0 : thick);
    })];

    /// <summary>Cloth turned into a rope along a path: ridges wind around it, and every second valley shows a stripe.</summary>
    static void Twist(Shape shape, Detail detail, (Vector3 Place, float Thickness)[] path, float flat, float turns)
    {
        const int Ridges = 4;
        Vector3 Way(int point) => (path[Math.Min(point + 1, path.Length - 1)].Place - path[Math.Max(0, point - 1)].Place).Normalised;
        (Vector3 Place, float Thickness, Vector3 Way) At(float v)
        {
            var along = v * (path.Length - 1);
            var i = Math.Min((int)along, path.Length - 2);
            var share = Maths.SmoothStep(0, 1, along - i) * 0.3f + (along - i) * 0.7f;
            return (Vector3.Lerp(path[i].Place, path[i + 1].Place, share), Maths.Lerp(path[i].Thickness, path[i + 1].Thickness, share),
                Vector3.Lerp(Way(i), Way(i + 1), along - i).Normalised);
        }
        // Its threads run as the ridges do, so that each is one even line.
        static float Ridge(float u) => MathF.Cos(u * Ridges * MathF.Tau);
        Vector3 Surface(float u, float v)
        {
            var (place, thick, way) = At(v);
            var outwards = Vector3.ProjectOnPlane(new Vector3(place.X, 0, place.Z + 0.02f), way).Normalised;
            var side = Vector3.Cross(way, outwards);
            var (sin, cos) = MathF.SinCos((u - v * turns * 2 / Ridges) * MathF.Tau);
            var wide = thick * (0.88f + 0.13f * Ridge(u));
            return place + outwards * (cos * wide * flat) + side * (sin * wide);
        }
        var along = (path.Length - 1) * Pick(detail, 3, 2, 2) / 2;
        shape.Paint("_Color_Secondary");
        if (!shape.IsClose)
        {
            shape.Sheet(Pick(detail, 7, 5, 4), along, Surface, closed: true, paint: (u, _) => Fold(shape, Ridge(u), 0.40f, 1.12f));
            return;
        }
        // Stripes are woven into every second ridge, on the side that one sees: cloth ends where they begin.
        const float Half = 0.028f;
        for (var stripe = 0.06f; stripe < 1; stripe += 0.5f)
        {
            float U(float share, float from, float to) => stripe + Maths.LerpUnclamped(from, to, share);
            shape.Paint("_Color_Secondary");
            shape.Sheet(4, along, (u, v) => Surface(U(u, Half, 0.5f - Half), v), paint: (u, _) => Fold(shape, Ridge(U(u, Half, 0.5f - Half)), 0.40f, 1.12f));
            shape.Paint("_Color_Tertiary", 1.15f, Matter.Metal);
            shape.Sheet(1, along, (u, v) => Surface(U(u, -Half, Half), v));
        }
    }
}
