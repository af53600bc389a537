/*
 * Runs the panel on which a number of pieces is chosen before a trade. The ware doubles as the
 * open state: Open sets it and Close clears it. The plus and minus buttons change the count and
 * write it into the field, while typing changes the count and redraws only the sum. SetElement has
 * to come first, as the other methods use the parts it finds.
 */
namespace Selvane;

/// <summary>Asks how many pieces of a ware change hands, and shows what they come to. Its button trades without another question.</summary>
sealed class UISelvanePurchaseCount
{
    readonly PieceCount count = new();
    readonly UISelvaneCurrencyDisplay sumCost = new() { ReverseOrder = true };
    Element purchaseCountPanel = null!, minusButton = null!;
    UITextField purchaseCountText = null!;
    Ware? ware;

    public bool IsOpen => ware is not null;

    public void SetElement(Element panel, Wiring wiring)
    {
        purchaseCountPanel = panel;
        minusButton = panel.Need("minus-button");
        purchaseCountText = panel.Need<UITextField>("item-count");
        sumCost.SetElement(panel.Need("currency-sum"));
        wiring.Click(minusButton, () => Step(-1));
        wiring.Click(panel.Need("plus-button"), () => Step(1));
        wiring.Click(panel.Need("cancel-button"), Close);
        wiring.Click(panel.Need("purchase-button"), Trade);
        wiring.Return(purchaseCountText, Trade);
        wiring.Return(DocumentUi.Hud, panel.Need("purchase-button").TakeReturn);
        // Typed text is not written back, so the field keeps what the player is in the middle of
        // entering.
        wiring.On<ValueChange<string>>(purchaseCountText, change =>
        {
            count.Type(change.Value);
            ShowSum();
        });
        Close();
    }

    public void Open(Ware ware)
    {
        this.ware = ware;
        // The count starts anew with this ware's limit before WriteCount shows it, or the last
        // ware's number would appear.
        count.Start(ware.Most);
        purchaseCountPanel.Need<Label>("item-name").Plain = ware.Name;
        purchaseCountPanel.Need<Button>("purchase-button").Text = ware.IsWanted ? "Sell" : "Buy";
        purchaseCountPanel.Displayed = true;
        WriteCount();
    }

    public void Close()
    {
        ware = null;
        purchaseCountPanel.Displayed = false;
    }

    /// <summary>Stays open while there is no count.</summary>
    void Trade()
    {
        if (ware is not { } chosen || count.Value < 1) return;
        // A trade that returns false leaves the panel open with its count.
        if (chosen.Trade(count.Value)) Close();
    }

    void Step(int by)
    {
        count.Step(by);
        WriteCount();
    }

    void WriteCount()
    {
        // Set silently so that a step is not taken for typing; the sum is therefore refreshed
        // here.
        purchaseCountText.SetSilently($"{count.Value}");
        ShowSum();
    }

    void ShowSum()
    {
        if (ware is null) return;
        // Hidden, the button still keeps its space, so the others do not shift.
        minusButton.Style.Visibility = count.CanShrink ? Visibility.Visible : Visibility.Hidden;
        sumCost.SetData(ware.Currency, ware.Price(count.Value));
    }
}
