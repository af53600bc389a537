/*
 * Draws one reward row, either an item (SetData) or an amount of experience (SetExpData). Both
 * overwrite the item and the click handler, so one row can serve different rewards in turn. The
 * pointer and click handlers are attached once and read those fields when they run.
 */
using Qel;

namespace Selvane;

/// <summary>Something that a quest gives. Where the player may choose, a click picks it. Under the pointer an item opens its card.</summary>
public sealed class UISelvaneQuestRewardEntry
{
    const string ChosenClass = "quest-reward-slot-selected";

    readonly Button m_container;
    readonly Label m_itemName, m_itemCount;
    readonly Element m_itemIcon, m_itemQuality;

    SelvaneInventoryItem? item;
    OnItemClicked? itemClickedFunction;

    public UISelvaneQuestRewardEntry(Element root)
    {
        Root = root;
        root.UserData = this;
        m_container = root.Need<Button>("quest-reward-slot");
        m_itemName = root.Need<Label>("reward-item-name");
        m_itemCount = root.Need<Label>("slot-item-count");
        m_itemIcon = root.Need("slot-item-image");
        m_itemQuality = root.Need("slot-image");
        m_container.Clicked += ItemClicked;
        // Experience leaves item null, so no card opens for it.
        root.On<PointerEnter>(_ => item?.ShowUITooltip(m_itemIcon));
        root.On<PointerLeave>(_ => item?.HideUITooltip());
    }

    public Element Root { get; }

    public void SetData(QuestRewardEntry data, OnItemClicked? itemClickedFunction)
    {
        item = data.item;
        this.itemClickedFunction = itemClickedFunction;
        m_itemName.Plain = item is null ? "" : SelvaneInventoryItem.Translate(item.name);
        // A single item shows no number: a count of 1 gives an empty text, a count of 3 gives the
        // digits.
        m_itemCount.Text = item is { count: > 1 } ? QuestGains.Digits(item.count) : "";
        ShowFrame(item?.quality ?? 0);
        // The lambda holds this very item and not the field, which a later refill may replace
        // before the icon is asked for.
        if (item is { } shown) LateIcon.Show(m_itemIcon, () => shown.Icon);
        else LateIcon.Clear(m_itemIcon);
        // Without a handler there is nothing to choose, and the button is disabled.
        m_container.Enabled = itemClickedFunction is not null;
    }

    public void SetExpData(int count)
    {
        // Clears what an earlier item left in the row, so that neither its card nor its click
        // handler outlives it.
        item = null;
        itemClickedFunction = null;
        m_itemName.Text = QuestGains.NameOfExperience(count);
        m_itemCount.Text = QuestGains.Digits(count);
        ShowFrame(0);
        LateIcon.Show(m_itemIcon, static () => SelvaneSettings.Instance?.expIcon);
        m_container.Enabled = false;
    }

    public void Selected(bool selected) => m_container.Classes.Set(ChosenClass, selected);
    public void ItemClicked() => itemClickedFunction?.Invoke(item);

    void ShowFrame(int quality) => m_itemQuality.Style.BorderColour = m_itemQuality.Style.Tint = SelvaneSettings.Instance?.ItemQualityColor(quality);
}
