namespace Diya;

public sealed partial class Panel
{
    /// <summary>The topmost element at a point that takes the pointer.</summary>
    public Element? Pick(Vector2 point) => Pick(Root, point, null);

    /// <summary>All elements at a point that take the pointer, the topmost first.</summary>
    public List<Element> PickAll(Vector2 point)
    {
        var found = new List<Element>();
        Pick(Root, point, found);
        return found;
    }

    /// <summary>
    /// Goes against the drawing order, so that the topmost comes first. With a list it collects all, else it ends at the first.
    /// </summary>
    static Element? Pick(Element element, Vector2 point, List<Element>? all)
    {
        var look = element.Now;
        if (look.Display == Display.None || !element.HasPlace || element.IsInert) return null;
        if (element.IsMovedOnly) point -= element.Place.Position + look.Translate.Of(element.Place.Size);
        else if (element.InParent.Inverse is { } inverse) point = inverse.Apply(point);
        else return null;
        var covers = element.Covers(point);
        if (covers || look.Overflow == Overflow.Visible)
        {
            var children = element.Inner;
            for (var i = children.Count - 1; i >= 0; i--)
                if (Pick(children[i], point, all) is { } hit) return hit;
        }
        if (!covers || element.IgnoresPointer || look.Visibility == Visibility.Hidden) return null;
        if (all is null) return element;
        all.Add(element);
        return null;
    }
}
