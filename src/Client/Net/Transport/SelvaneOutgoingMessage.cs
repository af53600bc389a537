using System.Buffers;
using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;

namespace Selvane;

/// <summary>Composes a message, value after value. All numbers are big-endian.</summary>
public sealed partial class SelvaneOutgoingMessage
{
    readonly ArrayBufferWriter<byte> buffer = new(64);

    /// <summary>The bytes so far, in place; valid until the next write.</summary>
    public ReadOnlyMemory<byte> Written => buffer.WrittenMemory;

    /// <summary>A copy of what has been written so far.</summary>
    public byte[] GetBytes() => buffer.WrittenSpan.ToArray();

    public void Write(long value) => BinaryPrimitives.WriteInt64BigEndian(Grow(8), value);
    public void Write(int value) => BinaryPrimitives.WriteInt32BigEndian(Grow(4), value);
    public void Write(uint value) => BinaryPrimitives.WriteUInt32BigEndian(Grow(4), value);
    public void Write(short value) => BinaryPrimitives.WriteInt16BigEndian(Grow(2), value);
    public void Write(ushort value) => BinaryPrimitives.WriteUInt16BigEndian(Grow(2), value);
    public void Write(byte value) => Grow(1)[0] = value;
    public void Write(bool value) => Write(value ? 1 : 0);
    public void Write(float value) => BinaryPrimitives.WriteSingleBigEndian(Grow(4), value);
    public void Write(double value) => BinaryPrimitives.WriteDoubleBigEndian(Grow(8), value);
    public void Write(OID value) => Write(value.ToLong());
    public void Write(MasterMessageType type) => Write((int)type);
    public void Write(WorldMessageType type) => Write((int)type);
    public void Write(WorldTcpMessageType type) => Write((int)type);

    public void Write(byte[] value)
    {
        ArgumentNullException.ThrowIfNull(value);
        Write(value.Length);
        buffer.Write(value);
    }

    public void Write(string value)
    {
        ArgumentNullException.ThrowIfNull(value);
        var length = Encoding.UTF8.GetByteCount(value);
        Write(length);
        Encoding.UTF8.GetBytes(value, Grow(length));
    }

    public void Write(Vector3 value)
    {
        Write(value.X);
        Write(value.Y);
        Write(value.Z);
    }

    public void Write(IntVector3 value)
    {
        Write(value.x);
        Write(value.y);
        Write(value.z);
    }

    public void Write(Quaternion value)
    {
        Write(value.X);
        Write(value.Y);
        Write(value.Z);
        Write(value.W);
    }

    public void Write(Colour value)
    {
        var bytes = Grow(4);
        bytes[0] = Byte(value.A);
        bytes[1] = Byte(value.B);
        bytes[2] = Byte(value.G);
        bytes[3] = Byte(value.R);
        static byte Byte(float channel) => unchecked((byte)(int)(channel * 255));
    }

    public void WriteList<T>(List<T> list, Action<SelvaneOutgoingMessage, T> write)
    {
        Write(list.Count);
        foreach (var element in list) write(this, element);
    }

    public void WriteTable<T>(Dictionary<string, T> table, Action<SelvaneOutgoingMessage, T> write)
    {
        Write(table.Count);
        foreach (var (name, value) in table)
        {
            Write(name);
            write(this, value);
        }
    }

    /// <summary>Sends the message as it stands. A failure is reported as a lost connection and goes no further.</summary>
    public void Send(TcpClient connection)
    {
        try
        {
            SendOrThrow(connection);
        }
        catch (Exception)
        {
            ConnectionLoss.Report(connection);
        }
    }

    /// <summary>
    /// Sends the message in one datagram. One that is too long for the other side is reported as a lost connection; other failures pass to
    /// the caller.
    /// </summary>
    public void Send(SelvaneRdpConnection connection)
    {
        try
        {
            connection.Send(buffer.WrittenSpan);
        }
        catch (RdpFragmentationException exception)
        {
            Log.Error($"RdpFragmentationException {exception}");
            ConnectionLoss.Report(connection);
        }
    }

    public void SendOrThrow(TcpClient connection) => connection.GetStream().Write(buffer.WrittenSpan);

    Span<byte> Grow(int count)
    {
        var room = buffer.GetSpan(count)[..count];
        buffer.Advance(count);
        return room;
    }
}
