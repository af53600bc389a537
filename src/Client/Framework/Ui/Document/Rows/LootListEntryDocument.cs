/*
 * Fills a loot row from an item or a currency and sends a /lootItem command when the row is
 * clicked. BindData keeps what the row stands for and draws it through Show; LootEntryClicked
 * later reads the same two fields and passes their ids to Take. The labels are found in OnLoaded,
 * and data bound before that is kept but not drawn.
 */
using Qel;

namespace Selvane;

/// <summary>A row of a list in a document: one looted item or currency. A click takes it.</summary>
public sealed class LootListEntryDocument : Element
{
    Label? itemNameLabel, countLabel;
    Element? itemQualityElement, itemIcon;
    SelvaneInventoryItem? item;
    Currency? curr;

    public LootListEntryDocument() => On<Click>(_ => LootEntryClicked());

    public void SetLootEntryDetails(SelvaneInventoryItem item) => BindData(item, null);

    public void SetLootEntryDetails(int currencyId, int count)
    {
        BindData(null, Inventory.Instance?.GetCurrency(currencyId));
        // Has to follow BindData, which writes the currency's conversionAmountReq as the count;
        // this puts the looted count in its place.
        ShowCount(count);
    }

    /// <summary>Fills the row. One with both an item and a currency shows the item and takes both.</summary>
    public void BindData(SelvaneInventoryItem? item, Currency? currency)
    {
        this.item = item;
        curr = currency;
        if (item is not null) Show(SelvaneInventoryItem.Translate(item.name), () => item.Icon, item.count, item.quality);
        else if (currency is not null) Show(currency.name, () => currency.Icon, currency.conversionAmountReq, quality: 1);
    }

    public void LootEntryClicked()
    {
        if (item is not null) Take($"{item.itemId}");
        if (curr is not null) Take($"{curr.id}");
    }

    protected override void OnLoaded()
    {
        itemNameLabel = Find<Label>("ItemName");
        countLabel = Find<Label>("CountLabel");
        itemQualityElement = Find("ItemQuality");
        itemIcon = Find("ItemIcon");
    }

    void Show(string name, Func<Picture?> icon, long count, int quality)
    {
        itemNameLabel?.Plain = name;
        if (itemIcon is not null) LateIcon.Show(itemIcon, icon);
        itemQualityElement?.Style.BackgroundColour = SelvaneSettings.Instance?.ItemQualityColor(quality);
        ShowCount(count);
    }

    /// <summary>
    /// A single piece shows no number: 1 gives an empty text, 5 gives "5".
    /// </summary>
    void ShowCount(long count) => countLabel?.Text = count > 1 ? $"{count}" : "";

    static void Take(string what)
    {
        // The target is read at the click, not when the row was filled. Without one nothing is
        // sent.
        if (Inventory.Instance?.lootTarget is { } corpse) NetworkAPI.SendTargetedCommand(corpse.ToLong(), $"/lootItem {what}");
    }
}
