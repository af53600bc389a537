namespace Selvane;

/// <summary>Where the world is and the token to enter it: the one reply whose values name their own kinds.</summary>
public sealed class WorldCharacterSelectResponseMessage() : BaseWorldTcpMessage(WorldTcpMessageType.CharacterSelectResponse)
{
    readonly PropertyMap map = new();

    public Dictionary<string, EncodedValue> Properties => map.Properties;

    public override void ParseMessage(SelvaneIncomingMessage incoming) => map.ParseMessage(incoming);
}
