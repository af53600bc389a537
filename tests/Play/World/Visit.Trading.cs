using Qel;
using Selvane;

namespace Tests;

/// <summary>One of the windows in which goods change hands, worked by the pointer.</summary>
public sealed class Counter(Visit visit, GameWindow window)
{
    public Element this[string name] => window.Need(name);

    public string Text(string label) => window.Need<Label>(label).Text;

    /// <summary>The row or tile within a list that bears a name.</summary>
    public Element Row(string list, string name) => this[list].Children.First(row => Visit.Says(row.Find<Label>("name")?.Text, name));

    public Element Cell(string grid, int slot) => this[grid].Children[slot];

    public Task Click(string name) => Click(this[name]);

    public Task Click(Element element) => Click(() => element);

    public async Task Click(Func<Element> find)
    {
        var element = find();
        element.SelfAndAncestors.OfType<ScrollView>().FirstOrDefault()?.ScrollTo(element);
        await visit.Game.Frames(2);
        await visit.Game.Click(find);
        await visit.Painted();
    }

    public async Task Agree()
    {
        await visit.Agree();
        await visit.Painted();
    }

    public Task Says(string label, string beginning) => visit.Game.Until(
        () => Visit.Begins(Text(label), beginning), seconds: 90, what: $"\"{label}\" says \"{beginning}\"");
}

// Merchant, smith, vault, trade and stall, each reached as a player does.
public sealed partial class Visit
{
    public long Purse(int currency = 1) => Inventory.GetCurrency(currency)!.current;

    public int CountOf(string name) => Inventory.CarriedItems.Where(item => item.name == name).Sum(item => item.count);

    /// <summary>The place of a stack in a grid of all the bags.</summary>
    public int BagSlotOf(string name) => Inventory.bags.OrderBy(bag => bag.Key)
        .SelectMany(bag => Enumerable.Range(0, bag.Value.numSlots).Select(bag.Value.items.GetValueOrDefault))
        .ToList().FindIndex(item => item?.name == name);

    /// <summary>The bags learn of a merchant, whose own window would cover them.</summary>
    public static void TradeFromTheBags()
    {
        QelMerchantWindow.Instance?.Enabled = false;
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UPDATE, "");
    }

    public Task<Counter> AtTheMerchant() => Ask<QelMerchantWindow>("Barro", "Show me");
    public Task<Counter> AtTheSmith() => Ask<QelRepairWindow>("Barro", "Mend");
    public Task<Counter> AtTheVault() => Ask<QelVaultWindow>("Sisel", "Open my vault");

    /// <summary>Ends when her offer lies on the table.</summary>
    public async Task<Counter> TradingWithAna()
    {
        await MeetAna("as Ana trade");
        await Game.Until(() => QelOverlay.IsAsking);
        await Agree();
        await Game.Until(() => SelvaneTrade.Instance!.TheirOffers[0] is not null);
        return await Opened<QelTradeWindow>();
    }

    public async Task OpenAnasStall()
    {
        await MeetAna("as Ana stall");
        await Game.Until(() => AnasStall is not null);
        SelvanePlayerShop.Look(AnasStall!.Oid, OID.fromLong(AnasStall.Oid));
    }

    public async Task<Counter> AtAnasStall()
    {
        await OpenAnasStall();
        return await Opened<QelStallWindow>();
    }

    public SelvaneObjectNode? AnasStall =>
        World.GetObjectOidList().Select(oid => World.GetObjectNode(oid)).FirstOrDefault(node => node?.Name == "Ana's Stall");

    /// <summary>Many a window waits for the realm, and frames that fly could pass any deadline before a busy one has answered.</summary>
    public async Task<Counter> Opened<T>() where T : GameWindow<T>
    {
        await Answered();
        await Game.Until(() => GameWindow<T>.IsOpen);
        await Painted();
        await Game.Seconds(0.8);
        return new(this, GameWindow<T>.Instance!);
    }

    async Task MeetAna(string line)
    {
        await Game.Until(() => GameWindow.IsWorldReady);
        InRealm(world => world.Companion("Ana"));
        await Try(line);
    }

    async Task<Counter> Ask<T>(string person, string reply) where T : GameWindow<T>
    {
        await Address(person);
        await Reply(reply);
        return await Opened<T>();
    }
}
