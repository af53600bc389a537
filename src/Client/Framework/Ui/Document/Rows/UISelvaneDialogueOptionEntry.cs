/*
 * Draws one dialogue option with its text, kind and price, and starts its interaction on a click.
 * SetElement finds the parts and hooks the pointer once, and has to come before SetData, which
 * stores the entry and draws it. The price has two independent places, one for a currency and one
 * for an item, so an entry can show both, one or neither.
 */
using Qel;

namespace Selvane;

/// <summary>A row of the dialogue window: one thing that the player can say, and what it costs.</summary>
public sealed class UISelvaneDialogueOptionEntry
{
    const string KindClass = "rep__g--";

    Label? m_text;
    Element? m_Icon, m_payItemIcon, m_payCurrency, m_container;
    NpcInteractionEntry? interaction;
    SelvaneInventoryItem? payItem;
    string cost = "", kind = "";

    public void SetElement(Element element)
    {
        m_text = element.Find<Label>("dialogue-option-text");
        m_Icon = element.Find("dialogue-option-image");
        m_payItemIcon = element.Find("dialogue-option-item-image");
        m_payCurrency = element.Find("dialogue-option-currency-image");
        // Looked up as a Button, so a container of another type is not found. The row then has no
        // click, and Show and Hide have no element to act on.
        m_container = element.Find<Button>("dialogue-option-container");
        m_container?.On<Click>(_ => Clicked());

        // A row is filled again and again: what it explains is asked when the pointer comes.
        m_payCurrency?.On<PointerEnter>(_ => MiniTooltips.Show(m_payCurrency, cost));
        m_payCurrency?.On<PointerLeave>(_ => UISelvaneMiniTooltip.Instance?.Hide());
        m_payItemIcon?.On<PointerEnter>(_ => payItem?.ShowUITooltip(m_payItemIcon));
        m_payItemIcon?.On<PointerLeave>(_ => payItem?.HideUITooltip());
    }

    public void SetData(NpcInteractionEntry entry)
    {
        interaction = entry;
        m_container?.Meaning = entry.Meaning;
        m_text?.Text = QuestTerms.TitleOf(entry);
        ShowKind(QelDialogueWindow.KindFor(entry.interactionType));

        // Both the currency id and the amount must be above 0: currency 3 with amount 0 counts as
        // free.
        var costs = entry is { currency: > 0, currencyAmmount: > 0 };
        cost = costs ? Inventory.Instance?.GetCostString(entry.currency, entry.currencyAmmount) ?? "" : "";
        // Set to null for an entry without an item, so that the tooltip handlers do not show the
        // item of the entry before.
        payItem = entry.itemId > 0 ? SelvanePrefabManager.Instance?.LoadItem(entry.itemId) : null;
        ShowPrice(m_payCurrency, costs, () => SelvanePrefabManager.Instance?.GetCurrencyIconByID(entry.currency));
        ShowPrice(m_payItemIcon, entry.itemId > 0, () => payItem?.Icon);
    }

    public void Clicked() => interaction?.StartInteraction();
    public void Show() => UITools.ShowElement(m_container);
    public void Hide() => UITools.HideElement(m_container);

    void ShowKind(string shown)
    {
        // The field kind remembers which class the icon carries. Going from kind "a" to "b"
        // removes "rep__g--a" and adds "rep__g--b"; without the removal a reused row would collect
        // the looks of all its entries.
        m_Icon?.Classes.Remove(KindClass + kind);
        m_Icon?.Classes.Add(KindClass + (kind = shown));
    }

    /// <summary>One that costs nothing keeps its room, so that the rows stay in line.</summary>
    static void ShowPrice(Element? element, bool isAsked, Func<Picture?> icon)
    {
        if (element is null) return;
        element.Style.Visibility = isAsked ? Visibility.Visible : Visibility.Hidden;
        // The picture is cleared when nothing is asked, because the row may still hold the one of
        // an earlier entry.
        if (isAsked) LateIcon.Show(element, icon);
        else LateIcon.Clear(element);
    }
}
