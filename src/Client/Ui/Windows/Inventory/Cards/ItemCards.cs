using Selvane;

namespace Qel;

/// <summary>Opens the card of an item beside its cell, with its buttons and what is worn in its place.</summary>
/// <param name="frame">The cards stand beside it.</param>
sealed class ItemCards(Element frame, ILiveInventorySource source, ItemVerbs verbs)
{
    /// <summary>The place of the item whose card was shown last.</summary>
    InvSlotRef cardOf;

    public static void HideCards()
    {
        QelTooltip.Hide();
        QelTooltip.HideMini();
    }

    public void ShowDetail(InvSlotRef place, Element anchor)
    {
        if (place.item is not { } shown || !source.TryGetSelvaneItem(place, out var item))
        {
            QelTooltip.Hide();
            return;
        }
        SelvaneInventoryItem? worn = null;
        if (place.IsBagCell && shown.IsEquippable) source.TryGetSelvaneItem(source.Worn(shown.equipSlot), out worn);
        if (QelTooltip.IsKeptByPress) return;
        cardOf = place;
        QelTooltip.ShowItem(item, anchor, verbs.ActionsFor(place), frame, worn, noCompare: place.IsEquipCell);
    }

    /// <summary>Shows the card of one of the bags themselves, which lies in no cell.</summary>
    public void ShowBag(SelvaneInventoryItem bag, Element anchor, QelTooltip.CardAction action)
    {
        cardOf = InvSlotRef.None;
        QelTooltip.ShowItem(bag, anchor, [action], frame, noCompare: true);
    }

    /// <summary>A card does not outlast its item's place: its buttons would promise what is no longer true.</summary>
    public void DropStaleCard()
    {
        if (cardOf.item is not { } item) return;
        var present = cardOf.equipSlot is { } slot ? source.EquippedIn(slot) : source.ItemAt(cardOf.bag, cardOf.slot);
        if (present?.id == item.id) return;
        cardOf = InvSlotRef.None;
        QelTooltip.HideForOtherStack();
    }
}
