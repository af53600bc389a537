namespace Selvane;

/// <summary>Asks how many pieces of a ware change hands, and shows what they come to. Its button trades without another question.</summary>
public sealed class CanvasPurchaseCount : CanvasPart, IMeaningful
{
    readonly PieceCount count = new();

    public CanvasField? purchaseCountText, RichPurchaseCountText;
    public SceneObject? minusButton;
    public CanvasLabel? itemName, itemNameRich;

    /// <summary>The smallest coin first.</summary>
    public List<CanvasCurrency> sumCost = [];

    /// <summary>They say whether the player buys or sells.</summary>
    public SceneObject? purchaseButton, sellButton;

    Ware? ware;

    public bool IsOpen => Object.Active;

    public void Open(Ware ware)
    {
        this.ware = ware;
        count.Start(ware.Most);
        (itemName, itemNameRich).WritePlain(ware.Name);
        purchaseButton?.Active = !ware.IsWanted;
        sellButton?.Active = ware.IsWanted;
        Object.Active = true;
        WriteCount();
    }

    public void ReduceMultipleCount() => Step(-1);
    public void IncreaseMultipleCount() => Step(1);

    /// <summary>For the field, after each change.</summary>
    public void UpdatePurchaseCount(string typed)
    {
        count.Type(typed);
        ShowSum();
    }

    /// <summary>Stays open while there is no count.</summary>
    public void PurchaseMultiple()
    {
        if (ware is not { } chosen || count.Value < 1) return;
        if (chosen.Trade(count.Value)) CancelPurchase();
    }

    public void CancelPurchase()
    {
        ware = null;
        Object.Active = false;
    }

    void Step(int by)
    {
        count.Step(by);
        WriteCount();
    }

    void WriteCount()
    {
        purchaseCountText?.SetSilently($"{count.Value}");
        RichPurchaseCountText?.SetSilently($"{count.Value}");
        ShowSum();
    }

    void ShowSum()
    {
        if (ware is null) return;
        minusButton?.Active = count.CanShrink;
        sumCost.Show(ware.Currency, ware.Price(count.Value), smallestFirst: true);
    }
}
