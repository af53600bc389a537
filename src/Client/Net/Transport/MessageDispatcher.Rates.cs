namespace Selvane;

public partial class MessageDispatcher
{
    long messagesHandled;
    long lastMessagesHandled;
    long averagingStartTicks;

    public int MessagesPerSecond { get; private set; }

    void CountPerSecond()
    {
        var now = SelvaneTimeTool.CurrentTime;
        if (now - averagingStartTicks < 1000) return;
        averagingStartTicks = now;
        MessagesPerSecond = Difference(messagesHandled, ref lastMessagesHandled);
    }

    static int Difference(long total, ref long last)
    {
        var difference = total - last;
        last = total;
        return (int)difference;
    }
}
