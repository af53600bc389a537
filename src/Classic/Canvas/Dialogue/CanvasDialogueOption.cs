/*
 * Paints one reply of a talk and starts its interaction when clicked. SetNpcInteraction keeps the
 * entry for Meaning and ActionClicked, then sets title, kind icon, cost and item from it. The
 * dialogue panel gives the same row a different reply on later pages, so each optional part is
 * switched off as well as on, or it would linger from the reply before.
 */
using Qel;

namespace Selvane;

/// <summary>One thing that the player can say, with what it costs and the item that it is about.</summary>
public sealed class CanvasDialogueOption : CanvasPart, IMeaningful
{
    public CanvasPicture? icon;
    public CanvasItemDisplay? itemIcon;
    public CanvasMiniTooltipEvent? currencyIcon;
    public CanvasLabel? optionText, RichOptionText;

    // One for each kind of reply.
    public Picture? newQuestSprite, progressQuestSprite, dialogueSprite, merchantSprite, bankSprite, repairSprite, abilitySprite, auctionSprite;
    public Picture? mailSprite, gearModificationSprite, guildWarehouseSprite;

    /// <summary>The reply that the row shows.</summary>
    public NpcInteractionEntry? interaction;

    public object? Meaning => interaction?.Meaning;

    public void SetNpcInteraction(NpcInteractionEntry entry)
    {
        interaction = entry;
        (optionText, RichOptionText).WritePlain(QuestTerms.TitleOf(entry));
        var sprite = SpriteOf(entry.interactionType);
        icon?.Picture = sprite ?? Picture.None;
        icon?.Enabled = sprite is not null;

        // A cost is shown only when both the currency and the amount are above zero; either one
        // alone hides it.
        var costs = entry is { currency: > 0, currencyAmmount: > 0 };
        currencyIcon?.Object.Active = costs;
        if (costs) currencyIcon?.dectName = Inventory.Instance?.GetCostString(entry.currency, entry.currencyAmmount) ?? "";

        itemIcon?.Object.Active = entry.itemId > 0;
        // An item id of zero or less means no item, and nothing is loaded for it.
        if (entry.itemId > 0 && SelvanePrefabManager.Instance?.LoadItem(entry.itemId) is { } item) itemIcon?.SetItemData(item, null);
    }

    public void ActionClicked() => interaction?.StartInteraction();

    /// <summary>
    /// KindFor sorts the type into a kind first. A type of no listed kind gets the talk picture if
    /// IsTalk accepts it, and otherwise null, which turns the icon off.
    /// </summary>
    Picture? SpriteOf(string type) => QelDialogueWindow.KindFor(type) switch
    {
        "quest" => newQuestSprite,
        "progress" => progressQuestSprite,
        "shop" => merchantSprite,
        "bank" => bankSprite,
        "repair" => repairSprite,
        "auction" => auctionSprite,
        "mail" => mailSprite,
        "upgrade" => gearModificationSprite,
        "vault" => guildWarehouseSprite,
        "learn" => abilitySprite,
        _ => QelDialogueWindow.IsTalk(type) ? dialogueSprite : null,
    };
}
