/*
 * Shapes a wolf over the skeleton and clips of Lion, so its clay has to fit the places of those
 * bones. Build casts Trunk into a skin and tints it with Coat, and only then adds nose, eyes, ears
 * and tail, which therefore keep their own paint. Face needs the clay again to find where the eyes
 * lie on the head.
 */
namespace Diya.Art;

/// <summary>A wolf: lean, with a long muzzle, a ruff and a brush of a tail. It has the lion's bones, and moves as the lion does.</summary>
static class Wolf
{
    /// <summary>
    /// Serves for the pupils as well as the nose, and is not among the named colours in Make.
    /// </summary>
    static readonly Colour nose = new(0.08f, 0.07f, 0.08f);

    public static Creature Make() => new("Wolf", Lion.Plan, 0.72f, new(0.55f, 1.10f), Build, static () => Lion.Clips("Wolf"), new()
    {
        ["_Color_Primary"] = "#858B96", ["_Color_Secondary"] = "#3C414D", ["_Color_Eyes"] = "#F2C14E",
    })
    { Call = "growl" };

    static void Build(Shape shape)
    {
        var body = Trunk();
        shape.Follow = point => body.Weights(point, 0.05f);
        shape.Paint("_Color_Primary");
        shape.Cast(body, Bounds.FromCorners(new(-0.32f, -0.03f, -0.78f), new(0.32f, 1.42f, 1.18f)), 0.062f);
        // Starts at the first corner and colours what has been built so far, so it must come
        // before Face and Tail.
        shape.Tint(0, Coat);
        Face(shape, body);
        Tail(shape);
    }

    /// <summary>
    /// Only right legs are written; Both() supplies the left ones. Balls and limbs without a For go
    /// to the bone named last: the muzzle and cheeks to the head, the hind paw to the hock.
    /// </summary>
    static Clay Trunk() => new Clay()
        .For((int)BeastBone.Chest).Ball(0, 0.86f, 0.25f, 0.17f, 0.25f, 0.29f)
        .For((int)BeastBone.Back).Ball(0, 0.92f, -0.1f, 0.13f, 0.155f, 0.36f, 0.1f)
        .For((int)BeastBone.Hips).Ball(0, 0.9f, -0.46f, 0.14f, 0.17f, 0.21f, 0.1f)
        .For((int)BeastBone.Neck).Limb(new(0, 0.97f, 0.42f), new(0, 1.15f, 0.66f), 0.19f, 0.14f, 0.07f)
        .For((int)BeastBone.Head).Ball(0, 1.2f, 0.77f, 0.125f, 0.11f, 0.135f, 0.04f)
        .Limb(new(0, 1.18f, 0.86f), new(0, 1.145f, 1.06f), 0.072f, 0.046f, 0.04f)
        .Both()
        .Ball(0.1f, 1.14f, 0.71f, 0.07f, 0.08f, 0.07f, 0.04f)
        .For((int)BeastBone.RightArm).Limb(new(0.125f, 0.84f, 0.33f), new(0.155f, 0.51f, 0.25f), 0.095f, 0.06f, 0.05f)
        .For((int)BeastBone.RightElbow).Limb(new(0.155f, 0.48f, 0.26f), new(0.155f, 0.13f, 0.31f), 0.056f, 0.046f, 0.03f)
        .For((int)BeastBone.RightPaw).Ball(0.155f, 0.05f, 0.36f, 0.06f, 0.052f, 0.09f, 0.04f)
        .For((int)BeastBone.RightThigh).Limb(new(0.11f, 0.82f, -0.46f), new(0.15f, 0.54f, -0.36f), 0.125f, 0.068f, 0.05f)
        .For((int)BeastBone.RightKnee).Limb(new(0.15f, 0.52f, -0.37f), new(0.15f, 0.29f, -0.61f), 0.066f, 0.046f, 0.03f)
        .For((int)BeastBone.RightHock).Limb(new(0.15f, 0.26f, -0.62f), new(0.15f, 0.08f, -0.57f), 0.046f, 0.046f, 0.03f)
        .Ball(0.15f, 0.048f, -0.52f, 0.058f, 0.05f, 0.088f, 0.04f)
        .Both(false).StandingAt(0);

    /// <summary>A dark saddle, and pale legs, breast and cheeks.</summary>
    static Colour Coat(Vector3 place)
    {
        // Both conditions must hold: high on the body, and behind the neck. A point at height 1.05
        // and z -0.1 has the full saddle.
        var saddle = Figure.Step(0.88f, 1.04f, place.Y) * Figure.Step(0.62f, 0.4f, place.Z);
        // Adds low places and those near the muzzle. The sum can pass 1, which is why it is capped
        // below.
        var pale = Figure.Step(0.72f, 0.45f, place.Y) + Figure.Step(0.24f, 0.1f, Vector3.Distance(place, new(0, 1.04f, 0.8f)));
        // The saddle halves the light, giving 0.5 on the back; a paw gets 1.55, with blue lowered
        // to about 1.46, so pale fur is a little warmer.
        var light = 1 - 0.5f * saddle + 0.55f * MathF.Min(1, pale);
        return new(light, light, light * (1 - 0.06f * MathF.Min(1, pale)));
    }

    static void Face(Shape shape, Clay body)
    {
        shape.Follow = static _ => new((int)BeastBone.Head, 1);
        shape.Paint(nose, Matter.Bright).Ball(new(0, 1.165f, 1.095f), new(0.03f, 0.024f, 0.022f), 6, 3);
        shape.Mirror(() =>
        {
            // Goes forward from inside the head to its surface, so the eyes stay on it when the
            // clay of the head changes.
            var eye = body.Feel(new(0.068f, 1.232f, 0.76f), Vector3.Forward, 0.3f);
            shape.Paint("_Color_Eyes", 1, Matter.Bright).Ball(eye - new Vector3(0, 0, 0.004f), new(0.024f, 0.015f, 0.014f), 6, 3);
            // The pupil reaches 0.013 before the surface and the eyeball 0.010, so the pupil is
            // not buried.
            shape.Paint(nose, Matter.Bright).Ball(eye + new Vector3(0, 0, 0.005f), new(0.008f, 0.011f, 0.008f), 5, 2);
            shape.Paint("_Color_Secondary")
                .Tube(5, 0.5f, (new(0.07f, 1.27f, 0.73f), 0.055f), (new(0.088f, 1.36f, 0.73f), 0.04f), (new(0.1f, 1.47f, 0.735f), 0));
        }, static bone => bone);
    }

    static void Tail(Shape shape)
    {
        // Each point goes wholly to one bone by its own z: -0.6 to Tail, -0.92 to TailMiddle,
        // -1.04 to TailEnd. The limits have to suit both the tubes below and the lion's tail
        // bones.
        shape.Follow = static point =>
            new((int)(point.Z > -0.78f ? BeastBone.Tail : point.Z > -0.98f ? BeastBone.TailMiddle : BeastBone.TailEnd), 1);
        shape.Paint("_Color_Primary", 0.75f).Tube(7, 1,
            (new(0, 0.95f, -0.6f), 0.04f), (new(0, 0.88f, -0.76f), 0.065f), (new(0, 0.75f, -0.92f), 0.088f), (new(0, 0.62f, -1.04f), 0.075f));
        // Begins with the same place and radius as the end of the tube before, so the dark tip
        // continues the brush without a step.
        shape.Paint("_Color_Secondary").Tube(7, 1, (new(0, 0.62f, -1.04f), 0.075f), (new(0, 0.52f, -1.12f), 0.045f), (new(0, 0.43f, -1.18f), 0));
    }
}
