namespace Qel;

/// <summary>The window that shows what somebody else wears.</summary>
public interface IInspectDoor
{
    long ShownOid { get; }

    /// <summary>Opens it on somebody.</summary>
    void UpdateCharacterData(long id);

    /// <summary>Whether its model changes with every piece that is put on, or only when the window asks.</summary>
    bool FollowsChanges { get; }
}
