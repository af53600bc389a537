namespace Selvane;

/// <summary>Reads replies of the master server's datagram service.</summary>
public static class MasterMessageFactory
{
    /// <summary>Null for a reply of a type that the client does not know.</summary>
    public static BaseMasterMessage? ReadMessage(SelvaneIncomingMessage incoming)
    {
        if (incoming.ReadMasterMessageType() != MasterMessageType.ResolveResponse) return null;
        var message = new ResolveResponseMessage();
        message.ParseMasterMessage(incoming);
        return message;
    }
}
