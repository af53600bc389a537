using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>
/// The keys of a dungeon reply that share a prefix, such as "d0_t2_". Every value is read by its text, so its kind does not matter, and one
/// that is missing or unreadable is empty, 0 or false.
/// </summary>
readonly struct DungeonFields
{
    readonly ReplyReader reply;
    readonly string prefix;
    /// <summary>Every prefix that some key has: no list is read beyond them, whatever its count claims.</summary>
    readonly HashSet<string> prefixes;

    public DungeonFields(ReplyReader reply) : this(reply, "", [])
    {
        foreach (var key in reply.Values.Keys)
            for (var end = key.IndexOf('_'); end >= 0; end = key.IndexOf('_', end + 1))
                prefixes.Add(key[..(end + 1)]);
    }

    DungeonFields(ReplyReader reply, string prefix, HashSet<string> prefixes)
    {
        this.reply = reply;
        this.prefix = prefix;
        this.prefixes = prefixes;
    }

    public Vector3 Point => new(F("x"), F("y"), F("z"));

    public bool Has(string key) => reply.Has(prefix + key);
    public string S(string key) => reply.Text(prefix + key);
    public bool B(string key) => S(key).ToLowerInvariant() is "true" or "1";
    public int I(string key, int absent = 0) => Number(key, absent);
    public long L(string key, long absent = 0) => Number(key, absent);
    public float F(string key) => float.TryParse(S(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The rows whose keys begin with a letter, their index and "_".</summary>
    public IEnumerable<DungeonFields> Rows(string countKey, string letter)
    {
        var count = I(countKey);
        for (var index = 0; index < count && $"{prefix}{letter}{index}_" is var row && prefixes.Contains(row); index++)
            yield return new(reply, row, prefixes);
    }

    T Number<T>(string key, T absent) where T : struct, IParsable<T> =>
        !Has(key) ? absent : T.TryParse(S(key), CultureInfo.InvariantCulture, out var number) ? number : default;
}
