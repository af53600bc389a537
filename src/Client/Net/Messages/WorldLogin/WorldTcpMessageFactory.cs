namespace Selvane;

/// <summary>
/// Reads replies of the world-login server. A frame is taken from the stream whole, whatever it holds, so the next one can be read after
/// it.
/// </summary>
public static class WorldTcpMessageFactory
{
    /// <summary>Waits for a reply; null for one of a type that the client does not know.</summary>
    public static BaseWorldTcpMessage? ReadMessage(SelvaneIncomingMessage incoming) => ReadFrame(incoming, static type => type switch
    {
        WorldTcpMessageType.CharacterResponse => new WorldCharacterResponseMessage(),
        WorldTcpMessageType.CharacterDeleteResponse => new WorldCharacterDeleteResponseMessage(),
        WorldTcpMessageType.CharacterCreateResponse => new WorldCharacterCreateResponseMessage(),
        WorldTcpMessageType.CharacterSelectResponse => new WorldCharacterSelectResponseMessage(),
        WorldTcpMessageType.ServerListResponse => new WorldServerListResponseMessage(),
        WorldTcpMessageType.HeartbeatResponse => new WorldServerLoginHeartbeatResponseMessage(),
        _ => null,
    });

    internal static BaseWorldTcpMessage? ReadFrame(SelvaneIncomingMessage incoming, Func<WorldTcpMessageType, BaseWorldTcpMessage?> create)
    {
        var frame = new SelvaneIncomingMessage(incoming.ReadFrame(), incoming);
        var message = create(frame.ReadWorldTcpMessageType());
        message?.ParseWorldTcpMessage(frame);
        return message;
    }
}
