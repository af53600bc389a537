/*
 * Dresses a figure in outer layers: cloth that hangs, cloth wound into a rope, and things worn on
 * head or hip. Hanging cloth is a sheet over a local function of u, around the body, and v, along
 * the cloth; Shawl and Scarf instead give Twist a path of places with thicknesses, and it builds
 * the rope's surface around that. Fold sets the Shape's Shade from inside the paint callbacks.
 * Follow and Paint hold for what is added next, so a change of either must come before the piece
 * it is meant for. Detail lowers the number of columns and rows and leaves out small pieces.
 */
namespace Diya.Art;

// What well-fed people wear in cool nights: a coat, a wound shawl, a turban, a long robe.
public static partial class Garments
{
    /// <summary>A coat of heavy cloth that rounds the shoulders, with a brooch.</summary>
    public static void Coat(this Shape shape, Anatomy body, Detail detail)
    {
        // The coat is 0.014 thick instead of Trunk's usual 0.003. As covered, it takes four
        // heights up to 1.50 in place of nine up to 1.54, since the mantle lies over the top.
        Trunk(shape, body, detail, "_Color_Primary", 0.9f, Matter.Dull, 0.014f, covered: true);
        // A mantle over the shoulders, longer before and behind than over the arms. Heavy cloth bridges what lies between chest and arm.
        var middle = new Vector3(0, 1.39f, -0.010f);
        Vector3 Mantle(float u, float v)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            // The angle is measured from straight up. At v = 0 it is 24 degrees, near the neck; at
            // v = 1 it is 92 over the arms (z = 0) and 126 in front and behind.
            var (outwards, up) = MathF.SinCos(Maths.LerpUnclamped(24, 92 + 34 * z * z, v) * Maths.Radians);
            var way = new Vector3(x * outwards, up, z * outwards);
            var lies = Vector3.Distance(middle, body.Shoulders.Feel(middle, way, 0.5f));
            // The least distance from the middle, used where the body lies nearer than that. At
            // the edge it is 0.275 over the arms but 0.135 in front, which is how the cloth
            // bridges the gap beside the chest.
            var hangs = Maths.LerpUnclamped(0.14f, 0.135f + 0.14f * x * x, v);
            return middle + way * (MathF.Max(lies, hangs) + 0.015f + 0.016f * x * x + 0.010f * MathF.Cos(u * MathF.Tau * 8) * v);
        }
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Primary");
        // Sheets here count v from the lower edge upwards while Mantle counts from the neck down,
        // hence 1 - v. Relief and shade are both strongest at the edge and vanish at the neck.
        shape.Sheet(Pick(detail, 14, 8, 5), Pick(detail, 4, 2, 1), (u, v) => Mantle(u, 1 - v), closed: true, paint: (u, v) => Fold(shape, MathF.Cos(u * MathF.Tau * 8) * (1 - v), 0.16f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary", 1, Matter.Metal);
        // The border goes on past the edge: at v = 1.045 Mantle's unclamped angle reaches about
        // 131 degrees in front instead of 126.
        shape.Sheet(14, 1, (u, v) => Mantle(u, 1.045f - 0.045f * v), closed: true);
        if (!shape.IsClose) return;
        shape.Paint("_Color_Primary", 0.35f);
        shape.Sheet(10, 1, (u, v) => Vector3.Scale(Mantle(u, 1.04f - 0.2f * v), new(0.97f, 1, 0.97f)), closed: true, inside: true);
    }

    /// <summary>Light and dark of a fold: 1 on its ridge, -1 in its valley.</summary>
    static void Fold(Shape shape, float ridge, float strength, float shade = 1)
    {
        // Ridge 1 gives 1 + strength / 2 and ridge -1 gives 1 - 1.5 * strength, so valleys darken
        // more than ridges brighten. With strength 0.40 and shade 1.12 that is 1.34 and 0.45. A
        // strength above two thirds would make valleys negative.
        shade *= 1 - strength * 0.5f + strength * ridge;
        shape.Shade = new(shade, shade, shade);
    }

    /// <summary>A long shawl, twisted, laid once around the neck and falling over the breast, with stripes of gold thread.</summary>
    public static void Shawl(this Shape shape, Anatomy body, Detail detail)
    {
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        (Vector3, float)[] neck = [.. Enumerable.Range(0, 9).Select(i =>
        {
            // Nine points at eighths of a turn: the last falls on the first and closes the ring.
            // It starts about 29 degrees from the front, close to where the tail begins, so the
            // tail covers the join.
            var (x, z) = MathF.SinCos(i * MathF.Tau / 8 + 0.5f);
            return (new Vector3(x * 0.104f, 1.552f - 0.024f * z, z * 0.098f - 0.004f), 0.038f);
        })];
        (Vector3, float)[] tail = [(new(0.060f, 1.545f, 0.078f), 0.036f), (new(0.046f, 1.480f, 0.132f), 0.044f), (new(0.008f, 1.380f, 0.158f), 0.048f), (new(-0.032f, 1.270f, 0.164f), 0.050f), (new(-0.062f, 1.140f, 0.156f), 0.054f), (new(-0.080f, 1.020f, 0.164f), 0.058f)];
        shape.Follow = body.Figure.Trunk;
        // Slims only X and Z, so heights and thicknesses are the same for women and men.
        void Lay((Vector3, float)[] path, float flat, float turns) => Twist(shape, detail, [.. path.Select(point => (Vector3.Scale(point.Item1, new(slim, 1, slim)), point.Item2))], flat, turns);
        if (detail != Detail.Far) Lay(neck, 1, 3.2f);
        // A flat of 0.62 presses the rope against the breast; the ring around the neck stays
        // round.
        Lay(tail, 0.62f, 2.6f);
        if (detail != Detail.Near) return;
        shape.Follow = Figure.Only(Bone.Chest);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Disc(new(0.010f, 1.375f, 0.194f), 0.034f, 0.016f, 9);
        if (shape.IsClose) shape.Mirror(() => shape.Tube(4, 0.5f, (new(0.036f, 1.375f, 0.194f), 0.008f), (new(0.060f, 1.391f, 0.190f), 0.011f), (new(0.088f, 1.383f, 0.176f), 0)), Figure.Other);
    }

    /// <summary>A scarf around the neck, and a bag on a strap over one shoulder: what one takes along on a long way.</summary>
    public static void Scarf(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        shape.Follow = body.Figure.Trunk;
        Twist(shape, detail, [.. Enumerable.Range(0, 9).Select(i =>
        {
            // 3.4 radians is about 195 degrees, so the ring's ends meet at the nape. With 2 turns
            // the ridges shift by four whole ridges along the path and line up again at that join.
            var (x, z) = MathF.SinCos(i * MathF.Tau / 8 + 3.4f);
            return (new Vector3(x * 0.092f * slim, 1.540f - 0.022f * z, z * 0.086f * slim - 0.006f), 0.033f);
        })], 1, 2);
    }

    /// <summary>
    /// Far shows nothing, and Crowd only the strap; the bag itself is for Near.
    /// </summary>
    public static void Bag(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        // The strap lies in a plane from the right shoulder to the left hip.
        Vector3 middle = new(-0.022f, 1.27f, -0.008f), up = new Vector3(0.24f, 0.46f, 0).Normalised, across = new(up.Y, -up.X, 0);
        Vector3 Strap(float u, float v)
        {
            var (ahead, along) = MathF.SinCos(u * MathF.Tau);
            // The loop starts at the right shoulder (u = 0), passes the breast (0.25), the left
            // hip (0.5) and the back (0.75). Feel finds the trunk along this direction, and the
            // strap is laid 0.021 outside it.
            var way = up * along + Vector3.Forward * ahead;
            return body.Trunk.Feel(middle + across * ((v - 0.5f) * 0.036f), way, 0.5f) + way * 0.021f;
        }
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Leather_Primary", 0.9f);
        shape.Sheet(Pick(detail, 14, 7, 5), 1, Strap, closed: true);
        if (detail != Detail.Near) return;
        // The bag moves with the hips alone, while the strap bends with the trunk, so this must
        // come after the strap's sheet.
        shape.Follow = Figure.Only(Bone.Hips);
        var hip = new Vector3(-0.205f, 0.955f, 0.030f) ;
        shape.Paint("_Color_Leather_Primary", 1.1f);
        shape.Ball(hip, new(0.045f, 0.085f, 0.090f), 8, 5);
        shape.Paint("_Color_Leather_Primary", 0.7f);
        // Wider than the bag by 0.004 in X and Z and set 0.016 higher, it shows outside the bag as
        // a darker layer.
        shape.Ball(hip + new Vector3(-0.003f, 0.016f, 0), new(0.049f, 0.076f, 0.094f), 8, 3, 0.5f);
    }

    /// <summary>Cloth turned into a rope along a path: ridges wind around it, and every second valley shows a stripe.</summary>
    static void Twist(Shape shape, Detail detail, (Vector3 Place, float Thickness)[] path, float flat, float turns)
    {
        const int Ridges = 4;
        (Vector3 Place, float Thickness, Vector3 Way) At(float v)
        {
            var along = v * (path.Length - 1);
            // At v = 1 the index would point past the last segment; the limit keeps it there, with
            // share 1. A path needs at least two points.
            var i = Math.Min((int)along, path.Length - 2);
            // Part smooth step, part straight line: the rope slows a little at the path's points
            // but does not stop.
            var share = Maths.SmoothStep(0, 1, along - i) * 0.3f + (along - i) * 0.7f;
            return (Vector3.Lerp(path[i].Place, path[i + 1].Place, share), Maths.Lerp(path[i].Thickness, path[i + 1].Thickness, share), (path[Math.Min(i + 2, path.Length - 1)].Place - path[Math.Max(0, i - 1)].Place).Normalised);
        }
        // A ridge winds turns / 2 times around the rope over its whole length: 1.6 times for 3.2
        // turns.
        float Ridge(float u, float v) => MathF.Cos((u * Ridges + v * turns * 2) * MathF.Tau);
        Vector3 Surface(float u, float v, float off)
        {
            var (place, thick, way) = At(v);
            // Away from the body's axis, square to the rope. Flat works along this direction only.
            // A path that ran straight away from the axis would leave no direction here.
            var outwards = Vector3.ProjectOnPlane(new Vector3(place.X, 0, place.Z + 0.02f), way).Normalised;
            var side = Vector3.Cross(way, outwards);
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var wide = thick * (0.88f + 0.13f * Ridge(u, v)) + off;
            return place + outwards * (cos * wide * flat) + side * (sin * wide);
        }
        shape.Paint("_Color_Secondary");
        // Whole-number division: the tail's five segments make seven rows near by and five
        // otherwise.
        shape.Sheet(Pick(detail, 7, 5, 4), (path.Length - 1) * Pick(detail, 3, 2, 2) / 2, (u, v) => Surface(u, v, 0), closed: true, paint: (u, v) => Fold(shape, Ridge(u, v), 0.40f, 1.12f));
        if (!shape.IsClose) return;
        shape.Paint("_Color_Tertiary", 1.15f, Matter.Metal);
        // Solving Ridge's phase for u puts the stripes on the crests of ridges 0 and 2, each 0.22
        // of a ridge wide and 0.0035 above the cloth. They have as many rows as the Near cloth, so
        // they bend with it. The lambda reads the loop's own variable and relies on Sheet calling
        // it at once.
        for (var stripe = 0; stripe < 2; stripe++)
            shape.Sheet(1, (path.Length - 1) * 3 / 2, (u, v) => Surface((stripe * 2 - 0.11f + 0.22f * u - v * turns * 2) / Ridges, v, 0.0035f));
    }

    /// <summary>Wound cloth with a brooch and a plume, on the head of whoever wears it.</summary>
    public static void Turban(this Shape shape, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Head);
        // Cloths.Turban works around its own origin; the translation lifts that to the head.
        shape.Within(Matrix.Translation(new(0, 1.790f, -0.012f)), () => Cloths.Turban(shape, detail));
    }

