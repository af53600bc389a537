/*
 * Works out what the window's one button says and whether it can be pressed. PaintFoot lets the
 * window's state decide first; for the remaining states MissingPiece names what is still to be
 * chosen, and only when it returns null does PricedStep judge the quote.
 */
using static Qel.GemSockets;

namespace Qel;

// The one button: it always names the next step, or why there is none.
public sealed partial class QelForgeWindow
{
    /// <summary>
    /// A step is dead unless it says otherwise, so a label alone makes a button that only informs.
    /// </summary>
    readonly record struct Step(string Label, bool IsLive = false, string Message = "");

    const string NeverOpened = "The rite never opened. Nothing was spent as far as this window can see.";

    string Verb => tab switch { TabSocket => "SET GEM", TabTransfer => "TRANSFER", _ => "UPGRADE" };
    string NotEnough => $"NOT ENOUGH {CurName(CostCurrency).ToUpperInvariant()}";

    void PaintFoot()
    {
        var step = st switch
        {
            State.Confirm => new("CONFIRMING"),
            State.Ritual => new("THE RITE RUNS"),
            State.Result => new("DONE", IsLive: true),
            _ => MissingPiece() ?? PricedStep(),
        };
        Set("fg_go_t", step.Label);
        // The step's own message comes first. NeverOpened fills the gap only in Idle, after a
        // commit that failed.
        Set("fg_foot_err", step.Message.Or(commitFailed && st == State.Idle ? NeverOpened : ""));
        Gate("fg_go", step.IsLive);
        // With an item on the reset page each gem has its own controls, so the button is hidden.
        Show("fg_go", tab != TabReset || !HasTarget);
        Tone("fg_go", "k-b--go", step.IsLive && st != State.Result);
        QelUIFx.Shimmer(Piece("fg_go"), step.IsLive && st == State.Idle && Cost > 0 && tab is TabUpgrade or TabTransfer);
    }

    /// <summary>
    /// The order matters. The first arms catch a missing item on every tab, so the later ones can
    /// read it; an item without a ladder is told so before its level is looked at.
    /// </summary>
    Step? MissingPiece() => (tab, Cur) switch
    {
        (TabReset, null) => new("CHOOSE THE ITEM", IsLive: true, resetErr),
        (TabReset, _) => new("RESET PER GEM ABOVE", Message: resetErr),
        (TabTransfer, null) => new("CHOOSE THE RECEIVER", IsLive: true),
        (_, null) => new("CHOOSE THE ITEM", IsLive: true),
        (TabUpgrade, { enchantId: < 1 }) => new("CANNOT BE UPGRADED", Message: "This item has no upgrade ladder."),
        (TabUpgrade, { enchantLeval: >= AltarOdds.TopRung }) => new("AT +15"),
        (TabUpgrade, _) when Stone is null => new("CHOOSE A STONE", IsLive: true),
        (TabSocket, var item) when Sockets(item).Count == 0 => new("NO SOCKETS"),
        (TabSocket, var item) when gemTemplate == NoGem =>
            new("CHOOSE A GEM", Message: OpenOf(item) == 0 ? "Every socket is set. RESET frees one." : ""),
        (TabSocket, _) when !SocketReady => new("CHOOSE ANOTHER GEM"),
        (TabTransfer, _) when Donors.Count == 0 => new("CHOOSE A DONOR", IsLive: true),
        _ => null,
    };

    /// <summary>
    /// Pending, timed-out and unmatched quotes are handled first, so a refusal or a short purse is
    /// told only from a quote that fits.
    /// </summary>
    Step PricedStep()
    {
        if (quotePending) return new("ASKING THE ALTAR");
        if (quoteTimedOut || !QuoteMatches) return new("ASK AGAIN", IsLive: true, quoteTimedOut ? "The server did not answer." : "");
        if (IsClosed) return new("CLOSED FOR NOW");
        if (Refused) return new("REFUSED", Message: Refusal);
        if (Poor) return new(NotEnough, Message: $"{Shortfall}.");
        // Too few donors still give a live button: with two missing it says "CHOOSE 2 MORE"
        // instead of the price.
        return new(DonorsMissing > 0 ? $"CHOOSE {DonorsMissing} MORE" : $"{Verb}  ·  {N(Cost)}", IsLive: true);
    }
}
