namespace Diya.Art;

/// <summary>Puts a person's bones where a <see cref="Stance"/> wants them: legs reach for their feet, cloth hangs over the legs.</summary>
public sealed class Puppet
{
    // Clips are made on a man. Women have the same legs, made smaller as a whole, so the clips fit them.
    static readonly Figure body = Figure.Man;

    readonly Quaternion[] turns = new Quaternion[Figure.Bones];
    readonly Vector3[] places = new Vector3[Figure.Bones];

    /// <summary>The heel and the ball of a foot, from its ankle, with the sole flat.</summary>
    public static readonly Vector3 Heel = new Vector3(0.106f, 0, -0.055f) - body[Bone.RightFoot],
        Ball = new Vector3(0.110f, 0, 0.115f) - body[Bone.RightFoot];

    public Vector3 Hips => places[(int)Bone.Hips];

    /// <summary>Where a bone's joint is, from the ground below the body.</summary>
    public Vector3 Place(Bone bone) => places[(int)bone];

    /// <summary>How far a bone is turned from rest.</summary>
    public Quaternion Turn(Bone bone) => turns[(int)bone];

    /// <summary>The same, from its parent.</summary>
    public Quaternion OwnTurn(Bone bone) => Figure.Parent(bone) is { } parent ? Turn(parent).Inverse * Turn(bone) : Turn(bone);

    /// <summary>Its joint's place, seen from its parent.</summary>
    public Vector3 OwnPlace(Bone bone) => Figure.Parent(bone) is { } parent ? Turn(parent).Inverse * (Place(bone) - Place(parent)) : Place(bone);

    /// <summary>The same at rest.</summary>
    public static Vector3 RestPlace(Bone bone) => Figure.Parent(bone) is { } parent ? body[bone] - body[parent] : body[bone];

    void Set(Bone bone, Quaternion turn)
    {
        turns[(int)bone] = turn;
        places[(int)bone] = Figure.Parent(bone) is { } parent ? Place(parent) + Turn(parent) * (body[bone] - body[parent]) : places[(int)bone];
    }

    public void Take(Stance stance)
    {
        places[(int)Bone.Hips] = body[Bone.Hips] + new Vector3(stance.X, stance.Y, stance.Z);
        var hips = Quaternion.FromAngles(stance.HipsLean, stance.HipsTwist, -stance.HipsTilt);
        Set(Bone.Hips, hips);
        places[(int)Bone.Hips].Y -= MathF.Max(TooHigh(stance.RightFoot, 0), TooHigh(stance.LeftFoot, 1));
        Quaternion Back(float share) => hips * Quaternion.FromAngles(stance.Lean * share, stance.Twist * share, -stance.Tilt * share);
        Set(Bone.Spine, Back(0.45f));
        Set(Bone.Chest, Back(1));
        // The head looks where it is told; the neck goes half the way.
        var head = Quaternion.FromAngles(stance.Nod, stance.Look, -stance.Cock);
        Set(Bone.Neck, Quaternion.Slerp(Turn(Bone.Chest), head, 0.5f));
        Set(Bone.Head, head);
        Arm(stance.Right, 0);
        Arm(stance.Left, 1);
        if (stance.Haft != 0) HoldHaft(stance.Haft);
        Leg(stance.RightFoot, 0);
        Leg(stance.LeftFoot, 1);
        Cloth(stance.Hem, stance.Settle, 0);
        Cloth(stance.Hem, stance.Settle, 1);
        Cape(stance);
    }

