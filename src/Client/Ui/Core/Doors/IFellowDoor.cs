namespace Qel;

/// <summary>The list of friends.</summary>
public interface IFellowDoor : IDoor
{
    /// <summary>Its first page, whatever it showed.</summary>
    void OpenFriends();
}
