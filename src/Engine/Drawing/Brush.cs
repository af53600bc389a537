using SkiaSharp;

namespace Diya;

public enum LineCap { Butt, Round, Square }
public enum LineJoin { Miter, Round, Bevel }

/// <summary>
/// Draws lines, shapes and triangles onto an element. The origin is the element's upper left corner, Y grows downwards, angles grow
/// clockwise from the right.
/// </summary>
public sealed class Brush
{
    readonly SKPathBuilder path = new();
    readonly BrushMesh mesh = new();
    readonly KeptMeshes passing = new();
    SKCanvas? canvas;
    IBrushGround? ground;
    float opacity = 1;
    bool hasPoint;

    /// <summary>The element's own box; drawing may leave it.</summary>
    public Rect Area { get; private set; }

    /// <summary>How many units a pixel of the screen is wide. Triangles have hard edges: what is to look smooth fades out over this much.</summary>
    public float Pixel { get; private set; } = 1;

    /// <summary>The last live picture that was drawn since the beginning.</summary>
    internal Picture? Live { get; private set; }

    /// <summary>The area that has been covered since the beginning.</summary>
    internal Rect Reach { get; private set; }

    SKCanvas Canvas => canvas ??= ground!.BeginCanvas();

    internal void Begin(IBrushGround onto, Rect area, float pixel)
    {
        Begin(null, area);
        ground = onto;
        Pixel = pixel;
    }

    internal void Begin(SKCanvas? onto, Rect area, float opacity = 1)
    {
        Reach = default;
        Live = null;
        canvas = onto;
        Area = area;
        this.opacity = opacity;
        mesh.Begin();
        BeginPath();
    }

    public void BeginPath()
    {
        path.Reset();
        hasPoint = false;
    }

    public void MoveTo(Vector2 to)
    {
        path.MoveTo(to.X, to.Y);
        hasPoint = true;
    }

    public void LineTo(Vector2 to)
    {
        if (!hasPoint) MoveTo(to);
        else path.LineTo(to.X, to.Y);
    }

    /// <summary>Part of a circle, joined to the path by a straight line. From 0 to 360 degrees it is the whole circle.</summary>
    public void Arc(Vector2 centre, float radius, float startDegrees, float endDegrees)
    {
        var box = new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius);
        var sweep = Math.Clamp(endDegrees - startDegrees, -360, 360);
        if (MathF.Abs(sweep) >= 360)
        {
            // One sweep of 360 degrees would be taken for none.
            path.ArcTo(box, startDegrees, sweep / 2, !hasPoint);
            path.ArcTo(box, startDegrees + sweep / 2, sweep / 2, false);
        }
        else
        {
            path.ArcTo(box, startDegrees, sweep, !hasPoint);
        }
        hasPoint = true;
    }

    public void QuadraticTo(Vector2 handle, Vector2 to) => path.QuadTo(handle.X, handle.Y, to.X, to.Y);
    public void CubicTo(Vector2 first, Vector2 second, Vector2 to) => path.CubicTo(first.X, first.Y, second.X, second.Y, to.X, to.Y);
    public void ClosePath() => path.Close();

    /// <summary>Draws a line along the path; the path stays for further strokes and fills.</summary>
    public void Stroke(float width, Colour colour, LineCap cap = LineCap.Butt, LineJoin join = LineJoin.Miter)
    {
        var paint = Paints.StrokeWith(colour, width, opacity);
        paint.StrokeCap = (SKStrokeCap)cap;
        paint.StrokeJoin = (SKStrokeJoin)join;
        Finish();
        using var line = path.Snapshot();
        Canvas.DrawPath(line, paint);
        // A sharp corner may reach out four times half the width.
        Cover(line.Bounds.FromSkia().Grown(width * (join == LineJoin.Miter ? 2 : 0.75f)));
        paint.StrokeCap = SKStrokeCap.Butt;
        paint.StrokeJoin = SKStrokeJoin.Miter;
    }

    public void Fill(Colour colour)
    {
        Finish();
        using var shape = path.Snapshot();
        Canvas.DrawPath(shape, Paints.FillWith(colour, opacity));
        Cover(shape.Bounds.FromSkia());
    }

    /// <summary>Shows a picture in an area.</summary>
    public void Draw(Picture picture, Rect area, Colour? tint = null)
    {
        Finish();
        var colour = tint ?? Colour.White;
        picture.Paint(Canvas, area, colour.WithAlpha(colour.A * opacity));
        if (picture.IsLive) Live = picture;
        Cover(area.Grown(picture.Overhang));
    }

    /// <summary>Paints a box with its shadows, ground and border.</summary>
    public void Draw(in BoxLook look, Rect area)
    {
        Finish();
        BoxPainter.Paint(Canvas, area, look, opacity);
        Cover(area.Grown(BoxPainter.Reach(look)));
    }

    /// <summary>
    /// Triangles whose colours run from corner to corner, multiplied by a texture when there is one. Fill it in at once: it is drawn as
    /// soon as the brush goes on to something else.
    /// </summary>
    public BrushMesh Mesh(Texture? texture = null)
    {
        Finish();
        mesh.Begin(texture, opacity);
        return mesh;
    }

    /// <summary>Draws the mesh that was filled in last.</summary>
    internal void Finish()
    {
        if (mesh.IsEmpty) return;
        if (mesh.Texture is { IsLive: true } live) Live = live;
        Cover(mesh.MoveInto(canvas is null ? ground!.Meshes : passing));
        if (canvas is null) return;
        passing.Draw(canvas);
        passing.Clear();
    }

    /// <summary>An upright or level line has no area of its own, so a little is added.</summary>
    void Cover(Rect area) => Reach = Rect.Union(Reach, area.Grown(0.5f));
}
