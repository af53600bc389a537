namespace Selvane;

/// <summary>Something in the world that does a thing of its own when it is used: a lever, a chest, a portal.</summary>
public sealed partial class InteractiveObject : Component;
