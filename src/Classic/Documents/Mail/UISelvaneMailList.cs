/*
 * Shows the letters that Mailing knows in a ListView, with a notice in their place when there are
 * none. Show asks the server for the list and fills the view at once with what is already known;
 * MAIL_UPDATE fills it again later.
 */
namespace Selvane;

/// <summary>The letters in the mailbox, in the server's order.</summary>
public sealed class UISelvaneMailList
{
    const float RowHeight = 112;

    readonly UISelvaneMailBox mailBox;
    readonly Element m_Root, nothing;
    readonly ListView mailList;
    bool showing;

    public UISelvaneMailList(Element element, UISelvaneMailBox mailBox)
    {
        m_Root = element;
        this.mailBox = mailBox;
        mailList = element.Need<ListView>("mail-list");
        nothing = element.Need("no-mail");
        mailList.RowHeight = RowHeight;
        mailList.MakeRow = MakeRow;
        mailList.BindRow = static (row, index) =>
        {
            // The row's index is looked up in Mailing and not in Items, so the two must agree in
            // order; Refresh copies the list afresh for that. When no letter is found, the row
            // keeps what it had.
            if (Mailing.Instance?.GetMailEntry(index) is { } letter) ((USelvaneMailListEntry)row.UserData!).SetMailEntryDetails(letter);
        };
    }

    public void Show()
    {
        showing = m_Root.Displayed = true;
        Mailing.Instance!.RequestMailList();
        Refresh();
    }

    public void Hide() => showing = m_Root.Displayed = false;

    public void Refresh()
    {
        MailEntry[] letters = [.. Mailing.Instance?.MailList ?? []];
        mailList.Items = letters;
        nothing.Displayed = letters.Length == 0;
    }

    internal void Listen(Wiring wiring)
    {
        wiring.Click(m_Root.Need("new-message-button"), mailBox.ShowCompose);
        wiring.Event(EVENTS.SHOW_MAIL, mailBox.Show);
        wiring.Event(EVENTS.MAIL_UPDATE, () =>
        {
            // A hidden list skips the update, since Show refreshes it anyway.
            if (showing) Refresh();
        });
        wiring.Events([EVENTS.CLOSE_MAIL_WINDOW, UISelvaneMailBox.Closes], mailBox.Hide);
        wiring.Event(EVENTS.MAIL_SELECTED, () =>
        {
            if (mailBox.hideMailListOnStartRead) mailBox.Hide();
            // Filling the list again moves the selection mark to the chosen row.
            Refresh();
        });
    }

    static Element MakeRow()
    {
        var row = Layout.Need("framework/mail-row").CreateOne();
        row.UserData = new USelvaneMailListEntry(row);
        return row;
    }
}
