using SkiaSharp;

namespace Diya;

/// <summary>
/// A picture put together from boxes and other pictures every time it is painted. For large grounds, of which no copy is worth keeping.
/// </summary>
public sealed class ComposedPicture(Vector2 size, Action<Brush> paint) : Picture
{
    readonly Brush brush = new();

    public override Vector2 Size => size;
    internal override bool HasOwnEdges => true;

    /// <summary>How far inside its edges it hides everything behind it; infinite when it does so nowhere.</summary>
    public float SolidFrom { get; init; } = float.PositiveInfinity;
    internal override float OpaqueFrom => SolidFrom;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint)
    {
        if (area.IsEmpty || tint.A <= 0) return;
        var tinted = tint.R != 1 || tint.G != 1 || tint.B != 1;
        if (tinted)
        {
            using var colours = new SKPaint { ColorFilter = Paints.Multiply(tint) };
            canvas.SaveLayer(area.Grown(Overhang).ToSkia(), colours);
        }
        else
        {
            canvas.Save();
        }
        canvas.Translate(area.X, area.Y);
        brush.Begin(canvas, new(0, 0, area.Width, area.Height), tint.A);
        paint(brush);
        brush.Finish();
        canvas.Restore();
    }
}
