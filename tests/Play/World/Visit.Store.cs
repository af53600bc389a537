using Qel;

namespace Tests;

/// <summary>The store, worked by the pointer.</summary>
public sealed class Bazaar(Visit visit)
{
    public QelBazaarWindow Window { get; } = QelBazaarWindow.Instance!;

    public Element this[string name] => Window.Need(name);

    public string Text(string label) => Window.Need<Label>(label).Text;

    /// <summary>The texts of all that is shown with a class.</summary>
    public string[] Texts(string withClass) => [.. Window.Root.FindAll<TextElement>(withClass).Where(text => text.IsShown).Select(text => text.Text)];

    /// <summary>Rail entries, chips, cards and packs go by their titles.</summary>
    public async Task Click(params string[] names)
    {
        foreach (var name in names) await Click(() => this[name]);
    }

    /// <summary>Presses the button with a caption, anywhere or within what has a name.</summary>
    public Task Press(string caption, string within = "Screen") =>
        Click(() => this[within].FindAll<Button>().First(button => button.IsShown && button.Text == caption));

    public Task Click(string withClass, int place) => Click(() => Window.Root.FindAllByClass(withClass)[place]);

    async Task Click(Func<Element> find)
    {
        await Settle();
        await new Counter(visit, Window).Click(find);
        await Settle();
    }

    /// <summary>The realm has answered, and what rises has come to rest.</summary>
    public async Task Settle()
    {
        await visit.Answered();
        await visit.Painted();
        await visit.Game.Until(() => Window.Root.FindByClass("bz__rise") is null && Window.Root.FindByClass("pane-in") is null);
    }

    /// <summary>From the page of a pack with a pass in the bag to its picker.</summary>
    public async Task Activate(string within = "Screen")
    {
        await Press("ACTIVATE", within);
        await visit.Agree();
        await visit.Game.Until(() => Window.PickerOpen);
        await Settle();
    }

    public Task ShowsModel() => visit.Game.Until(() => Window.Get<QelItemStage>() is { HasModel: true }, what: "a model is on the stage");
}

public sealed partial class Visit
{
    /// <summary>The guest's own body is a plain one, which cannot take its clothes off.</summary>
    public async Task TakeATribesBody()
    {
        await SetOwn(("model", "Characters/Deva/Woman/Traveller"));
        await Answered();
    }

    /// <summary>To be called before the store is opened. As it comes, the sale has no end.</summary>
    public static void EndTheFestivalSaleIn(TimeSpan time)
    {
        var end = QelBazaarWindow.NowSec() + (long)time.TotalSeconds;
        QelBazaarWindow.Instance!.catalogJson = Resources.Load<string>(QelBazaarWindow.CatalogResource)!
            .Replace("\"limited\": true", $"\"limited\": true, \"endsAt\": {end}");
    }

    public async Task<Bazaar> OpenStore()
    {
        await Game.Until(() => Hud.Need("hud_shop").IsShown);
        await Game.Click(Hud.Need("hud_shop"));
        await Game.Until(() => QelBazaarWindow.IsOpen && QelStarterPacks.BookRev >= 0 && QelDovozShop.Heard);
        var store = new Bazaar(this);
        await store.Settle();
        return store;
    }
}
