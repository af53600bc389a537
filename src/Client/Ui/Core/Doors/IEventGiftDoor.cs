namespace Qel;

/// <summary>The gifts of the events that are running.</summary>
public interface IEventGiftDoor
{
    /// <summary>How many can still be earned or claimed today.</summary>
    int Waiting { get; }
}
