/*
 * Adds an outcome and a text to a timestamped message. The base part comes first in both
 * directions, and a subclass may pass its own message type.
 */
namespace Selvane;

public class LoginResponseMessage(WorldMessageType type = WorldMessageType.LoginResponse) : TimestampedMessage(type)
{
    public bool Success { get; set; }
    /// <summary>The reason when the login was refused.</summary>
    public string Message { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Success = incoming.ReadBool();
        // The text is read after a success too, since it is part of the layout either way.
        Message = incoming.ReadString();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Success);
        outgoing.Write(Message);
    }
}
