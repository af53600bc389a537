namespace Diya.Art;

/// <summary>Turns stances over time into clips.</summary>
public static class ClipMaker
{
    /// <summary>A clip from keys: seconds and stances. It ends at the last key.</summary>
    public static Clip Keys(string name, (float Time, Stance Stance)[] keys, bool loops = false, ClipEvent[]? events = null, float rate = 30) =>
        Make(name, keys[^1].Time, loops, time => Stance.Between(keys, time), events, rate);

    public static Clip Make(string name, float length, bool loops, Func<float, Stance> stance, ClipEvent[]? events = null,
        float rate = 30, float groundSpeed = 0)
    {
        var frames = Math.Max(2, (int)MathF.Round(length * rate) + (loops ? 0 : 1));
        // Frames divide the length evenly, so that a step of a gait ends just where the next begins.
        rate = (loops ? frames : frames - 1) / length;
        var puppet = new Puppet();
        var bones = Enum.GetValues<Bone>();
        var turns = bones.Select(_ => new Quaternion[frames]).ToArray();
        // Only hips and settling cloth move within their joints.
        Bone[] movable = [Bone.Hips, Bone.RightSkirt, Bone.LeftSkirt];
        var places = movable.ToDictionary(bone => bone, _ => new Vector3[frames]);
        Quaternion cape = default, train = default;
        // Loops are walked through twice: cloth that trails behind must already trail in the first frame.
        for (var frame = loops ? -frames : 0; frame < frames; frame++)
        {
            puppet.Take(stance(Maths.Repeat(frame, frames) / rate));
            if (frame is 0 && !loops || frame == -frames) (cape, train) = (puppet.Turn(Bone.Cape), puppet.Turn(Bone.Train));
            cape = Trail(cape, puppet.Turn(Bone.Cape), 9 / rate);
            train = Trail(train, puppet.Turn(Bone.Train), 6 / rate);
            if (frame < 0) continue;
            foreach (var bone in bones) turns[(int)bone][frame] = puppet.OwnTurn(bone);
            turns[(int)Bone.Cape][frame] = puppet.Turn(Bone.Chest).Inverse * cape;
            turns[(int)Bone.Train][frame] = cape.Inverse * train;
            foreach (var bone in movable) places[bone][frame] = puppet.OwnPlace(bone);
        }
        Vector3[]? Moves(Bone bone) =>
            places.GetValueOrDefault(bone) is { } moves && moves.Any(place => (place - Puppet.RestPlace(bone)).SquaredLength > 1e-7f) ? moves : null;
        return new(name, rate, frames,
            loops, [.. bones.Select(bone => new BoneTrack(Figure.NameOf(bone), turns[(int)bone], Moves(bone), Puppet.RestPlace(bone)))])
        {
            Events = events ?? [],
            GroundSpeed = groundSpeed,
            Size = Figure.Man[Bone.Hips].Y,
        };
    }

    /// <summary>Cloth is pushed at once but falls back slowly.</summary>
    static Quaternion Trail(Quaternion from, Quaternion to, float share)
    {
        float Back(Quaternion turn) => (turn * Vector3.Down).Z;
        return Quaternion.Slerp(from, to, Back(to) < Back(from) ? MathF.Min(1, share * 3) : MathF.Min(1, share));
    }
}
