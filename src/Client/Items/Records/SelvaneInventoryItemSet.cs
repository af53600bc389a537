namespace Selvane;

/// <summary>Items that are worth more when they are worn together.</summary>
public sealed partial class SelvaneInventoryItemSet
{
    public int Setid;
    public string Name = "name";
    /// <summary>The templates of its items.</summary>
    public List<int> itemList = [];
    public List<SelvaneInventoryItemSetLevel> levelList = [];

    /// <summary>The name and the same list of members, without id and levels.</summary>
    public SelvaneInventoryItemSet Clone() => new() { Name = Name, itemList = itemList };
}
