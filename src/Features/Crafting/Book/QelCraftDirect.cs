/*
 * Adapts whichever ICraftSource is bound to the numbered recipes, benches and counts that the
 * crafting window reads. Live takes the hub's current source and hands it through Attach to Bind,
 * which moves the event handlers over and marks the index stale. Lookups by id or by item then go
 * through Sync, which rebuilds the index before answering. The source's events are passed on as
 * static events, so listeners need not follow a change of source.
 */
using Selvane;
using static Qel.QelCraftBench;

namespace Qel;

/// <summary>Direct crafting in the shape that the window works with: recipes with numbers, on benches, in groups.</summary>
public sealed partial class QelCraftDirect : QelCraftingWindow.ISource
{
    static QelCraftDirect? inst;

    /// <summary>Knows the items.</summary>
    readonly QelCraftingWindow.SelvaneSource definitions = new();
    /// <summary>
    /// Null while nothing is bound. Then the index is empty and Of finds no recipe, which is why
    /// src! is used only after Of has found one.
    /// </summary>
    ICraftSource? src;

    // Those of whichever source is bound.
    public static event Action? Changed;
    public static event Action<CraftReceipt>? Crafted;
    public static event Action<string, bool>? Said;

    /// <summary>Null until the book has come, and while the server has direct crafting off.</summary>
    public static QelCraftDirect? Live
    {
        // Reading this binds the hub's source as a side effect. That happens before Ready and On
        // are checked, so a source that is still loading can already report its changes.
        get
        {
            if (QelCraftHub.Source is not { } source) return null;
            Attach(source);
            return source is { Ready: true, On: true } ? inst : null;
        }
    }

    public long Verida => src?.Verida ?? 0;
    public bool Busy => src?.Busy ?? false;
    public bool WorldReady => definitions.WorldReady;

    static void Attach(ICraftSource? source)
    {
        (inst ??= new()).Bind(source);
        // Only after Bind(null) has taken the handlers off. Otherwise the old source would keep
        // calling the dropped instance.
        if (source is null) inst = null;
    }

    public void Bind(ICraftSource? source)
    {
        // Live binds at each read. Without this test the index would be rebuilt each time.
        if (source == src) return;
        src?.Changed -= RelayChange;
        src?.Crafted -= RelayReceipt;
        src?.Said -= RelayWord;
        src = source;
        dirty = true;
        src?.Changed += RelayChange;
        src?.Crafted += RelayReceipt;
        src?.Said += RelayWord;
    }

    /// <summary>
    /// The lowest of three limits: if the source can afford 12, allows 10 and the recipe allows 5,
    /// the answer is 5. An unknown id gives 0.
    /// </summary>
    public int Affordable(int id) => Of(id) is { } recipe ? Math.Max(0, Math.Min(src!.Affordable(recipe), CapOf(recipe))) : 0;

    /// <summary>
    /// The family decides first, trimmed and in lower case, so " Weapons" goes to the forge. A
    /// family not listed here is placed by the item's type, slot and names.
    /// </summary>
    public Bench BenchOf(CraftRecipe? recipe) => recipe is null ? Bench.Sundries : KeyOf(recipe.family) switch
    {
        "weapon" or "weapons" => Bench.Forge,
        "armour" or "armor" => Bench.Armoury,
        "accessory" or "accessories" => Bench.Ornaments,
        "socket" or "sockets" => Bench.Reliquary,
        "material" or "materials" => Bench.Refinery,
        "quest" or "supply" or "supplies" => Bench.Sundries,
        _ => QelCraftBench.Of("", ItemType(recipe.outTid), ItemSlot(recipe.outTid), ItemName(recipe.outTid), NameOf(recipe)),
    };

    public string? ModelPathFor(int tid) => Making(tid)?.ModelPath;

    public string SkillName(int skillId) => "";
    public SelvaneInventoryItem? Item(int tid) => definitions.Item(tid);
    public string ItemName(int tid) => src?.ItemName(tid) is { Length: > 0 } name ? name : definitions.ItemName(tid);
    public string ItemType(int tid) => (Making(tid)?.itemType).Or(definitions.ItemType(tid));
    public string ItemSlot(int tid) => (Making(tid)?.slot).Or(definitions.ItemSlot(tid));
    public string GroundPrefab(int tid) => (Making(tid)?.display).Or(definitions.GroundPrefab(tid));
    public Picture? ItemIcon(int tid) => definitions.ItemIcon(tid);
    public Picture? RecipeIcon(SelvaneCraftingRecipe recipe) => ItemIcon(recipe.createsItems.FirstOrDefault());
    public int Count(int tid) => tid > 0 ? src?.Have(tid) ?? 0 : 0;

    /// <summary>The service says itself what keeps it.</summary>
    public bool Craft(int id, int count)
    {
        // The service knows the recipe by its text id, so the number is turned back here.
        if (Of(id) is { } recipe) src!.Craft(recipe.id, count);
        return true;
    }

    /// <summary>
    /// A maxTimes of 0 or less sets no limit, so int.MaxValue leaves the source's own limit to
    /// decide.
    /// </summary>
    int CapOf(CraftRecipe recipe) => Math.Min(src!.MaxTimesFor(recipe), recipe.maxTimes > 0 ? recipe.maxTimes : int.MaxValue);
    string NameOf(CraftRecipe recipe) => recipe.name.Length > 0 ? recipe.name : ItemName(recipe.outTid);
    static string KeyOf(string family) => family.Trim().ToLowerInvariant();

    void RelayChange()
    {
        // Before the listeners are told, since they may read the recipes at once. Sync cannot see
        // by itself a list altered in place with the same count.
        dirty = true;
        Listeners.Tell("[QEL Crafting] changed", Changed);
    }

    static void RelayReceipt(CraftReceipt receipt) => Listeners.Tell("[QEL Crafting] crafted", Crafted, receipt);
    static void RelayWord(string text, bool warns) => Listeners.Tell("[QEL Crafting] said", Said, text, warns);
}
