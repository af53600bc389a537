using System.Buffers.Binary;
using System.Net;
using System.Text;

namespace Selvane;

/// <summary>
/// Reads a received message, value by value. All numbers are big-endian. A value that the message has no room for fails with <see
/// cref="EndOfStreamException"/>, and no length from the network makes anyone take memory before the bytes are there.
/// </summary>
public sealed class SelvaneIncomingMessage
{
    /// <summary>No message, text or byte array may be longer.</summary>
    public const int MaxLength = 16 << 20;
    /// <summary>Values within values, or messages within messages; more is a broken or hostile message.</summary>
    public const int MaxDepth = 64;
    /// <summary>Bytes taken at first from a stream whose sender may promise more than it sends.</summary>
    const int Step = 64 << 10;

    static readonly IPEndPoint nowhere = new(IPAddress.Any, 0);

    readonly Stream? stream;
    /// <summary>The message, or for a stream the last value taken from it.</summary>
    readonly byte[] buffer;
    readonly int end;
    readonly int depth;
    int position;

    SelvaneIncomingMessage(byte[] buffer, int start, int length, SelvaneIncomingMessage outer)
    {
        this.buffer = buffer;
        position = start;
        end = start + length;
        depth = outer.depth + 1;
        Length = length;
        RemoteEndPoint = outer.RemoteEndPoint;
    }

    /// <summary>Takes over the whole array, which nobody may change any more.</summary>
    public SelvaneIncomingMessage(byte[] message, IPEndPoint? remoteEndPoint = null)
    {
        buffer = message;
        end = Length = message.Length;
        RemoteEndPoint = remoteEndPoint ?? nowhere;
    }

    /// <summary>Reads a copy of a part of the buffer, so that a transport can go on receiving into it.</summary>
    public SelvaneIncomingMessage(byte[] buffer, int offset, int length, IPEndPoint remoteEndPoint)
        : this(buffer.AsSpan(offset, length).ToArray(), remoteEndPoint) { }

    /// <summary>For a message that came inside another one.</summary>
    public SelvaneIncomingMessage(byte[] message, SelvaneIncomingMessage source) : this(message, 0, message.Length, source) { }

    /// <summary>Reads from a live stream, waiting for bytes as long as the stream does. It has no length.</summary>
    public SelvaneIncomingMessage(Stream stream)
    {
        this.stream = stream;
        buffer = new byte[8];
        RemoteEndPoint = nowhere;
    }

    /// <summary>Places a server's time on the local clock. Set by whoever knows both.</summary>
    public static Func<long, long> AdjustTimestamp { get; set; } = static timestamp => timestamp;

    public IPEndPoint RemoteEndPoint { get; }

    /// <summary>In bytes.</summary>
    public int Length { get; }

    /// <summary>Whether so many bytes are left, for fields that older servers leave out. Not for a stream, which never knows.</summary>
    public bool Has(int bytes) => end - position >= bytes;

