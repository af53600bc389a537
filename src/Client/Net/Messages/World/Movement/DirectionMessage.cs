/*
 * Adds a direction and a location to a timestamped message, in that order both ways.
 * DirLocOrientMessage calls these methods and appends its own fields, so a change of layout here
 * shifts that message too.
 */
namespace Selvane;

/// <summary>Where an object was at a time, and which way it moved.</summary>
public class DirectionMessage(WorldMessageType type = WorldMessageType.Direction) : TimestampedMessage(type)
{
    public Vector3 Direction { get; set; }
    public Vector3 Location { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Direction = incoming.ReadVector();
        Location = incoming.ReadVector();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Direction);
        outgoing.Write(Location);
    }
}
