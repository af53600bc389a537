namespace Selvane;

/// <summary>Logs what lies below the pointer whenever that is something else.</summary>
public sealed class UIRaycastManager : Component
{
    /// <summary>Layers that the ray goes through, as a mask.</summary>
    public int ignoreLayer;

    (SceneObject? Hit, bool IsOverUi) last;

    protected override void OnFrame()
    {
        if (Camera.Main is not { } eye) return;
        var thing = Physics.Ray(eye.ScreenRay(Input.Pointer), out var hit, layers: ~ignoreLayer) ? hit.Collider.Object : null;
        var now = (thing, IsOverUi: Router.Pick(Input.Pointer) is not null);
        if (now == last) return;
        last = now;
        if (thing is not null) Log.Info($"Hit object: {thing.Name}", this);
        if (now.IsOverUi) Log.Info("Pointer is over UI", this);
    }
}
