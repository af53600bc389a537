/*
 * Keeps the reward track of a season: reads its levels, gifts and missions from the definition,
 * works out a player's level from saved points, and pays the rewards of the levels reached. One
 * Season is shared by the world, and each player has a Standing; StandingOf ties the two and must
 * be used in place of the raw state, or points of an earlier season would count. Requests that
 * change something go through Answer, which runs the given step, sends its reason and then the
 * whole state. Hindrance decides what can be claimed, both for the list of waiting rewards and for
 * the claim itself.
 */
using static Realm.TextRows;

namespace Realm;

/// <summary>The pass of the season: points for missions raise it, and each level has a reward for everybody and one for those with a pass.</summary>
[Feature]
public sealed partial class BattlePass : Feature
{
    const string Subtype = "sv.QEL_BATTLEPASS", Ok = "Ok", Money = "Dovoz", Open = "OPEN", Claim = "CLAIM";

    /// <summary>The season, which its practice commands can end and begin anew.</summary>
    [Saved("pass season")]
    sealed record Season
    {
        /// <summary>
        /// Starts at 1, so that a fresh Standing, whose Season is 0, never passes for one of the
        /// present season.
        /// </summary>
        public int Number { get; set; } = 1;
        public bool IsOver { get; set; }
        public bool IsUnannounced { get; set; }
        /// <summary>0 for that of the file.</summary>
        public long LevelPrice { get; set; }
    }

    /// <summary>
    /// The level is not saved but worked out from Points by LevelOf, so another number of points a
    /// level in the file moves everybody's level at once.
    /// </summary>
    [Saved("pass")]
    sealed record Standing
    {
        public int Season { get; set; }
        public long Points { get; set; }
        public bool IsEmpowered { get; set; }
        /// <summary>The levels whose rewards are taken.</summary>
        public HashSet<int> Free { get; init; } = [];
        /// <inheritdoc cref="Free"/>
        public HashSet<int> Paid { get; init; } = [];

        public HashSet<int> TakenOf(bool isPaid) => isPaid ? Paid : Free;
    }

    /// <summary>One step of the track; its number is its place, from 1 on.</summary>
    sealed record Milestone(Good? Free, Good? Paid)
    {
        public Good? RewardOf(bool isPaid) => isPaid ? Paid : Free;
    }

    /// <summary>
    /// Level n stands at index n - 1, and the length is the highest level.
    /// </summary>
    readonly Milestone[] track;
    readonly Good[] gifts;
    readonly Good pass;

    public BattlePass(World world) : base(world)
    {
        track = [.. Data.Parts("track").Select(step => new Milestone(One(step, "free"), One(step, "paid")))];
        gifts = Good.In(Data, "gifts", World.Book);
        pass = Good.Of(Data.Text("pass"), 1, World.Book);
        missions = [.. Data.Parts("missions").Select(static entry => new Mission(entry))];
        season = new(Data.Part("event"), World.Book);

        // Exactly one good is returned and a missing key gives null, a level without that reward.
        // Anything else throws while the feature is built, so a faulty table shows up before a
        // player claims from it.
        Good? One(Definition step, string key) => Good.In(step, key, World.Book) is [var good] ? good
            : step.Has(key) ? throw step.Fault($"has more than one thing in \"{key}\"") : null;
    }

    Season Now => World.State<Season>();
    string Phase => Now.IsOver ? Claim : Open;
    /// <summary>The first day after it.</summary>
    int End => Now.IsOver ? 0 : season.Until;
    /// <summary>
    /// Must not be 0 in the file, since LevelOf divides by it.
    /// </summary>
    long PointsOfALevel => Data.Long("points a level");
    long LevelPrice => Now.LevelPrice > 0 ? Now.LevelPrice : Data.Long("level price");
    long PassPrice => Data.Long("pass price");

