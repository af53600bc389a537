/*
 * Runs the cauldron from start to payout. Begin takes ingredients and fee, rolls the outcome and
 * stores a Brew in the player's saved state; no timer follows it, since a brew is ready as soon as
 * the calendar has reached its End. Collect then pays out, frees the slot and adds the experience
 * from which the rank is reckoned. Begin counts capped recipes, and LiftCaps clears those counts
 * when a day turns. Whatever changes this state calls ShowMe afterwards, which sends the player
 * the whole of it again.
 */
namespace Realm;

public sealed partial class Alchemy
{
    /// <param name="Succeeds">Rolled at the start, and kept from the client until the end.</param>
    sealed record Brew(string Recipe, int Item, int Count, DateTime Start, DateTime End, bool Succeeds);

    [Saved("alchemist")]
    sealed record Alchemist
    {
        public long Experience { get; set; }
        /// <summary>By their slots, from 1.</summary>
        public Dictionary<int, Brew> Brews { get; init; } = [];
        /// <summary>How often each capped recipe was begun in its period.</summary>
        public Dictionary<string, int> Begun { get; init; } = [];
    }

    int HighestRank => Data.Int("highest rank");

    /// <summary>
    /// Each rank costs one unit more than the last. With a unit of 100, ranks 1 to 4 start at 0,
    /// 100, 300 and 600.
    /// </summary>
    long StartOfRank(int rank) => Data.Long("experience for a rank") * rank * (rank - 1) / 2;
    /// <summary>
    /// Rank 1 starts at 0, so there is a match as long as experience is not negative. With a unit
    /// of 100, 250 experience gives rank 2; experience beyond the highest rank changes nothing.
    /// </summary>
    int RankOf(Alchemist mine) => Enumerable.Range(1, HighestRank).Last(rank => StartOfRank(rank) <= mine.Experience);
    int SlotsOf(Player player) => FreeSlots + World.Get<Patronage>().TierOf(player);
    /// <summary>
    /// Stays at 0 if the data lowers a cap below what was already begun. A recipe without a cap
    /// also yields 0 here, so callers must look at Cap first.
    /// </summary>
    static int LeftOf(Alchemist mine, Recipe recipe) => Math.Max(0, recipe.Cap - mine.Begun.GetValueOrDefault(recipe.Key));

    [Request(Subtype, "verb", "me", Routine = true)]
    void ShowMe(Player player)
    {
        var mine = player.State<Alchemist>();
        var rank = RankOf(mine);
        // At the highest rank, xpHi is the start of a rank that nobody can reach.
        player.Tell("qelAlch.me", new()
        {
            ["on"] = Flag(IsOn), ["rank"] = rank, ["xp"] = mine.Experience, ["xpLo"] = StartOfRank(rank), ["xpHi"] = StartOfRank(rank + 1),
            ["slotsMax"] = SlotsOf(player), ["now"] = TextRows.UnixMs(Clock.Calendar),
            ["brews"] = TextRows.Of(mine.Brews, entry => RowOf(entry.Key, entry.Value)),
            ["caps"] = TextRows.Of(recipes.Where(static recipe => recipe.Cap > 0), recipe => $"{recipe.Key}:{LeftOf(mine, recipe)}"),
        });
    }

    /// <summary>
    /// The last column is 0 while brewing, then 1 for success or 2 for failure, so the stored
    /// outcome shows only once End has come.
    /// </summary>
    string RowOf(int slot, Brew brew) => TextRows.Row(
        slot, brew.Recipe, brew.Item, brew.Count, TextRows.UnixMs(brew.Start), TextRows.UnixMs(brew.End),
        Clock.Calendar < brew.End ? 0 : brew.Succeeds ? 1 : 2);

