namespace Selvane;

/// <summary>Lit while there are letters that nobody has read. A click opens the mailbox.</summary>
public sealed class CanvasNewMail : ListeningComponent
{
    public CanvasPicture? image;

    public void Show() => image?.Enabled = true;
    public void Hide() => image?.Enabled = false;

    public void Click()
    {
        // The mark goes, and the second click would fall on the ground.
        Router.CountOnce();
        SelvaneEventSystem.DispatchEvent(EVENTS.MAILBOX_OPEN, "");
    }

    protected override void OnCreated()
    {
        image ??= Get<CanvasPicture>();
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.NEW_MAIL, Show);
        wiring.Events([EVENTS.NO_NEW_MAIL, EVENTS.MAILBOX_OPENED], Hide);
        // It is made anew in every scene, and the letters may have come long before.
        if (Mailing.Instance?.HasUnread is true) Show();
    }
}
