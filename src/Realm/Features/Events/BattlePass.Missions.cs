/*
 * Counts a player's deeds towards the day's missions and turns finished ones into points of the
 * season. Deeds, timed ticks and the turn of the day all reach Advance, which raises the progress
 * on the saved Board and calls Complete, where the points go to the player's Standing. The Board
 * has to be fetched through BoardOf, which empties it at the first use on a new day, so nothing
 * else needs to clear it. The practice commands change the shared Season or one Standing and then
 * tell the players concerned.
 */
using static Realm.TextRows;

namespace Realm;

// The day's missions, and what the practice commands do to a season.
public sealed partial class BattlePass
{
    const string Login = "LOGIN", Online = "ONLINE";

    [Saved("pass missions")]
    sealed record Board
    {
        /// <summary>
        /// The day number of the board's last use, 0 before the first one.
        /// </summary>
        public int Day { get; set; }
        /// <summary>The player has missed a day, and gets some more to do.</summary>
        public bool CatchesUp { get; set; }
        /// <summary>By the mission's id.</summary>
        public Dictionary<int, long> Progress { get; init; } = [];
    }

    sealed record Mission(int Id, string Title, string Kind, int Target, int Points, bool IsCatchUp)
    {
        public Mission(Definition entry)
            : this(entry.Id, entry.Name, entry.Text("kind"), entry.Int("count", 1), entry.Int("points"), entry.Flag("catch-up")) { }
    }

    readonly Mission[] missions;

    Board BoardOf(Player player)
    {
        var board = player.State<Board>();
        var today = Clock.Today.DayNumber;
        // The old day must be judged before it is overwritten. After a last day of 100, day 101
        // gives 100 < 100 and nothing extra, while day 102 gives 100 < 101 and the catch-up
        // missions for that day. A 0 is a new player, who has missed nothing.
        if (board.Day == today) return board;
        board.CatchesUp = board.Day > 0 && board.Day < today - 1;
        board.Day = today;
        board.Progress.Clear();
        return board;
    }

    IEnumerable<(Mission Mission, long Progress)> MissionsOf(Player player)
    {
        var board = BoardOf(player);
        // Runs lazily and reads the progress while it is walked, so a caller that changes the
        // board has to take an array first. A mission without an entry stands at 0.
        return missions.Where(mission => board.CatchesUp || !mission.IsCatchUp)
            .Select(mission => (mission, board.Progress.GetValueOrDefault(mission.Id)));
    }

    void CountMissions(Player player, Properties state)
    {
        var all = MissionsOf(player).ToArray();
        var done = MissionsOf(player).Where(static one => one.Progress >= one.Mission.Target).ToArray();
        state["missionCount"] = all.Length;
        state["missionsDone"] = done.Length;
        state["missionPoints"] = done.Sum(static one => one.Mission.Points);
        state["nextResetMs"] = UnixMs(Clock.StartOf(1));
        state["catchupOn"] = Flag(BoardOf(player).CatchesUp);
    }

    [Request(Subtype, "verb", "missions")]
    void ShowMissions(Player player)
    {
        // Without an open season the reply still goes out, with n = 0 and no rows.
        var today = IsInhabited && !Now.IsOver ? MissionsOf(player).ToArray() : [];
        var reply = new Properties { ["n"] = today.Length, ["dayKey"] = $"{Clock.Today.DayNumber}", ["nextResetMs"] = UnixMs(Clock.StartOf(1)) };
        foreach (var (row, (mission, progress)) in today.Index())
        {
            reply[$"id{row}"] = $"{mission.Id}";
            reply[$"title{row}"] = mission.Title;
            reply[$"kind{row}"] = mission.Kind;
            reply[$"target{row}"] = mission.Target;
            reply[$"progress{row}"] = progress;
            reply[$"points{row}"] = mission.Points;
            reply[$"done{row}"] = Flag(progress >= mission.Target);
            reply[$"catchup{row}"] = Flag(mission.IsCatchUp);
            reply[$"endsMs{row}"] = UnixMs(Clock.StartOf(1));
        }
        player.Tell("qelBattlePass.missions", reply);
    }

    /// <summary>
    /// The first fitting arm wins, so ore and crystal count for MINE and not for GATHER as well. A
    /// kill on a map whose scene contains "Vedid" counts twice, for KILL and for VEDID missions. A
    /// deed without a kind is passed over.
    /// </summary>
    [On]
    void CountDeed(Deed deed)
    {
        var kind = deed switch
        {
            Killed => "KILL",
            Gathered when World.Book.Find("items", deed.Subject)?.Text("kind") is "Crystal" or "Ore" => "MINE",
            Gathered => "GATHER",
            RunCleared => "DUNGEON",
            LoggedIn => Login,
            _ => null,
        };
        if (kind is not null) Advance(deed.Player, kind, deed.Count);
        if (deed is Killed && deed.Player.Instance.Map.Scene.Contains("Vedid")) Advance(deed.Player, "VEDID", deed.Count);
    }

