using Qel;

namespace Selvane;

/// <summary>The player's mailbox: its letters, the one that is chosen, and the box in the world at which it was opened.</summary>
[Service]
public sealed partial class Mailing : SoleService<Mailing>
{
    /// <summary>In metres: further from the box, the window closes.</summary>
    public const float Reach = 5;
    /// <summary>In place of an item's position, it asks for the money.</summary>
    const int Money = -1;

    sealed class Desk
    {
        public List<MailEntry> mailList = [];
        public MailEntry? selectedMail, mailBeingComposed, answered, sent;
        /// <summary>Sent letters without an answer, in the order in which the server will answer them.</summary>
        public readonly List<(MailEntry Letter, double At)> posted = [];
        public Vector3 mailboxLocation;
    }

    readonly PerCharacter<Desk> desk = new();

    /// <summary>In the server's order.</summary>
    public IReadOnlyList<MailEntry> MailList => desk.Value.mailList;
    public bool HasUnread => MailList.Any(static letter => !letter.read);
    /// <summary>Zero for none.</summary>
    public Vector3 MailboxLocation => desk.Value.mailboxLocation;

    /// <summary>Each new list replaces it with its newer self; it stays when the list has it no more.</summary>
    public MailEntry? SelectedMail
    {
        get => desk.Value.selectedMail;
        set
        {
            desk.Value.selectedMail = value;
            Raise(EVENTS.MAIL_SELECTED);
        }
    }

    public MailEntry? GetMailEntry(int pos) => MailList.ElementAtOrDefault(pos);

    public MailEntry? GetMailEntryById(int id) => desk.Value.mailList.Find(mail => mail.mailId == id);

    public void RequestMailList() => NetworkAPI.SendRequest("inventory.GET_MAIL");

    /// <summary>Opens the mailbox that stands at a place.</summary>
    public void RequestMailList(float x, float y, float z)
    {
        RequestMailList();
        desk.Value.mailboxLocation = new(x, y, z);
        Raise(EVENTS.SHOW_MAIL);
    }

    public void SetMailRead(MailEntry mail)
    {
        mail.read = true;
        AskAbout(mail, "inventory.MAIL_READ");
    }

    public void ReturnMail(MailEntry mail) => AskAbout(mail, "inventory.RETURN_MAIL");

    public void DeleteMail(MailEntry mail) => AskAbout(mail, "inventory.DELETE_MAIL");

    /// <summary>Out of the <see cref="SelectedMail"/>.</summary>
    public void TakeMailItem(int itemNum)
    {
        if (SelectedMail is { } mail) TakeMailItem(mail, itemNum);
    }

    public void TakeMailItem(MailEntry mail, int itemNum) =>
        NetworkAPI.SendRequest("inventory.MAIL_TAKE_ITEM", new() { ["mailID"] = mail.mailId, ["itemPos"] = itemNum });

    public void TakeMailCurrency(MailEntry mail) => TakeMailItem(mail, Money);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("MailList", TakeList);
        wiring.Reply("MailSendResult", TakeSendResult);
    }

    protected override void OnFrame()
    {
        if (MailboxLocation == Vector3.Zero || QelSafeClient.Player is not { } player) return;
        if (Vector3.Distance(player.Position, MailboxLocation) <= Reach) return;
        desk.Value.mailboxLocation = Vector3.Zero;
        Raise(EVENTS.CLOSE_MAIL_WINDOW);
    }

    void TakeList(ReplyReader reply)
    {
        var letters = reply.NeedRows("numMail").Select(row => MailEntry.Read(reply, $"mail_{row}")).ToList();
        var hasGrown = letters.Count > MailList.Count;
        desk.Value.mailList = letters;
        if (SelectedMail is { } chosen) desk.Value.selectedMail = GetMailEntryById(chosen.mailId) ?? chosen;
        if (!HasUnread) Raise(EVENTS.NO_NEW_MAIL);
        else if (hasGrown) Raise(EVENTS.NEW_MAIL);
        Raise(EVENTS.MAIL_UPDATE);
    }

    static void AskAbout(MailEntry mail, string request) => NetworkAPI.SendRequest(request, new() { ["mailID"] = mail.mailId });

    static void Raise(string name) => SelvaneEventSystem.DispatchEvent(name, "");
}
