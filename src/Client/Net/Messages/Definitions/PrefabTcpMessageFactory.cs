namespace Selvane;

/// <summary>Reads replies of the definition server.</summary>
public static class PrefabTcpMessageFactory
{
    /// <summary>Waits for a reply; null for one of a type that the client does not know.</summary>
    public static DefinitionMessage? ReadMessage(SelvaneIncomingMessage incoming) =>
        (DefinitionMessage?)WorldTcpMessageFactory.ReadFrame(incoming, static type => type switch
    {
        WorldTcpMessageType.PrefabResponse => new PrefabResponseMessage(),
        WorldTcpMessageType.IconPrefabResponse => new IconPrefabResponseMessage(),
        _ => null,
    });
}
