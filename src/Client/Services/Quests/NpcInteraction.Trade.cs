/*
 * Sends purchases at once as a command to the merchant, and sales as a request after the player's
 * yes. Purchases are counted in the dealings until HandlePurchaseResponse takes them off again; by
 * that count _HandleMerchantList tells a list that came with a purchase from one that was asked
 * for. Confirm and NameOf serve the repairs as well.
 */
using Qel;
using static System.FormattableString;
using static Diya.Translations;

namespace Selvane;

// Buying from a merchant, and selling to one.
public sealed partial class NpcInteraction
{
    /// <summary>False when nothing was sent.</summary>
    public bool PurchaseItemFromMerchant(int itemID, int count)
    {
        // The merchant whose wares are listed goes before the one the player talks with.
        if ((MerchantId ?? NpcId) is not { } merchant) return false;
        SelvaneLogger.LogDebugMessage(Invariant($"PurchaseItemFromMerchant: /purchaseItem itemID={itemID} {count}"));
        if (!NetworkAPI.SendTargetedCommand(merchant.ToLong(), Invariant($"/purchaseItem {itemID} {count}"))) return false;
        var mine = dealings.Value;
        // Must run before lastPurchaseAt is renewed, because AwaitsPurchase depends on the old
        // time. If 2 answers never came and their time has run out, the count starts again at 1
        // instead of going to 3.
        mine.unansweredPurchases = mine.AwaitsPurchase ? mine.unansweredPurchases + 1 : 1;
        mine.lastPurchaseAt = Clock.Time;
        return true;
    }

    public void PurchaseItemConfirmed(object? item, bool response)
    {
        if (response && item is MerchantItem ware) PurchaseItemFromMerchant(ware.itemID, ware.count);
    }

    /// <summary>Names the price of the whole stack, and sells it at a yes. No merchant takes what is bound.</summary>
    public void SellItemToMerchant(SelvaneInventoryItem item)
    {
        if (!item.IsForMerchants)
        {
            SelvaneEventMessageHandler.Instance!.ProcessErrorEvent("CannotSellItem", item.templateId, "");
            return;
        }
        // The price is for one piece: 5 pieces at 3 each are asked about as "(x5)" for 15.
        var (currency, each) = item.SellPrice;
        var price = Inventory.Instance?.GetCostString(currency, each * item.count);
        Confirm($"{Say("Do you want to sell")} {NameOf(item)}{(item.count > 1 ? $" (x{item.count})" : "")} {Say("for")} {price}?", item, SellItemConfirmed);
    }

    public void SellItemConfirmed(object? item, bool response)
    {
        // The count is read from the stack when the yes comes, not when the question was put.
        if (response && item is SelvaneInventoryItem { itemId: { } id } stack) SellItemToMerchant(id, stack.count);
    }

    /// <summary>Sells without asking the player. False when nothing was sent.</summary>
    public bool SellItemToMerchant(OID itemOid, int count) =>
        NetworkAPI.SendRequest("inventory.SELL_ITEM", new() { ["sellType"] = "", ["itemOid"] = itemOid, ["count"] = count });

    void HandlePurchaseResponse(ReplyReader reply)
    {
        // Counted off before the result is read, so a reply without one still settles its
        // purchase.
        dealings.Value.unansweredPurchases--;
        var result = reply.Need<string>("result");
        if (result == "success") Raise("SOUND_SUCCESS");
        var failure = result switch
        {
            "insufficient_funds" => $"{Say("You do not have enough")} {reply.Need<string>("currency")} {Say("to purchase that item")}",
            "insufficient_space" => Say("You do not have any space in your bags to purchase that item"),
            "no_item" => Say("The merchant does not have that item available for purchase"),
            _ => null,
        };
        // Reached with null by a success and by any result not listed above, which therefore
        // passes without a message.
        if (failure is null) return;
        Raise("SOUND_FAILED", failure);
        Raise(EVENTS.ERROR_MESSAGE, failure);
    }

    /// <summary>Asks once, in whichever box the set-up has.</summary>
    void Confirm(string message, object? subject, Action<object?, bool> answer) => Question.Put(this, message, () => answer(subject, true));

    static string NameOf(SelvaneInventoryItem item) => RichText.Escape(SelvaneInventoryItem.Translate(item.name));
}
