/*
 * Paints a canvas into a render target and draws that as a textured quad as large as the canvas's
 * box. Paint has to run first, since Collect adds nothing while there is no picture. Both share
 * the picture that Provide makes and Release frees, together with its surface.
 */
using SkiaSharp;

namespace Diya;

/// <summary>Shows a canvas in the world: a picture of its box, painted anew only when something on it has changed.</summary>
sealed class CanvasInWorld : Renderer
{
    const float PixelsPerUnit = 2, LongestSide = 1024;

    static readonly ShaderProperty mainTexture = "_MainTex";
    static Material? plain;

    readonly MeshWriter writer = new();
    RenderTarget? picture;
    PaintSurface? surface;
    int generation;

    Rect Area => Object.Box!.Area;

    public override Bounds Bounds => new Bounds(Area.Centre, new(Area.Width, Area.Height, 0.01f)).Transformed(Object.ToWorld);

    /// <summary>Called before the cameras draw.</summary>
    public void Paint(Canvas canvas)
    {
        var area = canvas.Box.Rect;
        if (area.IsEmpty || !IsActive) return;
        // The longer side is held to 1024 pixels: a box of 800 by 300 gets the scale 1.28, not 2,
        // and a picture of 1024 by 384.
        var scale = MathF.Min(PixelsPerUnit, LongestSide / MathF.Max(area.Width, area.Height));
        var isNew = Provide((int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale));
        var all = new Rect(0, 0, picture!.Width, picture.Height);
        // Turns Y over: the box's Bottom edge lands on pixel row 0, and Y on the last.
        var toPixels = new Affine(scale, 0, 0, -scale, -area.X * scale, area.Bottom * scale);
        // Survey stands first so that it runs for a new picture too, which is blank and gets
        // painted even if nothing changed.
        if (!canvas.Drawing.Survey(canvas, toPixels, all, null) && !isNew) return;

        var onto = surface!.Begin(all);
        onto.Clear(SKColors.Transparent);
        canvas.Drawing.Paint(onto, all);
        surface.Finish();
        picture.MarkDrawn();
    }

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (picture is null || Get<Canvas>() is not { Enabled: true }) return;
        var area = Area;
        writer.Begin();
        writer.Quad(new(area.X, area.Y), new(area.X, area.Bottom), new(area.Right, area.Bottom), new(area.Right, area.Y),
            new(0, 0, 1, 1), Colour.White, Colour.White);
        Overrides.Set(mainTexture, picture);
        list.Add(this, writer.End(), Object.ToWorld);
    }

    protected internal override void OnCreated() => Material ??= plain.Live() ?? (plain = new("Label"));

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        Release();
    }

    /// <summary>True when the picture is a new one.</summary>
    bool Provide(int width, int height)
    {
        // A picture from another Gpu.Generation is replaced even at the same size.
        if (picture is not null && (picture.Width, picture.Height, generation) == (width, height, Gpu.Generation)) return false;
        Release();
        picture = new(width, height, Name);
        generation = Gpu.Generation;
        surface = picture.MakeSurface();
        return true;
    }

    void Release()
    {
        // The surface goes before the picture it was made from.
        surface?.Dispose();
        picture?.Destroy();
        surface = null;
        picture = null;
    }
}
