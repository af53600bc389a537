/*
 * Shows the SelectedMail of Mailing and lets the player empty, delete or answer it. MAIL_SELECTED
 * leads to StartReadingMail, which opens the window and fills it; later mail and item events renew
 * only the enclosed things. The actions work on mailBeingRead, which UpdateAttachmentsDisplay sets
 * while the window is open. Hiding the window clears the selection.
 */
using Qel;

namespace Selvane;

/// <summary>A letter beside the mailbox, with all that it holds.</summary>
public sealed class CanvasMailRead : CanvasWindowBase
{
    public CanvasLabel RichNameText = null!, RichSubjectText = null!, RichMessageText = null!;
    public List<CanvasMailAttachment> itemSlots = [];
    public List<CanvasCurrency> currencyDisplays = [];

    /// <summary>Says that the money is the letter's price.</summary>
    public SceneObject onDelivery = null!;

    public CanvasButton takeCurrencyButton = null!;
    public CanvasMailBox mailBox = null!;

    MailEntry? mailBeingRead;

    public void StartReadingMail()
    {
        if (Mailing.Instance is not { SelectedMail: { } letter } mail)
        {
            Hide();
            return;
        }
        WithdrawQuestions();
        if (!letter.read) mail.SetMailRead(letter);
        // Has to come before UpdateAttachmentsDisplay, which does nothing while the window is
        // closed and would leave mailBeingRead on the earlier letter.
        Show();
        RichNameText.Plain = letter.senderName;
        RichSubjectText.Plain = letter.subject;
        RichMessageText.Plain = letter.message;
        UpdateAttachmentsDisplay();
        // Renews the selection mark and the unread light of the rows.
        mailBox.mailList.Refresh();
    }

    public void TakeCurrency()
    {
        if (mailBeingRead is { } letter) Letters.TakeAll(this, letter);
    }

    public void DeleteMail()
    {
        if (mailBeingRead is { } letter) Letters.Delete(this, letter, Return);
    }

    public void Reply()
    {
        if (mailBeingRead is not { } letter) return;
        // Clears the selection, but the local letter remains for the lines below. ShowCompose then
        // empties the form, so the reply is filled in last.
        Hide();
        mailBox.ShowCompose();
        mailBox.mailCompose.StartReplyMail(letter.senderName, Letters.ReplyTo(letter.subject));
    }

    /// <summary>Back to the list alone.</summary>
    public void Return() => Hide();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.MAIL_SELECTED, StartReadingMail);
        wiring.Event(EVENTS.MAIL_UPDATE, UpdateAttachmentsDisplay);
        wiring.Event(EVENTS.ITEM_RELOAD, UpdateAttachmentsDisplay);
    }

    protected override void Hidden()
    {
        WithdrawQuestions();
        // Only a selection that is still there is cleared, so a Hide that comes from
        // StartReadingMail with nothing selected does not set it again.
        if (Mailing.Instance is { SelectedMail: not null } mail) mail.SelectedMail = null;
    }

    /// <summary>They are about the letter that was open.</summary>
    void WithdrawQuestions()
    {
        Question.WithdrawAll(this);
        foreach (var slot in itemSlots) Question.WithdrawAll(slot);
    }

    void UpdateAttachmentsDisplay()
    {
        if (!IsOpen) return;
        mailBeingRead = Mailing.Instance?.SelectedMail;
        if (mailBeingRead is not { } letter) return;
        // Places beyond the letter's items get null, which hides their slots.
        foreach (var (place, slot) in itemSlots.Index()) slot.SetMailAttachmentData(letter.items.ElementAtOrDefault(place), place);
        // Only the first currency is shown. A letter without any gives an amount of 0, which
        // empties the displays; the button then stays only if some item is filled.
        var (currency, amount) = letter.currencies.FirstOrDefault();
        if (amount > 0) currencyDisplays.Show(currency.id, amount);
        else currencyDisplays.Show([]);
        onDelivery.Active = Letters.IsUnpaid(letter);
        takeCurrencyButton.Object.Active = amount > 0 || letter.items.Exists(static item => item.IsFilled);
    }
}
