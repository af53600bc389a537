/*
 * Holds the worlds that the world-login server offers, with a version, a token and an error text
 * read before them.
 */
namespace Selvane;

public sealed class WorldServerListResponseMessage() : BaseWorldTcpMessage(WorldTcpMessageType.ServerListResponse)
{
    public string Version { get; private set; } = "";
    public byte[] WorldToken { get; private set; } = [];
    /// <summary>Why the server refuses; empty when it does not.</summary>
    public string Error { get; private set; } = "";
    public List<WorldServerEntry> ServerEntries { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Version = incoming.ReadString();
        WorldToken = incoming.ReadBytes();
        Error = incoming.ReadString();
        // The list is read even when Error has a text, so a refusal must still carry one, if only
        // an empty one.
        ServerEntries = incoming.ReadList(4, static incoming => new WorldServerEntry(PropertyMap.ReadOld(incoming)));
    }
}
