/*
 * Builds the long garments below the waist and their belts, mostly as sheets whose corners come
 * from a function of u and v. A local Cloth turns a share of a full turn, u (0 is the front, 0.25
 * is towards +X), and a height into a place, starting from the body's Waist radius and widening
 * downwards. The Shape carries state: Follow and Paint hold for what is added after them, so they
 * are set before the sheet they concern. GuardSkirt lays cloth, hem, lining and front panel, hands
 * its Panel function to Embroidery, and calls Belt last, because Belt switches Follow to the hips.
 */
namespace Diya.Art;

// Long skirts and belts.
public static partial class Garments
{
    /// <summary>A long pleated skirt with a gold hem, a belt with a boss, and a panel of gold cloth in front.</summary>
    public static void GuardSkirt(this Shape shape, Anatomy body, Detail detail)
    {
        var wide = body.Figure.IsWoman ? 0.97f : 1;
        Vector3 Cloth(float u, float height, float outwards = 0)
        {
            var angle = u * MathF.Tau;
            var (x, z) = MathF.SinCos(angle);
            var fall = Maths.Clamp01((1.03f - height) / 0.6f);
            // The power makes the cloth flare early under the belt and hang straighter below.
            // Heights must stay at or below 1.05, or its base turns negative and the radius is not
            // a number; the highest one used is 1.04. The hem aims at 0.385 at the sides but 14
            // percent less in front and behind.
            var radius = Maths.LerpUnclamped(body.Waist(x, z) + 0.006f, 0.385f * wide * (1 - 0.14f * z * z),
                MathF.Pow((1.05f - height) / 1.03f, 0.82f));
            radius += detail == Detail.Far ? 0 : Pleat(u, height) * 0.030f * fall;
            return new(x * (radius + outwards), height, z * (radius + outwards) - 0.006f);
        }
        // Eleven pleats, deeper towards the hem and a little askew, as cloth that turns with the walk.
        static float Pleat(float u, float height) => MathF.Cos(u * MathF.Tau * 11 + MathF.Sin(height * 5) * 0.5f);
        shape.Follow = body.Figure.Skirt;
        // 33 columns give three to each of the eleven pleats, and 11 columns give one.
        var around = Pick(detail, 33, 11, 6);
        // Far starts at 0.05 because it gets no gold hem; the others stop at 0.135, exactly where
        // the hem's row ends, so that no gap opens.
        float[] heights = detail switch { Detail.Near => [0.135f, 0.42f, 0.74f, 1.04f], Detail.Crowd => [0.135f, 0.55f, 1.03f],
            _ => [0.05f, 0.55f, 1.03f] };
        shape.Paint("_Color_Primary");
        Rows(heights);
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 1, Matter.Metal);
            Rows([0.045f, 0.135f]);
        }
        if (detail == Detail.Near)
        {
            // Seen from below and when it swings, the cloth has an inside.
            shape.Paint("_Color_Primary", 0.35f);
            // The lining lies 0.045 inside the outer cloth and ends at 0.42, a height at which the
            // outer cloth bends too.
            shape.Sheet(11, 1, (u, v) => Cloth(u, 0.05f + 0.37f * v, -0.045f), closed: true, inside: true);
            shape.Paint("_Color_Tertiary", 1, Matter.Metal);
            // It bends at the same heights as the skirt below, or that would come through.
            float[] panel = [0.20f, .. heights[1..^1], 1.03f];
            // Near by, the strips run from 0.20 to 0.42, 0.74 and 1.03.
            for (var row = 0; row + 1 < panel.Length; row++)
            {
                var (low, high) = (panel[row], panel[row + 1]);
                shape.Sheet(2, 1, (u, v) =>
                {
                    var height = Maths.LerpUnclamped(low, high, v);
                    return Panel(u, height);
                }, paint: (u, v) => Fold(shape, MathF.Abs(u - 0.5f) * 4 - 1, 0.12f));
            }
            if (shape.IsClose) Embroidery(shape, Panel);
        }
        else
        {
            shape.Paint("_Color_Tertiary", 1, Matter.Metal);
            // With fewer rows this panel cannot bend where the skirt does, so it stands another
            // 0.02 in front of it.
            shape.Sheet(1, Pick(detail, 2, 2, 1), (u, v) => Panel(u, Maths.LerpUnclamped(0.20f, 1.03f, v)) + new Vector3(0, 0, 0.02f));
        }
        Belt(shape, body, detail);

        // The depth is taken from the skirt's front line, u = 0, whatever u the panel is asked
        // for, so the panel is flat from side to side. It is about 0.18 wide at the foot and 0.165
        // at the belt.
        Vector3 Panel(float u, float height) =>
            new((u - 0.5f) * Maths.LerpUnclamped(0.185f, 0.165f, height), height, Cloth(0, height, 0.020f).Z + (1 - height) * 0.012f);

        void Rows(float[] at)
        {
            for (var row = 0; row + 1 < at.Length; row++)
            {
                var (low, high) = (at[row], at[row + 1]);
                // The shade uses the same Pleat as the relief, so light falls on the ridges. It
                // fades to nothing at 1.03, where the cloth is smooth. Far has no relief, and
                // there the pleats are shade alone.
                shape.Sheet(around, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(low, high, v)), closed: true, paint: (u, v) =>
                {
                    var height = Maths.LerpUnclamped(low, high, v);
                    Fold(shape, Pleat(u, height) * Maths.Clamp01((1.03f - height) / 0.5f), 0.26f, 1.06f);
                });
            }
        }
    }

    /// <summary>A line along both edges, and lotus flowers between them.</summary>
    static void Embroidery(Shape shape, Func<float, float, Vector3> panel)
    {
        Vector3 Above(float u, float height) => panel(u, height) + new Vector3(0, 0, 0.0065f);
        shape.Paint("_Color_Primary", 0.8f);
        foreach (var side in new[] { 0.10f, 0.86f }) shape.Sheet(1, 16, (u, v) => Above(side + 0.04f * u, Maths.LerpUnclamped(0.22f, 0.95f, v)));
        for (var flower = 0; flower < 6; flower++)
        {
            var foot = 0.27f + flower * 0.125f;
            for (var petal = -2; petal <= 2; petal++)
            {
                var (sin, cos) = MathF.SinCos(petal * 34 * Maths.Radians);
                // Along runs from the flower's foot to the petal's tip, aside across it, both as
                // lengths. Dividing by 0.175, about the panel's width, turns the sideways part
                // into a share u: the tip of the outermost petal, 0.042 long at 68 degrees, lies
                // at u = 0.72, clear of the line at 0.86.
                int Point(float along, float aside) =>
                    shape.Add(Above(0.5f + (along * sin + aside * cos) / 0.175f, foot + along * cos - aside * sin), Vector3.Forward);
                var length = 0.052f - 0.005f * Math.Abs(petal);
                shape.Square(Point(0.008f, 0), Point(length * 0.55f, -0.008f), Point(length, 0), Point(length * 0.55f, 0.008f));
            }
        }
    }

    static void Belt(Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Hips);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // Near by it needs two rows: the bulge is a sine over v that peaks at v = 0.5, and one row
        // would have corners only at the tucked edges.
        shape.Sheet(Pick(detail, 14, 7, 5), Pick(detail, 2, 1, 1), (u, v) =>
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            // Its edges are tucked in, or one would look behind them.
            var wide = body.Waist(x, z) + (detail == Detail.Near ? 0.028f * MathF.Sin(v * MathF.PI) - 0.002f : 0.018f);
            return new(x * wide, 1.008f + 0.056f * v, z * wide - 0.008f);
        }, closed: true);
        if (detail != Detail.Near) return;
        // 1.036 is the middle of the belt's height. The belt bulges to Waist + 0.018 there, so the
        // boss starts 0.006 inside it and leaves no gap.
        var front = new Vector3(0, 1.036f, body.Waist(0, 1) + 0.012f);
        shape.Disc(front, 0.048f, 0.020f, 8);
        Jewel(shape, front + new Vector3(0, 0, 0.021f), 0.020f);
    }

    /// <summary>A robe to the ankles, tied with a sash.</summary>
    public static void Robe(this Shape shape, Anatomy body, Detail detail)
    {
        Vector3 Cloth(float u, float height)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            // The clamp keeps the base of the power from going negative above 1.05, and lets the
            // folds die out there as well.
            var fall = Maths.Clamp01((1.05f - height) / 1.0f);
            var wide = Maths.LerpUnclamped(body.Waist(x, z) + 0.014f, 0.315f - 0.035f * z * z, MathF.Pow(fall, 0.6f))
                + (detail == Detail.Far ? 0 : 0.016f * MathF.Cos(u * MathF.Tau * 9 + MathF.Sin(height * 4) * 0.6f) * fall);
            return new(x * wide, height, z * wide - 0.008f);
        }
        shape.Follow = body.Figure.Skirt;
        shape.Paint("_Color_Primary", 0.92f);
        shape.Sheet(Pick(detail, 22, 9, 6), Pick(detail, 3, 2, 1), (u, v) => Cloth(u, Maths.LerpUnclamped(0.10f, 1.04f, v)),
            closed: true, paint: (u, v) => Fold(shape, MathF.Cos(u * MathF.Tau * 9) * (1 - v), 0.24f, 0.95f));
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 0.9f, Matter.Metal);
            shape.Sheet(Pick(detail, 22, 9, 6), 1, (u, v) => Cloth(u, Maths.LerpUnclamped(0.055f, 0.10f, v)), closed: true);
        }
        shape.Follow = Figure.Only(Bone.Hips);
        shape.Paint("_Color_Secondary", 0.9f);
        // The sash runs from about 0.99 to 1.095 and so hides the robe's upper edge at 1.04.
        shape.Sheet(Pick(detail, 12, 7, 5), Pick(detail, 2, 1, 1), (u, v) =>
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var wide = body.Waist(x, z) + 0.022f + 0.014f * MathF.Sin(v * MathF.PI)
                + (detail == Detail.Near ? 0.004f * MathF.Cos(v * MathF.Tau * 2 + x) : 0);
            return new(x * wide, 0.990f + 0.105f * v + 0.012f * x, z * wide - 0.008f);
        }, closed: true, paint: (u, v) => Fold(shape, MathF.Cos(v * MathF.Tau * 2), 0.25f));
    }
}
