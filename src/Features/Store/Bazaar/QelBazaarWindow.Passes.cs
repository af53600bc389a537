/*
 * Describes the passes as wares, so that they can be priced and bought like the rest of the
 * catalogue, and starts the opening of a pack. PassWare prefers the catalogue's own entry and
 * otherwise makes a product from DescribePass; PassPrice and BuyPass both go through it, so the
 * price shown and the ware bought agree. AskActivate asks the player first, then notes that the
 * picker is wanted and sends the activation.
 */
using static Qel.KitElements;
using Pack = Qel.QelStarterPacks.Pack;

namespace Qel;

// Passes: bought like any product, and then used from the bags to open a pack.
public sealed partial class QelBazaarWindow
{
    public const int CraftPassI = QelStarterPacks.CraftPassI, CraftPassII = QelStarterPacks.CraftPassII, SkinPassItem = 508877;
    const int StarterPassI = 508870, StarterPassIII = 508872;
    /// <summary>
    /// Used when the catalogue has no entry for the pass. The skin pass also prefers its pack's
    /// price when that is above 0; starter passes take theirs from the pack alone.
    /// </summary>
    const int CraftPassIPrice = 2499, CraftPassIIPrice = 2995, SkinPassPrice = 1499;

    /// <summary>An activation was confirmed here, and the picker opens when the server agrees.</summary>
    bool pickAfterActivate;

    /// <summary>
    /// The range takes in both ends, so 508871 counts as a pass although it has no constant here.
    /// </summary>
    public static bool IsPassSku(int item) => item is (>= StarterPassI and <= StarterPassIII) or CraftPassI or CraftPassII or SkinPassItem;

    /// <summary>
    /// A pack without an enchant level gives a skin; the others give an item at +enchant.
    /// </summary>
    static bool IsSkinPack(Pack pack) => pack.enchant < 1;

    /// <summary>
    /// Null while the starter offers are hidden, even if the book holds a skin pack, so callers
    /// must allow for that.
    /// </summary>
    static Pack? SkinPack => StarterShown ? QelStarterPacks.Packs.FirstOrDefault(IsSkinPack) : null;

    /// <summary>"Starlight" for the "Starlight Skin Pass".</summary>
    public static string SeasonWord(Pack pack) =>
        pack.name.IndexOf(" Skin Pass", StringComparison.OrdinalIgnoreCase) is > 0 and var end ? pack.name[..end] : "season";

    /// <summary>
    /// Repeats the letter, so 2 gives "II". That only works up to 3; other numbers are written in
    /// digits, 4 as "4".
    /// </summary>
    static string Roman(int number) => number is >= 1 and <= 3 ? new('I', number) : $"{number}";

    /// <summary>The catalogue's ware for a pass, else one that is made up; null for an item that is no pass.</summary>
    internal Ware? PassWare(int item)
    {
        // A listed pass wins, so its catalogue price and text replace those written below.
        if (wares.Find(ware => ware.src.sku == item) is { } listed) return listed;
        if (DescribePass(item) is not var (name, blurb, price)) return null;
        var product = ProductFor(item, name, blurb);
        product.php = price;
        product.url = SiteShop;
        product.shelf = "MORE";
        product.cats = ["Passes"];
        product.badge = "NEW";
        return WareOf(product);
    }

    /// <summary>
    /// The order of the cases matters: the skin pass takes its pack's name and price while there is
    /// one, and the fixed "Starlight" text only without it. Anything else must be the pass item of
    /// a known pack, or the result is null.
    /// </summary>
    static (string Name, string Blurb, int Price)? DescribePass(int item) => item switch
    {
        CraftPassI => ("Crafting Pass I",
            "Crafts one weapon or armour piece up to Lv 80 in The Forge at once: no materials, no Verida, always succeeds.", CraftPassIPrice),
        CraftPassII => ("Crafting Pass II",
            "Crafts any one weapon or armour piece in The Forge at once, Lv 88 to Legendary: no materials, no Verida, always succeeds.",
            CraftPassIIPrice),
        SkinPassItem when SkinPack is { } pack => (pack.name, SkinPassBlurb(SeasonWord(pack)), pack.price > 0 ? pack.price : SkinPassPrice),
        SkinPassItem => ("Starlight Skin Pass", SkinPassBlurb("Starlight"), SkinPassPrice),
        _ when QelStarterPacks.Packs.FirstOrDefault(pack => pack.passItem == item) is { } pack =>
            ($"Starter Pass {Roman(pack.id)}", $"Opens {pack.name} on one character.", pack.price),
        _ => null,
    };

    static string SkinPassBlurb(string season) => $"Choose one {season} weapon skin for your character, plus a bonus bundle.";

    /// <summary>What the checkout will ask, which need not be what the pack says.</summary>
    string PassPrice(Pack pack) => Php(PassWare(pack.passItem)?.src.php ?? pack.price);

    void BuyPass(Pack pack) => AskBuy(PassWare(pack.passItem));

    void AskActivate(Pack pack)
    {
        var choice = IsSkinPack(pack) ? "skin" : $"+{pack.enchant}";
        var question = new QelOverlay.ConfirmSpec
        {
            title = $"OPEN {RichText.Escape(Capitals(pack.name))}?",
            subject = QelLocalize.T($"STARTER PASS {Roman(pack.id)}"),
            icon = IconOf(Src.Item(pack.passItem)),
            meta = Src.PlayerName is { Length: > 0 } player ? $"ON {Capitals(player)}" : "",
            message = $"Uses 1 Starter Pass {Roman(pack.id)}. The pack items arrive now, with every level reward you already passed."
                + $" Then you choose your {choice}. One per character.",
            yes = "ACTIVATE",
            no = "CANCEL",
        };
        Confirm(question, () =>
        {
            // Set before the request goes out, so that it is already in place whenever the answer
            // comes.
            pickAfterActivate = true;
            QelStarterPacks.Activate(pack.id);
        });
    }
}
