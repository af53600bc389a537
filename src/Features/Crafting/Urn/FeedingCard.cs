/*
 * Shows the last question before an offer is sent, built from the shared UrnOffer. Paint puts the
 * card up only in the Confirm state and lists afresh what will be lost and what the chance
 * becomes. The answers go to the yes and no callbacks, so the card changes no state itself.
 */
using static Qel.QelNum;

namespace Qel;

/// <summary>The question before an offer, for what goes into the urn is gone.</summary>
sealed class FeedingCard
{
    readonly Element root;
    readonly NamedParts parts;
    readonly UrnOffer offer;

    public FeedingCard(Wiring wiring, Element root, UrnOffer offer, Action yes, Action no)
    {
        this.root = root;
        parts = new(root);
        this.offer = offer;
        parts.Set("urn_ask_t", "FEED THE URN?");
        parts.Set("urn_ask_go_t", "FEED THE URN");
        wiring.Tap(parts["urn_ask_no"], no);
        // A click beside the card counts as no.
        wiring.Click(parts["urn_ask_dim"], no);
        wiring.Click(Button, yes);
    }

    public Element Button => parts["urn_ask_go"];

    public void Paint()
    {
        var isAsking = offer.st == UrnOffer.State.Confirm;
        root.Classes.Set("rpc--on", isAsking);
        // Rows of a hidden card stay as they are, for they are cleared and rebuilt at the next
        // question.
        if (!isAsking) return;

        parts.Set("urn_ask_s", $"{offer.Pot.Landing(offer.FillAfter)}.");
        var rows = parts["urn_ask_rows"];
        rows.Clear();
        if (offer.Verida > 0) UrnFact.Add(rows, "VERIDA", N(offer.Verida), "no");
        var gear = offer.Gear.Select(static item => item.name.Length > 0 ? item.ShownName : "item");
        if (offer.Pieces > 0) UrnFact.Add(rows, "GEAR", string.Join(", ", gear), "no");
        // Also when nothing rises: the offer is lost all the same.
        UrnFact.Add(rows, "UPGRADE CHANCE", offer.Pot.Chance(offer.FillAfter), offer.Pot.Gain(offer.FillAfter) is null ? "no" : "up");
        parts.Set("urn_ask_warn", offer.Pieces > 0 ? "The gear is destroyed and the Verida is not returned." : "The Verida is not returned.");
    }
}
