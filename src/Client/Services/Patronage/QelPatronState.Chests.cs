/*
 * Keeps the list of what each kind and tier of chest holds, and passes deliveries on. The list is
 * one static field: the first call of Chest fills it from a text resource, and a manifest reply
 * with at least one line replaces it whole. Lines from either source go through ForEachTier, which
 * splits those without a tier. A delivery leaves the list alone; it is shown on the overlay and
 * then told to the listeners of OnChest.
 */
using Selvane;

namespace Qel;

// What the patrons' chests hold, and their delivery.
public static partial class QelPatronState
{
    /// <summary>
    /// Caps the rows read from one reply, whatever count it claims. The game's own list is not
    /// capped.
    /// </summary>
    const int MostLines = 400;

    /// <summary>An item or an amount of money in the chest of one kind and tier.</summary>
    public sealed record ChestLine(string kind, int tier, int itemId, int qty, int currencyId, long amount, string note, int sort)
    {
        /// <summary>
        /// An item id of 1 or more rules out currency, so a line with item 5 and quantity 0 is
        /// neither.
        /// </summary>
        public bool IsItem => itemId >= 1 && qty > 0;
        public bool IsCurrency => itemId < 1 && currencyId > 0 && amount > 0;
    }

    /// <param name="mailed">How many stacks found no room in the bags.</param>
    public delegate void ChestHandler(string kind, int tier, List<(int Id, int Count)> items, List<(int Id, int Amount)> purses, int mailed);

    static List<ChestLine>? manifest;

    public static event ChestHandler? OnChest;
    public static event Action? OnManifest;

    /// <summary>Whether the server has told the chests' contents. Until then the game's own list stands in.</summary>
    public static bool ManifestFromServer { get; private set; }

    /// <summary>
    /// Kinds are compared exactly and both readers store them in upper case, so the caller must
    /// pass upper case too. The result is a new list, which may be changed without harm to the
    /// stored one.
    /// </summary>
    public static List<ChestLine> Chest(string kind, int tier) =>
        [.. from line in manifest ??= ReadOwnList() where line.kind == kind && line.tier == tier orderby line.sort, line.itemId select line];

    static List<ChestLine> ReadOwnList()
    {
        var text = Resources.Load<string>("QelPatronChest") ?? "";
        // The empty text still splits into one blank line, which is dropped. The empty list that
        // results is kept, so the resource is not read again.
        if (text.Length == 0) Log.Warning("[Qel Patron] Resources/QelPatronChest.txt missing - the chest page waits for the server.");
        return ForEachTier(text.Split('\n').Select(ReadOwnLine).OfType<ChestLine>());
    }

    static ChestLine? ReadOwnLine(string line)
    {
        var row = new TextRow(line.Trim());
        // A row needs nine fields, the word CHEST among them; comments and blank lines become null
        // and are filtered out by OfType.
        return row.Count < 9 || row[0] != "CHEST" ? null
            : new(row[1].Trim().ToUpperInvariant(), row.Int(2), row.Int(3), row.Int(4), row.Int(5), row.Long(6), row[7], row.Int(8));
    }

    static void ReadManifest(ReplyReader reply)
    {
        var lines = ForEachTier(reply.Rows("n").Take(MostLines).Select(i => new ChestLine(
            reply.Text($"kind{i}").ToUpperInvariant(), reply.Int($"tier{i}"), reply.Int($"item{i}"), reply.Int($"qty{i}"),
            reply.Int($"currency{i}"), reply.Long($"amount{i}"), reply.Text($"note{i}"), reply.Int($"sort{i}"))));
        // An empty manifest keeps the list in use, and the flag as it was.
        if (lines.Count == 0) return;
        manifest = lines;
        ManifestFromServer = true;
        Raise(nameof(OnManifest), OnManifest, static listener => listener());
    }

    /// <summary>A line without a tier lies in the chests of both.</summary>
    static List<ChestLine> ForEachTier(IEnumerable<ChestLine> lines) =>
        [.. lines.SelectMany(static line => line.tier == None ? new[] { line with { tier = Vvip }, line with { tier = Vip } } : [line])];

    static void ReadChest(ReplyReader reply)
    {
        List<(int, int)> items = [], purses = [];
        foreach (var i in reply.Rows("n").Take(MostLines))
        {
            // The item wins when a row names both. One with quantity 0 still reaches the
            // listeners, though the overlay skips it.
            if (reply.Int($"item{i}") is >= 1 and var item) items.Add((item, reply.Int($"qty{i}")));
            else if (reply.Int($"currency{i}") is >= 1 and var currency) purses.Add((currency, reply.Int($"amount{i}")));
        }
        foreach (var (id, count) in items)
            if (count >= 1) QelOverlay.Received(id, count);
        foreach (var (id, amount) in purses)
            QelOverlay.ReceivedAmount(Inventory.Instance?.GetCurrency(id)?.name is { Length: > 0 } name ? name : $"Currency {id}", amount,
                SelvanePrefabManager.Instance?.GetCurrencyIconByID(id));
        Raise(nameof(OnChest), OnChest, listener => listener(reply.Text("kind"), ReadTier(reply["tier"]), items, purses, reply.Int("mailed")));
    }
}
