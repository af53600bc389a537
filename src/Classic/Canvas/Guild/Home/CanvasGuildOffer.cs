/*
 * Paints one offer of the guild shop and passes a press on it to the shop tab above, which opens
 * the popup for it.
 */
using Qel;

namespace Selvane;

/// <summary>A ware on the shelf of the ashram.</summary>
public sealed class CanvasGuildOffer : CanvasPart
{
    public CanvasItemDisplay item = null!;
    public CanvasLabel nameText = null!, priceText = null!;
    public Colour affordableColor = new(1, 1, 1), lackingColor = new(1, 0, 0);
    public CanvasButton buy = null!;
    public CanvasLabel buyText = null!;

    QelShopItem? offer;

    public void Show(QelShopItem offer, bool isSending)
    {
        // Must compare before the field is overwritten below. The item is looked up again only
        // when the row turns to another id.
        if (this.offer?.id != offer.id) item.SetItemData(Inventory.Instance?.GetItemByTemplateID(offer.id), null);
        this.offer = offer;
        nameText.Plain = CanvasGuildPanel.Guild.ItemName(offer.id);
        priceText.Plain = $"{QelNum.N(offer.cost)}  {CanvasGuildPanel.Guild.CurrencyName(offer.currency)}";
        // Too little currency only colours the price; the button depends on isSending alone.
        priceText.Colour = CanvasGuildPanel.Guild.Currency(offer.currency) >= offer.cost ? affordableColor : lackingColor;
        buy.Interactable = !isSending;
        buyText.Text = isSending ? "…" : "BUY";
    }

    public void Buy()
    {
        if (offer is not null) GetInParents<QelGuildShopTab>()?.OpenBuyPopup(offer);
    }
}