    /// <summary>The player's standing in the present season.</summary>
    Standing StandingOf(Player player)
    {
        // A standing of another season is dropped whole, with its points, its pass and its taken
        // levels. It has to be fetched again after Forget, and stamped with the number, or the
        // next call would drop it once more.
        if (player.State<Standing>().Season != Now.Number) player.Forget<Standing>();
        var mine = player.State<Standing>();
        mine.Season = Now.Number;
        return mine;
    }

    /// <summary>
    /// Everybody begins at level 1. With 100 points a level, 250 points give 1 + 2 = 3; points
    /// beyond the last level are kept but raise nothing.
    /// </summary>
    int LevelOf(Standing mine) => (int)Math.Min(track.Length, 1 + mine.Points / PointsOfALevel);

    /// <summary>
    /// Where there is no season, the reply holds two flags and the time, and none of the season's
    /// fields.
    /// </summary>
    [Request(Subtype, "verb", "status", Routine = true)]
    void Show(Player player)
    {
        var state = new Properties { ["enabled"] = Flag(IsInhabited), ["known"] = Flag(IsInhabited), ["nowMs"] = UnixMs(Clock.Calendar) };
        if (IsInhabited) Describe(player, state);
        player.Tell("qelBattlePass.state", state);
    }

    void Describe(Player player, Properties state)
    {
        var mine = StandingOf(player);
        var level = LevelOf(mine);
        var isLast = LevelOf(mine) == track.Length;
        state["phase"] = Phase;
        state["seasonId"] = Now.Number;
        state["trackRev"] = 1;
        state["name"] = Data.Text("season");
        state["title"] = Data.Text("title");
        state["startsMs"] = UnixMs(Clock.StartOf(season.From));
        state["endsMs"] = UnixMs(Clock.StartOf(End));
        state["claimUntilMs"] = UnixMs(Clock.StartOf(End + Data.Int("days to claim")));
        state["nextStartsMs"] = 0L;
        state["nextTitle"] = "";
        state["levels"] = track.Length;
        state["level"] = level;
        // Counts rewards and not levels: a level with both its free and its paid reward open
        // counts as 2 for somebody with the pass.
        state["waiting"] = Ready(mine).Count();
        // The points within the level: with 100 a level, 250 points show as 50 of 100. On the last
        // level both numbers are 0, as there is nothing more to reach.
        state["points"] = isLast ? 0 : mine.Points % PointsOfALevel;
        state["totalPoints"] = mine.Points;
        state["pointsPerLevel"] = isLast ? 0 : PointsOfALevel;
        state["empowered"] = Flag(mine.IsEmpowered);
        state["claimedFree"] = Marks(mine.Free);
        state["claimedEmp"] = Marks(mine.Paid);
        state["buyCurrency"] = World.Book.Find("currencies", Money)!.Id;
        // The same limit that SellLevels puts on a purchase.
        state["buyMax"] = track.Length - level;
        state["levelPrice"] = LevelPrice;
        state["empowerPrice"] = PassPrice;
        state["empowerItem"] = pass.Item;
        state["empowerHeld"] = (int)Ledger.Count(player, pass.Name);
        CountMissions(player, state);

        // One character for each level, the first for level 1: on a track of 5, taken levels 1 and
        // 3 give "10100".
        string Marks(HashSet<int> taken) => string.Concat(Enumerable.Range(1, track.Length).Select(step => taken.Contains(step) ? '1' : '0'));
    }

