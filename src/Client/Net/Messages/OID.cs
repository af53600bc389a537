using System.Globalization;

namespace Selvane;

/// <summary>
/// Names one object that the servers know: a player, a monster, an item. An id of 0 means no object and is never made: the factories give
/// null for it.
/// </summary>
public sealed class OID(long data) : IEquatable<OID>, IComparable<OID>
{
    public readonly long data = data;

    public static OID? fromLong(long value) => value == 0 ? null : new(value);

    /// <summary>Reads the form that <see cref="ToString"/> writes.</summary>
    public static OID? fromString(string text) => fromLong(long.Parse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));

    /// <summary>Reads a signed decimal number.</summary>
    public static OID? parseLong(string text) => fromLong(long.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));

    public long ToLong() => data;

    public int hashCode() => (int)data;

    public int compareTo(OID other) => data.CompareTo(other.data);
    int IComparable<OID>.CompareTo(OID? other) => other is null ? 1 : compareTo(other);

    public bool Equals(OID? other) => other is not null && other.data == data;
    public override bool Equals(object? other) => Equals(other as OID);
    public override int GetHashCode() => hashCode();

    public static bool operator ==(OID? a, OID? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(OID? a, OID? b) => !(a == b);

    /// <summary>Sixteen hexadecimal digits: how ids travel in the arguments of events.</summary>
    public override string ToString() => data.ToString("x16", CultureInfo.InvariantCulture);
}
