namespace Selvane;

/// <summary>Reads messages of the world proxy. Any thread may call it.</summary>
public static class WorldMessageFactory
{
    /// <summary>Reads one message; null, with an error line, for a type that the client does not know.</summary>
    public static BaseWorldMessage? ReadMessage(SelvaneIncomingMessage incoming)
    {
        var oid = incoming.ReadInt64();
        var type = incoming.ReadMessageType();
        if (SelvaneLogger.isLogTrace()) SelvaneLogger.LogTraceMessage($"messageType={type}");
        if (Create(type) is not { } message)
        {
            SelvaneLogger.LogError($"Unhandled world message type: {type}");
            return null;
        }
        message.ParseWorldMessage(oid, incoming);
        return message;
    }

    static BaseWorldMessage? Create(WorldMessageType type) => type switch
    {
        _ => null,
    };
}
