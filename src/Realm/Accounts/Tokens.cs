using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Realm;

/// <summary>Passes from one server to the next: whoever shows one is who it was given to.</summary>
public sealed class Tokens
{
    readonly ConcurrentDictionary<string, object> holders = new();

    internal byte[] Give(object holder)
    {
        var token = RandomNumberGenerator.GetBytes(24);
        holders[Convert.ToHexString(token)] = holder;
        return token;
    }

    internal T? Holder<T>(byte[] token) where T : class => holders.GetValueOrDefault(Convert.ToHexString(token)) as T;

    /// <summary>For a pass that opens one door once.</summary>
    internal T? Take<T>(byte[] token) where T : class => holders.TryRemove(Convert.ToHexString(token), out var holder) ? holder as T : null;
}
