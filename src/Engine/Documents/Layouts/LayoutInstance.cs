namespace Diya;

/// <summary>The element around a tree that was made from a layout document. It carries the layout's style sheets.</summary>
public sealed class LayoutInstance : Element
{
    internal LayoutInstance(Layout layout) => Layout = layout;

    public Layout Layout { get; }
}
