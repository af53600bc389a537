namespace Qel;

// The board on which leaders offer seats and players seek them.
public static partial class QelDungeonClient
{
    /// <summary>The role of a post that offers seats; any other seeks one.</summary>
    public const string Lead = "LEAD";
    public const int LongestNote = 60;
    /// <summary>In seconds.</summary>
    public const float AskStandsFor = 120;
    const int WidestBand = 99;

    /// <param name="seats">Those that are open.</param>
    /// <param name="band">How far from the poster's level one may be; 0 for anybody.</param>
    /// <param name="age">In seconds.</param>
    public sealed record BoardEntry(long oid, string name, int level, int tier, int seats, int band, string role, string note, long age);

    /// <summary>Somebody wants a seat in the player's room.</summary>
    /// <param name="at">When it came, in unscaled time.</param>
    public sealed record Ask(long oid, string name, int level, double at);

    /// <summary>The last listing. Who posts sets its key and tier ahead of the answer.</summary>
    public static IReadOnlyList<BoardEntry> Board { get; private set; } = [];
    public static string BoardKey { get; set; } = "";
    public static int BoardTier { get; set; } = -1;
    /// <summary>The role of the player's own post on that board; empty without one.</summary>
    public static string MyPost { get; set; } = "";
    /// <summary>One for each player at most, the newest last.</summary>
    public static List<Ask> Asks { get; private set; } = [];

    public static event Action? BoardChanged;
    public static event Action<Ask>? AskReceived;

    public static void RequestBoard(string key, int tier) => Send("lfglist", key, tier);
    public static void AskSeat(long leaderOid) => Send("ask", leaderOid);

    /// <param name="on">False withdraws the player's post.</param>
    public static void PostBoard(string key, int tier, string role, bool on, int seats, string? note, int band)
    {
        // What opens a room closes it again.
        Router.CountOnce();
        var line = (note ?? "").Replace('|', ' ').Replace('\n', ' ').Replace('\r', ' ').Trim();
        Send("lfg", key, tier, role, on ? 1 : 0, seats, line[..Math.Min(line.Length, LongestNote)], Math.Clamp(band, 0, WidestBand));
    }

    static void OnBoard(DungeonFields reply)
    {
        BoardKey = reply.S("key");
        BoardTier = reply.I("tier");
        MyPost = reply.S("mine");
        Board =
        [
            .. reply.Rows("n", "e").Select(static row => new BoardEntry(
                row.L("oid"), row.S("name"), row.I("level"), row.I("tier"), row.I("seats"), row.I("band"), row.S("role"), row.S("note"),
                row.L("age"))),
        ];
        BoardChanged?.Invoke();
    }

    static void OnAsk(DungeonFields reply)
    {
        var ask = new Ask(reply.L("oid"), reply.S("name"), reply.I("level"), Now);
        Asks.RemoveAll(older => older.oid == ask.oid || Now - older.at > AskStandsFor);
        Asks.Add(ask);
        AskReceived?.Invoke(ask);
        BoardChanged?.Invoke();
    }
}
