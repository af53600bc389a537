namespace Selvane;

/// <summary>The icon of a ware. It can be dragged into the bags, which is as good as a click.</summary>
public sealed class CanvasMerchantItemSlot : CanvasDraggableSlot
{
    static readonly Colour soldOut = new(0.5f, 0.5f, 0.5f);

    Ware? ware;
    CanvasWaresWindow window = null!;

    public CanvasMerchantItemSlot() => slotBehaviour = DraggableBehaviour.SourceOnly;

    public override string ItemState => ItemStates.Merchant;

    public void Show(Ware ware, CanvasWaresWindow window)
    {
        this.ware = ware;
        this.window = window;
        if (ware.Item is not { } item || ShowIcon(item, ActivatableType.Item, showCooldown: false) is not { } icon)
        {
            ClearChildSlot();
            return;
        }
        (icon.countText, icon.RichCountText).Write(ware.Stock > 0 ? $"{ware.Stock}" : "");
        icon.icoImage?.Colour = ware.Stock == 0 ? soldOut : Colour.White;
        icon.icoImage?.Effect = ware.Stock == 0 ? icon.matGray : PictureEffect.None;
        // What a stall wants is the player's to bring.
        icon.Get<CanvasGroup>()!.BlocksPointer = !ware.IsWanted;
    }

    public override void ClearChildSlot()
    {
        CanvasActivatable?.Object.DestroyNow();
        canvasActivatable = null;
    }

    /// <summary>
    /// Buys or sells the ware. A merchant's goods are counted first. To a stall one sells a single piece at a time, or several with Alt.
    /// </summary>
    public override void Activate()
    {
        if (ware is not { Most: > 0 } chosen) return;
        var isCounted = chosen is MerchantWare || chosen.IsWanted && SelvaneInputSystemManager.Instance.Alt;
        if (!isCounted || !window.ShowPurchaseCountPanel(chosen)) StartPurchase(1);
    }

    public void StartPurchase(int count) => ware?.Ask(window, count, still: () => window.IsOpen);
}
