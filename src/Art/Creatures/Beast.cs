using static System.MathF;

namespace Diya.Art;

/// <summary>The bones of what goes on four legs. Left ones follow their right twins.</summary>
public enum BeastBone
{
    Hips, Back, Chest, Neck, Head, Tail, TailMiddle, TailEnd,
    RightArm, LeftArm, RightElbow, LeftElbow, RightPaw, LeftPaw, RightThigh, LeftThigh, RightKnee, LeftKnee, RightHock, LeftHock,
}

/// <summary>Where a paw stands, from its place at rest, and how far its heel is lifted.</summary>
public record struct PawStance(float X = 0, float Y = 0, float Z = 0, float Heel = 0);

/// <summary>
/// A pose of a four-legged body: the trunk on its legs, a neck, a head that looks somewhere, a tail. Degrees; down and to the right are
/// above 0.
/// </summary>
public record struct BeastStance
{
    public BeastStance() { }

    public float X = 0, Y = 0, Z = 0, Pitch = 0, Yaw = 0, Roll = 0;
    /// <summary>The back's arch, and its bend to the side, between hips and chest.</summary>
    public float Arch = 0, Bend = 0;
    public float Neck = 0, Nod = 0, Look = 0;
    public float TailUp = 0, TailSide = 0;
    public PawStance RightFore = new(0), LeftFore = new(0), RightHind = new(0), LeftHind = new(0);
}

/// <summary>Puts a beast's bones where a stance wants them, and makes clips of it.</summary>
public sealed class BeastPuppet(BonePlan plan)
{
    readonly Quaternion[] turns = new Quaternion[plan.Names.Length];
    readonly Vector3[] places = new Vector3[plan.Names.Length];

    Vector3 Rest(BeastBone bone) => plan.Places[(int)bone];

    void Set(BeastBone bone, Quaternion turn)
    {
        var at = (int)bone;
        turns[at] = turn;
        if (plan.Parents[at] is >= 0 and var parent) places[at] = places[parent] + turns[parent] * (plan.Places[at] - plan.Places[parent]);
    }

    void Take(BeastStance stance)
    {
        places[0] = Rest(BeastBone.Hips) + new Vector3(stance.X, stance.Y, stance.Z);
        var hips = Quaternion.FromAngles(stance.Pitch, stance.Yaw, -stance.Roll);
        Set(BeastBone.Hips, hips);
        Set(BeastBone.Back, hips * Quaternion.FromAngles(stance.Arch * 0.5f, stance.Bend * 0.5f, 0));
        Set(BeastBone.Chest, hips * Quaternion.FromAngles(stance.Arch, stance.Bend, 0));
        Set(BeastBone.Neck, Quaternion.Slerp(turns[(int)BeastBone.Chest], Quaternion.FromAngles(stance.Neck, stance.Look * 0.5f, 0), 0.8f));
        Set(BeastBone.Head, Quaternion.FromAngles(stance.Nod, stance.Look, 0));
        // It points backwards, so the turn that lowers a head lifts it.
        Set(BeastBone.Tail, hips * Quaternion.FromAngles(-stance.TailUp, stance.TailSide * 0.5f, 0));
        Set(BeastBone.TailMiddle, turns[(int)BeastBone.Tail] * Quaternion.FromAngles(-stance.TailUp * 0.5f, stance.TailSide * 0.8f, 0));
        Set(BeastBone.TailEnd, turns[(int)BeastBone.TailMiddle] * Quaternion.FromAngles(-stance.TailUp * 0.5f, stance.TailSide, 0));
        Leg(stance.RightFore, BeastBone.RightArm, -1);
        Leg(stance.LeftFore, BeastBone.LeftArm, -1);
        Leg(stance.RightHind, BeastBone.RightThigh, 1);
        Leg(stance.LeftHind, BeastBone.LeftThigh, 1);
    }

    /// <summary>Elbows bend backwards, knees forwards; the paw's ball stays where it stands while the heel is lifted.</summary>
    void Leg(PawStance paw, BeastBone upper, float bends)
    {
        BeastBone middle = upper + 2, foot = upper + 4;
        var turn = Quaternion.About(Vector3.Right, paw.Heel);
        var ball = new Vector3(Rest(foot).X, 0, Rest(foot).Z + 0.07f);
        var ankle = ball + new Vector3(paw.X, paw.Y, paw.Z) + turn * (Rest(foot) - ball);
        Set(upper, Quaternion.Identity);
        var way = ankle - places[(int)upper];
        Vector3 first = Rest(middle) - Rest(upper), second = Rest(foot) - Rest(middle);
        float a = first.Length, b = second.Length, far = Math.Clamp(way.Length, Abs(a - b) * 1.02f, (a + b) * 0.999f);
        var forward = new Vector3(0, 0, bends);
        var (bent, stretched) = Limb.Bend(way, far, turns[plan.Parents[(int)upper]] * forward, first, second, forward);
        Set(upper, bent);
        Set(middle, stretched);
        Set(foot, turn);
    }

    public Clip Clip(string name, float length, bool loops, Func<float, BeastStance> stance, float groundSpeed = 0, ClipEvent[]? events = null)
    {
        const float Rate = 30;
        var frames = Math.Max(2, (int)Round(length * Rate) + (loops ? 0 : 1));
        var tracks = plan.Names.Select(_ => new Quaternion[frames]).ToArray();
        var hips = new Vector3[frames];
        for (var frame = 0; frame < frames; frame++)
        {
            Take(stance((float)frame / (loops ? frames : frames - 1)));
            hips[frame] = places[0];
            for (var bone = 0; bone < tracks.Length; bone++)
                tracks[bone][frame] = plan.Parents[bone] < 0 ? turns[bone] : turns[plan.Parents[bone]].Inverse * turns[bone];
        }
        return new(name, (loops ? frames : frames - 1) / length,
            frames, loops, [.. plan.Names.Select((bone, i) => new BoneTrack(bone, tracks[i], i == 0 ? hips : null, plan.Places[0]))])
        {
            GroundSpeed = groundSpeed, Events = events ?? [], Size = plan.Places[0].Y,
        };
    }

    /// <summary>A clip from keys, shares of its length and stances.</summary>
    public Clip Keys(string name, float length, ClipEvent[]? events, params (float At, BeastStance Stance)[] keys) =>
        Clip(name, length, false, at => Between(keys, at), events: events);

    static BeastStance Between((float At, BeastStance Stance)[] keys, float at)
    {
        var next = Math.Clamp(Array.FindIndex(keys, key => key.At > at), 1, keys.Length - 1);
        if (at >= keys[^1].At) return keys[^1].Stance;
        var share = Maths.SmoothStep(0, 1, Maths.InverseLerp(keys[next - 1].At, keys[next].At, at));
        var mixed = keys[next - 1].Stance;
        var values = Numbers.In(ref mixed);
        var to = Numbers.In(ref keys[next].Stance);
        for (var i = 0; i < values.Length; i++) values[i] += (to[i] - values[i]) * share;
        return mixed;
    }
}
