namespace Qel;

/// <summary>The tree of the character's skills.</summary>
public interface IDisciplineDoor : IDoor;
