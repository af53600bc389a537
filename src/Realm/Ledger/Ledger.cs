namespace Realm;

/// <summary>Alone changes bags, worn gear, purse, bank and mailboxes, and holds goods in escrow.</summary>
public sealed partial class Ledger
{
    /// <summary>The one that everybody has, and four places for more.</summary>
    public const int Bags = 5;

    public const int SlotsOfFirstBag = 30;
    public const int BankPages = 2;
    public const int BankSlots = 60;

    readonly World world;

    internal Ledger(World world)
    {
        this.world = world;
        if (world.Book["items"].FirstOrDefault(item => FindCurrency(item.Name) is not null) is { } twin)
            throw twin.Fault("has the name of a currency");
    }

    public Deal Deal() => new(world);

    /// <summary>A new item that is nobody's yet: change it with <c>with</c>, and give it in a deal.</summary>
    public Item Make(string name, int count = 1)
    {
        var definition = world.Book.Find("items", name) ?? throw new ArgumentException($"There is no item or currency \"{name}\".");
        var isBound = definition.Text("binds") == "when found";
        return new() { Template = definition.Id, Count = count, Durability = definition.Int("durability"), IsBound = isBound };
    }

    /// <summary>How much of a currency is in the purse, or how many of an item are in the bags.</summary>
    public long Count(Character who, string name)
    {
        if (FindCurrency(name) is { } currency) return who.Belongings.Purse.GetValueOrDefault(currency.Id);
        var template = Make(name).Template;
        return who.Belongings.In(Area.Bags).Where(item => item.Template == template).Sum(static item => (long)item.Count);
    }

    /// <summary>The places in the bags that none of somebody's items takes, in their order.</summary>
    public IEnumerable<Spot> FreeSpots(IReadOnlyList<Item> owned)
    {
        var taken = owned.Select(static item => item.Spot).ToHashSet();
        return from bag in Enumerable.Range(0, Bags)
               from slot in Enumerable.Range(0, SlotsOf(owned, bag))
               where !taken.Contains(Spot.InBag(bag, slot))
               select Spot.InBag(bag, slot);
    }

    public Definition DefinitionOf(Item item) => FindDefinition(item) ?? throw new Refusal("The realm does not know that item any more.");

    /// <summary>Null when the files have lost it. The item is kept then, unseen, for the day when they have it again.</summary>
    internal Definition? FindDefinition(Item item) => world.Book.Find("items", item.Template);

    internal Definition? FindCurrency(string name) => world.Book.Find("currencies", name);

    internal Definition Currency(string name) => FindCurrency(name) ?? throw new ArgumentException($"There is no currency \"{name}\".");

    internal static long MostOf(Definition currency) => currency.Long("most", 999_999_999);

    internal int StackOf(Item item) => Math.Max(1, FindDefinition(item)?.Int("stack", 1) ?? item.Count);

    internal int SlotsOf(IEnumerable<Item> items, long bag) => bag == 0 ? SlotsOfFirstBag
        : items.FirstOrDefault(item => item.Spot.Area == Area.BagRow && item.Spot.Container == bag) is { } holder
            ? FindDefinition(holder)?.Int("slots") ?? 0
            : 0;
}
