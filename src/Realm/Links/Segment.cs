/*
 * Turns a segment into the bytes of a datagram and back. The header holds the flags, its own
 * length in units of two bytes, the length of the data, the number and the acknowledged number,
 * all big-endian. After these 12 bytes come either the 6 of an opening or a list of numbers
 * received ahead, then the data.
 */
using System.Buffers.Binary;

namespace Realm;

/// <summary>One datagram of the reliable protocol.</summary>
sealed record Segment
{
    const int Syn = 0x80, Ack = 0x40, Ahead = 0x20, Reset = 0x10, Empty = 0x08;
    const int FixedHeader = 12;
    /// <summary>
    /// The header's length must fit one byte: 12 + 124 * 4 = 508 gives 254, while one number more
    /// would give 256.
    /// </summary>
    const int MostAhead = 124;

    public bool IsSyn { get; init; }
    public bool IsAck { get; init; }
    public bool IsReset { get; init; }
    public bool IsEmpty { get; init; }
    public int Number { get; init; }
    public int Acknowledged { get; init; }

    // Of an opening.
    public short MaxSegments { get; init; }
    public short MaxSize { get; init; }
    /// <summary>
    /// DatagramLink only repeats the client's value in its answer; it puts messages in order either
    /// way.
    /// </summary>
    public bool Sequenced { get; init; } = true;

    /// <summary>Numbers that have arrived beyond a gap.</summary>
    public int[] HaveAhead { get; init; } = [];
    public byte[] Data { get; init; } = [];

    /// <summary>
    /// An empty segment counts as content: it uses up a number and is acknowledged, unlike a bare
    /// acknowledgement.
    /// </summary>
    public bool HasContent => Data.Length > 0 || IsEmpty;

    public byte[] ToArray()
    {
        // The rest is left out. As the link lists them in ascending order, the ones nearest to the
        // gap are told.
        var ahead = HaveAhead.Take(MostAhead).ToArray();
        // An opening must have no numbers ahead, since both would lie at the same place. It takes
        // 18 bytes, written as 9; two numbers ahead make 20, written as 10.
        var header = FixedHeader + (IsSyn ? 6 : ahead.Length * 4);
        var bytes = new byte[header + Data.Length];
        bytes[0] = (byte)((IsSyn ? Syn : 0) | (IsAck ? Ack : 0) | (ahead.Length > 0 ? Ahead : 0) | (IsReset ? Reset : 0) | (IsEmpty ? Empty : 0));
        bytes[1] = (byte)(header / 2);
        BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(2), (short)Data.Length);
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(4), Number);
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(8), Acknowledged);
        if (IsSyn)
        {
            BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(12), MaxSegments);
            BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(14), MaxSize);
            bytes[16] = (byte)(Sequenced ? 0x80 : 0);
        }
        for (var i = 0; i < ahead.Length; i++) BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(FixedHeader + i * 4), ahead[i]);
        Data.CopyTo(bytes, header);
        return bytes;
    }

    /// <summary>Null for a datagram that is none of the protocol's.</summary>
    public static Segment? Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < FixedHeader) return null;
        int flags = bytes[0], header = bytes[1] * 2, length = BinaryPrimitives.ReadInt16BigEndian(bytes[2..]);
        // The two lengths must add up to the whole datagram, which keeps the slices below within
        // range.
        if (header < FixedHeader || length < 0 || header + length != bytes.Length) return null;
        // An opening has just one possible header length, so its fields can be read without
        // further checks.
        if ((flags & Syn) != 0 && header != FixedHeader + 6) return null;
        var syn = (flags & Syn) != 0 ? bytes[FixedHeader..header] : default;
        var ahead = new int[(flags & Ahead) != 0 ? (header - FixedHeader) / 4 : 0];
        for (var i = 0; i < ahead.Length; i++) ahead[i] = BinaryPrimitives.ReadInt32BigEndian(bytes[(FixedHeader + i * 4)..]);
        return new()
        {
            IsSyn = (flags & Syn) != 0,
            IsAck = (flags & Ack) != 0,
            IsReset = (flags & Reset) != 0,
            IsEmpty = (flags & Empty) != 0,
            Number = BinaryPrimitives.ReadInt32BigEndian(bytes[4..]),
            Acknowledged = BinaryPrimitives.ReadInt32BigEndian(bytes[8..]),
            MaxSegments = syn.IsEmpty ? (short)0 : BinaryPrimitives.ReadInt16BigEndian(syn),
            MaxSize = syn.IsEmpty ? (short)0 : BinaryPrimitives.ReadInt16BigEndian(syn[2..]),
            Sequenced = !syn.IsEmpty && (syn[4] & 0x80) != 0,
            HaveAhead = ahead,
            Data = bytes[header..].ToArray(),
        };
    }
}
