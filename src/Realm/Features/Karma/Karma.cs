namespace Realm;

/// <summary>Fights between players: who has chosen them, and what marks they carry for it.</summary>
[Feature]
public sealed partial class Karma(World world) : Feature(world)
{
    const int Innocent = 0, Purple = 1, Red = 2, Locked = 3;
    const int LockedFrom = 1800, PurpleSeconds = 180;

    [Saved("karma")]
    sealed record Standing
    {
        public int Points { get; set; }
        public bool InPkMode { get; set; }
        public DateTime PurpleUntil { get; set; }
        /// <summary>Towards the next points that time takes away.</summary>
        public int MinutesInTheField { get; set; }
        public int ShedByMonstersToday { get; set; }
        public int HuntsThisWeek { get; set; }
        /// <summary>The reds whose death has cleared karma today.</summary>
        public HashSet<long> HuntedToday { get; init; } = [];
    }

    // By the property, since it is asked at every blow.
    public static bool IsLocked(Thing thing) => thing.Properties.Find<int>("qelPkState") == Locked;
    public static bool IsRed(Thing thing) => thing.Properties.Find<int>("qelPkState") >= Red;

    static bool IsMarked(Player player) => player.Properties.Find<int>("qelPkState") != Innocent;
    static bool HasRules(Player player) => player.Properties.Find<bool>("qelPkWorld");
    static bool InPkMode(Player player) => player.Properties.Find<bool>("qelPkOn");

    [On]
    void Introduce(Arriving arriving)
    {
        arriving.Player.Properties["combat.userflag"] = true;
        arriving.Player.Properties.AddRow("", MarksOf(arriving.Player));
    }

    [On]
    void Greet(Entered entered)
    {
        var player = entered.Player;
        var hasRules = IsRuled(player.Instance.Map);
        player.Set(new() { ["qelPkWorld"] = hasRules, ["qelPkOn"] = hasRules && player.State<Standing>().InPkMode, ["pvpMode"] = 0 });
        ShowOnGround(player, false);
        shownAsFoes.RemoveWhere(pair => pair.Viewer == player || pair.Other == player);
    }

    /// <summary>
    /// Clients tell when they come to a fighting ground and leave it, or use the older windows' switch; others read it above the player's
    /// head.
    /// </summary>
    [Request("faction.UPDATE_PVP_STATE")]
    void MarkGround(Player player, Properties wish)
    {
        var isThere = wish.Need<bool>("pvpState");
        // The switch's ground lies nowhere, and must not hide who is who.
        if (isThere && player.Properties.Find<int>("pvpMode") != 0) LookAtGround(player);
        else ShowOnGround(player, isThere);
    }

    /// <summary>A little later, as on a real ground the client is a step ahead of the realm.</summary>
    void LookAtGround(Player player) => player.After(LooksEvery, () => ShowOnGround(player, IsOnPvpGround(player)));

    /// <summary>There a god's followers know one another by the colour of the name. The names of all others tell them nothing.</summary>
    static void ShowOnGround(Player player, bool isThere)
    {
        if (player.Properties.Find<bool>("inPvp") != isThere)
            player.Set(new() { ["inPvp"] = isThere, ["rpColorName"] = isThere, ["rpChangeName"] = isThere });
    }

    /// <summary>The older windows' switch names a ground of its own. Its mode tells clients whether a key is needed to strike at players.</summary>
    [Request("faction.PVP_REGION")]
    void TakeMode(Player player, Properties ground)
    {
        var entersIt = ground.Need<bool>("enter");
        player.Set("pvpMode", entersIt ? ground.Need<int>("rMode") : 0);
        // The client now also says that the player stands on no ground, who may still be on a real one.
        if (!entersIt) LookAtGround(player);
    }

