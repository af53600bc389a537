using System.Globalization;
using Selvane;
using static Qel.QelCraftBench;
using Recipe = Selvane.SelvaneCraftingRecipe;

namespace Qel;

/// <summary>All recipes of a source as the bags stand at one moment: shelved, sorted and counted. After any change a new one is made.</summary>
public sealed class RecipeBook
{
    /// <summary>A recipe's place on its shelf, and the heading above it.</summary>
    public readonly record struct Tier(int Rank, string Label);

    /// <param name="Craftable">How many times it can be made now.</param>
    public sealed record Entry(int Id, Recipe Recipe, Bench Bench, Tier Tier, int Craftable)
    {
        /// <summary>The most that can be asked for at once.</summary>
        public int Batch => Math.Min(Craftable, BatchCap);
    }

    public const int BatchCap = 500;

    const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    static readonly string[] Rarities = ["BASIC", "UNCOMMON", "RARE", "EPIC", "LEGENDARY", "DIVINE"];

    readonly Dictionary<int, Entry> entries = [];
    readonly Dictionary<int, string> itemNames = [];

    public RecipeBook(QelCraftingWindow.ISource source)
    {
        Source = source;
        foreach (var (id, skill) in source.AllRecipes())
            if (source.Recipe(id) is { } recipe) entries[id] = new(id, recipe, Place(id, skill, recipe), TierOf(id, recipe), Craftable(recipe));
        foreach (var entry in InShelfOrder(entries.Values))
        {
            var shelf = Shelves[(int)entry.Bench];
            shelf.all.Add(entry.Id);
            if (entry.Craftable > 0) shelf.ready++;
        }
    }

    public QelCraftingWindow.ISource Source { get; }
    public QelCraftDirect? Direct => Source as QelCraftDirect;
    public Shelf[] Shelves { get; } = NewShelves();
    public int ReadyTotal => Shelves.Sum(shelf => shelf.ready);

    public Entry? this[int id] => entries.GetValueOrDefault(id);
    public IEnumerable<Entry> All => Shelves.SelectMany(On);

    public static int ResultOf(Recipe recipe) => recipe.createsItems.FirstOrDefault();
    public static int ResultCountOf(Recipe recipe) => Math.Max(1, recipe.createsItemsCounts.FirstOrDefault());
    public static bool NoStation(Recipe recipe) => recipe.stationReq is "" or "none" or "None" or "~ none ~";

    /// <summary>For one craft.</summary>
    public static IEnumerable<(int Item, int Count)> Needs(Recipe recipe) => Lines(recipe.itemsReq, recipe.itemsReqCounts);

    /// <summary>All that it makes beside its result.</summary>
    public static IEnumerable<(int Item, int Count)> ByProducts(Recipe recipe) =>
        Lines(recipe.createsItems, recipe.createsItemsCounts, from: 1)
            .Concat(Lines(recipe.createsItems2, recipe.createsItemsCounts2))
            .Concat(Lines(recipe.createsItems3, recipe.createsItemsCounts3))
            .Concat(Lines(recipe.createsItems4, recipe.createsItemsCounts4));

    public string ItemName(int item) => itemNames.TryGetValue(item, out var name) ? name : itemNames[item] = Source.ItemName(item);

    public string Title(Recipe recipe) =>
        recipe.recipeName.Trim() is { Length: > 0 } name && !name.StartsWith("null", AnyCase) ? name
        : ResultName(recipe).Or($"Recipe #{recipe.recipeID}");

    /// <summary>How many of its materials are short.</summary>
    public int Missing(Recipe recipe) => Needs(recipe).Count(need => Source.Count(need.Item) < need.Count);

    /// <summary>In Verida, for one craft.</summary>
    public long FeeOf(Entry entry) => Direct?.Of(entry.Id)?.fee ?? 0;

    /// <summary>All its materials are there, so if it cannot be made, it is for the fee.</summary>
    public bool WantsOnlyTheFee(Entry entry) => FeeOf(entry) > 0 && Missing(entry.Recipe) == 0;

