using Qel;

namespace Selvane;

// Finding and counting what the player has, and what is known of items in general.
public sealed partial class Inventory
{
    readonly Dictionary<int, SelvaneInventoryItemSet> itemSets = [];
    readonly Dictionary<int, SelvaneCraftingRecipe> craftingRecipes = [];

    /// <summary>Everything in the bags, bag by bag.</summary>
    public IEnumerable<SelvaneInventoryItem> CarriedItems => ItemsOf(bags);

    // A new item that is nobody's; null when there is no such definition.
    public SelvaneInventoryItem? GetItemByTemplateID(int templateId) => SelvanePrefabManager.Instance?.LoadItem(templateId);
    public SelvaneInventoryItem? LoadItemPrefabData(int templateId) => SelvanePrefabManager.Instance?.LoadItem(templateId);
    public SelvaneInventoryItem? LoadItemPrefabData(string baseName) => SelvanePrefabManager.Instance?.LoadItem(baseName);

    public SelvaneInventoryItemSet? GetItemBySetID(int setId) => Cached(itemSets, setId, static (definitions, id) => definitions.LoadItemSet(id));

    public SelvaneCraftingRecipe? GetCraftingRecipe(int recipeId) =>
        Cached(craftingRecipes, recipeId, static (definitions, id) => definitions.LoadCraftingRecipe(id));

    /// <summary>Those of the recipes that belong to a skill.</summary>
    public List<SelvaneCraftingRecipe> GetCraftingRecipeMatch(IEnumerable<int> recipeIds, int skillId) =>
        [.. Recipes(recipeIds).Where(recipe => recipe.skillID == skillId)];

    /// <summary>The skills of those of the recipes that can be made at a station; of all of them, when no station is named.</summary>
    public List<int> GetCraftingRecipeMatch(IEnumerable<int> recipeIds, string station) =>
    [
        .. Recipes(recipeIds)
            .Where(recipe => station.Length == 0 || recipe.stationReq == station || recipe.stationReq is "~ none ~" or "none")
            .Select(static recipe => recipe.skillID)
            .Distinct(),
    ];

    public Bag? GetBagData(int bagNum) => bags.GetValueOrDefault(bagNum);

    // The first of its kind in the bags, or null.
    public SelvaneInventoryItem? GetInventoryItem(int templateId) => CarriedItems.FirstOrDefault(item => item.templateId == templateId);
    public SelvaneInventoryItem? GetInventoryItem(OID? itemId) => CarriedItems.FirstOrDefault(item => item.itemId == itemId);

    /// <summary>The first of its kind: worn ones come before those in the bags.</summary>
    public SelvaneInventoryItem? GetInventoryItemOrEquip(int templateId) =>
        equippedItems.Values.FirstOrDefault(item => item.templateId == templateId) ?? GetInventoryItem(templateId);

    /// <summary>How many are in the bags. The HUD's slots ask in every frame, so nothing is allocated.</summary>
    public int GetCountOfItem(int templateId)
    {
        var count = 0L;
        foreach (var bag in bags.Values)
            foreach (var item in bag.items.Values)
                if (item.templateId == templateId) count += item.count;
        return int.CreateSaturating(count);
    }

    /// <summary>A worn item counts as one, however large its stack.</summary>
    public int GetCountOfItemAdnEquip(int templateId) =>
        GetCountOfItem(templateId) + equippedItems.Values.Count(item => item.templateId == templateId);

    public bool IsItemInInventory(SelvaneInventoryItem item) => GetInventoryItem(item.itemId) is not null;
    public bool IsItemInStorage(SelvaneInventoryItem item) => ItemsOf(storageItems).Any(stored => stored.itemId == item.itemId);

    /// <summary>Both numbers are -1 when the bags are full.</summary>
    public bool FindFreeInventorySlot(out int bagNum, out int slotNum) => FindFreeSlot(bags, out bagNum, out slotNum);

    /// <summary>Whether all of it finds room: in a free slot, or on the stacks of its kind.</summary>
    public bool HasRoomFor(int templateId, int count) => FindFreeInventorySlot(out _, out _)
        || CarriedItems.Where(item => item.templateId == templateId && !ItemProjection.IsBag(item))
            .Sum(static item => (long)Math.Max(0, item.stackLimit - item.count)) >= Math.Max(1, count);

    static IEnumerable<SelvaneInventoryItem> ItemsOf(Dictionary<int, Bag> row) => row.Values.SelectMany(static bag => bag.items.Values);

    static bool FindFreeSlot(Dictionary<int, Bag> row, out int bagNum, out int slotNum)
    {
        foreach (var (number, bag) in row)
        {
            for (var slot = 0; slot < bag.numSlots; slot++)
            {
                if (bag.items.ContainsKey(slot)) continue;
                bagNum = number;
                slotNum = slot;
                return true;
            }
        }
        bagNum = -1;
        slotNum = -1;
        return false;
    }

    IEnumerable<SelvaneCraftingRecipe> Recipes(IEnumerable<int> ids) => ids.Select(GetCraftingRecipe).OfType<SelvaneCraftingRecipe>();

    /// <summary>Looks a definition up once. One that is missing is not remembered, so it is looked for again the next time.</summary>
    static T? Cached<T>(Dictionary<int, T> cache, int id, Func<SelvanePrefabManager, int, T?> load) where T : class =>
        cache.TryGetValue(id, out var known) ? known
        : SelvanePrefabManager.Instance is { } definitions && load(definitions, id) is { } loaded ? cache[id] = loaded : null;
}
