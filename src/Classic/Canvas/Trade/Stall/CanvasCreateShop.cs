/*
 * Keeps a StallDraft in step with the rows and the price panel. The server's "start_player_shop"
 * reply begins the draft and opens the window. A slot that gains or loses an item calls DropItem
 * or ClearSlot, which change the draft and draw the rows from it again. The draft prices one line
 * at a time: PriceSave stores it, and cancelPrice discards what lies in its slot. StartShop sends
 * the request that the draft builds, and hiding the window discards what is in the slots and
 * begins the draft again with 0.
 */
namespace Selvane;

/// <summary>Sets up a stall: wares with their prices, what its keeper wants to buy, and its sign. The server opens it.</summary>
public sealed partial class CanvasCreateShop : CanvasWindowBase
{
    readonly StallDraft draft = new();

    public List<CanvasCreateShopEntity> sellEntries = [], buyEntries = [];
    public CanvasToggle sellTab = null!;
    public CanvasPopup pricePanel = null!;
    public CanvasItemDisplay priceItemDisplay = null!;
    public CanvasLabel priceItemName = null!;
    public CanvasCurrencyInputPanel priceInput = null!;
    public SceneObject quantityObjects = null!;
    public CanvasField priceQuantity = null!;
    public CanvasSlider priceQuantitySlider = null!;
    public List<CanvasCurrency> sellSumaryCurrencies = [];

    /// <summary>It goes to the list that is shown.</summary>
    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Add, icon =>
        (sellTab.IsOn ? sellEntries : buyEntries).Where(static row => row.IsActive).Select(static row => row.itemSlot).Lay(icon));

    /// <summary>Asks for the price of an item that was let go on a row.</summary>
    public void DropItem(SelvaneInventoryItem item, bool isWanted, int pos)
    {
        // Only one line can be priced at once, so another one is given up before the draft moves
        // on, while Priced still names it. The list counts as well as the row: with row 2 of the
        // wares being priced, a drop on row 2 of the wishes cancels the ware. A drop on the same
        // row of the same list must not cancel, as that would discard the item just laid there.
        if (draft.Priced is { } other && (other.pos != pos || draft.PricesAWish != isWanted)) cancelPrice();
        draft.Price(item, isWanted, pos);
        ShowRows();
        priceItemDisplay.SetItemData(item, null);
        priceItemName.Text = SelvaneInventoryItem.Translate(item.name);
        // Only a wish has its quantity chosen. The slider set up next has a top of at least 1, so
        // a stack limit of 0 still gives a range of 1 to 1.
        quantityObjects.Active = isWanted;
        (priceQuantitySlider.Low, priceQuantitySlider.High) = (1, Math.Max(1, item.stackLimit));
        priceInput.SetCurrencies(PriceCoins.Of());
        pricePanel.Show();
        // A wish starts at a full stack, a ware at the count of the item itself. This also works
        // out the total, so the currencies must be set before.
        ShowQuantity(isWanted ? item.stackLimit : item.count);
    }

    public void ClearSlot(bool isWanted, int pos)
    {
        draft.Clear(isWanted, pos);
        // The panel stays open if a line is still being priced after this one has gone.
        if (draft.Priced is null) pricePanel.Hide();
        ShowRows();
    }

    /// <summary>When one of the price fields has changed.</summary>
    public void checkPrice()
    {
        priceInput.GetCurrencyAmount(out var currency, out var price);
        sellSumaryCurrencies.Show(currency, StallDraft.Total(price, draft.Quantity(Typed)));
    }

    public void changeQuantity() => ShowQuantity(Typed);
    public void changeQuantitySlider(float count) => ShowQuantity((long)count);

    public void PriceSave()
    {
        priceInput.GetCurrencyAmount(out var currency, out var price);
        // Save gives null when the line was stored, otherwise the reason. The panel then stays
        // open, so that the price can be corrected.
        if (draft.Save(currency, price, Typed) is { } why)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(why));
            return;
        }
        pricePanel.Hide();
        ShowRows();
    }

    /// <summary>Closes the price, and returns the item to the bags.</summary>
    public void cancelPrice()
    {
        // The panel is not hidden here. ClearSlot does that once the draft has no priced line.
        if (draft.Priced is { } line) (draft.PricesAWish ? buyEntries : sellEntries)[line.pos].itemSlot.Discarded();
    }

    public void StartShop()
    {
        if (string.IsNullOrWhiteSpace(messageInput.Text))
        {
            AskForMessage();
            return;
        }
        // Open gives null when there is no request to send, and Missing then holds the text to
        // show.
        if (draft.Open(messageInput.Text) is not { } request)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(draft.Missing));
            return;
        }
        NetworkAPI.SendRequest("sv.START_SHOP", request);
        // Hide and not Dismiss, which would send "sv.CANCEL_SHOP" right after the request to
        // start.
        Hide();
    }

    public void CancelShop() => Dismiss();

    /// <summary>The permit goes back.</summary>
    protected override void Dismiss()
    {
        base.Dismiss();
        NetworkAPI.SendRequest("sv.CANCEL_SHOP");
    }

    protected override void Listen(Wiring wiring) => wiring.Reply("start_player_shop", reply =>
    {
        // Begins anew with another permit.
        if (IsOpen) Hide();
        // The server's number is held to the rows that exist: with 8 rows, 10 slots become 8, and
        // -1 becomes 0. It stands after Hide, whose Hidden resets the draft, and before Show,
        // whose Shown draws the rows from it.
        draft.Begin(Math.Clamp(reply.Need<int>("slots"), 0, sellEntries.Count));
        Show();
    });

    protected override void OnStarted()
    {
        // The slot hands this index back as pos, so it must match the place of the entry in its
        // list.
        foreach (var (row, entry) in sellEntries.Index()) entry.itemSlot.AssignShop(this, isWanted: false, row);
        foreach (var (row, entry) in buyEntries.Index()) entry.itemSlot.AssignShop(this, isWanted: true, row);
        foreach (var field in priceInput.RichInputFields) field.Changed += _ => checkPrice();
        KeepMessageLook();
    }

    protected override void Shown()
    {
        sellTab.IsOn = true;
        ResetParams();
        ShowRows();
    }

    /// <summary>Frees the items that lie here.</summary>
    protected override void Hidden()
    {
        pricePanel.Hide();
        foreach (var entry in sellEntries.Concat(buyEntries)) entry.itemSlot.Discarded();
        draft.Begin(0);
    }

    /// <summary>
    /// Text that gives no number counts as 1.
    /// </summary>
    long Typed => priceQuantity.Text.AsLong() ?? 1;

    void ShowQuantity(long count)
    {
        var quantity = draft.Quantity(count);
        // Field and slider both get the quantity that the draft allows, whichever of them was
        // changed. The field is written before checkPrice, which reads the quantity back from its
        // text.
        priceQuantity.SetSilently($"{quantity}");
        priceQuantitySlider.SetSilently(quantity);
        checkPrice();
    }

    void ShowRows()
    {
        foreach (var wanted in (bool[])[false, true])
            foreach (var (row, entry) in (wanted ? buyEntries : sellEntries).Index())
            {
                entry.Object.Active = draft.HasRow(wanted, row);
                entry.updateDisplay(draft.Line(wanted, row));
            }
    }
}
