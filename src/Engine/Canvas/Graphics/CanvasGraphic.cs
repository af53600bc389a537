using SkiaSharp;

namespace Diya;

/// <summary>A picture, a text or a drawing on a canvas. Setting what it has already costs nothing; a change repaints its own region only.</summary>
public abstract class CanvasGraphic : CanvasPart
{
    /// <summary>How it was painted last, and where among the others.</summary>
    internal CanvasStroke Painted;

    int changes;

    public Colour Colour { get; set => Change(ref field, value); } = Colour.White;

    /// <summary>Multiplies the colour; a control sets it for its state.</summary>
    public Colour StateTint { get; set => Change(ref field, value); } = Colour.White;

    /// <summary>Whether the pointer stops here. A graphic without any colour does so too.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Its look in the present state of the control that it belongs to.</summary>
    internal CanvasStateLook? StateLook { get; set => Change(ref field, value); }

    /// <summary>Another number whenever it shows something else.</summary>
    internal virtual int Version => changes;

    private protected Colour ShownColour => (StateLook?.Colour ?? Colour) * StateTint;

    internal float Clarity => ShownColour.A;

    /// <summary>Has it painted anew in this frame.</summary>
    public void Repaint() => changes++;

    /// <summary>Paints into an area whose origin is its upper left corner, Y downwards.</summary>
    internal abstract void Paint(SKCanvas canvas, Rect area, float opacity, float pictureScale);

    /// <summary>All that it paints of such an area and around it; empty when that is nothing.</summary>
    internal abstract Rect Reach(Rect area, float pictureScale);

    /// <summary>The part of such an area in which it hides everything behind it.</summary>
    internal virtual Rect Solid(Rect area) => default;

    private protected void Change<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value)) return;
        setting = value;
        Repaint();
    }
}
