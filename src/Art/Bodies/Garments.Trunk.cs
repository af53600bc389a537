namespace Diya.Art;

// Mail, shirts and what lies on the shoulders.
public static partial class Garments
{
    /// <summary>Dark mail with a gold collar and a sun on the breast, under two rows of gold on each shoulder.</summary>
    public static void GuardTorso(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Metal_Dark", 1, Matter.Metal);
        Collar(shape, body, detail);
        if (detail == Detail.Near)
        {
            var chest = body.Trunk.Feel(new(0.045f, 1.335f, 0), Vector3.Forward, 0.3f) with { X = 0 };
            shape.Follow = Figure.Only(Bone.Chest);
            shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
            shape.Disc(chest, 0.036f, 0.014f, 7);
            Jewel(shape, chest + new Vector3(0, 0, 0.015f), 0.015f);
        }
        shape.Mirror(() => Pauldron(shape, body.Figure, detail), Figure.Other);
    }

    /// <summary>Bare skin under a collar and a sash. Women wear a short bodice with it.</summary>
    public static void SashTorso(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Skin", 1, Matter.Flesh);
        if (body.Figure.IsWoman)
        {
            shape.Paint("_Color_Primary");
            var heights = Heights(detail, -0.008f,
                [1.235f, 1.30f, 1.37f, 1.43f, 1.475f, 1.507f, 1.53f], [1.235f, 1.33f, 1.44f, 1.52f], [1.235f, 1.35f, 1.50f]);
            shape.Wrap(body.Trunk, AroundTrunk(detail), 0.35f, Vector3.Forward, heights, 0.02f, 0.009f);
            if (detail != Detail.Far) ShortSleeves(shape, body, detail);
        }
        if (detail == Detail.Far) return;
        Collar(shape, body, detail);
        // It lies in a plane from the left shoulder to the right hip.
        Vector3 middle = new(0.004f, 1.27f, -0.008f), up = new Vector3(-0.27f, 0.46f, 0).Normalised, across = new(up.Y, -up.X, 0);
        var off = !shape.IsClose ? 0.022f : body.Figure.IsWoman ? 0.026f : 0.012f;
        Vector3 Sash(float u, float v)
        {
            var (ahead, along) = MathF.SinCos(u * MathF.Tau);
            var way = up * along + Vector3.Forward * ahead;
            return body.Trunk.Feel(middle + across * ((v - 0.5f) * (0.075f - 0.02f * along)), way, 0.5f) + way * off;
        }
        shape.Paint("_Color_Secondary");
        shape.Sheet(shape.IsClose ? 20 : Pick(detail, 12, 7, 5), Pick(detail, 2, 1, 1), Sash, closed: true,
            paint: (_, v) => Fold(shape, MathF.Cos(v * MathF.Tau * 2), 0.2f, 1.1f));
    }

