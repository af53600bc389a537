using Selvane;

namespace Qel;

/// <summary>
/// A service's line to the server: requests of one subtype that differ by their "verb", and the replies to them. Whatever fails on the way
/// is a warning under the service's tag and never reaches the caller.
/// </summary>
/// <param name="replyPrefix">What the subtypes of its replies begin with.</param>
public sealed class VerbChannel(string subtype, string replyPrefix, string tag)
{
    bool attached;

    /// <summary>Hears these replies for the rest of the run. Only the first call counts.</summary>
    public bool Attach(params ReadOnlySpan<(string Kind, Action<ChannelReply> Read)> replies)
    {
        if (attached) return false;
        foreach (var (kind, read) in replies)
            NetworkAPI.RegisterExtensionMessageHandler(replyPrefix + kind, values => read(new(new(values))));
        return attached = true;
    }

    /// <summary>Whether it went out. Without a player it does not, nor while an earlier one may still be paid.</summary>
    public bool Send(string verb, Dictionary<string, EncodedValue>? extra = null)
    {
        if (QelSafeClient.PlayerOid == 0) return false;
        try
        {
            return NetworkAPI.SendRequest(subtype, new(extra ?? []) { ["verb"] = verb });
        }
        catch (Exception failure)
        {
            Log.Warning($"{tag} send {verb}", failure);
            return false;
        }
    }

    public void Raise(Action? listeners) => Listeners.Tell($"{tag} handler", listeners);
    public void Raise<T>(Action<T>? listeners, T news) => Listeners.Tell($"{tag} handler", listeners, news);
    public void Raise<T, U>(Action<T, U>? listeners, T first, U second) => Listeners.Tell($"{tag} handler", listeners, first, second);
    public void Raise<T, U, V>(Action<T, U, V>? listeners, T first, U second, V third) =>
        Listeners.TellEach($"{tag} handler", listeners, listener => listener(first, second, third));
}