    /// <summary>Sleeves that widen to the wrist.</summary>
    public static void LowerSleeves(this Shape shape, Anatomy body, Detail detail) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        // In the arm's own space the shoulder is the origin and the arm hangs down, so both
        // heights are negative and the wrist is the lower.
        float elbow = -body.Figure.UpperArm, wrist = elbow - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        var thick = body.Figure.IsWoman ? 0.84f : 1;
        Vector3 Cloth(float u, float height)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            // 0 at the elbow and 1 at the wrist. The sleeve starts 0.050 above the elbow, where
            // the share is below 0 and the unclamped width goes on narrowing.
            var share = (elbow - height) / (elbow - wrist);
            var wide = (Maths.LerpUnclamped(0.049f, 0.074f, share) + (detail == Detail.Near ? 0.004f * MathF.Cos(u * MathF.Tau * 4 + share * 3) * share : 0)) * thick;
            return new(x * wide, height, z * wide);
        }
        shape.Paint("_Color_Primary");
        shape.Sheet(Pick(detail, 7, 5, 3), Pick(detail, 2, 1, 1), (u, v) => Cloth(u, Maths.LerpUnclamped(wrist + 0.045f, elbow + 0.050f, v)), closed: true, paint: (u, v) => Fold(shape, MathF.Cos(u * MathF.Tau * 4 + (1 - v) * 3) * (1 - v), 0.2f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary", 1, Matter.Metal);
        shape.Sheet(7, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(wrist + 0.020f, wrist + 0.045f, v)), closed: true);
        shape.Paint("_Color_Primary", 0.3f);
        // A dark lining, 6 percent slimmer, that starts just above the border's lower end.
        shape.Sheet(5, 1, (u, v) => Vector3.Scale(Cloth(u, Maths.LerpUnclamped(wrist + 0.022f, wrist + 0.12f, v)), new(0.94f, 1, 0.94f)), closed: true, inside: true);
        shape.Paint("_Color_Skin", 0.9f, Matter.Flesh);
        // The sleeve ends 0.020 above the wrist, so the forearm is drawn from 0.08 above it, well
        // inside the opening.
        shape.Wrap(body.Arm, Forms.Around(5), 0.15f, Vector3.Forward, Upright(0, wrist + 0.08f, wrist), 0.015f);
    }), Figure.Other);

    /// <summary>A robe to the ankles, tied with a sash.</summary>
    public static void Robe(this Shape shape, Anatomy body, Detail detail)
    {
        Vector3 Cloth(float u, float height)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var fall = Maths.Clamp01((1.05f - height) / 1.0f);
            // The power widens the robe early: halfway down, at 0.55, it has two thirds of its
            // final spread.
            var wide = Maths.LerpUnclamped(body.Waist(x, z) + 0.014f, 0.315f - 0.035f * z * z, MathF.Pow(fall, 0.6f)) + (detail == Detail.Far ? 0 : 0.016f * MathF.Cos(u * MathF.Tau * 9 + MathF.Sin(height * 4) * 0.6f) * fall);
            return new(x * wide, height, z * wide - 0.008f);
        }
        shape.Follow = body.Figure.Skirt;
        shape.Paint("_Color_Primary", 0.92f);
        shape.Sheet(Pick(detail, 22, 9, 6), Pick(detail, 3, 2, 1), (u, v) => Cloth(u, Maths.LerpUnclamped(0.10f, 1.04f, v)), closed: true, paint: (u, v) => Fold(shape, MathF.Cos(u * MathF.Tau * 9) * (1 - v), 0.24f, 0.95f));
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 0.9f, Matter.Metal);
            // Far goes without this border, and its robe ends at 0.10.
            shape.Sheet(Pick(detail, 22, 9, 6), 1, (u, v) => Cloth(u, Maths.LerpUnclamped(0.055f, 0.10f, v)), closed: true);
        }
        shape.Follow = Figure.Only(Bone.Hips);
        shape.Paint("_Color_Secondary", 0.9f);
        shape.Sheet(Pick(detail, 12, 7, 5), Pick(detail, 2, 1, 1), (u, v) =>
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var wide = body.Waist(x, z) + 0.022f + 0.014f * MathF.Sin(v * MathF.PI) + (detail == Detail.Near ? 0.004f * MathF.Cos(v * MathF.Tau * 2 + x) : 0);
            // The term with x tilts the sash: 0.012 higher at +X and as much lower at the other
            // side.
            return new(x * wide, 0.990f + 0.105f * v + 0.012f * x, z * wide - 0.008f);
        }, closed: true, paint: (u, v) => Fold(shape, MathF.Cos(v * MathF.Tau * 2), 0.25f));
    }
}
