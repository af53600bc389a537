namespace Qel;

/// <summary>The window of patronage.</summary>
public interface IPatronDoor : IDoor;
