/*
 * A cursor over the file's bytes: each read begins where the last one ended, so calls must follow
 * the order of writing.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Diya;

/// <summary>Takes plain values out of the bytes of a <see cref="RecordFile"/>, one after the other.</summary>
sealed class RecordReader(byte[] file, int position)
{
    const int NoText = -1;

    public unsafe T Value<T>() where T : unmanaged
    {
        // Throws when fewer bytes are left than the type takes.
        var value = MemoryMarshal.Read<T>(file.AsSpan(position));
        position += sizeof(T);
        return value;
    }

    public string? Text()
    {
        var length = Value<int>();
        if (length == NoText) return null;
        position += length;
        return Encoding.UTF8.GetString(file, position - length, length);
    }

    public static void WriteText(BinaryWriter writer, string? text)
    {
        // The length counts bytes, not characters: "é" is written as 2 and two bytes, an empty
        // text as 0, null as -1 alone.
        writer.Write(text is null ? NoText : Encoding.UTF8.GetByteCount(text));
        if (text is not null) writer.Write(Encoding.UTF8.GetBytes(text));
    }
}
