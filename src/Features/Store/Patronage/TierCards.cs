/*
 * Fills the host with one card for each tier of PatronOffer.Current. PaintTiers clears the host
 * and builds the cards anew on every call, so a change in held tier, passes or chest lines shows
 * after the next paint. TierCard puts a card together from the band, the benefit tiles, the look
 * switches, the weekly preview and the pass line. Parts with nothing to show are null and are
 * passed to Group as they are.
 */
using static Qel.KitElements;
using static Qel.PatronPieces;
using static Qel.PatronStanding;
using static Qel.QelPatronState;

namespace Qel;

/// <summary>The cards of the tiers.</summary>
/// <param name="lookInto">The player wants to see what the chests of a tier hold.</param>
sealed class TierCards(Element host, LookSwitches looks, Action<int> lookInto)
{
    const float BandTagH = 84;
    const int MostPreviewed = 6;

    /// <summary>The benefits that a card shows, by the keys of the offer.</summary>
    static readonly (string Key, string Label)[] CardTiles =
    [
        ("chest", "WEEKLY CHEST"), ("stall", "STALL SLOTS"), ("hours", "FREE STALL TIME"),
        ("stall2", "SECOND STALL"), ("mail", "MAIL SLOTS"), ("orb", "CARGO ORB"),
    ];

    public void PaintTiers()
    {
        var tiers = PatronOffer.Current.Tiers;
        host.Clear();
        if (tiers.Count == 0) host.Add(Notice("The tier list could not be read from Resources/QelPatronTiers.txt."));
        foreach (var offer in tiers) host.Add(TierCard(offer));
    }

    Element TierCard(PatronOffer.Tier offer)
    {
        var tier = offer.Number;
        var tiles = Group("pt__chips", CardTiles.Select(tile => Tile(tile.Key, tile.Label, tier)));
        var card = Group(tier == Vvip ? "pt__tier pt__tier--vvip" : "pt__tier pt__tier--vip",
            Band(offer), tiles, looks.LookRow(tier == Vvip), Group("pt__grow"), WeeklyPreview(tier), PassLine(offer));
        // The whole card is the tap target and hands its own tier to lookInto.
        return card.With("pt__tier--held", HeldTier == tier).Tapped(() => lookInto(tier));
    }

    static Element Band(PatronOffer.Tier offer)
    {
        var tier = offer.Number;
        var hasPrice = offer.price.Length > 0;
        var period = offer.period.ToUpperInvariant();
        // A tier without a plate picture gets its name in words instead.
        var name = QelPatronTag.Plate(tier) is null
            ? Words(offer.name, "pt__tiern").With("pt__tiern--vvip", tier == Vvip)
            : QelPatronTag.MakePlate(tier, BandTagH).With("pt__bandtag");
        // YOURS goes before BEST VALUE, so a held VVIP card does not carry both. A VIP card that
        // is not held has no mark.
        var mark = HeldTier == tier ? Words("YOURS", "k-pip pt__tierheld") : tier == Vvip ? Words("BEST VALUE", "k-pip pt__tierchip") : null;
        // Without a price the period stands alone, and the words A MONTH are dropped with it.
        var price = Group("pt__tierprice",
            hasPrice ? Words(offer.price, "pt__tierp") : null, Words(hasPrice ? $"A MONTH  ·  {period}" : period, "pt__tierperiod"));
        return Group("pt__band", Group("pt__bandclip", Group("pt__bandart")), name, mark, Group("pt__grow"), price);
    }

    static Element? Tile(string key, string label, int tier)
    {
        // A key that the offer does not list yields no tile, so the card simply has fewer of them.
        if (PatronOffer.Current.Perks.Find(perk => perk.key == key) is not { } perk) return null;
        var value = perk.ValueFor(tier);
        var lacks = value == PatronOffer.Lacks;
        // Only the chest tile can change its label: a value that contains "bigger", in any case,
        // turns it into BIGGER CHEST.
        var name = key == "chest" && value.Contains("bigger", StringComparison.OrdinalIgnoreCase) ? "BIGGER CHEST" : label;
        var words = Group("pt__bentxt", Words(PatronWords.TileValue(value), "pt__benv").With("pt__benv--none", lacks), Words(name, "pt__benn"));
        return Group("pt__ben", PerkIcon("pt__benico", perk), words).With("pt__ben--none", lacks);
    }

    static Element? WeeklyPreview(int tier)
    {
        var lines = Chest(ChestPage.Weekly, tier);
        // With no lines for this tier, the preview is left out together with its heading.
        if (lines.Count == 0) return null;
        var head = Group("pt__prevhead",
            Words($"EVERY WEEK  ·  {InWords.Counted(lines.Count, "ITEM")}", "pt__prevk"), Group("pt__grow"), Words("SEE ALL  ›", "pt__tiersee"));
        // The heading counts all lines but only the first six become cells: with ten lines it says
        // ten above six pictures.
        var cells = lines.Take(MostPreviewed).Select(static line => new ChestReward(line))
            .Select(reward => Group("pt__pw", reward.Well("pt__p", tier == Vvip), Words(reward.Name, "pt__pname")));
        return Group("pt__prev", head, Group("pt__prevrow", cells));
    }

    static Element PassLine(PatronOffer.Tier offer)
    {
        var passes = PassesOf(offer.Number);
        // One pass reads "pass" and three read "passes"; with none the line tells how passes
        // arrive.
        var line = passes < 1 ? "Passes come by mail." : $"{passes} {offer.tag} {(passes == 1 ? "pass" : "passes")} in your bag. Use it below.";
        return Group("pt__tierfoot", Words(line, "pt__tierpass").With("pt__tierpass--good", passes > 0));
    }
}
