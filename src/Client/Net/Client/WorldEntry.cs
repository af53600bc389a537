namespace Selvane;

/// <summary>One world on a list of worlds.</summary>
public sealed record WorldEntry(string worldId, string worldName, bool isDefault);
