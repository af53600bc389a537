/*
 * Keeps the latest that the server has told of dungeons and raises events when news comes.
 * Requests leave through Send and return nothing; the answers come later as replies, which the
 * nested Replies service passes to the handlers. The handlers here store first and raise their
 * events afterwards, so a listener reads the new state. The state is static and outlives a
 * character, which is why ForgetCharacter empties what belongs to one.
 */
using Selvane;

namespace Qel;

/// <summary>All that the client knows of dungeons: what the server offers, the run under way, the lobby and the board of rooms.</summary>
public static partial class QelDungeonClient
{
    public const string Ext = "sv.QEL_DUNGEON";

    /// <summary>
    /// False until the first snapshot, which tells an empty Defs that was never filled from a
    /// server that offers nothing. ForgetCharacter leaves it true, as it leaves Defs.
    /// </summary>
    public static bool Known { get; private set; }
    public static bool Enabled { get; private set; }
    public static bool RuzizeEnabled { get; private set; }
    public static long ResetAt { get; private set; }
    public static IReadOnlyList<Def> Defs { get; private set; } = [];

    /// <summary>Never one that is over: that is <see cref="LastRunOver"/>.</summary>
    public static Run? CurrentRun { get; private set; }
    public static Run? LastRunOver { get; private set; }
    public static ClearCard? LastClear { get; private set; }
    public static RuzizeHour? Ruzize { get; private set; }

    public static event Action? Changed, RunChanged, RuzizeChanged, BossRises, BossSlain;
    public static event Action<ClearCard>? Cleared;

    /// <summary>In seconds, whatever the game's time scale.</summary>
    static double Now => Diya.Clock.UnscaledTime;

    public static Def? DefOf(string? key) => Defs.FirstOrDefault(def => def.key == key);

    public static void RequestStatus() => Send("status");
    public static void RequestRun() => Send("run");
    public static void Rejoin() => Send("rejoin");
    public static void Slay() => Send("slay");
    public static void UsePortal(int portalId, int routeIdx) => Send("portal", portalId, routeIdx);

    /// <summary>
    /// The fields travel without names, so their order is the contract with the server:
    /// UsePortal(7, 2) sends "7|2", and a verb without fields sends an empty text.
    /// </summary>
    static void Send(string verb, params object[] fields) => NetworkAPI.SendRequest(Ext, verb, string.Join('|', fields));

    static void OnSnapshot(DungeonFields reply)
    {
        Known = true;
        Enabled = reply.B("enabled");
        RuzizeEnabled = reply.B("ruzizeEnabled");
        ResetAt = reply.L("resetAt");
        // Held on to because DefOf searches the new list once Defs is replaced. Each old def is
        // looked up by its key in the new list, and a changed RewardedToday or PassesLeft empties
        // the reward pools. A def that has gone counts as no change, and at the first snapshot
        // there is nothing to compare.
        var before = Defs;
        Defs = [.. reply.Rows("n", "d").Select(Def.Read)];
        // A new day brings a chest that pays again.
        if (before.Any(static old => DefOf(old.key) is { } now && (now.RewardedToday, now.PassesLeft) != (old.RewardedToday, old.PassesLeft)))
            DropPools();
        // A snapshot can take the run away but cannot give one: its details come only with a run
        // reply.
        if (!reply.B("inRun")) CurrentRun = null;
        Changed?.Invoke();
    }

    static void OnRun(DungeonFields reply)
    {
        // Must be read before CurrentRun is replaced, as the boss events below come from comparing
        // the two.
        var before = CurrentRun;
        var run = Run.Read(reply);
        CurrentRun = run.Over ? null : run;
        if (run.Over) LastRunOver = run;
        RunChanged?.Invoke();
        // Without an earlier reply of the same run there is no change to tell. Whoever joins or
        // returns when the boss is already up thus hears no BossRises. Past this line before is
        // not null.
        if (before?.runId != run.runId) return;
        if (before.phase != "BOSS" && run.phase == "BOSS") BossRises?.Invoke();
        // Compares with run and not with CurrentRun, which is null by now if the same reply both
        // kills the boss and ends the run.
        if (!before.bossDead && run.bossDead) BossSlain?.Invoke();
    }

    static void OnClear(DungeonFields reply)
    {
        LastClear = ClearCard.Read(reply);
        // The day's chest may have been the last that pays.
        DropPools();
        Cleared?.Invoke(LastClear);
    }

    static void OnRuzize(DungeonFields reply)
    {
        Ruzize = RuzizeHour.Read(reply);
        RuzizeChanged?.Invoke();
    }

    /// <summary>Forgets the character's runs. The server's offer is the same for the next character, and stays.</summary>
    static void ForgetCharacter()
    {
        // The reward pools are not emptied here, since PoolOf and RequestRewards drop them by
        // themselves once PlayerOid differs from the one they were kept for.
        CurrentRun = null;
        LastRunOver = null;
        LastClear = null;
        Ruzize = null;
        CurrentLobby = null;
        Board = [];
        BoardKey = "";
        BoardTier = -1;
        MyPost = "";
        MyReady = false;
        EnterPending = false;
        LastReason = "";
        LastNames = "";
        GuildReadyKey = "";
        Asks.Clear();
        GuildReady = new HashSet<long>();
        // Comes after all the resets, so that no listener sees a mix of the old character and
        // none. An event without listeners is null in the array and is passed over.
        foreach (var news in new[] { Changed, RunChanged, RuzizeChanged, LobbyChanged, BoardChanged, GuildReadyChanged }) news?.Invoke();
    }

    [Service]
    sealed class Replies : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            Hear("snapshot", OnSnapshot);
            Hear("result", OnResult);
            Hear("rewards", OnRewards);
            Hear("run", OnRun);
            Hear("clear", OnClear);
            Hear("ruzize", OnRuzize);
            Hear("lobby", OnLobby);
            Hear("lfg", OnBoard);
            Hear("ask", OnAsk);
            Hear("gready", OnGuildReady);
            wiring.StayEnded(ForgetCharacter);

            // Puts the common prefix before the kind, so "run" listens for "qelDungeon.run", and
            // wraps the raw reply in the DungeonFields that the handlers take.
            void Hear(string kind, Action<DungeonFields> read) => wiring.Reply($"qelDungeon.{kind}", reply => read(new(reply)));
        }
    }
}
