namespace Selvane;

/// <summary>Another player's stall: what it sells, and what it wants to buy.</summary>
public sealed class CanvasShopWindow : CanvasWaresWindow
{
    /// <summary>The tabs for what the stall sells, and for what it wants. One of them is on.</summary>
    public CanvasToggle buyTab = null!, sellTab = null!;

    protected override IReadOnlyList<Ware> Wares
    {
        get
        {
            if (SelvanePlayerShop.Instance is not { } shops) return [];
            return [.. (buyTab.IsOn ? shops.PlayerShopSellItems : shops.PlayerShopBuyItems).Select(static line => new StallWare(line))];
        }
    }

    protected override string OnlyPageCaption => "1/1";

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    public void showBuy() => buyTab.IsOn = true;
    public void showSell() => sellTab.IsOn = true;

    protected override void Hidden()
    {
        base.Hidden();
        SelvanePlayerShop.Instance?.LookAway();
    }

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Event(EVENTS.SHOP_UPDATE, () =>
        {
            if (!IsOpen || SelvanePlayerShop.Instance is { WaresWereAskedFor: true }) Show();
            // Whoever wants something has that seen first, also after each bargain.
            if (SelvanePlayerShop.Instance is { PlayerShopBuyItems.Count: > 0 }) showSell();
            else showBuy();
            ShowFirstPage();
        });
        wiring.Event(EVENTS.CLOSE_SHOP, Hide);
    }
}
