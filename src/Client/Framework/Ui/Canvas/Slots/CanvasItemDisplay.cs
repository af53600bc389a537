namespace Selvane;

public delegate void OnItemClicked(SelvaneInventoryItem? item);

/// <summary>An item to look at. Its owner fills it; it takes no drops and asks nothing of the server.</summary>
public sealed class CanvasItemDisplay : CanvasPart, IClickable
{
    readonly Wiring wiring = new();

    public CanvasLabel? countText, RichCountText, itemName, RichItemName;

    /// <summary>The picture of the button on the cell stands in for it.</summary>
    public CanvasPicture? itemIcon;

    public CanvasGraphic? itemQuality;
    public bool resetDisableQuality;
    public int slotNum;
    public Colour selectedColor = Colour.FromBytes(255, 235, 4);

    /// <summary>Shown while the cell is selected, for one whose ground is too dark to show a tint.</summary>
    public SceneObject? selectedMark;

    SelvaneInventoryItem? item;
    OnItemClicked? itemClickedFunction;

    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            if (!value || item is null) HideTooltip();
            else if (CanvasTooltip.Instance is not { IsPinned: true }) item.ShowTooltip(Object);
        }
    }

    /// <summary>Shows as many cells as there are items.</summary>
    public static void Fill(List<CanvasItemDisplay> cells, SelvaneInventoryItem[] items)
    {
        foreach (var (place, cell) in cells.Index())
        {
            cell.Object.Active = place < items.Length;
            if (place < items.Length) cell.SetItemData(items[place], null);
            else cell.Reset();
        }
    }

    public void SetItemData(SelvaneInventoryItem? item, OnItemClicked? itemClickedFunction)
    {
        this.item = item;
        this.itemClickedFunction = itemClickedFunction;
        var colour = item is null ? Colour.White : SelvaneSettings.Instance?.ItemQualityColor(item.quality) ?? Colour.White;
        Tint(colour, isSelected: false);
        itemQuality?.Colour = colour;
        if (item is not null || resetDisableQuality) itemQuality?.Enabled = item is not null;
        itemIcon?.Enabled = item is not null;
        ShowIcon();
        (countText, RichCountText).Write(CanvasSelvaneActivatable.StackText(item?.count ?? 0));
        if (item is not null) (itemName, RichItemName).Write(SelvaneInventoryItem.Translate(item.name));
    }

    public void Reset()
    {
        SetItemData(null, null);
        (itemName, RichItemName).Write("");
    }

    /// <summary>For owners to bind to a button of their own.</summary>
    public void ItemClicked()
    {
        itemClickedFunction?.Invoke(item);
        item?.ShowTooltip(Object);
    }

    public void Selected(bool select) => Tint(select ? selectedColor : Colour.White, select);
    public void HideTooltip() => CanvasTooltip.Instance?.HideUnlessPinned();
    public void OnPointerClick(CanvasPointer pointer) => item?.ShowTooltip(Object);

    protected override void OnStarted() => wiring.Event(EVENTS.ITEM_ICON_UPDATE, ShowIcon);
    protected override void OnDestroyed() => wiring.Dispose();

    void Tint(Colour colour, bool isSelected)
    {
        Get<CanvasPicture>()?.Colour = colour;
        selectedMark?.Active = isSelected;
    }

    void ShowIcon()
    {
        if (item is null) return;
        itemIcon?.Enabled = true;
        (itemIcon ?? Get<CanvasButton>()?.Target as CanvasPicture)?.Picture = item.Icon ?? Picture.None;
    }
}
