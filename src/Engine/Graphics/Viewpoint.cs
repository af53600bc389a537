namespace Diya;

/// <summary>From where and how a picture is taken: a camera's own view, or the one that water mirrors.</summary>
readonly struct Viewpoint
{
    public readonly Matrix ViewProjection;
    public readonly Vector3 Eye, Right, Up, Forward;
    public readonly float Near;
    public readonly bool IsMirrored;
    public readonly Air? Air;
    /// <summary>For shaders: how depth becomes metres, and how wide the view opens.</summary>
    public readonly Vector4 Lens, Opening;

    public Viewpoint(Camera camera)
    {
        var place = camera.Object;
        ViewProjection = camera.Projection * camera.View;
        Eye = place.Position;
        Right = place.Right;
        Up = place.Up;
        Forward = place.Forward;
        Near = camera.Near;
        Air = camera.Air;
        Lens = new(2 * camera.Near * camera.Far, camera.Near + camera.Far, camera.Far - camera.Near, 0);
        var high = MathF.Tan(camera.FieldOfView * Maths.Radians / 2);
        Opening = new(high * camera.Aspect, high, camera.IsFinished && PictureFinish.Mirrors > 0 ? 1 : 0, 0);
    }

    /// <summary>The view of a light.</summary>
    public Viewpoint(in Matrix viewProjection, Vector3 eye, Vector3 right, Vector3 up, Vector3 forward)
    {
        ViewProjection = viewProjection;
        Eye = eye;
        Right = right;
        Up = up;
        Forward = forward;
    }

    public Viewpoint(Camera camera, Mirror mirror) : this(camera)
    {
        var view = camera.View * mirror.Matrix;
        ViewProjection = mirror.CutAt(camera.Projection, view) * view;
        Eye = mirror.Point(Eye);
        Right = Mirror.Direction(Right);
        Up = Mirror.Direction(Up);
        Forward = Mirror.Direction(Forward);
        IsMirrored = true;
    }
}
