namespace Selvane;

/// <summary>A stat that a window shows: the property that holds it, and what players call it.</summary>
public sealed record UIStat(string name = "", string displayName = "");
