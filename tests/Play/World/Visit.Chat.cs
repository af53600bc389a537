using Qel;
using Selvane;

namespace Tests;

// Talking, and reading what was said.
public sealed partial class Visit
{
    public Element Chat => QelChatDock.Instance!.Get<Document>()!.Root!;
    public Element Emotes => QelEmoteWindow.Instance!.Get<Document>()!.Root!;

    /// <summary>The lines of the chat's present tab.</summary>
    public string[] ChatLines => [.. QelChatDock.Instance!.History.Filtered().Select(line => line.Text)];

    /// <summary>Writes a line as a player does, and waits for the realm. The keyboard stays in the field.</summary>
    public async Task Say(string line)
    {
        if (!Router.IsTyping) await Game.Press(Key.Return);
        await Game.Until(() => Router.IsTyping);
        await Game.Type(line);
        await Game.Press(Key.Return);
        await Answered();
    }

    /// <summary>Lets the client hear a line, whatever it is, without a server's checks.</summary>
    public static void Hear(int channel, string who, string text, long oid = 0) =>
        SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, text, who, $"{channel}", oid == 0 ? "" : $"{new OID(oid)}");
}
