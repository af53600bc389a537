/*
 * Holds the letter while it is written. The recipient and the amount live in toName and cfAmount,
 * the subject and the message stay in their fields until Send reads them, and the items and the
 * payment mode sit in Draft. Changing the name, amount or mode also drops the last send verdict,
 * then PaintEnvelope redraws what depends on typing. Discarding empties all of these together, and
 * Reply builds on that before it fills in the new letter.
 */
using Selvane;

namespace Qel;

// The letter that is being written: its fields and its coin.
public sealed partial class QelMailWindow
{
    const int ToCap = 16, SubjectCap = 30, MostDigits = 12;

    string toName = "";
    long cfAmount;

    string Recipient => toName.Trim();

    void BuildCompose(Wiring wiring)
    {
        var to = Field("ml_to");
        var subject = Field("ml_subj");
        var coin = Field("ml_cf_coin_in");
        to.Length = ToCap;
        subject.Length = SubjectCap;
        to.OnChange(Address);
        subject.OnChange(_ => PaintEnvelope());
        coin.OnChange(TakeAmount);
        // The amount shows as bare digits while it is being edited and in grouped form once the
        // field loses focus.
        wiring.On<FocusIn>(coin, _ => ShowAmount(grouped: false));
        wiring.On<FocusOut>(coin, _ => ShowAmount(grouped: true));
        wiring.Click(parts["ml_cod"], () => SetCod(true));
        wiring.Click(parts["ml_coin_send"], () => SetCod(false));
        wiring.Tap(parts["ml_discard"], DiscardDraft);
        wiring.Click(parts["ml_send"], Send);
        BuildSuggestions();
        BuildWells();
    }

    void EnsureDraft()
    {
        if (Draft is null) Mailing.Instance?.StartComposingMail();
        BuildSuggest();
    }

    /// <summary>
    /// Typing and picking a suggestion both end here. After a pick the field still has the old
    /// text, which PaintEnvelope replaces.
    /// </summary>
    void Address(string name)
    {
        toName = name;
        sendVerdict = null;
        PaintEnvelope();
    }

    void TakeAmount(string typed)
    {
        // Keeps the first twelve ASCII digits, so "1,250 x" becomes "1250". Twelve digits fit
        // easily in a long, so the sum below cannot overflow.
        var digits = string.Concat(typed.Where(char.IsAsciiDigit).Take(MostDigits));
        if (digits != typed) Field("ml_cf_coin_in").SetSilently(digits);
        // "125" runs 0, 1, 12, 125; no digits at all give 0.
        cfAmount = digits.Aggregate(0L, static (sum, digit) => sum * 10 + (digit - '0'));
        sendVerdict = null;
        PaintEnvelope();
    }

    void ShowAmount(bool grouped) => Field("ml_cf_coin_in").SetSilently(cfAmount < 1 ? "" : grouped ? QelNum.N(cfAmount) : $"{cfAmount}");

    void SetCod(bool on)
    {
        if (Draft is not { } draft || draft.cashOnDelivery == on) return;
        QelUIAudio.Tick();
        draft.cashOnDelivery = on;
        sendVerdict = null;
        PaintEnvelope();
    }

    void DiscardDraft()
    {
        DiscardDraftQuiet();
        composing = false;
        PaintSoon();
    }

    void DiscardDraftQuiet()
    {
        // With no draft the count is null, the comparison is false and the loop does not run.
        for (var slot = 0; slot < Draft?.items.Count; slot++) SetDraftItem(slot, null);
        Draft?.cashOnDelivery = false;
        toName = "";
        cfAmount = 0;
        pendingSplit = null;
        sendVerdict = null;
        Mailing.Instance?.StartComposingMail();
        // The fields exist only once the window is built, but the draft can be discarded before
        // that.
        if (!IsBuilt) return;
        foreach (var name in (string[])["ml_to", "ml_subj", "ml_msg", "ml_cf_coin_in"]) Field(name).SetSilently("");
    }

    void Reply()
    {
        if (Cur is not { } letter || Sys(letter)) return;
        // Must come first: it empties toName and the fields that are filled below.
        DiscardDraftQuiet();
        Mailing.Instance?.StartComposingMail(letter.senderName);
        // A subject that already begins with RE: gets no second one. Otherwise four characters are
        // added, so a subject of 28 grows to 32 and loses its last two to the cap of 30.
        var subject = letter.subject.StartsWith("RE:", StringComparison.OrdinalIgnoreCase) ? letter.subject : "RE: " + letter.subject;
        Field("ml_subj").SetSilently(subject[..Math.Min(subject.Length, SubjectCap)]);
        toName = letter.senderName;
        composing = true;
        BuildSuggest();
        PaintSoon();
    }

    void PaintCompose()
    {
        PaintEnvelope();
        PaintWells();
        PaintBag();
    }

    /// <summary>All that typing can change, and so nothing of the bag.</summary>
    void PaintEnvelope()
    {
        if (!composing) return;
        var cod = Draft is { cashOnDelivery: true };
        // Written only when it differs, as after a picked suggestion or a reply, so ordinary
        // typing leaves the field alone.
        if (Field("ml_to").Value != toName) Field("ml_to").SetSilently(toName);
        PaintHints();
        parts.Write("ml_to_n", $"{toName.Length} / {ToCap}");
        parts.Write("ml_subj_n", $"{Field("ml_subj").Value.Length} / {SubjectCap}");
        parts.WritePlain("ml_kind", Scriptorium + (Recipient.Length > 0 ? "WRITING TO " + Recipient.ToUpperInvariant() : "A NEW LETTER"));
        // Shown again at each change because the chip that matches the recipient is highlighted.
        suggestions.Show(suggests);
        parts.Mark("ml_coin_send", "k-chip--on", !cod);
        parts.Mark("ml_cod", "k-chip--on", cod);
        parts.Write("ml_cf_purse", cod ? "they pay you this" : "you hold " + QelNum.N(Purse(out _)));
        parts.Write("ml_codnote", cod
            ? "ASK FOR PAYMENT: they pay this to take what you attached. Unpaid letters come back to you after 3 days."
            : "SEND VERIDA: it arrives with the letter, straight into their purse.");
        parts.Write("ml_draft", pendingSplit is null ? "DRAFT" : "SPLITTING...");
        PaintSend();
    }
}
