namespace Diya;

/// <summary>A component of a canvas element, which brings the element's box along.</summary>
[Needs(typeof(CanvasBox))]
public abstract class CanvasPart : Component
{
    public CanvasBox Box => Object.Box!;
}
