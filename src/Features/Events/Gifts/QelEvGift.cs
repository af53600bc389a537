using Selvane;

namespace Qel;

/// <summary>
/// The gifts of running events: one a day from each track that is open. The server decides; this asks, keeps what it reports, and tells the
/// player what has come of a claim.
/// </summary>
public static partial class QelEvGift
{
    const string Subtype = "sv.QEL_EVGIFT";
    /// <summary>When the day has turned, the server gets a moment before it is asked what that brought, and then some rest.</summary>
    const int ResetSlackMs = 3000, ResetAskEvery = 30;
    const int FreshFor = 10;
    /// <summary>A claim that is not answered after so many seconds can be sent again.</summary>
    internal const int ClaimPatience = 8;

    /// <summary>One event's gifts. Its days count from 1.</summary>
    public sealed class Track
    {
        public string code = "", name = "";
        public long startsMs, endsMs;
        /// <summary>It can be claimed from.</summary>
        public bool open;
        /// <summary>Today's gift is taken; all gifts are taken.</summary>
        public bool today, done;
        public bool auto;
        /// <summary>The days must follow one another.</summary>
        public bool streak;
        /// <summary>How many days there are, 0 for a track without a count, and how many are taken.</summary>
        public int need, days;
        public int nextItem, nextDay;
        public long nextQty;
    }

    sealed class Standing
    {
        public bool Known, Enabled;
        public long NextResetMs;
        public ToldTime ServerTime;
        public readonly AskAgain Asking = new();
        public List<Track> Tracks = [];
        public readonly Asked<string> Claims = new(ClaimPatience);
    }

    static readonly PerCharacter<Standing> standing = new();

    /// <summary>After a state, a reward and a refusal.</summary>
    public static event Action? Changed;

    static Standing Mine => standing.Value;

    /// <summary>The server has answered.</summary>
    public static bool Known => Mine.Known;
    /// <summary>The server has gifts at all.</summary>
    public static bool Enabled => Mine.Enabled;
    public static long NextResetMs => Mine.NextResetMs;

    /// <summary>How many gifts are left for today.</summary>
    public static int Waiting =>
        Known && Enabled ? Mine.Tracks.Count(static track => track is { open: true, need: > 0, today: false, done: false }) : 0;

    /// <summary>In Unix milliseconds; 0 until any server clock is known.</summary>
    public static long ServerNowMs =>
        Mine.ServerTime.Told > 0 ? Mine.ServerTime.Now : QelServerClock.NowMs;

    public static Track? Of(string code) => code.Length == 0 ? null : Mine.Tracks.Find(track => track.code == code);

    /// <summary>A claim from this track is on its way.</summary>
    public static bool IsClaiming(string code) => Mine.Claims.Contains(code);

    /// <summary>Asks for all tracks, unless they are fresh.</summary>
    public static void AskStatus()
    {
        if (Mine.Asking.SecondsSinceLast >= FreshFor) Ask();
    }

    /// <summary>Takes today's gift. Nothing is sent while the last claim from this track waits for its answer.</summary>
    public static void Claim(string code)
    {
        if (code.Length > 0 && Mine.Claims.Begin(code)) Send("claim", code);
    }

    /// <summary>Asks until the server has answered, and again when its day has turned. Called in each frame.</summary>
    static void KeepFresh()
    {
        if (!QelSafeClient.HasPlayer) return;
        if (!Known)
        {
            if (Mine.Asking.Try()) Send("status");
        }
        else if (NextResetMs > 0 && Mine.Asking.SecondsSinceLast > ResetAskEvery && ServerNowMs > NextResetMs + ResetSlackMs) Ask();
    }

    static void Ask()
    {
        Mine.Asking.Rest();
        Send("status");
    }

    static void Send(string verb, string data = "") => NetworkAPI.SendRequest(Subtype, verb, data);
}
