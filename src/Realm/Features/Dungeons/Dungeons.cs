/*
 * Reads the halls from the data once, when the realm is built, and describes them to clients.
 * TellStatus sends the whole offer and then the news of a run or, failing that, of an hour in the
 * hollows. TellOffer builds the offer afresh for one player, since the chests, passes and rights
 * in it are their own. Its rows are numbered by the order of the halls, with the hollows as the
 * last.
 */
namespace Realm;

/// <summary>The halls that the realm offers, the runs through them, and the board on which players find company for them.</summary>
[Feature]
public sealed partial class Dungeons : Feature
{
    const string Ext = "sv.QEL_DUNGEON";
    const int NoUpperLevel = 999;

    readonly Hall[] halls;

    public Dungeons(World world) : base(world)
    {
        halls = [.. Data.Parts("halls").Select(entry => new Hall(entry, world))];
        expeditions = new(Ledger, "guildDungeonAckV1");
    }

    static bool IsGameMaster(Player player) => player.AdminLevel >= Admin.GameMaster;

    /// <summary>
    /// Success is read from the reason itself: "Ok" alone sets the flag, and another reason is a
    /// refusal. The names say whom it is about.
    /// </summary>
    static void Answer(Player player, string verb, string reason = "Ok", string names = "") =>
        player.Tell("qelDungeon.result", new() { ["verb"] = verb, ["ok"] = reason == "Ok", ["reason"] = reason, ["names"] = names });

    /// <summary>
    /// Null for an unknown key. The hollows are not among the halls, which is why Enter compares
    /// their key by itself.
    /// </summary>
    Hall? HallOf(string key) => Array.Find(halls, hall => hall.Key == key);

    /// <summary>A region of the world has the one tier 0.</summary>
    bool IsPlace(string key, int tier) =>
        key.StartsWith("MAP_", StringComparison.Ordinal) ? tier == 0 : HallOf(key)?.Tiers.ElementAtOrDefault(tier) is not null;

    /// <summary>A client that has just logged in asks for nothing else, so it also hears of what is under way.</summary>
    [Request(Ext, "verb", "status", Routine = true)]
    void TellStatus(Player player)
    {
        TellOffer(player);
        // A run that is over does not count here, as RunOf passes over it. The hour is told only
        // while its alarm is set.
        if (RunOf(player) is { } run) player.Tell(RunNews, run.Report(Clock.Now));
        else if (hours.ContainsKey(player)) TellHour(player);
    }

    void TellOffer(Player player)
    {
        // The count has one more than the halls, for the hollows: with 3 halls n is 4, and the
        // hollows get the prefix d3_. The day's counts are announced to reset at the next midnight
        // of the realm's calendar.
        var offer = new Properties
        {
            ["enabled"] = true, ["ruzizeEnabled"] = World.Maps.ContainsKey(Hollows.Text("map")), ["inRun"] = IsInRun(player),
            ["resetAt"] = Stamp(Clock.Calendar.Date.AddDays(1)), ["n"] = halls.Length + 1,
        };
        foreach (var (d, hall) in halls.Index()) offer.AddRow($"d{d}_", Describe(hall, player));
        offer.AddRow($"d{halls.Length}_", DescribeHollows());
        player.Tell("qelDungeon.snapshot", offer);
    }

    /// <summary>In milliseconds since 1970, by the client's calendar.</summary>
    long Stamp(DateTime moment) => Clock.ForClient(moment).ToUnixTimeMilliseconds();

    /// <summary>
    /// The first tier stands for the hall's least level and time; there is one, because Hall
    /// refuses an entry without tiers.
    /// </summary>
    Properties Describe(Hall hall, Player player)
    {
        var row = new Properties
        {
            ["key"] = hall.Key, ["name"] = hall.Name, ["mode"] = hall.IsForGuilds ? "GUILD" : "RUN",
            ["min"] = hall.Tiers[0].LeastLevel, ["max"] = NoUpperLevel, ["roster"] = hall.Seats, ["minRoster"] = 1,
            ["timer"] = hall.Tiers[0].Seconds, ["dayCap"] = ChestsADay,
            ["dayUsed"] = Math.Min(ChestsADay, ChestsTaken(player, hall)),
            // Clients promise a second chest to whoever is told of a pass.
            ["passItem"] = HasPassFor(player, hall) ? World.Book.Find("items", Pass)!.Id : 0,
            ["passCap"] = PassesADay, ["passesUsed"] = PassesUsed(player, hall),
            ["bypass"] = IsGameMaster(player), ["tiers"] = hall.Tiers.Length, ["portals"] = hall.Daises.Length,
        };
        // A tier's number is its index in the hall, and the same number comes back in the request
        // to enter.
        foreach (var tier in hall.Tiers)
            row.AddRow($"t{tier.Number}_", new Properties
            {
                ["tier"] = tier.Number, ["name"] = tier.Name, ["timer"] = tier.Seconds, ["min"] = tier.LeastLevel,
                ["hp"] = tier.Health, ["dmg"] = tier.Damage, ["mobs"] = string.Join(';', hall.Kinds),
                ["exp"] = tier.Experience, ["verida"] = tier.Verida,
            });
        foreach (var (p, dais) in hall.Daises.Index()) row.AddRow($"p{p}_", Describe(dais));
        // The week gets no prefix, so its keys have to differ from those of the hall above.
        if (hall.IsForGuilds) row.AddRow("", DescribeWeek(player));
        return row;
    }

    /// <summary>
    /// UseDais looks a dais up by its id but a route by its index r, so the order of the routes
    /// must be the one that was sent.
    /// </summary>
    static Properties Describe(Hall.Dais dais)
    {
        var row = new Properties(At(dais.Place)) { ["id"] = dais.Id, ["name"] = dais.Name, ["r"] = dais.Radius, ["routes"] = dais.Routes.Length };
        foreach (var (r, route) in dais.Routes.Index()) row.AddRow($"r{r}_", new Properties(At(route.Landing)) { ["label"] = route.Label });
        return row;

        static Properties At(Place place) => new() { ["x"] = place.X, ["y"] = place.Y, ["z"] = place.Z };
    }
}
