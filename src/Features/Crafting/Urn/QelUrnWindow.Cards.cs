/*
 * Paints the two cards that frame an offer: the question in the Confirm state and the verdict in
 * the Result state. Both follow st, and their buttons either commit the offer or lead back to
 * idle. Facts are cleared and added anew at each paint, so repeated paints do not pile up rows.
 */
namespace Qel;

// The question before an offer, and the verdict after it.
public sealed partial class QelUrnWindow
{
    /// <summary>Return gives coins away, but no gear.</summary>
    protected override Element? MainButton => st switch
    {
        State.Confirm when offered.Count == 0 => Piece("urn_ask_go"),
        State.Result => Piece("urn_result_ok"),
        _ => null,
    };

    void BuildCards(Wiring wiring)
    {
        Set("urn_ask_t", "FEED THE URN?");
        Set("urn_ask_go_t", "FEED THE URN");
        Set("urn_result_ok_t", "CONTINUE");
        wiring.Tap(Piece("urn_ask_no"), () => Leave(State.Confirm));
        wiring.Click(Piece("urn_ask_dim"), () => Leave(State.Confirm));
        wiring.Click(Piece("urn_ask_go"), Commit);
        wiring.Tap(Piece("urn_result_ok"), () => Leave(State.Result));

        // Acts only if the given card is still the current state. A late "no" after Commit has
        // moved on to Sending therefore cannot reset an offer that is on its way.
        void Leave(State card)
        {
            if (st == card) BackToIdle();
        }
    }

    void PaintAsk()
    {
        Mark("urn_ask", "rpc--on", st == State.Confirm);
        if (st != State.Confirm) return;

        Set("urn_ask_s", $"{pot.Landing(FillAfter)}.");
        var rows = Piece("urn_ask_rows");
        rows.Clear();
        if (verida > 0) AddFact(rows, "VERIDA", N(verida), "no");
        var gear = OfferedItems.Select(static item => item.name.Length > 0 ? item.ShownName : "item");
        if (offered.Count > 0) AddFact(rows, "GEAR", string.Join(", ", gear), "no");
        // Shown only when the offer reaches a higher whole percent; otherwise Gain is null and the
        // row is left out.
        if (pot.Gain(FillAfter) is { } gain) AddFact(rows, "UPGRADE CHANCE", gain, "up");
        Set("urn_ask_warn", offered.Count > 0 ? "The gear is destroyed and the Verida is not returned." : "The Verida is not returned.");
    }

    void PaintResult()
    {
        // Set before the check for a verdict, so that the card also goes away once done has been
        // cleared.
        Mark("urn_result", "rpc--on", st == State.Result);
        if (done is null) return;

        Mark("urn_result", "rpc--lose", !done.Ok);
        Mark("urn_result_t", "k-warn", !done.Ok);
        Set("urn_result_t", done.Ok ? "THE URN BURNS HOTTER" : "REFUSED");
        // A refusal without a reason gets a general sentence. A given reason is escaped, so that
        // markup in it is not taken for formatting.
        Set("urn_result_s", done.Ok ? $"Every upgrade on the server now has +{N(done.Points)}% chance."
            : done.Why.Length == 0 ? "The urn refused the offer. Nothing was taken."
            : $"The urn said: \"{RichText.Escape(done.Why)}\". Nothing was taken.");
        var rows = Piece("urn_result_rows");
        rows.Clear();
        if (done.Ok) AddFact(rows, "UPGRADE CHANCE", $"+{N(done.Points)}%", "up");
        // A refusal leaves both amounts at their default of 0, so these rows stay out.
        if (done.Verida > 0) AddFact(rows, "VERIDA GIVEN", N(done.Verida));
        if (done.Items > 0) AddFact(rows, "GEAR GIVEN", N(done.Items));
    }

    static void AddFact(Element rows, string key, string value, string? tone = null)
    {
        var row = Layout.Need("crafting/fact").CreateOne();
        row.Need<Label>("key").Text = key;
        row.Need<Label>("value").Plain = value;
        if (tone is not null) row.Need("value").Classes.Add($"ar__v--{tone}");
        rows.Add(row);
    }
}
