/*
 * Gives the item's fields a second set of names that read and write the same storage. The setters
 * check and clamp nothing, so setting a property does just what setting its field does. The
 * dictionaries are handed out themselves, not as copies: whoever changes an entry changes the
 * item, and a setter keeps the very object it is given.
 */
namespace Selvane;

// The fields under the names by which windows know them.
public sealed partial class SelvaneInventoryItem
{
    /// <summary>
    /// Goes to name, which ShownName translates and by which teaching scrolls are told; the
    /// baseName field that ToString prints stays as it is.
    /// </summary>
    public string BaseName { get => name; set => name = value; }
    public OID? ItemId { get => itemId; set => itemId = value; }
    public int TemplateId { get => templateId; set => templateId = value; }
    public string Category { get => category; set => category = value; }
    public string Subcategory { get => subcategory; set => subcategory = value; }
    public int Count { get => count; set => count = value; }
    public int Quality { get => quality; set => quality = value; }
    public int Binding { get => binding; set => binding = value; }
    public bool IsBound { get => isBound; set => isBound = value; }
    public bool Unique { get => unique; set => unique = value; }
    public int StackLimit { get => stackLimit; set => stackLimit = value; }
    public int CurrencyType { get => currencyType; set => currencyType = value; }
    public long Cost { get => cost; set => cost = value; }
    public bool Sellable { get => sellable; set => sellable = value; }
    public int EnergyCost { get => energyCost; set => energyCost = value; }
    public int Encumberance { get => encumberance; set => encumberance = value; }
    public Dictionary<string, int> Resistances { get => resistances; set => resistances = value; }
    public Dictionary<string, int> Stats { get => stats; set => stats = value; }
    public Dictionary<string, int> EnchantStats { get => enchantStats; set => enchantStats = value; }
    /// <summary>
    /// SetSocketsFromTradeString empties this dictionary in place, so one assigned here must not be
    /// shared with another item.
    /// </summary>
    public Dictionary<string, Dictionary<int, int>> SocketSlots { get => socketSlots; set => socketSlots = value; }
    public Dictionary<string, Dictionary<int, long>> SocketSlotsOid { get => socketSlotsOid; set => socketSlotsOid = value; }
    public int DamageValue { get => damageValue; set => damageValue = value; }
    public int DamageMaxValue { get => damageMaxValue; set => damageMaxValue = value; }
    public string DamageType { get => damageType; set => damageType = value; }
    public int WeaponSpeed { get => weaponSpeed; set => weaponSpeed = value; }
    public int Durability { get => durability; set => durability = value; }
    public int MaxDurability { get => maxDurability; set => maxDurability = value; }
    /// <summary>
    /// Only a fallback for RequiredLevel, which prefers a readable "Level" among the requirements;
    /// -1 until it is set.
    /// </summary>
    public int ReqLeval { get => reqLevel; set => reqLevel = value; }
    public int SetId { get => setId; set => setId = value; }
    public int EnchantId { get => enchantId; set => enchantId = value; }
    public int Weight => weight;

    /// <summary>The default icon until its own has come.</summary>
    public Picture? Icon => SelvanePrefabManager.Instance?.GetItemIconByID(templateId) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>
    /// A new item with nothing set gives "[SelvaneInventoryItem :-1: (1)]", since a null id prints
    /// as nothing.
    /// </summary>
    public override string ToString() => $"[SelvaneInventoryItem {baseName}:{templateId}:{itemId} ({count})]";
}
