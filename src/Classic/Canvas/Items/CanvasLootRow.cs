namespace Selvane;

/// <summary>A row that names a thing which the player can take, and how many there are.</summary>
public abstract class CanvasLootRow : CanvasPart
{
    public CanvasLabel? itemNameText, itemNameTextRich, countText, countTextRich;
    public CanvasPicture itemIcon = null!;

    /// <summary>Takes the colour of the item's quality.</summary>
    public CanvasGraphic? itemQuality;

    FoundThing? shown;

    public bool MouseEntered
    {
        set
        {
            if (!value) HideTooltip();
            else if (CanvasTooltip.Instance is not { IsPinned: true }) shown?.Item?.ShowTooltip(Object);
        }
    }

    public void LootEntryClicked() => shown?.Take();

    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();

    public void Show(FoundThing thing)
    {
        shown = thing;
        (itemNameText, itemNameTextRich).Write(thing.Name);
        (countText, countTextRich).Write(thing.Count > 1 ? $"{thing.Count}" : "");
        itemIcon.Picture = thing.Icon();
        var colour = SelvaneSettings.Instance?.ItemQualityColor(thing.Quality) ?? Colour.White;
        itemQuality?.Colour = colour;
        if (NamesItsQuality) (itemNameText, itemNameTextRich).Tint(colour);
    }

    /// <summary>Whether the name has the colour of the quality as well.</summary>
    protected abstract bool NamesItsQuality { get; }
}
