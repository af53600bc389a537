/*
 * Models a man's or a woman's body as clay built from balls and limbs, and measures that clay for
 * what is worn over it. The constructor picks the shapes by the figure's sex, then feels the
 * finished clay from inside: the trunk for a ring of waist distances, the leg for the cones in
 * OverLegs. Trunk, head and leg are written in fixed body coordinates, while the arm hangs from
 * its own joint and takes its length from the figure. Only the right arm and leg are modelled;
 * left ones are reckoned by mirroring.
 */
namespace Diya.Art;

/// <summary>The flesh of a person: what clothes, skin and faces are wrapped around.</summary>
public sealed class Anatomy
{
    /// <summary>
    /// Built once and shared by all who use them.
    /// </summary>
    public static readonly Anatomy Man = new(Figure.Man), Woman = new(Figure.Woman);

    /// <summary>
    /// The order counts: Under reads Figure and feels Leg, so both must be set before OverLegs, and
    /// the waist is felt on Trunk.
    /// </summary>
    public Anatomy(Figure figure)
    {
        Figure = figure;
        Trunk = figure.IsWoman ? WomanTrunk() : ManTrunk();
        Head = figure.IsWoman ? WomanHead() : ManHead();
        Arm = ArmOf(figure);
        Vector3 shoulder = figure[Bone.RightUpperArm], elbow = figure[Bone.RightLowerArm];
        var thick = figure.IsWoman ? 0.80f : 1;
        // The trunk is built a second time, so that the arms cannot end up in Trunk, whose waist
        // is felt below.
        Shoulders = (figure.IsWoman ? WomanTrunk() : ManTrunk()).Both().Limb(shoulder, elbow, 0.055f * thick, 0.042f * thick, 0.07f);
        Leg = LegOf(figure);
        OverLegs = new((int)Bone.RightSkirt,
            [Under(Bone.RightUpperLeg), Under(Bone.LeftUpperLeg), Under(Bone.RightLowerLeg), Under(Bone.LeftLowerLeg)]);
        var middle = new Vector3(0, 1.035f, -0.008f);
        for (var i = 0; i < waist.Length; i++)
        {
            // SinCos gives the sine first, so entry 0 looks along +z and entry 12 along +x, in
            // steps of 7.5 degrees. Waist must turn its direction into an index in the same way.
            var (x, z) = MathF.SinCos(i * MathF.Tau / waist.Length);
            waist[i] = Vector3.Distance(middle, Trunk.Feel(middle, new(x, 0, z), 0.35f));
        }
    }

    /// <summary>
    /// Distances from the middle of the body to its surface at belt height, going once around.
    /// </summary>
    readonly float[] waist = new float[48];

    /// <summary>How far the body reaches in a direction where a belt sits. All that hangs from there asks, for every corner.</summary>
    public float Waist(float x, float z)
    {
        // Only the direction counts, not its length. Repeat brings negative angles round: (1, 0)
        // gives 0.25 * 48 = 12, and (-1, 0) gives -0.25, thus 0.75 and 36.
        var at = Maths.Repeat(MathF.Atan2(x, z) / MathF.Tau, 1) * waist.Length;
        // Between two entries the distance is blended, and the ring closes: 47.5 lies halfway
        // between entries 47 and 0. The first remainder is for an angle that rounds up to a full
        // 48. Unlike the limbs from Under, the result is not multiplied by Figure.Size.
        return Maths.LerpUnclamped(waist[(int)at % waist.Length], waist[((int)at + 1) % waist.Length], at - MathF.Floor(at));
    }

    public Figure Figure { get; }

    /// <summary>The trunk, from the seat to the neck.</summary>
    public Clay Trunk { get; }

    /// <summary>The trunk with the arms grown out of it. Light falls on the seams of sleeves as it does on this, and so they do not show.</summary>
    public Clay Shoulders { get; }

    /// <summary>Head and neck.</summary>
    public Clay Head { get; }

    /// <summary>A right arm with its fist, hanging down from its joint; the palm looks at the thigh.</summary>
    public Clay Arm { get; }

    /// <summary>A right leg with its foot.</summary>
    public Clay Leg { get; }

    /// <summary>The legs, in trousers, for skirts and shirts to lie over.</summary>
    public Drape OverLegs { get; }

