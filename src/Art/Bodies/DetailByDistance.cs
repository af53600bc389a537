namespace Diya.Art;

/// <summary>
/// Shows bodies as finely as their distance to the player's camera asks: the few nearest in full, others near by as one of a crowd, those
/// far away as little more than a figure. Those on a stage are shown more finely still.
/// </summary>
public abstract class DetailByDistance : Component
{
    /// <summary>How many are shown in full at once, and up to which distance; beyond the second one they are far.</summary>
    public static int InFull { get; set; } = 6;
    public static float FullWithin { get; set; } = 12;
    public static float FarFrom { get; set; } = 20;
    /// <summary>With a graphics processor, two people so near are shown as finely as those on a stage.</summary>
    public static float CloseWithin { get; set; } = 5;

    static readonly List<DetailByDistance> all = [];
    static double next;

    /// <summary>Keeps one form whatever the distance: for stages and portraits.</summary>
    public Detail? Fixed;

    /// <summary>Against a person: who is twice as large counts as half as far away.</summary>
    public float Bulk = 1;

    /// <summary>Null until it is switched on.</summary>
    public Detail? Shown { get; private set; }

    float distance;

    protected abstract void Show(Detail detail);

    /// <summary>Whether what is shown no longer fits the body; asked a few times a second.</summary>
    protected virtual bool HasChanged() => false;

    /// <summary>Looks at the body again before it is drawn the next time.</summary>
    public void Refit() => next = 0;

    protected override void OnEnabled()
    {
        all.Add(this);
        Shown = null;
        Turn(Fixed ?? Detail.Near);
        next = 0;
    }

    protected override void OnDisabled() => all.Remove(this);

    void Turn(Detail detail)
    {
        if (Shown == detail && !HasChanged()) return;
        Shown = detail;
        Show(detail);
    }

    static void Sort()
    {
        if (all.Count == 0 || Clock.UnscaledTime < next || Camera.Main is not { } camera) return;
        next = Clock.UnscaledTime + 0.25;
        var eye = camera.Object.Position;
        foreach (var body in all)
            body.distance = Stage.IsOn(body.Object, camera)
                ? float.PositiveInfinity
                : (body.Object.Position - eye).Length / (body.Bulk * MathF.Max(0.1f, Quality.DetailBias));
        all.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        for (var i = 0; i < all.Count; i++) all[i].Turn(all[i].Fixed ?? all[i].Fitting(i));
    }

    /// <summary>The form for somebody whom so many stand in front of.</summary>
    Detail Fitting(int rank)
    {
        if (float.IsPositiveInfinity(distance)) return Detail.Close;
        if (rank < 2 && distance < CloseWithin && !Quality.IsSoftware) return Detail.Close;
        if (rank < InFull && distance < FullWithin) return Detail.Near;
        // A little slack keeps a body on the border from flickering.
        return distance < FarFrom + (Shown == Detail.Far ? -1 : 1) ? Detail.Crowd : Detail.Far;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        all.Clear();
        next = 0;
        Engine.Each(FrameStep.Detail, Sort);
    }
}

/// <summary>For creatures whose movement is baked: the same frames on fewer triangles.</summary>
public sealed class CreatureDetail : DetailByDistance
{
    /// <summary>One mesh for each detail.</summary>
    public Mesh[] Forms = [];

    protected override void Show(Detail detail)
    {
        if (detail == Detail.Close) detail = Detail.Near;
        if (Get<MeshRenderer>() is { } renderer && (int)detail < Forms.Length) renderer.Mesh = Forms[(int)detail];
    }
}