    [Request(Subtype, "verb", "track")]
    void ShowTrack(Player player)
    {
        var reply = new Properties { ["seasonId"] = Now.Number, ["trackRev"] = 1, ["giftN"] = gifts.Length };
        // Counts rewards and not levels, since a level can have none, one or two. Write takes its
        // keys from this variable, so it may move on only after the call.
        var row = 0;
        foreach (var (place, step) in track.Index())
        {
            foreach (var isPaid in (ReadOnlySpan<bool>)[false, true])
            {
                if (step.RewardOf(isPaid) is not { } good) continue;
                reply[$"lvl{row}"] = place + 1;
                reply[$"trk{row}"] = Flag(isPaid);
                reply[$"prize{row}"] = Flag(isPaid && place == track.Length - 1);
                Write("", good);
                row++;
            }
        }
        // Has to be stored before the next loop uses the same variable for the gifts.
        reply["n"] = row;
        for (row = 0; row < gifts.Length; row++) Write("gift", gifts[row]);
        player.Tell("qelBattlePass.track", reply);

        void Write(string gift, Good good)
        {
            // In row 2, "item" becomes "item2" for the track and "giftItem2" for a gift, so both
            // lists fit into one reply without a clash.
            string Key(string name) => gift.Length == 0 ? $"{name}{row}" : $"{gift}{char.ToUpperInvariant(name[0])}{name[1..]}{row}";
            reply[Key("item")] = good.Item;
            reply[Key("cur")] = good.Currency;
            reply[Key(good.Item > 0 ? "qty" : "amt")] = good.Count;
        }
    }

    /// <summary>
    /// Goes up level by level, the free reward before the paid one. It reads the taken levels while
    /// it is walked, so ClaimAll makes an array of it before Pay marks any.
    /// </summary>
    IEnumerable<(int Level, bool IsPaid)> Ready(Standing mine) =>
        from level in Enumerable.Range(1, LevelOf(mine))
        from isPaid in (bool[])[false, true]
        where Hindrance(mine, level, isPaid) == Ok
        select (level, isPaid);

    /// <summary>
    /// The first hindrance found is the answer. The range must come first: the level is the
    /// client's, and track[level - 1] would throw for 0 or for one past the end.
    /// </summary>
    string Hindrance(Standing mine, int level, bool isPaid) =>
        level < 1 || level > track.Length || track[level - 1].RewardOf(isPaid) is null ? "NoReward"
        : level > LevelOf(mine) ? "NotReached"
        : isPaid && !mine.IsEmpowered ? "NotEmpowered"
        : mine.TakenOf(isPaid).Contains(level) ? "AlreadyClaimed" : Ok;

    [Request(Subtype, "verb", "claim")]
    void ClaimOne(Player player, Properties request) => Answer(player, request, mine =>
    {
        var level = (int)request.Number(0);
        // Any other word than "emp" means the free reward.
        var isPaid = request.Word(1) == "emp";
        var reason = Hindrance(mine, level, isPaid);
        return reason == Ok ? Pay(player, mine, [(level, isPaid)]) : (reason, $"{level}");
    });

    [Request(Subtype, "verb", "claimall")]
    void ClaimAll(Player player, Properties request) => Answer(player, request, mine =>
        Ready(mine).ToArray() is { Length: > 0 } ready ? Pay(player, mine, ready) : ("NothingReady", ""));

    (string Reason, string Detail) Pay(Player player, Standing mine, (int Level, bool IsPaid)[] rewards)
    {
        var goods = rewards.Select(one => track[one.Level - 1].RewardOf(one.IsPaid)!);
        // The rewards are delivered together, and the levels are marked only afterwards. Marked
        // before, they would be lost to the player if the delivery failed; so they stay open for
        // another try.
        if (Good.Deliver(player, Ledger.Deal(), goods, Ledger) is not { } reward) return ("Failed", "");
        foreach (var (level, isPaid) in rewards) mine.TakenOf(isPaid).Add(level);
        player.Tell("qelBattlePass.reward", reward);
        return (Ok, "");
    }

    /// <summary>A state follows every answer: the answer alone changes nothing on the client's screen.</summary>
    void Answer(Player player, Properties request, Func<Standing, (string Reason, string Detail)> act)
    {
        // The step runs before Show, so the state already has what it changed. Where there is no
        // season, the standing is not even fetched.
        var (reason, detail) = IsInhabited ? act(StandingOf(player)) : ("Disabled", "");
        player.Tell("qelBattlePass.result", new()
        {
            ["verb"] = request.Need<string>("verb"), ["ok"] = Flag(reason == Ok), ["reason"] = reason, ["detail"] = detail,
        });
        Show(player);
    }
}
