/*
 * Runs the form for a new letter and hands its contents to Letters for sending. StartNewMail comes
 * first: it begins the draft, and the money fields and icons are matched to that draft's
 * currencies by position. StartReplyMail only fills in a form that has been started. The
 * attachment slots are discarded whenever a new letter begins or the form closes.
 */
namespace Selvane;

/// <summary>The letter that the player writes. It stays until the server has taken it, and takes the place of the list meanwhile.</summary>
public sealed class CanvasMailCompose : ListeningComponent, IMeaningful
{
    readonly Letters letters = new();

    public CanvasMailBox mailBox = null!;
    public CanvasField RichToText = null!, RichSubjectText = null!, RichMessageText = null!;
    public List<CanvasMailAttachmentSlot> attachmentSlots = [];

    /// <summary>One for each main currency.</summary>
    public List<CanvasField> RichCurrencyFields = [];

    public List<CanvasPicture> currencyIcons = [];
    public CanvasToggle codToggle = null!, moneyToggle = null!;

    public void StartNewMail()
    {
        ReturnItems();
        Mailing.Instance!.StartComposingMail();
        foreach (var field in (ReadOnlySpan<CanvasField>)[RichToText, RichSubjectText, RichMessageText]) field.SetSilently("");
        foreach (var (place, field) in RichCurrencyFields.Index())
        {
            field.Object.Active = CurrencyAt(place) is not null;
            field.SetSilently("0");
        }
        ShowIcons();
        moneyToggle.SetSilently(true);
    }

    public void StartReplyMail(string to, string subject)
    {
        RichToText.SetSilently(to);
        RichSubjectText.SetSilently(subject);
        RichMessageText.Select();
    }

    public void Enclose(CanvasSelvaneActivatable icon) => attachmentSlots.Lay(icon);
    public void SetCOD(bool on) => Letters.Draft?.cashOnDelivery = on;

    public void Send()
    {
        // The amounts typed reach the draft only here; a field with no currency at its place is
        // passed over.
        foreach (var (place, field) in RichCurrencyFields.Index())
            if (CurrencyAt(place) is { } currency) Letters.SetAmount(currency, field.Text);
        letters.Send(RichToText.Text, RichSubjectText.Text, RichMessageText.Text);
    }

    /// <summary>
    /// ShowList calls Close, which discards the slots.
    /// </summary>
    public void Cancel() => mailBox.ShowList();

    public void Close()
    {
        // The mailbox calls this whenever it shows the list or hides, so it often finds the form
        // closed already.
        if (!Object.Active) return;
        ReturnItems();
        Object.Active = false;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("MailSendResult", letters.TakeAnswer);
        wiring.Event(EVENTS.CURRENCY_ICON_UPDATE, ShowIcons);
    }

    /// <summary>
    /// Null without a draft or past its last currency: with two currencies, place 2 gives null, and
    /// the field and icon there are hidden.
    /// </summary>
    static Currency? CurrencyAt(int place) => Letters.Draft?.currencies.Keys.ElementAtOrDefault(place);

    void ReturnItems()
    {
        foreach (var slot in attachmentSlots) slot.Discarded();
    }

    void ShowIcons()
    {
        foreach (var (place, icon) in currencyIcons.Index())
        {
            icon.Object.Active = CurrencyAt(place) is not null;
            icon.Picture = CurrencyAt(place)?.Icon ?? Picture.None;
        }
    }
}
