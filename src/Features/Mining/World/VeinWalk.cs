using Selvane;
using static Qel.QelMineNet;
using static Qel.QelMineWorld;

namespace Qel;

/// <summary>Auto-mining's way to the side of a vein.</summary>
sealed class VeinWalk
{
    const float AutoWalkTimeout = 25, SettleSeconds = 0.25f, SquaredStep = 0.0009f;
    const float AutoStand = 1.1f, AutoStandPerScale = 0.45f, AutoArrive = 0.4f, GatherStand = 0.9f, ShakeStand = 1.2f;

    double autoWalkStart = -1, movedAt;
    Vector3 lastPos;

    static double Now => Clock.UnscaledTime;

    public bool AutoWalking => autoWalkStart > 0;
    public bool IsTooLong => Now - autoWalkStart > AutoWalkTimeout;
    /// <summary>Whether the walk has ended without a word.</summary>
    public bool IsStalled => AutoWalking && Now - autoWalkStart > 1 && Journeys.Follower is not { IsTravelling: true } && Settled;
    /// <summary>The player stands still.</summary>
    public bool Settled => Now - movedAt >= SettleSeconds;

    public static float StandOffOf(NodeDef? d) => d switch
    {
        null => AutoStand,
        { IsHerb: true } => GatherStand,
        { IsTree: true } => ShakeStand * MathF.Max(d.scale, 0.6f) * MathF.Sqrt(TreeScaleMul),
        _ => AutoStand + AutoStandPerScale * MathF.Max(d.scale, 0.5f),
    };

    public static bool IsBeside(NodeDef vein, Vector3 pos) => (vein.pos - pos).Flat.Length <= StandOffOf(vein) + AutoArrive;

    /// <summary>Why nobody can be led anywhere; null when it can be done.</summary>
    public static string? WhyNot() =>
        !QelTuning.PathOn ? "Auto-walking is switched off right now - work the node in reach."
        : Journeys.Follower is null ? $"{AutoName} cannot walk here - work the node in reach."
        : null;

    /// <summary>Asked in every frame, also while nobody is led.</summary>
    public void Watch(Vector3 pos)
    {
        if ((pos - lastPos).SquaredLength > SquaredStep) movedAt = Now;
        lastPos = pos;
    }

    public void WalkBeside(NodeDef vein, Vector3 pos, Leadership? lead)
    {
        var side = (pos - vein.pos).Flat;
        // Before the journey starts, since the follower may say at once that there is no route.
        autoWalkStart = Now;
        Journeys.Follower!.TravelTo(vein.pos + (side.SquaredLength > 0.01f ? side.Normalised : Vector3.Forward) * StandOffOf(vein), standoff: 0, lead);
    }

    /// <summary>The player does something else on the way, and that time does not count.</summary>
    public void Pause()
    {
        if (AutoWalking) autoWalkStart = Now;
    }

    public void StopWalk()
    {
        if (!AutoWalking) return;
        autoWalkStart = -1;
        if (Journeys.Follower is { IsTravelling: true } follower) follower.Cancel();
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.AutoPathCancel();
    }
}
