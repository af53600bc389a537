namespace Diya;

/// <summary>
/// A mark in a clip. When play passes it, the notice <c>Function</c> goes to the components beside the skeleton, with this mark as its
/// value, or its text for who takes a string.
/// </summary>
public sealed record ClipEvent(float Time, string Function, string Text = "", int Int = 0);

/// <summary>How one bone moves: its turn, and perhaps its place, below its parent, once per frame of the clip.</summary>
public sealed class BoneTrack(string bone, Quaternion[] turns, Vector3[]? places = null, Vector3 rest = default)
{
    public string Bone { get; } = bone;
    public Quaternion[] Turns { get; } = turns;
    public Vector3[]? Places { get; } = places;

    /// <summary>
    /// Where the bone stands at rest on the body the clip was made for. Bodies of other sizes move by the same share of their own.
    /// </summary>
    public Vector3 Rest { get; } = rest;

    /// <summary>Neighbouring frames lie so close together that a straight line does for the arc.</summary>
    internal Quaternion TurnAt(int from, int to, float share)
    {
        Quaternion a = Turns[from], b = Turns[to];
        var keep = 1 - share;
        var take = Quaternion.Dot(a, b) < 0 ? -share : share;
        return new Quaternion(a.X * keep + b.X * take, a.Y * keep + b.Y * take, a.Z * keep + b.Z * take, a.W * keep + b.W * take).Normalised;
    }
}

/// <summary>A movement of a body: what its bones do over time, with marks on the way.</summary>
public sealed class Clip : EngineObject
{
    readonly BoneTrack[] tracks;

    /// <param name="name">The name that game data knows the clip by.</param>
    /// <param name="rate">Frames per second.</param>
    /// <param name="frames">How many frames each track has. In a clip that loops the last one leads over to the first.</param>
    /// <param name="loops">Whether play goes on from the start.</param>
    /// <param name="tracks">One for each bone that moves; the others stay at rest.</param>
    public Clip(string name, float rate, int frames, bool loops, params BoneTrack[] tracks)
    {
        if (frames < 1 || !(rate > 0)) throw new ArgumentException($"The clip \"{name}\" has no frames.");
        foreach (var track in tracks)
            if (track.Turns.Length != frames || track.Places is { } places && places.Length != frames)
                throw new ArgumentException($"The clip \"{name}\" has {frames} frames, but not for the bone \"{track.Bone}\".");
        Name = name;
        Rate = rate;
        Frames = frames;
        Loops = loops;
        this.tracks = tracks;
    }

    public float Rate { get; }
    public int Frames { get; }
    public bool Loops { get; }
    public IReadOnlyList<BoneTrack> Tracks => tracks;

    /// <summary>Seconds from the first frame to the last, or back to the first in a clip that loops.</summary>
    public float Length => MathF.Max(Loops ? Frames : Frames - 1, 1) / Rate;

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<ClipEvent> Events { get; init => field = [.. value.OrderBy(mark => mark.Time)]; } = [];

    /// <summary>
    /// Metres per second at which the feet stand still on the ground, for a body of the clip's own <see cref="Size"/>; 0 for clips that
    /// stay in place.
    /// </summary>
    public float GroundSpeed { get; init; }

    /// <summary>Height of the hips of the body that the clip was made for.</summary>
    public float Size { get; init; } = 1;

    /// <summary>Where the clip carries the whole body, one place per frame, for players that use it.</summary>
    public Vector3[]? Path { get; init; }

    /// <summary>The same movement under another name, and for another ground speed when one is given: play is that much faster or slower.</summary>
    public Clip As(string name, float? groundSpeed = null) =>
        Copy(name, Loops, groundSpeed is { } speed && GroundSpeed > 0 ? speed / GroundSpeed : 1);

    /// <summary>The same clip, played in a loop or once.</summary>
    public Clip Looping(bool loops) => Copy(Name, loops, 1);

    Clip Copy(string name, bool loops, float faster)
    {
        return new(name, Rate * faster, Frames, loops, tracks)
        {
            Events = [.. Events.Select(mark => mark with { Time = mark.Time / faster })],
            GroundSpeed = GroundSpeed * faster,
            Size = Size,
            Path = Path,
        };
    }

    /// <summary>Puts the pose at a time onto a tree of objects, without a player.</summary>
    public void PoseAt(float time, SceneObject body)
    {
        if (body.GetInChildren<Skeleton>(inactive: true) is { } skeleton)
        {
            skeleton.PoseAt(this, time);
            return;
        }
        var (from, to, share) = FrameAt(time);
        foreach (var track in tracks)
        {
            if (body.FindFirst(track.Bone) is not { } bone) continue;
            bone.LocalRotation = track.TurnAt(from, to, share);
            if (track.Places is { } places) bone.LocalPosition = Vector3.Lerp(places[from], places[to], share);
        }
    }

    /// <summary>The two frames around a time and how far it lies between them.</summary>
    internal (int From, int To, float Share) FrameAt(double time)
    {
        var frame = time * Rate;
        if (Loops)
        {
            frame -= Math.Floor(frame / Frames) * Frames;
            var from = Math.Min((int)frame, Frames - 1);
            return (from, from + 1 == Frames ? 0 : from + 1, (float)(frame - from));
        }
        else
        {
            frame = Math.Clamp(frame, 0, Frames - 1);
            var from = Math.Min((int)frame, Math.Max(0, Frames - 2));
            return (from, Math.Min(from + 1, Frames - 1), (float)(frame - from));
        }
    }

    /// <summary>Where the body has been carried by a time; in a clip that loops it goes on from pass to pass.</summary>
    internal Vector3 PathAt(double time)
    {
        if (Path is not { Length: > 1 } path) return Vector3.Zero;
        var frame = time * Rate;
        var last = path.Length - 1;
        var passes = Loops ? Math.Floor(frame / last) : 0;
        frame = Math.Clamp(frame - passes * last, 0, last);
        var from = Math.Min((int)frame, last - 1);
        return path[last] * (float)passes + Vector3.Lerp(path[from], path[from + 1], (float)(frame - from));
    }
}
