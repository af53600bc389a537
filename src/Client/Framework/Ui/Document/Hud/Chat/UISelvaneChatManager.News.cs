/*
 * Subscribes the chat to the world's events and sorts what they say into its tabs. WireNews
 * connects each event: server, system and admin messages pass through its local Write, while
 * player talk goes to Hear, loot to Receive and combat to FightLine. They all end in Add, which
 * hands the line to the panel of the chosen tab. Since the panels show markup, text is escaped or
 * rendered before it gets there.
 */
using Qel;

namespace Selvane;

// What the events of the world write into the chat. Nothing that another player wrote is taken as markup.
public sealed partial class UISelvaneChatManager
{
    void WireNews()
    {
        Write("CHAT_MSG_SERVER", line => Add(ChatWindowViewEnum.Chat, $"{Time} {line}"));
        Write("CHAT_MSG_SYSTEM", line => Add(ChatWindowViewEnum.Chat, $"{Time} [{Say("Event")}]: {line}", announcementColor));
        // Written to three tabs, in the colour of a fourth, the event log, so that it stands out
        // in each.
        Write(EVENTS.ADMIN_MESSAGE, line =>
        {
            foreach (var panel in (ChatWindowViewEnum[])[ChatWindowViewEnum.Chat, ChatWindowViewEnum.Group, ChatWindowViewEnum.Guild])
                Add(panel, $"{Time} [{Say("Admin")}]: {line}", ColourOf(ChatWindowViewEnum.EventLog));
        });
        Wiring.Reply(EXT_MSGS.ANNOUNCEMENT, reply =>
            Add(ChatWindowViewEnum.EventLog, $"{Time} {ChatText.Escape(ChatText.StripMarkup(reply.Text("AnnouncementText")))}"));
        Wiring.Event("CHAT_MSG_SAY", told => Hear(told.eventArgs));
        Wiring.Event("INVENTORY_EVENT", told => Receive(told.eventArgs));
        Wiring.Event("COMBAT_EVENT", told =>
        {
            if (FightLine.Of(told.eventArgs) is { } line) Add(ChatWindowViewEnum.CombatLog, ChatText.Escape(line));
        });

        // An event without words writes nothing.
        void Write(string name, Action<string> write) => Wiring.Event(name, told =>
        {
            // Translated first and escaped after, so markup in a translation is shown as text too.
            if (ChatText.Escape(QelLocalize.T(ChatIntake.Sentence(told.eventArgs))) is { Length: > 0 } line) write(line);
        });
    }

    Colour ColourOf(ChatWindowViewEnum type) => PanelOf(type).TextColor;

    /// <summary>
    /// The line goes in as markup, so callers must have escaped any foreign text in it. Without a
    /// colour it keeps the one of its tab.
    /// </summary>
    void Add(ChatWindowViewEnum panel, string line, Colour? colour = null) =>
        PanelOf(panel).AddChatMessage(colour is { } own ? $"<color={ColorTypeConverter.ToRGBHex(own)}>{line}</color>" : line);

    void Hear(string?[] args)
    {
        // Needs at least three arguments, a text that is not null and a channel that is a whole
        // number; otherwise nothing is written.
        if (args is not [{ } said, var sender, var channel, ..] || ChatIntake.IsForClients(said) || !int.TryParse(channel, out var number)) return;
        var who = ChatText.Escape(ChatText.Tame(sender ?? ""));
        var text = ChatText.Render(ChatText.Tame(ChatIntake.WithoutSender(said, sender)));
        // A channel that no case names, such as 0 or 7, is dropped silently, and so is the
        // bulletin board's.
        switch (number)
        {
            case 4: Tell(ChatWindowViewEnum.Group, $"{Time} [{Say("Group")}]{(who.Length > 0 ? " " + who : "")}: {text}"); break;
            case 5: Tell(ChatWindowViewEnum.Guild, $"{Time} [{Say("Guild")}] {who}: {text}"); break;
            case 6: Tell(ChatWindowViewEnum.Whisper, $"{Time} [{who}]: {text}"); break;
            case 1: Add(ChatWindowViewEnum.Chat, $"{Time} [{who}]: {text}"); break;
            case >= 10 when number != QelBulletinBoard.Channel: Add(ChatWindowViewEnum.Chat, $"{Time} [{who}]:{text}", instanceColor); break;
            case -1: Add(ChatWindowViewEnum.Chat, $"{Time} [{who}]:{text}", globalColor); break;
        }

        // Also on the first tab, in the colour of its own.
        void Tell(ChatWindowViewEnum own, string line)
        {
            // A guild line, channel 5, is thus added twice: plain to the guild tab, whose labels
            // have the colour already, and wrapped in that colour to the first tab.
            Add(own, line);
            Add(ChatWindowViewEnum.Chat, line, ColourOf(own));
        }
    }

    void Receive(string?[] args)
    {
        // Other inventory events, and a template that is not a number, end here.
        if (args is not [("ItemHarvested" or "ItemLooted") and var kind, var template, var count, ..] || !int.TryParse(template, out var id)) return;
        if (Inventory.Instance?.GetItemByTemplateID(id) is not { } item) return;
        var received = ChatText.Escape($"{Say("Received")} {SelvaneInventoryItem.Translate(item.name)} x{count}");
        // Only a harvested item's line begins with the time.
        Add(ChatWindowViewEnum.EventLog, kind == "ItemHarvested" ? Time + received : received, announcementColor);
    }
}
