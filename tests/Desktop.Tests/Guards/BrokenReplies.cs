using Selvane;

namespace Tests.Guards;

/// <summary>
/// Every handler of an extension message gets it empty, with each key that it reads of a wrong kind, and with counts of −1 and two billion.
/// No exception escapes, nothing hangs, and at most one line is logged.
/// </summary>
public sealed class BrokenReplies : Guard
{
    const int MostKeys = 200;

    /// <summary>Tried for each key in this order, until the handler reads on.</summary>
    static readonly EncodedValue[] likelyValues = [1, "1", true, 1L, 1f, new OID(1), (byte)1];
    static readonly EncodedValue[] wrongValues = [default, "many", 1, -1, 2_000_000_000, new Vector3(1, 2, 3)];

    // No frame passes, so nothing that a handler has set going comes back to disturb the next.
    protected override Task Check()
    {
        Game.Expect("");
        foreach (var (subtype, handlers) in NetworkAPI.ExtensionHandlers.ToArray())
            foreach (var handler in handlers) Break(subtype, handler);
        return Task.CompletedTask;
    }

    void Break(string subtype, ExtensionMessageHandler handler)
    {
        var sound = FindSoundReply(subtype, handler);
        var replies = sound.Keys.SelectMany(key => wrongValues.Select(wrong =>
            (How: $"with \"{key}\" = {(wrong.IsNull ? "none" : wrong)}", Values: new Dictionary<string, EncodedValue>(sound) { [key] = wrong })));
        foreach (var (how, values) in replies.Prepend(("empty", [])))
        {
            if (Delivery.Of(subtype, values, handler).Fault is not { } fault) continue;
            Fault($"\"{subtype}\"", $"{how}: {fault}");
            return;
        }
    }

    /// <summary>
    /// Learns the keys from the handler itself: whatever it asks for is filled in with the kind of value that takes it farthest.
    /// </summary>
    static Dictionary<string, EncodedValue> FindSoundReply(string subtype, ExtensionMessageHandler handler)
    {
        var reply = new Dictionary<string, EncodedValue>();
        while (reply.Count < MostKeys && Delivery.Of(subtype, reply, handler).Missed.FirstOrDefault() is { } key)
            reply[key] = likelyValues.MaxBy(value => Delivery.Of(subtype, new(reply) { [key] = value }, handler).Progress);
        return reply;
    }
}
