using Selvane;
using static Qel.QelForgeWindow;
using static Qel.QelNum;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>A page whose rite the altar has to price before it may run, and whose end is read from the item.</summary>
abstract class PricedPage(Element root, AltarPlace place, AltarPrice price, IForge forge) : ForgePage(root, place)
{
    Snapshot? before;

    /// <summary>All that the rite needs is chosen.</summary>
    protected abstract bool IsReady { get; }
    /// <summary>Whether the aids are still in the bags: without one, a rite risks more than its card has said.</summary>
    protected virtual bool IsAllAtHand => true;

    /// <summary>The step that comes before any price.</summary>
    protected abstract Step? MissingPiece { get; }
    /// <summary>The picker that the one button opens; null when nothing more is to be chosen.</summary>
    protected abstract (Picker Slot, int Index)? MissingSlot { get; }
    protected abstract string Verb { get; }
    protected virtual string GoCaption => $"{Verb}  ·  {N(price.Cost)}";

    protected abstract Stakes StakesOf(string item);
    protected abstract Snapshot Remember(Snapshot now);
    protected abstract Verdict? Read(Item? item, Snapshot was, Ending ending);

    protected abstract void AskPrice(Item item);
    protected abstract void Send(Item item);

    public sealed override Step NextStep => MissingPiece ?? PricedStep();

    Step PricedStep()
    {
        if (price.IsPending) return new("ASKING THE ALTAR");
        if (price.HasTimedOut || !price.Matches)
            return new("ASK AGAIN", IsLive: true, price.HasTimedOut ? "The server did not answer." : "");
        if (price.IsClosed) return new("CLOSED FOR NOW");
        if (price.Refused) return new("REFUSED", Message: price.Refusal);
        if (price.Poor) return new(price.NotEnough, Message: $"{price.Shortfall}.");
        return new(GoCaption, IsLive: true, Shines: price.Cost > 0 && Chosen.kind != KindSocket);
    }

    public sealed override void PressGo()
    {
        if (MissingSlot is { } missing) forge.OpenPicker(missing.Slot, missing.Index);
        else if (price.IsPending) return;
        else if (price.HasTimedOut || !price.Matches)
        {
            RequestQuote();
            forge.Changed();
        }
        else if (!price.Poor && !price.Refused)
        {
            // The card shows the newest price, not the one that has stood on the page for minutes.
            RequestQuote();
            forge.OpenAsk();
        }
    }

    public sealed override void Baseline(bool reask)
    {
        if (!IsReady) price.Forget();
        else if (reask || price.Quoted is null) RequestQuote();
    }

    void RequestQuote()
    {
        if (Cur is not { } item) return;
        price.Await();
        AskPrice(item);
    }

    public sealed override Stakes AskedStakes
    {
        get
        {
            var stakes = StakesOf((Cur?.name).Or("the item"));
            if (price.Refused) stakes.Facts.Add(new("THE ALTAR SAYS", price.Refusal, "no"));
            return stakes with { Hindrance = !price.IsTold ? "ASKING…" : price.Refused ? "REFUSED" : price.Poor ? price.NotEnough : null };
        }
    }

    public sealed override bool Commit()
    {
        if (Cur is not { } item || !price.Matches || price.Refused || price.Poor || !IsReady || !IsAllAtHand) return false;
        before = Remember(new(item.enchantLeval, price.Purse, price.Altar?.qelLevel ?? 0));
        forge.BeginRite();
        return PaidRequests.Went(() => Send(item));
    }

    public sealed override Verdict? Read(Ending ending) => before is null ? null : Read(Cur, before, ending);
}
