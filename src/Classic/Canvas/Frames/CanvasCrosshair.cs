namespace Selvane;

/// <summary>Marks the middle of the screen while the player aims with it.</summary>
public sealed class CanvasCrosshair : Component
{
    // Its own object is hidden, so it cannot stop listening with that.
    protected override void OnCreated()
    {
        SelvaneEventSystem.RegisterEvent("CROSSHAIR", OnEvent);
        Object.Active = false;
    }

    protected override void OnDestroyed() => SelvaneEventSystem.UnregisterEvent("CROSSHAIR", OnEvent);

    void OnEvent(SelvaneEventData aim) => Object.Active = aim.eventArgs is ["Show", ..];
}
