/*
 * Lists the player's own stalls, each in a row that can close it. Nothing is cached: Own reads
 * SelvanePlayerShop afresh for the list, the notice and each bound row, and is empty while there
 * is no instance. News of the list runs through Follow, which toggles the window or redraws it.
 */
using Qel;

namespace Selvane;

/// <summary>The stalls that the player keeps, by their signs.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvanePlayerShopList() : UISelvaneWindowBase("framework/stalls")
{
    const float RowHeight = 104;

    /// <summary>It comes by itself when there are any, and goes with the last of them.</summary>
    public bool autoShowHide;

    public override string MenuBarButton => "toolbar-shoplist";

    static KeyValuePair<OID, string>[] Own => [.. SelvanePlayerShop.Instance?.ShopList ?? new Dictionary<OID, string>()];

    public void UpdateDisplay()
    {
        var own = Own;
        Need<ListView>("shop-list").Items = own;
        Need("no-shops").Displayed = own.Length == 0;
    }

    public override void Show()
    {
        base.Show();
        UpdateDisplay();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        var grid = window.Need<ListView>("shop-list");
        grid.RowHeight = RowHeight;
        grid.MakeRow = MakeRow;
        // The stalls are read again here, so an index beyond a list that has shrunk yields a null
        // Key and the row stays as it was.
        grid.BindRow = static (row, index) =>
        {
            if (Own.ElementAtOrDefault(index) is { Key: not null } shop) ((UISelvaneShopListEntry)row.UserData!).SetData(shop.Value, shop.Key);
        };
        Wiring.Event(EVENTS.SHOP_LIST_UPDATE, Follow);
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Follow();
    }

    void Follow()
    {
        // With two stalls and a hidden window the sides differ, so it toggles; with two and a
        // visible one it only redraws.
        if (autoShowHide && IsVisible != Own.Length > 0) Toggle();
        else UpdateDisplay();
    }

    Element MakeRow()
    {
        var row = Layout.Need("framework/stall-row").CreateOne();
        row.UserData = new UISelvaneShopListEntry(row, this, Wiring);
        return row;
    }
}
