/*
 * Files catalogue products under named groups and turns each group into the number of a store tab.
 * GroupOf looks first at the 3D look of the product's item, then at its categories and the words
 * in its name; TabOfGroup finds the tab whose list has that group. WareShelves uses ShelfOf and
 * HomeTabOf to fill the tabs, then GroupOfWare and GroupsOf to sort and narrow them. The group
 * names are plain strings, so those that GroupOf returns must match the lists exactly.
 */
using static Qel.KitElements;
using static Qel.QelBazaarWindow;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>Sorts wares into tabs, and into their groups.</summary>
static class WareGroups
{
    /// <summary>The older shelves, each at the number of its tab. Only starter-pack products are still filed by them.</summary>
    public static readonly string[] Shelves = ["FEATURED", "PACKAGES", "EQUIPMENT", "CONSUMABLES", "COSMETICS & PETS", "MORE"];

    static readonly string[] DovozGroups = ["DOVOZ PACKS"];
    /// <summary>
    /// The order here is the order on the tab, since SortAndNarrow sorts by the index in this list.
    /// A group that is in none of the lists would land on the essentials tab, after the listed
    /// ones.
    /// </summary>
    static readonly string[] WardrobeGroups = ["COSTUMES", "AVATARS", "MOUNTS", "WINGS", "WEAPON SKINS", "PETS"];
    static readonly string[] PowerGroups = ["GEAR", "ACCESSORIES", "ARTIFACTS", "BLESSINGS", "DIVINE SOCKETS"];
    static readonly string[] EssentialGroups = ["PASSES", "VIP", "BOOSTS", "TICKETS"];

    /// <summary>Null for a starter-pack product. The first rule that applies decides.</summary>
    public static string? GroupOf(CatalogProduct product)
    {
        if (In("Starter Packs")) return null;
        // The look outranks category and name: an item whose look is "pet" goes to PETS even if
        // the product is in "Passes". A kind that GroupOfLook does not know gives null, and the
        // rules below go on.
        if (GroupOfLook(WareLooks.LookOf(product.sku)) is { } worn) return worn;
        if (In("Donation Pack") || Named("dovoz pack")) return "DOVOZ PACKS";
        if (In("Passes") || Named("crafting pass", "starter pass", "skin pass")) return "PASSES";
        if (Named("ticket")) return "TICKETS";
        // The leading spaces ask for the start of a later word, so "Carpet" does not count as a
        // pet.
        if (In("PETS") || Named(" pet", " dru")) return "PETS";
        if (Named("mount", "broom")) return "MOUNTS";
        if (Named("wing")) return "WINGS";
        if (In("Premium Cosmetics") || Named("face specimen")) return Named("costume", "regalia", "hanfu", "coat") ? "COSTUMES" : "AVATARS";
        if (In("Divine Sockets")) return "DIVINE SOCKETS";
        if (In("Blessings")) return "BLESSINGS";
        if (In("Artifacts") || Named("yantra")) return "ARTIFACTS";
        if (In("Accessories") || Named("charm")) return "ACCESSORIES";
        // An "Upgrade Pass" gets this far because the PASSES rule names only three sorts of pass;
        // in the "Passes" category it would have stopped there.
        if (In("Gears") || Named("upgrade pass", "rodo", "shield")) return "GEAR";
        return In("Patronage") || Named("vip") ? "VIP" : "BOOSTS";

        bool In(string category) => product.cats?.Contains(category, StringComparer.OrdinalIgnoreCase) is true;
        bool Named(params string[] words) => words.Any(word => product.name?.Contains(word, StringComparison.OrdinalIgnoreCase) is true);
    }

    static string? GroupOfLook(Look? look) => look?.kind switch
    {
        "face" or "head" or "facespec" => "AVATARS",
        "wings" => "WINGS",
        "pet" => "PETS",
        "mount" => "MOUNTS",
        "weapon" => "WEAPON SKINS",
        "costume" => "COSTUMES",
        _ => null,
    };

    /// <summary>-1 for no group.</summary>
    public static int TabOfGroup(string? group) =>
        group is null ? -1
        : WardrobeGroups.Contains(group) ? SWardrobe
        : PowerGroups.Contains(group) ? SPower
        : DovozGroups.Contains(group) ? SDovozWeb
        : SEssentials;

    public static int HomeTabOf(CatalogProduct product) => TabOfGroup(GroupOf(product));

    public static bool IsHomeTab(int page) => page is >= SDovozWeb and <= SEssentials;

    public static string[] GroupsOf(int page) => page switch
    {
        SDovozWeb => DovozGroups,
        SWardrobe => WardrobeGroups,
        SPower => PowerGroups,
        SEssentials => EssentialGroups,
        _ => [],
    };

    /// <summary>
    /// A ware whose kind is PASSES skips GroupOf, and so the look table too. Starter-pack products
    /// come out as "", which is no group's name.
    /// </summary>
    public static string GroupOfWare(StoreWare ware) => ware.kind == "PASSES" ? ware.kind : GroupOf(ware.src) ?? "";

    /// <summary>The word that a ware is captioned under.</summary>
    public static string Kind(StoreWare ware) => ware.dovoz > 0 ? ware.kind : Either(GroupOfWare(ware), ware.kind);

    /// <summary>
    /// Only a product without a group, whose home tab is -1, falls through to its shelf text. An
    /// unknown shelf ends at SMore.
    /// </summary>
    public static int ShelfOf(StoreWare ware) =>
        HomeTabOf(ware.src) is >= 0 and var home ? home
        : Array.IndexOf(Shelves, Capitals(ware.src.shelf).Trim()) is >= 0 and var shelf ? shelf
        : SMore;
}
