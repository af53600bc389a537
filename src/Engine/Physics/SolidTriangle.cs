using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Diya;

/// <summary>
/// A triangle of a mesh collider, met from its front. Its edges belong to it: the library's own triangles let a ray that follows a shared
/// edge fall through.
/// </summary>
sealed class SolidTriangle(TriangleMesh mesh, int index) : TriangleShape(mesh, index)
{
    const float EdgeShare = 1e-5f;

    public JVector Front => JVector.Transform(Mesh.Indices[Index].Normal, RigidBody!.Orientation);

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float distance)
    {
        var corners = Mesh.Indices[Index];
        var a = Mesh.Vertices[corners.IndexA];
        return Meets(origin, direction, a, Mesh.Vertices[corners.IndexB] - a, Mesh.Vertices[corners.IndexC] - a, out normal, out distance);
    }

    /// <summary>Whether a ray meets the front of the triangle at a corner with these two sides.</summary>
    public static bool Meets(in JVector origin, in JVector direction, in JVector corner, in JVector u,
        in JVector v, out JVector normal, out float distance)
    {
        normal = JVector.Cross(u, v);
        distance = 0;
        var facing = -JVector.Dot(direction, normal);
        if (facing <= 1e-12f) return false;
        var from = origin - corner;
        var side = JVector.Cross(from, direction);
        float p = JVector.Dot(v, side) / facing, q = -JVector.Dot(u, side) / facing;
        distance = JVector.Dot(from, normal) / facing;
        normal = JVector.Normalize(normal);
        return distance >= 0 && p >= -EdgeShare && q >= -EdgeShare && p + q <= 1 + EdgeShare;
    }
}
