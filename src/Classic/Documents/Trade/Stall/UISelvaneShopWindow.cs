/*
 * Shows another player's stall on two tabs, one for what it sells and one for what it wants. The
 * tab chosen in menu decides which list Wares reads, and the base window pages and draws it.
 * SHOP_UPDATE opens the window when needed and picks the tab; a change of tab goes through
 * ShowList back to the first page.
 */
using Qel;

namespace Selvane;

/// <summary>Another player's stall: what it sells, and what it wants to buy.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneShopWindow() : UISelvaneWaresWindow("framework/stall")
{
    const int Sold = 0, Wanted = 1;

    UIButtonToggleGroup menu = null!;

    protected override IReadOnlyList<Ware> Wares
    {
        get
        {
            if (SelvanePlayerShop.Instance is not { } shops) return [];
            return [.. (menu.ItemIndex == Wanted ? shops.PlayerShopBuyItems : shops.PlayerShopSellItems).Select(static line => new StallWare(line))];
        }
    }
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    /// <summary>
    /// Named from the visitor's side: he buys what the stall has sold to him, and sells what it
    /// wants.
    /// </summary>
    public void showBuy() => menu.Set(Sold, notify: true);
    public void showSell() => menu.Set(Wanted, notify: true);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        var mainCurrency = new UISelvaneCurrencyDisplay { ReverseOrder = true };
        mainCurrency.SetElement(window.Need("purse").Need("currency"));
        mainCurrency.MainCurrency();
        menu = window.Need<UIButtonToggleGroup>("menu");
        menu.OnItemIndexChanged += ShowList;
        Wiring.AtEnd(() => menu.OnItemIndexChanged -= ShowList);
        Wiring.Event(EVENTS.SHOP_UPDATE, () =>
        {
            if (!IsVisible || SelvanePlayerShop.Instance is { WaresWereAskedFor: true }) Show();
            // Whoever wants something has that seen first, also after each bargain.
            if (SelvanePlayerShop.Instance is { PlayerShopBuyItems.Count: > 0 }) showSell();
            else showBuy();
        });
        Wiring.Event(EVENTS.CLOSE_SHOP, Hide);
        return true;
    }

    public override void Show()
    {
        // The tab is set before the base draws, because drawing reads Wares and so the tab. No
        // notice is needed, as the base turns to the first page itself.
        menu.Set(Sold, notify: false);
        base.Show();
    }

    public override void Hide()
    {
        // Asked before the base hides the window, since afterwards IsVisible no longer tells
        // whether a stall was being looked at.
        if (IsVisible) SelvanePlayerShop.Instance?.LookAway();
        base.Hide();
    }

    void ShowList(int index) => TurnToFirst();
}
