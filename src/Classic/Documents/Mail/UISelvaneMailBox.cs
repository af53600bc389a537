using Qel;

namespace Selvane;

/// <summary>
/// The mailbox: the letters that have come, or the one that the player writes. A letter is read in <see cref="UISelvaneMailRead"/>.
/// </summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneMailBox : UISelvaneWindowBase, IMailDoor
{
    /// <summary>Events for the mailbox: it closes, or opens with an answer to somebody about something.</summary>
    public const string Closes = "CLOSE_MAIL_LIST_WINDOW", OpensForReply = "MAILBOX_OPEN_COMPOSE";

    /// <summary>Goes as soon as a letter is chosen, and not only when that asks for it.</summary>
    public bool hideMailListOnStartRead;

    readonly BagsAtHand bags = new();

    /// <summary>It stands at the left, so that the bags fit beside it.</summary>
    public UISelvaneMailBox() : base("framework/mailbox") => showOnCenter = false;

    public UISelvaneMailList mailList { get; private set; } = null!;
    public UISelvaneMailCompose mailCompose { get; private set; } = null!;
    public override string MenuBarButton => "toolbar-mailbox";
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.MailWasPressed;

    public override ItemTaker<UISelvaneActivatable>? TakesItems =>
        mailCompose.IsOpen ? new(ItemWork.Add, mailCompose.Enclose) : null;

    public override void Show()
    {
        var writes = IsVisible && mailCompose.IsOpen;
        if (!IsVisible) LeaveNeighbour();
        base.Show();
        // Else what is clicked in the bags would go into a vault that nobody sees.
        if (Scenes.FindComponent<UISelvaneBank>() is { IsVisible: true } vault) LeaveInSight(vault);
        // A letter that is being written stays, also when the box is opened once more.
        if (!writes) ShowList();
        SelvaneEventSystem.DispatchEvent(EVENTS.MAILBOX_OPENED, "");
        // The letter that is being read stands in the same place.
        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_READ_MAIL_WINDOW, "");
    }

    public override void Hide()
    {
        base.Hide();
        mailCompose.Close();
        bags.Close();
    }

    public void ShowList()
    {
        mailCompose.Close();
        bags.Close();
        mailList.Show();
        uiWindowTitle?.Text = Translations.Say("Mailbox");
    }

    public void ShowCompose()
    {
        mailList.Hide();
        mailCompose.StartNewMail();
        bags.Open(this);
        uiWindowTitle?.Text = Translations.Say("New Message");
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        mailList = new(window.Need("inbox"), this);
        mailCompose = new(window.Need("compose"), this);
        mailList.Listen(Wiring);
        mailCompose.Listen(Wiring);
        Wiring.Event(EVENTS.MAILBOX_OPEN, () =>
        {
            Show();
            // It may have been opened by a talk, which then makes room.
            SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        });
        Wiring.Event(OpensForReply, letter =>
        {
            if (letter.eventArgs is not [{ } to, { } subject, ..]) return;
            Show();
            ShowCompose();
            mailCompose.StartReplyMail(to, subject);
        });
        // Whoever has just come learns whether there is mail.
        Mailing.Instance!.RequestMailList();
        return true;
    }
}
