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

    public static ItemPrefabData Read(DefinitionRow row)
    {
        var item = new ItemPrefabData
        {
            templateId = row.Int("id"),
            name = row.Text("name"),
            tooltip = row.Text("tooltip"),
            itemType = row.Text("itemType"),
            subType = row.Text("subType"),
            iconPath = row.TextOrNone("icon"),
            slot = row.Text("slot"),
            quality = row.Int("quality"),
            currencyType = row.Int("currType"),
            cost = row.Long("cost"),
            binding = row.Int("binding"),
            sellable = row.Flag("sellable"),
            damageValue = row.Int("dValue"),
            damageMaxValue = row.Int("dMValue"),
            setId = row.Int("setId"),
            enchantId = row.Int("enchId"),
            weaponSpeed = row.Int("wSpeed"),
            stackLimit = row.Int("sLimit"),
            auctionHouse = row.Flag("aH"),
            unique = row.Flag("unique"),
            sockettype = row.Text("sockettype"),
            durability = row.Int("durability"),
            weight = row.Int("weight"),
            autoattack = row.Int("autoattack"),
            deathLoss = row.Int("deathLoss"),
            ammoType = row.Int("ammotype"),
            parry = row.Flag("parry"),
            repairable = row.Flag("repairable"),
            gear_score = row.Int("gear_score"),
            weaponProfile = row.Int("wp"),
            audioProfile = row.Int("apid"),
            groundPrefab = row.Text("gp"),
            itemEffectTypes = row.Texts("enum", "eT"),
            itemEffectNames = row.Texts("enum", "eN"),
            itemEffectValues = row.Texts("enum", "eV"),
            itemReqTypes = row.Texts("rnum", "rT"),
            itemReqNames = row.Texts("rnum", "rN"),
            itemReqValues = row.Texts("rnum", "rV"),
            date = row.Long("date"),
        };
        // Further requirements come joined in one text for each list.
        Split(row.Text("reqType"), item.itemReqTypes);
        Split(row.Text("reqNames"), item.itemReqNames);
        Split(row.Text("reqValues"), item.itemReqValues);
        return item;
    }

    /// <summary>Empty parts count, so that the lists stay in step.</summary>
    static void Split(string joined, List<string> list)
    {
        if (joined.Length > 0) list.AddRange(joined.Split(';'));
    }

    /// <summary>Makes a new item, or makes the given one new.</summary>
    public SelvaneInventoryItem Make(SelvaneInventoryItem? item = null)
    {
        CopyTo(item ??= new());
        item.durability = durability;
        return item;
    }

    /// <summary>Tells an item what it is, but not how worn it is.</summary>
    public void CopyTo(SelvaneInventoryItem item)
    {
        item.templateId = templateId;
        item.itemType = itemType;
        item.subType = subType;
        item.slot = slot;
        item.quality = quality;
        item.currencyType = currencyType;
        item.cost = cost;
        item.binding = binding;
        item.sellable = sellable;
        item.damageValue = damageValue;
        item.damageMaxValue = damageMaxValue;
        item.setId = setId;
        item.enchantId = enchantId;
        item.weaponSpeed = weaponSpeed;
        item.stackLimit = stackLimit;
        item.auctionHouse = auctionHouse;
        item.unique = unique;
        item.gear_score = gear_score;
        item.weaponProfile = weaponProfile;
        item.sockettype = sockettype;
        item.weight = weight;
        item.autoattack = autoattack;
        item.ammoType = ammoType;
        item.deathLoss = deathLoss;
        item.parry = parry;
        item.repairable = repairable;
        item.itemEffectTypes = itemEffectTypes;
        item.itemEffectNames = itemEffectNames;
        item.itemEffectValues = itemEffectValues;
        item.itemReqTypes = itemReqTypes;
        item.itemReqNames = itemReqNames;
        item.itemReqValues = itemReqValues;
        item.name = name ?? "";
        item.tooltip = tooltip ?? "";
        item.maxDurability = durability;
    }
}
