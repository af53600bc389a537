namespace Qel;

// The bags alone, beside a merchant or a stall: when that face is shown, the purse, and the bar for selling.
public sealed partial class QelInventoryWindow
{
    bool commerce, stallBeside;

    // Who asked for the narrow face, or for the window, and so may take it back.
    bool commerceByTrade, compactByStall, openedByStall;

    bool IsSelling => commerce && source.IsTrading;
    bool CanSellSelection => IsSelling && selected is { IsBagCell: true, item.IsSellable: true };

    /// <summary>The merchant's window has closed.</summary>
    public static void CommerceEnded()
    {
        if (Instance is not { } window) return;
        (window.source as SelvaneInventorySource)?.EndTrading();
        window.FollowTrade();
        window.PaintSoon();
    }

    /// <summary>The stall window has opened, or closed.</summary>
    public static void StallBeside(bool on)
    {
        if (Instance is not { } window || window.stallBeside == on) return;
        window.stallBeside = on;
        if (on) window.JoinStall();
        else window.LeaveStall();
        window.PaintSoon();
    }

    void JoinStall()
    {
        LendBags();
        if (!commerce)
        {
            commerce = true;
            commerceByTrade = false;
            compactByStall = true;
        }
        if (!IsOpen) openedByStall = ToggleChecked();
    }

    void LeaveStall()
    {
        if (compactByStall && !commerceByTrade) commerce = false;
        if (openedByStall) Close();
        compactByStall = openedByStall = false;
        ReturnToVend();
    }

    void FollowTrade()
    {
        if (source.IsTrading && !commerce)
        {
            // A tap is to sell now, and not to lay out a stall.
            LendBags();
            if (IsBuilt) petPage.Popup.Close();
            commerce = commerceByTrade = true;
        }
        else if (!source.IsTrading && commerceByTrade)
        {
            commerce = commerceByTrade = false;
            ReturnToVend();
        }
    }

    void BuildCommerce(Wiring wiring)
    {
        wiring.Click(Need("iv_sell"), OnSell);
        wiring.Tap(Need("iv_expand"), () =>
        {
            // The narrow face has room for neither.
            ExitVend();
            petPage.Popup.Close();
            commerce = !commerce;
            commerceByTrade = false;
            PaintSoon();
        });
    }

    void PaintCoin()
    {
        var currencies = source.Currencies;
        if (currencies is [var first, ..])
        {
            PaintCoin("iv_coin", first);
        }
        else
        {
            Need<Label>("iv_coin").Text = "—";
            Need<Label>("iv_coin_k").Text = source.IsConnected ? "NO CURRENCY DATA" : "NO CONNECTION";
        }
        Need("iv_coin2w").Classes.Set("iv__coin--none", currencies.Count < 2);
        if (currencies is [_, var second, ..]) PaintCoin("iv_coin2", second);
    }

    void PaintCoin(string name, InvCurrency currency)
    {
        Need<Label>(name).Text = $"{currency.amount:N0}";
        Need<Label>(name + "_k").Plain = InventoryWords.Title(currency.name);
        var mark = Need(name + "_m");
        mark.Parent?.Classes.Set("iv__coin--faced", QelCurrencyArt.Apply(mark, currency.id));
    }

    void PaintSell()
    {
        var ware = source.IsTrading ? selected.item : null;
        var button = Need("iv_sell");
        button.Enabled = CanSellSelection;
        button.Classes.Set("iv__ab--off", !CanSellSelection);
        Need<Label>("iv_sellwhat").Text = ware switch
        {
            { count: >= 2 } => $"{RichText.Escape(ware.name)}  ×{ware.count:N0}",
            not null => RichText.Escape(ware.name),
            null => source.IsTrading ? "Tap an item to sell it." : "No merchant is open.",
        };
        Need<Label>("iv_sell_t").Text = !commerce || ware is null ? "SELL"
            : selected.IsEquipCell ? "UNEQUIP FIRST"
            : ware.IsSellable ? $"SELL 1 · {RichText.Escape(ware.costText)}"
            : "NOT FOR SALE";
    }

    /// <summary>The merchant's window tells of the sale.</summary>
    void OnSell()
    {
        if (CanSellSelection && source.Sell(selected, 1) is not InvResult.Sent and var refusal) Log.Warning($"{Tag} sell refused: {refusal}");
    }
}
