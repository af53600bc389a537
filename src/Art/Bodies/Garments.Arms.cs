namespace Diya.Art;

// Arms and hands, bare or covered.
public static partial class Garments
{
    public static void UpperArms(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin", float thick = 0) => shape.Mirror(() =>
    {
        var first = shape.Corners.Count;
        shape.Within(body.Figure.ArmAtRest, () =>
        {
            var elbow = -body.Figure.UpperArm;
            var around = Forms.Around(Pick(detail, 7, 5, 3));
            shape.Follow = body.Figure.Arm;
            shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
            shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, Heights(detail, 0, [0, -0.09f, -0.18f, elbow + 0.035f, elbow], [0, -0.12f, elbow], [0, elbow]), 0.015f, thick);
            if (detail != Detail.Far) shape.Dome(body.Arm, Vector3.Zero, Vector3.Up, Vector3.Forward, around, 0.15f, 90, Pick(detail, 2, 1, 1), thick);
        });
        shape.LightAs(first, body.Shoulders, 0.03f);
    }, Figure.Other);

    public static void LowerArms(this Shape shape, Anatomy body, Detail detail, bool bracers, string slot = "_Color_Skin", float thick = 0) => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        float elbow = -body.Figure.UpperArm, wrist = elbow - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
        // Under bracers the skin need not go on to the wrist.
        float end = bracers ? elbow - 0.10f : wrist;
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            bracers ? Heights(detail, 0, [elbow, elbow - 0.035f, end], [elbow, end], [elbow, end]) : Heights(detail, 0, [elbow, elbow - 0.035f, elbow - 0.09f, elbow - 0.17f, end], [elbow, elbow - 0.08f, end], [elbow, end]), 0.015f, thick);
        if (!bracers) return;
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Wrap(body.Arm, Forms.Around(Pick(detail, 7, 5, 3)), 0.15f, Vector3.Forward,
            Heights(detail, 0, [elbow - 0.072f, elbow - 0.088f, wrist + 0.022f, wrist + 0.004f], [elbow - 0.075f, wrist], [elbow - 0.08f, wrist]), 0.02f, 0.013f);
    }), Figure.Other);

    public static void Hands(this Shape shape, Anatomy body, Detail detail, string slot = "_Color_Skin") => shape.Mirror(() => shape.Within(body.Figure.ArmAtRest, () =>
    {
        var wrist = -body.Figure.UpperArm - body.Figure.LowerArm;
        shape.Follow = body.Figure.Arm;
        shape.Paint(slot, 1, slot == "_Color_Skin" ? Matter.Flesh : Matter.Dull);
        var around = Forms.Around(Pick(detail, 7, 4, 3));
        shape.Wrap(body.Arm, around, 0.15f, Vector3.Forward, Heights(detail, -0.004f, [wrist, wrist - 0.025f, wrist - 0.050f, wrist - 0.074f], [wrist, wrist - 0.06f], [wrist, wrist - 0.06f]), 0.012f);
        shape.Dome(body.Arm, new(0, wrist - Pick(detail, 74, 60, 60) * 0.001f, -0.004f), Vector3.Down, Vector3.Forward, around, 0.15f, 90, 1);
    }), Figure.Other);
}
