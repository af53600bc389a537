/*
 * Asks for a yes before a repair request is sent, for one piece or for all. OpenAsk records which
 * of the two is meant, PaintAsk fills the card from the present bags and purse at each paint, and
 * ConfirmRepair sends the request. The amount is never stored, so it changes along with the list
 * of worn pieces.
 */
namespace Qel;

// The card that names the price once more before anything is sent. It follows the bags for as long as it shows.
public sealed partial class QelRepairWindow
{
    bool askOn, askAll;

    protected override Element? MainButton => askOn ? Piece("vt_ask_yes") : null;

    /// <summary>
    /// True means that the card was open and has been closed; false means that there was no card to
    /// close.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (!askOn) return false;
        CloseAsk();
        return true;
    }

    void BuildAsk(Wiring wiring)
    {
        wiring.Click(Piece("vt_repair_all"), () => OpenAsk(all: true));
        wiring.Click(Piece("vt_repair_one"), () => OpenAsk(all: false));
        wiring.Click(Piece("vt_ask_yes"), ConfirmRepair);
        wiring.Tap(Piece("vt_ask_no"), CloseAsk);
        wiring.On<Click>(Piece("vt_ask_dim"), click =>
        {
            // The second half of a double click on the button that asked.
            if (click.Clicks < 2) CloseAsk();
        });
    }

    void OpenAsk(bool all)
    {
        askOn = true;
        askAll = all;
        QelUIAudio.Prompt();
        Piece("vt_ask_card").PlayIn("k-in");
        PaintSoon();
    }

    void CloseAsk()
    {
        askOn = false;
        PaintSoon();
    }

    void ConfirmRepair()
    {
        // CloseAsk clears askOn, so a second yes after the first stops here and sends nothing.
        if (!askOn) return;
        if (askAll) Src.RepairAll();
        else if (Selected is { } piece) Src.RepairOne(piece.item);
        CloseAsk();
        QelUIAudio.Confirm();
        // CloseAsk leaves askAll as it was, which is why it can still choose the words here.
        Say(askAll ? "Repair requested. The bill clears when the server answers." : "Repair requested.");
    }

    void PaintAsk()
    {
        Piece("vt_ask").Classes.Set("rpc--on", askOn);
        if (!askOn) return;
        // If the selected piece is gone or whole by now, the sum is 0 and the gate below keeps the
        // yes button shut.
        var sum = askAll ? Damaged.Select(piece => piece.cost).Total() : Selected?.cost ?? 0;
        var purse = Src.CurrencyAmount(RepairCurrency);
        var isPoor = purse < sum;

        Piece("vt_ask").Classes.Set("rpc--poor", isPoor);
        Set("vt_ask_t", askAll ? "Repair all" : "Repair selected");
        Set("vt_ask_s", askAll ? "Every worn piece you carry, brought back to full at this smith's rate."
            : Selected?.item is { } item ? $"{RichText.Escape(item.ShownName)}  ·  now at {item.durability} / {item.maxDurability}." : "");
        SetPlain("vt_ask_cost", $"{N(sum)} {Src.CurrencyName(RepairCurrency)}".TrimEnd());
        Set("vt_ask_purse2", N(purse));
        // With a purse of 100 and a sum of 120 there is no remainder to show, and the note says 20
        // short.
        Set("vt_ask_after", isPoor ? "=" : N(purse - sum));
        Set("vt_ask_note", isPoor
            ? $"You are {N(sum - purse)} short. Repair fewer pieces, or come back with more."
            : "A worn item keeps working. Repairing is a choice about cost, not about whether it still fits.");
        Set("vt_ask_yes_t", askAll ? "Repair all" : "Repair it");
        Gate("vt_ask_yes", sum > 0 && !isPoor);
    }
}
