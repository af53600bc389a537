using System.Globalization;

namespace Realm;

/// <summary>Who is a patron, of which tier and until when. The tier is what the client calls the VIP level.</summary>
[Feature]
public sealed class Patronage : Feature
{
    public const int HighestTier = 2;

    [Saved("patronage")]
    sealed record Standing
    {
        public int Tier { get; set; }
        public DateTime Until { get; set; }
    }

    sealed record Level(int Number, string Name, string Text, long Points, string[] Bonuses);

    readonly Level[] levels;

    public Patronage(World world) : base(world) => levels = [.. Data.Parts("levels").Select(Read)];

    static Level Read(Definition level) =>
        new(level.Id, level.Name, level.Text("text"), level.Long("points"), [.. level.Parts("grants").Select(Bonus)]);

    static string Bonus(Definition bonus) =>
        string.Create(CultureInfo.InvariantCulture, $"{bonus.Name}|{bonus.Int("value")}|{bonus.Float("percent")}");

    /// <summary>0 for none, and when the time is over.</summary>
    public int TierOf(Character character) => character.State<Standing>() is var mine && Clock.Calendar < mine.Until ? mine.Tier : 0;

    [On]
    void WearMark(Arriving arriving) => arriving.Player.Properties["qelPatron"] = TierOf(arriving.Player);

    [Request("sv.GET_VIP")]
    void TellStanding(Player player)
    {
        var tier = TierOf(player);
        var level = Array.Find(levels, level => level.Number == tier) ?? new(0, "", "", 0, []);
        var standing = new Properties
        {
            ["lev"] = tier, ["name"] = level.Name, ["desc"] = level.Text, ["vut"] = true, ["bNum"] = level.Bonuses.Length,
            ["points"] = level.Points,
            ["mpoints"] = (Array.Find(levels, next => next.Number == tier + 1) ?? level).Points,
            ["time"] = tier == 0 ? 0 : (long)(player.State<Standing>().Until - Clock.Calendar).TotalMilliseconds,
        };
        foreach (var (row, bonus) in level.Bonuses.Index()) standing[$"b{row}"] = bonus;
        player.Tell("sv.VIP_UPDATE", standing);
        if (player.Properties.Find<int>("qelPatron") != tier) player.Set("qelPatron", tier);
    }

    [Request("sv.GET_ALL_VIP")]
    void TellLevels(Player player)
    {
        var table = new Properties { ["levNum"] = levels.Length, ["vut"] = true };
        foreach (var (row, level) in levels.Index())
        {
            (table[$"lev{row}"], table[$"name{row}"], table[$"desc{row}"]) = (level.Number, level.Name, level.Text);
            table[$"bNum{row}"] = level.Bonuses.Length;
            foreach (var (place, bonus) in level.Bonuses.Index()) table[$"b{row}_{place}"] = bonus;
        }
        player.Tell("sv.ALL_VIP_UPDATE", table);
    }

    [Request("sv.QEL_PATRON", "verb", "status")]
    void TellState(Player player)
    {
        static long Ms(DateTime moment) => Math.Max(0, (long)(moment - DateTime.UnixEpoch).TotalMilliseconds);
        var mine = player.State<Standing>();
        player.Tell("qelPatron.state", new()
        {
            ["tier"] = mine.Tier, ["enabled"] = 1, ["days"] = Data.Int("days of a pass"), ["graceDays"] = 0,
            ["nowMs"] = Ms(Clock.Calendar), ["expireMs"] = Ms(mine.Until), ["graceMs"] = Ms(mine.Until),
        });
    }

    /// <summary>A pass of the tier that runs adds its days. A higher one gives up what is left, and so is asked about; a lower one waits.</summary>
    [Request("sv.QEL_PATRON", "verb", "activate")]
    void UsePass(Player player, Properties request)
    {
        var words = request.Need<string>("data").Split('|');
        var level = Array.Find(levels, level => $"{level.Number}" == words[0] && level.Number <= HighestTier)
            ?? throw new Refusal("There is no such patronage.");
        var (mine, running) = (player.State<Standing>(), TierOf(player));
        if (running > level.Number) throw new Refusal("Your present patronage has not run out yet.");
        if (running != 0 && running < level.Number && words is not [_, "confirm"])
        {
            var days = (int)Math.Ceiling((mine.Until - Clock.Calendar).TotalDays);
            player.Tell("qelPatron.result", new() { ["verb"] = "activate", ["ok"] = 0, ["reason"] = "NeedsConfirm", ["detail"] = $"{days}|0" });
            return;
        }
        if (!Ledger.Deal().Take(player, $"{level.Name} Pass").CloseOrTell(player)) return;
        (mine.Tier, mine.Until) = (level.Number, (running == level.Number ? mine.Until : Clock.Calendar).AddDays(Data.Int("days of a pass")));
        player.Inform($"You are a {level.Name} patron for {Data.Int("days of a pass")} more days.");
        TellOfChange(player);
    }

    [Practice("patron")]
    void Grant(Player player, int tier, int days = 30)
    {
        var mine = player.State<Standing>();
        (mine.Tier, mine.Until) = (Math.Clamp(tier, 0, HighestTier), Clock.Calendar.AddDays(Math.Clamp(days, 0, 3650)));
        TellOfChange(player);
    }

    void TellOfChange(Player player)
    {
        TellStanding(player);
        TellState(player);
        World.Get<Stalls>().TellTerms(player);
    }
}
