/*
 * Decides whether the letter may go, sends it and follows it to the answer. CanSend gives the
 * first obstacle as text; Send copies the fields into the draft, puts the coins in and starts the
 * wait in sending before it calls the mail service. The wait ends with OnSent, with a refusal
 * through OnSendResult, or in silence after SendWindow; the last two leave a verdict and keep the
 * draft. PaintSend turns this state into the button, its glow and the note.
 */
using Selvane;

namespace Qel;

// Whether the letter may go, and the wait for the server's answer.
public sealed partial class QelMailWindow
{
    const float SendWindow = 10, PulseMs = 1000;
    const int LongestReason = 90;
    const string NobodyYet = "Pick who it is for, then SEND LETTER.";

    /// <summary>Kept from the send on: the bags come before the answer, and take the attachments out of the draft.</summary>
    sealed record Posted(string To, int Attachments);

    readonly InFlight<Posted> sending = new(SendWindow);
    string? sendVerdict;
    bool pulseHi;

    bool CanSend(out string why)
    {
        // The arms are tried from the top, so only the first obstacle is named. The purse is
        // checked only when coins are sent along, because with cash on delivery the other side
        // pays.
        why = Draft switch
        {
            null => "The mailbox is not ready yet.",
            _ when Recipient.Length == 0 => NobodyYet,
            _ when pendingSplit is not null => "Splitting a stack for the letter...",
            { cashOnDelivery: true } when cfAmount > 0 && Attached == 0 => "Asking for payment needs something attached for them to pay for.",
            { cashOnDelivery: false } when Purse(out _) is var held && held < cfAmount => $"You hold {QelNum.N(held)} Verida - lower the amount.",
            _ => "",
        };
        return why.Length == 0;
    }

    void Send()
    {
        if (sending.IsBusy || !CanSend(out _) || Draft is not { } draft) return;
        QelUIAudio.Tick();
        // On an outgoing draft, senderName carries the recipient.
        draft.senderName = Recipient;
        draft.subject = Field("ml_subj").Value;
        draft.message = Field("ml_msg").Value;
        if (!WriteAmount(draft))
        {
            Log.Warning($"{Tag} currency convert failed: the purse has no coin to count {cfAmount} in.");
            FailSend("the amount could not be put into it");
            return;
        }
        sendVerdict = null;
        // The name and the attachment count are fixed before SendMail, because the draft may be
        // emptied before the answer comes.
        sending.Begin(new(Recipient, Attached), silent: () =>
            Pronounce("No answer from the server yet. Your letter is safe here - try SEND again."));
        Mailing.Instance?.SendMail();
        PaintSoon();
    }

    /// <summary>The draft may still have the coins of a try that failed.</summary>
    bool WriteAmount(MailEntry draft)
    {
        // The keys are copied first, so that writing to the dictionary does not disturb the loop
        // over it.
        foreach (var currency in draft.currencies.Keys.ToArray()) draft.currencies[currency] = 0;
        if (cfAmount == 0) return true;
        Purse(out var baseId);
        if (baseId >= 0) Mailing.Instance?.SetMailCurrencyAmountConvert(baseId, cfAmount);
        // An amount above zero counts as written only if the draft now has coins. Without a base
        // currency or a mail service nothing was converted.
        return CoinLeft(draft);
    }

    void OnSendResult(ReplyReader reply)
    {
        // An empty result or "Success" is no refusal. A refusal matters only while a send is
        // waiting.
        if (reply.Text("result") is { Length: > 0 } and not "Success" and var result && sending.About is not null) FailSend(result);
    }

    void FailSend(string reason)
    {
        sending.Land();
        // The reason loses its own full stop, since the sentence adds one.
        Pronounce($"Not sent: {reason.TrimEnd('.').Clipped(LongestReason)}. Your letter is safe here.");
    }

    void Pronounce(string verdict)
    {
        sendVerdict = verdict;
        PaintSoon();
    }

    void OnSent()
    {
        // Without a waiting send the current recipient is used. DiscardDraft has emptied it after
        // the first answer, so a repeated one stops at the next check.
        var (to, attached) = sending.Land(out var posted) ? posted : new(Recipient, Attached);
        // The same answer a second time.
        if (to.Length == 0) return;
        RememberRecipient(to);
        // Whoever did not wait for the answer may have begun another.
        if (Mailing.Instance is { IsAnswerAboutDraft: true }) DiscardDraft();
        var news = $"Your letter is on its way to {to}{With(attached)}.";
        // Whoever has left the mail meanwhile hears it from the HUD.
        if (IsOpen) Say(RichText.Escape(news));
        else SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, news);
    }

    static string With(int attached) => attached > 0 ? ", with " + Counted(attached, " attachment", " attachments") : "";

    void PaintSend()
    {
        var isReady = CanSend(out var why);
        var coin = cfAmount < 1 ? "" : $"{(Draft is { cashOnDelivery: true } ? " for " : " and ")}{QelNum.N(cfAmount)} Verida";
        parts["ml_send"].Enabled = isReady && !sending.IsBusy;
        parts.WritePlain("ml_sendnote",
            sending.IsBusy ? $"Sending to {sending.About!.To.Clipped()}..."
            : sendVerdict ?? (isReady ? $"Ready to send to {Recipient.Clipped()}{With(Attached)}{coin}." : why));
        // A missing recipient is an ordinary starting point and is not coloured as a warning;
        // other obstacles and a standing verdict are.
        parts.Mark("ml_sendnote", "mlc__sendnote--warn", !sending.IsBusy && (sendVerdict is not null || !isReady && why != NobodyYet));
        PaintGlow();
    }

    void Pulse()
    {
        // With calm motion on, the value stays false and the glow keeps still.
        pulseHi = !pulseHi && !CalmMotion.IsOn;
        if (composing) PaintGlow();
    }

    void PaintGlow()
    {
        var isLive = parts["ml_send"].Enabled;
        parts.Mark("ml_sendglow", "mlc__glow--on", isLive);
        parts.Mark("ml_sendglow", "mlc__glow--hi", isLive && pulseHi);
    }
}
