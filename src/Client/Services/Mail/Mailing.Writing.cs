using System.Text;

namespace Selvane;

// The letter that the player writes.
public sealed partial class Mailing
{
    /// <summary>
    /// In bytes. A request goes out in one piece, of which this leaves a quarter to the rest of the letter; a longer one would cost the player
    /// the connection.
    /// </summary>
    const int LongestText = 3000;
    /// <summary>In seconds: a letter without an answer by then will have none, and the next answer is about another.</summary>
    const float LongestWait = 10;

    /// <summary>How many places for items a new letter has.</summary>
    public int itemLimit = 10;

    public MailEntry? MailBeingComposed => desk.Value.mailBeingComposed;

    /// <summary>The letter that the server's last answer was about. Answers name none, and come in the order of the letters.</summary>
    public MailEntry? AnsweredMail => desk.Value.answered;

    /// <summary>
    /// Whether the letter that the server took last is the one that the player writes. Its answer may come when this is another one.
    /// </summary>
    public bool IsDraftSent => MailBeingComposed is { } draft && draft == desk.Value.sent;

    public void StartComposingMail(string recipient = "")
    {
        var mail = new MailEntry { senderName = recipient, items = [.. Enumerable.Range(0, itemLimit).Select(_ => new MailItem())] };
        foreach (var currency in Inventory.Instance?.GetMainCurrencies().OfType<Currency>() ?? []) mail.currencies[currency] = 0;
        desk.Value.mailBeingComposed = mail;
    }

    /// <summary>Puts one more of an item into a place and reserves it. What else lay there is released; null only does that.</summary>
    public void SetMailItem(int gridPos, SelvaneInventoryItem? item)
    {
        if (MailBeingComposed?.items.ElementAtOrDefault(gridPos) is not { } place) return;
        if (item is not null && item == place.item)
        {
            place.count++;
        }
        else
        {
            place.item?.AlterUseCount(-place.count);
            place.item = item;
            place.count = 1;
        }
        item?.AlterUseCount(1);
    }

    /// <param name="position">The currency's place in its group.</param>
    public void SetMailCurrencyAmount(int position, int amount)
    {
        if (MailBeingComposed?.currencies is { } money && money.Keys.FirstOrDefault(one => one.position == position) is { } currency)
            money[currency] = amount;
    }

    /// <summary>Splits a sum among the coins of its group. Coins that the split does not name keep their amounts.</summary>
    public void SetMailCurrencyAmountConvert(int currencyID, long amount)
    {
        if (MailBeingComposed is not { } mail || Inventory.Instance is not { } inventory) return;
        foreach (var (id, share) in inventory.GetConvertedCurrencyValues(currencyID, amount))
            if (inventory.GetCurrency(id) is { } currency) mail.currencies[currency] = share;
    }

    public void SendMail(MailEntry mail)
    {
        desk.Value.mailBeingComposed = mail;
        SendMail();
    }

    /// <summary>Checks nothing but whether the letter can travel, and leaves it as it is: the server may refuse it.</summary>
    /// <returns>False while an earlier letter may still be taken: nothing was sent.</returns>
    public bool SendMail()
    {
        if (MailBeingComposed is not { } mail) return false;
        var posted = desk.Value.posted;
        posted.RemoveAll(static letter => Clock.UnscaledTime - letter.At >= LongestWait);
        if (Encoding.UTF8.GetByteCount(mail.message) > LongestText)
        {
            // This answer overtakes the server's.
            posted.Insert(0, (mail, Clock.UnscaledTime));
            Refuse("The letter is too long.");
            return true;
        }
        Dictionary<string, EncodedValue> request = new() { ["recipient"] = mail.senderName, ["subject"] = mail.subject, ["message"] = mail.message };
        foreach (var (row, place) in mail.items.Index()) request[$"item{row}"] = place.item?.itemId;
        request["numItems"] = mail.items.Count;
        foreach (var (row, (currency, amount)) in mail.currencies.Index())
            (request[$"currencyType{row}"], request[$"currencyAmount{row}"]) = (currency.id, amount);
        request["numCurrencies"] = mail.currencies.Count;
        request["CoD"] = mail.cashOnDelivery;
        if (!NetworkAPI.SendRequest("inventory.SEND_MAIL", request)) return false;
        posted.Add((mail, Clock.UnscaledTime));
        return true;
    }

    /// <summary>In the server's stead, and with its words.</summary>
    static void Refuse(string reason) => MessageDispatcher.Instance.QueueMessage(
        new ExtensionMessage { Properties = { ["ext_msg_subtype"] = "MailSendResult", ["result"] = reason } });

    void TakeSendResult(ReplyReader reply)
    {
        var posted = desk.Value.posted;
        desk.Value.answered = posted.FirstOrDefault().Letter;
        if (posted.Count > 0) posted.RemoveAt(0);
        var result = reply.Need<string>("result");
        ClientAPI.Write(Translations.Find($"Mail result: {result}") ?? $"{Translations.Say("Mail result:")} {Qel.QelLocalize.T(result)}".Trim());
        if (result != "Success") return;
        desk.Value.sent = AnsweredMail;
        Raise(EVENTS.MAIL_SENT);
    }
}
