/*
 * Lets companions deal with unread letters when their mail list arrives: they send back what they
 * cannot pay for, empty the rest and answer the writer. Emptying goes through the same request as
 * a player's, so Take also handles the payment. FillWith uses Deliver to fill a mailbox for
 * practice.
 */
namespace Realm;

// What companions do with the letters that players write to them, and letters to practise on.
public sealed partial class Mail
{
    const string Paid = "Paid: ", Returned = "Returned: ";

    [Manner("MailList")]
    void OpenTheirMail(Companion companion, Properties list)
    {
        foreach (var letter in companion.Belongings.Mail.Where(letter => !letter.IsRead))
        {
            // Letters whose writer is not found as a remote player stay unread, and are looked at
            // again with the next list.
            if (World.FindPlayer(letter.SenderId) is not RemotePlayer writer) continue;
            if (IsUnpaid(letter) && !Affords(companion, letter))
            {
                SendingBack(companion, letter)?.Close();
                continue;
            }
            Empty(companion, letter);
            // Notices that Pay and SendingBack write are emptied but not answered; the prefixes
            // must stay the same in all three places.
            if (letter.Subject.StartsWith(Paid, StringComparison.Ordinal) || letter.Subject.StartsWith(Returned, StringComparison.Ordinal)) continue;
            var subject = letter.Subject.StartsWith("RE:", StringComparison.OrdinalIgnoreCase) ? letter.Subject : $"RE: {letter.Subject}";
            Ledger.Deal().Send(companion, writer, new(companion.Name, subject, Data.Text("answer")), []).Close();
        }
    }

    /// <summary>A companion is given what a fair price takes.</summary>
    bool Affords(Companion companion, Letter letter) =>
        companion.Answers == Answers.Yes && letter.Amount <= Data.Long("companions pay at most")
        && Ledger.Deal().Give(companion, World.Book.Find("currencies", letter.Currency)!.Name, letter.Amount).Close();

    void Empty(Companion companion, Letter letter)
    {
        Ledger.Deal().MarkRead(companion, letter.Id).Close();
        // Things first, at places 0 and up, then the money. The discard comes last because a
        // letter with something in it cannot be discarded.
        foreach (var position in Enumerable.Range(0, letter.Places).Append(Money))
            companion.Ask("inventory.MAIL_TAKE_ITEM", new() { ["mailID"] = (int)letter.Id, ["itemPos"] = position });
        Ledger.Deal().Discard(companion, letter.Id).Close();
    }

    /// <summary>Fills the mailbox with so many of the veteran's letters, round and round.</summary>
    [Practice("letters")]
    void FillWith(Player player, int count = 7)
    {
        var samples = Data.Parts("to the veteran");
        // The inner Max keeps the upper bound from falling below 0, at which Clamp would throw.
        // With 97 letters in the box, a count of 7 gives 3.
        var room = Math.Clamp(count, 0, Math.Max(0, MostLetters - player.Belongings.Mail.Count));
        Deliver(player, Enumerable.Range(0, room).Select(n => samples[n % samples.Length]));
    }
}
