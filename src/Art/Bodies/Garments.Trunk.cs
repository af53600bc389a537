namespace Diya.Art;

// Mail, shirts and what lies on the shoulders.
public static partial class Garments
{
    /// <summary>Dark mail with a gold collar and a sun on the breast, under two rows of gold on each shoulder.</summary>
    public static void GuardTorso(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Metal_Dark", 1, Matter.Metal);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        shape.Sheet(Pick(detail, 11, 8, 5), Pick(detail, 2, 2, 1), (u, v) =>
        {
            // A broad collar that lies on the shoulders and rises to the neck.
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var wide = Maths.LerpUnclamped(0.125f, 0.070f, v) * slim;
            return new(x * wide * 1.16f, 1.492f + 0.055f * MathF.Sin(v * MathF.PI / 2) - (1 - v) * (0.020f + 0.022f * z), z * wide - 0.016f);
        }, closed: true);
        if (detail == Detail.Near)
        {
            var chest = body.Trunk.Feel(new(0, 1.392f, 0), Vector3.Forward, 0.3f);
            shape.Follow = Figure.Only(Bone.Chest);
            shape.Disc(chest, 0.040f, 0.016f, 10);
        }
        shape.Mirror(() => Pauldron(shape, body.Figure, detail), Figure.Other);
    }

    static void Pauldron(Shape shape, Figure figure, Detail detail)
    {
        // It turns half as far as the arm, so it is modelled as it stands with the arm half down.
        var place = Matrix.From(figure[Bone.RightUpperArm], Quaternion.About(Vector3.Forward, 22.5f), Vector3.One * (figure.IsWoman ? 0.84f : 1));
        shape.Follow = static _ => new((int)Bone.RightShoulder, 0.5f, (int)Bone.RightUpperArm, 0.5f);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        var around = Pick(detail, 8, 6, 4);
        shape.Within(place, () =>
        {
            if (detail != Detail.Far) shape.Ball(new(0.046f, -0.052f, 0), new(0.086f, 0.062f, 0.088f), around, 2, 0.62f);
            shape.Ball(new(0.022f, -0.012f, 0), new(0.108f, 0.082f, 0.104f), around, Pick(detail, 3, 2, 1), 0.60f);
            if (detail != Detail.Far) shape.Tube(Pick(detail, 4, 3, 3), 0.7f, (new(0.030f, 0.048f, 0), 0.034f), (new(0.086f, 0.100f, -0.008f), 0.022f), (new(0.128f, 0.182f, -0.020f), 0));
        });
    }

    /// <summary>A shirt that is gathered at the neck.</summary>
    public static void TunicTorso(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Primary", 1, Matter.Dull, 0.008f);
        if (detail == Detail.Near)
        {
            shape.Paint("_Color_Tertiary");
            shape.Wrap(body.Trunk, Forms.Around(10), 0.2f, Vector3.Forward, Upright(-0.014f, 1.535f, 1.562f), 0.02f, 0.013f);
        }
        // It falls over the hips, split at the sides by the walk.
        shape.Follow = body.Figure.Skirt;
        shape.Paint("_Color_Primary", 0.94f);
        var waist = Waist(body);
        Vector3 Cloth(float u, float height)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var fall = (1.04f - height) / 0.36f;
            var wide = waist + 0.006f + (body.Figure.IsWoman ? 0.078f : 0.076f) * MathF.Pow(MathF.Max(0, fall), 0.55f) + (detail == Detail.Near ? 0.008f * fall * MathF.Cos(u * MathF.Tau * 7) : 0);
            return new(x * wide, height, z * wide * 0.90f - 0.008f);
        }
        var hem = 0.70f;
        shape.Sheet(Pick(detail, 14, 7, 5), Pick(detail, 3, 1, 1), (u, v) => Cloth(u, Maths.LerpUnclamped(hem, 1.04f, v)), closed: true);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary");
        shape.Sheet(14, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(hem - 0.028f, hem, v)), closed: true);
        shape.Paint("_Color_Primary", 0.4f);
        shape.Sheet(8, 1, (u, v) => Vector3.Scale(Cloth(u, Maths.LerpUnclamped(hem - 0.025f, hem + 0.12f, v)), new(0.97f, 1, 0.97f)), closed: true, inside: true);
    }

    /// <summary>Half as wide as the body is where a belt sits.</summary>
    static float Waist(Anatomy body) => body.Trunk.Feel(new(0, 1.035f, -0.008f), Vector3.Right, 0.35f).X + 0.010f;

    static void Trunk(Shape shape, Anatomy body, Detail detail, string slot, float shade, Matter matter, float thick = 0.003f)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint(slot, shade, matter);
        var first = shape.Corners.Count;
        shape.Wrap(body.Trunk, detail switch { Detail.Near => Forms.Sides(0, 24, 52, 82, 108, 136, 180), Detail.Crowd => Forms.Around(7), _ => Forms.Around(5) }, 0.35f, Vector3.Forward,
            Heights(detail, -0.008f, [1.02f, 1.12f, 1.22f, 1.30f, 1.37f, 1.43f, 1.475f, 1.507f, 1.540f], [1.00f, 1.15f, 1.33f, 1.44f, 1.53f], [1.00f, 1.35f, 1.50f]), 0.02f, thick);
        shape.LightAs(first, body.Shoulders, 0.03f);
    }
}
