using System.Diagnostics.CodeAnalysis;

namespace Realm;

/// <summary>Messages that a client has not taken yet. One that no longer reads may hold up nobody, and fill no memory.</summary>
sealed class Backlog
{
    /// <summary>In bytes. A scene with thousands of creatures is told at once, faster than any line carries it.</summary>
    const int Most = 12 << 20;
    /// <summary>The memory that a message takes beside its content.</summary>
    const int Extra = 64;

    public const string Overflow = "no longer reads what it is told";

    readonly Queue<byte[]> messages = new();
    int bytes;

    public bool IsEmpty => messages.Count == 0;

    /// <summary>False when it is full: then the client counts as gone.</summary>
    public bool TryAdd(byte[] message)
    {
        if (bytes > Most) return false;
        messages.Enqueue(message);
        bytes += message.Length + Extra;
        return true;
    }

    public bool TryTake([NotNullWhen(true)] out byte[]? message)
    {
        if (!messages.TryDequeue(out message)) return false;
        bytes -= message.Length + Extra;
        return true;
    }
}