    /// <summary>They end in an even hem, where the bodice by itself would be torn off around each arm.</summary>
    static void ShortSleeves(Shape shape, Anatomy body, Detail detail) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        var around = Forms.Around(Pick(detail, 7, 5, 3));
        shape.Follow = body.Figure.Arm;
        shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, Upright(0, 0, -0.065f, -0.13f), 0.015f, 0.012f);
        shape.Dome(body.Arm, Vector3.Zero, Vector3.Up, Vector3.Forward, around, 0.15f, 90, 1, 0.012f);
    }), Figure.Other);

    static float[] AroundTrunk(Detail detail) =>
        detail == Detail.Near ? Forms.Sides(0, 24, 52, 82, 108, 136, 180) : Forms.Around(detail == Detail.Crowd ? 7 : 5);

    /// <summary>A broad collar of three bands that lies on breast, shoulders and back.</summary>
    static void Collar(Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = body.Figure.Trunk;
        var middle = new Vector3(0, 1.43f, -0.012f);
        Vector3 Lies(float u, float down, float off)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var (outwards, up) = MathF.SinCos(Maths.LerpUnclamped(24, z > 0 ? 50 + 48 * z * z : 50 + 22 * z * z, down) * Maths.Radians);
            var way = new Vector3(x * outwards, up, z * outwards);
            return body.Trunk.Feel(middle, way, 0.3f) + way * off;
        }
        void Band(string slot, float from, float to, float off, float shade = 1)
        {
            shape.Paint(slot, shade, Matter.Metal);
            shape.Sheet(Pick(detail, 12, 8, 5),
                1, (u, v) => Lies(u, Maths.LerpUnclamped(to, from, v), off + 0.004f * MathF.Sin(v * MathF.PI)), closed: true);
        }
        if (detail != Detail.Near)
        {
            Band("_Color_Metal_Primary", 0, 1, 0.012f);
            return;
        }
        Band("_Color_Metal_Primary", 0.74f, 1, 0.014f);
        if (!shape.IsClose)
        {
            Band("_Color_Metal_Primary", 0, 0.74f, 0.012f, 0.72f);
            return;
        }
        Band("_Color_Metal_Primary", 0, 0.30f, 0.015f);
        Band("_Color_Primary", 0.30f, 0.74f, 0.012f, 1.3f);
        // Beads along its middle, as many as there is room for.
        const int Beads = 26;
        shape.Paint("_Color_Metal_Primary", 1.1f, Matter.Metal);
        for (var i = 0; i < Beads; i++) shape.Ball(Lies(i / (float)Beads, 0.52f, 0.014f), new(0.0075f, 0.0075f, 0.0075f), 3, 1);
    }

    static void Jewel(Shape shape, Vector3 at, float size)
    {
        if (!shape.IsClose) return;
        shape.Paint(new Colour(0.62f, 0.05f, 0.09f), Matter.Bright);
        shape.Disc(at, size, size * 0.7f, 6);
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
            if (detail != Detail.Far)
                shape.Tube(Pick(detail, 4, 3, 3), 0.7f, (new(0.030f, 0.048f, 0), 0.034f), (new(0.086f, 0.100f, -0.008f), 0.022f),
                    (new(0.128f, 0.182f, -0.020f), 0));
        });
    }

    /// <summary>A shirt that is gathered at the neck.</summary>
    public static void TunicTorso(this Shape shape, Anatomy body, Detail detail)
    {
        var first = shape.Corners.Count;
        Trunk(shape, body, detail, "_Color_Primary", 1, Matter.Dull, 0.008f);
        shape.Tint(first, Gathered);
        if (detail == Detail.Near)
        {
            shape.Paint("_Color_Tertiary");
            // The neck is slimmer than the shirt, so it stands open a little.
            shape.Wrap(body.Head, Forms.Around(10), 0.2f, Vector3.Forward, Upright(-0.018f, 1.500f, 1.548f), 0.02f, 0.012f);
        }
        if (detail == Detail.Near)
        {
            // It closes from the neck to the right hip, with a border of gold thread.
            shape.Paint("_Color_Tertiary", 1, Matter.Metal);
            shape.InlayRibbon(body.Trunk, 0.014f, [.. Enumerable.Range(0, 12).SelectMany(i =>
            {
                var (y, x) = (1.50f - 0.04f * i, 0.084f - 0.126f * MathF.Pow(1 - i / 11f, 2));
                return new Vector2[] { new(x, y), new(x + 0.016f, y + 0.005f) };
            })]);
        }
        // It falls over the hips, split at the sides by the walk.
        shape.Follow = body.Figure.Tails;
        shape.Paint("_Color_Primary", 0.94f);
        var (flare, bend) = body.Figure.IsWoman ? (0.090f, 0.30f) : (0.078f, 0.45f);
        Vector3 Cloth(float u, float height)
        {
            // Between the thighs it has the most to bend around.
            u -= 0.04f * MathF.Sin(u * 2 * MathF.Tau);
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var fall = (1.04f - height) / 0.36f;
            var wide = body.Waist(x, z) + 0.007f + flare * MathF.Pow(MathF.Max(0, fall), bend);
            // Near by it has folds. A coarse cut has straight sides, which must clear hips and thighs between its corners.
            wide += detail == Detail.Near ? 0.008f * fall * MathF.Cos(u * MathF.Tau * 7) : detail == Detail.Crowd ? 0.014f : 0.030f;
            return new(x * wide, height, z * wide - 0.008f);
        }
        var hem = 0.70f;
        shape.Sheet(Pick(detail, 16, 8, 5), Pick(detail, 3, 1, 1), (u, v) => Cloth(u, Maths.LerpUnclamped(hem, 1.04f, v)), closed: true);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary");
        shape.Sheet(16, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(hem - 0.028f, hem, v)), closed: true);
        shape.Paint("_Color_Primary", 0.4f);
        // Nearly up to the belt: one looks into the shirt of whoever has fallen.
        shape.Sheet(8, 2, (u, v) => Vector3.Scale(Cloth(u, Maths.LerpUnclamped(hem - 0.025f, 0.91f, v)), new(0.97f, 1, 0.97f)), closed: true, inside: true);
    }

    /// <summary>Light on cloth that a belt gathers: folds run up from it, and the arms shade the sides.</summary>
    static Colour Gathered(Vector3 place)
    {
        var around = MathF.Atan2(place.X, place.Z + 0.01f);
        var folds = 0.16f * MathF.Cos(around * 11 + place.Y * 6) * Figure.Step(1.30f, 1.06f, place.Y);
        var creases = 0.07f * MathF.Cos(place.Y * 46 + MathF.Abs(place.X) * 38) * Figure.Step(1.22f, 1.30f, place.Y);
        var side = 0.24f * Figure.Step(0.09f, 0.15f, MathF.Abs(place.X)) * Figure.Step(1.42f, 1.32f, place.Y);
        var light = 1.02f + folds + creases - side;
        return new(light, light, light);
    }

    static void Trunk(Shape shape, Anatomy body, Detail detail, string slot, float shade, Matter matter, float thick = 0.003f, bool covered = false)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint(slot, shade, matter);
        var first = shape.Corners.Count;
        shape.Wrap(body.Trunk, AroundTrunk(detail), 0.35f, Vector3.Forward,
            Heights(detail, -0.008f, covered ? [1.02f, 1.15f, 1.30f, 1.50f] : [1.02f, 1.12f, 1.22f, 1.30f,
                1.37f, 1.43f, 1.475f, 1.507f, 1.540f], [1.00f, 1.15f, 1.33f, 1.44f, 1.53f], [1.00f, 1.35f, 1.50f]), 0.02f, thick);
        shape.LightAs(first, body.Shoulders, 0.03f);
    }

    /// <summary>A coat of heavy cloth that rounds the shoulders, with a brooch.</summary>
    public static void Coat(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Primary", 0.9f, Matter.Dull, 0.014f, covered: true);
        // A mantle over the shoulders, longer before and behind than over the arms. Heavy cloth bridges what lies between chest and arm.
        var middle = new Vector3(0, 1.39f, -0.010f);
        Vector3 Mantle(float u, float v)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var (outwards, up) = MathF.SinCos(Maths.LerpUnclamped(24, 92 + 34 * z * z, v) * Maths.Radians);
            var way = new Vector3(x * outwards, up, z * outwards);
            var lies = Vector3.Distance(middle, body.Shoulders.Feel(middle, way, 0.5f));
            var hangs = Maths.LerpUnclamped(0.14f, 0.135f + 0.14f * x * x, v);
            return middle + way * (MathF.Max(lies, hangs) + 0.015f + 0.026f * x * x + 0.010f * MathF.Cos(u * MathF.Tau * 8) * v);
        }
        shape.Follow = body.Figure.Mantle;
        shape.Paint("_Color_Primary");
        shape.Sheet(Pick(detail, 14, 8, 5), Pick(detail, 4, 2, 1), (u, v) => Mantle(u, 1 - v), closed: true, paint: (u, v) =>
            Fold(shape, MathF.Cos(u * MathF.Tau * 8) * (1 - v), 0.16f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary", 1, Matter.Metal);
        shape.Sheet(14, 1, (u, v) => Mantle(u, 1.045f - 0.045f * v), closed: true);
        if (!shape.IsClose) return;
        shape.Paint("_Color_Primary", 0.35f);
        shape.Sheet(10, 1, (u, v) => Vector3.Scale(Mantle(u, 1.04f - 0.2f * v), new(0.97f, 1, 0.97f)), closed: true, inside: true);
    }
}
