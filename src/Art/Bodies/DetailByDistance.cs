namespace Diya.Art;

/// <summary>
/// Shows bodies as finely as their distance to the player's camera asks: the few nearest in full, others near by as one of a crowd, those far away as little more than a figure.
/// Those on a stage are shown more finely still.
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

    protected Detail? Shown { get; private set; }
    float distance;

    protected abstract void Show(Detail detail);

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
        if (Shown == detail) return;
        Shown = detail;
        Show(detail);
    }

    static void Sort()
    {
        if (all.Count == 0 || Clock.UnscaledTime < next || Camera.Main is not { } camera) return;
        next = Clock.UnscaledTime + 0.25;
        var eye = camera.Object.Position;
        foreach (var body in all)
            body.distance = Stage.IsOn(body.Object, camera) ? float.PositiveInfinity : (body.Object.Position - eye).Length / (body.Bulk * MathF.Max(0.1f, Quality.DetailBias));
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

    [OnLoad(LoadPhase.Reset)]
    static void Reset()
    {
        all.Clear();
        next = 0;
        Engine.Each(FrameMoment.Animation, Sort);
    }
}

/// <summary>For people: their pieces near by, one mesh for all of them farther away, and bones that move less often.</summary>
public sealed class BodyDetail : DetailByDistance
{
    public SceneObject[] Near = [];
    public SceneObject? Crowd, Far;

    readonly List<(SkinRenderer Skin, Mesh Near, Mesh Finer)> refined = [];

    // Garments are put on and off by their objects' switches, so the pieces have only the renderer's second one left. Stages clear that on everything, which must not bring the other forms back.
    protected override void Show(Detail detail)
    {
        foreach (var piece in Near)
            if (piece.Live()?.Get<SkinRenderer>() is { } skin) skin.ForcedOff = detail is Detail.Crowd or Detail.Far;
        if (detail == Detail.Close) StartRoutine(Refine());
        else Coarsen();
        Crowd.Live()?.Active = detail == Detail.Crowd;
        Far.Live()?.Active = detail == Detail.Far;
        if (Get<Skeleton>() is { } skeleton) skeleton.EveryFrames = detail == Detail.Far ? 2 : 1;
        if (Get<Footing>() is { } footing) footing.Enabled = detail is Detail.Near or Detail.Close;
    }

    IEnumerator<Wait?> Refine()
    {
        // All are modelled at once, beside the frame, and put on as they come.
        foreach (var piece in Near)
            if (piece.Live()?.Get<SkinRenderer>()?.Mesh is { } mesh) _ = People.Closer(mesh);
        foreach (var piece in Near)
        {
            if (piece.Live()?.Get<SkinRenderer>() is not { Mesh: { } near } skin) continue;
            var finer = People.Closer(near);
            while (!finer.IsCompleted) yield return null;
            // Meanwhile it may have moved away, or changed its clothes.
            if (Shown != Detail.Close) yield break;
            if (skin.Mesh != near || finer.Result == near) continue;
            skin.Mesh = finer.Result;
            refined.Add((skin, near, finer.Result));
        }
    }

    void Coarsen()
    {
        foreach (var (skin, near, finer) in refined)
            if (skin.Live() is { } worn && worn.Mesh == finer) worn.Mesh = near;
        refined.Clear();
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
