namespace Diya.Art;

/// <summary>What people wear, and the limbs that show out of it. Each method builds one piece of a body.</summary>
public static partial class Garments
{
    static int Pick(Detail detail, int near, int crowd, int far) => detail switch { Detail.Near => near, Detail.Crowd => crowd, _ => far };

    static Vector3[] Upright(float z, params ReadOnlySpan<float> heights)
    {
        var path = new Vector3[heights.Length];
        for (var i = 0; i < path.Length; i++) path[i] = new(0, heights[i], z);
        return path;
    }

    static Vector3[] Heights(Detail detail, float z, float[] near, float[] crowd, float[] far) => Upright(z, detail switch { Detail.Near => near, Detail.Crowd => crowd, _ => far });

    // Trunk

    /// <summary>Dark mail with a gold collar and a sun on the breast, under two rows of gold on each shoulder.</summary>
    public static void GuardTorso(this Shape shape, Anatomy body, Detail detail)
    {
        Trunk(shape, body, detail, "_Color_Metal_Dark", 1, Matter.Bright);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
        var slim = body.Figure.IsWoman ? 0.86f : 1;
        shape.Sheet(Pick(detail, 12, 8, 5), Pick(detail, 2, 2, 1), (u, v) =>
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
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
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

    // Arms

    public static void UpperArms(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin", float thick = 0) => shape.Mirror(() =>
    {
        var first = shape.Corners.Count;
        shape.Within(body.Figure.ArmAtRest, () =>
        {
            var elbow = -body.Figure.UpperArm;
            var around = Forms.Around(Pick(detail, 7, 5, 3));
            shape.Follow = body.Figure.Arm;
            shape.Paint(slot);
            shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, Heights(detail, 0, [0, -0.09f, -0.18f, elbow + 0.035f, elbow], [0, -0.12f, elbow], [0, elbow]), 0.015f, thick);
            if (detail != Detail.Far) shape.Dome(body.Arm, Vector3.Zero, Vector3.Up, Vector3.Forward, around, 0.15f, 90, Pick(detail, 2, 1, 1), thick);
        });
        shape.LightAs(first, body.Shoulders, 0.03f);
    }, Figure.Other);

    public static void LowerArms(this Shape shape, Anatomy body, Detail detail, bool bracers, string slot = "_Color_Skin", float thick = 0) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        float elbow = -body.Figure.UpperArm, wrist = elbow - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot);
        // Under bracers the skin need not go on to the wrist.
        float end = bracers ? elbow - 0.10f : wrist;
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            bracers ? Heights(detail, 0, [elbow, elbow - 0.035f, end], [elbow, end], [elbow, end]) : Heights(detail, 0, [elbow, elbow - 0.035f, elbow - 0.09f, elbow - 0.17f, end], [elbow, elbow - 0.08f, end], [elbow, end]), 0.015f, thick);
        if (!bracers) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            Heights(detail, 0, [elbow - 0.072f, elbow - 0.088f, wrist + 0.022f, wrist + 0.004f], [elbow - 0.075f, wrist], [elbow - 0.08f, wrist]), 0.02f, 0.013f);
    }), Figure.Other);

    public static void Hands(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin") => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        var wrist = -body.Figure.UpperArm - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot);
        var around = Forms.Around(Pick(detail, 7, 4, 3));
        shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, Heights(detail, -0.004f, [wrist, wrist - 0.025f, wrist - 0.050f, wrist - 0.074f], [wrist, wrist - 0.06f], [wrist, wrist - 0.06f]), 0.012f);
        shape.Dome(body.Arm, new(0, wrist - Pick(detail, 74, 60, 60) * 0.001f, -0.004f), Vector3.Down, Vector3.Forward, around, 0.15f, 90, 1);
    }), Figure.Other);

    // Hips and legs

    /// <summary>A long pleated skirt with a gold hem, a belt with a boss, and a panel of gold cloth in front.</summary>
    public static void GuardSkirt(this Shape shape, Anatomy body, Detail detail)
    {
        var wide = body.Figure.IsWoman ? 0.97f : 1;
        Vector3 Cloth(float u, float height, float out_ = 0)
        {
            var angle = u * MathF.Tau;
            var (x, z) = MathF.SinCos(angle);
            var fall = Maths.Clamp01((1.03f - height) / 0.6f);
            var radius = Maths.LerpUnclamped(0.172f, 0.385f, MathF.Pow((1.05f - height) / 1.03f, 0.82f)) * wide;
            // Eleven pleats, deeper towards the hem and a little askew, as cloth that turns with the walk.
            radius += detail == Detail.Far ? 0 : (0.030f * MathF.Cos(angle * 11 + MathF.Sin(height * 5) * 0.5f)) * fall;
            return new(x * (radius + out_), height, z * (radius + out_) * 0.86f - 0.006f);
        }
        shape.Follow = body.Figure.Skirt;
        var around = Pick(detail, 33, 11, 6);
        float[] heights = detail switch { Detail.Near => [0.135f, 0.42f, 0.74f, 1.04f], Detail.Crowd => [0.135f, 0.55f, 1.03f], _ => [0.05f, 0.55f, 1.03f] };
        shape.Paint("_Color_Primary");
        Rows(heights);
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 1, Matter.Bright);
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
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
        shape.Sheet(Pick(detail, 14, 7, 5), Pick(detail, 2, 1, 1), (u, v) =>
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var bulge = detail == Detail.Near ? MathF.Sin(v * MathF.PI) : 0.6f;
            return new(x * (wide + 0.026f * bulge), 1.008f + 0.056f * v, z * (wide * 0.84f + 0.026f * bulge) - 0.006f);
        }, closed: true);
        if (detail == Detail.Near) shape.Disc(new(0, 1.036f, wide * 0.84f + 0.020f), 0.050f, 0.024f, 10);
    }

    public static void Trousers(this Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = body.Figure.Trunk;
        shape.Paint("_Color_Leather_Secondary");
        shape.Wrap(body.Trunk, Forms.Around(Pick(detail, 12, 7, 5)), 0.35f, Vector3.Forward, Heights(detail, -0.008f, [0.86f, 0.93f, 1.01f], [0.88f, 1.01f], [0.88f, 1.01f]), 0.02f, 0.006f);
        shape.Mirror(() => Leg(shape, body, detail, "_Color_Leather_Secondary", 0.008f, Heights(detail, 0, [0.90f, 0.80f, 0.68f, 0.57f, 0.505f], [0.90f, 0.70f, 0.505f], [0.90f, 0.505f])), Figure.Other);
        Belt(shape, body, detail, Waist(body));
    }

    public static void LowerLegs(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Leather_Secondary", float thick = 0.008f) =>
        shape.Mirror(() => Leg(shape, body, detail, slot, thick, Heights(detail, 0, [0.505f, 0.45f, 0.36f, 0.25f, 0.12f], [0.505f, 0.36f, 0.12f], [0.505f, 0.12f])), Figure.Other);

    static void Leg(Shape shape, Anatomy body, Detail detail, string slot, float thick, Vector3[] path)
    {
        shape.Follow = body.Figure.Leg;
        shape.Paint(slot);
        for (var i = 0; i < path.Length; i++) path[i].X = 0.098f;
        shape.Wrap(body.Leg, Forms.Around(Pick(detail, 8, 5, 3)), 0.2f, Vector3.Forward, path, 0.02f, thick);
    }

    /// <summary>Soft shoes, for under long skirts, and leggings of the skirt's cloth: where a knee pushes through, it looks like a fold.</summary>
    public static void Shoes(this Shape shape, Anatomy body, Detail detail)
    {
        if (detail == Detail.Far) return;
        shape.Mirror(() =>
        {
            Leg(shape, body, detail, "_Color_Primary", 0.004f, Heights(detail, 0, [0.58f, 0.44f, 0.07f], [0.22f, 0.07f], [0.22f, 0.07f]));
            Foot(shape, body, detail, 6);
        }, Figure.Other);
    }

    /// <summary>Boots to the calf, with a gold rim.</summary>
    public static void Boots(this Shape shape, Anatomy body, Detail detail) => shape.Mirror(() =>
    {
        Leg(shape, body, detail, "_Color_Leather_Primary", 0.013f, Heights(detail, 0, [0.30f, 0.22f, 0.14f, 0.07f], [0.28f, 0.07f], [0.26f, 0.05f]));
        Foot(shape, body, detail, 8);
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
        Vector3[] rim = Upright(0, 0.315f, 0.285f);
        rim[0].X = rim[1].X = 0.098f;
        shape.Wrap(body.Leg, Forms.Around(8), 0.2f, Vector3.Forward, rim, 0.02f, 0.017f);
    }, Figure.Other);

    static void Foot(Shape shape, Anatomy body, Detail detail, int finely)
    {
        shape.Follow = body.Figure.Leg;
        shape.Paint("_Color_Leather_Primary");
        var around = Forms.Around(Pick(detail, finely, 5, 4));
        Vector3[] path = [.. (detail == Detail.Near ? (float[])[-0.058f, -0.01f, 0.07f, 0.145f] : [-0.055f, 0.15f]).Select(z => new Vector3(0.108f, 0.030f, z))];
        var first = shape.Corners.Count;
        shape.Wrap(body.Leg, around, 0.12f, Vector3.Up, path, 0.02f, 0.008f);
        shape.Dome(body.Leg, path[^1], Vector3.Forward, Vector3.Up, around, 0.12f, 90, 1);
        shape.Dome(body.Leg, path[0], Vector3.Back, Vector3.Up, around, 0.12f, 90, 1);
        shape.Flatten(first, 0);
    }

    // What hangs and what crowns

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
            var back = 0.150f + 0.215f * Maths.Clamp01((1.34f - height) / 1.2f);
            // It lies around the body, and falls into folds below.
            var wrap = 0.095f * x * x * x * x * Maths.Clamp01(v * 1.6f - 0.4f);
            var folds = detail == Detail.Far ? 0 : 0.040f * MathF.Cos(x * 9.4f) * MathF.Pow(1 - v, 0.8f);
            return new(x * wide, height, -(back - wrap + folds) - off);
        }
        int across = Pick(detail, 10, 4, 2), along = Pick(detail, 6, 3, 2);
        const float Edge = 0.07f;
        void Piece(float u0, float u1, float v0, float v1, int columns, int rows) =>
            shape.Sheet(columns, rows, (u, v) => Cloth(Maths.LerpUnclamped(u0, u1, u), Maths.LerpUnclamped(v0, v1, v), 0), paint: (u, v) =>
            {
                // Little light reaches into the folds.
                var (x, up) = ((0.5f - Maths.LerpUnclamped(u0, u1, u)) * 2, Maths.LerpUnclamped(v0, v1, v));
                var shade = 1 + 0.30f * MathF.Cos(x * 9.4f) * (1 - up) - 0.12f * (1 - up);
                shape.Shade = new(shade, shade, shade);
            });
        var trim = detail == Detail.Far ? 0 : Edge;
        shape.Paint("_Color_Secondary");
        Piece(trim, 1 - trim, trim * 0.7f, 1, across, along);
        if (detail != Detail.Far)
        {
            shape.Paint("_Color_Tertiary", 1, Matter.Bright);
            Piece(0, trim, trim * 0.7f, 1, 1, along);
            Piece(1 - trim, 1, trim * 0.7f, 1, 1, along);
            Piece(0, 1, 0, trim * 0.7f, across, 1);
        }
        if (detail == Detail.Near)
        {
            // A lotus in gold thread: seven petals from one foot.
            shape.Paint("_Color_Tertiary", 1.1f, Matter.Bright);
            Vector3 On(Vector2 point)
            {
                var v = (point.Y - 0.075f) / 1.44f;
                var wide = Maths.LerpUnclamped(0.43f, 0.205f, Figure.Step(0, 1, v)) * slim;
                return Cloth(0.5f - point.X / wide / 2, v, 0.006f);
            }
            for (var petal = 0; petal < 7; petal++)
            {
                var (sin, cos) = MathF.SinCos((petal - 3) * 27 * Maths.Radians);
                var length = 0.150f - 0.012f * Math.Abs(petal - 3);
                Vector2 At(float along, float aside) => new(along * length * sin + aside * cos, 1.13f + along * length * cos - aside * sin);
                var corners = new[] { At(0.12f, 0), At(0.55f, -0.021f), At(1, 0), At(0.55f, 0.021f) }.Select(point => shape.Add(On(point), new Vector3(0, 0.15f, -1).Normalised)).ToArray();
                shape.Square(corners[0], corners[1], corners[2], corners[3]);
            }
        }
        shape.Paint("_Color_Secondary", 0.55f);
        shape.Sheet(Pick(detail, 4, 2, 1), Pick(detail, 4, 3, 2), (u, v) => Cloth(u, v, -0.005f), inside: true);
    }

    /// <summary>A crown of stacked rings that ends in a bud, with wings above the ears and drops beside the face.</summary>
    public static void Crown(this Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Bright);
        var around = Pick(detail, 8, 6, 4);
        (float, float)[] profile = detail switch
        {
            Detail.Near => [(0.002f, 0.110f), (0.040f, 0.114f), (0.046f, 0.098f), (0.074f, 0.101f), (0.100f, 0.074f), (0.128f, 0.079f), (0.154f, 0.052f), (0.182f, 0.057f), (0.210f, 0.032f), (0.238f, 0.036f), (0.262f, 0.018f), (0.288f, 0.028f), (0.330f, 0)],
            Detail.Crowd => [(0, 0.110f), (0.045f, 0.112f), (0.12f, 0.078f), (0.25f, 0.030f), (0.33f, 0)],
            _ => [(0, 0.11f), (0.06f, 0.10f), (0.32f, 0)],
        };
        shape.Lathe(Matrix.From(new(0, 1.738f, -0.012f), Quaternion.About(Vector3.Right, -6), new(0.94f, 1, 1.04f)), around, profile);
        if (detail == Detail.Far) return;
        shape.Mirror(() =>
        {
            shape.Tube(Pick(detail, 5, 3, 3), 1.5f, (new(0.096f, 1.745f, -0.004f), 0.020f), (new(0.132f, 1.800f, -0.020f), 0.018f), (new(0.176f, 1.905f, -0.050f), 0));
            if (detail == Detail.Near) shape.Tube(5, 1.5f, (new(0.096f, 1.750f, 0.004f), 0.013f), (new(0.099f, 1.690f, 0.006f), 0.017f), (new(0.094f, 1.625f, 0.008f), 0.021f), (new(0.090f, 1.590f, 0.008f), 0));
        }, Figure.Other);
        if (detail == Detail.Near) shape.Disc(new(0, 1.768f, 0.106f), 0.024f, 0.014f, 7);
    }
}
