/*
 * Lays out the featured page: the hero, the side column and the tiles. PaintHome passes one list,
 * unplaced, through them in that order, and each takes out the wares it shows, so changing the
 * order of calls changes which ware lands where. Side cards and tiles go through Selectable, which
 * makes them known to the selection; the hero only has its button.
 */
using static Qel.KitElements;

namespace Qel;

// The featured page: one offer in a large picture, two beside it, and six below.
public sealed partial class QelBazaarWindow
{
    public const int EventPassSku = 508720;
    const int HeroWells = 6, SideCards = 2, Tiles = 6;
    const string HeroButton = "rw-cta bzh__go bzs__go--gold";

    void PaintHome()
    {
        // Each block takes what it shows out of this list.
        var unplaced = featured.ToList();
        // StarterLevel can be below 1, and the recommendation and the kicker need a real level.
        var level = Math.Max(1, StarterLevel);
        // A recommended pack takes nothing from the list, while WareCopy takes its first ware.
        // This has to run before SideColumn.
        var copy = StarterShown && Recommended(level) is { } pack ? PackCopy(pack, level) : WareCopy(unplaced);
        var art = Group("bzh__art");
        QelWindowGround.Paint(art, HeroPainting, image: 1);
        gridHost.Add(Group("bzh__top", Group("bzh__hero", art, Group("bzh__fade"), copy), SideColumn(unplaced)));
        gridHost.Add(Group("bzh__caprow k-caprow",
            Group("k-dia"), Words("PICKED FOR YOU", "bzh__cap k-cap"), Words("New, hot and handy for your level", "bzh__capsub"), Group("k-line")));
        // Shows what is left over. Of ten featured wares, with neither starter packs nor event
        // pass, the hero takes one, the side two and the tiles six, and the last is not shown.
        gridHost.Add(Group("bzh__tiles", unplaced.Take(Tiles).Select(Tile)));
    }

    Element PackCopy(QelStarterPacks.Pack pack, int level)
    {
        var labels = new HashSet<string>();
        // Keeps one reward per label, and those without a label regardless. The query fills the
        // set as it runs, so it can be enumerated only once: a second pass would find the labels
        // taken. At most five are kept, as the enchant well takes the first of the six places.
        var rewards = AtOnce(pack).Where(reward => reward.label.Length == 0 || labels.Add(reward.label)).Take(HeroWells - 1);
        return Group("bzh__copy",
            Words($"RECOMMENDED FOR YOU{Dot}LV {level}", "bzh__kick"),
            Words(Capitals(pack.name), "bzh__title"),
            Words(PackBlurb(pack), "bzh__blurb"),
            Group("bzh__icons",
            [
                Group("k-well k-cell--5 bzs__w bzh__w", Words($"+{pack.enchant}", "bzs__big")),
                .. rewards.Select(static reward => RewardWell(reward, PlainReward, "bzs__w bzh__w")),
            ]),
            Group("bzh__bar",
                Verb($"VIEW{Dot}{PassPrice(pack)}", HeroButton, Ticking(() => GoTo(SStarter))),
                Words($"STARTER PACKS{Dot}ALWAYS AVAILABLE", "bzh__note")));
    }

    Element? WareCopy(List<Ware> unplaced)
    {
        // An empty list gives no copy, and the hero then shows only its painting.
        if (unplaced is not [var ware, ..]) return null;
        unplaced.Remove(ware);
        return Group("bzh__copy",
            Words(Either(ware.src.badge, "FEATURED"), "bzh__kick"),
            Words(Capitals(ware.src.name), "bzh__title bzh__title--ware"),
            Words(Either(ware.src.blurb, PayLine), "bzh__blurb"),
            Group("bzh__icons", Well(ware, "bzh__wellbig")),
            Group("bzh__bar", Verb($"BUY{Dot}{PriceOf(ware)}", HeroButton, () => AskBuy(ware))));
    }

    Element SideColumn(List<Ware> unplaced)
    {
        var column = Group("bzh__side");
        // Looked for among all wares, so it has its place even if it is not featured; Remove then
        // simply finds nothing.
        if (wares.Find(static ware => ware.src.sku == EventPassSku) is { } eventPass)
        {
            column.Add(SideCard(eventPass, "EVENT PASS", "Wings at once and 30 levels of rewards."));
            unplaced.Remove(eventPass);
        }
        if (StarterShown && PassWare(CraftPassI) is { } forgePass)
            column.Add(SideCard(forgePass, "THE FORGE", "Craft a weapon or armour piece at once. No materials, no Verida."));
        // Fills up to two cards. With both passes there it does not run, with one it adds one
        // ware, and it stops early when the list is empty.
        while (column.Children.Count < SideCards && unplaced is [var ware, ..])
        {
            column.Add(SideCard(ware, Either(ware.src.badge, "FEATURED"), Inside(ware.src, 2)));
            unplaced.Remove(ware);
        }
        return column;
    }

    Element SideCard(Ware ware, string kicker, string line)
    {
        // This button's click goes on to the card, so that the sheet stands behind the checkout.
        var buy = new Button("BUY", () => AskBuy(ware)).With("rw-cta bzh__sidego");
        return Selectable(ware, Group("bzh__sidecard k-card",
            Well(ware, "bzh__sidewell"),
            Group("bzh__sidetext",
                Words(Capitals(kicker), "bzh__kick"),
                Words(Capitals(ware.src.name), "bzh__sidename"),
                WordsIfAny(line, "bzh__sideline"),
                Group("bzh__sidebar", Words(PriceOf(ware), "bzh__price"), Spacer(), buy))));
    }

    /// <summary>
    /// Selectable records wares as they are made, so tiles follow the side cards in shown.
    /// </summary>
    Element Tile(Ware ware) => Selectable(ware, Group("bzh__tile k-card",
        Badge(Words("", "bz__badge bz__badge--card bzh__badge"), ware.src.badge),
        Well(ware, "bzh__tilewell"),
        Words(Capitals(ware.src.name), "bzh__tilename"),
        Words(PriceOf(ware), "bzh__price"),
        Verb("BUY", "rw-cta bzh__tilego", () => AskBuy(ware))));
}
