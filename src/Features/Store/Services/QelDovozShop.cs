using Selvane;

namespace Qel;

/// <summary>The server's shelf of items that cost Dovoz, and buying from it. It has no window of its own.</summary>
public static class QelDovozShop
{
    public const string Subtype = "sv.QEL_SHOP";
    public const int MostAtOnce = 99;

    const string Tag = "[Qel Shop]";
    const int MostLines = 400;
    public const float PatienceSeconds = 12;

    /// <param name="cost">Of one piece.</param>
    /// <param name="cat">One of <see cref="Categories"/>, in any case.</param>
    public sealed record Line(int item, long cost, string cat);

    /// <param name="mailed">How many of the pieces found no room in the bags.</param>
    public delegate void BoughtHandler(bool ok, string reason, int item, int count, long paid, int mailed);

    /// <summary>In the order of the store's tabs.</summary>
    public static readonly string[] Categories = ["EQUIPMENT", "CONSUMABLES", "USEABLES", "COSTUMES", "MOUNTS"];

    static readonly VerbChannel channel = new(Subtype, "qelShop.", Tag);
    static readonly Throttle asking = new(seconds: 3);
    static readonly InFlight<int> buying = new(PatienceSeconds);

    public static event Action? ShelfChanged;
    public static event BoughtHandler? Bought;

    /// <summary>The shop's lines as the server sent them, also those that have no item or no price.</summary>
    public static IReadOnlyList<Line> Shelf { get; private set; } = [];
    public static bool Enabled { get; private set; }
    public static bool Heard { get; private set; }
    public static int Version { get; private set; }

    public static List<Line> InCategory(string cat) => [.. Shelf.Where(line => line.cat.Equals(cat, StringComparison.OrdinalIgnoreCase))];

    public static void Request()
    {
        if (asking.Try()) Send("list");
    }

    /// <param name="shownUnitCost">What the player has seen and agreed to. The server refuses when its price is another by now.</param>
    /// <returns>False when nothing was sent, since the last purchase may still go through.</returns>
    public static bool Buy(int item, int count, long shownUnitCost)
    {
        if (!buying.Begin(item)) return false;
        if (Send("buy", $"{item}|{Math.Clamp(count, 1, MostAtOnce)}|{shownUnitCost}")) return true;
        buying.Land();
        return false;
    }

    public static string Why(string? reason) => reason switch
    {
        "funds" => "Not enough Dovoz.",
        "price_changed" => "The price just changed. Check it and buy again.",
        "not_sold" => "That item is no longer for sale.",
        "disabled" => "The Dovoz shop is closed right now.",
        "busy" => "One purchase at a time. Try again.",
        _ => "The purchase did not go through. Nothing was taken.",
    };

    /// <summary>Fills the shelf without a server.</summary>
    public static void Mock(IEnumerable<Line> lines) => Stock([.. lines], isOpen: true, Version + 1);

    static bool Send(string verb, string data = "") => channel.Send(verb, new() { ["data"] = data });

    static void ReadList(ReplyReader reply) => Stock(
        [.. reply.Rows("n").Take(MostLines).Select(i => new Line(reply.Int($"item{i}"), reply.Long($"cost{i}"), reply.Text($"cat{i}")))],
        reply.Flag("enabled"), reply.Int("ver"));

    static void Stock(Line[] lines, bool isOpen, int version)
    {
        Shelf = lines;
        Enabled = isOpen;
        Heard = true;
        Version = version;
        Listeners.Tell($"{Tag} shelf listener", ShelfChanged);
    }

    static void ReadResult(ReplyReader reply)
    {
        buying.Land();
        Listeners.TellEach($"{Tag} buy listener", Bought, listener =>
            listener(reply.Flag("ok"), reply.Text("reason"), reply.Int("item"), reply.Int("count"), reply.Long("paid"), reply.Int("mailed")));
    }

    [Service]
    sealed class Replies : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelShop.list", ReadList);
            wiring.Reply("qelShop.result", ReadResult);
        }
    }
}
