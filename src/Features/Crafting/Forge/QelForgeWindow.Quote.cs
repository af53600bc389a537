using Selvane;

namespace Qel;

// The price of what is chosen, and what it risks.
public sealed partial class QelForgeWindow
{
    /// <summary>Seconds until a quote or a reset detail counts as lost.</summary>
    const float QuoteWait = 6;

    /// <summary>For the channels of upgrades and of gems.</summary>
    readonly OpenQuestions<Choice>[] quotesAsked = [new(), new()];
    QuoteData? quote;
    bool quotePending, quoteTimedOut;
    double quoteAskedAt;

    bool QuoteMatches => quote?.choice == Chosen;
    /// <summary>The quote, if it is for exactly what is chosen.</summary>
    QuoteData? Quoted => QuoteMatches ? quote : null;
    /// <summary>The same, if it has the altar's word.</summary>
    QuoteData? Altar => Quoted is { hasQel: true } spoken ? spoken : null;
    QuoteData? Accepted => Altar is { qelOk: true } accepted ? accepted : null;
    QuoteData? Live => IsClosed ? null : Altar;

    bool Refused => Altar is { qelOk: false };
    /// <summary>The altar does not take this item for now; the page shows its own estimate.</summary>
    bool IsClosed => Altar is { qelOk: false, qelError: ClosedWords };
    string Refusal => (Altar?.qelError).Or("The altar refuses this rite.");

    long Cost => Altar?.qelFee ?? Quoted?.cost ?? 0;
    int CostCurrency => tab == TabTransfer ? trCurrency : Quoted?.costCurrency ?? VeridaId;
    long Purse => Src.Purse(CostCurrency);
    bool Poor => QuoteMatches && Purse < Cost;
    string Shortfall => $"Short by {Money(Cost - Purse, CostCurrency)}";
    int DonorsMissing => tab == TabTransfer && Altar is { } altar ? Math.Max(0, altar.qelDonorsNeeded - donorOids.Count) : 0;

    void RequestQuote()
    {
        if (Cur is not { } item) return;
        quote = null;
        quotePending = IsReady;
        quoteTimedOut = false;
        quoteAskedAt = Now;
        if (!quotePending) return;
        quotesAsked[Chan(ritualKind)].Asked(Chosen);
        if (tab == TabTransfer) Src.TransferQuote(item, Donors, trCurrency);
        else if (tab == TabSocket) Src.SocketQuote(item, GemInBag);
        else Src.EnchantQuote(item, Stone, Aid, Aid2);
    }

    void TakeQuote(int channel, ReplyReader reply)
    {
        if (!quotesAsked[channel].TakeReply() || channel != Chan(ritualKind)) return;
        var choice = quotesAsked[channel].Latest ?? Chosen;
        quote = new(reply, choice, AltarItems.ClosedLadder(Find(choice.targetOid)));
        quotePending = false;
        quoteTimedOut = false;
    }

    void WatchQuote()
    {
        if (Now - quoteAskedAt <= QuoteWait) return;
        foreach (var asked in quotesAsked) asked.GiveUp();
        if (!quotePending) return;
        quotePending = false;
        quoteTimedOut = true;
        PaintSoon();
    }
}
