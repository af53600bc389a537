namespace Diya.Art;

/// <summary>
/// Sets the feet of a person on the ground that is really below them: on stairs, on a kerb, on a bank. The hips stay between the two as far
/// as the legs allow, and rise and sink softly where the body itself takes a step in one go.
/// </summary>
public sealed class Footing : Component
{
    /// <summary>How far from the body's own height ground still counts; in metres.</summary>
    const float Reach = 0.45f;
    /// <summary>How briskly feet and hips follow, in shares of the way that is left, a second.</summary>
    const float Feet = 16, Hips = 11;
    /// <summary>A leg never is quite straight.</summary>
    const float Stretched = 0.998f;

    SceneObject[] bones = [];
    Mover? mover;
    float right, left, hips;
    bool stands;

    protected override void OnStarted()
    {
        bones = [.. (Get<Skeleton>()?.Bones ?? []).OfType<SceneObject>()];
        if (bones.Length != Figure.Bones) bones = [];
        mover = Get<Mover>();
    }

    protected override void OnDisabled() => stands = false;

    protected override void OnLateFrame()
    {
        if (bones.Length == 0) return;
        var level = Object.Position.Y;
        var (rightGround, leftGround) = mover is { IsGrounded: false } ? (level, level) : (Feel(Bone.RightFoot, level), Feel(Bone.LeftFoot, level));
        if (!stands || MathF.Abs(hips - level) > 2 * Reach)
        {
            right = rightGround;
            left = leftGround;
            hips = level;
            stands = true;
        }
        right = Follow(right, rightGround, Feet);
        left = Follow(left, leftGround, Feet);
        hips = Follow(hips, (rightGround + leftGround) / 2, Hips);
        // On level ground the clip has it right.
        const float Even = 0.004f;
        if (MathF.Abs(right - level) < Even && MathF.Abs(left - level) < Even && MathF.Abs(hips - level) < Even) return;
        var higher = MathF.Min(hips - level, MathF.Min(Room(0, right - level), Room(1, left - level)));
        bones[(int)Bone.Hips].Position += Vector3.Up * higher;
        Place(0, right - level - higher);
        Place(1, left - level - higher);
    }

    /// <summary>How far the hips can rise while a leg still brings its foot so much higher than the clip has it.</summary>
    float Room(int side, float higher)
    {
        Vector3 hip = bones[(int)Bone.RightUpperLeg + side].Position, knee = bones[(int)Bone.RightLowerLeg + side].Position,
            ankle = bones[(int)Bone.RightFoot + side].Position;
        var leg = Stretched * (Vector3.Distance(hip, knee) + Vector3.Distance(knee, ankle));
        var way = ankle + Vector3.Up * higher - hip;
        return way.Y + MathF.Sqrt(MathF.Max(0, leg * leg - way.Flat.SquaredLength));
    }

    static float Follow(float from, float to, float pace) => to + (from - to) * MathF.Exp(-pace * Clock.Step);

    float Feel(Bone foot, float level)
    {
        var from = bones[(int)foot].Position with { Y = level + Reach };
        return Physics.Ray(from, Vector3.Down, out var hit, 2 * Reach, GroundShadow.Ground, triggers: false) ? hit.Point.Y : level;
    }

    /// <summary>Bends a leg so that its foot comes to stand higher or lower. The knee stays in the plane in which the clip bends it.</summary>
    void Place(int side, float higher)
    {
        SceneObject At(Bone right) => bones[(int)right + side];
        SceneObject thigh = At(Bone.RightUpperLeg), shin = At(Bone.RightLowerLeg), foot = At(Bone.RightFoot);
        Vector3 hip = thigh.Position, knee = shin.Position, ankle = foot.Position;
        var sole = foot.Rotation;
        float upper = Vector3.Distance(hip, knee), lower = Vector3.Distance(knee, ankle);
        var way = ankle + Vector3.Up * higher - hip;
        var length = Math.Clamp(way.Length, MathF.Abs(upper - lower) + 0.01f, (upper + lower) * Stretched);
        way = way.Normalised;
        // The knee stands before the line from hip to foot, and turns with it. A straight leg has no such side; people bend it forwards.
        var line = (ankle - hip).Normalised;
        var ahead = Quaternion.FromTo(line, way) * Vector3.ProjectOnPlane(knee - hip + Object.Forward * 0.02f, line).Normalised;
        var bent = hip + Limb.Joint(way, length, ahead, upper, lower);
        Turn(thigh, At(Bone.RightSkirt), knee - hip, bent - hip);
        Turn(shin, At(Bone.RightHem), foot.Position - bent, hip + way * length - bent);
        foot.Rotation = sole;
    }

    /// <summary>Cloth goes where the leg pushes it.</summary>
    static void Turn(SceneObject bone, SceneObject cloth, Vector3 from, Vector3 to)
    {
        var turn = Quaternion.FromTo(from, to);
        bone.Rotation = turn * bone.Rotation;
        cloth.Rotation = turn * cloth.Rotation;
    }
}
