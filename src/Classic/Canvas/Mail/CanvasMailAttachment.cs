/*
 * Shows what one place of a letter holds, or hides itself when that place is empty, and passes its
 * slotNum to Letters when the player takes the item.
 */
namespace Selvane;

/// <summary>Something that a letter holds. A click takes it out.</summary>
public sealed class CanvasMailAttachment : CanvasPart
{
    public CanvasItemDisplay display = null!;

    public int slotNum;

    public void SetMailAttachmentData(MailItem? enclosed, int slot)
    {
        slotNum = slot;
        Object.Active = enclosed is { IsFilled: true };
        if (enclosed?.item is not { } item)
        {
            display.Reset();
            return;
        }
        // The amount is kept beside the item, so it is copied onto it before the display gets it.
        item.count = enclosed.count;
        display.SetItemData(item, null);
    }

    public void TakeMailAttachment()
    {
        if (Mailing.Instance?.SelectedMail is { } letter) Letters.Take(this, letter, slotNum);
    }
}
