namespace Selvane;

/// <summary>An item template.</summary>
public sealed class ItemPrefabData : IPictured
{
    public int templateId { get; set; } = -1;
    public string? name { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    [MemoryOnly] public bool iconloaded { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    public string? tooltip { get; set; }
    public string itemType { get; set; } = "";
    public string subType { get; set; } = "";
    /// <summary>The equipment slot.</summary>
    public string slot { get; set; } = "";
    public int quality { get; set; }
    /// <summary>The currency in which <see cref="cost"/> is counted.</summary>
    public int currencyType { get; set; }
    public long cost { get; set; }
    public int binding { get; set; }
    public bool sellable { get; set; } = true;
    public int damageValue { get; set; }
    public int damageMaxValue { get; set; }
    public int setId { get; set; }
    public int enchantId { get; set; }
    public int weaponSpeed { get; set; } = 2000;
    public int stackLimit { get; set; } = 1;
    public bool auctionHouse { get; set; }
    public bool unique { get; set; }
    public int gear_score { get; set; }
    /// <summary>Its <see cref="WeaponProfileData"/>; -1 for none.</summary>
    public int weaponProfile { get; set; } = -1;
    public string sockettype { get; set; } = "";
    public int durability { get; set; }
    public int weight { get; set; }
    /// <summary>The ability with which the weapon strikes by itself; -1 for none.</summary>
    public int autoattack { get; set; } = -1;
    public int ammoType { get; set; } = -1;
    public int deathLoss { get; set; }
    public bool parry { get; set; }
    public bool repairable { get; set; } = true;
    /// <summary>The model that lies on the ground.</summary>
    public string groundPrefab { get; set; } = "";
    /// <summary>Its <see cref="ItemAudioProfileData"/>; -1 for none.</summary>
    public int audioProfile { get; set; } = -1;

    // Lists of equal length: the entries at one place belong together.
    public List<string> itemEffectTypes { get; set; } = [];
    public List<string> itemEffectNames { get; set; } = [];
    public List<string> itemEffectValues { get; set; } = [];

    // As above.
    public List<string> itemReqTypes { get; set; } = [];
    public List<string> itemReqNames { get; set; } = [];
    public List<string> itemReqValues { get; set; } = [];

    public long date { get; set; }
}
