using System.Globalization;

namespace Selvane;

/// <summary>One item, or one currency, that can be taken.</summary>
public sealed class CanvasLootListEntry : CanvasLootRow
{
    SelvaneInventoryItem? item;
    int currency;

    public void SetLootEntryDetails(SelvaneInventoryItem item)
    {
        (this.item, currency) = (item, 0);
        Show(item.name, item.Icon, item.count, item.quality);
    }

    public void SetLootEntryDetails(int currencyId, int count)
    {
        (item, currency) = (null, currencyId);
        var money = Inventory.Instance?.GetCurrency(currencyId);
        Show(money?.name ?? "Unknown Currency", money?.Icon ?? SelvaneSettings.Instance?.defaultItemIcon, count, quality: 1);
    }

    public override void LootEntryClicked()
    {
        if (Inventory.Instance?.lootTarget is not { } corpse) return;
        var what = item?.itemId?.ToString() ?? currency.ToString(CultureInfo.InvariantCulture);
        NetworkAPI.SendTargetedCommand(corpse.data, $"/lootItem {what}");
    }

    protected override SelvaneInventoryItem? Explained => item;
}
