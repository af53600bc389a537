/*
 * Reads one message from front to back. Each read goes through Take, which checks the length and
 * moves the shared position on, so calls have to follow the order in which the fields were
 * written. Numbers are big-endian, and texts and byte arrays begin with their length as an int.
 * Named values come in two forms: Values reads a kind byte before each value, while OldValues
 * reads a letter and the value as text. End is called last, to make sure that nothing remains.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Realm;

/// <summary>Reads what the client wrote, and refuses what it may not write.</summary>
public sealed class Reader(byte[] bytes)
{
    /// <summary>
    /// Value calls itself for lists and named values, and a stack overflow would end the whole
    /// process, so the 65th level is refused.
    /// </summary>
    const int Deepest = 64;
    int at;
    int depth;

    public byte Byte() => Take(1)[0];
    public short Short() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public int Int() => BinaryPrimitives.ReadInt32BigEndian(Take(4));
    public long Long() => BinaryPrimitives.ReadInt64BigEndian(Take(8));
    /// <summary>
    /// Place and Turn read their components through this, so theirs are finite too.
    /// </summary>
    public float Float() =>
        BinaryPrimitives.ReadSingleBigEndian(Take(4)) is var number && float.IsFinite(number)
            ? number
            : throw new ProtocolFault("A number is not finite.");
    public double Double() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));
    /// <summary>
    /// The length is checked before the copy is made, so a huge one allocates nothing.
    /// </summary>
    public byte[] Bytes() => Take(Int()).ToArray();
    public string Text() => Encoding.UTF8.GetString(Take(Int()));
    public Place Place() => new(Float(), Float(), Float());
    public long[] Longs() => [.. Enumerable.Range(0, Count(8)).Select(_ => Long())];
    public Turn Turn() => new(Float(), Float(), Float(), Float());

    /// <summary>
    /// A flag of this sort takes four bytes, while in Value the kind byte alone says true or false.
    /// </summary>
    public bool Flag() => Int() switch
    {
        0 => false,
        1 => true,
        var other => throw new ProtocolFault($"{other} is neither true nor false."),
    };

    /// <summary>The message has to end here.</summary>
    public void End()
    {
        if (at < bytes.Length) throw new ProtocolFault($"{bytes.Length - at} bytes are left over.");
    }

    public Properties Values()
    {
        var values = new Properties();
        // The smallest entry has five bytes: four for the length of an empty name and one for the
        // kind. The name is read before its value, and a repeated name keeps the last value.
        for (var left = Count(5); left > 0; left--) values[Text()] = Value();
        return values;
    }

    object? Value()
    {
        if (++depth > Deepest) throw new ProtocolFault("Values are nested too deep.");
        var kind = Byte();
        // Each value keeps the type it was sent with, which matters because Properties.Need and
        // Find do not convert: an int is not found as a long.
        object? value = kind switch
        {
            0 => null,
            1 => Text(),
            2 => Long(),
            3 => Int(),
            4 => false,
            5 => true,
            6 => Float(),
            7 => Double(),
            9 => Place(),
            10 => Turn(),
            12 => Byte(),
            13 => Short(),
            14 => new Oid(Long()),
            20 or 21 or 22 => Elements(),
            23 or 25 => Values(),
            24 => Bytes(),
            _ => throw new ProtocolFault($"There is no value of kind {kind}."),
        };
        depth--;
        return value;
    }

    List<object?> Elements()
    {
        var elements = new List<object?>();
        // An element has at least its kind byte.
        for (var left = Count(1); left > 0; left--) elements.Add(Value());
        return elements;
    }

    public Properties OldValues()
    {
        var values = new Properties();
        // Name, letter and text are read in that order, each with a length of four bytes, so an
        // entry has at least twelve.
        for (var left = Count(12); left > 0; left--) values[Text()] = OldValue(Text(), Text());
        return values;
    }

    internal static object? OldValue(string letter, string text)
    {
        // "(1.5,0,-2)" gives three components; a different number of parts is refused before any
        // is parsed.
        float[] Components(int count) => text.Trim('(', ')').Split(',') is var parts && parts.Length == count
            ? [.. parts.Select(part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture))]
            : throw new ProtocolFault($"\"{text}\" has not {count} components.");
        try
        {
            return letter switch
            {
                "S" => text,
                "B" => bool.Parse(text),
                "I" => int.Parse(text, CultureInfo.InvariantCulture),
                "L" => long.Parse(text, CultureInfo.InvariantCulture),
                "F" => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
                "O" => new Oid(long.Parse(text, CultureInfo.InvariantCulture)),
                "V" => Components(3) is [var x, var y, var z] ? new Place(x, y, z) : null,
                "Q" => Components(4) is [var x, var y, var z, var w] ? new Turn(x, y, z, w) : null,
                _ => throw new ProtocolFault($"There is no letter \"{letter}\"."),
            };
        }
        catch (FormatException)
        {
            throw new ProtocolFault($"\"{text}\" is no value of the letter {letter}.");
        }
    }

    /// <summary>
    /// Checks a count against the bytes that are left, before anything loops over it. The product
    /// is a long because 536870912 elements of 8 bytes would wrap to 0 as an int and pass.
    /// </summary>
    int Count(int bytesEach) => Int() is var count && count >= 0 && (long)count * bytesEach <= bytes.Length - at ? count
        : throw new ProtocolFault($"{count} elements do not fit into the message.");

    ReadOnlySpan<byte> Take(int count)
    {
        // The subtraction cannot overflow, as at + count could with a count near the largest int.
        // On a fault the position stays where it was.
        if (count < 0 || bytes.Length - at < count) throw new ProtocolFault("The message ends too early.");
        at += count;
        return bytes.AsSpan(at - count, count);
    }
}
