namespace Selvane;

/// <summary>
/// Where the threads that receive world messages meet the main thread that acts on them: messages wait in a queue until a frame hands them,
/// oldest first, to the handlers of their type.
/// </summary>
public partial class MessageDispatcher
{
    /// <summary>The handlers of each message type, in the order they were registered. Nobody leaves.</summary>
    sealed class Handlers
    {
        static readonly List<Action<BaseWorldMessage>> none = [];

        readonly Dictionary<WorldMessageType, List<Action<BaseWorldMessage>>> byType = [];

        public void Add(WorldMessageType type, Action<BaseWorldMessage> handler)
        {
            if (!byType.TryGetValue(type, out var list)) byType[type] = list = [];
            list.Add(handler);
        }

        public List<Action<BaseWorldMessage>> this[WorldMessageType type] => byType.TryGetValue(type, out var list) ? list : none;
    }

    static readonly MessageDispatcher instance = new();

    readonly Handlers preMessageHandlers = new(), messageHandlers = new(), postMessageHandlers = new();
    /// <summary>The messages that wait. It is also their lock, which is never held while a handler runs.</summary>
    readonly Queue<BaseWorldMessage> messageQueue = new();
    double lastMessageReceived;

    public static MessageDispatcher Instance => instance;

    /// <summary>Messages that it rejects are dropped without a handler.</summary>
    public Predicate<BaseWorldMessage>? QueueFilter { get; set; }

    /// <summary>Seconds without any message in the world after which the connection counts as dead.</summary>
    public float MaxTimeWithoutMessage { get; set; } = 120;

    /// <summary>Messages ever queued.</summary>
    public long MessagesQueued { get; private set; }

    /// <summary>Messages that wait now.</summary>
    public int MessageCount
    {
        get { lock (messageQueue) return messageQueue.Count; }
    }

    public void RegisterPreHandler(WorldMessageType type, Action<BaseWorldMessage> handler) => preMessageHandlers.Add(type, handler);
    public void RegisterHandler(WorldMessageType type, Action<BaseWorldMessage> handler) => messageHandlers.Add(type, handler);
    public void RegisterPostHandler(WorldMessageType type, Action<BaseWorldMessage> handler) => postMessageHandlers.Add(type, handler);
    public void SetWorldMessageFilter(Predicate<BaseWorldMessage>? filter) => QueueFilter = filter;

    /// <summary>Appends a message; for any thread.</summary>
    public virtual void QueueMessage(BaseWorldMessage message)
    {
        lock (messageQueue)
        {
            messageQueue.Enqueue(message);
            MessagesQueued++;
        }
        WakeFor(message);
    }

    public void ClearQueue()
    {
        lock (messageQueue) messageQueue.Clear();
    }

    /// <summary>
    /// Handles what was waiting when the frame came, as far as the limits allow; 0 is no limit. What comes meanwhile waits for the next
    /// frame.
    /// </summary>
    public void HandleMessageQueue(int maxMessages = 0, long maxMilliseconds = 0)
    {
        var waiting = MessageCount;
        ListenForSilence(waiting);
        var start = SelvaneTimeTool.CurrentTime;
        for (var handled = 0; handled < waiting; handled++)
        {
            if (maxMilliseconds > 0 && SelvaneTimeTool.CurrentTime - start >= maxMilliseconds) break;
            if (maxMessages > 0 && handled == maxMessages) break;
            if (Head() is not { } message || !HandleMessage(message)) break;
            // A handler may have cleared the queue, and a transport filled it again.
            lock (messageQueue)
                if (messageQueue.TryPeek(out var head) && head == message) messageQueue.Dequeue();
        }
        CountPerSecond();
    }

    BaseWorldMessage? Head()
    {
        lock (messageQueue) return messageQueue.TryPeek(out var message) ? message : null;
    }

    /// <summary>Hands a message to its handlers. False when it has to wait at the head of the queue for another frame.</summary>
    public bool HandleMessage(BaseWorldMessage message)
    {
        if (QueueFilter?.Invoke(message) is false) return true;
        // By index, since a handler may register more of them.
        var first = preMessageHandlers[message.MessageType];
        for (var i = 0; i < first.Count; i++)
        {
            first[i](message);
            if (message.DelayHandling) return false;
        }
        var main = messageHandlers[message.MessageType];
        for (var i = 0; i < main.Count; i++)
        {
            try
            {
                main[i](message);
            }
            catch (Exception exception)
            {
                SelvaneLogger.LogError($"HandleMessage Exception {exception}");
                continue;
            }
            if (message.AbortHandling) return false;
        }
        var last = postMessageHandlers[message.MessageType];
        for (var i = 0; i < last.Count; i++) last[i](message);
        messagesHandled++;
        return true;
    }

    void ListenForSilence(int waiting)
    {
        var now = Clock.RealTime;
        if (waiting > 0 || SelvaneClient.Instance is { IsConnecting: true }) lastMessageReceived = now;
        else if (now - lastMessageReceived > MaxTimeWithoutMessage
            && SelvaneClient.Instance is { SelvaneState: GameState.World, WorldManager.SceneLoaded: true } client)
        {
            SelvaneLogger.LogError($"Disconnected player due to not getting a message in {now - lastMessageReceived} seconds");
            client.Disconnected();
        }
    }
}
