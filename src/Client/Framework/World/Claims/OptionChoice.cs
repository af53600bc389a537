namespace Selvane;

/// <summary>A type of claim, or a category of buildings.</summary>
public readonly record struct OptionChoice(string name, int id);
