namespace Selvane;

// The slots in which things are worn, as the world server announces them.
public sealed partial class Inventory
{
    public readonly Dictionary<string, ItemSlot> itemSlots = [];
    public readonly Dictionary<string, ItemGroupSlot> itemGroupSlots = [];

    /// <summary>The names of the weapon sets.</summary>
    public readonly List<string> sets = [];

    /// <summary>How far the key for looting reaches, in metres.</summary>
    public float lootdistance = 5;

    /// <summary>Items that the player throws away fall to the ground instead of being deleted.</summary>
    public bool itemsOnGround;

    public void HandleSlotsData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("HandleSlotsData  Exception:", () =>
    {
        var count = (int)properties["num"];
        lootdistance = (int)properties["lDist"] / 1000f;
        itemsOnGround = (bool)properties["ilog"];
        SelvaneLogger.LogDebugMessage($"Got Slots list with num : {count}");
        for (var i = 0; i < count; i++)
        {
            var slot = new ItemSlot { name = (string?)properties[$"sN{i}"] ?? "", type = ((string?)properties[$"sT{i}"] ?? "").Split(';') };
            itemSlots[slot.name] = slot;
        }
        ReadSlotGroups(properties);
        var setCount = (int)properties["s_num"];
        sets.Clear();
        for (var i = 0; i < setCount; i++) sets.Add((string?)properties[$"s_{i}"] ?? "");
        Announce(EVENTS.SLOTS_UPDATE);
    });

    void ReadSlotGroups(Dictionary<string, EncodedValue> properties)
    {
        var count = (int)properties["gnum"];
        SelvaneLogger.LogDebugMessage($"Got Slots Group list with num : {count}");
        for (var i = 0; i < count; i++)
        {
            var group = new ItemGroupSlot { name = (string?)properties[$"gs{i}"] ?? "", all = (bool)properties[$"gsa{i}"] };
            var members = (int)properties[$"gs{i}num"];
            for (var member = 0; member < members; member++) group.slots.Add(itemSlots[(string?)properties[$"gs{i}s{member}"] ?? ""]);
            itemGroupSlots[group.name] = group;
        }
    }

    /// <summary>
    /// How an item is shown, by the path that the server gives; null when there is no such thing.
    /// The path is only looked up, so it cannot lead out of the game's resources.
    /// </summary>
    public static List<EquipmentDisplay>? LoadEquipmentDisplay(string path) =>
        Resources.Load<Template>(path)?.Sample.GetAll<EquipmentDisplay>().ToList();
}
