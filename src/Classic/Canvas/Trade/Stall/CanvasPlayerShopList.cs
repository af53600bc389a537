/*
 * Lays out a row for each entry of the ShopList in SelvanePlayerShop, and does so again on
 * SHOP_LIST_UPDATE and when it is shown. With autoShowHide on, Follow also toggles the window when
 * the list fills or empties.
 */
namespace Selvane;

/// <summary>The stalls that the player keeps. It comes by itself when there are any, and goes with the last of them.</summary>
public sealed class CanvasPlayerShopList : CanvasWindowBase
{
    readonly List<CanvasShopListEntry> shops = [];

    public CanvasShopListEntry prefab = null!;
    public SceneObject grid = null!;
    public SceneObject? hint, whenEmpty;
    public bool autoShowHide;

    public IEnumerable<CanvasShopListEntry> Rows => shops.Where(static row => row.Object.Active);

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.SHOP_LIST_UPDATE, Follow);

    protected override void OnStarted() => Follow();

    protected override void Shown() => UpdateDisplay();

    void Follow()
    {
        var isThere = SelvanePlayerShop.Instance is { ShopList.Count: > 0 };
        // Toggles only if the window's state differs from what the list calls for. Opening draws
        // the rows through Shown, so no update is needed in that branch.
        if (autoShowHide && isThere != IsOpen) Toggle();
        else UpdateDisplay();
    }

    void UpdateDisplay()
    {
        if (SelvanePlayerShop.Instance is not { ShopList: var own }) return;
        // Must come before the loop, which takes a row for every index of the list.
        shops.Fit(grid, prefab, own.Count);
        hint?.Active = own.Count > 0;
        whenEmpty?.Active = own.Count == 0;
        foreach (var (row, (shop, sign)) in own.Index()) shops[row].UpdateDisplay(sign, shop);
    }
}
