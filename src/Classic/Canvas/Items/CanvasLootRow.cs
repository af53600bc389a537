namespace Selvane;

/// <summary>A row that names a thing which the player can take, and how many there are.</summary>
public abstract class CanvasLootRow : CanvasPart
{
    public CanvasLabel? itemNameText, itemNameTextRich, countText, countTextRich;
    public CanvasPicture itemIcon = null!;

    /// <summary>Takes the colour of the item's quality.</summary>
    public CanvasGraphic? itemQuality;

    public bool MouseEntered
    {
        set
        {
            if (!value) HideTooltip();
            else if (CanvasTooltip.Instance is not { IsPinned: true }) Explained?.ShowTooltip(Object);
        }
    }

    /// <summary>Null for what has no card.</summary>
    protected abstract SelvaneInventoryItem? Explained { get; }

    public abstract void LootEntryClicked();

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    protected Colour Show(string name, Picture? icon, int count, int quality)
    {
        var colour = SelvaneSettings.Instance?.ItemQualityColor(quality) ?? Colour.White;
        (itemNameText, itemNameTextRich).Write(SelvaneInventoryItem.Translate(name));
        (countText, countTextRich).Write(count > 1 ? $"{count}" : "");
        itemIcon.Picture = icon;
        itemQuality?.Colour = colour;
        return colour;
    }
}
