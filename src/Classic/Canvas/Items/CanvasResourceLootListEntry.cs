namespace Selvane;

/// <summary>One stack that was gathered, its name in the colour of its quality.</summary>
public sealed class CanvasResourceLootListEntry : CanvasLootRow
{
    ResourceItem? resource;

    protected override SelvaneInventoryItem? Explained => resource?.item;

    public void SetResourceLootEntryDetails(ResourceItem resource)
    {
        this.resource = resource;
        var item = resource.item;
        var colour = Show(item?.name ?? "", item?.Icon ?? SelvaneSettings.Instance?.defaultItemIcon, resource.count, item?.quality ?? 1);
        (itemNameText, itemNameTextRich).Tint(colour);
    }

    public override void LootEntryClicked()
    {
        if (Explained is { } item) Crafting.Instance?.LootResource(item);
    }
}
