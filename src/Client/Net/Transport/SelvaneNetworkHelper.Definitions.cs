/*
 * Fetches definitions over one TCP connection, which a background thread opens when the first
 * request needs it and reopens after a failure. The Get methods only build a message and queue it;
 * AskForPrefabs takes the head of the queue, sends it and blocks until the reply is read. Replies
 * then wait until handlePrefabMessages is called, and the handlers run on that caller's thread.
 * Each queue serves as its own lock. Requests queued before StartClientPrefab stay in the queue
 * until the thread runs.
 */
using System.Net.Sockets;

namespace Selvane;

/// <summary>
/// The definition server: requests wait in a queue for a thread of their own, which asks one at a time; the answers wait in another for the
/// frame, which hands over one at a time.
/// </summary>
public sealed partial class SelvaneNetworkHelper
{
    /// <summary>
    /// Counts failed exchanges of one request, not failed connects. The pauses after failures 1 to
    /// 5 add up to 1 + 2 + 3 + 4 + 5 = 15 seconds before the sixth drops the request.
    /// </summary>
    const int MaxAttempts = 6;
    /// <summary>
    /// Milliseconds, used both for the wait on an empty queue and for the pause after a failed
    /// connect.
    /// </summary>
    const int Pause = 500;

    readonly Queue<SelvaneOutgoingMessage> prefabRequests = new();
    readonly Queue<DefinitionMessage> prefabReplies = new();
    readonly Dictionary<string, List<ExtensionMessageHandler>> prefabHandlers = [];
    /// <summary>
    /// Stays set once TcpPrefabDisconnect has set it, so later waits on it return at once and the
    /// loop ends.
    /// </summary>
    readonly ManualResetEventSlim prefabStopped = new();
    /// <summary>
    /// Volatile because the request thread replaces it while TcpPrefabDisconnect may read it from
    /// another thread.
    /// </summary>
    volatile TcpClient? tcpPrefabConnection;
    string prefabServer = "";
    int prefabServerPort = 5555;

    /// <summary>
    /// Host and port are stored before the thread starts, since it reads them at its first connect.
    /// As a background thread it does not keep the process alive.
    /// </summary>
    public void StartClientPrefab(string host, int port)
    {
        prefabServer = host;
        prefabServerPort = port;
        new Thread(AskForPrefabs) { Name = "PrefabManager", IsBackground = true }.Start();
    }

    /// <summary>Asks for definitions of a kind, such as "Item".</summary>
    public int GetPrefabs(Dictionary<string, EncodedValue> properties, string typeMsg) =>
        Request(new PrefabRequestMessage { TypeMsg = typeMsg, Properties = properties });

    public int GetIconPrefabs(Dictionary<string, EncodedValue> properties, string typeMsg)
    {
        if (SelvaneLogger.isLogDebug()) Log.Warning($"GetIconPrefabs {typeMsg} {(properties.TryGetValue("objs", out var objects) ? objects : "bd")}");
        return Request(new IconPrefabRequestMessage { TypeMsg = typeMsg, Properties = properties });
    }

    /// <summary>
    /// Builds the message on the caller's thread, before the lock is taken, and wakes
    /// NextPrefabRequest. The result is 0 and identifies nothing: an answer finds its way by its
    /// TypeMsg alone.
    /// </summary>
    int Request(DefinitionMessage message)
    {
        var request = message.CreateMessage();
        lock (prefabRequests)
        {
            prefabRequests.Enqueue(request);
            Monitor.Pulse(prefabRequests);
        }
        return 0;
    }

    /// <summary>
    /// Includes the request being asked just now, because that one leaves the queue only when
    /// answered or dropped.
    /// </summary>
    public int GetPrefabQueueSize()
    {
        lock (prefabRequests) return prefabRequests.Count;
    }

    /// <summary>
    /// Handlers of one kind run in the order they were added, and one added twice runs twice.
    /// </summary>
    public void RegisterPrefabMessageHandler(string typeMsg, ExtensionMessageHandler handler)
    {
        if (!prefabHandlers.TryGetValue(typeMsg, out var handlers)) prefabHandlers[typeMsg] = handlers = [];
        handlers.Add(handler);
        LogPrefabHandlers(nameof(RegisterPrefabMessageHandler));
    }

    public void RemovePrefabMessageHandler(string typeMsg, ExtensionMessageHandler handler)
    {
        if (!prefabHandlers.TryGetValue(typeMsg, out var handlers)) return;
        handlers.Remove(handler);
        // An emptied list goes too, so that handlePrefabMessage reports the kind as having no
        // handler.
        if (handlers.Count == 0) prefabHandlers.Remove(typeMsg);
        LogPrefabHandlers(nameof(RemovePrefabMessageHandler));
    }

    void LogPrefabHandlers(string operation)
    {
        if (SelvaneLogger.isLogDebug())
            SelvaneLogger.LogDebugMessage($"{operation} prefabHandlers keys = {string.Concat(prefabHandlers.Keys.Select(key => $"{key}; "))}");
    }

