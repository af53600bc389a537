namespace Selvane;

/// <summary>The player leaves the world: a wish of the client, and the server's answer to it.</summary>
public sealed class LogoutMessage() : BaseWorldMessage(WorldMessageType.Logout)
{
    public bool Success { get; private set; }
    public bool LogoutToCharacterSelection { get; private set; }
    /// <summary>Lets the player back in to choose another character.</summary>
    public byte[]? AuthToken { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Success = incoming.ReadBool();
        LogoutToCharacterSelection = incoming.ReadBool();
        if (!Success || !LogoutToCharacterSelection) return;
        incoming.ReadInt32();
        AuthToken = incoming.ReadBytes();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(true);
        outgoing.Write("test");
    }
}
