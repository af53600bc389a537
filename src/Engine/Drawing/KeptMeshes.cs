using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

/// <summary>
/// Finished meshes that can be drawn again and again. They go to the drawing library directly: its own wrapper takes whole arrays only,
/// and would leave an object behind for each of the hundreds of meshes that glows make in a second.
/// </summary>
sealed class KeptMeshes
{
    const string Skia = "libSkiaSharp";

    readonly List<(nint Vertices, Texture? Texture)> meshes = [];

    ~KeptMeshes() => Clear();

    public void Add(int corners, SKPoint[] places, SKPoint[] inTexture, SKColor[] colours, int indices, ushort[] order, Texture? texture)
    {
        var mapping = texture is null ? null : inTexture;
        meshes.Add((sk_vertices_make_copy(SKVertexMode.Triangles, corners, places, mapping, colours, indices, order), texture));
    }

    public void Draw(SKCanvas canvas, float opacity = 1)
    {
        foreach (var (vertices, texture) in meshes)
        {
            if (texture is { Destroyed: true }) continue;
            var paint = Paints.FillWith(Colour.White, opacity);
            paint.Shader = texture?.Shader;
            sk_canvas_draw_vertices(canvas.Handle, vertices, SKBlendMode.Modulate, paint.Handle);
            paint.Shader = null;
        }
    }

    public void Clear()
    {
        foreach (var (vertices, _) in meshes) sk_vertices_unref(vertices);
        meshes.Clear();
    }

    [DllImport(Skia)]
    static extern nint sk_vertices_make_copy(
        SKVertexMode mode, int corners, SKPoint[] places, SKPoint[]? inTexture, SKColor[] colours, int indices, ushort[] order);

    [DllImport(Skia)] static extern void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode blend, nint paint);
    [DllImport(Skia)] static extern void sk_vertices_unref(nint vertices);
}
