namespace Selvane;

/// <summary>Items that are worth more when they are worn together.</summary>
public sealed class ItemSetPrefabData : IDefinition
{
    public int Setid { get; set; }
    public string Name { get; set; } = "name";
    public List<int> itemList { get; set; } = [];
    /// <summary>The bonuses, one for each number of worn parts.</summary>
    public List<SelvaneInventoryItemSetLevel> levelList { get; set; } = [];
    public long date { get; set; }

    public static ItemSetPrefabData Read(DefinitionRow row) => new()
    {
        Setid = row.Int("id"),
        Name = row.Text("name"),
        itemList = row.Ids("items"),
        levelList = row.Rows("lnum", "l", SelvaneInventoryItemSetLevel.Read),
        date = row.Long("date"),
    };

    public SelvaneInventoryItemSet Make() => new() { Setid = Setid, Name = Name, itemList = itemList, levelList = levelList };
}
