/*
 * Turns a player's request into a letter and sends it, or tells why not. Post reads the rows of
 * things and coins, builds the letter, checks it against the limits and leaves ownership, bound
 * items and money to the deal. Send reports the reason it returns, or "Success" for null.
 */
namespace Realm;

// Letters from one player to another.
public sealed partial class Mail
{
    const int MostLetters = 100, LongestSubject = 100, LongestText = 2000, DaysToPay = 3;
    /// <summary>A request has no more rows than this, whatever it says.</summary>
    const int MostRows = 32;

    /// <summary>By the sender's tier as a patron.</summary>
    static readonly int[] mostItems = [5, 8, 10];

    [Request("inventory.SEND_MAIL")]
    void Send(Player player, Properties request) => player.Tell("MailSendResult", new() { ["result"] = Post(player, request) ?? "Success" });

    /// <summary>Why the letter was not sent; null when it was.</summary>
    string? Post(Player player, Properties request)
    {
        // The client's count is clamped, as Range throws on a negative one: -4 reads no rows, 50
        // reads 32.
        IEnumerable<int> Rows(string count) => Enumerable.Range(0, Math.Clamp(request.Need<int>(count), 0, MostRows));

        long[] items = [.. Rows("numItems").Select(row => request.Find<Oid>($"item{row}").Value).Where(id => id != 0)];
        // Rows without an amount are dropped before anything is counted, so a delivery with a
        // price of 0 becomes an ordinary letter without a time limit.
        var sums = Rows("numCurrencies")
            .Select(row => (Currency: request.Need<int>($"currencyType{row}"), Amount: request.Need<long>($"currencyAmount{row}")))
            .Where(sum => sum.Amount != 0).ToArray();
        var isOnDelivery = request.Need<bool>("CoD") && sums.Length > 0;
        var letter = new Letter(player.Name, request.Need<string>("subject"), request.Need<string>("message"))
        {
            Currency = sums.FirstOrDefault().Currency,
            Amount = sums.FirstOrDefault().Amount,
            IsOnDelivery = isOnDelivery,
            Expires = isOnDelivery ? Clock.Calendar.AddDays(DaysToPay) : null,
        };

        // The first objection is the one the player reads. The recipient is looked up among the
        // accounts' characters and need not be in the world.
        if (World.Accounts.FindCharacter(request.Need<string>("recipient")) is not { } recipient) return "There is nobody of that name.";
        if (Friends.Blocks(recipient, player)) return $"{recipient.Name} takes no letters from you.";
        if (recipient.Belongings.Mail.Count >= MostLetters) return $"The mailbox of {recipient.Name} is full.";
        if (letter.Subject.Length > LongestSubject || letter.Text.Length > LongestText) return "The letter is too long.";
        // The tier is the index into mostItems, so a further tier needs a further entry there.
        if (items.Length > mostItems[World.Get<Patronage>().TierOf(player)]) return "That is too many things for one letter.";
        if (sums.Length > 1) return "A letter holds one kind of coin.";
        if (isOnDelivery && items.Length == 0) return "There is nothing in it to pay for.";

        // Only a failed Close has a hindrance to put into words; those not named here get the
        // general answer.
        var deal = Ledger.Deal().Send(player, recipient, letter, items);
        return deal.Close() ? null : deal.Hindrance switch
        {
            Hindrance.Bound => "A bound item cannot be sent.",
            Hindrance.TooLittleMoney => "You do not have that much.",
            Hindrance.NotOwned => "Something in it is not in your bags.",
            _ => "That cannot be sent.",
        };
    }
}