    [On] void CountMinutes(LoggedIn login) => login.Player.Every(60, () => Advance(login.Player, Online, 1));

    /// <summary>
    /// The turn of the day counts as a login, so a player who is on at that moment need not come
    /// again. Advance runs first, so that both replies show the login already counted.
    /// </summary>
    [On]
    void Renew(DayTurned day)
    {
        if (!IsInhabited) return;
        Advance(day.Player, Login, 1);
        ShowMissions(day.Player);
        Show(day.Player);
    }

    void Advance(Player player, string kind, long count)
    {
        if (!IsInhabited || Now.IsOver) return;
        // Leaving out finished missions keeps their points from being paid twice in a day. The
        // array holds the old progress while the loop writes to the board.
        foreach (var (mission, progress) in MissionsOf(player).Where(one => one.Mission.Kind == kind && one.Progress < one.Mission.Target).ToArray())
        {
            // Progress stops at the target: at 8 of 10, a count of 5 stores 10, and 8 + 5 >= 10
            // completes the mission. A negative count adds nothing.
            BoardOf(player).Progress[mission.Id] = Math.Min(mission.Target, progress + Math.Max(0, count));
            if (progress + count >= mission.Target) Complete(player, mission);
        }
    }

    void Complete(Player player, Mission mission)
    {
        var mine = StandingOf(player);
        // The level follows from the points, so the old one must be read before they are added.
        var before = LevelOf(mine);
        mine.Points += mission.Points;
        // Nobody needs to be told that he has come.
        if (mission.Kind != Login) player.Tell("qelBattlePass.missionDone", new()
        {
            ["id"] = $"{mission.Id}", ["title"] = mission.Title, ["points"] = (long)mission.Points,
            ["level"] = LevelOf(mine), ["levelUp"] = Flag(LevelOf(mine) > before),
        });
        Show(player);
    }

    /// <summary>Finishes the day's missions.</summary>
    [Practice("pass")]
    void Finish(Player player)
    {
        // Takes the usual way through Advance, so the points are paid too. Progress is a long, so
        // adding the largest int does not overflow. Once the season is over, Advance returns at
        // once and nothing is finished.
        foreach (var kind in missions.Select(static mission => mission.Kind).Distinct()) Advance(player, kind, int.MaxValue);
        ShowMissions(player);
    }

    [Practice("pass points")]
    void AddPoints(Player player, int points)
    {
        // A negative number becomes 0, so this command cannot take points away.
        StandingOf(player).Points += Math.Max(0, points);
        Show(player);
    }

    /// <summary>Nobody is told: whoever buys at the old price finds out.</summary>
    [Practice("pass price")]
    void ChangePrice(Player player, int price)
    {
        // At least 1, because a stored 0 means the price of the file. A client that still reckons
        // with the old price gets "PriceChanged" from SellLevels.
        Now.LevelPrice = Math.Max(1, price);
        player.Inform($"A level of the pass now costs {LevelPrice} Dovoz.");
    }

    /// <summary>Ends the season; what was reached can still be claimed.</summary>
    [Practice("pass end")]
    void EndSeason(Player player)
    {
        // This stops Advance and the sales. Hindrance does not look at it, which is why claims go
        // on.
        Now.IsOver = true;
        ShowAll();
    }

    /// <summary>Begins another season, with nothing reached and nothing taken.</summary>
    [Practice("pass anew")]
    void BeginAnew(Player player)
    {
        // The new number is what empties the standings: StandingOf sees that a player's standing
        // has another one and forgets it at its next use, so no player need be touched here.
        Now.Number += 1;
        Now.IsOver = false;
        Now.LevelPrice = 0;
        ShowAll();
    }

    /// <summary>Takes the season's event out of the web site's programme, or puts it back.</summary>
    [Practice("pass quiet")]
    void Unannounce(Player player)
    {
        // Announced alone reads this, so missions, sales and claims go on as before.
        Now.IsUnannounced = !Now.IsUnannounced;
        player.Inform($"The programme {(Now.IsUnannounced ? "no longer speaks" : "speaks again")} of the season.");
    }

    /// <summary>
    /// The season is shared, so a change to it has to reach each player who is present; others see
    /// it when their client asks for the status.
    /// </summary>
    void ShowAll()
    {
        foreach (var player in World.Players)
            if (player.IsPresent) Show(player);
    }
}
