namespace Diya;

/// <summary>A set of style properties, one bit each.</summary>
struct PropertySet
{
    UInt128 bits;

    public readonly bool IsEmpty => bits == 0;
    public readonly bool Has(Property property) => (bits >> property.Index & 1) != 0;
    public void Add(Property property) => bits |= UInt128.One << property.Index;
    public void Remove(Property property) => bits &= ~(UInt128.One << property.Index);

    public static PropertySet operator |(PropertySet a, PropertySet b) => new() { bits = a.bits | b.bits };
    public static PropertySet operator &(PropertySet a, PropertySet b) => new() { bits = a.bits & b.bits };

    public readonly Enumerator GetEnumerator() => new(bits);

    public struct Enumerator(UInt128 left)
    {
        public Property Current { get; private set; } = null!;

        public bool MoveNext()
        {
            if (left == 0) return false;
            Current = Property.All[(int)UInt128.TrailingZeroCount(left)];
            left &= left - 1;
            return true;
        }
    }
}
