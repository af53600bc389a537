namespace Diya;

// The moments that the document tells its elements about; events are made of them.
public partial class Element
{
    partial void Attached(Panel panel);
    partial void Detached(Panel panel);
    /// <summary>The layout gave the element another place or size.</summary>
    partial void GeometryChanged(Rect before, Rect now);
    /// <summary>Its style was worked out anew; custom properties can be read now.</summary>
    partial void StyleResolved();
    partial void TransitionEnded(string property);
}
