/*
 * Hands the draw list its mesh with the object's matrix, and gives the mesh's box in the world, or
 * a box without size at the object when no mesh is live.
 */
namespace Diya;

/// <summary>Draws a mesh where its object is.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>
    /// Filled at the first request while the object is static; setting Mesh empties it, even with
    /// the same mesh.
    /// </summary>
    Bounds? still;

    public Mesh? Mesh
    {
        get;
        set => (field, still) = (value, null);
    }

    public override Bounds Bounds => Object.IsStatic ? still ??= Measure() : Measure();

    Bounds Measure() => Mesh.Live() is { } mesh ? mesh.Bounds.Transformed(Object.ToWorld) : new(Object.Position, Vector3.Zero);

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Mesh.Live() is { } mesh) list.Add(this, mesh, Object.ToWorld);
    }
}