    /// <summary>
    /// Encloses one part of a leg in a cone that is wide enough wherever it was felt. The numbering
    /// of Bone must put the lower end of each part two after its upper end, on the same side, since
    /// `bone + 2` is read as that end.
    /// </summary>
    CoveredLimb Under(Bone bone)
    {
        // Cloth cuts off a little of what is round between its corners, and legs wear something, too.
        const float Clear = 0.026f;
        // The flesh of a leg lies before its bones. Both are felt on the right one.
        var ahead = new Vector3(0, 0, 0.010f);
        // The sign of x turns a left leg's points into those of the right, the only one there is
        // to feel. The limb returned keeps its own side.
        Vector3 from = Figure[bone] + ahead, to = Figure[bone + 2] + ahead, right = new(MathF.Sign(from.X), 1, 1);
        float Around(float share)
        {
            // The widest of twelve directions counts, not their mean, so that a calf or heel that
            // sticks out on one side is covered.
            var middle = Vector3.Scale(Vector3.Lerp(from, to, share), right);
            return Forms.Around(12).Max(angle =>
                Vector3.Distance(middle, Leg.Feel(middle, Quaternion.About(Vector3.Up, angle) * Vector3.Forward, 0.2f)));
        }
        var thin = Around(1);
        // A cone is thick * (1 - share) + thin * share wide, so this finds the thick end each
        // sample asks for and takes the largest. With thin 0.04 and 0.07 felt at 0.4, that is
        // (0.07 - 0.016) / 0.6 = 0.09. A share of 1 would divide by zero.
        var thick = ((float[])[0.1f, 0.25f, 0.4f, 0.55f, 0.7f]).Max(share => (Around(share) - thin * share) / (1 - share));
        // The clearance is added before scaling, so it grows with the figure.
        return new((int)bone, from * Figure.Size, to * Figure.Size, (thick + Clear) * Figure.Size, (thin + Clear) * Figure.Size);
    }

    /// <summary>
    /// Parts after Both() are given for the right and stand for both sides; Both(false) must come
    /// before the neck, which lies in the middle. The head begins its own, slightly thinner neck at
    /// the same height of 1.46, so change the two together.
    /// </summary>
    static Clay ManTrunk() => new Clay()
        .Ball(0, 1.340f, -0.004f, 0.160f, 0.180f, 0.108f)
        .Ball(0, 1.14f, 0.004f, 0.132f, 0.14f, 0.100f, 0.10f)
        .Ball(0, 0.97f, -0.008f, 0.152f, 0.115f, 0.116f, 0.08f)
        .Both()
        .Ball(0.158f, 1.436f, -0.016f, 0.084f, 0.064f, 0.066f, 0.07f)
        .Ball(0.072f, 1.372f, 0.062f, 0.078f, 0.054f, 0.046f, 0.05f)
        .Ball(0.085f, 1.36f, -0.070f, 0.075f, 0.095f, 0.040f, 0.05f)
        .Ball(0.060f, 0.93f, -0.066f, 0.078f, 0.085f, 0.066f, 0.05f)
        .Limb(new(0.02f, 1.555f, -0.030f), new(0.140f, 1.462f, -0.022f), 0.044f, 0.042f, 0.05f)
        .Both(false).Limb(new(0, 1.46f, -0.02f), new(0, 1.58f, -0.010f), 0.062f, 0.055f, 0.04f);

    static Clay WomanTrunk() => new Clay()
        .Ball(0, 1.340f, -0.004f, 0.134f, 0.170f, 0.094f)
        .Ball(0, 1.15f, 0.002f, 0.108f, 0.13f, 0.084f, 0.09f)
        .Ball(0, 0.96f, -0.006f, 0.158f, 0.125f, 0.114f, 0.09f)
        .Both()
        .Ball(0.127f, 1.437f, -0.016f, 0.068f, 0.055f, 0.054f, 0.06f)
        .Ball(0.064f, 1.338f, 0.074f, 0.060f, 0.060f, 0.054f, 0.03f)
        .Ball(0.068f, 0.93f, -0.068f, 0.084f, 0.090f, 0.066f, 0.05f)
        .Limb(new(0.02f, 1.545f, -0.028f), new(0.115f, 1.460f, -0.020f), 0.034f, 0.033f, 0.05f)
        .Both(false).Limb(new(0, 1.46f, -0.02f), new(0, 1.58f, -0.010f), 0.050f, 0.045f, 0.04f);

    /// <summary>
    /// Brows, cheeks and the carved eye sockets are paired; the nose, mouth and neck lie in the
    /// middle, hence the switching of Both.
    /// </summary>
    static Clay ManHead() => new Clay()
        .Ball(0, 1.727f, -0.012f, 0.079f, 0.094f, 0.096f)
        .Ball(0, 1.676f, 0.022f, 0.064f, 0.082f, 0.068f, 0.05f)
        .Ball(0, 1.630f, 0.036f, 0.050f, 0.036f, 0.046f, 0.04f)
        .Ball(0, 1.609f, 0.072f, 0.024f, 0.018f, 0.020f, 0.03f)
        .Both()
        .Ball(0.030f, 1.713f, 0.078f, 0.032f, 0.012f, 0.014f, 0.03f)
        .Ball(0.046f, 1.674f, 0.060f, 0.020f, 0.018f, 0.019f, 0.03f)
        .Carve(0.032f, 1.695f, 0.108f, 0.022f, 0.014f, 0.018f, 0.03f)
        .Both(false)
        .Limb(new(0, 1.708f, 0.087f), new(0, 1.665f, 0.108f), 0.0075f, 0.0095f, 0.012f)
        .Both().Ball(0.010f, 1.661f, 0.099f, 0.0075f, 0.006f, 0.008f, 0.008f)
        .Both(false)
        .Ball(0, 1.634f, 0.088f, 0.025f, 0.012f, 0.011f, 0.02f)
        .Limb(new(0, 1.46f, -0.024f), new(0, 1.62f, -0.010f), 0.060f, 0.054f, 0.02f);

