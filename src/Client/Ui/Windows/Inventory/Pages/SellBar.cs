/*
 * Sells one piece of the selected bag item to an open merchant. PaintSell sets the button and its
 * texts from the current selection, and OnSell tests the same condition again before it asks the
 * source. Only a refused request is logged here.
 */
namespace Qel;

/// <summary>The bar below the narrow bags, which sells the chosen item.</summary>
sealed class SellBar
{
    readonly NamedParts parts;
    readonly ILiveInventorySource source;
    readonly InventoryFace face;

    public SellBar(Wiring wiring, Element root, ILiveInventorySource source, InventoryFace face)
    {
        parts = new(root);
        this.source = source;
        this.face = face;
        wiring.Click(parts["iv_sell"], OnSell);
    }

    /// <summary>
    /// Worn items are left out, as only a bag cell qualifies. A null item fails the pattern too.
    /// </summary>
    bool CanSellSelection => face is { IsSelling: true, Selected: { IsBagCell: true, item.IsSellable: true } };

    public void PaintSell()
    {
        var ware = source.IsTrading ? face.Selected.item : null;
        parts["iv_sell"].Enabled = CanSellSelection;
        parts.Mark("iv_sell", "iv__ab--off", !CanSellSelection);
        parts.Set("iv_sellwhat", ware switch
        {
            { count: >= 2 } => $"{RichText.Escape(ware.name)}  ×{ware.count:N0}",
            not null => RichText.Escape(ware.name),
            null => source.IsTrading ? "Tap an item to sell it." : "No merchant is open.",
        });
        // The first match wins: a wide window or no item gives plain "SELL", then a worn item is
        // told to come off before its price matters, and only then is sellability judged.
        parts.Set("iv_sell_t", !face.IsNarrow || ware is null ? "SELL"
            : face.Selected.IsEquipCell ? "UNEQUIP FIRST"
            : ware.IsSellable ? $"SELL 1 · {RichText.Escape(ware.costText)}"
            : "NOT FOR SALE");
    }

    /// <summary>The merchant's window tells of the sale.</summary>
    void OnSell()
    {
        if (CanSellSelection && source.Sell(face.Selected, 1) is not InvResult.Sent and var refusal)
            Log.Warning($"[Qel Inventory] sell refused: {refusal}");
    }
}
