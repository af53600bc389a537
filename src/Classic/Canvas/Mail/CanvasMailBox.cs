using Qel;

namespace Selvane;

/// <summary>The mailbox: the letters, or the one that the player writes.</summary>
public sealed class CanvasMailBox : CanvasWindowBase, IMailDoor
{
    public CanvasMailList mailList = null!;
    public CanvasMailCompose mailCompose = null!;
    public CanvasMailRead mailRead = null!;

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems =>
        mailCompose.Object.Active ? new(ItemWork.Add, mailCompose.Enclose) : null;

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.MailWasPressed;

    public void ShowList()
    {
        mailCompose.Close();
        mailList.Object.Active = true;
        titleBar?.SetPanelTitle("Mailbox");
        Mailing.Instance!.RequestMailList();
        mailList.Refresh();
    }

    public void ShowCompose()
    {
        if (!IsOpen) Show();
        mailList.Object.Active = false;
        mailCompose.Object.Active = true;
        mailCompose.StartNewMail();
        titleBar?.SetPanelTitle("New Message");
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.MAILBOX_OPEN, Show);
        wiring.Event(EVENTS.SHOW_MAIL, () =>
        {
            Show();
            mailRead.Hide();
        });
        wiring.Event(EVENTS.CLOSE_MAIL_WINDOW, Hide);
        wiring.Event(EVENTS.MAIL_UPDATE, () =>
        {
            if (IsOpen) mailList.Refresh();
        });
        wiring.Event(EVENTS.MAIL_SENT, () =>
        {
            if (mailCompose.IsActive && Mailing.Instance is { IsDraftSent: true }) ShowList();
        });
    }

    protected override void Shown()
    {
        // A letter that is being written stays, also when the box is opened once more.
        if (!mailCompose.Object.Active) ShowList();
        // A talk makes room. It has not ended, so a merchant stays open.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        SelvaneEventSystem.DispatchEvent(EVENTS.MAILBOX_OPENED, "");
    }

    protected override void Hidden()
    {
        mailCompose.Close();
        mailRead.Hide();
    }
}
