namespace Selvane;

/// <summary>
/// Where the threads that receive world messages meet the main thread that acts on them: messages wait in a queue until the next frame hands them to the handlers of their type.
/// </summary>
public class MessageDispatcher
{
    static MessageDispatcher? instance;

    readonly Queue<BaseWorldMessage> messageQueue = new();
    long messagesQueued;

    public static MessageDispatcher Instance => instance ??= new();

    public int MessageCount
    {
        get { lock (messageQueue) return messageQueue.Count; }
    }

    /// <summary>Appends a message; for any thread.</summary>
    public virtual void QueueMessage(BaseWorldMessage message)
    {
        lock (messageQueue)
        {
            messageQueue.Enqueue(message);
            messagesQueued++;
        }
    }

    public void ClearQueue()
    {
        lock (messageQueue) messageQueue.Clear();
    }
}
