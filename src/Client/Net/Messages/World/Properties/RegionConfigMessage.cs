/*
 * Carries a region's configuration as one string, which is passed on as it came, without being
 * interpreted here.
 */
namespace Selvane;

public sealed class RegionConfigMessage() : BaseWorldMessage(WorldMessageType.RegionConfig)
{
    public string ConfigString { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming) => ConfigString = incoming.ReadString();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(ConfigString);
}
