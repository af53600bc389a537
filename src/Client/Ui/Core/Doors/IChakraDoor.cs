namespace Qel;

/// <summary>The window of the character's attributes, which shows the character on a stage of its own.</summary>
public interface IChakraDoor : IDoor;
