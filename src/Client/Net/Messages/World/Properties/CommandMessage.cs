namespace Selvane;

/// <summary>A slash command that is aimed at an object.</summary>
public sealed class CommandMessage() : TargetMessage(WorldMessageType.Command)
{
    public string Command { get; set; } = "";

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Command);
    }
}
