/*
 * Turns the rows of a server message into item and bag objects. An item starts from its
 * definition, found by template number, and the row's own values are then laid over it. Worn calls
 * Carried, which calls Stored, which calls Loot, so a key read in an inner step is needed by the
 * outer ones too. Offered stands outside that chain because it answers null for an undefined item,
 * where Loot throws. Numbered groups of keys, such as stats and sockets, go through the small
 * readers at the end.
 */
namespace Selvane;

/// <summary>Makes items and bags of a snapshot's entries. Each place says less of an item the farther it is from being worn.</summary>
static class ItemEntries
{
    public static SelvaneInventoryItem Loot(DefinitionRow entry)
    {
        var templateId = entry.Int("TemplateID");
        // Without a definition there is nothing to lay the row over, so the exception ends the
        // reading of this entry and reaches the caller.
        var item = Make(templateId) ?? throw new InvalidDataException($"Storage doesn't contain item definition id={templateId}");
        item.name = entry.Text("Name");
        item.count = entry.Int("Count");
        item.itemId = entry.Need<OID>("Id");
        item.energyCost = entry.Int("EnergyCost");
        ReadNumbers(entry, "NumResistances", "Resist_", item.resistances);
        ReadNumbers(entry, "NumStats", "Stat_", item.stats);
        return item;
    }

    public static SelvaneInventoryItem Stored(DefinitionRow entry)
    {
        var item = Loot(entry);
        item.isBound = entry.Flag("Bound");
        item.maxDurability = entry.Int("MaxDurability");
        // With a maximum of 0 or less the key is not read, and the durability stays as Make left
        // it.
        if (item.maxDurability > 0) item.durability = entry.Int("Durability");
        if (!IsWeapon(item)) return item;
        item.damageValue = entry.Int("DamageValue");
        item.damageType = entry.Text("DamageType");
        item.weaponSpeed = entry.Int("Delay");
        return item;
    }

    /// <summary>In the bank. Many a server says no more of it than <see cref="Stored"/> reads; what better gear has gained is shown where it is told.</summary>
    public static SelvaneInventoryItem Banked(DefinitionRow entry) => entry.Has("ELevel") ? Carried(entry) : Stored(entry);

    /// <summary>
    /// Stored sets only damageValue; the upper bound is added here, and OwnDamage takes the larger
    /// of the two.
    /// </summary>
    public static SelvaneInventoryItem Carried(DefinitionRow entry)
    {
        var item = Stored(entry);
        ReadNumbers(entry, "NumEStats", "EStat_", item.enchantStats);
        ReadSockets(entry, item);
        item.setCount = entry.Int("NumOfSet");
        item.enchantLeval = entry.Int("ELevel");
        if (IsWeapon(item)) item.damageMaxValue = entry.Int("DamageValueMax");
        // Effects and abilities are read only from level 1 up; at level 0 their keys are not
        // looked at.
        if (item.enchantLeval <= 0) return item;
        CountGrants(entry, "NumEEffects", "EEffect_", item.enchantEffects);
        CountGrants(entry, "NumEAbilities", "EAbility_", item.enchantAbilities);
        return item;
    }

    public static SelvaneInventoryItem Worn(DefinitionRow entry)
    {
        var item = Carried(entry);
        item.slot = entry.Text("Slot");
        return item;
    }

    /// <summary>An item on another player's counter, or at the auction; null when it is not defined.</summary>
    public static SelvaneInventoryItem? Offered(DefinitionRow entry)
    {
        if (Make(entry.Int("TemplateID")) is not { } item) return null;
        SelvaneLogger.LogDebugMessage($"Got item: {item.name}");
        item.name = entry.Text("Name");
        item.count = entry.Int("Count");
        item.itemId = entry.Need<OID>("Id");
        item.isBound = entry.Flag("Bound");
        item.enchantLeval = entry.Int("ELevel");
        // Here the maximum may come as none; it then counts as 0, which also skips the durability
        // below.
        item.maxDurability = entry.IsNone("MaxDurability") ? 0 : entry.Int("MaxDurability");
        if (item.maxDurability > 0) item.durability = entry.Int("Durability");
        ReadNumbers(entry, "NumResistances", "Resist_", item.resistances);
        ReadNumbers(entry, "NumStats", "Stat_", item.stats);
        ReadNumbers(entry, "NumEStats", "EStat_", item.enchantStats);
        ReadSockets(entry, item);
        if (!IsWeapon(item)) return item;
        item.damageValue = entry.Int("DamageValue");
        item.damageMaxValue = entry.Int("DamageValueMax");
        item.damageType = entry.Text("DamageType");
        item.weaponSpeed = entry.Int("Delay");
        return item;
    }

    /// <summary>
    /// An undefined template is no fault here: the bag then has neither item nor icon. A place with
    /// 0 slots becomes an inactive bag. The items are left for the caller to fill in.
    /// </summary>
    public static Bag Bag(int number, DefinitionRow entry)
    {
        var template = Make(entry.Int("TId"));
        var slots = entry.Int("NumSlots");
        return new()
        {
            slotNum = number, id = entry.Int("ID"), name = entry.Text("Name"),
            itemTemplate = template, icon = template?.Icon, numSlots = slots, isActive = slots != 0,
        };
    }

    /// <summary>Null, and no line in the log, for what is not defined.</summary>
    public static SelvaneInventoryItem? Make(int templateId) => SelvanePrefabManager.Instance?.GetItemTemplateByID(templateId)?.Make();

    /// <summary>
    /// Decided by the definition's type, not by the row, so a weapon's row must carry the damage
    /// keys.
    /// </summary>
    static bool IsWeapon(SelvaneInventoryItem item) => item.itemType == "Weapon";

    /// <summary>
    /// Writes by name: a name that comes twice keeps its last value, and one that the dictionary
    /// already held is replaced.
    /// </summary>
    static void ReadNumbers(DefinitionRow entry, string countKey, string prefix, Dictionary<string, int> numbers)
    {
        foreach (var row in Rows(entry, countKey, prefix)) numbers[row.Text("Name")] = row.Int("Value");
    }

    /// <summary>
    /// The same id may come several times, and each time counts: 7, 7, 9 gives 7 twice and 9 once.
    /// </summary>
    static void CountGrants(DefinitionRow entry, string countKey, string prefix, Dictionary<int, int> times)
    {
        foreach (var id in entry.Rows(countKey, prefix, static row => row.Int("Value"))) times[id] = times.GetValueOrDefault(id) + 1;
    }

    /// <summary>
    /// Fills two dictionaries with the same keys, type and then number: one for the template in the
    /// socket, one for the object id.
    /// </summary>
    static void ReadSockets(DefinitionRow entry, SelvaneInventoryItem item)
    {
        foreach (var socket in Rows(entry, "NumSocket", "socket_"))
        {
            var type = socket.Text("Type");
            var number = socket.Int("Id");
            item.socketSlots.TryAdd(type, []);
            item.socketSlotsOid.TryAdd(type, []);
            // A number need be unique only within its type. A repeat throws before the second
            // dictionary is touched, so the two stay in step.
            if (!item.socketSlots[type].TryAdd(number, socket.Int("Item")))
                throw new InvalidDataException($"The socket {type} {number} comes twice.");
            item.socketSlotsOid[type][number] = socket.Long("ItemOid");
        }
    }

    static List<DefinitionRow> Rows(DefinitionRow entry, string countKey, string prefix) => entry.Rows(countKey, prefix, static row => row);
}
