using Selvane;

namespace Qel;

// What the house does together: exams, stores and workshop. The weekly halls are asked of QelDungeonClient.
public partial class GuildSource
{
    // Shown until the guild's shared life has been asked for.
    static readonly QelObjectivesState noObjectives = new();
    static readonly QelShopState noShop = new();
    static readonly QelCraftState noCraft = new();
    static readonly QelDungeonState noDungeon = new();

    static QelGuildNet? Net => QelGuildNet.Instance;

    public virtual QelObjectivesState Objectives => Net?.Objectives ?? noObjectives;
    public virtual QelShopState Shop => Net?.Shop ?? noShop;
    public virtual QelCraftState Craft => Net?.Craft ?? noCraft;
    /// <summary>The weekly expedition.</summary>
    public virtual QelDungeonState Dungeon => Net?.Dungeon ?? noDungeon;

    /// <summary>The answer to a request; null while there is none.</summary>
    public virtual QelGuildAnswer? AnswerTo(string uuid) => Net?.AnswerTo(uuid);

    public virtual void RequestObjectives() => Net?.RequestObjectives();
    public virtual void RequestShop() => Net?.RequestShop();
    public virtual void RequestCraft() => Net?.RequestCraftInfo();
    public virtual void RequestDungeon() => Net?.RequestDungeonStatus();

    /// <summary>The item or the coin that an objective is about; empty for one about neither.</summary>
    public string NameOf(QelObjective objective) =>
        objective.refId < 1 ? "" : objective.kind == "DONATE_CURRENCY" ? CurrencyName(objective.refId) : ItemName(objective.refId);

    /// <summary>How much the player could give to an objective.</summary>
    public long HeldFor(QelObjective objective) =>
        objective.kind == "DONATE_CURRENCY" ? Currency(objective.refId) : BagCount(objective.refId);

    /// <param name="rev">Of the objectives that the player saw.</param>
    public virtual void Contribute(string uuid, long objId, long qty, long rev) => Net?.Contribute(uuid, objId, qty, rev);

    /// <param name="offerRev">Of the offer that the player saw.</param>
    public virtual void Buy(string uuid, int itemId, int count, int offerRev) => Net?.BuyShopItem(uuid, itemId, count, offerRev);

    public virtual void Launch(string uuid, IEnumerable<long> oids) => Net?.LaunchDungeon(uuid, oids);

    /// <summary>Whether a rank may launch the expedition.</summary>
    public virtual void SetLaunchRank(string uuid, int rank, bool on) => Net?.SetDungeonLaunchRank(uuid, rank, on);

    /// <summary>It is made at once, and its materials do not come back, so a double click makes it once.</summary>
    public virtual void CraftItem(int recipeId, int count, string uuid)
    {
        Router.CountOnce();
        NetworkAPI.SendRequest("crafting.CRAFT_ITEM", new()
        {
            ["count"] = count, ["gridSize"] = Crafting.Instance?.gridSize ?? 3,
            ["components"] = new List<EncodedValue>(), ["componentCounts"] = new List<EncodedValue>(),
            ["RecipeId"] = recipeId, ["stationType"] = "None", ["recipeItemID"] = -1, ["coordEffect"] = "",
            ["guildRecipe"] = true, ["source"] = "GUILD_UI", ["requestUuid"] = uuid,
        });
    }

    static SelvaneCraftingRecipe? Recipe(int id) => id > 0 ? Inventory.Instance?.GetCraftingRecipe(id) : null;

    public virtual string RecipeName(int id) => Recipe(id)?.recipeName ?? "";

    public virtual IReadOnlyList<(int Item, int Count)> RecipeInputs(int id) =>
        Recipe(id) is { itemsReq: { } items, itemsReqCounts: { } counts } ? [.. items.Zip(counts)] : [];

    /// <summary>The products of one crafting.</summary>
    /// <param name="result">Stands in for a recipe that does not say.</param>
    public virtual IReadOnlyList<(int Item, int Count)> RecipeOutputs(int id, int result)
    {
        (int Item, int Count)[] made = Recipe(id) is { createsItems: { } items, createsItemsCounts: { } counts }
            ? [.. items.Zip(counts, static (item, count) => (item, Math.Max(1, count))).Where(static one => one.item > 0)] : [];
        return made.Length > 0 || result < 1 ? made : [(result, 1)];
    }

    /// <summary>How often the bags hold all that it takes. A recipe that needs none of something cannot be true.</summary>
    public int Craftable(int id)
    {
        if (Recipe(id) is null) return 0;
        var inputs = RecipeInputs(id);
        return inputs.Count == 0 ? 1 : inputs.Min(input => input.Count < 1 ? 0 : BagCount(input.Item) / input.Count);
    }
}
