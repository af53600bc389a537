/*
 * Reads a scene name, then a flag that decides whether a position follows.
 */
namespace Selvane;

/// <summary>The scene to load, and where the player stands in it.</summary>
public sealed class WorldFileMessage() : BaseWorldMessage(WorldMessageType.WorldFile)
{
    public string WorldFileName { get; set; } = "";
    public bool HasLoc { get; set; }
    public Vector3 Location { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        WorldFileName = incoming.ReadString();
        HasLoc = incoming.ReadBool();
        // Without the flag no vector is in the stream, and Location keeps its default of zero;
        // check HasLoc before using it.
        if (HasLoc) Location = incoming.ReadVector();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(WorldFileName);
}
