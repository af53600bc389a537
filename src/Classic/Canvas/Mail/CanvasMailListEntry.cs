/*
 * Fills one row from a MailEntry and keeps that entry, so that a click can make it the
 * SelectedMail of Mailing.
 */
namespace Selvane;

/// <summary>A letter in the list. A click opens it.</summary>
public sealed class CanvasMailListEntry : CanvasPart, IClickable
{
    public CanvasLabel RichSenderText = null!, RichSubjectText = null!;
    public CanvasToggle selectedImage = null!;

    /// <summary>Lit until the letter has been read.</summary>
    public CanvasPicture unread = null!;

    MailEntry? entry;

    public void SetMailEntryDetails(MailEntry entry)
    {
        this.entry = entry;
        RichSenderText.Plain = entry.senderName;
        if (entry.subject.Length > 0) RichSubjectText.Plain = entry.subject;
        else RichSubjectText.Text = "No topic";
        // Compared by mailId and not by object, so the mark also finds its letter when the
        // selection is held in another MailEntry.
        selectedImage.SetSilently(Mailing.Instance?.SelectedMail?.mailId == entry.mailId);
        unread.Enabled = !entry.read;
    }

    public void MailEntryClicked() => Mailing.Instance!.SelectedMail = entry;
    public void OnPointerClick(CanvasPointer pointer) => MailEntryClicked();
}
