namespace Qel;

/// <summary>The window of the party.</summary>
public interface IPartyDoor : IDoor
{
    /// <summary>Opens it on the players around, who could be invited.</summary>
    void OpenNearby();
}
