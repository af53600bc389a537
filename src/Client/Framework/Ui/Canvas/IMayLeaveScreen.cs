namespace Selvane;

/// <summary>
/// Marks what stays above its thing in the world, or is read as it passes by: its texts may be cut off at an edge, and are no flaw.
/// </summary>
public interface IMayLeaveScreen;
