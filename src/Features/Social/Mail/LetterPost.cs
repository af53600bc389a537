using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>The player's entries on the letter.</summary>
/// <param name="Coin">Sent with it, or asked for it.</param>
readonly record struct WrittenLetter(string To, string Subject, string Message, long Coin);

/// <summary>Whether the letter may go, and the wait for the server's answer.</summary>
sealed class LetterPost
{
    const float SendWindow = 10, PulseMs = 1000;
    const int LongestReason = 90;
    const string NobodyYet = "Pick who it is for, then SEND LETTER.";

    /// <summary>Kept from the send on: the bags come before the answer, and take the attachments out of the draft.</summary>
    sealed record Posted(string To, int Attachments)
    {
        /// <summary>The player has discarded the letter, and may be writing another one.</summary>
        public bool IsThrownAway { get; set; }
    }

    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly Enclosures enclosures;
    readonly Func<WrittenLetter> letter;
    readonly InFlight<Posted> sending = new(SendWindow);
    string? sendVerdict;
    bool pulseHi;

    public LetterPost(Wiring wiring, Element pane, MailDesk desk, Enclosures enclosures, Func<WrittenLetter> letter)
    {
        parts = new(pane);
        this.desk = desk;
        this.enclosures = enclosures;
        this.letter = letter;
        enclosures.Changed += ForgetVerdict;
        wiring.Click(parts["ml_send"], Send);
        wiring.Event(EVENTS.MAIL_SENT, OnSent);
        wiring.Reply("MailSendResult", OnSendResult);
        wiring.Event(EVENTS.ERROR_MESSAGE, happened =>
        {
            // The server's refusals do not say what they refuse.
            if (!sending.IsBusy || happened.eventArgs.FirstOrDefault() is not { Length: > 0 } text) return;
            sending.Doubt();
            FailSend(text);
        });
    }

    /// <summary>Whether the letter has had no answer, however long ago it was sent.</summary>
    public bool IsSending => sending.About is { IsThrownAway: false };

    /// <summary>The letter that was being written is gone.</summary>
    public event Action? Delivered;

    /// <summary>Forgets the answer to the last try, which does not concern the letter as it is now.</summary>
    public void ForgetVerdict() => sendVerdict = null;

    /// <summary>The player begins another letter.</summary>
    public void ThrowAway()
    {
        ForgetVerdict();
        sending.About?.IsThrownAway = true;
    }

    /// <summary>The button breathes while the window is open.</summary>
    public void Open(Wiring wiring) => wiring.Every(parts["ml_send"], PulseMs, Pulse, PulseMs);

    /// <summary>Why the letter cannot go yet; null when it can.</summary>
    string? Objection(WrittenLetter written) => Draft switch
    {
        null => "The mailbox is not ready yet.",
        _ when written.To.Length == 0 => NobodyYet,
        _ when enclosures.IsSplitting => "Splitting a stack for the letter...",
        { cashOnDelivery: true } when written.Coin > 0 && Enclosures.Attached == 0 =>
            "Asking for payment needs something attached for them to pay for.",
        { cashOnDelivery: false } when Purse(out _) is var held && held < written.Coin => $"You hold {QelNum.N(held)} Verida - lower the amount.",
        _ => null,
    };

    void Send()
    {
        var written = letter();
        if (sending.IsBusy || Objection(written) is not null || Draft is not { } draft) return;
        if (sending.IsHeldUp)
        {
            Pronounce(InFlight.HeldUp);
            return;
        }
        QelUIAudio.Tick();
        draft.senderName = written.To;
        draft.subject = written.Subject;
        draft.message = written.Message;
        if (!WriteAmount(draft, written.Coin))
        {
            Log.Warning($"[Qel Mail] currency convert failed: the purse has no coin to count {written.Coin} in.");
            FailSend("the amount could not be put into it");
            return;
        }
        sendVerdict = null;
        sending.Begin(new(written.To, Enclosures.Attached), silent: () =>
            Pronounce("No answer from the server yet. Your letter is safe here - try SEND again."));
        if (!Mailing.Instance!.SendMail())
        {
            sending.Land();
            sendVerdict = InFlight.HeldUp;
        }
        desk.PaintSoon();
    }

    /// <summary>The draft may still have the coins of a try that failed.</summary>
    static bool WriteAmount(MailEntry draft, long amount)
    {
        foreach (var currency in draft.currencies.Keys.ToArray()) draft.currencies[currency] = 0;
        if (amount == 0) return true;
        Purse(out var baseId);
        if (baseId >= 0) Mailing.Instance!.SetMailCurrencyAmountConvert(baseId, amount);
        return CoinLeft(draft);
    }

    void OnSendResult(ReplyReader reply)
    {
        if (reply.Text("result") is { Length: > 0 } and not "Success" and var result && sending.Land()) FailSend(result);
    }

    void FailSend(string reason) => Pronounce($"Not sent: {reason.TrimEnd('.').Clipped(LongestReason)}. Your letter is safe here.");

    void Pronounce(string verdict)
    {
        sendVerdict = verdict;
        desk.PaintSoon();
    }

    void OnSent()
    {
        var (to, attached) = sending.Land(out var posted) ? posted : new(letter().To, Enclosures.Attached);
        // The same answer a second time.
        if (to.Length == 0) return;
        Recipients.RememberRecipient(to);
        // Whoever did not wait for the answer may have begun another.
        if (Mailing.Instance is { IsDraftSent: true }) Delivered?.Invoke();
        var news = $"Your letter is on its way to {to}{With(attached)}.";
        // Whoever does not see the mail any more hears it from the HUD.
        if (desk.IsInSight) desk.Say(RichText.Escape(news));
        else SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, news);
    }

    static string With(int attached) => attached > 0 ? ", with " + Counted(attached, " attachment", " attachments") : "";

    public void Paint(WrittenLetter written)
    {
        var why = Objection(written);
        var coin = written.Coin < 1 ? "" : $"{(Draft is { cashOnDelivery: true } ? " for " : " and ")}{QelNum.N(written.Coin)} Verida";
        parts["ml_send"].Enabled = why is null && !sending.IsBusy;
        parts.SetPlain("ml_sendnote",
            sending.IsBusy ? $"Sending to {sending.About!.To.Clipped()}..."
            : sendVerdict ?? why ?? $"Ready to send to {written.To.Clipped()}{With(Enclosures.Attached)}{coin}.");
        parts.Mark("ml_sendnote", "mlc__sendnote--warn", !sending.IsBusy && (sendVerdict ?? why) is not (null or NobodyYet));
        PaintGlow();
    }

    void Pulse()
    {
        pulseHi = !pulseHi && !CalmMotion.IsOn;
        if (parts["ml_send"].IsShown) PaintGlow();
    }

    void PaintGlow()
    {
        var isLive = parts["ml_send"].Enabled;
        parts.Mark("ml_sendglow", "mlc__glow--on", isLive);
        parts.Mark("ml_sendglow", "mlc__glow--hi", isLive && pulseHi);
    }
}
