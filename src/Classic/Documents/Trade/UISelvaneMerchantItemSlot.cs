namespace Selvane;

/// <summary>The icon of a ware. Dragging it into the bags is as good as a click.</summary>
public sealed class UISelvaneMerchantItemSlot : UISelvaneCellSlot
{
    Ware? ware;
    UISelvaneWaresWindow? window;

    public UISelvaneMerchantItemSlot() => SlotBehaviour = DraggableBehaviour.SourceOnly;

    public override string CardState => ItemStates.Merchant;
    public override bool IsWanted => ware is { IsWanted: true };
    protected override Element IconPlace => Need("item-icon");

    public void Show(Ware ware, UISelvaneWaresWindow window)
    {
        this.ware = ware;
        this.window = window;
        ShowIcon(ware.Item, ActivatableType.Item);
        UIActivatable?.CountText.Text = ware.Stock > 0 ? $"{ware.Stock}" : "";
    }

    /// <summary>Buys or sells the ware. With Alt the player says how many. Goods that a stall wants must be there to be sold.</summary>
    public override void Activate()
    {
        if (ware is not { Most: > 0 } chosen || window is not { IsVisible: true }) return;
        var isCounted = SelvaneInputSystemManager.Instance.Alt && (chosen is MerchantWare || chosen.IsWanted);
        if (isCounted) window.ShowPurchaseCountPanel(chosen);
        else chosen.Ask(window, 1, still: () => window.IsVisible);
    }
}
