using Selvane;

namespace Qel;

/// <summary>Makes a line of the chat out of each event that has something to tell.</summary>
static class ChatIntake
{
    /// <summary>Parties talk to one another's clients in lines that carry this.</summary>
    const string PartyProtocol = "#QELP:";

    public static readonly string[] Events =
        ["CHAT_MSG_SERVER", "CHAT_MSG_SAY", "CHAT_MSG_SYSTEM", "ADMIN_MESSAGE", "PVP_MESSAGE", "COMBAT_EVENT", "INVENTORY_EVENT"];

    /// <summary>Null for an event that is not shown.</summary>
    public static ChatLine? Read(string eventType, string?[] args, string? whisperTo) => eventType switch
    {
        "INVENTORY_EVENT" => Loot(args),
        "COMBAT_EVENT" => CombatSentences.FormatCombat(args) is { } sentence ? new("combat", "Combat", QelLocalize.T(sentence)) : null,
        "CHAT_MSG_SAY" => Talk(args, whisperTo),
        "CHAT_MSG_SYSTEM" => Notice("system", "System", args),
        "CHAT_MSG_SERVER" => Notice("events", "Server", args),
        "PVP_MESSAGE" => Notice("pvp", "PvP", args),
        "ADMIN_MESSAGE" => Notice("events", "Announcement", args),
        _ => null,
    };

    /// <summary>The server's own words, without their markup and not yet translated.</summary>
    public static string Sentence(string?[] args) => ChatText.StripMarkup(args.FirstOrDefault() ?? "");

    /// <summary>Whether a line is from one client to another, and not for people.</summary>
    public static bool IsForClients(string text) => text.Contains(PartyProtocol, StringComparison.Ordinal);

    static ChatLine Notice(string chan, string who, string?[] args) => new(chan, who, QelLocalize.T(Sentence(args)));

    static ChatLine? Loot(string?[] args)
    {
        if (args is not [("ItemHarvested" or "ItemLooted") and var kind, var template, var count, ..]) return null;
        if (!int.TryParse(template, out var id) || Inventory.Instance?.GetItemByTemplateID(id) is not { } item) return null;
        return new("system", "System", QelLocalize.T($"{(kind == "ItemLooted" ? "Looted" : "Received")} {item.ShownName} x{count}"));
    }

    static ChatLine? Talk(string?[] args, string? whisperTo)
    {
        if (args is not [{ } text, var who, var channel, ..] || IsForClients(text)) return null;
        var number = channel.AsInt() ?? 0;
        if (number == QelBulletinBoard.Channel) return null;
        var chan = ChatChannels.ChanOf(number);
        if (chan == "whisper") text = WithoutSender(WithoutSender(text, who), whisperTo);
        return new(chan, ChatText.Tame(who ?? ""), text, CombatArgs.ParseOid(args.ElementAtOrDefault(3)));
    }

    /// <summary>Some servers also write the sender into a whisper.</summary>
    public static string WithoutSender(string text, string? name) =>
        $"[from {name}]:" is var tag && text.StartsWith(tag, StringComparison.Ordinal) ? text[tag.Length..].TrimStart() : text;
}
