namespace Qel;

/// <summary>The map of the world.</summary>
public interface IAtlasDoor : IDoor;
