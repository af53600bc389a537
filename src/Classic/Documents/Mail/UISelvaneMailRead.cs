/*
 * Shows the letter that is selected in Mailing and lets the player take from it, answer it or
 * delete it. MAIL_SELECTED leads to StartReadingMail, which marks the letter as read, opens the
 * window and writes the texts. UpdateAttachmentsDisplay then fills items and money and remembers
 * the letter in mailBeingRead, on which the buttons act. It runs again by itself when mail or
 * items change. The mailbox is reached through events only.
 */
using Qel;

namespace Selvane;

/// <summary>A letter with all that it holds.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneMailRead : UISelvaneWindowBase
{
    const int MostItems = 10;

    /// <summary>Makes room when a mailbox in the world opens the list.</summary>
    public bool hideOnShowMailList = true;
    /// <summary>Takes the list's place.</summary>
    public bool hideMailListOnStartRead = true;

    readonly List<UISelvaneMailAttachment> itemSlots = [];
    UISelvaneCurrencyDisplay currencyDisplays = null!;
    /// <summary>
    /// Set only in UpdateAttachmentsDisplay and not cleared on hiding, so the buttons act on the
    /// letter last displayed, whatever is selected since.
    /// </summary>
    MailEntry? mailBeingRead;

    public UISelvaneMailRead() : base("framework/letter") => showOnCenter = false;

    public void StartReadingMail()
    {
        if (Mailing.Instance is not { SelectedMail: { } letter } mail)
        {
            Hide();
            return;
        }
        // A question about another letter goes with it.
        Question.WithdrawAll(this);
        mail.SetMailRead(letter);
        if (!IsVisible)
        {
            LeaveNeighbour();
            Show();
            // As the list, whose place it takes.
            if (Scenes.FindComponent<UISelvaneBank>() is { IsVisible: true } vault) LeaveInSight(vault);
        }
        Need<Label>("sender").Plain = letter.senderName;
        Need<Label>("subject").Plain = letter.subject;
        Need<Label>("message").Plain = letter.message;
        // Must follow Show, because it does nothing while the window is hidden, and mailBeingRead
        // would stay at the letter before.
        UpdateAttachmentsDisplay();
        if (hideMailListOnStartRead) SelvaneEventSystem.DispatchEvent(UISelvaneMailBox.Closes, "");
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
        Hide();
        SelvaneEventSystem.DispatchEvent(UISelvaneMailBox.OpensForReply, letter.senderName, letter.subject);
    }

    /// <summary>Back to the list.</summary>
    public void Return()
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.MAILBOX_OPEN, "");
        // Opening the mailbox already closes this window through CLOSE_READ_MAIL_WINDOW, but only
        // if hideOnShowMailList is set; this call covers the other case.
        Hide();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        currencyDisplays = new() { ReverseOrder = true };
        currencyDisplays.SetElement(window.Need("currency"));
        itemSlots.Clear();
        for (var number = 1; number <= MostItems; number++)
        {
            // Counts the cells found and not the names: if item-3 is missing, item-4 gets place 2.
            // The display uses the same places, so a click takes what the cell shows. The local is
            // new in each round, so each lambda keeps its own.
            var place = itemSlots.Count;
            if (window.Find($"item-{number}") is { } cell) itemSlots.Add(new(cell, () => Take(place)));
        }
        Wiring.Click(window.Need("replay-button"), Reply);
        Wiring.Click(window.Need("delete-button"), DeleteMail);
        Wiring.Click(window.Need("take-button"), TakeCurrency);
        Wiring.Click(window.Need("return-button"), Return);
        Wiring.Event(EVENTS.MAIL_SELECTED, StartReadingMail);
        Wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.ITEM_RELOAD], UpdateAttachmentsDisplay);
        Wiring.Event(EVENTS.CLOSE_MAIL_WINDOW, Hide);
        Wiring.Event(EVENTS.CLOSE_READ_MAIL_WINDOW, () =>
        {
            if (hideOnShowMailList) Hide();
        });
        return true;
    }

    protected override void onWindowCloseButtonClicked()
    {
        Hide();
        // The close button also drops the selection, while a plain Hide leaves it.
        Mailing.Instance?.SelectedMail = null;
    }

    void Take(int place)
    {
        if (mailBeingRead is { } letter) Letters.Take(this, letter, place);
    }

    void UpdateAttachmentsDisplay()
    {
        if (!IsVisible || Mailing.Instance?.SelectedMail is not { } letter) return;
        mailBeingRead = letter;
        // Places beyond the end of the list give null, which hides the cell: with three items,
        // cells 0 to 2 are filled and the rest vanish.
        foreach (var (place, slot) in itemSlots.Index()) slot.SetMailAttachmentData(letter.items.ElementAtOrDefault(place));
        // Only the first currency is shown. A letter without money gives a null currency and an
        // amount of 0, so the take button then depends on the items alone.
        var (currency, amount) = letter.currencies.FirstOrDefault();
        if (currency is null) currencyDisplays.Hide();
        else currencyDisplays.SetData(currency.id, amount);
        Need("on-delivery").Displayed = Letters.IsUnpaid(letter);
        Need("take-button").Displayed = amount > 0 || letter.items.Exists(static item => item.IsFilled);
    }
}
