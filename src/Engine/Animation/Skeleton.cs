namespace Diya;

/// <summary>
/// The bones of a body. One player at a time moves them: the one of the highest rank that plays something, and among equals the last that came.
/// When it stops or goes, the one before takes over again.
/// </summary>
public sealed class Skeleton : Component
{
    static readonly List<Skeleton> all = [];
    static readonly List<Skeleton> thisFrame = [];

    readonly List<SkeletonPlayer> players = [];
    readonly List<ClipEvent> passed = [];
    readonly SceneObject?[] named = new SceneObject?[Enum.GetValues<BodyBone>().Length];
    Pose pose = new(0);
    BoneNames? names;
    bool posed;
    float waited;

    /// <summary>All bones, parents before children; an entry may be missing.</summary>
    public SceneObject?[] Bones = [];

    /// <summary>How the bones stand when nothing plays; as they are found at first when not given.</summary>
    public BonePlace[] Rest = [];

    /// <summary>Height of the hips. Clips that were made for a larger or smaller body are fitted by it.</summary>
    public float Size = 1;

    /// <summary>1 moves the bones every frame, 2 every second one, and so on: for bodies that are far away.</summary>
    public int EveryFrames = 1;

    /// <summary>Whether clips that carry the body along may do so. <see cref="Carried"/> then gets the way.</summary>
    public bool FollowsPath;

    /// <summary>Takes the way, in the world, that a clip carries the body in a frame. Without a listener the body's object is moved.</summary>
    public event Action<Vector3>? Carried;

    /// <summary>A clip passed one of its marks. The components beside the skeleton get it as a notice too.</summary>
    public event Action<ClipEvent>? Passed;

    internal BoneNames Names => names ??= BoneNames.Of(Bones);

    /// <summary>The player that moves the bones now.</summary>
    public SkeletonPlayer? Player
    {
        get
        {
            for (var i = players.Count - 1; i >= 0; i--)
                if (players[i].Plays) return players[i];
            return null;
        }
    }

    /// <summary>The bone that plays this part in a body, or null. Its name is the part's, perhaps with a prefix such as "b_".</summary>
    public SceneObject? this[BodyBone part]
    {
        get
        {
            ref var bone = ref named[(int)part];
            return bone ??= Find(part.ToString());
        }
    }

    /// <summary>Whether this is the body of a person, with the bones that all of them share.</summary>
    public bool IsPerson =>
        this[BodyBone.Hips] is not null && this[BodyBone.Head] is not null
        && this[BodyBone.LeftFoot] is not null && this[BodyBone.RightHand] is not null;

    SceneObject? Find(string name) => Object.Tree().FirstOrDefault(place =>
        place.Name == name || place.Name.EndsWith(name, StringComparison.Ordinal) && place.Name[..^name.Length] is [.., '_'] and { Length: <= 4 });

    protected internal override void OnCreated() => Settle();

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    void Settle()
    {
        if (Rest.Length != Bones.Length)
            Rest = [.. Bones.Select(bone =>
                bone is null ? new(Vector3.Zero, Quaternion.Identity) : new BonePlace(bone.LocalPosition, bone.LocalRotation))];
        if (pose.Places.Length != Bones.Length) pose = new(Bones.Length);
    }

    internal void Take(SkeletonPlayer player)
    {
        Settle();
        var above = players.FindIndex(other => other.Rank > player.Rank);
        players.Insert(above < 0 ? players.Count : above, player);
    }

    internal void Leave(SkeletonPlayer player) => players.Remove(player);

    /// <summary>How the bones stand now.</summary>
    internal void CopyTo(ref BonePlace[]? into)
    {
        if (into?.Length != Bones.Length) into = new BonePlace[Bones.Length];
        for (var i = 0; i < into.Length; i++)
            into[i] = Bones[i] is { Destroyed: false } bone ? new(bone.LocalPosition, bone.LocalRotation) : Rest[i];
    }

    /// <summary>Puts the bones where a clip has them at a time; a player that plays moves them on in the next frame.</summary>
    public void PoseAt(Clip clip, float time)
    {
        Settle();
        pose.Clear();
        pose.Add(clip, time, 1, this);
        pose.Finish();
        Place();
    }

    /// <summary>Puts the bones back to rest.</summary>
    public void ToRest()
    {
        Settle();
        pose.Clear();
        pose.Add(Rest, 1);
        Place();
    }

    /// <summary>Moves the bones on by so many seconds.</summary>
    internal void Advance(float seconds)
    {
        if (Player is not { } player) return;
        var way = player.Advance(seconds, passed);
        pose.Clear();
        player.Mix(pose);
        pose.Finish();
        posed = true;
        Place();
        if (FollowsPath && way.SquaredLength > 0) Carry(Object.ToWorld.Direction(way));
        if (passed.Count == 0) return;
        // A receiver may start another clip at once, which brings marks of its own.
        var marks = passed.ToArray();
        passed.Clear();
        foreach (var mark in marks)
        {
            Passed?.Invoke(mark);
            if (!Object.Destroyed) Object.Send(mark.Function, mark);
        }
    }

    void Carry(Vector3 way)
    {
        if (Carried is { } carried) carried(way);
        else Object.Position += way;
    }

    void Place()
    {
        var places = pose.Places;
        for (var i = 0; i < Bones.Length; i++)
            if (Bones[i] is { Destroyed: false } bone) bone.SetLocalPlace(places[i].Place, places[i].Turn);
    }

    void NextFrame()
    {
        waited += Clock.Step;
        if (EveryFrames > 1 && (Clock.Frame + Id) % EveryFrames != 0 || Player is null)
        {
            // Late callbacks may have shifted bones; without this their shifts would add up.
            if (posed) Place();
            if (Player is null) waited = 0;
            return;
        }
        Guard(static self =>
        {
            var skeleton = (Skeleton)self;
            var seconds = skeleton.waited;
            skeleton.waited = 0;
            skeleton.Advance(seconds);
        });
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        all.Clear();
        Engine.Each(FrameStep.Animation, static () =>
        {
            thisFrame.Clear();
            thisFrame.AddRange(all);
            foreach (var skeleton in thisFrame)
                if (skeleton.IsActive) skeleton.NextFrame();
        });
    }
}

/// <summary>Something that can move a <see cref="Skeleton"/>: on the same object, or above or below it.</summary>
public abstract class SkeletonPlayer : Component
{
    Skeleton? skeleton;

    /// <summary>The skeleton that this one moves; looked for when not set.</summary>
    public Skeleton? Skeleton
    {
        get => skeleton.Live()
            ?? (Object is null ? null : skeleton = Get<Skeleton>() ?? GetInParents<Skeleton>() ?? GetInChildren<Skeleton>(inactive: true));
        set
        {
            if (Running) skeleton.Live()?.Leave(this);
            skeleton = value;
            if (Running) skeleton.Live()?.Take(this);
        }
    }

    /// <summary>The higher one takes the skeleton over.</summary>
    internal abstract int Rank { get; }

    /// <summary>Whether it has anything to show; if not, the skeleton is left to others.</summary>
    internal abstract bool Plays { get; }

    /// <summary>Moves time on; collects the marks that were passed and answers how far the body was carried.</summary>
    internal abstract Vector3 Advance(float seconds, List<ClipEvent> passed);

    internal abstract void Mix(Pose into);

    protected internal override void OnEnabled()
    {
        if (Skeleton is { } found) found.Take(this);
        else Log.Warning($"{GetType().Name} on \"{Object.Path}\" finds no skeleton to move.", this);
    }

    protected internal override void OnDisabled() => skeleton.Live()?.Leave(this);
}