    [On]
    void KeepTime(LoggedIn login)
    {
        login.Player.Every(60, () => PassAMinute(login.Player));
        AwaitEndOfPurple(login.Player);
        login.Player.Every(LooksEvery, () => EndModeInTown(login.Player));
        if (login.Player is not Companion) login.Player.Every(LooksEvery, () => ShowFoes(login.Player));
    }

    [Request("sv.QEL_PK", "verb", "mode")]
    void SetMode(Player player, Properties request)
    {
        var on = request.Need<string>("data") == "on";
        if (on && ObjectionToMode(player) is { } reason) Refuse(player, reason);
        else player.Set("qelPkOn", player.State<Standing>().InPkMode = on);
    }

    string? ObjectionToMode(Player player) =>
        IsTooYoung(player) ? "LEVEL" : IsLocked(player) ? "KARMA_LOCK" : !HasRules(player) || IsInTown(player) ? "SAFE_ZONE" : null;

    void EndModeInTown(Player player)
    {
        if (InPkMode(player) && IsInTown(player)) player.Set("qelPkOn", player.State<Standing>().InPkMode = false);
    }

    /// <summary>Whether somebody is in a town. Where the rules hold only for practice, the shelter around the gate is none.</summary>
    public bool IsInTown(Player player) => player.Instance.Map.Sanctuaries.Hold(player.Place) && IsRuled(player.Instance.Map);

    bool IsRuled(Map map) => Data.Texts("scenes").Contains(map.Scene);

    bool IsTooYoung(Player player) => player.Level < Data.Int("least level");

    static void Refuse(Player player, string reason) => player.Tell("qelPk.refused", new() { ["reason"] = reason });

    void AddPoints(Player player, int points)
    {
        var mine = player.State<Standing>();
        mine.Points = Math.Max(0, mine.Points + points);
        player.Set(MarksOf(player));
        World.Get<Combat>().Restate(player);
    }

    void MarkPurple(Player player, int seconds)
    {
        player.State<Standing>().PurpleUntil = Clock.Calendar.AddSeconds(seconds);
        player.Set(MarksOf(player));
        AwaitEndOfPurple(player);
    }

    void AwaitEndOfPurple(Player player)
    {
        var left = player.State<Standing>().PurpleUntil - Clock.Calendar;
        if (left > TimeSpan.Zero) player.After(left.TotalSeconds + Tick.Seconds, () => player.Set(MarksOf(player)));
    }

    Properties MarksOf(Player player)
    {
        var mine = player.State<Standing>();
        var isPurple = Clock.Calendar < mine.PurpleUntil;
        return new()
        {
            ["qelPkState"] = mine.Points switch { >= LockedFrom => Locked, > 0 => Red, _ => isPurple ? Purple : Innocent },
            ["qelPurpleEnd"] = isPurple ? (long)(mine.PurpleUntil - DateTime.UnixEpoch).TotalMilliseconds : 0L,
            ["karmaPoints"] = mine.Points, ["pvpOutlaw"] = mine.Points > 0,
            // The older windows know only these.
            ["pvpMark"] = mine.Points > 0 ? Red : isPurple ? Purple : Innocent,
            ["pvpMarkTime"] = isPurple ? (int)(mine.PurpleUntil - Clock.Calendar).TotalSeconds : 0,
            ["qelKarmaClear"] = MinutesToClear(mine),
        };
    }

    /// <summary>Gives the player so much karma, and the rules that go with it wherever they stand.</summary>
    [Practice("karma")]
    void SetKarma(Player player, int points = 0)
    {
        player.Set("qelPkWorld", true);
        AddPoints(player, points - player.State<Standing>().Points);
    }

    [Practice("as karma")]
    void SetKarmaAs(Companion companion, int points = 0) => SetKarma(companion, points);

    /// <summary>The mark of one who has struck an innocent.</summary>
    [Practice("purple")]
    void TryPurple(Player player, int seconds = PurpleSeconds)
    {
        SetKarma(player);
        MarkPurple(player, seconds);
    }
}
