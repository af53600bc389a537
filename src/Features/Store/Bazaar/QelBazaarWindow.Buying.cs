using Selvane;
using static Qel.KitElements;

namespace Qel;

// Where every BUY leads: to the checkout, or to a card that says why not yet. And how a delivery is known in the mail.
public sealed partial class QelBazaarWindow
{
    /// <summary>For products without an address of their own. Null stands for the shop on the game's site, empty for none.</summary>
    public string? webshopUrl;
    public int webshopMinLevel = 30;

    /// <summary>The letter by which a delivery is known; empty stands for the live shop's own.</summary>
    public string deliverySender = "", deliverySubject = "";

    public QelShopCheckout Checkout { get; private set; } = null!;

    internal static string SiteShop => GameSite.Home + "/donate/";

    string Url(Ware ware) => Either(ware.src.url, webshopUrl ?? SiteShop);

    /// <summary>Whether the web shop may be offered. Passes are sold at any level, since it is beginners whom they are for.</summary>
    internal bool CanWeb(Ware ware, out string why)
    {
        why = Url(ware).Length == 0 ? "No shop address is set on this client."
            : Src.Level < 0 ? "Your level is not known yet."
            : Src.Level < webshopMinLevel && !IsPassSku(ware.src.sku) ? $"The Bazaar opens at level {webshopMinLevel}."
            : "";
        return why.Length == 0;
    }

    void AskBuy(Ware? ware)
    {
        if (ware is not { src: var product }) return;
        var icon = WareWells.IconOf(ware);
        var isSold = CanWeb(ware, out var why);
        if (ware.dovoz > 0) Checkout.StartDovoz(product.sku, product.name, ware.dovoz, icon, static () => Src.Currency(DovozId));
        else if (isSold && QelStoreGate.ExternalShopAllowed) Checkout.Start(product.sku, product.name, product.php, icon, OpenShop);
        else ask.Show(ware, isSold ? null : why, OpenShop);
        QelUIAudio.Prompt();

        void OpenShop() => Src.OpenUrl(Url(ware));
    }

    void BuyPass(QelStarterPacks.Pack pack) => AskBuy(PassWare(pack.passItem));

    internal List<MailEntry> Deliveries() => PurchasesPage.DeliveriesIn(Src.Mails, deliverySender, deliverySubject);
}
