/*
 * Runs the page on which a letter is written. Typing goes into toName and cfAmount, while subject
 * and message stay in their fields; the game's draft holds the payment flag and the enclosures.
 * Written gathers the texts and the coin into one value, which LetterPost reads when it needs it,
 * and once the post reports delivery the page empties itself and raises Left. Fields are filled
 * silently from code, so their change handlers do not run, and a paint has to follow. A letter not
 * yet sent when the stay ends is kept under its writer's name and filled in again by the next page
 * built for that writer.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>The letter that is being written: its fields and its coin, what it carries, and the way to the server.</summary>
sealed class ComposePage
{
    /// <summary>
    /// Twelve digits reach at most 999,999,999,999, far inside a long, so the sum in TakeAmount
    /// cannot overflow.
    /// </summary>
    const int ToCap = 16, SubjectCap = 30, MostDigits = 12;

    /// <summary>By its writer: what was not sent yet when he left, as by a realm that was cut off, and whether it asks for payment.</summary>
    static readonly Dictionary<string, (WrittenLetter Letter, bool AsCod)> unfinished = [];

    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly Enclosures enclosures;
    readonly Recipients recipients;
    readonly LetterPost post;
    readonly FieldHints hints;
    readonly TextField to, subject, message, coin;
    /// <summary>
    /// The recipient as typed, with its spaces. Code that sets it leaves the field alone;
    /// PaintEnvelope carries it over.
    /// </summary>
    string toName = "";
    /// <summary>
    /// One amount for both uses: coin sent along, or the price asked when the draft is cash on
    /// delivery.
    /// </summary>
    long cfAmount;

    public ComposePage(Wiring wiring, Element pane, MailDesk desk, Enclosures enclosures)
    {
        parts = new(pane);
        this.desk = desk;
        this.enclosures = enclosures;
        to = parts.Get<TextField>("ml_to");
        subject = parts.Get<TextField>("ml_subj");
        message = parts.Get<TextField>("ml_msg");
        coin = parts.Get<TextField>("ml_cf_coin_in");
        recipients = new(parts["ml_sugg"], Address);
        // The post gets a function and not a value, so it sees the letter as it stands at the
        // moment it asks.
        post = new(wiring, pane, desk, enclosures, () => Written);
        post.Delivered += DiscardDraft;
        hints = new(parts, ("ml_to", "ml_to_hint"), ("ml_subj", "ml_subj_hint"), ("ml_msg", "ml_msg_hint"), ("ml_cf_coin_in", "ml_cf_coin_hint"));
        to.Length = ToCap;
        subject.Length = SubjectCap;
        to.OnChange(Address);
        subject.OnChange(_ => PaintEnvelope());
        coin.OnChange(TakeAmount);
        // While the field has the focus it shows bare digits, because TakeAmount would strip
        // grouping marks from under the typing player. They come back when the focus leaves.
        wiring.On<FocusIn>(coin, _ => ShowAmount(grouped: false));
        wiring.On<FocusOut>(coin, _ => ShowAmount(grouped: true));
        wiring.Click(parts["ml_cod"], () => SetCod(true));
        wiring.Click(parts["ml_coin_send"], () => SetCod(false));
        wiring.Tap(parts["ml_discard"], DiscardDraft);

        var writer = CharacterKey.NameOf(QelSafeClient.PlayerOid);
        // Taking the entry out as it is restored means that a letter sent or discarded afterwards
        // does not return; Keep stores it anew if it is still unsent.
        if (unfinished.Remove(writer, out var left)) FillIn(left.Letter, left.AsCod);
        Stay.Ended += Keep;
        wiring.AtEnd(() => Stay.Ended -= Keep);

        // Stores nothing for a letter whose fields are all empty and whose coin is 0. The
        // enclosures are not part of what is kept.
        void Keep()
        {
            // Coins that are on their way already may have arrived.
            if (Written is var letter && letter != new WrittenLetter("", "", "", 0))
                unfinished[writer] = (post.IsSending ? letter with { Coin = 0 } : letter, Draft is { cashOnDelivery: true });
        }
    }

    /// <summary>The letter was sent or thrown away, and the player goes back to the others.</summary>
    public event Action? Left;

    string Recipient => toName.Trim();

    WrittenLetter Written => new(Recipient, subject.Value, message.Value, cfAmount);

    public void Open(Wiring wiring) => post.Open(wiring);

    public void EnsureDraft()
    {
        if (Draft is null) Mailing.Instance!.StartComposingMail();
        recipients.BuildSuggest();
    }

    public void Reply(MailEntry letter)
    {
        // The quiet form, because Left would lead the player away from the page. It also empties
        // toName and the fields, so it must come before they are filled.
        DiscardDraftQuiet();
        Mailing.Instance!.StartComposingMail(letter.senderName);
        // An existing "RE:" is not doubled. A new one takes four of the 30 places, so 26 letters
        // of the old subject remain.
        var answer = letter.subject.StartsWith("RE:", StringComparison.OrdinalIgnoreCase) ? letter.subject : "RE: " + letter.subject;
        subject.SetSilently(answer[..Math.Min(answer.Length, SubjectCap)]);
        toName = letter.senderName;
        recipients.BuildSuggest();
    }

    /// <summary>To show the page without a server.</summary>
    public void FillIn(WrittenLetter letter, bool asCod)
    {
        toName = letter.To;
        cfAmount = Math.Max(0, letter.Coin);
        // Comes before the flag is set: without a draft the assignment below would be skipped
        // without a sign.
        EnsureDraft();
        Draft?.cashOnDelivery = asCod;
        subject.SetSilently(letter.Subject);
        message.SetSilently(letter.Message);
        ShowAmount(grouped: true);
    }

    void Address(string name)
    {
        // Kept untrimmed so that it equals the field while typing. Otherwise PaintEnvelope would
        // write the field back and swallow a space between two words.
        toName = name;
        Amend();
    }

    void TakeAmount(string typed)
    {
        // Keeps the first twelve ASCII digits: "1,250 g" becomes "1250", summed as 1, 12, 125,
        // 1250. An empty text gives 0.
        var digits = string.Concat(typed.Where(char.IsAsciiDigit).Take(MostDigits));
        if (digits != typed) coin.SetSilently(digits);
        cfAmount = digits.Aggregate(0L, static (sum, digit) => sum * 10 + (digit - '0'));
        Amend();
    }

    /// <summary>
    /// Zero is shown as an empty field, which lets the hint appear.
    /// </summary>
    void ShowAmount(bool grouped) => coin.SetSilently(cfAmount < 1 ? "" : grouped ? QelNum.N(cfAmount) : $"{cfAmount}");

    void SetCod(bool on)
    {
        if (Draft is not { } draft || draft.cashOnDelivery == on) return;
        QelUIAudio.Tick();
        draft.cashOnDelivery = on;
        Amend();
    }

    void Amend()
    {
        // A verdict was given on the letter as it stood before the change, so it goes before the
        // envelope is painted.
        post.ForgetVerdict();
        PaintEnvelope();
    }

    void DiscardDraft()
    {
        DiscardDraftQuiet();
        Left?.Invoke();
    }

    void DiscardDraftQuiet()
    {
        // Clears the slots of the current draft, and so must run before StartComposingMail is
        // called for a new one.
        enclosures.Clear();
        Draft?.cashOnDelivery = false;
        toName = "";
        cfAmount = 0;
        post.ThrowAway();
        Mailing.Instance!.StartComposingMail();
        foreach (var field in (TextField[])[to, subject, message, coin]) field.SetSilently("");
    }

    public void Paint()
    {
        PaintEnvelope();
        enclosures.Paint();
    }

    /// <summary>All that typing can change, and so nothing of the bag.</summary>
    void PaintEnvelope()
    {
        var cod = Draft is { cashOnDelivery: true };
        if (to.Value != toName) to.SetSilently(toName);
        hints.Paint();
        parts.Set("ml_to_n", $"{toName.Length} / {ToCap}");
        parts.Set("ml_subj_n", $"{subject.Value.Length} / {SubjectCap}");
        // Uses the trimmed name, so a field with nothing but spaces still reads as a new letter.
        desk.WriteHead(Recipient.Length > 0 ? "WRITING TO " + Recipient.ToUpperInvariant() : "A NEW LETTER");
        recipients.Paint(Recipient);
        parts.Mark("ml_coin_send", "k-chip--on", !cod);
        parts.Mark("ml_cod", "k-chip--on", cod);
        parts.Set("ml_cf_purse", cod ? "they pay you this" : "you hold " + QelNum.N(Purse(out _)));
        parts.Set("ml_codnote", cod
            ? "ASK FOR PAYMENT: they pay this to take what you attached. Unpaid letters come back to you after 3 days."
            : "SEND VERIDA: it arrives with the letter, straight into their purse.");
        post.Paint(Written);
    }
}
