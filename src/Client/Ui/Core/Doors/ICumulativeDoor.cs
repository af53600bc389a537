namespace Qel;

/// <summary>The rewards that add up over time.</summary>
public interface ICumulativeDoor : IDoor;
