/*
 * Leads the player through buying levels or opening the paid track, from the offer to the request
 * that is sent. Levels go through OfferBuyLevels, which asks for an amount, and ConfirmLevels,
 * which asks for consent; the paid track goes from OfferEmpower to a held pass or to a price in
 * Dovoz, and both ways send through AskEmpower. Nothing here takes Dovoz or unlocks anything: the
 * requests carry the price that was shown, and the outcome is the server's.
 */
using static Qel.QelOverlay;

namespace Qel;

// What can be bought: levels, and the paid track by a pass or by Dovoz. The server checks each price before it takes anything.
public static partial class QelBattlePass
{
    public static string PassName => ItemName(Mine.EmpowerItem) is { Length: > 0 } name ? name : "Empowered Battle Pass";

    /// <summary>The first of what the paid track gives at once.</summary>
    public static string EmpGiftName => Mine.Gifts.Where(static gift => gift.IsEmpowered).Select(static gift =>
        gift.Label.Length > 0 ? gift.Label
        : ItemName(ItemOf(gift)) is { Length: > 0 } name ? name
        : gift.Currency > 0 ? CurrencyName(gift.Currency) : "").FirstOrDefault(static name => name.Length > 0, "");

    /// <summary>
    /// The first case that fits wins, so a held pass is named before the gift, and the gift before
    /// the price. The gift's name is escaped because the line is read as rich text.
    /// </summary>
    public static string EmpowerLine =>
        Empowered ? "UNLOCKED"
        : !IsOpen ? "LOCKED"
        : Held > 0 ? "USE YOUR PASS"
        : EmpGiftName is { Length: > 0 } gift ? $"OPEN NOW: {RichText.Escape(gift.ToUpperInvariant())}"
        : EmpowerPrice > 0 ? "TAP TO UNLOCK" : "LOCKED";

    public static void OfferBuyLevels() => OfferBuyLevels(1);

    static void OfferBuyLevels(int preset)
    {
        if (!CanBuyLevels)
        {
            Say(IsOpen ? "Levels are not for sale right now." : "Levels can only be bought while the season runs.");
            return;
        }
        // Price and limit are read once, so the amount window, the confirmation and the request
        // agree even if the standing changes while a window is open.
        var price = LevelPrice;
        var most = Mine.BuyMax;
        // Only picks below the limit are offered beside the top: with a limit of 7 they are +1, +5
        // and 7; with 5 they are +1 and 5.
        AskAmount(new()
        {
            title = "BUY LEVELS", subject = QelLocalize.T(Subject), max = most, value = preset, yes = "NEXT", no = "CANCEL",
            message = $"Each level costs {QelNum.N(price)} Dovoz. Points already earned inside a level are kept.",
            picks = [.. new[] { 1, 5, 10 }.Where(levels => levels < most).Select(static levels => ($"+{levels}", levels)), ("TO THE TOP", most)],
            note = levels => $"Costs {QelNum.N(price * levels)} Dovoz  ·  you have {QelNum.N(Dovoz)}",
        }, levels =>
        {
            if (levels > 0) ConfirmLevels(levels, price * levels);
        });
    }

    static void ConfirmLevels(int levels, long cost)
    {
        // Asked before the confirmation, so a purchase that cannot be paid sends nothing.
        if (Dovoz < cost)
        {
            Say($"You need {QelNum.N(cost)} Dovoz for {levels} level{(levels == 1 ? "" : "s")}.");
            return;
        }
        var mine = Mine;
        // The level shown is capped at the last one: from 48 of 50, an order of 5 reads 48 → 50.
        var question = new ConfirmSpec
        {
            title = levels == 1 ? "BUY 1 LEVEL?" : $"BUY {levels} LEVELS?", subject = QelLocalize.T(Subject), yes = "BUY", no = "CANCEL",
            meta = $"LEVEL {Level}  →  {Math.Min(Levels, Level + levels)}", message = "The Dovoz is taken once the server has checked the price.",
        };
        Confirm(Priced(question, cost), yes =>
        {
            // Nothing is sent if Mine has become another standing while the question was open.
            // Begin comes last because it marks an order as under way, which a "no" must not do.
            if (!yes || mine != Mine || !mine.Buying.Begin(levels)) return;
            // Remembered so that OfferAgain can offer the same number at a new price.
            mine.Ordered = levels;
            // Number and total cost, not the price of one: 5 levels at 20 are sent as "5|100".
            Send("buylevels", $"{levels}|{cost}");
        });
    }

    /// <summary>An order that an outdated price has stopped is offered once more, at the new one.</summary>
    static void OfferAgain()
    {
        if (!Mine.IsPriceOutdated || Mine.Ordered < 1) return;
        // Taken out before the fields are cleared. Clearing them first means one outdated price
        // leads to one new offer, even when levels are no longer for sale.
        var levels = Mine.Ordered;
        Mine.Ordered = 0;
        Mine.IsPriceOutdated = false;
        if (CanBuyLevels) OfferBuyLevels(levels);
    }

    public static void OfferEmpower()
    {
        // A held pass goes before Dovoz, and without a price only the pass is pointed to.
        if (Empowered) return;
        if (!IsOpen) Say(InClaimWindow ? Over : "No season is running.");
        else if (Held >= 1) OfferPass();
        else if (EmpowerPrice < 1) Say($"These rewards open with {InWords.One(PassName)}.");
        else OfferUnlock(EmpowerPrice);
    }

    static void OfferPass()
    {
        var pass = PassName.ToUpperInvariant();
        var gift = EmpGiftName is { Length: > 0 } name ? $" {name} is yours at once." : "";
        // Empty data stands for using the pass; a purchase sends "dovoz|" and the price instead.
        AskEmpower("", new()
        {
            title = $"USE YOUR {pass}?", subject = QelLocalize.T(pass), meta = Title, yes = "USE PASS", no = "CANCEL",
            message = $"Opens the paid rewards for this season, every level you reach included. The pass is used up.{gift}",
        });
    }

    static void OfferUnlock(long price)
    {
        var isShort = Dovoz < price;
        var cost = QelNum.N(price);
        var question = Priced(new()
        {
            title = $"UNLOCK FOR {cost} DOVOZ?", subject = QelLocalize.T("EMPOWERED TRACK"), meta = Title, yes = isShort ? "OK" : "UNLOCK", no = "CANCEL",
            message = isShort ? $"You need {cost} Dovoz." : "Opens the Empowered rewards for this season, every level you reach included.",
        }, price);
        // Without enough Dovoz the question still shows the cost, but it has no answer handler, so
        // "OK" sends nothing.
        if (isShort) Confirm(question, null);
        else AskEmpower($"dovoz|{price}", question);
    }

    static void AskEmpower(string data, ConfirmSpec question)
    {
        var mine = Mine;
        Confirm(question, yes =>
        {
            if (yes && mine == Mine) Send("empower", data);
        });
    }

    static string Subject => Title.Length > 0 ? Title : "SEASON";

    /// <summary>
    /// What is left can be negative, and is then marked as a warning: 80 Dovoz against a cost of
    /// 100 shows −20.
    /// </summary>
    static ConfirmSpec Priced(ConfirmSpec question, long cost) => question
        .Money("COST", DovozId, cost, "DOVOZ", strong: true)
        .Money("LEFT AFTER", DovozId, Dovoz - cost, "DOVOZ", warn: Dovoz < cost);
}
