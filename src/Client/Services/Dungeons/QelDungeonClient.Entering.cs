using Selvane;

namespace Qel;

// Getting ready, and asking to be let in.
public static partial class QelDungeonClient
{
    const float EnterTimeout = 10;

    public sealed record LobbySeat(long oid, string name, bool ready, bool leader);

    public sealed record Lobby(long leader, List<LobbySeat> seats, double receivedAt)
    {
        public bool AllReady => seats.TrueForAll(static seat => seat.ready);

        public LobbySeat? Of(long oid) => seats.Find(seat => seat.oid == oid);
    }

    static double enterSentAt;
    /// <summary>Where the player last asked to be let in; null for nowhere yet.</summary>
    static (string Key, int Tier)? entered;

    public static Lobby? CurrentLobby { get; private set; }
    /// <summary>For the party's lobby and for the guild alike.</summary>
    public static bool MyReady { get; private set; }
    public static IReadOnlySet<long> GuildReady { get; private set; } = new HashSet<long>();
    public static string GuildReadyKey { get; private set; } = "";
    public static bool EnterPending { get; private set; }

    // The last result. ReasonText puts it into words.
    public static string LastVerb { get; private set; } = "";
    public static bool LastOk { get; private set; }
    public static string LastReason { get; private set; } = "";
    public static string LastNames { get; private set; } = "";

    public static event Action? LobbyChanged, GuildReadyChanged;

    /// <param name="key">The halls before which the player stands: a server can call the party there.</param>
    public static void RequestLobby(string? key) => Send("lobby", key ?? "");
    public static void RequestGuildReady(string? key) => Send("gready", key ?? "");

    public static void SetReady(bool ready)
    {
        // The same press takes it back.
        Router.CountOnce();
        MyReady = ready;
        Send("ready", ready ? 1 : 0);
        LobbyChanged?.Invoke();
    }

    /// <summary>Why this path of these halls has not let the player in; empty when it has, and where it was another that did not.</summary>
    public static string RefusalOf(string key, int tier) =>
        LastVerb == "enter" && !LastOk && (entered ?? (key, tier)) == (key, tier) ? ReasonText(LastReason, LastNames) : "";

    public static bool IsOpening(string key) => EnterPending && entered?.Key == key;

    public static void Enter(string key, int tier) => BeginEnter(key, tier);

    /// <summary>The player always has a seat: the first, unless the list names another.</summary>
    public static void EnterGuild(string key, int tier, IEnumerable<long>? seats)
    {
        List<long> chosen = [.. (seats ?? []).Where(static oid => oid != 0).Distinct()];
        if (QelSafeClient.PlayerOid is not 0 and var me && !chosen.Contains(me)) chosen.Insert(0, me);
        BeginEnter(key, tier, string.Join(',', chosen));
    }

    /// <summary>
    /// Gives up an entry that gets no answer, but not while the line is stalled: the halls may still open. A window that offers entering
    /// calls it now and then.
    /// </summary>
    public static void Tick()
    {
        var waited = Now - enterSentAt;
        if (EnterPending && waited > EnterTimeout && !NetworkAPI.MayBeUnderWay(Clock.Time - waited)) Conclude("enter", ok: false, "NoAnswer", "");
    }

    static void BeginEnter(string key, int tier, params object[] fields)
    {
        if (EnterPending) return;
        entered = (key, tier);
        EnterPending = true;
        LastReason = "";
        LastNames = "";
        enterSentAt = Now;
        Send("enter", [key, tier, .. fields]);
        Changed?.Invoke();
    }

    static void OnResult(DungeonFields reply) => Conclude(reply.S("verb"), reply.B("ok"), reply.S("reason"), reply.S("names"));

    static void Conclude(string verb, bool ok, string reason, string names)
    {
        LastVerb = verb;
        LastOk = ok;
        LastReason = reason;
        LastNames = names;
        if (verb == "enter") EnterPending = false;
        Changed?.Invoke();
    }

    static void OnLobby(DungeonFields reply)
    {
        var seats = reply.Rows("n", "p").Select(static seat => new LobbySeat(seat.L("oid"), seat.S("name"), seat.B("ready"), seat.B("leader")));
        CurrentLobby = new(reply.L("leader"), [.. seats], Now);
        MyReady = CurrentLobby.Of(QelSafeClient.PlayerOid)?.ready ?? MyReady;
        LobbyChanged?.Invoke();
    }

    static void OnGuildReady(DungeonFields reply)
    {
        var keys = Enumerable.Range(0, Math.Max(0, reply.I("n"))).Select(static index => $"r{index}").TakeWhile(reply.Has);
        GuildReadyKey = reply.S("key");
        GuildReady = keys.Select(key => reply.L(key)).Where(static oid => oid != 0).ToHashSet();
        if (QelSafeClient.PlayerOid != 0) MyReady = GuildReady.Contains(QelSafeClient.PlayerOid);
        GuildReadyChanged?.Invoke();
    }
}
