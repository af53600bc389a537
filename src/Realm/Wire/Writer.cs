/*
 * Builds a message in a growing buffer through chained calls, so the order of the calls is the
 * order on the wire. Numbers of a fixed size claim their bytes through Room, and texts, places and
 * named values are put together from those. Nothing written is taken back, so a call that throws
 * halfway leaves its first part in the buffer. ToArray copies out what has been written so far.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Realm;

/// <summary>Writes messages as the servers do: big-endian, texts and bytes with their length before them.</summary>
public sealed class Writer
{
    readonly ArrayBufferWriter<byte> buffer = new();

    public byte[] ToArray() => buffer.WrittenSpan.ToArray();

    public Writer Byte(byte value)
    {
        Room(1)[0] = value;
        return this;
    }

    public Writer Short(short value)
    {
        BinaryPrimitives.WriteInt16BigEndian(Room(2), value);
        return this;
    }

    public Writer Int(int value)
    {
        BinaryPrimitives.WriteInt32BigEndian(Room(4), value);
        return this;
    }

    public Writer Long(long value)
    {
        BinaryPrimitives.WriteInt64BigEndian(Room(8), value);
        return this;
    }

    public Writer Float(float value)
    {
        BinaryPrimitives.WriteSingleBigEndian(Room(4), value);
        return this;
    }

    public Writer Double(double value)
    {
        BinaryPrimitives.WriteDoubleBigEndian(Room(8), value);
        return this;
    }

    /// <summary>
    /// Takes four bytes, unlike a bool among named values, which is a single type byte.
    /// </summary>
    public Writer Flag(bool value) => Int(value ? 1 : 0);

    public Writer Bytes(ReadOnlySpan<byte> value)
    {
        Int(value.Length);
        buffer.Write(value);
        return this;
    }

    /// <summary>
    /// The length counts UTF-8 bytes, not characters: "é" is written as 2 and then two bytes.
    /// </summary>
    public Writer Text(string value) => Bytes(Encoding.UTF8.GetBytes(value));
    public Writer Place(Place value) => Float(value.X).Float(value.Y).Float(value.Z);
    public Writer Turn(Turn value) => Float(value.X).Float(value.Y).Float(value.Z).Float(value.W);

    /// <summary>Named values that say of themselves what they are.</summary>
    public Writer Values(IReadOnlyDictionary<string, object?> values)
    {
        // The count comes first, as no end mark follows. One entry "level" = 10 as an int takes 18
        // bytes: 4 for the count, 4 + 5 for the key, 1 for the type and 4 for the number.
        Int(values.Count);
        foreach (var (key, value) in values) Text(key).Value(value);
        return this;
    }

    /// <summary>
    /// Writes a type byte, then the value; null and bools are complete with that byte. Lists and
    /// dictionaries nest by recursion. An array of strings passes as a list, but an int[] throws,
    /// since its elements are not objects.
    /// </summary>
    Writer Value(object? value) => value switch
    {
        null => Byte(0),
        string text => Byte(1).Text(text),
        long number => Byte(2).Long(number),
        int number => Byte(3).Int(number),
        bool flag => Byte(flag ? (byte)5 : (byte)4),
        float number => Byte(6).Float(number),
        double number => Byte(7).Double(number),
        Place place => Byte(9).Place(place),
        Turn turn => Byte(10).Turn(turn),
        byte number => Byte(12).Byte(number),
        short number => Byte(13).Short(number),
        Oid id => Byte(14).Long(id.Value),
        byte[] bytes => Byte(24).Bytes(bytes),
        IReadOnlyDictionary<string, object?> values => Byte(23).Values(values),
        IReadOnlyCollection<object?> list => list.Aggregate(Byte(21).Int(list.Count), (writer, element) => writer.Value(element)),
        _ => throw new ArgumentException($"No server sends a {value.GetType().Name}."),
    };

    /// <summary>Named values in the older form, where each is a letter and a text.</summary>
    public Writer OldValues(IReadOnlyDictionary<string, object?> values)
    {
        Int(values.Count);
        foreach (var (key, value) in values)
        {
            var (letter, text) = OldText(value);
            Text(key).Text(letter).Text(text);
        }
        return this;
    }

    /// <summary>
    /// Also serves Player.Keep as a check, which relies on the throw for null, double, byte and
    /// other kinds without a letter. The invariant culture keeps the decimal point: a Place of 1.5,
    /// 0, 34 gives "Vector3(1.5, 0, 34)".
    /// </summary>
    internal static (string Letter, string Text) OldText(object? value) => value switch
    {
        string text => ("S", text),
        bool flag => ("B", flag ? "True" : "False"),
        int number => ("I", number.ToString(CultureInfo.InvariantCulture)),
        long number => ("L", number.ToString(CultureInfo.InvariantCulture)),
        float number => ("F", number.ToString(CultureInfo.InvariantCulture)),
        Oid id => ("O", id.Value.ToString(CultureInfo.InvariantCulture)),
        Place p => ("V", string.Create(CultureInfo.InvariantCulture, $"Vector3({p.X}, {p.Y}, {p.Z})")),
        Turn t => ("Q", string.Create(CultureInfo.InvariantCulture, $"Quaternion({t.X}, {t.Y}, {t.Z}, {t.W})")),
        _ => throw new ArgumentException($"The older form has no {value?.GetType().Name ?? "null"}."),
    };

    Span<byte> Room(int count)
    {
        // GetSpan may give more than was asked for, so it is cut to size.
        var room = buffer.GetSpan(count)[..count];
        // Counts the bytes as written before the caller fills them, so fill the span before the
        // next write: growth moves the buffer to another array.
        buffer.Advance(count);
        return room;
    }
}
