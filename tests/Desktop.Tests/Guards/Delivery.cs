using Selvane;

namespace Tests.Guards;

/// <summary>
/// One reply, handed to one handler. As the reply's comparer of keys it sees every key that is looked up, however the handler reads.
/// </summary>
sealed class Delivery : IEqualityComparer<string>
{
    const int MostLookUps = 100_000, MostBytes = 32 << 20;

    readonly List<string> asked = [];
    readonly Thread thread = Thread.CurrentThread;
    int lookUps, lines;
    bool isWatching;

    /// <summary>The keys that the handler asked for in vain, in its order.</summary>
    public string[] Missed { get; private set; } = [];

    /// <summary>What went wrong; null when the handler has taken it well.</summary>
    public string? Fault { get; private set; }

    /// <summary>Higher for a reply that was read farther, and with less complaint.</summary>
    public (int Keys, bool IsQuiet) Progress => (asked.Count, lines == 0 && Fault is null);

    public static Delivery Of(string subtype, Dictionary<string, EncodedValue> values, ExtensionMessageHandler handler)
    {
        var delivery = new Delivery();
        var reply = new Dictionary<string, EncodedValue>(values, delivery)
        {
            ["ext_msg_subtype"] = subtype,
            ["ext_msg_subject_oid"] = ClientAPI.GetPlayerOid(),
            ["ext_msg_target_oid"] = 0L,
            ["ext_msg_client_targeted"] = false,
        };
        var sent = reply.Keys.ToArray();
        delivery.Watch(() => NetworkAPI.Deliver(subtype, reply, handler));
        delivery.Missed = [.. delivery.asked.Except(sent)];
        return delivery;
    }

    void Watch(Action handle)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var output = Log.Output;
        isWatching = true;
        Log.Output = null;
        Log.Written += Count;
        try
        {
            handle();
            if (lines > 1) Fault = $"{lines} lines are logged";
        }
        catch (Exception escaped)
        {
            Fault = $"{escaped.GetType().Name} escapes {escaped.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains(":line"))?.Trim()}";
        }
        finally
        {
            Log.Written -= Count;
            isWatching = false;
            Log.Output = output;
        }
        if (lookUps > MostLookUps) Fault = "it reads on without end";
        else if (GC.GetAllocatedBytesForCurrentThread() - bytes > MostBytes) Fault = "it takes memory for what is not there";
    }

    void Count(LogLine line)
    {
        if (line.Level >= Diya.LogLevel.Warning && Thread.CurrentThread == thread) lines++;
    }

    public bool Equals(string? one, string? other) => one == other;

    public int GetHashCode(string key)
    {
        if (!isWatching) return key.GetHashCode();
        if (++lookUps > MostLookUps) throw new OperationCanceledException();
        if (asked.Count < 1000 && !asked.Contains(key)) asked.Add(key);
        return key.GetHashCode();
    }
}
