namespace Diya;

/// <summary>Draws one mesh in many places at once, for a single frame: grass, stones, sparks.</summary>
public static class Instances
{
    record struct Batch(Mesh Mesh, int Part, Material Material, int First, int Count, PropertyBlock? Overrides, int Layer, Camera? Only, bool IsShadow);

    static readonly ShaderProperty colours = "_InstColor";
    static readonly List<Batch> batches = [];
    static Matrix[] places = new Matrix[1024];
    static Matrix[] chosen = [];
    static int placed;

    /// <summary>
    /// Draws the mesh in this frame for every camera that sees the layer, or for one alone. Each instance takes its colour from the
    /// overrides' "_InstColor", when there is one.
    /// </summary>
    /// <param name="shadowAlone">Nobody sees the things themselves.</param>
    public static void Draw(Mesh mesh, Material material, ReadOnlySpan<Matrix> at, int part = 0, PropertyBlock? overrides = null,
        int layer = 0, Camera? only = null, bool shadowAlone = false)
    {
        if (at.Length == 0 || !Gpu.IsReady) return;
        if (placed + at.Length > places.Length) Array.Resize(ref places, Math.Max(places.Length * 2, placed + at.Length));
        at.CopyTo(places.AsSpan(placed));
        batches.Add(new(mesh, part, material, placed, at.Length, overrides, layer, only, shadowAlone));
        placed += at.Length;
    }

    /// <param name="into">A light's view: only those that reach into it. For a camera null: all, as whoever draws them has looked at the cameras already.</param>
    internal static void Collect(DrawList list, Camera camera, Frustum? into = null, float leastSize = 0)
    {
        foreach (var batch in batches)
        {
            if (batch.Only is { } only ? only != camera : !Layers.Contains(camera.Mask, batch.Layer)) continue;
            if (batch.IsShadow && into is null) continue;
            if (batch.Mesh.Destroyed || batch.Material.Destroyed) continue;
            Vector4[]? tints = null;
            batch.Overrides?.TryGet(colours.Id, out tints);
            var at = places.AsSpan(batch.First, batch.Count);
            if (into is { } frustum)
            {
                var count = Choose(frustum, leastSize, batch.Mesh.Bounds, at);
                at = chosen.AsSpan(0, count);
            }
            list.Add(batch.Mesh, batch.Part, batch.Material, at, tints, batch.Overrides, batch.Layer);
        }
    }

    static int Choose(in Frustum frustum, float leastSize, in Bounds mesh, ReadOnlySpan<Matrix> at)
    {
        if (chosen.Length < at.Length) chosen = new Matrix[at.Length * 2];
        var count = 0;
        foreach (ref readonly var place in at)
            if (mesh.Transformed(place) is var box && box.Extents.SquaredLength >= leastSize * leastSize && frustum.Meets(box))
                chosen[count++] = place;
        return count;
    }

    internal static void Clear()
    {
        batches.Clear();
        placed = 0;
    }
}
