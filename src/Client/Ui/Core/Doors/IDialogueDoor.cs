namespace Qel;

/// <summary>The talk with one of the world's people.</summary>
public interface IDialogueDoor : IDoor;
