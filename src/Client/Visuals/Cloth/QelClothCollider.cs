namespace Qel;

/// <summary>A ball or a capsule that cloth stays out of. Its measures are in the space of its object.</summary>
public sealed class QelClothCollider : Component
{
    public enum Shape { Sphere, Capsule }

    /// <summary>The collider as it stands in the world. A ball's ends are one point.</summary>
    public readonly record struct Segment(Vector3 A, Vector3 B, float Radius)
    {
        public Vector3 NearestTo(Vector3 point)
        {
            var way = B - A;
            return way.SquaredLength > 1e-12f ? A + way * Maths.Clamp01(Vector3.Dot(point - A, way) / way.SquaredLength) : A;
        }
    }

    public Shape shape = Shape.Capsule;
    public float radius = 0.08f, length = 0.3f;
    public Vector3 offset, direction = Vector3.Down;

    public Segment GetSegment()
    {
        var end = shape == Shape.Capsule ? offset + direction.Normalised * length : offset;
        return new(Object.WorldPoint(offset), Object.WorldPoint(end), MathF.Abs(Object.Scale.X) * radius);
    }
}
