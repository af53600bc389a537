/*
 * Shows the outcome of an offer to the urn. Paint opens the card when it is given an outcome and
 * closes it on null, filling the headline, the sentence and the rows that UrnFact builds; the
 * button only calls the dismiss action, so the card stays until its owner paints it with null.
 */
using static Qel.QelNum;

namespace Qel;

/// <summary>The urn's word on an offer.</summary>
sealed class VerdictCard
{
    readonly Element root;
    readonly NamedParts parts;

    public VerdictCard(Wiring wiring, Element root, Action dismiss)
    {
        this.root = root;
        parts = new(root);
        parts.Set("urn_result_ok_t", "CONTINUE");
        wiring.Tap(Button, dismiss);
    }

    public Element Button => parts["urn_result_ok"];

    /// <param name="done">None while the card is closed.</param>
    public void Paint(QelUrnWindow.Done? done)
    {
        root.Classes.Set("rpc--on", done is not null);
        // A closed card keeps its last texts and rows; they are replaced at the next outcome.
        if (done is null) return;

        root.Classes.Set("rpc--lose", !done.Ok);
        parts.Mark("urn_result_t", "k-warn", !done.Ok);
        parts.Set("urn_result_t", done.Ok ? "THE URN BURNS HOTTER" : "REFUSED");
        parts.Set("urn_result_s", done.Ok ? $"Every upgrade on the server now has +{N(done.Points)}% chance."
            : done.Why.Length == 0 ? "The urn refused the offer. Nothing was taken."
            : $"The urn said: \"{RichText.Escape(done.Why)}\". Nothing was taken.");
        var rows = parts["urn_result_rows"];
        // UrnFact.Add only appends, so without this a second paint would list the facts twice.
        rows.Clear();
        if (done.Ok) UrnFact.Add(rows, "UPGRADE CHANCE", $"+{N(done.Points)}%", "up");
        if (done.Verida > 0) UrnFact.Add(rows, "VERIDA GIVEN", N(done.Verida));
        if (done.Items > 0) UrnFact.Add(rows, "GEAR GIVEN", N(done.Items));
    }

    public void PlayDonation() =>
        QelUIFx.Flare(parts["urn_result_fx"], "fxp_star", behind: true, new(1, 0.9f, 0.7f, 0.9f), size: 1.2f, riseMs: 130, holdMs: 90, fallMs: 700);
}
