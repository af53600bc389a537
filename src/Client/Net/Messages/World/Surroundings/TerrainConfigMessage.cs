/*
 * Carries a terrain configuration as two strings, first its kind and then its text. Neither is
 * checked or interpreted here, and reading and writing must keep the same order.
 */
namespace Selvane;

public sealed class TerrainConfigMessage() : BaseWorldMessage(WorldMessageType.TerrainConfig)
{
    public string ConfigKind { get; set; } = "";
    public string ConfigString { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        ConfigKind = incoming.ReadString();
        ConfigString = incoming.ReadString();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(ConfigKind);
        outgoing.Write(ConfigString);
    }
}
