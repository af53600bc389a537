/*
 * Builds the featured page from the shelves: a large offer, a side column and a row of tiles. The
 * offer is a recommended starter pack if there is one, otherwise the first featured ware. Paint
 * passes one working list, unplaced, through the blocks in that order; each removes the featured
 * wares it shows, so the next block takes from what is left. The list is a copy, so the shelves'
 * own Featured stays whole.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareTexts;
using static Qel.WareWells;
using Pack = Qel.QelStarterPacks.Pack;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The featured page: one offer in a large picture, two beside it, and six below.</summary>
sealed class FeaturedPage(WareShelves shelves, WareCards cards, Action<StoreWare> buy, Action visitStarterPacks)
{
    const int HeroWells = 6, SideCards = 2, Tiles = 6;
    const string HeroButton = "rw-cta bzh__go bzs__go--gold";

    public void Paint(Element host)
    {
        // Each block takes what it shows out of this list.
        var unplaced = shelves.Featured.ToList();
        // A level below 1 counts as 1, both for choosing the pack and in the heading.
        var level = Math.Max(1, StarterLevel);
        // WareCopy runs only when no pack is shown, and only then does the hero use up a ware. It
        // has to come before SideColumn, which would otherwise take the first ware.
        var copy = StarterShown && Recommended(level) is { } pack ? PackCopy(pack, level) : WareCopy(unplaced);
        var art = Group("bzh__art");
        QelWindowGround.Paint(art, QelBazaarWindow.HeroPainting, image: 1);
        host.Add(Group("bzh__top", Group("bzh__hero", art, Group("bzh__fade"), copy), SideColumn(unplaced)));
        host.Add(Group("bzh__caprow k-caprow",
            Group("k-dia"),
            Words("PICKED FOR YOU", "bzh__cap k-cap"),
            Words("New, hot and handy for your level", "bzh__capsub"),
            Group("k-line")));
        // Runs last and takes what remains. With nine featured wares, no pack and no passes, the
        // hero uses one, the side column two and the tiles six.
        host.Add(Group("bzh__tiles", unplaced.Take(Tiles).Select(Tile)));
    }

    Element PackCopy(Pack pack, int level)
    {
        var labels = new HashSet<string>();
        // Keeps the first reward of each label and all those without one: "Sun", "Sun", "" gives
        // the first and the third. Five at most, as the enchant well fills the sixth place. The
        // query is lazy and fills labels as it runs, so it must be enumerated only once; a second
        // pass would drop the labelled rewards.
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
                Verb($"VIEW{Dot}{shelves.PassPrice(pack)}", HeroButton, Ticking(visitStarterPacks)),
                Words($"STARTER PACKS{Dot}ALWAYS AVAILABLE", "bzh__note")));
    }

    /// <summary>
    /// The words are tied to the pack's id and repeat its contents by hand, so they must be changed
    /// along with the pack. An unlisted id gets the general line.
    /// </summary>
    static string PackBlurb(Pack pack) => pack.id switch
    {
        1 => "A +13 weapon you choose and 1,000 Dovoz now, then rewards from Lv 10 to 50.",
        2 => "A +13 weapon you choose, the full Forbidden Sun set and a GM Pet now. Every level reward you already passed pays out at once.",
        3 => "A +15 weapon or Sun gear you choose, the Sun sets, a GM Pet and a Supreme PETA now, then rewards to Lv 110.",
        _ => "Pack items arrive at once, level rewards follow as you level.",
    };

    Element? WareCopy(List<StoreWare> unplaced)
    {
        // An empty list gives null, and the hero is left with its picture and no copy.
        if (unplaced is not [var ware, ..]) return null;
        unplaced.Remove(ware);
        return Group("bzh__copy",
            Words(Either(ware.src.badge, "FEATURED"), "bzh__kick"),
            Words(Capitals(ware.src.name), "bzh__title bzh__title--ware"),
            Words(Either(ware.src.blurb, PayLine), "bzh__blurb"),
            Group("bzh__icons", Well(ware, "bzh__wellbig")),
            Group("bzh__bar", Verb($"BUY{Dot}{PriceOf(ware)}", HeroButton, () => buy(ware))));
    }

    Element SideColumn(List<StoreWare> unplaced)
    {
        var column = Group("bzh__side");
        // The event pass comes first whenever it is on sale. It is removed from the list in case
        // it is featured too; if it is not there, Remove does nothing.
        if (shelves.Selling(QelBazaarWindow.EventPassSku) is { } eventPass)
        {
            column.Add(SideCard(eventPass, "EVENT PASS", "Wings at once and 30 levels of rewards."));
            unplaced.Remove(eventPass);
        }
        if (StarterShown && shelves.PassWare(QelBazaarWindow.CraftPassI) is { } forgePass)
            column.Add(SideCard(forgePass, "THE FORGE", "Craft a weapon or armour piece at once. No materials, no Verida."));
        // Featured wares fill only the places the passes left: none with both passes, one with a
        // single pass, two without. The loop also ends when the list runs out, so the column may
        // stay short.
        while (column.Children.Count < SideCards && unplaced is [var ware, ..])
        {
            column.Add(SideCard(ware, Either(ware.src.badge, "FEATURED"), Inside(ware.src, 2)));
            unplaced.Remove(ware);
        }
        return column;
    }

    /// <summary>
    /// Kicker and line come from the caller, because the passes have fixed words while a featured
    /// ware uses its badge and its contents. An empty line is possible, hence WordsIfAny.
    /// </summary>
    Element SideCard(StoreWare ware, string kicker, string line)
    {
        // This button's click goes on to the card, so that the sheet stands behind the checkout.
        var button = new Button("BUY", () => buy(ware)).With("rw-cta bzh__sidego");
        return cards.Selectable(ware, Group("bzh__sidecard k-card",
            Well(ware, "bzh__sidewell"),
            Group("bzh__sidetext",
                Words(Capitals(kicker), "bzh__kick"),
                Words(Capitals(ware.src.name), "bzh__sidename"),
                WordsIfAny(line, "bzh__sideline"),
                Group("bzh__sidebar", Words(PriceOf(ware), "bzh__price"), Spacer(), button))));
    }

    /// <summary>
    /// Unlike the blocks above, a tile does not take its ware out of unplaced: Paint is still
    /// enumerating that list while the tiles are made, and a removal would disturb it.
    /// </summary>
    Element Tile(StoreWare ware) => cards.Selectable(ware, Group("bzh__tile k-card",
        Badge(Words("", "bz__badge bz__badge--card bzh__badge"), ware.src.badge),
        Well(ware, "bzh__tilewell"),
        Words(Capitals(ware.src.name), "bzh__tilename"),
        Words(PriceOf(ware), "bzh__price"),
        Verb("BUY", "rw-cta bzh__tilego", () => buy(ware))));
}
