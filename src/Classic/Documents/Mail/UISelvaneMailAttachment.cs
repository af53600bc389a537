/*
 * Binds one cell of a letter to the item in it: the handlers are attached once, and
 * SetMailAttachmentData swaps the item they refer to.
 */
using Qel;

namespace Selvane;

/// <summary>Something that a letter holds. A click takes it out.</summary>
public sealed class UISelvaneMailAttachment
{
    readonly Element m_Root, m_iconImage, m_qualityImage;
    readonly Label m_countText;

    SelvaneInventoryItem? item;

    public UISelvaneMailAttachment(Element element, Action take)
    {
        m_Root = element;
        m_countText = element.Need<Label>("count");
        m_iconImage = element.Need("icon");
        m_qualityImage = element.Need("quality");
        element.On<PointerEnter>(_ => item?.ShowUITooltip(m_Root));
        element.On<PointerLeave>(static _ => UISelvaneTooltip.Instance?.Hide());
        element.On<Click>(_ => take());
    }

    public void SetMailAttachmentData(MailItem? enclosed)
    {
        // An empty or missing enclosure gives null, which hides the cell and leaves the pointer
        // handler without a tooltip to show.
        item = enclosed is { IsFilled: true } ? enclosed.item : null;
        m_Root.Displayed = item is not null;
        if (item is not { } thing) return;
        // The lambda holds the local thing and not the field, so it still returns this item's icon
        // after the cell has been given another.
        LateIcon.Show(m_iconImage, () => thing.Icon);
        m_qualityImage.Style.Tint = m_qualityImage.Style.BorderColour = SelvaneSettings.Instance?.ItemQualityColor(thing.quality);
        m_countText.Text = $"{enclosed!.count}";
    }
}
