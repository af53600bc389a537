using System.Numerics;

namespace Diya;

/// <summary>
/// A set of style properties, one bit each. In two halves: whatever holds a number of 128 bits, as every element would, cannot be translated
/// before the game starts, nor can any method that takes it.
/// </summary>
struct PropertySet
{
    const int Half = 64;

    ulong low, high;

    public readonly bool IsEmpty => (low | high) == 0;
    public readonly bool Has(Property property) => ((property.Index < Half ? low : high) >> property.Index & 1) != 0;

    public void Add(Property property)
    {
        if (property.Index < Half) low |= 1UL << property.Index;
        else high |= 1UL << property.Index;
    }

    public void Remove(Property property)
    {
        if (property.Index < Half) low &= ~(1UL << property.Index);
        else high &= ~(1UL << property.Index);
    }

    public static PropertySet operator |(PropertySet a, PropertySet b) => new() { low = a.low | b.low, high = a.high | b.high };
    public static PropertySet operator &(PropertySet a, PropertySet b) => new() { low = a.low & b.low, high = a.high & b.high };

    public readonly Enumerator GetEnumerator() => new(low, high);

    public struct Enumerator(ulong low, ulong high)
    {
        public Property Current { get; private set; } = null!;

        public bool MoveNext()
        {
            if ((low | high) == 0) return false;
            var index = low != 0 ? BitOperations.TrailingZeroCount(low) : Half + BitOperations.TrailingZeroCount(high);
            if (low != 0) low &= low - 1;
            else high &= high - 1;
            Current = Property.All[index];
            return true;
        }
    }
}
