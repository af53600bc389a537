using SkiaSharp;

namespace Diya;

/// <summary>
/// A picture that code draws for the very size and scale it is shown at, so it is sharp everywhere and knows its own edges. What keeps its
/// size is drawn once and then only copied.
/// </summary>
public sealed class DrawnPicture(Vector2 size, Action<SKCanvas, SKRect> draw) : Picture
{
    public override Vector2 Size => size;
    internal override bool HasOwnEdges => true;

    /// <summary>The shape to which an element that hides its overflow cuts what lies in it; its box when not given.</summary>
    public Func<SKRect, SKPath>? Shape { get; init; }

    internal override SKPath? ShapeOf(Rect area) => Shape?.Invoke(area.ToSkia());

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint)
    {
        if (area.IsEmpty || tint.A <= 0 || PictureCache.Paint(this, canvas, area, tint)) return;
        canvas.Save();
        canvas.Translate(area.X, area.Y);
        Draw(canvas, area.Size);
        canvas.Restore();
    }

    internal void Draw(SKCanvas canvas, Vector2 area) => draw(canvas, new(0, 0, area.X, area.Y));

    protected override void OnRelease() => PictureCache.Forget(this);
}
