using Qel;

namespace Selvane;

/// <summary>
/// An item that is only shown: its icon in a frame of its quality, the count, and the name beside it. Its card opens under the pointer.
/// </summary>
public sealed class UISelvaneItemDisplay : Element
{
    Element? uiIconFrame, uiIcon;
    Label? uiCount, uiTitle;
    SelvaneInventoryItem? item;

    public UISelvaneItemDisplay()
    {
        On<PointerEnter>(_ => item?.ShowUITooltip(uiIcon));
        On<PointerLeave>(_ => item?.HideUITooltip());
    }

    public bool ShowTitle { get; set; } = true;
    public bool ShowCount { get; set; } = true;

    /// <summary>The parts have classes that begin with it, such as "ItemDisplay__frame".</summary>
    public string ClassStyle { get; set; } = "ItemDisplay";

    /// <summary>Without an item it looks as the style sheet says.</summary>
    public void SetItemData(SelvaneInventoryItem? item)
    {
        // One that is made by code is never loaded from a layout.
        if (uiIconFrame is null) Build();
        this.item = item;
        Colour? quality = item is null ? null : SelvaneSettings.Instance?.ItemQualityColor(item.quality);
        uiTitle?.Plain = item is null ? "" : SelvaneInventoryItem.Translate(item.name);
        uiTitle?.Style.Colour = quality;
        uiCount?.Text = item is { count: > 1 } ? $"{item.count}" : "";
        uiIconFrame!.Style.Tint = uiIconFrame.Style.BorderColour = quality;
        if (item is null) LateIcon.Clear(uiIcon!);
        else LateIcon.Show(uiIcon!, () => item.Icon);
    }

    public void Reset() => SetItemData(null);

    protected override void OnLoaded() => Build();

    void Build()
    {
        IgnoresPointer = true;
        Add(uiIconFrame = new() { Name = "Icon-frame", Classes = { ClassStyle + "__frame" } });
        uiIconFrame.Add(uiIcon = new() { Name = "Icon", Classes = { ClassStyle + "__icon" } });
        if (ShowCount) uiIcon.Add(uiCount = new() { Name = "Count", Classes = { ClassStyle + "__count" }, IgnoresPointer = true });
        if (ShowTitle) Add(uiTitle = new("Item Display") { Name = "Title", Classes = { ClassStyle + "__title" }, IgnoresPointer = true });
    }
}
