namespace Diya.Art;

/// <summary>The bones of a person, in the order that every mesh and clip of people uses. Left ones follow their right twins.</summary>
public enum Bone
{
    Hips, Spine, Chest, Neck, Head,
    RightShoulder, LeftShoulder, RightUpperArm, LeftUpperArm, RightLowerArm, LeftLowerArm, RightHand, LeftHand,
    RightUpperLeg, LeftUpperLeg, RightLowerLeg, LeftLowerLeg, RightFoot, LeftFoot,
    /// <summary>Cloth around the legs, above and below the knees.</summary>
    RightSkirt, LeftSkirt, RightHem, LeftHem,
    /// <summary>Cloth on the back, to the seat and from there down.</summary>
    Cape, Train,
}

/// <summary>
/// The measures of a person at rest: upright, looking along +Z, arms held out at half height. All bones stand straight, so a bone's turn is
/// its turn from this pose.
/// </summary>
public sealed class Figure
{
    public static readonly Figure Man = new(false), Woman = new(true);

    public const int Bones = (int)Bone.Train + 1;

    readonly Vector3[] places = new Vector3[Bones];

    Figure(bool woman)
    {
        IsWoman = woman;
        // Legs keep their proportions in every body: only then clips fit them all without a foot that slides or sinks.
        Size = woman ? 0.93f : 1;
        var shoulder = woman ? 0.158f : 0.196f;
        Set(Bone.Hips, 0, 0.98f, 0);
        Set(Bone.Spine, 0, 1.09f, -0.005f);
        Set(Bone.Chest, 0, 1.27f, -0.012f);
        Set(Bone.Neck, 0, 1.520f, -0.022f);
        Set(Bone.Head, 0, 1.60f, -0.005f);
        Pair(Bone.RightShoulder, 0.035f, 1.47f, -0.01f);
        Pair(Bone.RightUpperArm, shoulder, 1.455f, -0.018f);
        (UpperArm, LowerArm) = woman ? (0.268f, 0.242f) : (0.285f, 0.256f);
        const float Slope = 0.70710678f;
        float elbow = UpperArm * Slope, wrist = (UpperArm + LowerArm) * Slope;
        Pair(Bone.RightLowerArm, shoulder + elbow, 1.455f - elbow, -0.018f);
        Pair(Bone.RightHand, shoulder + wrist, 1.455f - wrist, -0.018f);
        Pair(Bone.RightUpperLeg, 0.094f, 0.945f, 0);
        Pair(Bone.RightLowerLeg, 0.100f, 0.505f, 0.004f);
        Pair(Bone.RightFoot, 0.104f, 0.085f, -0.018f);
        Pair(Bone.RightSkirt, 0.094f, 0.945f, 0);
        Pair(Bone.RightHem, 0.100f, 0.505f, 0.004f);
        Set(Bone.Cape, 0, 1.49f, -0.12f);
        Set(Bone.Train, 0, 0.86f, -0.235f);
    }

    void Set(Bone bone, float x, float y, float z) => places[(int)bone] = new(x, y, z);

    void Pair(Bone right, float x, float y, float z)
    {
        Set(right, x, y, z);
        Set(right + 1, -x, y, z);
    }

    public bool IsWoman { get; }
    public float UpperArm { get; }
    public float LowerArm { get; }

    /// <summary>Everything here is measured for a body as tall as a man; this makes it as large as it is.</summary>
    public float Size { get; }

    /// <summary>Where a bone's joint lies at rest, from the ground between the feet.</summary>
    public Vector3 this[Bone bone] => places[(int)bone];

    public static Bone? Parent(Bone bone) => bone switch
    {
        Bone.Hips => null,
        Bone.Spine or Bone.RightUpperLeg or Bone.LeftUpperLeg or Bone.RightSkirt or Bone.LeftSkirt => Bone.Hips,
        Bone.Chest => Bone.Spine,
        Bone.Neck or Bone.RightShoulder or Bone.LeftShoulder or Bone.Cape => Bone.Chest,
        Bone.Head => Bone.Neck,
        Bone.Train => Bone.Cape,
        Bone.RightHem or Bone.LeftHem => bone - 2,
        _ => bone - 2,
    };

    /// <summary>The plan of a skeleton that has the bones of people, with these joints.</summary>
    public static BonePlan Plan(Func<Bone, Vector3> place)
    {
        var bones = Enum.GetValues<Bone>();
        return new([.. bones.Select(NameOf)], [.. bones.Select(bone => (int?)Parent(bone) ?? -1)], [.. bones.Select(place)]);
    }

    /// <summary>The same bone of the other side.</summary>
    public static int Other(int bone) =>
        (Bone)bone is < Bone.RightShoulder or > Bone.LeftHem ? bone : ((bone - (int)Bone.RightShoulder) ^ 1) + (int)Bone.RightShoulder;

    /// <summary>The object's name. Body parts are looked up by name among all objects, so bones carry a prefix.</summary>
    public static string NameOf(Bone bone) => "b_" + bone;

    // How the skin follows the bones. One rule for each region: points where two pieces meet get the same answer from both.

    /// <summary>Head, trunk and hips.</summary>
    public BoneWeights Trunk(Vector3 point) => Trunk(point, lowered: 0, 0.7f);

    /// <summary>Cloth that lies over shoulders and arms. All of it goes along when they are raised, also what hangs below them.</summary>
    public BoneWeights Mantle(Vector3 point) => Trunk(point, lowered: 0.22f, 0.82f);

