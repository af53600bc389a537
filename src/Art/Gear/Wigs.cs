/*
 * Adds hairpieces to a Shape on top of the short hair from Hair.Short, which each method calls
 * first. After that it sets Follow and the paint for its own surfaces. Heights are those of a
 * standing body, and Detail decides how much is built.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>Hair that is put on.</summary>
static class Wigs
{
    /// <summary>One heavy plait down the back, with a gold clasp at its end.</summary>
    public static void Plait(Shape shape, Anatomy body, Detail detail)
    {
        Hair.Short(shape, body, detail);
        if (detail == Detail.Far) return;
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Hair");
        var knots = detail == Detail.Near ? 13 : 3;
        (Vector3, float) Knot(int i)
        {
            var down = i / (knots - 1f);
            // Even knots are thick and odd ones thin, which gives the plait its bulges. Both
            // counts of knots are odd, so it starts and ends on a thick one.
            var swell = i % 2 == 0 ? 1 : 0.68f;
            return (new(0, 1.735f - 0.56f * down, -0.112f - 0.072f * Sqrt(down)), Maths.LerpUnclamped(0.036f, 0.020f, down) * swell);
        }
        shape.Tube(detail == Detail.Near ? 6 : 3, 0.8f, [.. Enumerable.Range(0, knots).Select(Knot), (new(0, 1.07f, -0.186f), 0)]);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // The clasp sits on the last knot, at 1.735 - 0.56 = 1.175 and -0.184, and its 0.026 goes
        // around the knot's 0.020. If Knot changes, it has to move too.
        shape.Lathe(new(0, 1.175f, -0.184f), 6, (-0.014f, 0.016f), (0, 0.026f), (0.014f, 0.016f));
    }

    /// <summary>Locks that are piled into a tower, and held by a string of beads.</summary>
    public static void Coils(Shape shape, Anatomy body, Detail detail)
    {
        Hair.Short(shape, body, detail);
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Hair");
        var crown = Matrix.From(new(0, 1.800f, -0.030f), Quaternion.About(Vector3.Right, -12), Vector3.One);
        if (detail != Detail.Near)
        {
            shape.Lathe(crown, 4, (0, 0.070f), (0.070f, 0.055f), (0.150f, 0));
            return;
        }
        shape.Lathe(crown, 8,
            (0, 0.052f), (0.028f, 0.074f), (0.054f, 0.046f), (0.076f, 0.058f), (0.100f, 0.032f), (0.120f, 0.040f), (0.150f, 0));
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // The beads lie around the first waist of the tower, at 0.054, where the hair narrows to
        // 0.046.
        shape.Lathe(crown, 8, (0.046f, 0.052f), (0.055f, 0.060f), (0.064f, 0.050f));
    }
}
