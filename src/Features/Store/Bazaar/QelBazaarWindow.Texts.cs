/*
 * Turns prices, badges, pack contents and remaining time into the words shown on the store's
 * pages. Most methods are plain functions of a ware or product. The countdowns also keep state:
 * CountDown enters a label in clocks with its end, and TickClocks rewrites the entered labels and
 * the urgency of the selected ware.
 */
using static Qel.KitElements;

namespace Qel;

// Prices, badges, contents and countdowns in words.
public sealed partial class QelBazaarWindow
{
    const string PayLine = "Pay in game. Arrives in your mail.";
    /// <summary>
    /// In seconds, the unit of the end times that Left compares with NowSec.
    /// </summary>
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    static readonly string[] badgeClasses = ["bz__badge--hot", "bz__badge--limited", "bz__badge--sale", "bz__badge--new", "bz__badge--value"];

    /// <summary>The short countdowns on the page, each with its end.</summary>
    readonly Dictionary<Label, long> clocks = [];

    static string PayTerms => QelShopCheckout.Practice ? QelShopCheckout.PracticeNote
        : "Pay in game with PayPal, card or GCash. Arrives in your mail. Purchases are final.";

    public static string Php(long amount) => "PHP " + N(amount);

    public static string DovozPrice(long amount) => N(amount) + " DOVOZ";

    /// <summary>
    /// A Dovoz price above 0 decides the currency, and the PHP price is then not shown.
    /// </summary>
    static string PriceOf(Ware ware) => ware.dovoz > 0 ? DovozPrice(ware.dovoz) : Php(ware.src.php);

    /// <summary>
    /// An old price equal to the present one is no sale, so neither an old price nor a percentage
    /// is shown for it.
    /// </summary>
    static bool IsOnSale(CatalogProduct product) => product.php < product.oldPhp;

    static string OldPriceOf(CatalogProduct product) => IsOnSale(product) ? Php(product.oldPhp) : "";

    /// <summary>Whole percent off.</summary>
    public static int Pct(CatalogProduct product) =>
        product.oldPhp > 0 && IsOnSale(product) ? (int)MathF.Round(((float)product.oldPhp - product.php) * 100 / product.oldPhp) : 0;

    /// <summary>What a pack holds, in one line that names at most so many things.</summary>
    public static string Inside(CatalogProduct product, int max)
    {
        // Missing contents count as an empty list, and null entries are dropped before anything is
        // counted.
        var contents = product.contents?.OfType<CatalogContent>().ToArray() ?? [];
        // A product whose one content bears its own name would just repeat itself. It gives "x3"
        // for three and nothing for a single one.
        if (contents is [var only] && string.Equals(only.name, product.name, StringComparison.OrdinalIgnoreCase))
            return only.qty > 1 ? $"x{N(only.qty)}" : "";
        var named = string.Join(Dot, contents.Take(max).Select(static content => Counted(content.name, content.qty)));
        // With five contents and a limit of 2, two are named and "+3 more" follows.
        return contents.Length > max ? $"{named}{Dot}+{contents.Length - max} more" : named;
    }

    static string Counted(string? name, int count) => count > 1 ? $"{name} x{N(count)}" : name ?? "";

    static string KindLine(Ware ware) => string.IsNullOrEmpty(ware.src.badge2) ? Kind(ware) : Kind(ware) + Dot + ware.src.badge2;

    static string BlurbOf(Ware ware) => Either(ware.src.blurb, ware.item?.tooltip);

    static string BadgeOf(CatalogProduct product) => Either(product.badge, product.featured ? "FEATURED" : "");

    /// <summary>
    /// Words without a look of their own share the value look.
    /// </summary>
    public static string BadgeClass(string? word) => Capitals(word) switch
    {
        "HOT" => "bz__badge--hot",
        "LIMITED" or "LIMITED SALE" => "bz__badge--limited",
        "SALE" => "bz__badge--sale",
        "NEW" => "bz__badge--new",
        _ => "bz__badge--value",
    };

    static Label Badge(Label label, string? word)
    {
        label.Plain = QelLocalize.T(word ?? "");
        label.Classes.Set("bz__badge--on", !string.IsNullOrEmpty(word));
        // Each look is set or cleared, so a label that is used again does not keep the colour of
        // its former word.
        foreach (var look in badgeClasses) label.Classes.Set(look, look == BadgeClass(word));
        return label;
    }

    /// <summary>The two largest units of the time that an offer has left.</summary>
    public static string Left(long endsAt, bool longForm)
    {
        var rest = endsAt - NowSec();
        // The second in which the offer ends already counts as ended.
        if (rest < 1) return longForm ? "This offer has ended" : "ENDED";
        // Smaller units are cut off, not rounded: 93784 seconds give "1d 2h", 3725 give "1h 2m",
        // and 59 give "0m 59s".
        return (longForm ? "Ends in " : "ENDS IN ") + rest switch
        {
            >= Day => $"{rest / Day}d {rest % Day / Hour}h",
            >= Hour => $"{rest / Hour}h {rest % Hour / Minute}m",
            _ => $"{rest / Minute}m {rest % Minute}s",
        };
    }

    Label CountDown(Label label, long endsAt)
    {
        // Entering the same label again replaces its end. The text is set at once, so the label is
        // not blank until the next tick.
        clocks[label] = endsAt;
        label.Text = Left(endsAt, longForm: false);
        return label;
    }

    void TickClocks()
    {
        // Just the texts change here; adding to the dictionary inside this loop would break the
        // enumeration.
        foreach (var (label, endsAt) in clocks) label.Text = Left(endsAt, longForm: false);
        if (Selected() is { } ware) PaintUrgency(ware.src);
    }
}
