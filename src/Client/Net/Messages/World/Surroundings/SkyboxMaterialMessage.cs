/*
 * Carries a single string, the skybox material, which is the whole body both when read and when
 * written.
 */
namespace Selvane;

public sealed class SkyboxMaterialMessage() : BaseWorldMessage(WorldMessageType.SkyboxMaterial)
{
    public string Material { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Material = incoming.ReadString();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Material);
}
