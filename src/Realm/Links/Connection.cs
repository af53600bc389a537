using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Realm;

/// <summary>A client on the line, as the servers that answer one request after the other see it.</summary>
public sealed class Connection(TcpClient client) : IDisposable
{
    const int LongestMessage = 16 << 20;

    readonly NetworkStream stream = client.GetStream();

    public int ClientPort { get; } = ((IPEndPoint)client.Client.RemoteEndPoint!).Port;

    public int Int()
    {
        Span<byte> four = stackalloc byte[4];
        stream.ReadExactly(four);
        return BinaryPrimitives.ReadInt32BigEndian(four);
    }

    /// <summary>Bytes with their length before them.</summary>
    public byte[] Bytes() => Bytes(Int());

    public byte[] Bytes(int length)
    {
        if (length is < 0 or > LongestMessage) throw new ProtocolFault($"{length} bytes are announced.");
        var bytes = new byte[length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    public string Text() => Encoding.UTF8.GetString(Bytes());

    /// <summary>A line of plain text, without its end.</summary>
    public string Line()
    {
        const int Longest = 8192;
        var line = new StringBuilder();
        for (int next; (next = stream.ReadByte()) != '\n';)
        {
            if (next < 0) throw new EndOfStreamException();
            if (line.Length == Longest) throw new ProtocolFault("A line is too long.");
            if (next != '\r') line.Append((char)next);
        }
        return line.ToString();
    }

    public void Send(byte[] bytes) => stream.Write(bytes);

    /// <summary>Sends a message with its length before it.</summary>
    public void SendFramed(byte[] message) => Send(new Writer().Bytes(message).ToArray());

    public void Dispose() => client.Dispose();
}
