using Jitter2.Collision.Shapes;

namespace Diya;

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set { field = value; Rebuild(); } } = Vector3.One;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        var size = Vector3.Scale(Size, scale);
        return [new BoxShape(Thick(size.X), Thick(size.Y), Thick(size.Z))];
    }

    // The library wants some thickness.
    static float Thick(float size) => MathF.Max(MathF.Abs(size), 0.001f);
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set { field = value; Rebuild(); } } = 0.5f;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) =>
        [new SphereShape(MathF.Max(0.001f, Radius * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)))))];
}

/// <summary>A cylinder with round ends along the object's own height.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set { field = value; Rebuild(); } } = 0.5f;
    /// <summary>With both ends.</summary>
    public float Height { get; set { field = value; Rebuild(); } } = 2;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) => [Capsule(Radius, Height, scale)];

    internal static CapsuleShape Capsule(float radius, float height, Vector3 scale)
    {
        radius = MathF.Max(0.001f, radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z)));
        return new(radius, MathF.Max(0.001f, height * MathF.Abs(scale.Y) - 2 * radius));
    }
}

/// <summary>
/// The triangles of a mesh, met from their front, or with <see cref="IsConvex"/> the solid body around its points. Only a convex one can be
/// thrown about.
/// </summary>
public sealed class MeshCollider : Collider
{
    Vector3[] points = [];
    int[] triangles = [];

    public bool IsConvex { get; set { field = value; Rebuild(); } }

    /// <summary>Points and, unless the shape is convex, three point numbers for each triangle, clockwise seen from its front.</summary>
    public void Set(Vector3[] points, int[] triangles)
    {
        this.points = points;
        this.triangles = triangles;
        Rebuild();
    }

    public void Set(Mesh mesh) => Set(mesh.Positions, mesh.Triangles);

    protected internal override void OnCopied(Component original)
    {
        var from = (MeshCollider)original;
        Set(from.points, from.triangles);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        if (points.Length < 3) return [];
        var scaled = points.Select(point => Vector3.Scale(point, scale).ToPhysics()).ToArray();
        if (IsConvex) return [new PointCloudShape(scaled.AsSpan())];
        // A mirrored mesh shows its back; turn the triangles round.
        // Mirrored, its triangles would turn their backs to the outside.
        var corners = scale.X * scale.Y * scale.Z < 0 ? [.. triangles.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] })] : triangles;
        var mesh = new TriangleMesh(scaled.AsSpan(), corners.AsSpan(), true);
        var shapes = new RigidBodyShape[mesh.Indices.Length];
        for (var i = 0; i < shapes.Length; i++) shapes[i] = new SolidTriangle(mesh, i);
        return shapes;
    }
}
