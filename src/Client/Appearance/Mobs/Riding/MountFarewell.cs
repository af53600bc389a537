using Selvane;

namespace Qel;

/// <summary>Lets a mount that was dismissed melt away under its rider, who sinks to the ground with the saddle.</summary>
public sealed class MountFarewell : Component
{
    const float Seconds = 0.3f;

    public SelvaneMount mount = null!;
    public SceneObject model = null!;

    (Vector3 Place, Quaternion Turn)? seat;
    float gone;

    protected override void OnLateFrame()
    {
        if (mount is not { IsLeaving: true, mountSocket: { } saddle }) return;
        // It would lift the saddle back in every frame.
        Get<VATMountDriver>()?.Enabled = false;
        var (place, turn) = seat ??= (saddle.LocalPosition, saddle.LocalRotation);
        gone += Clock.Step / Seconds;
        var left = Maths.SmoothStep(1, 0, gone);
        saddle.SetLocalPlace(place * left, Quaternion.Slerp(Quaternion.Identity, turn, left));
        model.Active = left > 0;
        if (model.Active) model.LocalScale = Vector3.One * left;
    }
}
