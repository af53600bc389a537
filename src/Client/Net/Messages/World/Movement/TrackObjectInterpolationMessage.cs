/*
 * Reads what flies, how long it takes, when this was stamped and which socket it aims at; the
 * object aimed at comes first, from the base class, so that call must stay ahead.
 */
namespace Selvane;

/// <summary>Something flies to an object.</summary>
public sealed class TrackObjectInterpolationMessage() : TargetMessage(WorldMessageType.TrackObjectInterpolation)
{
    public long ParticleOid { get; set; }
    public int TimeToImpact { get; set; }
    public long Timestamp { get; set; }
    public string TargetSocket { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        ParticleOid = incoming.ReadInt64();
        TimeToImpact = incoming.ReadInt32();
        Timestamp = incoming.ReadTimestamp();
        TargetSocket = incoming.ReadString();
    }
}