    void Arm(ArmStance arm, int left)
    {
        var side = left == 0 ? 1f : -1f;
        var down = Lowered(side);
        var chest = Turn(Bone.Chest);
        Set(Bone.RightShoulder + left, chest * Quaternion.FromAngles(0, side * (arm.Out - arm.Swing) * 0.10f,
            side * MathF.Max(0, MathF.Max(arm.Spread, arm.Swing) - 60) * 0.22f));
        var upper = chest * Quaternion.About(Vector3.Up, side * arm.Out) * Quaternion.About(Vector3.Forward,
            side * arm.Spread) * Quaternion.About(Vector3.Right, -arm.Swing) * Quaternion.About(Vector3.Up, -side * arm.Turn);
        Set(Bone.RightUpperArm + left, upper * down);
        // The twist of the hand begins at the elbow, or the wrist would be wrung like a cloth.
        var lower = upper * Quaternion.About(Vector3.Right, -arm.Bend) * Quaternion.About(Vector3.Up, -side * arm.Roll * 0.6f);
        Set(Bone.RightLowerArm + left, lower * down);
        Set(Bone.RightHand + left,
            lower * Quaternion.About(Vector3.Up, -side * arm.Roll * 0.4f) * Quaternion.About(Vector3.Right, -arm.Wrist) * down);
    }

    /// <summary>At rest an arm is held out; everything is counted from where it hangs down.</summary>
    static Quaternion Lowered(float side) => Quaternion.FromTo(new(side, -1, 0), Vector3.Down);

    /// <summary>The left arm reaches for the shaft in the right fist, and its hand is turned as that one is.</summary>
    void HoldHaft(float along)
    {
        // What a fist holds lies a little inside its wrist.
        const float BetweenWrists = 0.024f;
        var fist = Turn(Bone.RightHand) * Lowered(1).Inverse;
        var shoulder = Place(Bone.LeftUpperArm);
        var way = Place(Bone.RightHand) + fist * new Vector3(-BetweenWrists, 0, along) - shoulder;
        var outwards = Vector3.ProjectOnPlane(Place(Bone.LeftLowerArm) - shoulder, way.Normalised).Normalised;
        var far = MathF.Min(way.Length, (body.UpperArm + body.LowerArm) * Reach);
        var elbow = Limb.Joint(way.Normalised, far, outwards, body.UpperArm, body.LowerArm);
        Set(Bone.LeftUpperArm, Limb.Frame(elbow, -outwards) * Lowered(-1));
        Set(Bone.LeftLowerArm, Limb.Frame(way.Normalised * far - elbow, -outwards) * Lowered(-1));
        Set(Bone.LeftHand, fist * Lowered(-1));
    }

    const float Reach = 0.998f;

    static readonly float thigh = (body[Bone.RightLowerLeg] - body[Bone.RightUpperLeg]).Length,
        shin = (body[Bone.RightFoot] - body[Bone.RightLowerLeg]).Length;

    /// <summary>
    /// How far the hips must come down for a foot on the ground to be within reach: as in life, that is what lowers the body in a long
    /// step.
    /// </summary>
    float TooHigh(FootStance foot, int left)
    {
        if (foot.Y > 0.001f) return 0;
        var upper = Bone.RightUpperLeg + left;
        var way = Place(Bone.Hips) + Turn(Bone.Hips) * (body[upper] - body[Bone.Hips]) - Ankle(foot, left).Place;
        var high = MathF.Sqrt(MathF.Max(0, (thigh + shin) * (thigh + shin) * Reach * Reach - way.X * way.X - way.Z * way.Z));
        return MathF.Max(0, way.Y - high);
    }

    static (Vector3 Place, Quaternion Turn) Ankle(FootStance foot, int left)
    {
        var side = left == 0 ? 1f : -1f;
        var turn = Quaternion.About(Vector3.Up, side * foot.Out) * Quaternion.About(Vector3.Right, foot.Heel);
        // A raised heel turns the foot about its ball, raised toes about the heel: the other end stays where it stands.
        var pivot = foot.Heel > 0 ? Ball : Heel;
        pivot.X *= side;
        var flat = Quaternion.About(Vector3.Up, side * foot.Out) * pivot;
        return (body[Bone.RightFoot + left] + new Vector3(foot.X, foot.Y, foot.Z) + flat - turn * pivot, turn);
    }

