/*
 * Lets a companion trade by sending the requests that a player's client sends. Its handlers answer
 * the messages of a trade as they reach it, and read the table from sides. They change an offer
 * only through SendOffer, so that it passes the same checks in Offer and Consider as anyone's.
 */
namespace Realm;

// A companion offers the wares of the feature's file, and accepts when its partner has.
public sealed partial class Trade
{
    [Manner(Invited)]
    static void Answer(Companion companion, Properties question)
    {
        var host = question["requesterOid"];
        // The refusal is a cancelled offer: with no trade open between the two, Cancel takes the
        // invitation away and informs the host.
        if (companion.Answers == Answers.Yes) companion.Ask("sv.TRADE_START_REQ_RESPONSE", new() { ["requesterOid"] = host });
        else companion.Ask(OfferRequest, new() { ["partnerOid"] = host, ["cancelled"] = true });
    }

    [Manner(Started)]
    void LayOutWares(Companion companion)
    {
        if (!sides.TryGetValue(companion, out var side)) return;
        var currency = Ledger.Currency(Data.Text("currency"));
        var amount = Data.Int("amount");
        // Fills the purse up to the amount, since MoneyOf rejects an offer of more than is there:
        // for 100 with 30 in hand it gives 70, with 150 nothing.
        Ledger.Deal().Give(companion, currency.Name, Math.Max(0, amount - Ledger.Count(companion, currency.Name))).Close();
        Item?[] wares = [.. Data.Parts("wares").Select(ware => World.Get<Companions>().Procure(companion, ware))];
        SendOffer(companion, side, wares, [(currency, amount)]);
    }

    /// <summary>To the very news of the partner's lock, so that it comes a companion's pause after it.</summary>
    [Manner(Updated)]
    void FollowSuit(Companion companion, Properties news)
    {
        // The partner's lock, as the companion sees it. The sides are checked as well, so that it
        // does not accept twice.
        if (!news.Find<bool>("accepted2")) return;
        if (companion.Answers == Answers.Yes && sides.GetValueOrDefault(companion) is { HasAccepted: false, Other.HasAccepted: true } side)
            SendOffer(companion, side, side.Items, side.Money, accepts: true);
    }

    /// <summary>
    /// Drops the last item and closes up empty slots. If that changes the offer, Lay clears both
    /// acceptances.
    /// </summary>
    [Practice("as change")]
    void TakeOneBack(Companion companion)
    {
        var side = TableOf(companion);
        SendOffer(companion, side, [.. side.Items.OfType<Item>().SkipLast(1)], side.Money);
    }

    /// <summary>
    /// Repeats the offer as it lies, so that Lay finds no change and leaves the partner's
    /// acceptance standing.
    /// </summary>
    [Practice("as lock")]
    void LockFirst(Companion companion)
    {
        var side = TableOf(companion);
        SendOffer(companion, side, side.Items, side.Money, accepts: true);
    }

    Side TableOf(Companion companion) => sides.GetValueOrDefault(companion) ?? throw new Refusal($"{companion.Name} is not trading.");

    [On]
    void Withdraw(TakesBack notice)
    {
        if (notice.Question == "trade") Quit(notice.Player);
    }

    /// <summary>
    /// Names no partnerRevision, so KnowsTheOffer accepts it at any revision. An empty slot goes as
    /// null, which ItemsOf reads as id 0.
    /// </summary>
    static void SendOffer(Companion companion, Side side, Item?[] items, (Definition, int)[] money, bool accepts = false) =>
        companion.Ask(OfferRequest, new()
        {
            ["partnerOid"] = new Oid(side.Other.Player.Id),
            ["offerItems"] = items.Select(object? (item) => item is null ? null : new Oid(item.Id)).ToList(),
            ["offerCurrencies"] = Amounts(money),
            ["accepted"] = accepts,
            ["cancelled"] = false,
        });
}
