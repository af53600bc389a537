namespace Diya;

/// <summary>Draws a mesh where its object is.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh.Live() is { } mesh ? mesh.Bounds.Transformed(Object.ToWorld) : new(Object.Position, Vector3.Zero);

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Mesh.Live() is { } mesh) list.Add(this, mesh, Object.ToWorld);
    }
}
