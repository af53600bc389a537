/*
 * Gathers Verida and item ids into an offer, checks it and sends it. Typing, chips and bag rows
 * change verida and offered only while idle. OfferPressed moves from Idle to Confirm and Commit
 * from Confirm to Sending, each after MayGoOn has checked again. Items are kept as ids and looked
 * up in the bag whenever needed, so a changed bag shows at once.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// Putting an offer together, and sending it.
public sealed partial class QelUrnWindow
{
    const int MostDigits = 15;

    static readonly long[] ChipValues = [10_000, 100_000, 1_000_000];

    /// <summary>The gear of the offer, in the order in which it was chosen.</summary>
    readonly List<long> offered = [];

    TextField amount = null!;
    long verida;
    bool isTyping;

    bool HasOffer => verida > 0 || offered.Count > 0;

    /// <summary>The server's figure stands in while the client knows of no money.</summary>
    long Purse => Source.Purse(VeridaId) is var own && own < 1 && pot.read ? pot.purse : own;

    /// <summary>
    /// Ids no longer in the bag drop out here, so this can be shorter than offered; Fault reports
    /// such an id.
    /// </summary>
    IEnumerable<SelvaneInventoryItem> OfferedItems => offered.Select(InBag).OfType<SelvaneInventoryItem>();

    long FillAfter => pot.After(OfferedItems.Select(static item => item.cost), verida);

    /// <summary>
    /// An item without an id gives 0, which IsEligible refuses.
    /// </summary>
    static long Oid(SelvaneInventoryItem item) => item.itemId?.data ?? 0;

    SelvaneInventoryItem? InBag(long oid) => Source.Bag().FirstOrDefault(item => Oid(item) == oid);

    /// <summary>
    /// Gear must have an id, must not stack, must not be a quest item and must not be worn.
    /// </summary>
    bool IsEligible(SelvaneInventoryItem item) =>
        Oid(item) != 0 && item.stackLimit <= 1 && !"Quest".Equals(item.itemType, StringComparison.OrdinalIgnoreCase)
        && Source.Worn().All(worn => Oid(worn) != Oid(item));

    /// <summary>Why the offer cannot be sent; null when it can.</summary>
    string? Fault()
    {
        // Comes first, because fill and limits are only defaults until the server has answered.
        // The first fault found is the one shown.
        if (!pot.read) return "the pot has not answered yet";
        if (pot.scale >= pot.cap) return "the urn takes nothing more until it cools";
        if (!HasOffer) return "an empty offer: name some Verida or choose an item";
        if (verida > Purse) return "more Verida than your purse holds";
        foreach (var item in offered.Select(InBag))
        {
            if (item is null) return "an offered item is no longer in your bag";
            if (!IsEligible(item)) return $"{(item.name.Length > 0 ? RichText.Escape(item.ShownName) : "an item")} cannot be offered";
        }
        return null;
    }

    void BuildOffer(Wiring wiring)
    {
        amount = Piece<TextField>("urn_verida");
        wiring.On<ValueChange<string>>(amount, _ => OnTyped());
        wiring.On<FocusIn>(amount, _ =>
        {
            isTyping = true;
            amount.SetSilently(Digits(verida));
        });
        wiring.On<FocusOut>(amount, _ =>
        {
            // Cleared first so that the repaint may format the field. SetAmount then holds the
            // typed figure to the purse: 5000 typed with 3000 owned becomes 3000.
            isTyping = false;
            SetAmount(verida);
        });
        foreach (var (index, value) in ChipValues.Index()) wiring.Tap(Piece($"urn_chip_{index}"), () => SetAmount(value));
        wiring.Tap(Piece("urn_chip_all"), () => SetAmount(Purse));
        wiring.Click(Piece("urn_go"), OfferPressed);
    }

    static string Digits(long number) => number > 0 ? number.ToString(CultureInfo.InvariantCulture) : "";

    /// <summary>What is typed is not held to the purse until the field is left.</summary>
    void OnTyped()
    {
        // Digits alone are kept, at most fifteen, which always fit a long. Outside idle the old
        // amount is put back.
        var digits = st == State.Idle ? string.Concat(amount.Value.Where(char.IsAsciiDigit).Take(MostDigits)) : Digits(verida);
        if (digits != amount.Value) amount.SetSilently(digits);
        verida = digits.Length == 0 ? 0 : long.Parse(digits, CultureInfo.InvariantCulture);
        PaintSoon();
    }

    void SetAmount(long wanted)
    {
        // Held between 0 and the purse, so the chip for 1,000,000 gives 40,000 when that is all
        // there is.
        if (st == State.Idle) verida = Math.Max(0, Math.Min(wanted, Purse));
        PaintSoon();
    }

    void EmptyOffer()
    {
        verida = 0;
        offered.Clear();
    }

    void OnBagsChanged()
    {
        if (!IsOpen) return;
        // While an offer is on its way its list stays whole, even if the bag already lacks the
        // items.
        if (st != State.Sending) offered.RemoveAll(oid => InBag(oid) is null);
        PaintSoon();
    }

    void OfferPressed()
    {
        if (st != State.Idle || !MayGoOn()) return;
        QelUIAudio.Tick();
        st = State.Confirm;
    }

    void Commit()
    {
        // Begin stands last, so that a failed check does not leave an offer marked as in flight.
        if (st != State.Confirm || !MayGoOn() || !offering.Begin(true)) return;
        var itemOids = string.Join(',', offered);
        st = State.Sending;
        sentAt = Now;
        QelUIAudio.Confirm();
        Log.Info($"{Tag} offering verida={verida} items={offered.Count} ({itemOids})");
        Source.Offer(verida, itemOids);
    }

    /// <summary>Asked before the question and again after it, for bags and purse may change meanwhile.</summary>
    bool MayGoOn()
    {
        // Repaints in every case. A veiled urn stops the offer silently, while a fault returns to
        // idle and is told to the player.
        PaintSoon();
        if (QelAltarVeil.UrnUp) return false;
        if ((offering.IsHeldUp ? InFlight.HeldUp : Fault()) is not { } fault) return true;
        BackToIdle();
        Say(fault);
        return false;
    }

    void PaintOffer()
    {
        var isIdle = st == State.Idle;
        var fault = Fault();
        Set("urn_purse", N(Purse));
        Set("urn_offered_n", N(offered.Count));
        Show("urn_verida_hint", verida == 0);
        amount.Enabled = isIdle;
        if (!isTyping) amount.SetSilently(verida > 0 ? N(verida) : "");
        foreach (var (index, _) in ChipValues.Index()) Gate($"urn_chip_{index}", isIdle);
        Gate("urn_chip_all", isIdle && Purse > 0);

        Set("urn_preview", HasOffer ? pot.Landing(FillAfter) : "Offer Verida or gear to feed the urn");
        Set("urn_preview_s", HasOffer ? fault ?? OfferWords() : "The fuller the urn, the better every upgrade on the server.");
        // An empty offer or an unanswered pot is no cause for a warning colour.
        Mark("urn_preview", "k-warn", HasOffer && pot.read && fault is not null);

        Gate("urn_go", isIdle && fault is null);
        // After the gate, so that the button does not look switched off while it says OFFERING.
        if (st == State.Sending) Mark("urn_go", OffClass, false);
        Set("urn_go_t", st switch { State.Sending => "OFFERING", State.Confirm => "CONFIRMING", State.Result => "SEE THE RESULT", _ => "OFFER" });
    }

    string OfferWords()
    {
        var money = $"{N(verida)} Verida";
        var gear = $"{N(offered.Count)} {(offered.Count == 1 ? "piece" : "pieces")} of gear";
        return offered.Count == 0 ? money : verida == 0 ? gear : $"{money}  ·  {gear}";
    }
}
