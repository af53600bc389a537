namespace Selvane;

/// <summary>A letter in the mailbox, or the one that is being written.</summary>
public sealed class MailEntry
{
    public int mailId = -1;
    public OID? senderOid;
    /// <summary>In the letter that is being written, the recipient.</summary>
    public string senderName = "";
    public string subject = "", message = "";
    public List<MailItem> items = [];
    public OrderedDictionary<Currency, long> currencies = [];
    /// <summary>The money is not enclosed: it is the price of the items.</summary>
    public bool cashOnDelivery;
    public bool read;
    /// <summary>In Unix time; 0 for a letter that stays.</summary>
    public long expiresAtMs;

    public Currency? GetMainCurrency() => currencies.Keys.FirstOrDefault();

    /// <summary>An item or a currency without a definition costs only its own place.</summary>
    internal static MailEntry Read(ReplyReader reply, string prefix)
    {
        MailItem Enclosed(int place) => reply.Need<int>($"{prefix}ItemTemplate{place}") is > 0 and var template
            ? new() { item = ItemEntries.Make(template), count = reply.Need<int>($"{prefix}ItemCount{place}") }
            : new();

        var mail = new MailEntry
        {
            mailId = reply.Need<int>(prefix + "ID"),
            senderOid = reply.Optional<OID>(prefix + "SenderOid"),
            senderName = reply.Need<string>(prefix + "SenderName"),
            subject = reply.Need<string>(prefix + "Subject"),
            message = reply.Need<string>(prefix + "Message"),
            items = [.. reply.NeedRows(prefix + "NumItems").Select(Enclosed)],
            cashOnDelivery = reply.Need<bool>(prefix + "CoD"),
            read = reply.Need<bool>(prefix + "Read"),
            expiresAtMs = reply[prefix + "Expiry"].ToLong(),
        };
        var (kind, amount) = (reply.Need<int>(prefix + "CurrencyType"), reply.Need<long>(prefix + "CurrencyAmount"));
        if (kind > 0 && Inventory.Instance?.GetCurrency(kind) is { } currency) mail.currencies[currency] = amount;
        return mail;
    }
}

/// <summary>A place in a letter for an item.</summary>
public sealed class MailItem
{
    public SelvaneInventoryItem? item;
    public int count = 1;
}
