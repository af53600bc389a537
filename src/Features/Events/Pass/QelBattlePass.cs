using Selvane;

namespace Qel;

/// <summary>
/// The pass of the season: its levels, two tracks of rewards and the missions that bring its points. The server decides; this asks, keeps what
/// it reports, and offers what can be bought.
/// </summary>
public static partial class QelBattlePass
{
    const string Subtype = "sv.QEL_BATTLEPASS";
    const int DovozId = CurrencyIds.Dovoz;
    const int FreshFor = 10, MissionsFreshFor = 5, TrackAskGap = 2;

    /// <summary>This character's progress, as the server has told it. Moments are in Unix milliseconds.</summary>
    sealed class Standing
    {
        public bool Answered, Enabled, Known, Empowered, MissionsAnswered;
        public string Phase = "NONE", Name = "", Title = "", ClaimedFree = "", ClaimedEmp = "";
        public long NextStartsMs, EndsMs, NextResetMs;
        public int SeasonId, Levels, Level, Waiting, BuyMax, EmpowerHeld, MissionCount, MissionsDone, MissionPoints, TrackRev = -1;
        public int EmpowerItem = 508720;
        public long Points, PointsPerLevel, LevelPrice, EmpowerPrice;

        public List<Mission> Missions = [];
        public List<Slot> Slots = [], Gifts = [];
        /// <summary>Of which season, and of which of its revisions, the track is.</summary>
        public (int Season, int Rev) TrackOf = (-1, -1);
        public QelBattlePassWindow.Season? Season;

        public ToldTime ServerTime;
        public readonly AskAgain Asking = new();
        public readonly Throttle FreshAsks = new(FreshFor), MissionAsks = new(MissionsFreshFor), TrackAsks = new(TrackAskGap);
        public readonly Asked<(int Level, bool Empowered)> Claims = new(QelEvGift.ClaimPatience);
        /// <summary>How many levels the last order was for. It is offered again when the price had changed.</summary>
        public int Ordered;
        public bool IsPriceOutdated;
        /// <summary>No button waits for it: it only keeps a second order back while the first may still be under way.</summary>
        public readonly InFlight<int> Buying = new(seconds: 0.5f);
    }

    static readonly PerCharacter<Standing> standing = new();

    /// <summary>After all that the server tells.</summary>
    public static event Action? Changed;

    static Standing Mine => standing.Value;

    /// <summary>A state has come; what it says of a season holds only while that is <see cref="Known"/>.</summary>
    public static bool Answered => Mine.Answered;
    public static bool Known => Mine.Known;
    /// <summary>"OPEN" while the season runs, "CLAIM" while its rewards can still be taken; else neither.</summary>
    public static string Phase => Mine.Phase;
    public static string Title => Mine.Title;
    public static int Levels => Mine.Levels;
    public static int Level => Mine.Level;
    /// <summary>Within the present level.</summary>
    public static long Points => Mine.Points;
    /// <summary>Below 1 there is no further level.</summary>
    public static long PointsPerLevel => Mine.PointsPerLevel;
    /// <summary>The paid track is open.</summary>
    public static bool Empowered => Mine.Empowered;
    /// <summary>A '1' at the place of each level whose reward is taken.</summary>
    public static string ClaimedFree => Mine.ClaimedFree;
    /// <inheritdoc cref="ClaimedFree"/>
    public static string ClaimedEmp => Mine.ClaimedEmp;
    /// <summary>Rewards that are reached and not taken.</summary>
    public static int Waiting => Mine.Waiting;
    public static long LevelPrice => Mine.LevelPrice;
    public static long EmpowerPrice => Mine.EmpowerPrice;

    public static bool IsOpen => Known && Phase == "OPEN";
    public static bool InClaimWindow => Known && Phase == "CLAIM";
    public static bool CanBuyLevels => IsOpen && Mine is { LevelPrice: > 0, BuyMax: > 0 };
    public static bool CanEmpower => IsOpen && !Empowered && (Held >= 1 || EmpowerPrice > 0);

    /// <summary>How many pass items could be used now.</summary>
    public static int Held => IsOpen && !Empowered ? Math.Max(Mine.EmpowerHeld, Inventory.Instance?.GetCountOfItem(Mine.EmpowerItem) ?? 0) : 0;

    public static long Dovoz => Inventory.Instance?.GetCurrency(DovozId)?.current ?? 0;

    /// <summary>By the device's clock until the server has told its own.</summary>
    public static long ServerNowMs =>
        Mine.ServerTime.Told > 0 ? Mine.ServerTime.Now : QelServerClock.NowOrDeviceMs;

    /// <summary>The line on the menu's cell while no season is known.</summary>
    public static string DoorLine => Known ? "" : Mine is { Enabled: true, NextStartsMs: > 0 and var start }
        ? "OPENS " + QelEventFeed.Day(start, offsetMinutes: 0) : "SEASON I · SOON";

    /// <summary>A claim of this reward is on its way.</summary>
    public static bool IsClaiming(int level, bool empoweredTrack) => Mine.Claims.Contains((level, empoweredTrack));

    /// <summary>Asks for the state while none has come. May be called as often as one likes.</summary>
    public static void EnsureAttached()
    {
        if (!Answered && Mine.Asking.Try()) Send("status");
    }

    public static void AskStatus()
    {
        Mine.Asking.Rest();
        Send("status");
    }

    /// <summary>Asks for the state unless it was just asked for.</summary>
    public static void AskFresh()
    {
        if (Mine.FreshAsks.Try()) AskStatus();
    }

    public static void AskMissions()
    {
        if (Mine.MissionAsks.Try()) Send("missions");
    }

    public static void ClaimAll() => Send("claimall");

    /// <summary>Claims a reward, unless the last claim of it still waits for its answer.</summary>
    public static void Claim(int level, bool empoweredTrack)
    {
        if (Mine.Claims.Begin((level, empoweredTrack))) Send("claim", $"{level}|{(empoweredTrack ? "emp" : "free")}");
    }

    static void Send(string verb, string data = "") => NetworkAPI.SendRequest(Subtype, verb, data);

    static void Say(string line)
    {
        if (line.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line);
    }

    static void TellChanged() => Listeners.Tell("[QEL BattlePass] a listener threw", Changed);

    [Service]
    sealed class Watch : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelBattlePass.state", ReadState);
            wiring.Reply("qelBattlePass.track", ReadTrack);
            wiring.Reply("qelBattlePass.result", ReadResult);
            wiring.Reply("qelBattlePass.reward", ReadReward);
            wiring.Reply("qelBattlePass.missions", ReadMissions);
            wiring.Reply("qelBattlePass.missionDone", ReadMissionDone);
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => Changed = null;
}
