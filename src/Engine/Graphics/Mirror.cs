namespace Diya;

/// <summary>A camera's view below a level sheet of water, as though the world were mirrored there.</summary>
readonly struct Mirror(float height)
{
    readonly float height = height;

    public Vector3 Point(Vector3 point) => new(point.X, 2 * height - point.Y, point.Z);
    public static Vector3 Direction(Vector3 way) => new(way.X, -way.Y, way.Z);

    /// <summary>Mirrors the world before a view takes it in.</summary>
    public Matrix Matrix => new(new(1, 0, 0, 0), new(0, -1, 0, 0), new(0, 0, 1, 0), new(0, 2 * height, 0, 1));

    /// <summary>Lets a projection begin at the water, so that what lies below it does not show.</summary>
    public Matrix CutAt(in Matrix projection, in Matrix mirroredView)
    {
        // The plane in the camera's space, with what is kept on its positive side.
        var point = mirroredView.Point(new(0, height - 0.05f, 0));
        var normal = mirroredView.Direction(Vector3.Up);
        Vector4 plane = normal;
        plane.W = -Vector3.Dot(normal, point);
        var rows = projection.Transposed;
        var corner = projection.Inverse * new Vector4(MathF.Sign(plane.X), MathF.Sign(plane.Y), 1, 1);
        rows.Z = plane * (2 * Vector4.Dot(rows.W, corner) / Vector4.Dot(plane, corner)) - rows.W;
        return rows.Transposed;
    }
}
