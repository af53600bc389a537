namespace Qel;

/// <summary>The letters.</summary>
public interface IMailDoor : IDoor;
