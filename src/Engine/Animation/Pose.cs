namespace Diya;

/// <summary>Where a bone stands below its parent.</summary>
public struct BonePlace(Vector3 place, Quaternion turn)
{
    public Vector3 Place = place;
    public Quaternion Turn = turn;
}

/// <summary>The names of a skeleton's bones, shared by all bodies of that kind, so that each clip is fitted to them once.</summary>
sealed class BoneNames
{
    static readonly Dictionary<string, BoneNames> known = [];

    readonly string[] names;
    readonly Dictionary<Clip, BoneTrack?[]> fitted = [];

    BoneNames(string[] names) => this.names = names;

    public static BoneNames Of(SceneObject?[] bones)
    {
        var names = bones.Select(bone => bone?.Name ?? "").ToArray();
        var key = string.Join('\n', names);
        return known.TryGetValue(key, out var same) ? same : known[key] = new(names);
    }

    /// <summary>The clip's track for each bone, or null where it has none.</summary>
    public BoneTrack?[] TracksOf(Clip clip) => fitted.TryGetValue(clip, out var tracks) ? tracks : fitted[clip] = Fit(clip);

    // Apart from the question above, which every body asks in every frame: lambdas would cost memory there.
    BoneTrack?[] Fit(Clip clip) => [.. names.Select(name => clip.Tracks.FirstOrDefault(track => track.Bone == name))];

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => known.Clear();
}

/// <summary>A pose that is mixed from several by their weights.</summary>
sealed class Pose(int bones)
{
    readonly BonePlace[] places = new BonePlace[bones];

    public ReadOnlySpan<BonePlace> Places => places;

    public void Clear() => Array.Clear(places);

    public void Add(ReadOnlySpan<BonePlace> pose, float weight)
    {
        for (var i = 0; i < places.Length; i++) Add(ref places[i], pose[i].Place, pose[i].Turn, weight);
    }

    public void Add(Clip clip, double time, float weight, Skeleton skeleton)
    {
        var (from, to, share) = clip.FrameAt(time);
        var tracks = skeleton.Names.TracksOf(clip);
        var size = skeleton.Size / clip.Size;
        for (var i = 0; i < places.Length; i++)
        {
            var rest = skeleton.Rest[i];
            if (tracks[i] is { } track)
            {
                rest.Turn = track.TurnAt(from, to, share);
                if (track.Places is { } moved) rest.Place += (moved[from] + (moved[to] - moved[from]) * share - track.Rest) * size;
            }
            Add(ref places[i], rest.Place, rest.Turn, weight);
        }
    }

    static void Add(ref BonePlace sum, Vector3 place, Quaternion turn, float weight)
    {
        sum.Place += place * weight;
        // A rotation and its negative are the same turn; mixed, they must lie on one side.
        if (Quaternion.Dot(sum.Turn, turn) < 0) weight = -weight;
        sum.Turn = new(sum.Turn.X + turn.X * weight, sum.Turn.Y + turn.Y * weight, sum.Turn.Z + turn.Z * weight, sum.Turn.W + turn.W * weight);
    }

    public void Finish()
    {
        for (var i = 0; i < places.Length; i++) places[i].Turn = places[i].Turn.Normalised;
    }
}
