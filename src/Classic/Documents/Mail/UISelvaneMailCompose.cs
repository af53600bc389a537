/*
 * Runs the form for a new letter and keeps it in step with the draft that Mailing and Letters
 * hold. StartNewMail begins a draft and blanks the fields, and StartReplyMail may then fill in the
 * head. Send hands money and texts to Letters, and the form stays open until MAIL_SENT arrives
 * with the draft marked as sent. Both ways out, sending and cancelling, lead through the mailbox's
 * ShowList, which calls Close here.
 */
namespace Selvane;

/// <summary>The letter that the player writes. It stays until the server has taken it.</summary>
public sealed class UISelvaneMailCompose
{
    const int numberOfSlots = 5;

    readonly Letters letters = new();
    readonly UISelvaneMailBox mailBox;
    readonly Element m_Root;
    readonly UITextField toText, subjectText, messageText;
    readonly List<UISelvaneMailAttachmentSlot> attachmentSlots = [];
    readonly Toggle codToggle, moneyToggle;
    readonly UISelvaneCurrencyInputPanel uiSelvaneCurrencyInputPanel = new() { SetCurrencyReverseOrder = true };

    public UISelvaneMailCompose(Element element, UISelvaneMailBox mailBox)
    {
        m_Root = element;
        this.mailBox = mailBox;
        toText = element.Need<UITextField>("recipient");
        subjectText = element.Need<UITextField>("subject");
        messageText = element.Need<UITextField>("message");
        codToggle = element.Need<Toggle>("COD");
        moneyToggle = element.Need<Toggle>("money");
        uiSelvaneCurrencyInputPanel.SetElement(element.Need("input-currency"));
        attachmentSlots.Fit(element.Need("items"), numberOfSlots);
        // Slots are numbered from 0 to 4, and each passes its number to Mailing.SetMailItem as the
        // place of its item.
        foreach (var (place, slot) in attachmentSlots.Index()) slot.slotNum = place;
    }

    public IReadOnlyList<UISelvaneMailAttachmentSlot> Slots => attachmentSlots;
    public bool IsOpen => m_Root.Displayed;

    public void StartNewMail()
    {
        // The slots are emptied before the new draft begins, and SetCOD comes after it because it
        // writes into the draft.
        ReturnItems();
        Mailing.Instance!.StartComposingMail();
        foreach (var field in (ReadOnlySpan<UITextField>)[toText, subjectText, messageText]) field.SetSilently("");
        uiSelvaneCurrencyInputPanel.SetCurrencies(Inventory.Instance?.GetMainCurrencies() ?? []);
        SetCOD(false);
        m_Root.Displayed = true;
    }

    public void Enclose(UISelvaneActivatable icon) => attachmentSlots.Lay(icon);

    /// <summary>Writes the answer's head into the letter that was just begun.</summary>
    public void StartReplyMail(string to, string subject)
    {
        // StartNewMail blanks these fields, so this must run after it.
        toText.SetSilently(to);
        subjectText.SetSilently(Letters.ReplyTo(subject));
        messageText.Focus();
    }

    public void Send()
    {
        Letters.SetMoney(uiSelvaneCurrencyInputPanel.Chains);
        letters.Send(toText.Value, subjectText.Value, messageText.Value);
    }

    public void Cancel() => mailBox.ShowList();

    public void Close()
    {
        ReturnItems();
        m_Root.Displayed = false;
    }

    internal void Listen(Wiring wiring)
    {
        // One of the two is always on.
        wiring.On<ValueChange<bool>>(codToggle, _ => SetCOD(true));
        // Both handlers ignore the new value: a click on the toggle that is already on sets it on
        // again.
        wiring.On<ValueChange<bool>>(moneyToggle, _ => SetCOD(false));
        wiring.Click(m_Root.Need("send-button"), Send);
        wiring.Click(m_Root.Need("cancel-button"), Cancel);
        wiring.Reply("MailSendResult", letters.TakeAnswer);
        wiring.Event(EVENTS.MAIL_SENT, () =>
        {
            // The event alone is not enough: the form must be open and its own draft must be the
            // one marked as sent.
            if (IsOpen && Mailing.Instance is { IsDraftSent: true }) mailBox.ShowList();
        });
    }

    void SetCOD(bool on)
    {
        Letters.Draft?.cashOnDelivery = on;
        // Set silently, because a change of the money toggle would call SetCOD(false) and undo a
        // SetCOD(true) at once.
        codToggle.SetSilently(on);
        moneyToggle.SetSilently(!on);
    }

    void ReturnItems() => attachmentSlots.ForEach(static slot => slot.Release());
}
