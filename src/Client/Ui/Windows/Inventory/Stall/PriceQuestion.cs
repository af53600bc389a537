namespace Qel;

/// <summary>The question what one piece of a ware shall cost.</summary>
static class PriceQuestion
{
    const int DearestVendorPrice = 100_000_000;

    /// <param name="listed">It is on the counter already, and 0 takes it off.</param>
    /// <param name="vendorEach">What a merchant would pay for one; below 1 for nothing.</param>
    /// <param name="cap">The highest price that may be named.</param>
    public static QelOverlay.AmountSpec For(QelVendState.Listing ware, bool listed, long vendorEach, int cap)
    {
        var count = Math.Max(1, ware.count);
        return new()
        {
            title = listed ? "CHANGE PRICE" : "SET A PRICE",
            message = listed
                ? "Type any price for each one, or step it. 0 takes it off the counter."
                : "Type any price for each one, or step it.",
            yes = listed ? "SET" : "LIST",
            no = "CANCEL",
            icon = ware.icon,
            subject = ware.EnchantedName,
            subjectColour = QelTooltip.QualityColour(ware.quality),
            meta = $"×{QelNum.N(count)}" + (vendorEach >= 1 ? $"   ·   A VENDOR PAYS {QelNum.N(vendorEach)} EACH" : ""),
            min = listed ? 0 : 1,
            max = cap,
            value = Within(ware.price, cap),
            picks = Picks(vendorEach, cap),
            currencyId = ware.currencyId,
            slider = false,
            magnitudeSteps = true,
            note = price => Note(price, count, cap),
            // Who changes their mind leaves the ware as it was.
            cancelled = static () => { },
        };
    }

    static (string, int)[] Picks(long vendorEach, int cap)
    {
        if (vendorEach < 1)
            return [("10K", Within(10_000, cap)), ("100K", Within(100_000, cap)), ("1M", Within(1_000_000, cap)), ("MAX", cap)];
        var each = Math.Min(vendorEach, DearestVendorPrice);
        return [("×1 VENDOR", Within(each, cap)), ("×2", Within(2 * each, cap)), ("×5", Within(5 * each, cap)), ("MAX", cap)];
    }

    static int Within(long price, int cap) => (int)Math.Min(cap, Math.Max(1, price));

    static string Note(int price, int count, int cap)
    {
        if (price < 1) return "Off the counter.";
        var sum = count < 2 ? $"Sells for {QelNum.N(price)} VERIDA." : $"The whole stack sells for {QelNum.N((long)price * count)} VERIDA.";
        return price < cap ? sum : sum + " That is the most this counter allows: your purse and every sale must stay under 2,000,000,000.";
    }
}
