/*
 * Reads and writes one mesh with its submeshes. Read creates the wanted subclass and lets its
 * ParseMessage override fill it, so each layout has its own parser while the callers share one way
 * in. An empty submesh list is kept as null and written back as an empty one.
 */
namespace Selvane;

/// <summary>A model file, the parts of it that are shown, and the look that the object wears.</summary>
public class MeshInfo
{
    public string MeshFile { get; set; } = "";
    public List<SubmeshInfo>? SubmeshList { get; set; }
    public int DisplayID { get; set; } = -1;

    internal static MeshInfo Read<T>(SelvaneIncomingMessage incoming) where T : MeshInfo, new()
    {
        var mesh = new T();
        mesh.ParseMessage(incoming);
        return mesh;
    }

    public virtual void ParseMessage(SelvaneIncomingMessage incoming)
    {
        MeshFile = incoming.ReadString();
        // The 16 is the least an entry takes: 4 bytes for each of two strings and 4 for each of
        // two bools. Constructor arguments run before the initializer, which keeps the reads in
        // wire order.
        SubmeshList = ReadSubmeshes(incoming, 16, static incoming => new(incoming.ReadString(), incoming.ReadString())
        {
            CastShadows = incoming.ReadBool(),
            ReceiveShadows = incoming.ReadBool(),
        });
        DisplayID = incoming.ReadInt32();
    }

    public void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(MeshFile);
        outgoing.WriteList(SubmeshList ?? [], static (outgoing, submesh) =>
        {
            outgoing.Write(submesh.SubmeshName);
            outgoing.Write(submesh.MaterialName);
            outgoing.Write(submesh.CastShadows);
            outgoing.Write(submesh.ReceiveShadows);
        });
        outgoing.Write(DisplayID);
    }

    /// <summary>A whole model, of which no part is named, has no list.</summary>
    private protected static List<SubmeshInfo>? ReadSubmeshes(SelvaneIncomingMessage incoming, int bytesEach,
        Func<SelvaneIncomingMessage, SubmeshInfo> read) =>
        incoming.ReadList(bytesEach, read) is { Count: > 0 } submeshes ? submeshes : null;
}
