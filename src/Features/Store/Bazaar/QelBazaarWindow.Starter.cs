/*
 * Paints the starter pack page from the state that QelStarterPacks keeps, and turns that service's
 * events into repaints, messages and picker moves. ListenToStarterPacks ties the handlers to the
 * service and StarterOpen asks it for fresh data. PaintStarter then builds the page from the level
 * gifts and one card for each pack that is not a skin pack. StarterWaiting feeds the count in the
 * rail.
 */
using System.Globalization;
using static Qel.KitElements;
using Pack = Qel.QelStarterPacks.Pack;
using Reward = Qel.QelStarterPacks.Reward;

namespace Qel;

// The page of the starter packs with the free level gifts, and what their service has to tell.
public sealed partial class QelBazaarWindow
{
    const string PackButton = "rw-cta rw-sm bzs__go", GoldPackButton = PackButton + " bzs__go--gold";

    const string StarterLede = "Activate a Starter Pass from your bag. Pack items arrive at once, level rewards follow as you level, "
        + "and the ones you already passed pay out right away. One of each per character.";

    static string StarterNote => QelShopCheckout.Practice ? QelShopCheckout.PracticeNote
        : "Pay for a Starter Pass in game with PayPal, card or GCash, or ask staff after a GCash donation: "
        + "the pass arrives in your mail. Purchases are final.";

    /// <summary>
    /// Needs an answer from the service, the service switched on, and at least one pack.
    /// PaintStarter tests Heard again to tell waiting from having nothing to show.
    /// </summary>
    public static bool StarterShown => QelStarterPacks.Heard && QelStarterPacks.Enabled && QelStarterPacks.Packs.Count > 0;

    /// <summary>Gifts and rewards to claim, weapons to choose, and passes to use.</summary>
    public static int StarterWaiting =>
        QelStarterPacks.FreeReady + StarterPacks.Sum(static pack => pack.active ? pack.ready + (pack.pick == 0 ? 1 : 0) : pack.held > 0 ? 1 : 0);

    /// <summary>
    /// Skin packs are left out of the count, as they are left out of the cards.
    /// </summary>
    static int StarterCount => StarterPacks.Count();

    static IEnumerable<Pack> StarterPacks => QelStarterPacks.Packs.Where(static pack => !IsSkinPack(pack));

    /// <summary>
    /// The service's own level wins once it is 0 or more. Otherwise the game's level is used, which
    /// can be -1 for unknown.
    /// </summary>
    static int StarterLevel => QelStarterPacks.Level >= 0 ? QelStarterPacks.Level : Src.Level;

    /// <summary>
    /// Rewards with a level below 1 do not wait for a character level.
    /// </summary>
    static IEnumerable<Reward> AtOnce(Pack pack) => QelStarterPacks.Of(pack.id).Where(static reward => reward.level < 1);

    /// <summary>The highest pack that suits a level and is not open yet.</summary>
    static Pack? Recommended(int level) => StarterPacks.Where(pack => !pack.active && pack.minLevel <= level).MaxBy(static pack => pack.minLevel);

    /// <summary>
    /// The events belong to the service type and not to this window, so each handler added here
    /// must also be removed in AtEnd. One left behind would keep the window alive and be called
    /// after its end.
    /// </summary>
    void ListenToStarterPacks(Wiring wiring)
    {
        QelStarterPacks.Changed += OnStarterChanged;
        QelStarterPacks.PicksArrived += OnStarterPicks;
        QelStarterPacks.Answered += OnStarterAnswered;
        QelStarterPacks.Paid += OnStarterPaid;
        wiring.AtEnd(() =>
        {
            QelStarterPacks.Changed -= OnStarterChanged;
            QelStarterPacks.PicksArrived -= OnStarterPicks;
            QelStarterPacks.Answered -= OnStarterAnswered;
            QelStarterPacks.Paid -= OnStarterPaid;
        });
    }

    void StarterOpen()
    {
        fitsAskedOf = null;
        // With a mock source the page shows what is already there, and nothing is asked of the
        // service.
        if (!HasMockSource) QelStarterPacks.Request();
    }