    [Request(Subtype, "verb", "brew")]
    void Begin(Player player, Properties request)
    {
        NeedOpen();
        var mine = player.State<Alchemist>();
        var recipe = RecipeOf(request.Need<string>("recipe")) ?? throw No("gone", "That recipe is not in the book any more.");
        // The request needs a "choice" only where the recipe makes more than one item.
        var item = recipe.Makes is [var only] ? only : request.Need<int>("choice");
        // Takes the lowest free slot: with 1 and 3 of three in use, that is 2. Slots count from 1,
        // so 0 means that none is free.
        var slot = Enumerable.Range(1, SlotsOf(player)).FirstOrDefault(slot => !mine.Brews.ContainsKey(slot));
        if (!recipe.Makes.Contains(item)) throw No("choice", "Choose what to brew first.");
        if (RankOf(mine) < recipe.Rank) throw No("rank", $"That recipe opens at alchemy rank {recipe.Rank}.");
        if (recipe.Cap > 0 && LeftOf(mine, recipe) == 0) throw No("cap", $"You have brewed that as often as a {recipe.Period} allows.");
        if (slot == 0) throw No("slot", "Every open slot is brewing. Collect a brew or wait for one.");
        var deal = Ledger.Deal();
        foreach (var (need, count) in recipe.From) deal.Take(player, NameOf(need), count);
        // Pay throws unless the deal closes, so the roll, the brew and the count below come only
        // after payment.
        Pay(player, deal, recipe.Fee);
        var succeeds = recipe.Chance >= 100 || World.Dice.Wins(player, recipe.Chance / 100.0);
        var brew = mine.Brews[slot] = new(recipe.Key, item, recipe.Count, Clock.Calendar, Clock.Calendar.AddMinutes(recipe.Minutes), succeeds);
        // Counted at the start, so a brew that fails uses up the cap as well.
        if (recipe.Cap > 0) mine.Begun[recipe.Key] = mine.Begun.GetValueOrDefault(recipe.Key) + 1;
        player.Tell("qelAlch.result", new()
        {
            ["what"] = "brew", ["recipe"] = recipe.Key, ["slot"] = slot, ["fee"] = recipe.Fee,
            ["now"] = TextRows.UnixMs(brew.Start), ["endMs"] = TextRows.UnixMs(brew.End),
        });
        ShowMe(player);
    }

    [Request(Subtype, "verb", "collect")]
    void Collect(Player player, Properties request)
    {
        NeedOpen();
        var mine = player.State<Alchemist>();
        var slot = request.Need<int>("slot");
        var brew = mine.Brews.GetValueOrDefault(slot) ?? throw No("gone", "There is nothing in that slot.");
        if (Clock.Calendar < brew.End) throw No("slot", "That brew is not ready yet.");
        // Null if the recipe has left the book since. A success still pays out, because the brew
        // holds its own item and count, but brings no experience; a failure then returns nothing.
        var recipe = RecipeOf(brew.Recipe);
        (int Id, int Count)[] items = brew.Succeeds ? [(brew.Item, brew.Count)] : [.. SavedOf(recipe)];
        var deal = Ledger.Deal().OrByMail();
        foreach (var (item, count) in items) deal.Give(player, NameOf(item), count);
        // The slot is emptied only after the deal has closed; otherwise the brew stays there to be
        // collected later.
        if (!deal.CloseOrTell(player)) return;
        var experience = brew.Succeeds ? recipe?.Experience ?? 0 : 0;
        mine.Brews.Remove(slot);
        mine.Experience += experience;
        player.Tell("qelAlch.result", new()
        {
            ["what"] = brew.Succeeds ? "done" : "failed", ["recipe"] = brew.Recipe, ["slot"] = slot,
            ["items"] = TextRows.Counts(items), ["xp"] = experience, ["mailed"] = Flag(deal.WasMailed),
        });
        ShowMe(player);
        // Failed brews count for the missions too, but only a success raises Crafted.
        World.Get<MiningMissions>().Count(player, [new("brew")]);
        if (brew.Succeeds) World.Raise(new Crafted(player, NameOf(brew.Item), brew.Count));
    }

    /// <summary>
    /// What a failure gives back: half of each herb ingredient, rounded down, so 5 return 2. Single
    /// herbs and ingredients of other kinds are lost.
    /// </summary>
    IEnumerable<(int Id, int Count)> SavedOf(Recipe? failed) =>
        from need in failed?.From ?? []
        where need.Count > 1 && Mining.Plants.Any(plant => plant.Kind == "herb" && (plant.Form(0) == need.Id || plant.Form(1) == need.Id))
        select (need.Id, need.Count / 2);

    [On]
    void LiftCaps(DayTurned day)
    {
        // Daily caps are lifted at each turn, weekly ones only when the turn also begins a week.
        // Caps with another period, such as the default "none", are not lifted here.
        foreach (var recipe in recipes.Where(recipe => recipe.Period == "day" || recipe.Period == "week" && day.Week))
            day.Player.State<Alchemist>().Begun.Remove(recipe.Key);
        ShowMe(day.Player);
    }

    [Practice("brew done")]
    void FinishBrews(Player player)
    {
        var brews = player.State<Alchemist>().Brews;
        // Loops over a copy, because the dictionary is written to on the way. Only End changes;
        // the outcome rolled at the start stands.
        foreach (var (slot, brew) in brews.ToArray()) brews[slot] = brew with { End = Clock.Calendar };
        ShowMe(player);
    }

    [Practice("brew rank")]
    void SetRank(Player player, int rank)
    {
        player.State<Alchemist>().Experience = StartOfRank(Math.Clamp(rank, 1, HighestRank));
        ShowMe(player);
    }
}
