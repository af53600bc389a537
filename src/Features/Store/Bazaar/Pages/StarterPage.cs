/*
 * Paints the free level gifts and a card for each starter pack, or tells the caller why it cannot.
 * Level and recommendation are worked out once per paint and handed to PackCard, which makes the
 * cards. The states of the gifts come from QelStarterPacks at each paint, so a claim shows only
 * after another one.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareWells;
using Reward = Qel.QelStarterPacks.Reward;

namespace Qel;

/// <summary>The page of the starter packs, with the free level gifts above them.</summary>
sealed class StarterPage(PackCard card)
{
    const string StarterLede = "Activate a Starter Pass from your bag. Pack items arrive at once, level rewards follow as you level, "
        + "and the ones you already passed pay out right away. One of each per character.";

    static string StarterNote => QelShopCheckout.Practice ? QelShopCheckout.PracticeNote
        : "Pay for a Starter Pass in game with PayPal, card or GCash, or ask staff after a GCash donation: "
        + "the pass arrives in your mail. Purchases are final.";

    /// <summary>Returns why there is nothing on it, if so.</summary>
    public string? PaintStarter(Element host)
    {
        // The host is left as it was in this case; the returned text tells a list that is still on
        // its way from one that was heard but is not shown.
        if (!StarterShown) return QelStarterPacks.Heard ? "Starter packs open soon." : "Opening the starter packs...";
        var level = StarterLevel;
        var best = Recommended(level);
        host.Refill(
            Group("bzs__head", Words("STARTER PACKS", "bzs__title"), Words(StarterLede, "bzs__lede")),
            LevelGifts(),
            Group("bzs__cards", StarterPacks.Select(pack => card.Make(pack, pack == best, level))),
            Words(StarterNote, "bzs__note"));
        return null;
    }

    /// <summary>
    /// One CLAIM serves the whole strip. With no gift ready it gets no action.
    /// </summary>
    static Element LevelGifts() => Group("bzs__gifts k-card",
        Group("bzs__glab", Words("LEVEL GIFTS", "bzs__gname"), Words("Free for every character. A gift every 10 levels.", "bzs__gsub")),
        Group("bzs__gstrip", QelStarterPacks.Of(QelStarterPacks.FreePack).Select(GiftCell)),
        Verb("CLAIM", PackCard.GoldButton, QelStarterPacks.FreeReady > 0 ? () => PackCard.Claim(QelStarterPacks.FreePack) : null));

    static Element GiftCell(Reward gift)
    {
        // Read once, so that the well and the highlighted level cannot disagree.
        var state = QelStarterPacks.StateOf(gift);
        return Group("bzs__gcell",
            RewardWell(gift, state, "bzs__w"), Words($"LV {gift.level}", "bzs__lv").With("bzs__lv--cur", state == QelStarterPacks.Ready));
    }
}
