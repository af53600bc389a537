/*
 * Draws an item's icon, name, count and quality colour into a cell, and on a click reports the
 * item to a callback and opens its tooltip. SetElement has to come before SetItemData, since it
 * only finds the parts and does not draw data that was set earlier.
 */
using Qel;

namespace Selvane;

/// <summary>Shows an item in a cell from which it cannot be dragged. A click opens its card.</summary>
public sealed class UISelvaneItemSlotDisplay
{
    public int slotNum;

    Element? m_Root, m_itemIcon, m_itemQuality;
    Label? m_itemName, m_countText;
    Action<SelvaneInventoryItem?>? itemClickedFunction;

    public SelvaneInventoryItem? item { get; private set; }

    /// <summary>Finds "icon", "count", "item-name" and "quality"; a cell may lack any of them.</summary>
    public void SetElement(Element element)
    {
        m_Root = element;
        m_itemIcon = element.Find("icon");
        m_itemQuality = element.Find("quality");
        m_itemName = element.Find<Label>("item-name");
        m_countText = element.Find<Label>("count");
        element.On<Click>(_ => ItemClicked());
    }

    public void SetItemData(SelvaneInventoryItem? item, Action<SelvaneInventoryItem?>? itemClickedFunction = null)
    {
        this.item = item;
        this.itemClickedFunction = itemClickedFunction;
        if (m_itemIcon is not null)
        {
            if (item is null) LateIcon.Clear(m_itemIcon);
            else LateIcon.Show(m_itemIcon, () => item.Icon);
        }
        m_countText?.Text = item is { count: > 1 } ? $"{item.count}" : "";
        m_itemName?.Plain = item is null ? "" : SelvaneInventoryItem.Translate(item.name);
        m_itemQuality?.Displayed = item is not null;
        // An empty cell takes the colour of quality 1. The one colour goes to both the border and
        // the tint.
        m_itemQuality?.Style.Tint = m_itemQuality.Style.BorderColour = SelvaneSettings.Instance?.ItemQualityColor(item?.quality ?? 1);
    }

    /// <summary>
    /// This drops the click callback too, as the parameter left out is null.
    /// </summary>
    public void Reset() => SetItemData(null);
    public void Show() => UITools.ShowElement(m_Root);
    public void Hide() => UITools.HideElement(m_Root);

    public void ItemClicked()
    {
        // The callback runs first and gets null for an empty cell. The item is read again
        // afterwards, so if the callback refills the cell, the tooltip is that of the new item.
        itemClickedFunction?.Invoke(item);
        item?.ShowUITooltip(m_Root);
    }
}
