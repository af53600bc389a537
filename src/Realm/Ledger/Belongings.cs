namespace Realm;

/// <summary>Money in escrow.</summary>
public sealed record Deposit(string Name, int Currency, long Amount);

/// <summary>All that a character owns, at one moment.</summary>
public sealed record Belongings
{
    /// <summary>Wherever they lie.</summary>
    public IReadOnlyList<Item> Items { get; init; } = [];

    /// <summary>Amounts by the id of their currency.</summary>
    public IReadOnlyDictionary<int, long> Purse { get; init; } = new Dictionary<int, long>();

    public IReadOnlyList<Letter> Mail { get; init; } = [];
    public IReadOnlyList<Deposit> Deposits { get; init; } = [];

    public Item? Find(long id) => Items.FirstOrDefault(item => item.Id == id);

    public Item? At(Spot spot) => Items.FirstOrDefault(item => item.Spot == spot);

    public IEnumerable<Item> In(Area area) => Items.Where(item => item.Spot.Area == area);
}
