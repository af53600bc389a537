using Qel;

namespace Selvane;

/// <summary>
/// The pages of a merchant's or a stall's wares, with the panel on which the player says how many he means. The bags open beside it.
/// </summary>
public abstract class UISelvaneWaresWindow : UISelvaneWindowBase
{
    /// <summary>The rows of one page.</summary>
    public int numberSlots = 10;

    readonly BagsAtHand bags = new();
    readonly ListPages pages = new();
    readonly List<UISelvaneMerchantItemEntry> entries = [];
    readonly UISelvanePurchaseCount purchaseCount = new();
    NamedParts parts = null!;

    protected UISelvaneWaresWindow(string layout) : base(layout) => showOnCenter = false;

    public IReadOnlyList<UISelvaneMerchantItemEntry> Entries => entries;

    /// <summary>Told anew at each look.</summary>
    protected abstract IReadOnlyList<Ware> Wares { get; }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        parts = new(window);
        Wiring.Click(parts["prev-button"], () => Turn(-1));
        Wiring.Click(parts["next-button"], () => Turn(1));
        purchaseCount.SetElement(window.Need("count-panel"), Wiring);
        entries.Clear();
        var row = Layout.Need("framework/ware");
        for (var i = 0; i < numberSlots; i++)
        {
            entries.Add((UISelvaneMerchantItemEntry)row.CreateOne());
            parts["item-list"].Add(entries[i]);
        }
        // Pictures come late, which is no reason to take back a question.
        Wiring.Event(EVENTS.ITEM_ICON_UPDATE, Paint);
        return true;
    }

    public override void Show()
    {
        if (!IsVisible) FindPlace();
        base.Show();
        // What is sold lies there, and what is bought will.
        bags.Open(beside: this);
        pages.TurnToFirst();
        // The talk makes room.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        UpdateData();
    }

    public override void Hide()
    {
        if (isRegisteredUI) purchaseCount.Close();
        base.Hide();
        bags.Close();
    }

    protected override void CloseLayer()
    {
        if (purchaseCount.IsOpen) purchaseCount.Close();
        else base.CloseLayer();
    }

    /// <summary>Draws the page. The question how many was about a ware that may have moved or gone.</summary>
    public override void UpdateData()
    {
        Paint();
        purchaseCount.Close();
    }

    public void ShowPurchaseCountPanel(Ware ware) => purchaseCount.Open(ware);

    /// <summary>A merchant and a stall have the same place. The second one stands beside the first, and before the bags.</summary>
    void FindPlace()
    {
        LeaveNeighbour();
        var others = Scenes.FindComponents<UISelvaneWaresWindow>();
        if (others.FirstOrDefault(static window => window is { IsVisible: true, HasNeighbour: false }) is { } first) PlaceBeside(first);
    }

    protected void TurnToFirst()
    {
        pages.TurnToFirst();
        UpdateData();
    }

    void Paint()
    {
        if (!IsVisible) return;
        var wares = Wares;
        pages.Fit(numberSlots, wares.Count);
        foreach (var (row, entry) in entries.Index())
        {
            var ware = wares.ElementAtOrDefault(pages.IndexOf(row));
            entry.Displayed = ware is not null;
            if (ware is not null) entry.Show(ware, this);
        }
        parts.Set("page-label", pages.Caption);
        parts["prev-button"].Style.Visibility = pages.HasPrevious ? Visibility.Visible : Visibility.Hidden;
        parts["next-button"].Style.Visibility = pages.HasNext ? Visibility.Visible : Visibility.Hidden;
    }

    void Turn(int by)
    {
        pages.Turn(by);
        UpdateData();
    }
}
