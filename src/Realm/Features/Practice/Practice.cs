/*
 * Runs the "/try" command and holds the short cuts for level, admin rights, god, place, date and
 * luck. Try checks the account's right and passes the line to World.Ways, which leads to the
 * methods marked Practice; an empty line lists them instead. Input that does not fit is answered
 * with a Refusal before anything is changed. The dates all go through SetDate, which moves the one
 * calendar that other features read.
 */
using System.Globalization;

namespace Realm;

/// <summary>"/try" and those of its words that belong to no other feature: short cuts to wherever somebody wants to play or test.</summary>
[Feature]
public sealed partial class Practice(World world) : Feature(world)
{
    /// <summary>
    /// Both the level that "/try" asks for and the highest that CheckAdmin allows.
    /// </summary>
    const int Right = 5;
    /// <summary>
    /// DateTime ends with the year 9999, so from here a hundred years can still be added without
    /// overflow.
    /// </summary>
    const int LastYear = 9000;

    public static bool IsFor(Account account) => account.AdminLevel >= Right;

    [Command("/try")]
    void Try(Player player, string line = "")
    {
        if (!IsFor(player.Account)) throw new Refusal(GuardedWayAttribute.ForMasters);
        if (line.Length > 0) World.Ways.Practise(player, line);
        else List(player);
    }

    void List(Player player)
    {
        const int WordsInALine = 6;
        // Lines that begin with "as " are for companions. They are listed apart, by their second
        // word alone.
        var lines = World.Ways.PracticeLines.ToLookup(static line => line.StartsWith("as ", StringComparison.Ordinal));
        foreach (var some in lines[false].Chunk(WordsInALine)) player.Inform($"/try {string.Join(" | ", some)}");
        var verbs = lines[true].Select(static line => line.Split(' ')[1]).Where(static verb => verb != "COMPANION");
        player.Inform($"/try as COMPANION {string.Join(" | ", verbs)}");
    }

    [Practice("level")]
    void SetLevel(Player player, int level)
    {
        if (level is < 1 or > Combat.LastLevel) throw new Refusal($"Levels go from 1 to {Combat.LastLevel}.");
        // Taken before the new level is kept, or it would be 0. It is negative on the way down:
        // from 10 to 7 the event carries -3. An unchanged level raises no event.
        var gained = level - player.Level;
        player.Keep("level", level);
        if (gained != 0) World.Raise(new Levelled(player, gained));
    }

    /// <summary>The account is raised along where it has to be: only a test or the console comes here with a lower one.</summary>
    [Practice("admin")]
    static void SetAdmin(Player player, int level)
    {
        CheckAdmin(level);
        // With the account at 3, a level of 5 raises both to 5. A level of 1 after that lowers the
        // character alone.
        player.Account.AdminLevel = Math.Max(player.Account.AdminLevel, level);
        player.Character.AdminLevel = level;
        TellAdmin(player, level);
    }

    /// <summary>For whoever keeps the realm: the account with all its characters, downwards too.</summary>
    public void SetAdmin(Account account, int level)
    {
        CheckAdmin(level);
        account.AdminLevel = level;
        foreach (var character in account.Characters) character.AdminLevel = level;
        // The rights are already set for characters who are away. Only players in the world need
        // to be told.
        foreach (var player in World.Players.Where(player => player.Account == account)) TellAdmin(player, level);
    }

    static void CheckAdmin(int level)
    {
        if (level is < 0 or > Right) throw new Refusal($"Admin levels go from 0 to {Right}.");
    }

    static void TellAdmin(Player player, int level)
    {
        player.Set("adminLevel", level);
        player.Inform($"Your admin level is {level}.");
    }

    [Practice("god")]
    void SetGod(Player player, string name)
    {
        // A faction without the "god" flag is refused just like an unknown name.
        var god = Find("factions", name) is { } faction && faction.Flag("god") ? faction : throw new Refusal($"There is no god {name}.");
        World.Get<Reputation>().Follow(player, god);
    }

    [Practice("go")]
    void Go(Player player, string map, string place = Map.Gate)
    {
        // The key is tried first, then the map's number written as text.
        var goal = World.Maps.GetValueOrDefault(map) ?? World.Maps.Values.FirstOrDefault(known => $"{known.Id}" == map)
            ?? throw new Refusal($"The maps are: {string.Join(", ", World.Maps.Keys)}.");
        if (!goal.Places.TryGetValue(place, out var point)) throw new Refusal($"The places there are: {string.Join(", ", goal.Places.Keys)}.");
        // On the goal's own map the player stays in the present instance, even when it is not the
        // public one. Otherwise the public instance is used, and a new one is opened if there is
        // none.
        World.TakeTo(player, player.Instance.Map == goal ? player.Instance : World.PublicInstance(goal.Scene) ?? World.Open(goal), point);
    }

    [Practice("days")]
    void SkipDays(Player player, int days) =>
        SetDate(player, Math.Abs((long)days) <= 36_500 ? Clock.Calendar.AddDays(days) : throw new Refusal("At most a hundred years at once."));

    [Practice("date", Usage = "YYYY-MM-DD")]
    void GoToDate(Player player, string date)
    {
        // Single digits pass too, so 2031-1-5 is read as well as 2031-01-05.
        if (!DateOnly.TryParseExact(date, "yyyy-M-d", CultureInfo.InvariantCulture, default, out var day))
            throw new Refusal("Write it like this: /try date 2031-12-31");
        // The time of day stays as it was.
        SetDate(player, day.ToDateTime(TimeOnly.FromDateTime(Clock.Calendar)));
    }

    /// <summary>4 is sent as an int, 4.0 as a float, true and false as flags, anything else as text.</summary>
    [Practice("set")]
    static void SetProperty(Player player, string property, string value) => player.Set(property,
        int.TryParse(value, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(value, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number
        : bool.TryParse(value, out var flag) ? flag
        : value.Trim('"'));

    [Practice("luck", Usage = "win|lose")]
    static void SetLuck(Player player, string outcome)
    {
        // Any other word throws before the assignment, so the luck set earlier stays.
        player.NextRollWins = outcome is "win" or "lose" ? outcome == "win" : throw new Refusal("Write it like this: /try luck win|lose");
        player.Inform($"You will {outcome} the next roll.");
    }

    [Practice("drop")]
    static void DropAnswer(Player player)
    {
        player.Inform("The answer to your next request will be lost.");
        player.LosesNextAnswer = true;
    }

    void SetDate(Player player, DateTime moment)
    {
        if (moment.Year is < 1970 or > LastYear) throw new Refusal($"The calendar goes from 1970 to {LastYear}.");
        // This holds for the whole realm, not just for this player. Set back by one day, a pet's
        // skill with 60 seconds to wait has 86,460.
        Clock.Calendar = moment;
        player.Inform(string.Create(CultureInfo.InvariantCulture, $"It is {moment:dddd, d MMMM yyyy}."));
    }

    /// <summary>Finds a definition by its name or its number.</summary>
    Definition? Find(string kind, string name) => int.TryParse(name, out var id) ? World.Book.Find(kind, id) : World.Book.Find(kind, name);
}
