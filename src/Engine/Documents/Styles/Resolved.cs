namespace Diya;

/// <summary>What an element looks like now. Sizes are in layout units and not a number before the first layout.</summary>
public readonly struct Resolved
{
    readonly Element element;

    internal Resolved(Element element) => this.element = element;

    public float Left => element.Place.X;
    public float Top => element.Place.Y;
    public float Width => element.Place.Width;
    public float Height => element.Place.Height;
}
