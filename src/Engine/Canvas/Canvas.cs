namespace Diya;

/// <summary>The root of a tree of canvas elements, which are drawn together and lie over one another in the order of the tree.</summary>
public sealed class Canvas : Component;