    void Leg(FootStance foot, int left)
    {
        var side = left == 0 ? 1f : -1f;
        var (ankle, turn) = Ankle(foot, left);
        Bone upper = Bone.RightUpperLeg + left, lower = Bone.RightLowerLeg + left;
        Set(upper, Quaternion.Identity);
        Vector3 hip = Place(upper), way = ankle - hip;
        var far = MathF.Min(way.Length, (thigh + shin) * 0.9995f);
        var ahead = Turn(Bone.Hips) * (Quaternion.About(Vector3.Up, side * foot.Knee) * Vector3.Forward);
        var (bent, stretched) = Limb.Bend(way, far, ahead, body[lower] - body[upper], body[Bone.RightFoot + left] - body[lower], Vector3.Forward);
        Set(upper, bent);
        Set(lower, stretched);
        Set(Bone.RightFoot + left, turn);
    }

    /// <summary>Skirts follow the thighs. Below the knee cloth hangs down unless a shin pushes it.</summary>
    void Cloth(float follow, float settle, int left)
    {
        Vector3 hip = Place(Bone.RightUpperLeg + left), knee = Place(Bone.RightLowerLeg + left), ankle = Place(Bone.RightFoot + left);
        Bone skirt = Bone.RightSkirt + left, hem = Bone.RightHem + left;
        var hips = Turn(Bone.Hips).Flat();
        var thigh = (knee - hip).Normalised;
        Set(skirt, Hanging(hips, Vector3.Lerp(Vector3.Down, thigh, 0.92f)));
        var shin = Vector3.Lerp(Vector3.Down, (ankle - knee).Normalised, follow).Normalised;
        Set(hem, Hanging(hips, shin));
        places[(int)hem].Y -= settle;
    }

    /// <summary>
    /// Cloth that falls in a direction. It swings ahead first and only then aside: the shortest turn would carry the front of a skirt to the
    /// inside of a thigh that is raised high.
    /// </summary>
    static Quaternion Hanging(Quaternion hips, Vector3 way)
    {
        var ahead = MathF.Atan2(Vector3.Dot(way, hips * Vector3.Forward), -way.Y) * Maths.Degrees;
        var swung = hips * Quaternion.About(Vector3.Right, -ahead);
        return Quaternion.FromTo(swung * Vector3.Down, way) * swung;
    }

    void Cape(Stance stance)
    {
        var chest = Turn(Bone.Chest);
        var facing = chest.Flat();
        // Cloth lies on a back that leans forwards, and hangs down from one that leans backwards.
        var lean = MathF.Asin(Math.Clamp(Vector3.Dot(chest * Vector3.Up, facing * Vector3.Forward), -1, 1)) * Maths.Degrees;
        // Who lies on the back lies on the cape.
        var lies = Figure.Step(-30, -65, lean);
        Set(Bone.Cape, Quaternion.Slerp(facing * Quaternion.About(Vector3.Right, MathF.Max(0, lean) + stance.Cape * 0.6f), chest, lies));
        // Behind the seat it must stay outside of whatever the legs push back.
        var pushed = 0f;
        for (var left = 0; left < 2; left++)
        {
            var hem = Place(Bone.RightHem + left) + Turn(Bone.RightHem + left) * new Vector3(0, -0.42f, 0) - Place(Bone.Hips);
            pushed = MathF.Max(pushed, -Vector3.Dot(hem, facing * Vector3.Forward));
        }
        var trailing = stance.Cape + stance.Train + (1 - MathF.Min(1, stance.Settle * 10)) * MathF.Atan(pushed / 0.75f) * Maths.Degrees * 0.95f;
        // The legs of those who lie are bent, and their skirts with them: at its full length the cape would stick out below the hem.
        const float IntoTheGround = 85;
        Set(Bone.Train, Quaternion.Slerp(facing * Quaternion.About(Vector3.Right, trailing), chest * Quaternion.About(Vector3.Right, IntoTheGround), lies));
    }
}

static class Turning
{
    /// <summary>The part of a turn that goes about the upright axis.</summary>
    public static Quaternion Flat(this Quaternion turn) => new Quaternion(0, turn.Y, 0, turn.W).Normalised;
}
