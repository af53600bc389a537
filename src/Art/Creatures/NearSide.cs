namespace Diya.Art;

/// <summary>Keeps a socket on the side of a bulky body that the camera sees. What shows in its middle would be swallowed by it.</summary>
public sealed class NearSide : Component
{
    /// <summary>The socket's distance from the body's upright axis, in the body's units.</summary>
    public float Reach;

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera || Object.Parent is not { } body) return;
        var outwards = body.LocalPoint(camera.Object.Position).Flat.Normalised * Reach;
        Object.LocalPosition = outwards with { Y = Object.LocalPosition.Y };
    }
}
