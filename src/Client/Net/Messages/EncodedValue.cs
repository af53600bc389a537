using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.CompilerServices;
using ValueType = Selvane.EncodedObjectIO.ValueType;

namespace Selvane;

/// <summary>
/// A value of one of the kinds that the servers know, or none. Numbers, vectors and colours are held in place, without an object of their own.
/// Every kind converts to it by itself and back by a cast, which fails for any other kind: <c>(int)properties["level"]</c>.
/// Where the kind may vary: <c>value.Is(out int level)</c>, or <see cref="ToInt"/> and its like, which convert.
/// </summary>
public readonly struct EncodedValue : IEquatable<EncodedValue>
{
    /// <summary>Room for the largest value that is no object: four floats.</summary>
    readonly record struct Bits(ulong Low, ulong High);

    readonly object? thing;
    readonly Bits bits;

    /// <summary>The wire's name for the kind; <see cref="ValueType.Boolean"/> for both booleans.</summary>
    public ValueType Kind { get; }

    EncodedValue(ValueType kind, object? thing)
    {
        if (thing is null) return;
        Kind = kind;
        this.thing = thing;
    }

    EncodedValue(ValueType kind, Bits bits)
    {
        Kind = kind;
        this.bits = bits;
    }

    static EncodedValue InPlace<T>(ValueType kind, T value) where T : unmanaged
    {
        var bits = default(Bits);
        Unsafe.WriteUnaligned(ref Unsafe.As<Bits, byte>(ref bits), value);
        return new(kind, bits);
    }

    public static EncodedValue Of(SceneObject thing) => new(ValueType.SceneObject, thing);

    public static implicit operator EncodedValue(string? value) => new(ValueType.String, value);
    public static implicit operator EncodedValue(long value) => InPlace(ValueType.Long, value);
    public static implicit operator EncodedValue(int value) => InPlace(ValueType.Integer, value);
    public static implicit operator EncodedValue(bool value) => InPlace(ValueType.Boolean, value);
    public static implicit operator EncodedValue(float value) => InPlace(ValueType.Float, value);
    public static implicit operator EncodedValue(double value) => InPlace(ValueType.Double, value);
    public static implicit operator EncodedValue(byte value) => InPlace(ValueType.Byte, value);
    public static implicit operator EncodedValue(short value) => InPlace(ValueType.Short, value);
    public static implicit operator EncodedValue(IntVector3 value) => InPlace(ValueType.Point, value);
    public static implicit operator EncodedValue(Vector3 value) => InPlace(ValueType.Vector, value);
    public static implicit operator EncodedValue(Quaternion value) => InPlace(ValueType.Quaternion, value);
    public static implicit operator EncodedValue(Colour value) => InPlace(ValueType.Color, value);
    public static implicit operator EncodedValue(OID? value) => new(ValueType.OID, value);
    public static implicit operator EncodedValue(LinkedList<EncodedValue>? value) => new(ValueType.LinkedList, value);
    public static implicit operator EncodedValue(List<EncodedValue>? value) => new(ValueType.List, value);
    public static implicit operator EncodedValue(HashSet<EncodedValue>? value) => new(ValueType.HashSet, value);
    public static implicit operator EncodedValue(Dictionary<string, EncodedValue>? value) => new(ValueType.HashMap, value);
    public static implicit operator EncodedValue(byte[]? value) => new(ValueType.ByteArray, value);
    public static implicit operator EncodedValue(SortedDictionary<string, EncodedValue>? value) => new(ValueType.TreeMap, value);

    // No value casts to a null text, id or container, but to no number.
    public static explicit operator string?(EncodedValue value) => value.Thing<string>();
    public static explicit operator long(EncodedValue value) => value.Plain<long>();
    public static explicit operator int(EncodedValue value) => value.Plain<int>();
    public static explicit operator bool(EncodedValue value) => value.Plain<bool>();
    public static explicit operator float(EncodedValue value) => value.Plain<float>();
    public static explicit operator double(EncodedValue value) => value.Plain<double>();
    public static explicit operator byte(EncodedValue value) => value.Plain<byte>();
    public static explicit operator short(EncodedValue value) => value.Plain<short>();
    public static explicit operator IntVector3(EncodedValue value) => value.Plain<IntVector3>();
    public static explicit operator Vector3(EncodedValue value) => value.Plain<Vector3>();
    public static explicit operator Quaternion(EncodedValue value) => value.Plain<Quaternion>();
    public static explicit operator Colour(EncodedValue value) => value.Plain<Colour>();
    public static explicit operator OID?(EncodedValue value) => value.Thing<OID>();
    public static explicit operator LinkedList<EncodedValue>?(EncodedValue value) => value.Thing<LinkedList<EncodedValue>>();
    public static explicit operator List<EncodedValue>?(EncodedValue value) => value.Thing<List<EncodedValue>>();
    public static explicit operator HashSet<EncodedValue>?(EncodedValue value) => value.Thing<HashSet<EncodedValue>>();
    public static explicit operator Dictionary<string, EncodedValue>?(EncodedValue value) => value.Thing<Dictionary<string, EncodedValue>>();
    public static explicit operator byte[]?(EncodedValue value) => value.Thing<byte[]>();
    public static explicit operator SortedDictionary<string, EncodedValue>?(EncodedValue value) =>
        value.Thing<SortedDictionary<string, EncodedValue>>();

    public bool IsNull => Kind == ValueType.Null;

    /// <summary>Whether the value is of exactly this type, and the value then.</summary>
    public bool Is<T>([NotNullWhen(true)] out T? value)
    {
        if (thing is T match)
        {
            value = match;
            return true;
        }
        if (thing is null && Kind != ValueType.Null && KindOf<T>.Value == Kind)
        {
            value = Unsafe.ReadUnaligned<T>(ref Unsafe.As<Bits, byte>(ref Unsafe.AsRef(in bits)))!;
            return true;
        }
        value = default;
        return false;
    }

    /// <summary>The value as an object of its own type; null for none.</summary>
    public object? Boxed => Kind switch
    {
        ValueType.Long => Plain<long>(),
        ValueType.Integer => Plain<int>(),
        ValueType.Boolean => Plain<bool>(),
        ValueType.Float => Plain<float>(),
        ValueType.Double => Plain<double>(),
        ValueType.Byte => Plain<byte>(),
        ValueType.Short => Plain<short>(),
        ValueType.Point => Plain<IntVector3>(),
        ValueType.Vector => Plain<Vector3>(),
        ValueType.Quaternion => Plain<Quaternion>(),
        ValueType.Color => Plain<Colour>(),
        _ => thing,
    };

    /// <summary>
    /// The value as a whole number, from any kind of number, a boolean or a decimal text; the fallback when it is none of these or does not
    /// fit.
    /// </summary>
    public int ToInt(int fallback = 0) =>
        Number(out var number) && Math.Round(number) is >= int.MinValue and <= int.MaxValue and var whole ? (int)whole : fallback;

    public long ToLong(long fallback = 0) =>
        Is(out long exact) ? exact : Number(out var number) && Math.Abs(number) < 9.2e18 ? (long)Math.Round(number) : fallback;

    public float ToFloat(float fallback = 0) => Number(out var number) ? (float)number : fallback;

    /// <summary>True for true, for any number but 0 and for the text "true" in any letter case.</summary>
    public bool ToBool() => Is(out string? text) && bool.TryParse(text, out var spoken) ? spoken : Number(out var number) && number != 0;

    bool Number(out double number)
    {
        number = Kind switch
        {
            ValueType.Integer => Plain<int>(),
            ValueType.Long => Plain<long>(),
            ValueType.Float => Plain<float>(),
            ValueType.Double => Plain<double>(),
            ValueType.Byte => Plain<byte>(),
            ValueType.Short => Plain<short>(),
            ValueType.Boolean => Plain<bool>() ? 1 : 0,
            ValueType.String => double.TryParse((string)thing!, CultureInfo.InvariantCulture, out var read) ? read : double.NaN,
            _ => double.NaN,
        };
        return !double.IsNaN(number);
    }

    T Plain<T>() where T : unmanaged => Is(out T value) ? value : throw WrongKind(typeof(T));

    T? Thing<T>() where T : class => thing as T ?? (IsNull ? null : throw WrongKind(typeof(T)));

    InvalidCastException WrongKind(Type wanted) => new($"A value of the kind {Kind} is no {wanted.Name}.");

    static class KindOf<T>
    {
        public static readonly ValueType Value = typeof(T) == typeof(IntVector3)
            ? ValueType.Point
            : EncodedObjectIO.classToValueTypeMap.GetValueOrDefault(typeof(T));
    }

    /// <summary>Same kind and same value; containers and byte arrays are equal only to themselves.</summary>
    public bool Equals(EncodedValue other) => Kind == other.Kind && bits == other.bits && Equals(thing, other.thing);
    public override bool Equals(object? other) => other is EncodedValue value && Equals(value);
    public override int GetHashCode() => HashCode.Combine(Kind, bits, thing);
    public static bool operator ==(EncodedValue a, EncodedValue b) => a.Equals(b);
    public static bool operator !=(EncodedValue a, EncodedValue b) => !a.Equals(b);

    /// <summary>The value's ordinary text; empty for none.</summary>
    public override string ToString() => Convert.ToString(Boxed, CultureInfo.InvariantCulture) ?? "";
}
