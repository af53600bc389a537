namespace Qel;

/// <summary>The almanac of events.</summary>
public interface IAlmanacDoor : IDoor
{
    /// <summary>How many gifts of events wait to be claimed.</summary>
    int GiftsWaiting { get; }

    /// <summary>The event that has a pass of its own, and its start in UTC where that is known.</summary>
    (string Id, DateTime? Start)? PassCard { get; }

    void OpenEvents();
    void OpenCard(string id);
}
