namespace Qel;

/// <summary>The arenas and their queues.</summary>
public interface IArenaDoor : IDoor;
