/*
 * Holds the meshes of an object and a flag for loading; the meshes read and write themselves, and
 * a subclass can replace the parsing through the protected setter.
 */
namespace Selvane;

/// <summary>How an object looks.</summary>
public class ModelInfoMessage(WorldMessageType type = WorldMessageType.ModelInfo) : BaseWorldMessage(type)
{
    public List<MeshInfo> ModelInfo { get; protected set; } = [];
    public bool ForceInstantLoad { get; private set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        // A mesh takes at least 12 bytes: file name 4, submesh count 4, display id 4.
        ModelInfo = incoming.ReadList(12, static incoming => MeshInfo.Read<MeshInfo>(incoming));
        ForceInstantLoad = incoming.ReadBool();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.WriteList(ModelInfo, static (outgoing, mesh) => mesh.WriteMessage(outgoing));
        outgoing.Write(ForceInstantLoad);
    }
}
