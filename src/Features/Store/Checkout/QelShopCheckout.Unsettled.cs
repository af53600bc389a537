namespace Qel;

// Orders that are placed and not yet paid for or proven. Money may be on its way for them, so they outlast the card and the store.
public sealed partial class QelShopCheckout
{
    /// <summary>All that it takes to show an order's card again, with what the player has entered there.</summary>
    sealed record Unsettled(string Account, Reply Placed, Method Method, string ItemName, Picture? Icon, long Price, int Qty)
    {
        public string Reference { get; set; } = "";
        /// <summary>The picture of the receipt, as a JPEG that is small enough to send.</summary>
        public byte[]? Receipt { get; set; }
        public string ReceiptName { get; set; } = "";
    }

    /// <summary>The unsettled orders by their ids.</summary>
    static readonly Dictionary<int, Unsettled> waiting = [];

    /// <summary>The order whose card is shown.</summary>
    Unsettled? shown;

    /// <summary>Whether the card was put away while it waited for an answer, which brings it back.</summary>
    bool isAside;

    /// <summary>Whether <see cref="Resume"/> leads back to an order.</summary>
    public static bool Awaits(OrderRow order) =>
        order.state is "receipt" or "unpaid" && waiting.GetValueOrDefault(order.order)?.Account == TokenKey;

    /// <summary>Shows the order's card as it was left.</summary>
    public void Resume(int order)
    {
        if (waiting.GetValueOrDefault(order) is not { } left) return;
        (price, chosen) = (left.Price, left.Method);
        Open(left.ItemName, left.Icon, Practice);
        qty = left.Qty;
        if (string.IsNullOrEmpty(left.Placed.payUrl)) ShowPayTo(left.Placed);
        else ShowFinish(left.Placed, opensAtOnce: false);
    }

    /// <summary>The store closes. An order that is not settled, and a purchase under way, are found at the next visit as they were.</summary>
    public void PutAway()
    {
        if (shown is null && !Busy) Close();
    }

    Unsettled Keep(Reply order)
    {
        if (waiting.GetValueOrDefault(order.order) is not { } known || known.Account != TokenKey)
            waiting[order.order] = known = new(TokenKey, order, chosen, itemName, icon, price, qty);
        return known;
    }

    /// <summary>The card goes, and what it waits for does not.</summary>
    void StepAside()
    {
        isAside = true;
        layer?.Displayed = false;
    }

    /// <summary>Whether a purchase is still under way. No other can begin before its answer, so its card comes back.</summary>
    bool ReturnsToPurchase()
    {
        if (!Busy) return false;
        StepBack();
        return true;
    }

    void StepBack()
    {
        if (!isAside) return;
        isAside = false;
        layer?.Displayed = true;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => waiting.Clear();
}
