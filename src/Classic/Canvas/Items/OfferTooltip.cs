namespace Selvane;

/// <summary>A button with an item on it, which shows the item's card when it is pressed. No played scene has it.</summary>
public sealed class OfferTooltip : CanvasPart
{
    public SelvaneInventoryItem? item;

    CanvasItemDisplay? itemDisplay;

    protected override void OnCreated()
    {
        itemDisplay = Get<CanvasItemDisplay>();
        if (itemDisplay is null) Log.Error("CanvasItemDisplay component not found on this button.", this);
    }

    protected override void OnStarted()
    {
        if (item is not null) itemDisplay?.SetItemData(item, null);
        if (Get<CanvasButton>() is { } button) button.Clicked += () => itemDisplay?.ItemClicked();
        else Log.Error("Button component not found on this button.", this);
    }
}
