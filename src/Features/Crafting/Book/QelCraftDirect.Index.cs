using Selvane;

namespace Qel;

// The service names its recipes by texts. Here each gets a number that stays the same from one book to the next.
public sealed partial class QelCraftDirect
{
    const int FirstId = 1_000_000_000, Ids = 900_000_000;

    /// <summary>In the order of the service's list.</summary>
    readonly OrderedDictionary<int, CraftRecipe> byId = [];
    readonly Dictionary<int, SelvaneCraftingRecipe> shown = [];
    /// <summary>The first recipe for each item.</summary>
    readonly Dictionary<int, CraftRecipe> byResult = [];
    readonly Dictionary<string, int> idOfKey = [], groupRank = [];
    bool dirty = true;
    IReadOnlyList<CraftRecipe>? lastList;
    int lastCount = -1;
    CraftFamily?[]? benchFam;

    /// <summary>The id of a recipe: its key's FNV-1a hash, in a range that no other recipe has.</summary>
    public static int IdOf(string key) => FirstId + (int)(key.Aggregate(2166136261u, (hash, unit) => unchecked((hash ^ unit) * 16777619)) % Ids);

    public CraftRecipe? Of(int id) => Sync().byId.GetValueOrDefault(id);

    public string GroupOf(int id) => Of(id)?.group.Trim() ?? "";
    /// <summary>The place of a recipe's group in the list, from 1; 0 without a group.</summary>
    public int GroupRank(int id) => Sync().groupRank.GetValueOrDefault(GroupOf(id));
    public int Order(int id) => Sync().byId.IndexOf(id) is >= 0 and var place ? place : int.MaxValue;

    /// <summary>The family that has a bench to itself, and so gives it its name.</summary>
    public CraftFamily? FamilyOn(int bench) => src is null ? null : (Sync().benchFam ??= NameBenches(src)).ElementAtOrDefault(bench);

    public IEnumerable<(int recipeId, int skillId)> AllRecipes() => [.. Sync().byId.Keys.Select(id => (id, -1))];

    public SelvaneCraftingRecipe? Recipe(int id)
    {
        if (Of(id) is not { } recipe) return null;
        if (shown.TryGetValue(id, out var record)) return record;
        var needs = Array.FindAll(recipe.ings, need => need.tid > 0);
        return shown[id] = new()
        {
            recipeID = id, recipeName = NameOf(recipe), stationReq = "none",
            createsItems = [recipe.outTid], createsItemsCounts = [Math.Max(1, recipe.qty)],
            itemsReq = [.. needs.Select(need => need.tid)], itemsReqCounts = [.. needs.Select(need => Math.Max(1, need.n))],
        };
    }

    CraftRecipe? Making(int tid) => Sync().byResult.GetValueOrDefault(tid);

    QelCraftDirect Sync()
    {
        var list = src?.Recipes;
        if (!dirty && list == lastList && (list?.Count ?? -1) == lastCount) return this;
        dirty = false;
        lastList = list;
        lastCount = list?.Count ?? -1;
        benchFam = null;
        byId.Clear();
        shown.Clear();
        byResult.Clear();
        idOfKey.Clear();
        groupRank.Clear();
        foreach (var recipe in list ?? [])
            if (recipe.id.Length > 0 && !idOfKey.ContainsKey(recipe.id)) Enter(recipe);
        var groups = byId.Values.GroupBy(recipe => recipe.group.Trim()).Where(group => group.Key.Length > 0)
            .OrderBy(group => group.Min(recipe => recipe.groupSort)).ThenBy(group => group.Key, StringComparer.Ordinal);
        foreach (var group in groups) groupRank[group.Key] = groupRank.Count + 1;
        return this;
    }

    void Enter(CraftRecipe recipe)
    {
        var id = IdOf(recipe.id);
        while (!byId.TryAdd(id, recipe)) id = FirstId + (id + 1 - FirstId) % Ids;
        idOfKey[recipe.id] = id;
        if (recipe.outTid > 0) byResult.TryAdd(recipe.outTid, recipe);
    }

    CraftFamily?[] NameBenches(ICraftSource source)
    {
        var named = new CraftFamily?[QelCraftBench.Count];
        foreach (var bench in byId.Values.GroupBy(BenchOf, recipe => KeyOf(recipe.family)))
            if (bench.Distinct().ToArray() is [{ Length: > 0 } key])
                named[(int)bench.Key] = source.Families.FirstOrDefault(family => KeyOf(family.key) == key);
        return named;
    }
}
