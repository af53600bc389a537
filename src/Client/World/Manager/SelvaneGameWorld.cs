namespace Selvane;

/// <summary>Applies what the servers say about an object to its node. News of an object that is not there yet waits for it.</summary>
public sealed class SelvaneGameWorld : IGameWorld
{
    readonly SelvaneClient client;
    readonly Dictionary<long, Queue<Dictionary<string, EncodedValue>>> objectPropertyQueue = [];

    public SelvaneGameWorld(SelvaneClient client)
    {
        this.client = client;
        Instance = this;
    }

    public static SelvaneGameWorld? Instance { get; private set; }

    public SelvaneWorldManager? WorldManager { get; set; }

    public void Initialize() { }
    public void Write(string message) { }
    public void Dispose() => WorldManager = null;

    public void SetupMessageHandlers() =>
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.ObjectProperty, message => HandleObjectProperty((ObjectPropertyMessage)message));

    public void HandleObjectProperty(ObjectPropertyMessage message)
    {
        if (SelvaneLogger.logLevel == LogLevel.Debug && message.Oid == WorldManager?.PlayerId)
            foreach (var (name, value) in message.Properties)
                SelvaneLogger.LogDebugMessage($"HandleObjectProperty for OID {message.Oid}, setting prop {name} = {value}");
        HandleObjectPropertyHelper(message.Oid, message.Properties);
    }

    /// <summary>Applies an object's properties, after those that have waited for it.</summary>
    public void HandleObjectPropertyHelper(long oid, Dictionary<string, EncodedValue> properties)
    {
        if (properties.Count == 0) return;
        objectPropertyQueue.TryGetValue(oid, out var held);
        if (WorldManager?.GetObjectNode(oid) is { } node)
        {
            SelvaneLogger.LogDebugMessage($"Got stat update message for object: {oid} queue size {held?.Count ?? 0}");
            while (held?.TryDequeue(out var earlier) is true) node.UpdateProperties(earlier);
            node.UpdateProperties(properties);
            return;
        }
        if (held is null) objectPropertyQueue[oid] = held = new();
        held.Enqueue(properties);
        SelvaneLogger.LogDebugMessage($"Got stat update message for nonexistent object: {oid}");
    }

    /// <summary>In the next world the same number may be another object's.</summary>
    internal void ForgetHeldProperties() => objectPropertyQueue.Clear();

    /// <summary>An object that left before it had a node is told anew when it comes back.</summary>
    internal void ForgetHeldProperties(long oid) => objectPropertyQueue.Remove(oid);
}