    /// <summary>
    /// A player who went to another tab keeps that page undisturbed: just the rail and the picker
    /// are painted again. The whole window is repainted when nobody has moved yet, or when the page
    /// in view shows pack data.
    /// </summary>
    void OnStarterChanged()
    {
        if (!tabTouched || tab == SStarter || SkinPassOn)
        {
            PaintSoon();
            return;
        }
        PaintChips();
        PaintWhenFree(PaintPicker);
    }

    void OnStarterPicks(int pack)
    {
        // The skin pass page shows picks itself and is repainted whichever pack they are for.
        // Elsewhere they matter just to the picker that stands open for that same pack.
        if (SkinPassOn) PaintSoon();
        else if (pack == pickPack) PaintWhenFree(PaintPicker);
    }

    void OnStarterAnswered(string verb, bool ok, string reason, string detail)
    {
        // A refusal is put into words whatever the verb was. On success, detail carries the pack's
        // number for "activate", and the flag is cleared before the picker opens, so one
        // activation opens it once.
        if (!ok) Say(QelStarterPacks.Why(reason));
        else if (verb == "pick") ClosePicker();
        else if (verb == "activate" && pickAfterActivate && int.TryParse(detail, CultureInfo.InvariantCulture, out var pack))
        {
            pickAfterActivate = false;
            OpenPicker(pack);
        }
    }

    void OnStarterPaid(List<(int item, int qty, int enchant)> items, List<(int currency, long amount)> amounts, bool mailed)
    {
        // The lists of what was paid are not shown here; the player is told when something went to
        // the mail instead of the bags.
        if (mailed) Say("Some rewards did not fit in your bags. They are in your mail.");
    }

    RailEntry StarterEntry()
    {
        var waiting = StarterWaiting;
        return new("STARTER PACKS", waiting > 0 ? $"{waiting} READY" : $"{StarterCount} PACKS", tab == SStarter, Visit, waiting);

        void Visit()
        {
            GoTo(SStarter);
            QelStarterPacks.Request();
        }
    }

    void PaintStarter()
    {
        // Two different silences: before the service has answered the page says it is opening,
        // afterwards that there is nothing to show yet.
        if (!StarterShown)
        {
            SayEmpty(QelStarterPacks.Heard ? "Starter packs open soon." : "Opening the starter packs...");
            return;
        }
        var level = StarterLevel;
        // Null when no closed pack suits the level, and then no card is marked as best. With
        // minimum levels 1, 30 and 60, a level 45 character gets the pack of 30, or that of 1 once
        // the pack of 30 is active.
        var best = Recommended(level);
        gridHost.Refill(
            Group("bzs__head", Words("STARTER PACKS", "bzs__title"), Words(StarterLede, "bzs__lede")),
            LevelGifts(),
            Group("bzs__cards", StarterPacks.Select(pack => PackCard(pack, pack == best, level))),
            Words(StarterNote, "bzs__note"));
    }

    /// <summary>
    /// The free gifts are kept as the rewards of the pack number FreePack, so they are read, shown
    /// and claimed by the same calls as those of a bought pack. CLAIM gets no action while nothing
    /// is ready.
    /// </summary>
    static Element LevelGifts() => Group("bzs__gifts k-card",
        Group("bzs__glab", Words("LEVEL GIFTS", "bzs__gname"), Words("Free for every character. A gift every 10 levels.", "bzs__gsub")),
        Group("bzs__gstrip", QelStarterPacks.Of(QelStarterPacks.FreePack).Select(GiftCell)),
        Verb("CLAIM", GoldPackButton, QelStarterPacks.FreeReady > 0 ? () => Claim(QelStarterPacks.FreePack) : null));

    static Element GiftCell(Reward gift)
    {
        // Asked once, so that the well and the level label beneath it agree.
        var state = QelStarterPacks.StateOf(gift);
        return Group("bzs__gcell",
            RewardWell(gift, state, "bzs__w"), Words($"LV {gift.level}", "bzs__lv").With("bzs__lv--cur", state == QelStarterPacks.Ready));
    }

    static void Claim(int pack)
    {
        QelUIAudio.Confirm();
        QelStarterPacks.Claim(pack);
    }
}
