using Selvane;
using static Qel.QelForgeWindow;

namespace Qel;

/// <summary>The price of what is chosen, and what it risks, as the altar names them.</summary>
/// <param name="chosen">What lies on the altar now. A quote holds only for exactly that.</param>
sealed class AltarPrice(Func<Choice> chosen)
{
    /// <summary>For the channels of upgrades and of gems.</summary>
    readonly OpenQuestions<Choice>[] quotesAsked = [new(), new()];
    QuoteData? quote;
    double quoteAskedAt;

    public bool IsPending { get; private set; }
    public bool HasTimedOut { get; private set; }

    public bool Matches => quote?.choice == chosen();
    /// <summary>The quote, if it is for exactly what is chosen.</summary>
    public QuoteData? Quoted => Matches ? quote : null;
    /// <summary>The same, if it has the altar's word.</summary>
    public QuoteData? Altar => Quoted is { hasQel: true } spoken ? spoken : null;
    public QuoteData? Accepted => Altar is { qelOk: true } accepted ? accepted : null;
    public QuoteData? Live => IsClosed ? null : Altar;

    public bool Refused => Altar is { qelOk: false };
    /// <summary>The altar does not take this item for now; the page shows its own estimate.</summary>
    public bool IsClosed => Altar is { qelOk: false, qelError: ClosedWords };
    public string Refusal => (Altar?.qelError).Or("The altar refuses this rite.");

    public long Cost => Altar?.qelFee ?? Quoted?.cost ?? 0;
    /// <summary>The currency that is paid in. For a transfer it is the player's choice.</summary>
    public int Currency => chosen().currency is not 0 and var own ? own : Quoted?.costCurrency ?? VeridaId;
    public long Purse => Src.Purse(Currency);
    public bool Poor => Matches && Purse < Cost;
    public string Shortfall => $"Short by {Money(Cost - Purse, Currency)}";
    public string NotEnough => $"NOT ENOUGH {CurName(Currency).ToUpperInvariant()}";

    public bool IsTold => Matches && !IsPending;
    public string Fee => IsTold ? Money(Cost, Currency) : "…";

    public void Forget()
    {
        quote = null;
        IsPending = false;
        HasTimedOut = false;
    }

    /// <summary>A quote for what is chosen is being asked for.</summary>
    public void Await()
    {
        Forget();
        IsPending = true;
        quoteAskedAt = Clock.UnscaledTime;
        quotesAsked[Chan(chosen().kind)].Asked(chosen());
    }

    public void Take(int channel, ReplyReader reply)
    {
        if (!quotesAsked[channel].TakeReply() || channel != Chan(chosen().kind)) return;
        var choice = quotesAsked[channel].Latest ?? chosen();
        quote = new(reply, choice, AltarItems.ClosedLadder(Find(choice.targetOid)));
        IsPending = false;
        HasTimedOut = false;
    }

    /// <summary>Gives up what has not come in time. True when the page has to say so.</summary>
    public bool Watch()
    {
        if (Clock.UnscaledTime - quoteAskedAt <= QuoteWait) return false;
        foreach (var asked in quotesAsked) asked.GiveUp();
        if (!IsPending) return false;
        IsPending = false;
        HasTimedOut = true;
        return true;
    }
}
