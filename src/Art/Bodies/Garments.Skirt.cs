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
            var radius = Maths.LerpUnclamped(0.172f, 0.385f, MathF.Pow((1.05f - height) / 1.03f, 0.82f)) * wide;
            // Eleven pleats, deeper towards the hem and a little askew, as cloth that turns with the walk.
            radius += detail == Detail.Far ? 0 : (0.030f * MathF.Cos(angle * 11 + MathF.Sin(height * 5) * 0.5f)) * fall;
            return new(x * (radius + outwards), height, z * (radius + outwards) * 0.86f - 0.006f);
        }
        shape.Follow = body.Figure.Skirt;
        var around = Pick(detail, 33, 11, 6);
        float[] heights = detail switch { Detail.Near => [0.135f, 0.42f, 0.74f, 1.04f], Detail.Crowd => [0.135f, 0.55f, 1.03f], _ => [0.05f, 0.55f, 1.03f] };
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
            shape.Sheet(11, 1, (u, v) => Cloth(u, 0.05f + 0.45f * v, -0.03f), closed: true, inside: true);
            shape.Paint("_Color_Tertiary");
            // It bends at the same heights as the skirt below, or that would come through.
            float[] panel = [0.20f, .. heights[1..^1], 1.03f];
            for (var row = 0; row + 1 < panel.Length; row++)
            {
                var (low, high) = (panel[row], panel[row + 1]);
                shape.Sheet(2, 1, (u, v) =>
                {
                    var height = Maths.LerpUnclamped(low, high, v);
                    return new((u - 0.5f) * Maths.LerpUnclamped(0.185f, 0.165f, height), height, Cloth(0, height, 0.020f).Z + (1 - height) * 0.012f);
                });
            }
        }
        Belt(shape, body, detail, 0.168f * wide);

        void Rows(float[] at)
        {
            for (var row = 0; row + 1 < at.Length; row++)
            {
                var (low, high) = (at[row], at[row + 1]);
                shape.Sheet(around, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(low, high, v)), closed: true);
            }
        }
    }

    static void Belt(Shape shape, Anatomy body, Detail detail, float wide)
    {
        shape.Follow = Figure.Only(Bone.Hips);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Sheet(Pick(detail, 14, 7, 5), Pick(detail, 2, 1, 1), (u, v) =>
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var bulge = detail == Detail.Near ? MathF.Sin(v * MathF.PI) : 0.6f;
            return new(x * (wide + 0.026f * bulge), 1.008f + 0.056f * v, z * (wide * 0.84f + 0.026f * bulge) - 0.006f);
        }, closed: true);
        if (detail == Detail.Near) shape.Disc(new(0, 1.036f, wide * 0.84f + 0.020f), 0.050f, 0.024f, 10);
    }
}
