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

    static readonly List<DetailByDistance> all = [];
    static double next;

    /// <summary>Keeps one form whatever the distance: for stages and portraits.</summary>
    public Detail? Fixed;

    /// <summary>Against a person: who is twice as large counts as half as far away.</summary>
    public float Bulk = 1;

    Detail? shown;
    float distance;

    protected abstract void Show(Detail detail);

    protected override void OnEnabled()
    {
        all.Add(this);
        shown = null;
        Turn(Fixed ?? Detail.Near);
        next = 0;
    }

    protected override void OnDisabled() => all.Remove(this);

    void Turn(Detail detail)
    {
        if (shown == detail) return;
        shown = detail;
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
        for (var i = 0; i < all.Count; i++)
        {
            var body = all[i];
            if (float.IsPositiveInfinity(body.distance))
            {
                body.Turn(body.Fixed ?? Detail.Close);
                continue;
            }
            // A little slack keeps a body on the border from flickering.
            var slack = body.shown == Detail.Far ? -1 : 1;
            body.Turn(body.Fixed ?? (i < InFull && body.distance < FullWithin ? Detail.Near : body.distance < FarFrom + slack ? Detail.Crowd : Detail.Far));
        }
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

    // Garments are put on and off by their objects' switches, so the pieces have only the renderer's second one left. Stages clear that on everything, which must not bring the other forms back.
    protected override void Show(Detail detail)
    {
        foreach (var piece in Near)
        {
            if (piece.Live()?.Get<SkinRenderer>() is not { } skin) continue;
            skin.ForcedOff = detail is Detail.Crowd or Detail.Far;
            if (detail == Detail.Near) skin.Mesh = People.Seen(skin.Mesh, detail);
        }
        if (detail == Detail.Close) StartRoutine(Refine());
        Crowd.Live()?.Active = detail == Detail.Crowd;
        Far.Live()?.Active = detail == Detail.Far;
        if (Get<Skeleton>() is { } skeleton) skeleton.EveryFrames = detail == Detail.Far ? 2 : 1;
        if (Get<Footing>() is { } footing) footing.Enabled = detail == Detail.Near;
    }

    /// <summary>A piece in each frame: the first time they have to be modelled, and nobody shall notice that.</summary>
    IEnumerator<Wait?> Refine()
    {
        foreach (var piece in Near)
        {
            if (piece.Live()?.Get<SkinRenderer>() is not { } skin) continue;
            var finer = People.Seen(skin.Mesh, Detail.Close);
            if (finer == skin.Mesh) continue;
            skin.Mesh = finer;
            yield return null;
        }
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
