using SkiaSharp;

namespace Diya;

/// <summary>
/// A graphic that code draws with a brush: lines, shapes and meshes. It calls <see cref="CanvasGraphic.Repaint"/> when it
/// changed.
/// </summary>
public abstract class CanvasShape : CanvasGraphic
{
    readonly Brush brush = new();

    /// <summary>How far it draws beyond its box.</summary>
    public float Overhang { get; set => Change(ref field, value); }

    /// <summary>As for every brush, the origin is the upper left corner and Y grows downwards.</summary>
    protected abstract void Draw(Brush brush);

    internal override Rect Reach(Rect area, float pictureScale) => area.Grown(Overhang);

    internal override void Paint(SKCanvas canvas, Rect area, float opacity, float pictureScale)
    {
        brush.Begin(canvas, area, opacity * ShownColour.A);
        try
        {
            Draw(brush);
            brush.Finish();
        }
        catch (Exception failure)
        {
            Enabled = false;
            Log.Error($"{this} failed to draw", failure, this);
        }
    }
}
