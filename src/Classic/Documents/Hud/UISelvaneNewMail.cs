using Qel;

namespace Selvane;

/// <summary>Tells beside the portrait that there is mail. A click opens the mailbox.</summary>
public sealed class UISelvaneNewMail : ListeningComponent
{
    Element image = null!;

    public void Click() => SelvaneEventSystem.DispatchEvent(EVENTS.MAILBOX_OPEN, "");
    public void Show() => image.Displayed = true;
    public void Hide() => image.Displayed = false;

    protected override void Listen(Wiring wiring)
    {
        image = Get<Document>()!.Root!.Need("MailButton");
        wiring.ClickOnce(image, Click);
        wiring.Event(EVENTS.NEW_MAIL, Show);
        wiring.Events([EVENTS.NO_NEW_MAIL, EVENTS.MAILBOX_OPENED], Hide);
        // It is made anew in every scene, and the letters may have come long before.
        image.Displayed = Mailing.Instance?.HasUnread ?? false;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/new-mail", DocumentUi.Hud);
        owner.Add<UISelvaneNewMail>();
    }
}
