namespace Qel;

/// <summary>The window that shows a pet and what it wears.</summary>
public interface IPetSheetDoor
{
    long ShownOid { get; }

    /// <summary>Opens it on a pet.</summary>
    void UpdateCharacterData(long id);
}
