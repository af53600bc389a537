/*
 * Turns the game's inventory items into the InvItem records that the window shows. KindOf copies
 * what holds for every item of a kind; Of starts from that and adds what belongs to the one owned:
 * its id, count, wear, price, stats and gems. Gems in sockets are made with KindOf alone and so
 * keep the id 0. The only state is the cache of price texts, which lives as long as the instance,
 * so a new snapshot should have a new one.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Makes the window's records of the inventory's items. One serves a whole snapshot, in which many prices are alike.</summary>
sealed class ItemProjection(Inventory inventory)
{
    const string NotForSale = "—", DescriptionTerms = "Items/";

    /// <summary>
    /// The currency is part of the key, since the same amount reads differently in another.
    /// </summary>
    readonly Dictionary<(int Currency, long Amount), string> priceTexts = [];

    public static bool IsOfType(string? itemType, string wanted) =>
        itemType.AsSpan().Trim().Equals(wanted, StringComparison.OrdinalIgnoreCase);

    public static bool IsBag(SelvaneInventoryItem item) => IsOfType(item.itemType, "Bag");

    /// <summary>What only a called beast wears, which has no window here.</summary>
    public static bool IsPetGear(SelvaneInventoryItem item) => IsOfType(item.subType, "Pet Gear");

    /// <summary>The default icon counts as none, so that the cell can show the item's initials.</summary>
    public static Picture? OwnIcon(Picture? icon) => icon == SelvaneSettings.Instance?.defaultItemIcon ? null : icon;

    /// <summary>A record that stands for the kind of item, not for one that somebody owns.</summary>
    public static InvItem KindOf(SelvaneInventoryItem item) => new()
    {
        templateId = item.templateId,
        name = item.ShownName,
        definedName = item.name,
        icon = OwnIcon(item.Icon),
        rarity = InvQualityLadder.ToRarity(item.quality),
        quality = item.quality,
        itemType = item.itemType,
        subType = item.subType,
    };

    public InvItem Of(SelvaneInventoryItem item)
    {
        var view = KindOf(item);
        view.id = item.itemId?.data ?? 0;
        view.count = Math.Max(1, item.count);
        // A bag never stacks, whatever limit the item states; for others a limit below 1 counts as
        // 1.
        view.maxStack = IsBag(item) ? 1 : Math.Max(1, item.stackLimit);
        // An empty slot name makes IsEquippable false, so pet gear is not offered for wearing.
        view.equipSlot = IsPetGear(item) ? "" : item.slot;
        view.level = LevelOf(item);
        view.enchantLevel = item.enchantLeval;
        view.durability = item.durability;
        view.maxDurability = item.maxDurability;
        view.bound = item.isBound;
        view.description = DescriptionOf(item);
        Price(view, item);
        AddStats(view, item.stats, highlight: false);
        AddStats(view, item.resistances, highlight: false);
        AddStats(view, item.enchantStats, highlight: true);
        // Sockets are sorted by key within their group. An empty socket still adds a null, so the
        // list keeps one entry for each socket.
        foreach (var group in item.socketSlots.Values)
            view.sockets.AddRange(group.OrderBy(static socket => socket.Key).Select(socket => Gem(socket.Value)));
        return view;
    }

    /// <summary>
    /// Takes the first that is at least 1 of the required level and the "Level" requirement, and
    /// else the gear score. With reqLevel 0 and a requirement of "30" the result is 30.
    /// </summary>
    static int LevelOf(SelvaneInventoryItem item)
    {
        var level = item.reqLevel >= 1 ? item.reqLevel : LevelRequirement(item);
        return level >= 1 ? level : item.gear_score;
    }

    static int LevelRequirement(SelvaneInventoryItem item)
    {
        // Types and values are two lists paired by index; the shorter one sets the end, so a type
        // without a value is passed over.
        for (var i = 0; i < Math.Min(item.itemReqTypes.Count, item.itemReqValues.Count); i++)
        {
            if (!"Level".Equals(item.itemReqTypes[i], StringComparison.OrdinalIgnoreCase)) continue;
            // A value that is not a number does not end the search: a later "Level" entry may
            // still count.
            if (int.TryParse(item.itemReqValues[i], CultureInfo.InvariantCulture, out var level)) return level;
        }
        return 0;
    }

    static string DescriptionOf(SelvaneInventoryItem item)
    {
        if (item.tooltip.Length == 0) return "";
        var translated = Translations.Find(DescriptionTerms + item.tooltip);
        // The raw tooltip stands in when no translation is found, or when the lookup hands back
        // the term itself.
        return string.IsNullOrEmpty(translated) || translated.StartsWith(DescriptionTerms, StringComparison.Ordinal) ? item.tooltip : translated;
    }

    void Price(InvItem view, SelvaneInventoryItem item)
    {
        view.costText = NotForSale;
        var price = item.SellPrice;
        // Leaves cost and sellValue at 0, which makes IsSellable false, and keeps the dash as the
        // text.
        if (price.Amount == 0) return;

        view.cost = item.cost;
        view.sellValue = price.Amount;
        if (!priceTexts.TryGetValue(price, out var text)) priceTexts[price] = text = inventory.GetCostString(price.Currency, price.Amount);
        // The plain number is shown when the inventory has no text for this price.
        view.costText = text.Length > 0 ? text : QelNum.N(view.sellValue);
    }

    static void AddStats(InvItem view, Dictionary<string, int> stats, bool highlight)
    {
        // The format has parts for positive, negative and zero: 5 reads "+5", -3 reads "-3" and 0
        // reads "0".
        foreach (var (name, value) in stats) view.stats.Add(new(name, value.ToString("+0;-0;0", CultureInfo.InvariantCulture), highlight));
    }

    InvItem? Gem(int templateId) => templateId >= 1 && inventory.GetItemByTemplateID(templateId) is { } gem ? KindOf(gem) : null;
}
