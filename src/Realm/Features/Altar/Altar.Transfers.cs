/*
 * Weighs a transfer of levels, for a quote as well as for a rite. WeighTransfer writes tiers,
 * counts and fee into the quote before it objects, so that a refused quote still shows them.
 * Objections are Denials, which the altar's shared code turns into messages. If none applies, the
 * Rite it returns takes the donors and raises the receiver within one deal.
 */
using System.Globalization;

namespace Realm;

// Donors dissolve, and the receiver takes their level. Nothing is rolled.
public sealed partial class Altar
{
    const int MostDonors = 3;

    Rite WeighTransfer(Player player, Properties request, Properties quote)
    {
        quote["qelMode"] = "transfer";
        var receiver = Piece(player, request, "itemOid");
        var gear = Ledger.DefinitionOf(receiver);
        // Items without a tier count as -1; they and tier 0 cannot receive.
        var tier = TierOf(receiver);
        quote["qelReceiverTier"] = tier;
        if (tier < 1) throw new Denial($"{gear.Name} cannot receive a transfer.");

        var donors = DonorsOf(player, request.Need<string>("donorOids"), receiver);
        var donorTier = TierOf(donors[0]);
        // The weakest donor sets the level: +15 and +12 give +12.
        var level = donors.Min(donor => donor.Level);
        // The donors' tier picks the row and the receiver's tier the place in it. 0 means that the
        // transfer is not allowed, which also covers donors without a tier.
        var needed = donorTier < 0 ? 0 : Data.Part("donors needed").Ints($"{donorTier}")[tier];
        var currency = request.Need<int>("currency");
        var verida = (long)Data.Ints("transfer fees")[tier];
        var (fee, currencyName) = PriceIn(currency, verida);
        quote.AddRow("qel", new()
        {
            ["DonorTier"] = donorTier, ["DonorsNeeded"] = needed, ["DonorCount"] = donors.Length, ["SameTier"] = donorTier == tier,
            ["Level"] = level, ["Fee"] = fee, ["FeeVerida"] = verida, ["FeeDovoz"] = InDovoz(verida), ["Currency"] = currency,
        });
        quote["creationCost"] = fee;
        quote["creationCurrency"] = currency;

        // The first objection that applies is the one told. Donors of the receiver's own tier need
        // only exceed its level: for a receiver at +5, +6 will do, but +5 gains nothing.
        var objection = needed == 0 ? "An upgrade cannot move down the ladder."
            : donors.Any(donor => TierOf(donor) != donorTier) ? "All donors must be of one tier."
            : donors.Any(donor => ClassOf(donor) != ClassOf(receiver)) ? "Donors must be of the receiver's kind."
            : donorTier < tier && level < TopLevel ? $"Donors of a lower tier must be +{TopLevel}."
            : level <= receiver.Level ? "The receiver would gain nothing."
            : needed > MostDonors ? $"That would take {needed} donors, and the altar holds {MostDonors}."
            : donors.Length > needed ? $"That takes only {needed} of them."
            : null;
        if (objection is not null) throw new Denial(objection);

        // Too few are still quoted, so that the player learns how many it takes.
        return new(fee, currencyName, deal =>
        {
            // Thrown while the deal is still open, so the rite fails without taking anything.
            if (donors.Length < needed) throw new Denial(needed == 1 ? "That takes a donor." : $"That takes {needed} donors.");
            foreach (var donor in donors) deal.Take(player, donor.Id, lyingIn: donor.Spot.Area);
            deal.Change(player, receiver.Id, old => old with { Level = level });
            return new() { ["qelMode"] = "transfer", ["qelResult"] = "success", ["qelLevel"] = level, ["qelItemName"] = gear.Name };
        });
    }

    static Item[] DonorsOf(Player player, string list, Item receiver)
    {
        Item? Read(string id) => long.TryParse(id, CultureInfo.InvariantCulture, out var number) ? Owned(player, number) : null;

        // Splitting an empty list still gives one empty entry, which fails to parse and is
        // refused. So the result has at least one donor, as the caller's donors[0] and Min
        // require.
        Item[] donors = [.. list.Split(',').Select(id => Read(id) ?? throw new Denial("A donor is not in your bag or on you any more."))];
        // Counts distinct items with the receiver added: two donors must make three. A donor named
        // twice, or the receiver among the donors, makes fewer and is refused.
        return donors.Append(receiver).DistinctBy(item => item.Id).Count() > donors.Length ? donors : throw new Denial("An item can give only once.");
    }

    int TierOf(Item item) => Ledger.DefinitionOf(item).Int("tier", -1);

    /// <summary>
    /// Shields are told apart first, by their kind. Weapons form one class whatever their slot, and
    /// the rest are classed by slot.
    /// </summary>
    string ClassOf(Item item) => Ledger.DefinitionOf(item) switch
    {
        var gear when gear.Text("kind") == "Shield" => "Shield",
        var gear => gear.Text("type") == "Weapon" ? "Weapon" : gear.Text("slot"),
    };
}
