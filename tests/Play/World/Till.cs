using Qel;

namespace Tests;

/// <summary>A checkout, on a panel of its own or in the store, used as a player does.</summary>
public sealed class Till
{
    public const string Password = "secret";
    public const int Dovoz = 4;

    readonly Visit visit;
    readonly Element root;

    public Till(Visit visit)
    {
        this.visit = visit;
        root = new Panel("Till") { Order = 33500 }.Root;
        Sheet = new(new SceneObject("Till").Add<Host>(), root);
    }

    /// <summary>The checkout inside the store's window.</summary>
    public Till(Visit visit, Bazaar store)
    {
        this.visit = visit;
        root = store.Window.Root;
        Sheet = store.Window.Checkout;
    }

    sealed class Host : Component;

    public QelShopCheckout Sheet { get; }

    public Element this[string name] => root.Need(name);

    public string Text(string name) => ((TextElement)this[name]).Text;

    /// <summary>Slowly enough to be no double click.</summary>
    public async Task Click(Element element)
    {
        await visit.Game.Seconds(0.6);
        await visit.Game.Click(element);
    }

    public Task Click(string name) => Click(this[name]);

    public Task Shows(string title) => Says("qelsc_title", title);

    public Task Says(string label, string beginning) =>
        visit.Game.Until(() => Visit.Begins(Text(label), beginning), what: $"the checkout says \"{beginning}\"");

    public Task SellForDovoz(int item, long price)
    {
        var sample = visit.Inventory.GetItemByTemplateID(item)!;
        return WithIcon(sample, () => Sheet.StartDovoz(item, sample.name, price, sample.Icon, () => visit.Purse(Dovoz)));
    }

    public Task SellFromTheWeb(int sku, long php, Action? webDoor = null)
    {
        var sample = visit.Inventory.GetItemByTemplateID(sku)!;
        return WithIcon(sample, () => Sheet.Start(sku, sample.name, php, sample.Icon, webDoor));
    }

    public async Task SignIn(string password = Password)
    {
        await Click("qelsc_password");
        ((TextField)this["qelsc_password"]).SelectAll();
        await visit.Game.Type(password);
        await visit.Game.Press(Key.Return);
    }

    /// <summary>From the list of methods, over the button of the payment page, until the checkout is closed.</summary>
    public async Task PayInTheBrowser()
    {
        await Shows("PAY WITH");
        await Click("qelsc_primary");
        await Shows("FINISH IN YOUR BROWSER");
        await ConfirmInTheBrowser();
        await Click("qelsc_primary");
    }

    /// <summary>Presses the button of the payment page that is open in the browser.</summary>
    public static Task ConfirmInTheBrowser() => Web.Send(new(Browser.LastOpened + "/order-received") { Form = [] });

    /// <summary>From the list of methods to the screen that says where a transfer goes.</summary>
    public async Task OrderBySlip()
    {
        await Shows("PAY WITH");
        await Click(root.FindAllByClass("qelsc__method")[1]);
        await Click("qelsc_primary");
        await Shows("PAY WITH PRETEND BANK SLIP");
    }

    public async Task SendProof(string reference)
    {
        await Click("qelsc_ref");
        await visit.Game.Type(reference);
        await Click("qelsc_primary");
    }

    /// <summary>Picks a file of these bytes as the receipt.</summary>
    public Task Attach(byte[] file)
    {
        var path = Files.DataPath("receipt.png");
        File.WriteAllBytes(path, file);
        Gallery.Feed(path);
        return Click("qelsc_attach");
    }

    async Task WithIcon(Selvane.SelvaneInventoryItem item, Action open)
    {
        await visit.Game.Until(() => LateIcon.Usable(item.Icon) is not null);
        open();
    }
}
