/*
 * Shows the guild shop as a shelf of cards, one of them chosen, and buys the chosen ware after a
 * question. A tap on a card stores its id in ware and asks for a repaint; Paint then settles the
 * choice, fills the shelf and leaves the button and price lines to PaintPurchase. Buy sends
 * through purchase, and TakeAnswer reports the end and may ask for the shop again. Since only the
 * id is kept, each use of Ware looks the item up in the current stock.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The merchant of the house: one ware at a time, at the price that was shown.</summary>
sealed class StoresFace
{
    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly GuildRequest purchase = new();
    readonly KeyedList<int, QelShopItem> shelf;
    /// <summary>The chosen ware.</summary>
    int? ware;

    public StoresFace(Wiring wiring, Element page, AshramDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        // The list gets no selection class because BindWare marks the chosen card from ware, which
        // also covers a choice made by Paint and not by a tap.
        shelf = new(parts["as_shelf"], MakeWare, static item => item.id, BindWare)
        {
            SelectedClass = null,
            Clicked = (item, _) =>
            {
                QelUIAudio.Tick();
                ware = item.id;
                desk.PaintSoon();
            },
        };
        wiring.Tap(parts["as_buy"], Buy);
    }

    GuildSource Src => desk.Src;

    /// <summary>
    /// Null while the shop is invalid or locked, when nothing is chosen, and when the chosen id has
    /// left the stock. Callers treat these alike.
    /// </summary>
    QelShopItem? Ware => Src.Shop is { valid: true, unlocked: true } shop ? shop.items.Find(item => item.id == ware) : null;

    public void Deselect() => ware = null;

    static Element MakeWare()
    {
        var element = Layout.Need("ashram/ware").CreateOne();
        element.On<PointerEnter>(_ =>
        {
            // The id is read on entering and not captured at creation, because BindWare writes it
            // later and may bind the card to another item.
            if (element.UserData is int id && Inventory.Instance?.GetItemByTemplateID(id) is { } item)
                QelTooltip.ShowItem(item, element, templateOnly: true);
        });
        element.On<PointerLeave>(_ => QelTooltip.Hide());
        return element;
    }

    void BindWare(Element element, QelShopItem item)
    {
        element.UserData = item.id;
        element.Classes.Set("k-card--on", item.id == ware);
        LateIcon.Show(element.Need("icon"), () => Src.ItemIcon(item.id));
        element.Need<Label>("name").Plain = Src.ItemName(item.id);
        element.Need<Label>("price").Text = $"{N(item.cost)} {Upper(Src.CurrencyName(item.currency))}";
    }

    public void Paint()
    {
        var shop = Src.Shop;
        parts.Set("as_silver", $"ASHRAM SILVER  {N(Src.Currency(GuildSource.SilverId))}");
        // Has to come before shelf.Show, since BindWare compares each card with ware. A choice
        // that has left the stock falls back to the first item, or to null when the stock is
        // empty.
        if (shop is { valid: true, unlocked: true } && Ware is null) ware = shop.items.FirstOrDefault()?.id;
        shelf.Show(shop is { valid: true, unlocked: true } ? shop.items : []);
        // Validity is tested first, so unlockTier is read only from valid data. The second text of
        // each pair shows only while the shelf has no items.
        var (notice, empty) =
            !shop.valid ? (Joined("DARK UNTIL SERVER FLAGS ON", "STOCK IS SERVER-DEFINED AND PAID IN ASHRAM SILVER"),
                "The ashram's own merchant. Live stock arrives with the server update; the rail asks each time this room opens.")
            : !shop.unlocked ? (Joined($"UNLOCKS AT EXAM {shop.unlockTier}", "SILVER IS EARNED BY TRIBUTE, NEVER BOUGHT."),
                $"The store opens when the ashram passes Exam {shop.unlockTier}.")
            : ("SILVER IS EARNED BY TRIBUTE, NEVER BOUGHT.  NO POWER IS SOLD HERE.  STOCK COUNT IS A SERVER ASK.",
                "The merchant table is empty this week.");
        parts.Set("as_honest", notice);
        parts.Set("as_noshelf", shelf.Items.Count == 0 ? empty : "");
        PaintPurchase();
    }

    void PaintPurchase()
    {
        var buy = parts.Get<Button>("as_buy");
        // The balance is taken in the item's own currency, and an exact one is enough: 50 held
        // buys at a cost of 50.
        buy.Enabled = Ware is { } item && !purchase.IsBusy && Src.Currency(item.currency) >= item.cost;
        buy.Text = Joined("BUY", Ware is { } priced ? N(priced.cost) : null);
        if (Ware is not { } chosenWare)
        {
            foreach (var name in (string[])["as_wsel", "as_wwhy"]) parts.Set(name, "");
            return;
        }
        var held = Src.Currency(chosenWare.currency);
        var coin = Upper(Src.CurrencyName(chosenWare.currency));
        parts.SetPlain("as_wsel", Joined(Src.ItemName(chosenWare.id), $"{N(chosenWare.cost)} {coin}"));
        // Waiting takes precedence over the sums. At a cost of 50, holding 30 gives "NEED 20 MORE"
        // and holding 80 gives "LEAVES YOU 30".
        parts.SetPlain("as_wwhy",
            purchase.IsBusy ? "WAITING FOR THE SERVER'S ACK"
            : held < chosenWare.cost ? $"NEED {N(chosenWare.cost - held)} MORE {coin}"
            : $"LEAVES YOU {N(held - chosenWare.cost)} {coin}");
    }

    void Buy()
    {
        if (Ware is not { } item) return;
        // Read before the question opens, together with the item, so the request carries the
        // revision the player was shown even if the shop changes before the answer.
        var offerRev = Src.Shop.offerRev;
        var name = Src.ItemName(item.id);
        var held = Src.Currency(item.currency);
        var coin = Src.CurrencyName(item.currency);
        desk.Ask($"BUY {Upper(name)}", $"{N(item.cost)} {coin} for {name}. {N(held)} becomes {N(held - item.cost)}.",
            "Store items are the same ones tribute earns; silver only buys them sooner.", $"PAY {N(item.cost)}", () =>
            {
                if (purchase.Begin((_, uuid) => Src.Buy(uuid, item.id, 1, offerRev))) desk.Say($"Buying {name}...");
                desk.PaintSoon();
            });
    }

    public void TakeAnswer()
    {
        if (!purchase.Ended(out var bought)) return;
        desk.Tell(bought, bought?.Outcome == "PURCHASED" ? "Purchased." : null, static answer => ShopReject(answer.RejectKey));
        // A purchase or a stale offer means the shelf may be out of date, so the shop is asked for
        // again. Other refusals leave it alone, and a missing answer counts as an empty key.
        if (bought?.Outcome == "PURCHASED" || GuildPurchase.IsStale(bought?.RejectKey ?? "")) Src.RequestShop();
    }

    static string ShopReject(string key) => key switch
    {
        "GuildShopLocked" => "The ashram store is not unlocked yet.",
        "GuildShopOfferInvalid" => "That offer changed - refreshing the store.",
        "GuildShopClosed" => "The ashram store is closed right now.",
        "insufficient_funds" => "Not enough currency for that.",
        "insufficient_space" => "No bag space for that.",
        _ => "That purchase did not go through.",
    };
}
