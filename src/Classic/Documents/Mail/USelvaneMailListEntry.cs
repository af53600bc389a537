/*
 * Fills one row of the mailbox's list; the click handler is attached once and reads the entry
 * field, so the row can be given another letter at any time.
 */
namespace Selvane;

/// <summary>A letter in the list. A click opens it.</summary>
public sealed class USelvaneMailListEntry
{
    readonly Element m_Root, m_itemIcon;
    readonly Label m_senderText, m_subjectText;

    MailEntry? entry;

    public USelvaneMailListEntry(Element row)
    {
        m_Root = row;
        m_itemIcon = row.Need("icon");
        m_senderText = row.Need<Label>("sender");
        m_subjectText = row.Need<Label>("subject");
        row.On<Click>(_ => MailEntryClicked());
    }

    public void SetMailEntryDetails(MailEntry entry)
    {
        this.entry = entry;
        m_senderText.Plain = entry.senderName;
        m_subjectText.Plain = entry.subject.Length > 0 ? entry.subject : Translations.Say("No topic");
        m_itemIcon.Classes.Set("fm-row__icon--read", entry.read);
        // Compared by id, so the mark holds even if the selected letter is a different object.
        m_Root.Classes.Set("qel-row--selected", Mailing.Instance?.SelectedMail?.mailId == entry.mailId);
    }

    /// <summary>
    /// Only sets the selection; the reading window opens on MAIL_SELECTED.
    /// </summary>
    public void MailEntryClicked() => Mailing.Instance!.SelectedMail = entry;
}
