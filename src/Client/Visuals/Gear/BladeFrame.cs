namespace Qel;

/// <summary>How a weapon lies in its own mesh, as far as the box around it tells. The grip is the end that is nearer to the origin.</summary>
/// <param name="Axis">From the grip to the tip, along the longest side.</param>
/// <param name="Thin">Along the shortest side.</param>
/// <param name="Grip">Where the weapon begins on its axis.</param>
/// <param name="Width">The larger of the sides across.</param>
public readonly record struct BladeFrame(Vector3 Axis, Vector3 Thin, Vector3 Centre, float Grip, float Length, float Width)
{
    const float Shortest = 0.00001f;

    public bool HasLength => Length >= Shortest;

    /// <summary>Turns X onto the axis and Y onto the thin side.</summary>
    public Quaternion Rotation => Quaternion.Look(Vector3.Cross(Axis, Thin), Thin);

    public static BladeFrame Of(Bounds bounds)
    {
        var size = bounds.Size;
        var (along, first, second) = size.X >= size.Y && size.X >= size.Z ? (Vector3.Right, Vector3.Up, Vector3.Forward)
            : size.Y >= size.Z ? (Vector3.Up, Vector3.Right, Vector3.Forward)
            : (Vector3.Forward, Vector3.Right, Vector3.Up);
        var (thin, wide) = Vector3.Dot(size, first) <= Vector3.Dot(size, second) ? (first, second) : (second, first);
        var (min, max) = (Vector3.Dot(bounds.Min, along), Vector3.Dot(bounds.Max, along));
        var (axis, grip) = MathF.Abs(min) <= MathF.Abs(max) ? (along, min) : (Vector3.Zero - along, -max);
        return new(axis, thin, bounds.Centre, grip, Vector3.Dot(size, along), Vector3.Dot(size, wide));
    }

    /// <summary>0 at the grip, 1 at the tip.</summary>
    public float ShareOf(Vector3 point) => Maths.Clamp01((Vector3.Dot(Axis, point) - Grip) / MathF.Max(Length, Shortest));

    /// <summary>The point of the middle line that lies so far from the grip to the tip.</summary>
    public Vector3 At(float share) => Centre + Axis * ((share - 0.5f) * Length);
}
