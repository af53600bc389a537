using Qel;

namespace Selvane;

/// <summary>The player's arrow on a minimap. Where the map turns with the view, it points up.</summary>
public sealed class PlayerMinimapIndicator : Component
{
    public bool checkMinimapRotation = true;

    MinimapCamera? minimapCamera;

    protected override void OnStarted() => minimapCamera = checkMinimapRotation ? Scenes.FindComponent<MinimapCamera>() : null;

    protected override void OnLateFrame()
    {
        if (QelSafeClient.Player?.SceneObject.Live() is not { } player) return;
        if (minimapCamera.Live() is { rotateWithCamera: true }) Object.LocalRotation = Quaternion.Identity;
        else Object.Rotation = Quaternion.About(Vector3.Forward, -player.Angles.Y);
    }
}
