using Selvane;

namespace Qel;

/// <summary>The player's patronage as the server last told it, the passes that begin one, and the tiers of other characters.</summary>
public static partial class QelPatronState
{
    public const string Subtype = "sv.QEL_PATRON", TagProperty = "qelPatron";
    public const int None = 0, Vip = 1, Vvip = 2;

    const long DayMs = 86_400_000;

    /// <summary>Moments are the server's, in milliseconds since 1970.</summary>
    sealed class Standing
    {
        public int Tier = -1, ChestsPaid, MonthsTotal, HeldVip, HeldVvip;
        public long ExpireMs, GraceMs, StartedMs, NextChestMs;
        public bool WelcomeTaken, Enabled;
        public int PendingTier;
        /// <summary>New in each scene.</summary>
        public AskAgain Asking = new();
        public bool IsConfirming;
    }

    static readonly PerCharacter<Standing> standing = new();
    static ToldTime serverTime;

    static Standing Mine => standing.Value;

    /// <summary>After every state that the server tells.</summary>
    public static event Action? OnChanged;

    /// <summary>-1 until the server has answered. It stays when the month is over: see <see cref="HeldTier"/>.</summary>
    public static int Tier => Mine.Tier;
    public static long ExpireMs => Mine.ExpireMs;
    /// <summary>A moment, not a length.</summary>
    public static long GraceMs => Mine.GraceMs;
    public static long StartedMs => Mine.StartedMs;
    public static long NextChestMs => Mine.NextChestMs;
    public static int ChestsPaid => Mine.ChestsPaid;
    public static int MonthsTotal => Mine.MonthsTotal;
    public static bool WelcomeTaken => Mine.WelcomeTaken;
    /// <summary>Whether this server has patronage at all.</summary>
    public static bool Enabled => Mine.Enabled;
    /// <summary>Passes in the bags.</summary>
    public static int HeldVip => Mine.HeldVip;
    public static int HeldVvip => Mine.HeldVvip;

    public static long ServerNowAtMs => serverTime.Told;
    /// <summary>The days that one pass adds.</summary>
    public static int Days { get; private set; } = 30;
    public static int ChestDays { get; private set; } = 7;
    public static int GraceDays { get; private set; } = 2;
    public static int PassVip { get; private set; } = 505388;
    public static int PassVvip { get; private set; } = 505389;

    // What each tier is allowed.
    public static int[] VendSlots { get; private set; } = [0, 2, 6];
    public static int[] VendHours { get; private set; } = [0, 26, 36];
    public static int[] MailSlots { get; private set; } = [0, 8, 10];
    public static int[] CargoSlots { get; private set; } = [0, 80, 80];

    public static bool Answered => Tier >= 0;

    /// <summary>By the device's clock until the server has told its own.</summary>
    public static long ServerNowMs => ServerNowAtMs > 0 ? serverTime.Now : (long)(Clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The days of grace count too.</summary>
    public static int HeldTier => Tier > 0 && ServerNowMs < Math.Max(ExpireMs, GraceMs) ? Tier : None;
    public static bool Holds => HeldTier > 0;
    public static bool InGrace => Holds && ServerNowMs >= ExpireMs;

    /// <summary>Rounded up.</summary>
    public static long DaysLeft => MsUntil(ExpireMs) is > 0 and var left ? (left - 1) / DayMs + 1 : 0;
    public static long SecondsLeft => MsUntil(ExpireMs) / 1000;
    /// <summary>-1 when none is to come.</summary>
    public static long SecondsToChest => NextChestMs < 1 ? -1 : MsUntil(NextChestMs) / 1000;

    public static int MailSlotsFor(int tier) => MailSlots[Math.Clamp(tier, None, Vvip)];

    /// <summary>Back to how it is before the server has answered.</summary>
    internal static void Forget() => standing.Value = new();

    static long MsUntil(long moment) => ServerNowMs is var now && moment > now ? moment - now : 0;

    static void ReadState(ReplyReader reply)
    {
        var mine = Mine;
        mine.Tier = ReadTier(reply["tier"]);
        mine.ExpireMs = reply.Long("expireMs");
        mine.GraceMs = reply.Long("graceMs");
        mine.StartedMs = reply.Long("startedMs");
        mine.NextChestMs = reply.Long("nextChestMs");
        mine.ChestsPaid = reply.Int("chestsPaid", ChestsPaid);
        mine.MonthsTotal = reply.Int("monthsTotal", MonthsTotal);
        mine.WelcomeTaken = reply.Flag("welcomeTaken");
        mine.Enabled = reply.Flag("enabled");
        mine.HeldVip = reply.Int("heldVip");
        mine.HeldVvip = reply.Int("heldVvip");
        serverTime.Hear(reply.Long("nowMs"));
        ReadTerms(reply);
        Remember(QelSafeClient.PlayerOid, HeldTier);
        Raise(nameof(OnChanged), OnChanged, static listener => listener());
    }

    static void ReadTerms(ReplyReader reply)
    {
        int[] ByTier(string key, int[] before) => [0, reply.Int(key + Vip, before[Vip]), reply.Int(key + Vvip, before[Vvip])];

        Days = reply.Int("days", Days);
        ChestDays = reply.Int("chestDays", ChestDays);
        GraceDays = reply.Int("graceDays", GraceDays);
        PassVip = reply.Int("passVip", PassVip);
        PassVvip = reply.Int("passVvip", PassVvip);
        VendSlots = ByTier("vendSlots", VendSlots);
        VendHours = ByTier("vendHours", VendHours);
        MailSlots = ByTier("mailSlots", MailSlots);
        CargoSlots = ByTier("cargoSlots", CargoSlots);
    }

    static void Raise<T>(string name, T? listeners, Action<T> call) where T : Delegate => Listeners.TellEach($"[Qel Patron] {name}", listeners, call);

    [Service]
    sealed class Replies : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelPatron.state", ReadState);
            wiring.Reply("qelPatron.result", ReadResult);
            wiring.Reply("qelPatron.preview", ReadPreview);
            wiring.Reply("qelPatron.chest", ReadChest);
            wiring.Reply("qelPatron.manifest", ReadManifest);
            wiring.Arrived(static () =>
            {
                seen.Clear();
                Mine.Asking = new();
            });
        }
    }
}