    public string BenchName(Bench bench) => (Direct?.FamilyOn((int)bench)?.name.ToUpperInvariant()).Or(Name((int)bench));
    public string BenchBlurb(Bench bench) => (Direct?.FamilyOn((int)bench)?.blurb).Or(Blurb((int)bench));

    /// <summary>The recipes of one bench, or with a search those of all that it finds by name or by material.</summary>
    public List<Entry> Gather(Bench bench, string search, bool onlyReady)
    {
        var found = search.Length == 0 ? On(Shelves[(int)bench]) : All.Where(entry => Matches(entry.Recipe, search));
        return [.. found.Where(entry => !onlyReady || entry.Craftable > 0)];
    }

    IEnumerable<Entry> On(Shelf shelf) => shelf.all.Select(id => entries[id]);

    bool Matches(Recipe recipe, string search) =>
        QelLocalize.Holds(recipe.recipeName, search) || QelLocalize.Holds(ResultName(recipe), search)
        || Needs(recipe).Any(need => QelLocalize.Holds(ItemName(need.Item), search));

    string ResultName(Recipe recipe) => ResultOf(recipe) > 0 ? ItemName(ResultOf(recipe)) : "";

    /// <summary>A recipe that asks for nothing cannot be made from here.</summary>
    int Craftable(Recipe recipe) => Direct?.Affordable(recipe.recipeID)
        ?? Needs(recipe).Select(need => need.Count < 1 ? 0 : Source.Count(need.Item) / need.Count).DefaultIfEmpty().Min();

    Bench Place(int id, int skill, Recipe recipe)
    {
        if (Direct?.Of(id) is { } direct) return Direct.BenchOf(direct);
        var result = ResultOf(recipe);
        return Of(Source.SkillName(skill), Source.ItemType(result), Source.ItemSlot(result), ResultName(recipe), recipe.recipeName);
    }

    /// <summary>Chests by their rarity, then the server's groups, then by level, and last what has none of these.</summary>
    Tier TierOf(int id, Recipe recipe)
    {
        var name = ResultName(recipe).Or(recipe.recipeName);
        if (name.Contains("Chest", AnyCase) && name.ToUpperInvariant().Split(' ', '(', ')').FirstOrDefault(Rarities.Contains) is { } rarity)
            return new(Array.IndexOf(Rarities, rarity) + 1, rarity);
        if (Direct?.GroupRank(id) is > 0 and var rank) return new(rank + 100, Shown(Direct.GroupOf(id)).ToUpperInvariant());
        var level = LevelOf(Source.Item(ResultOf(recipe)));
        return level >= 1 ? new(int.CreateSaturating(level + 1000L), $"LEVEL {level}") : new(int.MaxValue, "");
    }

    /// <summary>Groups have terms of their own: "Master" is also a loudness.</summary>
    static string Shown(string group) => Translations.Find($"Crafts/{group}") ?? group;

    static int LevelOf(SelvaneInventoryItem? item)
    {
        foreach (var (type, value) in item?.itemReqTypes.Zip(item.itemReqValues) ?? [])
            if (type == "Level" && int.TryParse(value, CultureInfo.InvariantCulture, out var level)) return level;
        return 0;
    }

    IEnumerable<Entry> InShelfOrder(IEnumerable<Entry> all)
    {
        var byTier = all.OrderBy(entry => entry.Tier.Rank);
        return Direct is { } direct
            ? byTier.ThenBy(entry => direct.GroupRank(entry.Id)).ThenBy(entry => direct.Order(entry.Id))
            : byTier.ThenBy(entry => entry.Craftable < 1).ThenBy(entry => entry.Recipe.recipeName, StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>An item without a count beside it counts once.</summary>
    static IEnumerable<(int Item, int Count)> Lines(List<int> items, List<int> counts, int from = 0)
    {
        for (var i = from; i < items.Count; i++)
            if (items[i] > 0) yield return (items[i], i < counts.Count ? counts[i] : 1);
    }
}
