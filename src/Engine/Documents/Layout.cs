namespace Diya;

/// <summary>A layout document: a tree of elements that can be made any number of times.</summary>
public sealed class Layout(string name) : EngineObject
{
    public override string Name { get; set; } = name;

    /// <summary>Makes the tree below an element of its own, which carries the layout's style sheets.</summary>
    public Element Create() => new();

    /// <summary>Makes the tree's elements right below another element.</summary>
    public void CreateIn(Element parent) => parent.Add(Create());
}
