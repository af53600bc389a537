namespace Selvane;

/// <summary>The numbers on places for building materials, and the items that these take.</summary>
static class MaterialCount
{
    /// <summary>"3 / 5" of those that the player has and of those that are needed, or the second alone.</summary>
    public static string Of(SelvaneInventoryItem item, int count)
    {
        if (WorldBuilder.Instance is { showInConstructMaterialsFromBackpack: true })
            return $"{Inventory.Instance?.GetCountOfItem(item.templateId) ?? 0} / {count}";
        return count >= 1 ? $"{count}" : "";
    }

    /// <summary>The term of the reason why something may not lie in a place; null when it may.</summary>
    public static string? RefusalOf(SelvaneInventoryItem item, SelvaneInventoryItem? needed)
    {
        if (WorldBuilder.Instance is not { itemsForUpgradeMustBeInserted: true }) return "The materials are taken from your bags.";
        return item.templateId == needed?.templateId ? null : "This is not what is needed here.";
    }
}
