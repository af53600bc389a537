namespace Selvane;

/// <summary>As a direction message, with the way the object looks. The two sides end it differently.</summary>
public sealed class DirLocOrientMessage() : DirectionMessage(WorldMessageType.DirLocOrient)
{
    public Quaternion Orientation { get; set; }

    /// <summary>Whether the server demands that the object is there now.</summary>
    public bool Correction { get; set; }

    /// <summary>The number of the player's update, on its way to the server.</summary>
    public long UpdateId { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Orientation = incoming.ReadQuaternion();
        if (incoming.Has(4)) Correction = incoming.ReadBool();
        else Log.Error("Exception DirLocOrientMessage the correction flag is missing");
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Orientation);
        outgoing.Write(UpdateId);
    }
}
