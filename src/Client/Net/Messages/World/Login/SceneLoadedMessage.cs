namespace Selvane;

/// <summary>Tells the server that the player can see the world.</summary>
public sealed class SceneLoadedMessage() : BaseWorldMessage(WorldMessageType.SceneLoaded)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming) { }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write("sometext");
}
