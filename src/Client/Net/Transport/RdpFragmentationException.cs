namespace Selvane;

/// <summary>A message is larger than the other side takes in one datagram; the client never splits one.</summary>
public sealed class RdpFragmentationException(int dataLength, int dataCapacity)
    : Exception($"packet size {dataLength} is too large for connection with max of {dataCapacity}")
{
    public int DataLength { get; } = dataLength;
    public int DataCapacity { get; } = dataCapacity;
}
