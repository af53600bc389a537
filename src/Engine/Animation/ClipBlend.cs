namespace Diya;

/// <summary>
/// Clips along one value, such as standing, walking and running along the speed: the two whose places lie around the value are mixed.
/// They keep step with each other, so that a left foot is never mixed with a right one.
/// </summary>
public sealed class ClipBlend : MixState
{
    sealed record Child(ClipState State, float Place, bool InStep);

    readonly List<Child> children = [];
    double step;

    /// <summary>Where between the clips the mix stands, as a speed does between walking and running.</summary>
    public float Value { get; set; }

    /// <summary>Whether a value beyond the last clip's place plays that clip faster.</summary>
    public bool SpeedsUpBeyond { get; set; }

    /// <summary>Adds a clip whose pose shows alone at a value. One that is not in step, such as standing, keeps a time of its own.</summary>
    public ClipState Add(Clip clip, float at, bool inStep = true)
    {
        var child = new Child(new(clip), at, inStep && clip.Loops);
        var after = children.FindIndex(other => other.Place > at);
        children.Insert(after < 0 ? children.Count : after, child);
        Weigh();
        return child.State;
    }

    public IEnumerable<ClipState> Clips => children.Select(child => child.State);

    /// <summary>The clip that shows most now.</summary>
    public Clip? Leading => Heaviest?.State.Clip;

    /// <summary>One common step, for the mix of now.</summary>
    public override float Length
    {
        get
        {
            Weigh();
            return StepLength() is > 0 and var length ? length : Heaviest?.State.Length ?? 1;
        }
    }

    public override float NormalTime
    {
        get => (float)step;
        set
        {
            step = value;
            foreach (var child in children) child.State.NormalTime = value;
            base.NormalTime = value;
        }
    }

    public override bool Loops => true;

    Child? Heaviest
    {
        get
        {
            Child? heaviest = null;
            foreach (var child in children)
                if (heaviest is null || child.State.Weight > heaviest.State.Weight) heaviest = child;
            return heaviest;
        }
    }

    void Weigh()
    {
        for (var i = 0; i < children.Count; i++)
        {
            var place = children[i].Place;
            var weight = 1f;
            if (Value < place && i > 0) weight = Maths.InverseLerp(children[i - 1].Place, place, Value);
            else if (Value > place && i + 1 < children.Count) weight = 1 - Maths.InverseLerp(place, children[i + 1].Place, Value);
            children[i].State.Weight = weight;
        }
    }

    /// <summary>
    /// How long a step of the mix takes. The longer a clip's stride, the more it counts: only so the feet stay where they touch the ground
    /// at every speed between two clips.
    /// </summary>
    float StepLength()
    {
        float time = 0, all = 0;
        foreach (var child in children)
        {
            if (!child.InStep || child.State.Weight <= 0) continue;
            var weight = child.State.Weight * (child.State.Clip.GroundSpeed > 0 ? child.State.Clip.GroundSpeed : 1);
            time += weight * child.State.Length / MathF.Max(0.01f, child.State.Speed);
            all += weight;
        }
        return all > 0 ? time / all : 0;
    }

    internal override Vector3 Advance(float seconds, List<ClipEvent>? passed)
    {
        Weigh();
        seconds *= Speed;
        if (SpeedsUpBeyond && children is [.., { Place: > 0 } last] && Value > last.Place) seconds *= Value / last.Place;
        time += seconds;
        var length = StepLength();
        if (length > 0) step += seconds / length;
        var first = Heaviest;
        var way = Vector3.Zero;
        foreach (var child in children)
        {
            // Only the clip that shows most speaks; two walking clips would otherwise set each foot down twice.
            var marks = child == first ? passed : null;
            var state = child.State;
            way += state.Weight * (child.InStep ? state.Go(step * state.Length, marks) : state.Advance(seconds, marks));
        }
        return way;
    }

    internal override void Mix(Pose into, Skeleton skeleton, float weight)
    {
        foreach (var child in children)
            if (child.State.Weight > 0) child.State.Mix(into, skeleton, weight * child.State.Weight);
    }

    internal override bool Shows(Clip clip) => children.Exists(child => child.State.Clip == clip && child.State.Weight > 0);

    internal override void AddClips(List<(Clip Clip, float Weight)> to, float weight)
    {
        foreach (var child in children)
            if (child.State.Weight > 0) child.State.AddClips(to, weight * child.State.Weight);
    }

    public override string ToString() => $"{string.Join("/", children.Select(child => child.State.Clip.Name))} at {Value:0.00}, weight {Weight:0.00}";
}
