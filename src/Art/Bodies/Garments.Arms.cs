/*
 * Builds the arms and hands of a person, bare, sleeved or in bracers, for a given level of detail.
 * Each public method models one right arm that hangs straight down from its shoulder joint, so
 * heights are negative and the elbow lies at -UpperArm. Within carries it into the pose of rest
 * through ArmAtRest, and Mirror makes the left arm, for which Figure.Other exchanges the bones.
 * Follow and Paint are set on the shape before the surfaces they apply to.
 */
namespace Diya.Art;

// Arms and hands, bare or covered.
public static partial class Garments
{
    public static void UpperArms(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin", float thick = 0) => shape.Mirror(() =>
    {
        // Taken before anything is added, so that LightAs below covers the corners of both the
        // wrap and the dome.
        var first = shape.Corners.Count;
        shape.Within(body.Figure.ArmAtRest, () =>
        {
            var elbow = -body.Figure.UpperArm;
            var around = Forms.Around(Pick(detail, 7, 5, 3));
            shape.Follow = body.Figure.Arm;
            shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
            // The last ring lies at the elbow, where Figure.Arm gives half to the upper arm and
            // half to the lower. LowerArms starts at the same height with the same Pick numbers,
            // so both sides of the seam bend alike.
            shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward,
                Heights(detail, 0, [0, -0.09f, -0.18f, elbow + 0.035f, elbow], [0, -0.12f, elbow], [0, elbow]), 0.015f, thick);
            if (detail != Detail.Far)
                shape.Dome(body.Arm, Vector3.Zero, Vector3.Up, Vector3.Forward, around, 0.15f, 90, Pick(detail, 2, 1, 1), thick);
        });
        shape.LightAs(first, body.Shoulders, 0.03f);
    }, Figure.Other);

    public static void LowerArms(this Shape shape, Anatomy body, Detail detail, bool bracers, string slot = "_Color_Skin",
        float thick = 0) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        float elbow = -body.Figure.UpperArm, wrist = elbow - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
        // Under bracers the skin need not go on to the wrist.
        float end = bracers ? elbow - 0.10f : wrist;
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            bracers ? Heights(detail, 0, [elbow, elbow - 0.035f, end], [elbow, end], [elbow, end]) : Heights(detail,
                0, [elbow, elbow - 0.035f, elbow - 0.09f, elbow - 0.17f, end], [elbow, elbow - 0.08f, end], [elbow, end]), 0.015f, thick);
        if (!bracers) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // The metal starts 2 to 2.8 cm above the end of the skin at elbow - 0.10, and stands off
        // by 0.013. Keep that overlap when moving either, or a gap opens.
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            Heights(detail, 0, [elbow - 0.072f, elbow - 0.088f, wrist + 0.022f, wrist + 0.004f], [elbow - 0.075f, wrist],
                [elbow - 0.08f, wrist]), 0.02f, 0.013f);
    }), Figure.Other);

    public static void Hands(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin") =>
        shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        var wrist = -body.Figure.UpperArm - body.Figure.LowerArm;
        // At the wrist Figure.Arm gives about 0.7 to the hand and 0.3 to the lower arm; from 2 cm
        // below it the hand has all, so the fingers turn stiffly with it.
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
        var around = Forms.Around(Pick(detail, 7, 4, 3));
        Vector3[] path = Heights(detail, 0, [wrist, wrist - 0.025f, wrist - 0.050f, wrist - 0.074f], [wrist, wrist - 0.06f], [wrist, wrist - 0.06f]);
        shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, path, 0.012f);
        shape.Dome(body.Arm, path[^1], Vector3.Down, Vector3.Forward, around, 0.15f, 90, 1);
        if (shape.IsClose) Fingers(shape, wrist, body.Figure.IsWoman ? 0.86f : 1);
    }), Figure.Other);

    /// <summary>Four fingers around whatever the hand holds, and a thumb over them. The palm looks along -X.</summary>
    static void Fingers(Shape shape, float wrist, float size)
    {
        // Scales about the wrist, so a smaller hand stays attached: at 0.86 a fingertip's -0.098
        // becomes -0.084, while the wrist keeps its place.
        Vector3 At(float x, float y, float z) => new Vector3(0, wrist, 0) + new Vector3(x, y, z) * size;
        for (var finger = 0; finger < 4; finger++)
        {
            // The middle one is the longest.
            float z = 0.031f - 0.0205f * finger, longer = finger is 1 or 2 ? 0.004f : 0;
            // Goes down from the palm, bends towards -X at the lowest points and climbs again,
            // which leaves the hollow for what is held. The size of 0 closes the end to a point.
            shape.Tube(3, 1, (At(0.006f, -0.056f, z), 0.006f * size), (At(0.013f, -0.074f, z), 0.0108f * size),
                (At(0.002f, -0.098f - longer, z), 0.0115f * size), (At(-0.028f, -0.098f - longer, z), 0.0105f * size),
                (At(-0.041f, -0.074f, z), 0.0100f * size), (At(-0.034f, -0.056f, z), 0.0070f * size), (At(-0.028f, -0.052f, z), 0));
        }
        shape.Tube(3, 1, (At(0.002f, -0.022f, 0.030f), 0.0150f * size), (At(-0.018f, -0.042f, 0.044f), 0.0125f * size),
            (At(-0.042f, -0.062f, 0.042f), 0.0110f * size), (At(-0.054f, -0.078f, 0.034f), 0.0080f * size),
            (At(-0.056f, -0.084f, 0.030f), 0));
    }

    /// <summary>Sleeves that widen to the wrist.</summary>
    public static void LowerSleeves(this Shape shape, Anatomy body, Detail detail) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        float elbow = -body.Figure.UpperArm, wrist = elbow - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        var thick = body.Figure.IsWoman ? 0.84f : 1;
        Vector3 Cloth(float u, float height)
        {
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            var share = (elbow - height) / (elbow - wrist);
            // Share is 0 at the elbow and 1 at the wrist. The sleeve begins 5 cm above the elbow,
            // where a man's share is about -0.2; unclamped, the cone goes on narrowing there, to
            // 0.044. The four ripples grow with share, so the elbow stays round.
            var wide = (Maths.LerpUnclamped(0.049f, 0.074f, share)
                + (detail == Detail.Near ? 0.004f * MathF.Cos(u * MathF.Tau * 4 + share * 3) * share : 0)) * thick;
            return new(x * wide, height, z * wide);
        }
        shape.Paint("_Color_Primary");
        shape.Sheet(Pick(detail, 7, 5, 3), Pick(detail, 2, 1, 1),
            (u, v) => Cloth(u, Maths.LerpUnclamped(wrist + 0.045f, elbow + 0.050f, v)), closed: true, paint: (u, v) =>
                Fold(shape, MathF.Cos(u * MathF.Tau * 4 + (1 - v) * 3) * (1 - v), 0.2f));
        if (detail != Detail.Near) return;
        shape.Paint("_Color_Tertiary", 1, Matter.Metal);
        // Continues the same Cloth down from wrist + 0.045, the sleeve's lower edge, with as many
        // columns as the sleeve has near by. Change both heights together.
        shape.Sheet(7, 1, (u, v) => Cloth(u, Maths.LerpUnclamped(wrist + 0.020f, wrist + 0.045f, v)), closed: true);
        shape.Paint("_Color_Primary", 0.3f);
        // The lining is drawn in to 0.94 across but not in height, which keeps it within the outer
        // cloth.
        shape.Sheet(5, 1, (u, v) => Vector3.Scale(Cloth(u, Maths.LerpUnclamped(wrist + 0.022f, wrist + 0.12f, v)), new(0.94f, 1, 0.94f)),
            closed: true, inside: true);
        shape.Paint("_Color_Skin", 0.9f, Matter.Flesh);
        // A stub of forearm for those who look into the sleeve. Its upper end stays hidden, as the
        // lining reaches 4 cm higher.
        shape.Wrap(body.Arm, Forms.Around(5), 0.15f, Vector3.Forward, Upright(0, wrist + 0.08f, wrist), 0.015f);
    }), Figure.Other);
}
