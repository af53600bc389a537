namespace Diya.Art;

/// <summary>
/// Shows a person as finely as the distance to the player's camera asks: the few nearest in full, others near by as one of a crowd, those far away as little more than a figure.
/// </summary>
public sealed class BodyDetail : Component
{
    /// <summary>How many are shown in full at once, and up to which distance; beyond the second one they are far.</summary>
    public static int InFull { get; set; } = 4;
    public static float FullWithin { get; set; } = 12;
    public static float FarFrom { get; set; } = 20;

    static readonly List<BodyDetail> all = [];
    static double next;

    public SceneObject[] Near = [];
    public SceneObject? Crowd, Far;

    /// <summary>Keeps one form whatever the distance: for stages and portraits.</summary>
    public Detail? Fixed;

    Detail? shown;
    float distance;

    protected override void OnEnabled()
    {
        all.Add(this);
        Show(Fixed ?? Detail.Near);
        next = 0;
    }

    protected override void OnDisabled() => all.Remove(this);

    void Show(Detail detail)
    {
        if (shown == detail) return;
        shown = detail;
        foreach (var piece in Near) piece.Get<SkinRenderer>()!.ForcedOff = detail != Detail.Near;
        if (Crowd?.Get<SkinRenderer>() is { } crowd) crowd.ForcedOff = detail != Detail.Crowd;
        if (Far?.Get<SkinRenderer>() is { } far) far.ForcedOff = detail != Detail.Far;
        if (Get<Skeleton>() is { } skeleton) skeleton.EveryFrames = detail switch { Detail.Near => 1, Detail.Crowd => 2, _ => 4 };
    }

    static void Sort()
    {
        if (all.Count == 0 || Clock.UnscaledTime < next) return;
        next = Clock.UnscaledTime + 0.25;
        if (Camera.Main is not { } camera) return;
        var eye = camera.Object.Position;
        foreach (var body in all) body.distance = (body.Object.Position - eye).Length;
        all.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        for (var i = 0; i < all.Count; i++)
        {
            var body = all[i];
            // A little slack keeps a body on the border from flickering.
            var slack = body.shown == Detail.Far ? -1 : 1;
            body.Show(body.Fixed ?? (i < InFull && body.distance < FullWithin ? Detail.Near : body.distance < FarFrom + slack ? Detail.Crowd : Detail.Far));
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
