/*
 * Shows the guild's stock once the shop is valid and unlocked, and leads a purchase from the count
 * to the request. OpenBuyPopup freezes the offer in a GuildPurchase, which then totals, judges the
 * size and sends, so that all steps speak of the same price. Buy sends it through Home.Purchase,
 * whose busy state the rows receive.
 */
using Qel;

namespace Selvane;

/// <summary>The ashram's own merchant.</summary>
public sealed class QelGuildShopTab : GuildPage
{
    public CanvasLabel titleText = null!, noteText = null!;
    public SceneObject listContent = null!;
    public CanvasGuildOffer offerTemplate = null!;

    readonly List<CanvasGuildOffer> offers = [];

    protected override string[] News => [QelGuildNet.ShopTold, EVENTS.CURRENCY_UPDATE];

    protected override void Ask() => Guild.RequestShop();

    public override void Fill()
    {
        var shop = Guild.Shop;
        var shown = shop is { valid: true, unlocked: true } ? shop.items : [];
        offers.Fit(listContent, offerTemplate, shown.Count);
        foreach (var (row, item) in offers.Zip(shown)) row.Show(item, Home.Purchase.IsBusy);
        // An unlockTier below 1 names no exam, so verification is given as the condition; 2 reads
        // "Unlocks at Exam 2".
        titleText.Text = shop is { valid: true, unlocked: false }
            ? shop.unlockTier < 1 ? "Unlocks with guild verification" : $"Unlocks at Exam {shop.unlockTier}"
            : "GUILD SHOP";
        // The order matters: each case relies on those above it having failed, so empty shelves
        // are only spoken of in a shop that is open.
        noteText.Text =
            !shop.valid ? "The ashram's own merchant. Stock is server-defined and paid in Ashram Silver and Dovoz. Opens with guild verification "
                + "— live stock arrives with the server update."
            : !shop.unlocked ? "Verified guilds trade here first; deeper stock arrives at higher exams."
            : shown.Count == 0 ? "The shelves are being stocked — check back after the next exam."
            : "Paid in Ashram Silver and Dovoz.";
    }

    /// <summary>Buys the offer as it is shown now, whatever the shelf says by the time of the yes.</summary>
    public void OpenBuyPopup(QelShopItem item)
    {
        // Holds the item together with the revision of the offer at this moment; later news of the
        // shop does not alter it.
        var purchase = new GuildPurchase(item, Guild.Shop.offerRev);
        var (name, currency) = (Guild.ItemName(item.id), Guild.CurrencyName(item.currency));
        // While the text holds no readable count, the total is that of one piece.
        Home.prompt.Ask(new($"BUY — {name.ToUpperInvariant()}", $"{QelNum.N(item.cost)} {currency} each", "BUY")
        {
            Text = "1", Hint = "qty", Longest = 4, IsNumber = true,
            Outcome = text => $"Total: {QelNum.N(purchase.TotalOf(GuildPurchase.CountIn(text) ?? 1))} {currency}",
        }, text =>
        {
            if (GuildPurchase.CountIn(text) is not { } count) return "Enter a whole number of at least 1.";
            // What counts as big is up to the purchase; such a one is sent only after BUY has been
            // typed.
            if (!purchase.IsBig(count)) Buy(purchase, count);
            else Home.prompt.AskTyped("CONFIRM PURCHASE", $"Buy {count}× {name} for {QelNum.N(purchase.TotalOf(count))} {currency}?", "BUY", "BUY",
                () => Buy(purchase, count));
            return null;
        });
    }

    void Buy(GuildPurchase purchase, int count)
    {
        Home.Purchase.Begin((net, uuid) => purchase.Send(net, uuid, count));
        // Lets the rows show at once that a purchase is under way.
        Fill();
    }
}
