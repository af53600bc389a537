namespace Diya;

/// <summary>From where and how a picture is taken: a camera's own view, or the one that water mirrors.</summary>
readonly struct Viewpoint
{
    public readonly Matrix ViewProjection;
    public readonly Vector3 Eye, Right, Up, Forward;
    public readonly float Near;
    public readonly bool IsMirrored;
    public readonly Air? Air;

    public Viewpoint(Camera camera)
    {
        var place = camera.Object;
        ViewProjection = camera.Projection * camera.View;
        (Eye, Right, Up, Forward, Near, Air) = (place.Position, place.Right, place.Up, place.Forward, camera.Near, camera.Air);
    }

    public Viewpoint(Camera camera, Mirror mirror) : this(camera)
    {
        var view = camera.View * mirror.Matrix;
        ViewProjection = mirror.CutAt(camera.Projection, view) * view;
        (Eye, Right, Up, Forward) = (mirror.Point(Eye), Mirror.Direction(Right), Mirror.Direction(Up), Mirror.Direction(Forward));
        IsMirrored = true;
    }
}
