namespace Selvane;

/// <summary>As older servers describe a model: without shadows to choose and without a look of its own.</summary>
public sealed class OldMeshInfo : MeshInfo
{
    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        MeshFile = incoming.ReadString();
        SubmeshList = ReadSubmeshes(incoming, 8, static incoming => new(incoming.ReadString(), incoming.ReadString()));
    }
}
