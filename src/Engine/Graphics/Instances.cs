namespace Diya;

/// <summary>Draws one mesh in many places at once, for a single frame: grass, stones, sparks.</summary>
public static class Instances
{
    record struct Batch(Mesh Mesh, int Part, Material Material, int First, int Count, PropertyBlock? Overrides, int Layer, Camera? Only);

    static readonly ShaderProperty colours = "_InstColor";
    static readonly List<Batch> batches = [];
    static Matrix[] places = new Matrix[1024];
    static int placed;

    /// <summary>
    /// Draws the mesh in this frame for every camera that sees the layer, or for one alone. Each instance takes its colour from the overrides' "_InstColor", when there is one.
    /// </summary>
    public static void Draw(Mesh mesh, Material material, ReadOnlySpan<Matrix> at, int part = 0, PropertyBlock? overrides = null, int layer = 0, Camera? only = null)
    {
        if (at.Length == 0 || !Gpu.IsReady) return;
        if (placed + at.Length > places.Length) Array.Resize(ref places, Math.Max(places.Length * 2, placed + at.Length));
        at.CopyTo(places.AsSpan(placed));
        batches.Add(new(mesh, part, material, placed, at.Length, overrides, layer, only));
        placed += at.Length;
    }

    internal static void Collect(DrawList list, Camera camera)
    {
        foreach (var batch in batches)
        {
            if (batch.Only is { } only ? only != camera : !Layers.Contains(camera.Mask, batch.Layer)) continue;
            if (batch.Mesh.Destroyed || batch.Material.Destroyed) continue;
            Vector4[]? tints = null;
            batch.Overrides?.TryGet(colours.Id, out tints);
            list.Add(batch.Mesh, batch.Part, batch.Material, places.AsSpan(batch.First, batch.Count), tints, batch.Overrides, batch.Layer);
        }
    }

    internal static void Clear()
    {
        batches.Clear();
        placed = 0;
    }
}