    /// <summary>Hands the oldest answer to the handlers of its kind; false when there is none.</summary>
    public bool handlePrefabMessages()
    {
        DefinitionMessage? reply;
        // The lock covers only the dequeue, so the request thread can add replies while handlers
        // run.
        lock (prefabReplies) if (!prefabReplies.TryDequeue(out reply)) return false;
        handlePrefabMessage(reply.TypeMsg, reply.Properties);
        return true;
    }

    public void handlePrefabMessage(string typeMsg, Dictionary<string, EncodedValue> properties)
    {
        if (!prefabHandlers.TryGetValue(typeMsg, out var handlers))
        {
            SelvaneLogger.LogDebugMessage($"handlePrefabMessage no handle for {typeMsg}");
            return;
        }
        try
        {
            // The copy lets a handler register or remove handlers during the loop. An exception
            // ends the loop, so the handlers after the one that threw do not get this message.
            foreach (var handler in handlers.ToArray()) handler(properties);
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"Exception {exception}");
        }
    }

    /// <summary>
    /// Blocks its caller while connecting, for about ConnectTimeout at most once the host is being
    /// tried. A failure leaves the field null, which makes the loop try again.
    /// </summary>
    public NetworkHelperStatus TcpPrefabConnect(string host, int port)
    {
        SelvaneLogger.LogInfoMessage($"Connecting to prefab server at {host}:{port}");
        tcpPrefabConnection = Connect(host, port, prefab: true);
        return tcpPrefabConnection is null ? NetworkHelperStatus.WorldTcpConnectFailure : NetworkHelperStatus.Success;
    }

    /// <summary>Closes the connection and ends the thread for good, even while it sleeps or waits for an answer.</summary>
    public void TcpPrefabDisconnect()
    {
        // Must come before the close: Ask then knows its broken read for a shutdown and logs no
        // error, and the loop ends instead of reconnecting.
        prefabStopped.Set();
        lock (prefabRequests) Monitor.PulseAll(prefabRequests);
        if (tcpPrefabConnection is not { } connection) return;
        SelvaneLogger.LogDebugMessage("Close connection to Prefab server");
        connection.Close();
    }

    void AskForPrefabs()
    {
        SelvaneOutgoingMessage? failed = null;
        var failures = 0;
        while (!prefabStopped.IsSet)
        {
            // Null means that the queue stayed empty for a while; going round again checks
            // prefabStopped.
            if (NextPrefabRequest() is not { } request) continue;
            if (tcpPrefabConnection is not { Connected: true } connection)
            {
                // After a connect the loop starts over, finds the same request at the head and
                // sends it on the new connection.
                if (TcpPrefabConnect(prefabServer, prefabServerPort) == NetworkHelperStatus.Success) continue;
                SelvaneLogger.LogWarning("Cant Connect to Prefab Server");
                // A closed port answers at once.
                prefabStopped.Wait(Pause);
                continue;
            }
            if (Ask(connection, request) is { } reply)
            {
                Finish(request);
                lock (prefabReplies) prefabReplies.Enqueue(reply);
                // Whoever starts the game waits for these.
                Engine.Wake();
                failures = 0;
                continue;
            }
            // Counts failures in a row of the same request; a different one starts at 1.
            failures = request == failed ? failures + 1 : 1;
            failed = request;
            if (failures < MaxAttempts)
            {
                // Waits on the event instead of sleeping, so that a shutdown cuts the pause short.
                prefabStopped.Wait(failures * 1000);
                continue;
            }
            // Without this the failing request would stay at the head and hold up those behind it.
            Finish(request);
            if (!prefabStopped.IsSet) Log.Error($"Prefab request dropped after {failures} failed attempts; continuing with the next queued request");
            failures = 0;
        }
        // Catches a connection that was still being opened when TcpPrefabDisconnect looked for
        // one.
        tcpPrefabConnection?.Close();
    }

    /// <summary>The oldest request, which stays in the queue until it is answered; waits a while for one.</summary>
    SelvaneOutgoingMessage? NextPrefabRequest()
    {
        lock (prefabRequests)
        {
            // Wait gives up the lock, so Request can enqueue meanwhile. The queue may still be
            // empty afterwards, which TryPeek allows for.
            if (prefabRequests.Count == 0) Monitor.Wait(prefabRequests, Pause);
            return prefabRequests.TryPeek(out var request) ? request : null;
        }
    }

    void Finish(SelvaneOutgoingMessage request)
    {
        lock (prefabRequests) if (prefabRequests.TryPeek(out var head) && head == request) prefabRequests.Dequeue();
    }

    DefinitionMessage? Ask(TcpClient connection, SelvaneOutgoingMessage request)
    {
        try
        {
            request.SendOrThrow(connection);
            SelvaneLogger.LogInfoMessage("Wrote message to prefab server");
            var reply = PrefabTcpMessageFactory.ReadMessage(new(connection.GetStream()));
            SelvaneLogger.LogInfoMessage("Read message from prefab server");
            return reply;
        }
        catch (Exception exception)
        {
            if (!prefabStopped.IsSet)
            {
                Log.Error($"Read message from prefab server got Exception {exception} {exception.Message}");
                Log.Error($"Read message from prefab server got Connected ? {connection.Connected}");
            }
            // Closing makes Connected false, so the next round opens a new connection, and a late
            // or half-read reply cannot be taken for the next request's.
            connection.Close();
            return null;
        }
    }
}
