namespace Selvane;

/// <summary>An item on the ground, as the server first reported it.</summary>
public sealed record GroundItem(long id, Vector3 loc, int templateId, int stack);
