using System.Buffers.Binary;
using System.Text;
using Selvane;

namespace Tests.Net;

/// <summary>Bytes as a server writes them, made without the client's own writer.</summary>
static class Wire
{
    /// <summary>In milliseconds: how long a test waits for the other side of a socket. A busy machine may take a thousand times what it mostly does.</summary>
    public const int Patience = 60_000;

    /// <summary>A kind of encoded value: one byte.</summary>
    public static byte Tag(int kind) => (byte)kind;

    public static byte[] Of(params object[] values) => [.. values.SelectMany(Bytes)];

    /// <summary>A message of the world: object id, type, body.</summary>
    public static byte[] World(long oid, WorldMessageType type, params object[] body) => [.. Of(oid, (int)type), .. Of(body)];

    static byte[] Bytes(object value)
    {
        var eight = new byte[8];
        switch (value)
        {
            case byte one: return [one];
            case short number: BinaryPrimitives.WriteInt16BigEndian(eight, number); return eight[..2];
            case int number: BinaryPrimitives.WriteInt32BigEndian(eight, number); return eight[..4];
            case long number: BinaryPrimitives.WriteInt64BigEndian(eight, number); return eight;
            case float number: BinaryPrimitives.WriteSingleBigEndian(eight, number); return eight[..4];
            case double number: BinaryPrimitives.WriteDoubleBigEndian(eight, number); return eight;
            case bool flag: return Bytes(flag ? 1 : 0);
            case string text: return Bytes(Encoding.UTF8.GetBytes(text));
            case byte[] bytes: return [.. Bytes(bytes.Length), .. bytes];
            default: throw new ArgumentException($"The wire knows no {value.GetType().Name}.");
        }
    }
}
