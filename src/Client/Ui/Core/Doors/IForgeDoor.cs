namespace Qel;

/// <summary>The altar, at which gear is upgraded and set with gems.</summary>
public interface IForgeDoor : IDoor;
