namespace Selvane;

public partial class MessageDispatcher
{
    long messagesHandled;
    long lastMessagesHandled;
    long averagingStartTicks;
    long lastBytesReceivedCounter;
    long lastBytesSentCounter;

    // What came in the last interval of at least a second. Bytes are those of reliable datagrams.
    public int MessagesPerSecond { get; private set; }
    public int BytesReceivedPerSecond { get; private set; }
    public int BytesSentPerSecond { get; private set; }

    void CountPerSecond()
    {
        var now = SelvaneTimeTool.CurrentTime;
        if (now - averagingStartTicks < 1000) return;
        averagingStartTicks = now;
        MessagesPerSecond = Difference(messagesHandled, ref lastMessagesHandled);
        BytesReceivedPerSecond = Difference(SelvaneRdpConnection.TotalBytesReceivedCounter, ref lastBytesReceivedCounter);
        BytesSentPerSecond = Difference(SelvaneRdpConnection.TotalBytesSentCounter, ref lastBytesSentCounter);
    }

    static int Difference(long total, ref long last)
    {
        var difference = total - last;
        last = total;
        return (int)difference;
    }
}