    /// <summary>
    /// Follows the man's head part by part, with a narrower jaw and chin. The sockets sit at the
    /// same x and y as his.
    /// </summary>
    static Clay WomanHead() => new Clay()
        .Ball(0, 1.727f, -0.012f, 0.076f, 0.092f, 0.094f)
        .Ball(0, 1.680f, 0.022f, 0.060f, 0.078f, 0.066f, 0.05f)
        .Ball(0, 1.634f, 0.040f, 0.037f, 0.032f, 0.040f, 0.045f)
        .Ball(0, 1.613f, 0.070f, 0.015f, 0.015f, 0.017f, 0.03f)
        .Both()
        .Ball(0.028f, 1.714f, 0.077f, 0.028f, 0.010f, 0.011f, 0.03f)
        .Ball(0.043f, 1.672f, 0.060f, 0.019f, 0.018f, 0.018f, 0.03f)
        .Carve(0.032f, 1.695f, 0.107f, 0.022f, 0.014f, 0.017f, 0.03f)
        .Both(false)
        .Limb(new(0, 1.706f, 0.083f), new(0, 1.667f, 0.103f), 0.006f, 0.008f, 0.013f)
        .Both().Ball(0.008f, 1.663f, 0.095f, 0.0062f, 0.005f, 0.007f, 0.008f)
        .Both(false)
        .Ball(0, 1.637f, 0.087f, 0.022f, 0.012f, 0.011f, 0.02f)
        .Limb(new(0, 1.46f, -0.024f), new(0, 1.62f, -0.010f), 0.047f, 0.043f, 0.02f);

    static Clay ArmOf(Figure figure)
    {
        // Heights count down from the shoulder joint at 0: an upper arm of 0.28 and a lower arm of
        // 0.25 put the elbow at -0.28 and the wrist at -0.53. The hand hangs from the wrist, so it
        // follows any length.
        float thick = figure.IsWoman ? 0.80f : 1, elbow = -figure.UpperArm, wrist = elbow - figure.LowerArm;
        return new Clay()
            .Ball(new(-0.004f, -0.014f, 0), new Vector3(0.056f, 0.058f, 0.057f) * thick)
            .Limb(new(0, -0.05f, 0), new(0, elbow, 0), 0.050f * thick, 0.040f * thick, 0.03f)
            .Ball(new(0, -0.13f, 0.016f), new Vector3(0.042f, 0.075f, 0.038f) * thick, 0.03f)
            .Limb(new(0, elbow, 0), new(0, wrist, 0), 0.041f * thick, 0.027f * thick, 0.03f)
            .Ball(new(0.004f, elbow - 0.065f, -0.004f), new Vector3(0.045f, 0.075f, 0.042f) * thick, 0.03f)
            // The palm, the curled fingers before it and the thumb across them.
            .Ball(new(0.002f, wrist - 0.050f, -0.002f), new Vector3(0.022f, 0.052f, 0.040f) * (0.1f + 0.9f * thick), 0.02f)
            .Ball(new(-0.016f, wrist - 0.072f, -0.002f), new Vector3(0.026f, 0.030f, 0.040f) * (0.1f + 0.9f * thick), 0.015f)
            .Limb(new(-0.006f, wrist - 0.030f, 0.030f), new(-0.034f, wrist - 0.066f, 0.030f), 0.014f, 0.011f, 0.010f);
    }

    static Clay LegOf(Figure figure)
    {
        // Thins thigh, knee and calf, but not the last two parts: the foot is the same for both
        // sexes.
        var thick = figure.IsWoman ? 0.93f : 1;
        return new Clay()
            .Limb(new(0.092f, 0.90f, -0.004f), new(0.100f, 0.50f, 0.004f), 0.086f * thick, 0.054f * thick)
            .Ball(new(0.096f, 0.78f, 0.022f), new Vector3(0.074f, 0.16f, 0.070f) * thick, 0.05f)
            .Ball(new(0.100f, 0.505f, 0.014f), new Vector3(0.050f, 0.055f, 0.050f) * thick, 0.03f)
            .Limb(new(0.100f, 0.49f, 0.002f), new(0.104f, 0.10f, -0.014f), 0.050f * thick, 0.034f * thick, 0.03f)
            .Ball(new(0.103f, 0.36f, -0.028f), new Vector3(0.050f, 0.120f, 0.048f) * thick, 0.05f)
            .Limb(new(0.104f, 0.045f, -0.046f), new(0.110f, 0.028f, 0.120f), 0.038f, 0.030f, 0.04f)
            .Ball(new(0.112f, 0.020f, 0.125f), new(0.043f, 0.026f, 0.058f), 0.03f);
    }
}
