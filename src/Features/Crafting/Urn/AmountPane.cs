/*
 * Takes the Verida of an offer from the field or the chips and shows what the whole offer would
 * do. Input goes into the shared UrnOffer, then the changed callback asks for a repaint, and Paint
 * reads everything back from the offer. The pane itself remembers only whether the field has
 * focus, which keeps Paint from rewriting text under the player's cursor.
 */
using System.Globalization;
using static Qel.QelNum;
using static Qel.UrnOffer;

namespace Qel;

/// <summary>The Verida of an offer, what all of it would bring, and the button that gives it.</summary>
sealed class AmountPane
{
    /// <summary>
    /// Fifteen digits stay far below the limit of a long, so the parse in OnTyped cannot overflow.
    /// </summary>
    const int MostDigits = 15;

    /// <summary>
    /// The position names the button: the second value belongs to urn_chip_1.
    /// </summary>
    static readonly long[] ChipValues = [10_000, 100_000, 1_000_000];

    readonly NamedParts parts;
    readonly UrnOffer offer;
    readonly Action changed;
    readonly TextField amount;
    bool isTyping;

    public AmountPane(Wiring wiring, Element window, UrnOffer offer, Action changed, Action pressed)
    {
        parts = new(window);
        this.offer = offer;
        this.changed = changed;
        amount = parts.Get<TextField>("urn_verida");
        wiring.On<ValueChange<string>>(amount, _ => OnTyped());
        wiring.On<FocusIn>(amount, _ =>
        {
            isTyping = true;
            amount.SetSilently(Digits(offer.Verida));
        });
        wiring.On<FocusOut>(amount, _ =>
        {
            // Cleared before SetAmount, so that the repaint it asks for may write the formatted
            // number into the field.
            isTyping = false;
            SetAmount(offer.Verida);
        });
        foreach (var (index, value) in ChipValues.Index()) wiring.Tap(parts[$"urn_chip_{index}"], () => SetAmount(value));
        wiring.Tap(parts["urn_chip_all"], () => SetAmount(offer.Purse));
        wiring.Click(parts["urn_go"], pressed);
    }

    static string Digits(long number) => number > 0 ? number.ToString(CultureInfo.InvariantCulture) : "";

    void OnTyped()
    {
        // Keeps digits only, so "12a,5" becomes "125". While the offer is not open, the text goes
        // back to the amount already held.
        var digits = offer.IsOpen ? string.Concat(amount.Value.Where(char.IsAsciiDigit).Take(MostDigits)) : Digits(offer.Verida);
        if (digits != amount.Value) amount.SetSilently(digits);
        // An empty field means 0, since long.Parse would throw on it.
        offer.Type(digits.Length == 0 ? 0 : long.Parse(digits, CultureInfo.InvariantCulture));
        changed();
    }

    void SetAmount(long wanted)
    {
        offer.SetAmount(wanted);
        changed();
    }

    public void Paint()
    {
        var fault = offer.Fault();
        parts.Set("urn_purse", N(offer.Purse));
        parts.Set("urn_offered_n", N(offer.Pieces));
        parts.Show("urn_verida_hint", offer.Verida == 0);
        amount.Enabled = offer.IsOpen;
        if (!isTyping) amount.SetSilently(offer.Verida > 0 ? N(offer.Verida) : "");
        foreach (var (index, _) in ChipValues.Index()) parts.Gate($"urn_chip_{index}", offer.IsOpen);
        parts.Gate("urn_chip_all", offer.IsOpen && offer.Purse > 0);

        parts.Set("urn_preview", offer.IsEmpty ? "Offer Verida or gear to feed the urn" : offer.Pot.Landing(offer.FillAfter));
        parts.Set("urn_preview_s", offer.IsEmpty ? "The fuller the urn, the better every upgrade on the server." : fault ?? OfferWords());
        // Warns only about a real offer to a pot that has answered; until then a fault is shown
        // without the warning colour.
        parts.Mark("urn_preview", "k-warn", !offer.IsEmpty && offer.Pot.read && fault is not null);

        parts.Gate("urn_go", offer.IsOpen && fault is null);
        // Must follow the gate: while sending, the button cannot be pressed but should not carry
        // the off class.
        if (offer.st == State.Sending) parts.Mark("urn_go", "k-b--off", false);
        parts.Set("urn_go_t", offer.st switch
        {
            State.Sending => "OFFERING",
            State.Confirm => "CONFIRMING",
            State.Result => "SEE THE RESULT",
            _ => "OFFER",
        });
    }

    /// <summary>
    /// Names only what is offered: 500 Verida with one item gives both parts, and "1 piece" stays
    /// singular.
    /// </summary>
    string OfferWords()
    {
        var money = $"{N(offer.Verida)} Verida";
        var gear = $"{N(offer.Pieces)} {(offer.Pieces == 1 ? "piece" : "pieces")} of gear";
        return offer.Pieces == 0 ? money : offer.Verida == 0 ? gear : $"{money}  ·  {gear}";
    }
}
