/*
 * Lets the player lay out a stall with rows to sell, rows to buy and a message, and sends it to
 * the server. The reply start_player_shop sets the number of rows in the draft and opens the
 * window. An item dropped on a row goes through DropItem into the price panel, and PriceSave or
 * CancelPrice ends the pricing. The draft holds the lines, and ShowRows redraws both lists from it
 * after each change. StartShop sends the request; Hide releases the items and empties the draft.
 */
using Qel;

namespace Selvane;

/// <summary>Sets up a stall: wares with their prices, what its keeper wants to buy, and its sign. The server opens it.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneCreateShop : UISelvaneWindowBase
{
    const int Buy = 0, Sell = 1;

    /// <summary>The rows of each list.</summary>
    public int numberSlots = 10;

    readonly StallDraft draft = new();
    readonly BagsAtHand bags = new();
    readonly List<UISelvaneCreateShopEntity> buyEntries = [], sellEntries = [];

    UIButtonToggleGroup menu = null!;
    UITextField messageInput = null!, priceQuantity = null!;
    Slider priceQuantitySlider = null!;
    Element pricePanel = null!;
    UISelvaneCurrencyInputPanel priceCurrencyInputPanel = null!;
    UISelvaneCurrencyDisplay sellSumaryCurrencies = null!;

    public UISelvaneCreateShop() : base("framework/stall-setup") => showOnCenter = false;

    /// <summary>Whether the player is being asked for a price.</summary>
    public bool IsPricing => draft.Priced is not null;

    /// <summary>It goes to the list that is shown.</summary>
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Add, icon =>
        (menu.ItemIndex == Sell ? sellEntries : buyEntries).Where(static row => row.Displayed).Select(static row => row.ItemSlot).Lay(icon),
        AsksHowMany: menu.ItemIndex == Buy);

    /// <summary>
    /// Text that is not a number counts as 1.
    /// </summary>
    long Typed => priceQuantity.Value.AsLong() ?? 1;

    /// <summary>Asks for the price of an item that was let go on a row.</summary>
    public void DropItem(SelvaneInventoryItem item, bool isWanted, int pos)
    {
        // Only one line is priced at a time. With row 2 waiting for its price, a drop on row 4
        // first cancels row 2; a second drop on row 2 cancels nothing.
        if (draft.Priced is { } other && (other.pos != pos || draft.PricesAWish != isWanted)) CancelPrice();
        draft.Price(item, isWanted, pos);
        ShowRows();
        pricePanel.Need<UISelvaneItemDisplay>("item-slot").SetItemData(item);
        pricePanel.Need<Label>("item-name").Plain = SelvaneInventoryItem.Translate(item.name);
        pricePanel.Need("quantity-panel").Displayed = isWanted;
        // Keeps the slider's upper end at 1 or more, even for an item with a stack limit of 0.
        priceQuantitySlider.High = Math.Max(1, item.stackLimit);
        priceCurrencyInputPanel.SetCurrencies(PriceCoins.Of());
        pricePanel.Displayed = true;
        UISelvaneTooltip.Instance?.Hide();
        // A wish starts at a full stack, a ware at the count of the dropped item. This comes after
        // SetCurrencies because it ends in CheckPrice, which reads the currency input.
        ShowQuantity(isWanted ? item.stackLimit : item.count);
    }

    public void ClearSlot(bool isWanted, int pos)
    {
        draft.Clear(isWanted, pos);
        // Clearing some other row leaves the panel open for the line that is still being priced.
        if (draft.Priced is null) pricePanel.Displayed = false;
        ShowRows();
    }

    public void PriceSave()
    {
        priceCurrencyInputPanel.GetCurrencyAmount(out var currency, out var price);
        // Save returns null on success, otherwise the reason for refusing; the panel then stays
        // open with what was entered.
        if (draft.Save(currency, price, Typed) is { } why)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(why));
            return;
        }
        pricePanel.Displayed = false;
        ShowRows();
    }

    /// <summary>Closes the price, and returns the item to the bags.</summary>
    public void CancelPrice()
    {
        // Does nothing when no line is being priced, so a change of tab can call it every time.
        if (draft.Priced is { } line) (draft.PricesAWish ? buyEntries : sellEntries)[line.pos].ItemSlot.Release();
    }

    public void StartShop()
    {
        // Null means that the draft is not ready; draft.Missing then holds the message, and the
        // window stays open.
        if (draft.Open(messageInput.Value) is not { } request)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(draft.Missing));
            return;
        }
        NetworkAPI.SendRequest("sv.START_SHOP", request);
        // Hides without going through CancelShop, which would send the cancel request after the
        // start request.
        Hide();
    }

    /// <summary>
    /// Takes the same way as the close button, so the server is told in both cases.
    /// </summary>
    public void CancelShop() => onWindowCloseButtonClicked();

    /// <summary>The permit goes back.</summary>
    protected override void onWindowCloseButtonClicked()
    {
        base.onWindowCloseButtonClicked();
        NetworkAPI.SendRequest("sv.CANCEL_SHOP");
    }

    public override void Show()
    {
        base.Show();
        messageInput.SetSilently("");
        bags.Open(beside: this);
        // Notifying runs TopMenuChange, which shows the sell panel and draws the rows. The draft
        // must therefore have its number of rows before Show is called.
        menu.Set(Sell, notify: true);
    }

    /// <summary>Frees the items that lie here.</summary>
    public override void Hide()
    {
        // Read before the base hides the window, so a repeated Hide neither releases the slots nor
        // closes the bags again.
        var wasOpen = IsVisible;
        base.Hide();
        if (!wasOpen) return;
        foreach (var entry in buyEntries.Concat(sellEntries)) entry.ItemSlot.Release();
        draft.Begin(0);
        bags.Close();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        var head = window.Need("inner-panel");
        menu = head.Need<UIButtonToggleGroup>("menu");
        messageInput = head.Need<UITextField>("message");
        menu.OnItemIndexChanged += TopMenuChange;
        Wiring.AtEnd(() => menu.OnItemIndexChanged -= TopMenuChange);
        Wiring.Click(window.Need("create-button"), StartShop);
        Wiring.Click(window.Need("cancel-button"), CancelShop);
        MakeRows(buyEntries, window.Need("buy-panel"), isWanted: true);
        MakeRows(sellEntries, window.Need("sell-panel"), isWanted: false);
        RegisterPrice(window);
        Wiring.Reply("start_player_shop", reply =>
        {
            // Begins anew with another permit.
            if (IsVisible) Hide();
            // Follows Hide, which resets the draft to 0 rows. The count is held to the rows that
            // exist: with numberSlots at 10, a reply of 14 gives 10, and a negative one gives 0.
            draft.Begin(Math.Clamp(reply.Need<int>("slots"), 0, numberSlots));
            Show();
        });
        return true;
    }

    void RegisterPrice(Element window)
    {
        pricePanel = window.Need("price-panel");
        priceQuantity = pricePanel.Need<UITextField>("quantity-input");
        priceQuantitySlider = pricePanel.Need<Slider>("quantity-slider");
        priceCurrencyInputPanel = new() { SetCurrencyReverseOrder = true };
        priceCurrencyInputPanel.SetElement(pricePanel.Need("currency-input"));
        priceCurrencyInputPanel.SetOnChange(CheckPrice);
        sellSumaryCurrencies = new() { ReverseOrder = true };
        sellSumaryCurrencies.SetElement(pricePanel.Need("currency-sum"));
        Wiring.On<ValueChange<string>>(priceQuantity, _ =>
        {
            // While the field is empty, the player is about to write something else.
            if (priceQuantity.Value.Length > 0) ShowQuantity(Typed);
        });
        // The slider moves in fractions, so 4.6 becomes 5 before it is used as a quantity.
        Wiring.On<ValueChange<float>>(priceQuantitySlider, change => ShowQuantity((long)MathF.Round(change.Value)));
        Wiring.Click(pricePanel.Need("cancel-button"), CancelPrice);
        Wiring.Click(pricePanel.Need("save-button"), PriceSave);
        pricePanel.Displayed = false;
    }

    /// <summary>
    /// Makes all rows up front, whatever the server allows; ShowRows later displays only those that
    /// the draft has. Each slot learns its list and position here, the same pair that DropItem and
    /// ClearSlot take.
    /// </summary>
    void MakeRows(List<UISelvaneCreateShopEntity> entries, Element panel, bool isWanted)
    {
        entries.Clear();
        var grid = panel.Need("item-list");
        var row = Layout.Need("framework/stall-place");
        grid.Clear();
        for (var pos = 0; pos < numberSlots; pos++)
        {
            var entry = (UISelvaneCreateShopEntity)row.CreateOne();
            entry.ItemSlot.AssignShop(this, isWanted, pos);
            entries.Add(entry);
            grid.Add(entry);
        }
    }

    void TopMenuChange(int index)
    {
        // The price panel belongs to a row of the list being left, so pricing ends before the
        // panels change.
        CancelPrice();
        Need("buy-panel").Displayed = index == Buy;
        Need("sell-panel").Displayed = index == Sell;
        ShowRows();
    }

    void CheckPrice()
    {
        priceCurrencyInputPanel.GetCurrencyAmount(out var currency, out var price);
        // The total uses the quantity as the draft allows it, not the raw text of the field.
        sellSumaryCurrencies.SetData(currency, StallDraft.Total(price, draft.Quantity(Typed)));
    }

    /// <summary>
    /// The field and the slider both end up here, which keeps them and the total in step. They are
    /// set silently, because their change handlers would otherwise call this method again.
    /// </summary>
    void ShowQuantity(long count)
    {
        var quantity = draft.Quantity(count);
        priceQuantity.SetSilently($"{quantity}");
        priceQuantitySlider.SetSilently(quantity);
        CheckPrice();
    }

    /// <summary>
    /// Draws the hidden list too, so that a change of tab finds it up to date. TakesItems relies on
    /// the Displayed flags set here to offer only rows that the draft has.
    /// </summary>
    void ShowRows()
    {
        foreach (var wanted in (bool[])[false, true])
            foreach (var (row, entry) in (wanted ? buyEntries : sellEntries).Index())
            {
                entry.Displayed = draft.HasRow(wanted, row);
                entry.updateDisplay(draft.Line(wanted, row));
            }
    }
}
