namespace Qel;

/// <summary>The book of quests.</summary>
public interface IChronicleDoor : IDoor;
