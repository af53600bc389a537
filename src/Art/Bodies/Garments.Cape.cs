/*
 * Builds a cloak as sheets cut from one curved surface, which Cloth describes: u and v go in, a
 * point behind the body comes out. Field, border, lotus and lining all take their points from it
 * and differ only in range, colour and distance from the surface. Figure.Back then spreads them
 * over chest, cape and train by height.
 */
namespace Diya.Art;

// Cloaks.
public static partial class Garments
{
    /// <summary>A cloak from the shoulders to the heels, plum outside, dark within, with a broad gold border.</summary>
    public static void Cape(this Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = body.Figure.Back;
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        Vector3 Cloth(float u, float v, float off)
        {
            // u runs over the back from its right edge to its left, v from the hem up.
            var x = (0.5f - u) * 2;
            var height = Maths.LerpUnclamped(0.075f, 1.515f, v);
            var wide = Maths.LerpUnclamped(0.43f, 0.205f, Figure.Step(0, 1, v)) * slim;
            // From 0.150 behind the body at 1.34 m and above, it moves out to 0.365 at 0.14 m and
            // below.
            var back = 0.150f + 0.215f * Maths.Clamp01((1.34f - height) / 1.2f);
            // It lies around the body, and falls into folds below.
            var wrap = 0.095f * x * x * x * x * Maths.Clamp01(v * 1.6f - 0.4f);
            // 9.4 is nearly three half turns, so three waves fit between x = -1 and 1, with a
            // ridge in the middle. They die out towards the shoulders.
            var folds = detail == Detail.Far ? 0 : 0.040f * MathF.Cos(x * 9.4f) * MathF.Pow(1 - v, 0.8f);
            return new(x * wide, height, -(back - wrap + folds) - off);
        }
        int across = Pick(detail, 9, 4, 2), along = Pick(detail, 6, 3, 2);
        const float Edge = 0.07f;
        void Piece(float u0, float u1, float v0, float v1, int columns, int rows) =>
            shape.Sheet(columns, rows, (u, v) => Cloth(Maths.LerpUnclamped(u0, u1, u), Maths.LerpUnclamped(v0, v1, v), 0), paint: (u, v) =>
            {
                // Little light reaches into the folds.
                var (x, up) = ((0.5f - Maths.LerpUnclamped(u0, u1, u)) * 2, Maths.LerpUnclamped(v0, v1, v));
                // Uses the same wave as the folds, in u and v of the whole cloak, so shades agree
                // across pieces. At the hem a ridge gets 1.18 and a valley 0.58; at the top all
                // get 1.
                var shade = 1 + 0.30f * MathF.Cos(x * 9.4f) * (1 - up) - 0.12f * (1 - up);
                shape.Shade = new(shade, shade, shade);
            });
        // With 0 the field covers the whole cloak; otherwise it leaves just the strips that the
        // three border pieces fill.
        var trim = detail == Detail.Far ? 0 : Edge;
        shape.Paint("_Color_Secondary");
        Piece(trim, 1 - trim, trim * 0.7f, 1, across, along);
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 1, Matter.Metal);
            Piece(0, trim, trim * 0.7f, 1, 1, along);
            Piece(1 - trim, 1, trim * 0.7f, 1, 1, along);
            Piece(0, 1, 0, trim * 0.7f, across, 1);
        }
        if (detail != Detail.Far)
        {
            // A lotus in gold thread: seven petals from one foot.
            shape.Paint("_Color_Tertiary", 1.1f, Matter.Metal);
            Vector3 On(Vector2 point)
            {
                // Undoes Cloth: 1.44 is its height from 0.075 to 1.515, and the width below must
                // match its own, or the lotus is distorted.
                var v = (point.Y - 0.075f) / 1.44f;
                var wide = Maths.LerpUnclamped(0.43f, 0.205f, Figure.Step(0, 1, v)) * slim;
                return Cloth(0.5f - point.X / wide / 2, v, 0.006f);
            }
            for (var petal = 0; petal < 7; petal++)
            {
                var (sin, cos) = MathF.SinCos((petal - 3) * 27 * Maths.Radians);
                // The petals fan out from -81 to 81 degrees, and shorten from 0.150 in the middle
                // to 0.114 at the sides.
                var length = 0.150f - 0.012f * Math.Abs(petal - 3);
                Vector2 At(float along, float aside) => new(along * length * sin + aside * cos, 1.13f + along * length * cos - aside * sin);
                var corners = new[] { At(0.12f, 0), At(0.55f, -0.021f), At(1, 0), At(0.55f, 0.021f) }.Select(point =>
                    shape.Add(On(point), new Vector3(0, 0.15f, -1).Normalised)).ToArray();
                shape.Square(corners[0], corners[1], corners[2], corners[3]);
            }
        }
        shape.Paint("_Color_Secondary", 0.55f);
        shape.Sheet(Pick(detail, 4, 2, 1), Pick(detail, 3, 3, 2), (u, v) => Cloth(u, v, -0.005f), inside: true);
    }
}
