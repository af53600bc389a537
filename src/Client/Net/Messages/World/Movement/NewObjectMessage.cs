/*
 * Reads and writes the first description of an object: its name, placement, scale, kind and
 * motion. Reading accepts a message that ends before the motion fields, while writing puts them
 * all in.
 */
namespace Selvane;

/// <summary>An object comes into sight.</summary>
public sealed class NewObjectMessage() : TargetMessage(WorldMessageType.NewObject)
{
    public string Name { get; set; } = "";
    public Vector3 Location { get; set; }
    public Quaternion Orientation { get; set; }
    public Vector3 ScaleFactor { get; set; }
    public ObjectNodeType ObjectType { get; set; }
    public bool FollowTerrain { get; set; }
    public Vector3 Direction { get; set; }
    public long LastInterp { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Name = incoming.ReadString();
        Location = incoming.ReadVector();
        Orientation = incoming.ReadQuaternion();
        ScaleFactor = incoming.ReadVector();
        // The cast does not check the number, so a value without a name in the enum is kept as it
        // is.
        ObjectType = (ObjectNodeType)incoming.ReadInt32();
        FollowTerrain = incoming.ReadBool();
        // An object at rest may come without these two.
        if (!incoming.Has(12)) return;
        Direction = incoming.ReadVector();
        // With 12 bytes left only Direction is read and LastInterp stays 0; with 20 both are read.
        if (incoming.Has(8)) LastInterp = incoming.ReadTimestamp();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Name);
        outgoing.Write(Location);
        outgoing.Write(Orientation);
        outgoing.Write(ScaleFactor);
        outgoing.Write((int)ObjectType);
        outgoing.Write(FollowTerrain);
        outgoing.Write(Direction);
        outgoing.Write(LastInterp);
    }
}
