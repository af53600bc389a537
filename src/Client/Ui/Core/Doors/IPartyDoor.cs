namespace Qel;

/// <summary>The window of the party.</summary>
public interface IPartyDoor : IDoor
{
    /// <summary>Opens it on the board of rooms and of players who look for one.</summary>
    void OpenNearby();
}
