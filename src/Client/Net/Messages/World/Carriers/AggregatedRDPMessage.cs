namespace Selvane;

/// <summary>Several messages sent as one.</summary>
public sealed class AggregatedRDPMessage() : BaseWorldMessage(WorldMessageType.AggregatedRDP)
{
    public List<BaseWorldMessage> SubMessages { get; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        for (var left = incoming.ReadCount(4); left > 0; left--)
        {
            var part = incoming.ReadPart();
            try
            {
                if (WorldMessageFactory.ReadMessage(part) is { } message) SubMessages.Add(message);
            }
            catch (Exception exception)
            {
                // The others are whole; one broken message must not take them along.
                SelvaneLogger.LogError($"A message among others could not be read: {exception.Message}");
            }
        }
    }
}
