/*
 * Turns wares and catalogue products into the words that the store shows: prices, discounts,
 * contents, badges and time left. Most methods are pure functions of the product they get; Left
 * also reads the clock, and Badge writes to the label it is given. A ware with a dovoz cost above
 * zero is priced in DOVOZ, any other in PHP.
 */
using static Qel.KitElements;
using CatalogContent = Qel.QelBazaarWindow.CatalogContent;
using CatalogProduct = Qel.QelBazaarWindow.CatalogProduct;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>Prices, badges, contents and countdowns in words.</summary>
static class WareTexts
{
    public const string PayLine = "Pay in game. Arrives in your mail.";

    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>
    /// Must hold each class that BadgeClass can return, because Badge switches off only what is
    /// listed here.
    /// </summary>
    static readonly string[] badgeClasses =
        ["bz__badge--hot", "bz__badge--limited", "bz__badge--sale", "bz__badge--new", "bz__badge--value"];

    public static string PayTerms => QelShopCheckout.Practice ? QelShopCheckout.PracticeNote
        : "Pay in game with PayPal, card or GCash. Arrives in your mail. Purchases are final.";

    public static string Php(long amount) => "PHP " + QelNum.N(amount);

    public static string DovozPrice(long amount) => QelNum.N(amount) + " DOVOZ";

    public static string PriceOf(StoreWare ware) => ware.dovoz > 0 ? DovozPrice(ware.dovoz) : Php(ware.src.php);

    /// <summary>
    /// A product without an old price has 0 there, so it is not on sale. EndSale relies on this
    /// when it sets oldPhp to 0.
    /// </summary>
    public static bool IsOnSale(CatalogProduct product) => product.php < product.oldPhp;

    public static string OldPriceOf(CatalogProduct product) => IsOnSale(product) ? Php(product.oldPhp) : "";

    /// <summary>Whole percent off.</summary>
    public static int Pct(CatalogProduct product) =>
        product.oldPhp > 0 && IsOnSale(product) ? (int)MathF.Round(((float)product.oldPhp - product.php) * 100 / product.oldPhp) : 0;

    /// <summary>The contents of a pack, in one line that names at most so many things.</summary>
    public static string Inside(CatalogProduct product, int max)
    {
        var contents = product.contents?.OfType<CatalogContent>().ToArray() ?? [];
        // A pack that holds just its own namesake would repeat its title, so only the quantity is
        // given: "x5" for five, nothing for one.
        if (contents is [var only] && string.Equals(only.name, product.name, StringComparison.OrdinalIgnoreCase))
            return only.qty > 1 ? $"x{QelNum.N(only.qty)}" : "";
        // With max 2 and the contents A, five of B, and C, this names "A" and "B x5", and the next
        // line adds "+1 more".
        var named = string.Join(Dot, contents.Take(max).Select(static content => Counted(content.name, content.qty)));
        return contents.Length > max ? $"{named}{Dot}+{contents.Length - max} more" : named;
    }

    public static string Counted(string? name, int count) => count > 1 ? $"{name} x{QelNum.N(count)}" : name ?? "";

    public static string KindLine(StoreWare ware) =>
        string.IsNullOrEmpty(ware.src.badge2) ? WareGroups.Kind(ware) : WareGroups.Kind(ware) + Dot + ware.src.badge2;

    public static string BlurbOf(StoreWare ware) => Either(ware.src.blurb, ware.item?.tooltip);

    public static string BadgeOf(CatalogProduct product) => Either(product.badge, product.featured ? "FEATURED" : "");

    public static string BadgeClass(string? word) => Capitals(word) switch
    {
        "HOT" => "bz__badge--hot",
        "LIMITED" or "LIMITED SALE" => "bz__badge--limited",
        "SALE" => "bz__badge--sale",
        "NEW" => "bz__badge--new",
        _ => "bz__badge--value",
    };

    public static Label Badge(Label label, string? word)
    {
        label.Plain = QelLocalize.T(word ?? "");
        // An empty word still gets the value look from BadgeClass, but without this class the
        // badge is not marked as on.
        label.Classes.Set("bz__badge--on", !string.IsNullOrEmpty(word));
        // Sets or clears every look, so a label used again does not keep the colour of its former
        // word.
        foreach (var look in badgeClasses) label.Classes.Set(look, look == BadgeClass(word));
        return label;
    }

    /// <summary>The two largest units of the time that an offer has left.</summary>
    public static string Left(long endsAt, bool longForm)
    {
        var rest = endsAt - QelBazaarWindow.NowSec();
        if (rest < 1) return longForm ? "This offer has ended" : "ENDED";
        // The switch binds before the plus, so the opening words go before each form. Units are
        // cut, not rounded: 90,000 seconds give "1d 1h", 3,725 give "1h 2m" and 59 give "0m 59s".
        return (longForm ? "Ends in " : "ENDS IN ") + rest switch
        {
            >= Day => $"{rest / Day}d {rest % Day / Hour}h",
            >= Hour => $"{rest / Hour}h {rest % Hour / Minute}m",
            _ => $"{rest / Minute}m {rest % Minute}s",
        };
    }

    public static string WithoutPrefix(string text, string prefix) =>
        text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) ? text[prefix.Length..] : text;

    public static Element CaptionRow(string caption, int? count = null) =>
        Group("bz__caprow k-caprow",
            Group("k-dia"), Words(caption, "bz__cap k-cap"), WordsIfAny($"{count}", "bz__capn"), Group("bz__capline k-line"));
}