    /// <param name="lowered">By so many metres what follows the arms reaches farther down.</param>
    /// <param name="withArm">The share in which its outer end does.</param>
    BoneWeights Trunk(Vector3 point, float lowered, float withArm)
    {
        Span<(int, float)> shares = stackalloc (int, float)[7];
        float spine = Step(1.00f, 1.15f, point.Y + lowered), chest = Step(1.17f, 1.34f, point.Y + lowered), neck = Step(1.495f, 1.555f, point.Y),
            head = Step(1.565f, 1.625f, point.Y);
        // The slope from neck to arm goes with the shoulder, its end with the arm.
        var outwards = MathF.Abs(point.X) * (IsWoman ? 1.2f : 1);
        var shoulder = Step(0.07f, 0.15f, outwards) * Step(1.31f, 1.45f, point.Y + lowered) * 0.8f;
        var arm = Step(0.15f, 0.24f, outwards) * Step(1.25f, 1.43f, point.Y + lowered) * withArm;
        var side = point.X > 0 ? 0 : 1;
        // Thighs pull the seat along.
        var thigh = Step(0.98f, 0.86f, point.Y) * Step(0.0f, 0.05f, MathF.Abs(point.X));
        var rest = 1 - MathF.Max(shoulder, arm);
        shares[0] = ((int)Bone.Hips, (1 - spine) * (1 - thigh));
        shares[1] = ((int)Bone.RightUpperLeg + side, (1 - spine) * thigh);
        shares[2] = ((int)Bone.Spine, (spine - chest) * rest);
        shares[3] = ((int)Bone.Chest, (chest - neck) * rest);
        shares[4] = ((int)Bone.Neck, neck - head);
        shares[5] = ((int)Bone.Head, head);
        shares[6] = arm > shoulder
            ? ((int)Bone.RightUpperArm + side, (chest - neck) * arm)
            : ((int)Bone.RightShoulder + side, (chest - neck) * shoulder);
        return Skin.Weights(shares);
    }

    /// <summary>A right arm that hangs straight down, measured from its shoulder joint.</summary>
    public BoneWeights Arm(Vector3 point)
    {
        float upper = Step(0.09f, -0.01f, point.Y), lower = Step(-UpperArm + 0.05f, -UpperArm - 0.05f, point.Y),
            palm = Step(-UpperArm - LowerArm + 0.035f, -UpperArm - LowerArm - 0.02f, point.Y);
        return Skin.Weights([((int)Bone.RightShoulder, 1 - upper), ((int)Bone.RightUpperArm, upper - lower),
            ((int)Bone.RightLowerArm, lower - palm), ((int)Bone.RightHand, palm)]);
    }

    /// <summary>Takes a right arm from hanging down into the pose of rest.</summary>
    public Matrix ArmAtRest => Matrix.From(this[Bone.RightUpperArm], Quaternion.FromTo(Vector3.Down, new(1, -1, 0)), Vector3.One);

    /// <summary>A right leg, from the hip to the toes.</summary>
    public BoneWeights Leg(Vector3 point)
    {
        float thigh = Step(1.0f, 0.87f, point.Y), shin = Step(0.565f, 0.45f, point.Y), foot = Step(0.125f, 0.075f, point.Y);
        return Skin.Weights([((int)Bone.Hips, 1 - thigh), ((int)Bone.RightUpperLeg, thigh - shin), ((int)Bone.RightLowerLeg, shin - foot),
            ((int)Bone.RightFoot, foot)]);
    }

    /// <summary>Cloth around both legs.</summary>
    public BoneWeights Skirt(Vector3 point) => Skirt(point, 0.19f, Step(1.02f, 0.82f, point.Y));

    /// <summary>
    /// A shirt's cloth around the thighs. It is short, so each half goes with its leg, and bends where that does. In front it hangs from the
    /// belt as well: it sinks onto the legs of those who sit or lie.
    /// </summary>
    public BoneWeights Tails(Vector3 point) => Skirt(point, 0.09f, Step(1.0f, 0.87f, point.Y) * Maths.Lerp(1, 0.84f, Step(-0.08f, 0.06f, point.Z)));

    static BoneWeights Skirt(Vector3 point, float shared, float leg)
    {
        float right = Step(-shared, shared, point.X), hem = Step(0.62f, 0.38f, point.Y);
        return Skin.Weights([((int)Bone.Hips, 1 - leg),
            ((int)Bone.RightSkirt, (leg - hem) * right), ((int)Bone.LeftSkirt, (leg - hem) * (1 - right)),
            ((int)Bone.RightHem, hem * right), ((int)Bone.LeftHem, hem * (1 - right))]);
    }

    /// <summary>Cloth on the back.</summary>
    public BoneWeights Back(Vector3 point)
    {
        float cape = Step(1.53f, 1.39f, point.Y), train = Step(1.0f, 0.68f, point.Y);
        return Skin.Weights([((int)Bone.Chest, 1 - cape), ((int)Bone.Cape, cape - train), ((int)Bone.Train, train)]);
    }

    /// <summary>Everything that hangs on one bone.</summary>
    public static Func<Vector3, BoneWeights> Only(Bone bone) => _ => new((int)bone, 1);

    /// <summary>Rises from 0 to 1 between two values; falls when the first is the larger.</summary>
    public static float Step(float from, float to, float value)
    {
        var share = Maths.Clamp01((value - from) / (to - from));
        return share * share * (3 - 2 * share);
    }
}
