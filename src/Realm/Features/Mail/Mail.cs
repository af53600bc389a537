/*
 * Handles the requests of the mailbox windows by turning each into a deal of the ledger. Asked
 * finds the letter meant, or refuses; Take, Return and the other handlers then act on it. Pay and
 * SendingBack write the letters that follow from a parcel on delivery, and ClearTheOverdue looks
 * for expired letters every minute.
 */
namespace Realm;

/// <summary>Reading letters, emptying them and sending them back. The ledger keeps the mailboxes and shows their changes.</summary>
[Feature]
public sealed partial class Mail : Feature
{
    /// <summary>
    /// The position by which a request means the letter's coins; things have places from 0 up.
    /// </summary>
    const int Money = -1;

    public Mail(World world) : base(world) => World.Every(60, ClearTheOverdue);

    /// <summary>
    /// The request carries the id as an int, so the letter's long id is cast the same way before
    /// comparing.
    /// </summary>
    static Letter Asked(Player player, Properties request) =>
        player.Belongings.Mail.FirstOrDefault(letter => (int)letter.Id == request.Need<int>("mailID"))
        ?? throw new Refusal("That letter is not there any more.");

    static long[] Enclosed(Character owner, Letter letter) =>
        [.. owner.Belongings.In(Area.Mail).Where(item => item.Spot.Container == letter.Id).Select(item => item.Id)];

    static bool IsUnpaid(Letter letter) => letter is { IsOnDelivery: true, Amount: > 0 };

    [Replies("mail")]
    static IEnumerable<NpcReply> OpenTheBox(Player player) => [new("Mail", "Mail", () => player.Tell("mail_start", []))];

    [Request("inventory.GET_MAIL")]
    void List(Player player) => Ledger.ShowMail(player);

    [Request("inventory.MAIL_READ")]
    void Read(Player player, Properties request) => Ledger.Deal().MarkRead(player, Asked(player, request).Id).CloseOrTell(player);

    [Request("inventory.DELETE_MAIL")]
    void Delete(Player player, Properties request)
    {
        if (!Ledger.Deal().Discard(player, Asked(player, request).Id).Close()) throw new Refusal("There is still something in that letter.");
    }

    [Request("inventory.MAIL_TAKE_ITEM")]
    void Take(Player player, Properties request)
    {
        var letter = Asked(player, request);
        var position = request.Need<int>("itemPos");
        var deal = Ledger.Deal();
        // Payment joins the same deal as the taking, whichever part of an unpaid parcel is asked
        // for first.
        if (IsUnpaid(letter)) Pay(deal, player, letter);
        if (position == Money) deal.Settle(player, letter.Id);
        else deal.Fetch(player, player.Belongings.At(Spot.InLetter(letter.Id, position))?.Id ?? 0, Area.Mail);
        deal.CloseOrTell(player);
    }

    /// <summary>The price goes to the sender by mail; it is owed also when that character is gone.</summary>
    void Pay(Deal deal, Player player, Letter letter)
    {
        // With a sender the price travels in a new letter; without one it is simply taken from the
        // player.
        deal.Settle(player, letter.Id);
        var payment = new Letter(player.Name, Paid + letter.Subject) { Currency = letter.Currency, Amount = letter.Amount };
        if (World.Accounts.FindCharacter(letter.SenderId) is { } sender) deal.Send(player, sender, payment, []);
        else deal.Take(player, World.Book.Find("currencies", letter.Currency)!.Name, letter.Amount);
    }

    [Request("inventory.RETURN_MAIL")]
    void Return(Player player, Properties request) =>
        (SendingBack(player, Asked(player, request)) ?? throw new Refusal("That letter has nobody to go back to.")).CloseOrTell(player);

    /// <summary>Returns parcels that nobody has paid for. Other letters go when their time is over, but not with something in them.</summary>
    void ClearTheOverdue()
    {
        // A letter without an expiry never matches, since comparing null gives false. An unpaid
        // parcel whose sender is gone gives no deal, and stays in the box.
        foreach (var owner in World.Accounts.Characters)
            foreach (var letter in owner.Belongings.Mail.Where(letter => letter.Expires <= Clock.Calendar))
                (IsUnpaid(letter) ? SendingBack(owner, letter) : Ledger.Deal().Discard(owner, letter.Id))?.Close();
    }

    /// <summary>
    /// Gives a deal still to be closed, or null when the sender's character no longer exists. The
    /// new letter is not on delivery, so the sender gets the things back without paying. Discard
    /// stands last because the old letter must be empty by then.
    /// </summary>
    Deal? SendingBack(Character owner, Letter letter)
    {
        if (World.Accounts.FindCharacter(letter.SenderId) is not { } sender) return null;
        var back = new Letter(owner.Name, Returned + letter.Subject, letter.Text) { Currency = letter.Currency, Amount = letter.Money };
        return Ledger.Deal().Settle(owner, letter.Id).Send(owner, sender, back, Enclosed(owner, letter), Area.Mail).Discard(owner, letter.Id);
    }
}
