namespace Selvane;

/// <summary>
/// An item that somebody has, or one that is only spoken of. Every snapshot brings new ones, so keep the <see cref="itemId"/>, not the item.
/// Its lists of effects and requirements are those of its definition, and not to be changed.
/// </summary>
public sealed partial class SelvaneInventoryItem : Activatable
{
    public string baseName = "";
    /// <summary>Null for one that is only spoken of.</summary>
    public OID? itemId;
    public int templateId = -1;
    /// <summary>The size of the stack.</summary>
    public int count = 1;
    public string itemType = "";
    public string subType = "";
    public string slot = "";
    public int quality;
    /// <summary>1 binds when it is worn, 2 when it is picked up.</summary>
    public int binding;
    public bool isBound;
    public bool unique;
    public int stackLimit = 1;
    public int currencyType;
    public long cost;
    public bool sellable = true;
    public int energyCost;
    public Dictionary<string, int> resistances = [];
    public Dictionary<string, int> stats = [];
    /// <summary>The gains from its upgrades, by stat. For damage and gear score servers tell the whole figure instead.</summary>
    public Dictionary<string, int> enchantStats = [];
    // What the enchantment grants: how many times, by id.
    public Dictionary<int, int> enchantAbilities = [];
    public Dictionary<int, int> enchantEffects = [];
    /// <summary>By the type of socket: its number, and the template of the gem in it.</summary>
    public Dictionary<string, Dictionary<int, int>> socketSlots = [];
    public Dictionary<string, Dictionary<int, long>> socketSlotsOid = [];
    /// <summary>How many pieces of its set the player wears.</summary>
    public int setCount;
    public int enchantLeval;
    public int damageValue;
    public int damageMaxValue;
    public string damageType = "";
    /// <summary>In milliseconds.</summary>
    public int weaponSpeed = 2000;
    public int durability;
    /// <summary>0 for what does not wear out.</summary>
    public int maxDurability;
    public bool repairable = true;

    // Lists of equal length: the entries at one place belong together.
    public List<string> itemEffectTypes = [];
    public List<string> itemEffectNames = [];
    public List<string> itemEffectValues = [];

    // As above.
    public List<string> itemReqTypes = [];
    public List<string> itemReqNames = [];
    public List<string> itemReqValues = [];

    public int reqLevel = -1;
    public int setId;
    public int enchantId;
    /// <summary>How many of the stack are promised to a letter or a crafting grid.</summary>
    public int usedCount;
    public bool auctionHouse;
    public int gear_score;
    public int weaponProfile = -1;
    public string sockettype = "";
    public int weight;
    /// <summary>The ability with which it strikes by itself; below 1 for none.</summary>
    public int autoattack = -1;
    public int ammoType = -1;
    public int deathLoss;
    public bool parry;

    /// <summary>The default icon until its own has come.</summary>
    public Picture? Icon => SelvanePrefabManager.Instance?.GetItemIconByID(templateId) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>Whether both stand for one thing, however many it is by now. What nobody has yet, as a ware, is known by its kind.</summary>
    public bool IsSameAs(SelvaneInventoryItem? other) => other is not null && itemId == other.itemId && templateId == other.templateId;

    public override string ToString() => $"[SelvaneInventoryItem {baseName}:{templateId}:{itemId} ({count})]";
}
