/*
 * Carries a list of UI modules and, optionally, a key bindings file at the end.
 */
namespace Selvane;

public sealed class UiThemeMessage() : BaseWorldMessage(WorldMessageType.UiTheme)
{
    public List<string> UiModules { get; private set; } = [];
    public string? KeyBindingsFile { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        UiModules = incoming.ReadList(4, static incoming => incoming.ReadString());
        if (incoming.Has(4)) KeyBindingsFile = incoming.ReadString();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.WriteList(UiModules, static (outgoing, module) => outgoing.Write(module));
        // Null leaves the field out, and the reader finds too few bytes for a string; an empty
        // name is still written.
        if (KeyBindingsFile is not null) outgoing.Write(KeyBindingsFile);
    }
}
