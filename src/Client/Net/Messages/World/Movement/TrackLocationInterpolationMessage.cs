namespace Selvane;

/// <summary>Something flies to a place. No server has settled how this travels, so its body is left unread.</summary>
public sealed class TrackLocationInterpolationMessage() : BaseWorldMessage(WorldMessageType.TrackLocationInterpolation)
{
    public long ParticleOid { get; set; }
    public int TimeToImpact { get; set; }
    public Vector3 Location { get; set; }
    public long Timestamp { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) { }
}