    public long ReadInt64() => BinaryPrimitives.ReadInt64BigEndian(Take(8));
    public int ReadInt32() => BinaryPrimitives.ReadInt32BigEndian(Take(4));
    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32BigEndian(Take(4));
    public short ReadInt16() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16BigEndian(Take(2));
    public byte ReadByte() => Take(1)[0];
    public bool ReadBool() => ReadInt32() == 1;
    public float ReadSingle() => BinaryPrimitives.ReadSingleBigEndian(Take(4));
    public double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));
    public Vector3 ReadVector() => new(ReadSingle(), ReadSingle(), ReadSingle());
    public IntVector3 ReadIntVector() => new(ReadInt32(), ReadInt32(), ReadInt32());
    public Quaternion ReadQuaternion() => new(ReadSingle(), ReadSingle(), ReadSingle(), ReadSingle());
    public Colour ReadColor() => Take(4) is [var alpha, var blue, var green, var red] ? Colour.FromBytes(red, green, blue, alpha) : default;
    public OID? ReadOID() => OID.fromLong(ReadInt64());
    public long ReadTimestamp() => AdjustTimestamp(ReadInt64());

    public WorldMessageType ReadMessageType() => (WorldMessageType)ReadInt32();
    public MasterMessageType ReadMasterMessageType() => (MasterMessageType)ReadInt32();
    public WorldTcpMessageType ReadWorldTcpMessageType() => (WorldTcpMessageType)ReadInt32();

    /// <summary>A byte array; one that is cut off by the end of the message gives what is there.</summary>
    public byte[] ReadBytes() => stream is null ? TakeUpTo(ReadLength()).ToArray() : FromStream(ReadLength());

    /// <summary>A byte array that has to be whole: a message in a stream of them.</summary>
    public byte[] ReadFrame()
    {
        var length = ReadLength();
        var frame = stream is null ? Take(length).ToArray() : FromStream(length);
        return frame.Length == length ? frame : throw new EndOfStreamException("The connection ended within a message.");
    }

    /// <summary>A text; one that is cut off by the end of the message gives what is there.</summary>
    public string ReadString() => Encoding.UTF8.GetString(stream is null ? TakeUpTo(ReadLength()) : FromStream(ReadLength()));

    /// <summary>A byte array that is itself a message, read in place.</summary>
    public SelvaneIncomingMessage ReadPart()
    {
        if (depth == MaxDepth) throw new InvalidDataException($"Messages are nested deeper than {MaxDepth}.");
        var part = TakeUpTo(ReadLength());
        return new(buffer, position - part.Length, part.Length, this);
    }

    public List<T> ReadList<T>(int bytesEach, Func<SelvaneIncomingMessage, T> read)
    {
        var count = ReadCount(bytesEach);
        var list = new List<T>(count);
        while (count-- > 0) list.Add(read(this));
        return list;
    }

    /// <summary>Pairs of a name and a value of at least so many bytes; the later value holds for a name that comes twice.</summary>
    public Dictionary<string, T> ReadTable<T>(int bytesEach, Func<SelvaneIncomingMessage, T> read)
    {
        var count = ReadCount(4 + bytesEach);
        var table = new Dictionary<string, T>(count);
        while (count-- > 0) table[ReadString()] = read(this);
        return table;
    }

    /// <summary>
    /// The number of elements that follow, of at least so many bytes each; 0 for a negative one. A number that the rest of the message
    /// cannot hold fails at once, before anyone makes room for it.
    /// </summary>
    public int ReadCount(int bytesEach)
    {
        var count = Math.Max(0, ReadInt32());
        return (long)count * bytesEach <= end - position
            ? count
            : throw new EndOfStreamException($"{count} elements are announced where the message ends.");
    }

    int ReadLength()
    {
        if (ReadInt32() is var length and >= 0 and <= MaxLength) return length;
        const string reason = "A text or byte array has an impossible length.";
        // Nobody can tell where the next message of a stream begins then: it counts as broken off.
        throw stream is null ? new InvalidDataException(reason) : new IOException(reason);
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (stream is not null)
        {
            stream.ReadExactly(buffer, 0, count);
            return buffer.AsSpan(0, count);
        }
        if (end - position < count) throw new EndOfStreamException("The message ends too early.");
        position += count;
        return buffer.AsSpan(position - count, count);
    }

    ReadOnlySpan<byte> TakeUpTo(int count) => Take(Math.Min(count, end - position));

    byte[] FromStream(int length)
    {
        var bytes = new byte[Math.Min(length, Step)];
        var filled = 0;
        while (filled < length)
        {
            if (filled == bytes.Length) Array.Resize(ref bytes, Math.Min(length, bytes.Length * 2));
            var read = stream!.Read(bytes, filled, bytes.Length - filled);
            if (read == 0) break;
            filled += read;
        }
        return filled == bytes.Length ? bytes : bytes[..filled];
    }
}
