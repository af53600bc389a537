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
    /// <summary>The amount in a currency that is not defined.</summary>
    public long unknownMoney;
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
            ? new()
            {
                templateId = template, count = reply.Need<int>($"{prefix}ItemCount{place}"), shown = reply[$"{prefix}ItemShown{place}"].ToString(),
            }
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
        var kind = reply.Need<int>(prefix + "CurrencyType");
        var amount = reply.Need<long>(prefix + "CurrencyAmount");
        if (kind > 0 && Inventory.Instance?.GetCurrency(kind) is { } currency) mail.currencies[currency] = amount;
        else if (kind > 0) mail.unknownMoney = amount;
        // Once the price is paid, the rest of the letter is the player's like that of any other.
        mail.cashOnDelivery &= amount > 0;
        return mail;
    }
}

/// <summary>A place in a letter for an item.</summary>
public sealed class MailItem
{
    /// <summary>In a letter that has arrived, what lies here; 0 for nothing.</summary>
    public int templateId;
    public int count = 1;
    /// <summary>The server's description of this very piece, for <see cref="ShownItem"/>; empty where it names no more than the template.</summary>
    public string shown = "";

    /// <summary>Null also while the definition of what lies here has not arrived.</summary>
    public SelvaneInventoryItem? item { get => field ??= ShownItem.Read(shown) ?? (templateId > 0 ? ItemEntries.Make(templateId) : null); set; }

    public bool IsFilled => templateId > 0 || item is not null;
}
