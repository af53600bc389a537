using static Qel.KitElements;

namespace Qel;

// Where every BUY leads: to the checkout, or to a card that says why not yet.
public sealed partial class QelBazaarWindow
{
    /// <summary>For products without an address of their own. Null stands for the shop on the game's site, empty for none.</summary>
    public string? webshopUrl;
    public int webshopMinLevel = 30;

    Action? askDo;

    public QelShopCheckout Checkout { get; private set; } = null!;

    protected override Element? MainButton => askDo is null ? null : Piece("bz_ask_go");

    public bool AskOpen => Piece("bz_ask").Classes.Has("bz__ask--on");

    static string SiteShop => GameSite.Home + "/donate/";

    void BuildBuying(Wiring wiring)
    {
        Checkout = new(this, Piece("bz_screen"));
        wiring.Click(Piece("bz_ask_no"), CloseAsk);
        wiring.Click(Piece("bz_ask_dim"), CloseAsk);
        wiring.Click(Piece("bz_ask_go"), () =>
        {
            var action = askDo;
            CloseAsk();
            if (action is null) return;
            QelUIAudio.Confirm();
            action();
        });
    }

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
        var icon = IconOf(ware);
        var isOnWeb = CanWeb(ware, out _) && QelStoreGate.ExternalShopAllowed;
        if (ware.dovoz > 0) Checkout.StartDovoz(product.sku, product.name, ware.dovoz, icon, static () => Src.Currency(DovozId));
        else if (isOnWeb) Checkout.Start(product.sku, product.name, product.php, icon, WebDoor(ware));
        else ShowAsk(ware);
        QelUIAudio.Prompt();
    }

    Action WebDoor(Ware ware) => () => Src.OpenUrl(Url(ware));

    void ShowAsk(Ware ware)
    {
        var isSold = CanWeb(ware, out var why);
        askDo = isSold ? WebDoor(ware) : null;
        Set("bz_ask_t", isSold ? "BUY" : "NOT YET");
        ItemPlate.ShowRarity(Piece("bz_ask_well"), ware.item);
        SetBg(Piece("bz_ask_ico"), () => IconOf(ware));
        SetPlain("bz_ask_n", ware.Qty > 1 ? $"{ware.src.name}  x{N(ware.Qty)}" : ware.src.name ?? "");
        Set("bz_ask_p", Php(ware.src.php));
        Set("bz_ask_s", isSold ? PayTerms : why);
        Show("bz_ask_go", isSold);
        Piece("bz_ask").Classes.Add("bz__ask--on");
        Piece("bz_ask_card").PlayIn("bz__rise");
    }

    void CloseAsk()
    {
        askDo = null;
        Piece("bz_ask").Classes.Remove("bz__ask--on");
    }
}
