/*
 * Carries one road as a name, its points and a half width that may be missing from the end of a
 * received message. Writing puts out all three, even a width of -1.
 */
namespace Selvane;

public sealed class RoadInfoMessage() : BaseWorldMessage(WorldMessageType.RoadInfo)
{
    /// <summary>
    /// Starts both warnings: a road without a width logs the bare mark first and then the mark with
    /// "Exception", though nothing is thrown.
    /// </summary>
    const string Mark = "!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!! RoadInfoMessage ";

    public string Name { get; set; } = "";
    public List<Vector3> Points { get; private set; } = [];
    /// <summary>-1 when the server does not say.</summary>
    public int HalfWidth { get; set; } = -1;

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Name = incoming.ReadString();
        Points = incoming.ReadList(12, static incoming => incoming.ReadVector());
        // Servers are not meant to send roads any more.
        Log.Warning(Mark);
        // The width comes last, so an older, shorter body still parses and HalfWidth keeps the
        // value it had.
        if (incoming.Has(4)) HalfWidth = incoming.ReadInt32();
        else Log.Warning(Mark + "Exception");
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(Name);
        outgoing.WriteList(Points, static (outgoing, point) => outgoing.Write(point));
        outgoing.Write(HalfWidth);
    }
}
