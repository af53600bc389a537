/*
 * Makes wares for passes that the catalogue does not list, so that they can be sold like other
 * products. MakeUp gets name, text and price from DescribePass, which knows the crafting passes by
 * constants and the others from the packs on offer, and then fills in a catalogue product.
 */
using static Qel.QelBazaarWindow;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>Passes are bought like any product, and then used from the bags to open a pack.</summary>
static class PassWares
{
    /// <summary>
    /// The ends of an unbroken range: 508870, 508871 and 508872 count as starter passes.
    /// </summary>
    const int StarterPassI = 508870, StarterPassIII = 508872;
    const int CraftPassIPrice = 2499, CraftPassIIPrice = 2995, SkinPassPrice = 1499;

    /// <summary>
    /// True does not promise that MakeUp gives a ware: a starter pass also needs its pack among
    /// those the service has sent.
    /// </summary>
    public static bool IsPassSku(int item) => item is (>= StarterPassI and <= StarterPassIII) or CraftPassI or CraftPassII or SkinPassItem;

    /// <summary>The ware for a pass that the catalogue does not list; null for an item that is no pass.</summary>
    public static StoreWare? MakeUp(int item)
    {
        // Null ends it here; otherwise the three parts are unpacked for use below.
        if (DescribePass(item) is not var (name, blurb, price)) return null;
        var product = WareCatalogue.ProductFor(item, name, blurb);
        product.php = price;
        product.url = SiteShop;
        product.shelf = "MORE";
        product.cats = ["Passes"];
        product.badge = "NEW";
        return WareCatalogue.WareOf(product);
    }

    /// <summary>
    /// The skin pass takes its name, season and price from the current skin pack when there is one,
    /// with 1499 in place of a pack price of 0. Without a pack the fixed Starlight wording is used.
    /// Other items are matched by the pass that opens a pack, and an item that fits none gives
    /// null.
    /// </summary>
    static (string Name, string Blurb, int Price)? DescribePass(int item) => item switch
    {
        CraftPassI => ("Crafting Pass I",
            "Crafts one weapon or armour piece up to Lv 80 in The Forge at once: no materials, no Verida, always succeeds.",
            CraftPassIPrice),
        CraftPassII => ("Crafting Pass II",
            "Crafts any one weapon or armour piece in The Forge at once, Lv 88 to Legendary: no materials, no Verida, always succeeds.",
            CraftPassIIPrice),
        SkinPassItem when StarterOffers.SkinPack is { } pack =>
            (pack.name, SkinPassBlurb(StarterOffers.SeasonWord(pack)), pack.price > 0 ? pack.price : SkinPassPrice),
        SkinPassItem => ("Starlight Skin Pass", SkinPassBlurb("Starlight"), SkinPassPrice),
        _ when QelStarterPacks.Packs.FirstOrDefault(pack => pack.passItem == item) is { } pack =>
            ($"Starter Pass {StarterOffers.Roman(pack.id)}", $"Opens {pack.name} on one character.", pack.price),
        _ => null,
    };

    static string SkinPassBlurb(string season) => $"Choose one {season} weapon skin for your character, plus a bonus bundle.";
}
