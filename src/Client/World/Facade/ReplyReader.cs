using System.Diagnostics.CodeAnalysis;
using Qel;

namespace Selvane;

/// <summary>
/// Reads what a server has sent without believing it. The lenient readers always give a value; the strict ones, <see cref="Need{T}"/> and its like,
/// end the reply with one line in the log. So read a list whole before it replaces the last: then a broken reply changes nothing.
/// </summary>
public readonly struct ReplyReader(Dictionary<string, EncodedValue> values)
{
    public const int MostRows = 4096;

    /// <summary>All of it, in the order it was written.</summary>
    public Dictionary<string, EncodedValue> Values => values;

    /// <summary>The value as it came; none when the key is missing.</summary>
    public EncodedValue this[string key] => values.GetValueOrDefault(key);

    /// <summary>The object in whose name the message came.</summary>
    public long Subject => Long("ext_msg_subject_oid");

    public bool Has(string key) => values.ContainsKey(key);

    public int Int(string key, int fallback = 0) => W.I(values, key, fallback);
    public long Long(string key, long fallback = 0) => W.L(values, key, fallback);
    public float Float(string key, float fallback = 0) => this[key].ToFloat(fallback);
    public string Text(string key) => W.S(values, key);

    /// <summary>True for a true and for the number 1.</summary>
    public bool Flag(string key) => Int(key) == 1;

    /// <summary>An object's id, sent as one or as a number; null for none.</summary>
    public OID? Oid(string key) => this[key].Is(out OID? id) ? id : OID.fromLong(Long(key));

    /// <summary>A value that must be there, and of exactly this kind.</summary>
    public T Need<T>(string key) where T : notnull => this[key].Is(out T? value) ? value : throw Broken(key, typeof(T));

    /// <summary>A value that may be missing or none, but of no other kind.</summary>
    [return: NotNullIfNotNull(nameof(fallback))]
    public T? Optional<T>(string key, T? fallback = default) where T : notnull => this[key].IsNull ? fallback : Need<T>(key);

    /// <summary>A text whose key must be there, though its value may be none.</summary>
    public string? NeedTextOrNone(string key) => Has(key) ? Optional<string>(key) : throw Broken(key, typeof(string));

    /// <summary>An object's id whose key must be there, though its value may be none.</summary>
    public OID? NeedOidOrNone(string key) => Has(key) ? Optional<OID>(key) : throw Broken(key, typeof(OID));

    /// <summary>The numbers of a list's rows, from 0, by the key that counts them.</summary>
    public IEnumerable<int> Rows(string countKey) => RowsUpTo(Int(countKey));

    /// <summary>As <see cref="Rows"/>, for a count that must be there.</summary>
    public IEnumerable<int> NeedRows(string countKey) => RowsUpTo(Need<int>(countKey));

    // Each row takes at least one entry, so a larger count cannot be true.
    IEnumerable<int> RowsUpTo(int count) => Enumerable.Range(0, Math.Clamp(count, 0, Math.Min(values.Count, MostRows)));

    InvalidDataException Broken(string key, Type wanted) =>
        new(this[key].IsNull ? $"It holds no {wanted.Name} \"{key}\"." : $"\"{key}\" is of the kind {this[key].Kind}, and no {wanted.Name}.");
}
