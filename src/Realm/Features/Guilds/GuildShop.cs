/*
 * Sells items to the members of a verified guild for the currency that each offer names. The shelf
 * is not stored: it is worked out anew from the data and the guild's exams whenever it is needed.
 * Tell sends it with a revision, and a purchase must bring that revision back, so Sell builds the
 * shelf again and compares before it takes any money.
 */
using System.Globalization;

namespace Realm;

/// <summary>The shop of a verified guild, for its members. Each exam that it passes can add to the shelf.</summary>
[Feature]
public sealed class GuildShop : Feature
{
    const int MostAtOnce = 999;

    /// <param name="Exams">How many the guild must have passed.</param>
    sealed record Offer(int Id, string Name, long Price, Definition Currency, int Exams);

    readonly TrackedRequests purchases;

    public GuildShop(World world) : base(world)
    {
        purchases = new(Ledger, "guildShopAckV1");
        // Reads the offers once and drops them, so that an exception over a bad entry comes while
        // the feature is built and not at a player's first request.
        _ = Offers;
    }

    Guilds Guilds => World.Get<Guilds>();

    Offer[] Offers => [.. Data.Parts("offers").Select(offer => new Offer(
        offer.Link("name", "items"), offer.Name, offer.Long("price"), Ledger.Currency(offer.Text("currency")), offer.Int("exams")))];

    Offer[] OffersTo(Guild guild) => Guilds.IsVerified(guild) ? Array.FindAll(Offers, offer => offer.Exams <= guild.Exams) : [];

    /// <summary>Differs whenever anything on the shelf does, so that nobody pays a price that they were not shown.</summary>
    static int RevisionOf(Offer[] offers)
    {
        var code = new HashCode();
        // HashCode is seeded anew in each process, so a revision means nothing after a restart and
        // must not be saved. The order of the offers counts too.
        foreach (var offer in offers) code.Add((offer.Id, offer.Price, offer.Currency.Id));
        return code.ToHashCode();
    }

    [On]
    void TellOfNewWares(GuildRose rise)
    {
        // An offer is new if its own need or the verification was met just now. Were 3 exams
        // needed to be verified, an offer that asks for 1 would be announced on passing the third:
        // 3 > 2.
        if (!Array.Exists(OffersTo(rise.Guild), offer => Math.Max(offer.Exams, Guilds.ExamsToBeVerified) > rise.Exams)) return;
        foreach (var member in Guilds.Online(rise.Guild)) member.Report("general_event", "GuildShopTierChanged");
    }

    [Request(Guilds.Command, Guilds.Verb, "shopInfo")]
    void Tell(Player player)
    {
        if (Guilds.GuildOf(player) is not { } guild) return;
        // Taken once, so that the revision and the rows describe the same shelf.
        var offers = OffersTo(guild);
        var shelf = new Properties
        {
            ["unlocked"] = Flag(Guilds.IsVerified(guild)), ["unlockTier"] = Guilds.ExamsToBeVerified, ["tier"] = guild.Exams, ["mtid"] = 0L,
            ["offerRev"] = RevisionOf(offers), ["numItems"] = offers.Length,
        };
        foreach (var (row, offer) in offers.Index())
        {
            shelf[$"item{row}ID"] = offer.Id;
            shelf[$"item{row}Cost"] = offer.Price;
            shelf[$"item{row}Currency"] = offer.Currency.Id;
        }
        player.Tell("guildShopV1", shelf);
    }

    /// <summary>"uuid|item|count|revision".</summary>
    [Request(Guilds.Command, Guilds.Verb, "shopBuy")]
    void Sell(Player player, Properties request) => purchases.Answer(player, request, fields => Sell(player, fields));

    Properties Sell(Player player, string[] fields)
    {
        if (Guilds.GuildOf(player) is not { } guild || !Guilds.IsVerified(guild)) return TrackedRequests.Reject("GuildShopLocked");
        var offers = OffersTo(guild);
        // The item is sought only among what this guild may buy, so one still locked is refused
        // like one that does not exist.
        if (fields is not [var item, var countText, var revision] || revision != $"{RevisionOf(offers)}"
            || Array.Find(offers, offer => $"{offer.Id}" == item) is not { } offer
            || !int.TryParse(countText, CultureInfo.InvariantCulture, out var count) || count is < 1 or > MostAtOnce)
            return TrackedRequests.Reject("GuildShopOfferInvalid");

        // Payment and goods go into one deal, closed as a whole. Spent is raised only after that.
        var deal = Ledger.Deal().Take(player, offer.Currency.Name, offer.Price * count).Give(player, offer.Name, count);
        if (!deal.Close()) return TrackedRequests.Reject(deal.Hindrance == Hindrance.NoRoom ? "insufficient_space" : "insufficient_funds");
        World.Raise(new Spent(player, offer.Currency.Name, offer.Price * count));
        return new() { ["outcome"] = "PURCHASED", ["rejectKey"] = "" };
    }
}
