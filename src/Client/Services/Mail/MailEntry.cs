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

    /// <summary>Gives a way to the letter, so that no definition is asked for until the whole list is known to be sound.</summary>
    internal static Func<MailEntry> Read(ReplyReader reply, string prefix)
    {
        (int Template, int Count) Enclosed(int place) => reply.Need<int>($"{prefix}ItemTemplate{place}") is > 0 and var template
            ? (template, reply.Need<int>($"{prefix}ItemCount{place}"))
            : (0, 1);

        var mail = new MailEntry
        {
            mailId = reply.Need<int>(prefix + "ID"),
            senderOid = reply.Optional<OID>(prefix + "SenderOid"),
            senderName = reply.Need<string>(prefix + "SenderName"),
            subject = reply.Need<string>(prefix + "Subject"),
            message = reply.Need<string>(prefix + "Message"),
            cashOnDelivery = reply.Need<bool>(prefix + "CoD"),
            read = reply.Need<bool>(prefix + "Read"),
            expiresAtMs = reply[prefix + "Expiry"].ToLong(),
        };
        var goods = reply.NeedRows(prefix + "NumItems").Select(Enclosed).ToArray();
        var (kind, amount) = (reply.Need<int>(prefix + "CurrencyType"), reply.Need<long>(prefix + "CurrencyAmount"));
        return () => mail.Holding(goods, kind, amount);
    }

    /// <summary>An item or a currency without a definition costs only its own place.</summary>
    MailEntry Holding((int Template, int Count)[] goods, int kind, long amount)
    {
        foreach (var (template, count) in goods)
            items.Add(new() { item = template > 0 ? Inventory.Instance?.GetItemByTemplateID(template) : null, count = count });
        if (kind > 0 && Inventory.Instance?.GetCurrency(kind) is { } currency) currencies[currency] = amount;
        return this;
    }
}

/// <summary>A place in a letter for an item.</summary>
public sealed class MailItem
{
    public SelvaneInventoryItem? item;
    public int count = 1;
}
