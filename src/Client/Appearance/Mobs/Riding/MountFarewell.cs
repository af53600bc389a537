using Selvane;

namespace Qel;

/// <summary>Lets a mount that was dismissed melt away under its rider, who sinks to the ground with the saddle.</summary>
public sealed class MountFarewell : Component
{
    const float Seconds = 0.3f;

    public SelvaneMount mount = null!;
    public SceneObject model = null!;

    Vector3 seat;
    float gone;

    protected override void OnLateFrame()
    {
        if (mount.mountSocket is not { } saddle) return;
        if (!mount.IsLeaving)
        {
            seat = saddle.LocalPosition;
            return;
        }
        gone += Clock.Step / Seconds;
        var left = Maths.SmoothStep(1, 0, gone);
        saddle.LocalPosition = seat * left;
        model.Active = left > 0;
        if (model.Active) model.LocalScale = Vector3.One * left;
    }
}
