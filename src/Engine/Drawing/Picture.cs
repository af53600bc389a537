using SkiaSharp;

namespace Diya;

/// <summary>
/// Whatever an element or a canvas box can show as its picture: a texture, a part of one, a live view of a camera, or a drawing that is
/// sharp at every size.
/// </summary>
public abstract class Picture : EngineObject
{
    /// <summary>Shows nothing: for an element that must not show what its style sheet gives it.</summary>
    public static Picture None { get; } = new Nothing();

    /// <summary>The size it has by itself, in pixels or layout units.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>Changes by itself, as a camera's view does. Who shows it watches its <see cref="Version"/>.</summary>
    public virtual bool IsLive => false;

    /// <summary>Its pixels are still being read. An element goes without it meanwhile; whoever else draws it waits for them.</summary>
    internal virtual bool IsPending => false;

    /// <summary>Another number whenever a live picture shows something else.</summary>
    internal virtual int Version => 0;

    /// <summary>How far it draws beyond the area it is given, in layout units.</summary>
    public float Overhang { get; init; }

    /// <summary>It has edges and corners of its own: round corners of the box it lies on do not cut it.</summary>
    internal virtual bool HasOwnEdges => false;

    /// <summary>It fades towards its edges: a light or a shade, behind which everything can still be made out.</summary>
    internal virtual bool IsGlow => false;

    /// <summary>The shape within an area to which what lies on the picture is cut; null for all of it.</summary>
    internal virtual SKPath? ShapeOf(Rect area) => null;

    /// <summary>How far inside its edges the picture hides everything behind it; infinite when it does so nowhere for certain.</summary>
    internal virtual float OpaqueFrom => float.PositiveInfinity;

    /// <summary>Draws the picture over an area, stretched unless it knows edges of its own. The colour multiplies.</summary>
    internal abstract void Paint(SKCanvas canvas, Rect area, Colour tint);

    sealed class Nothing : Picture
    {
        public override Vector2 Size => default;
        internal override void Paint(SKCanvas canvas, Rect area, Colour tint) { }
    }
}
