using Qel;

namespace Selvane;

/// <summary>The pages of a merchant's or a stall's wares, with the panel on which the player says how many he means.</summary>
public abstract class CanvasWaresWindow : CanvasWindowBase
{
    readonly ListPages pages = new();

    /// <summary>The rows of one page.</summary>
    public List<CanvasMerchantItemEntry> entries = [];

    public SceneObject? prevButton, nextButton;
    public CanvasLabel? currentPageText, RichCurrentPageText;

    /// <summary>Without it, one piece is bought at a time, after a question.</summary>
    public CanvasPurchaseCount? purchaseCountPanel;

    /// <summary>Told anew at each look: null past the end.</summary>
    protected abstract IReadOnlyList<Ware> Wares { get; }

    protected virtual string OnlyPageCaption => "";

    public void ShowPrevPage() => Turn(-1);
    public void ShowNextPage() => Turn(1);

    /// <summary>False when the window cannot ask how many.</summary>
    public bool ShowPurchaseCountPanel(Ware ware)
    {
        purchaseCountPanel?.Open(ware);
        return purchaseCountPanel is not null;
    }

    public void CancelPurchase() => purchaseCountPanel?.CancelPurchase();

    public void ShowFirstPage()
    {
        pages.TurnToFirst();
        ShowPage();
    }

    /// <summary>The question how many was about a ware that may have moved or gone.</summary>
    protected void ShowPage()
    {
        Paint();
        CancelPurchase();
    }

    void Paint()
    {
        var wares = Wares;
        pages.Fit(entries.Count, wares.Count);
        foreach (var (row, entry) in entries.Index())
        {
            var isThere = pages.IndexOf(row) < wares.Count;
            entry.Object.Active = isThere;
            if (isThere) entry.Show(wares[pages.IndexOf(row)], this);
        }
        (currentPageText, RichCurrentPageText).Write(pages.Total > 1 ? pages.Caption : OnlyPageCaption);
        prevButton?.Active = pages.HasPrevious;
        nextButton?.Active = pages.HasNext;
    }

    /// <summary>Pictures come late, which is no reason to take back a question.</summary>
    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.ITEM_ICON_UPDATE, () =>
    {
        if (IsOpen) Paint();
    });

    protected override void Shown()
    {
        ShowFirstPage();
        // What is sold lies there, and what is bought will.
        OpenBags();
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
    }

    protected override void Hidden() => CancelPurchase();

    protected override void CloseLayer()
    {
        if (purchaseCountPanel is { IsOpen: true }) CancelPurchase();
        else base.CloseLayer();
    }

    void Turn(int by)
    {
        pages.Turn(by);
        ShowPage();
    }
}
