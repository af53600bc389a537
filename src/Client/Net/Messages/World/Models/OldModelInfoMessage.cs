/*
 * Parses meshes through OldMeshInfo, at least 8 bytes each, and reads no load flag after them.
 */
namespace Selvane;

public sealed class OldModelInfoMessage() : ModelInfoMessage(WorldMessageType.OldModelInfo)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming) =>
        ModelInfo = incoming.ReadList(8, static incoming => MeshInfo.Read<OldMeshInfo>(incoming));
}
