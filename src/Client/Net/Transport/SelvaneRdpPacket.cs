using System.Buffers.Binary;
using System.Text;

namespace Selvane;

/// <summary>
/// One segment of the reliable datagram protocol, exactly as it travels: one datagram, one byte array, read and written in place.
/// </summary>
public sealed class SelvaneRdpPacket
{
    public const byte SynMask = 0x80;
    public const byte AckMask = 0x40;
    public const byte EakMask = 0x20;
    public const byte RstMask = 0x10;
    public const byte NulMask = 0x08;
    public const byte VerMask = 0x03;
    public const byte SequencedMask = 0x80;
    /// <summary>The most sequence numbers whose list the one-byte header length can still describe.</summary>
    public const int MaxEaks = 124;
    /// <summary>Bytes of the parameters that follow the fixed header of a SYN segment.</summary>
    public const int OpenLength = 6;

    public static class Offset
    {
        public const int HeaderLength = 1;
        public const int DataLength = 2;
        public const int SeqNumber = 4;
        public const int AckNumber = 8;
        public const int VariableHeaderArea = 12;
        public const int MaxSegments = 12;
        public const int MaxSegmentSize = 14;
        public const int OptionFlags = 16;
    }

    readonly byte[] data;

    /// <summary>An empty segment to be filled and sent.</summary>
    public SelvaneRdpPacket(int dataLength, int optionLength = 0)
    {
        data = new byte[Offset.VariableHeaderArea + optionLength + dataLength];
        HeaderLength = (Offset.VariableHeaderArea + optionLength) / 2;
        DataLength = dataLength;
    }

    /// <summary>A segment over the bytes of a received datagram, which it takes over. Ask <see cref="IsWellFormed"/> before reading it.</summary>
    public SelvaneRdpPacket(byte[] received) => data = received;

    public bool Syn { get => Has(SynMask); set => Mark(SynMask, value); }
    public bool Ack { get => Has(AckMask); set => Mark(AckMask, value); }
    public bool Eak { get => Has(EakMask); set => Mark(EakMask, value); }
    public bool Rst { get => Has(RstMask); set => Mark(RstMask, value); }
    public bool Nul { get => Has(NulMask); set => Mark(NulMask, value); }

    /// <summary>In 16-bit words.</summary>
    public int HeaderLength { get => data[Offset.HeaderLength]; set => data[Offset.HeaderLength] = (byte)value; }
    public int DataLength { get => ConvertShort(data, Offset.DataLength); set => ConvertShort(value, data, Offset.DataLength); }
    public int SeqNumber { get => ConvertInt(data, Offset.SeqNumber); set => ConvertInt(value, data, Offset.SeqNumber); }
    public int AckNumber { get => ConvertInt(data, Offset.AckNumber); set => ConvertInt(value, data, Offset.AckNumber); }
    public int MaxSegments { get => ConvertShort(data, Offset.MaxSegments); set => ConvertShort(value, data, Offset.MaxSegments); }
    public int MaxSegmentSize { get => ConvertShort(data, Offset.MaxSegmentSize); set => ConvertShort(value, data, Offset.MaxSegmentSize); }

    public bool Sequenced
    {
        get => (data[Offset.OptionFlags] & SequencedMask) != 0;
        set => data[Offset.OptionFlags] = (byte)(value ? data[Offset.OptionFlags] | SequencedMask : data[Offset.OptionFlags] & ~SequencedMask);
    }

    /// <summary>
    /// The numbers of segments that arrived ahead of a gap; null when the segment carries no such list.
    /// Writing fills the space the segment was made with, at most <see cref="MaxEaks"/> numbers.
    /// </summary>
    public IReadOnlyList<int>? EakEntries
    {
        get
        {
            if (!Eak) return null;
            var numbers = new int[(DataOffset - Offset.VariableHeaderArea) / 4];
            for (var i = 0; i < numbers.Length; i++) numbers[i] = ConvertInt(data, Offset.VariableHeaderArea + 4 * i);
            return numbers;
        }
        set
        {
            for (var i = 0; i < Math.Min(value?.Count ?? 0, MaxEaks); i++) ConvertInt(value![i], data, Offset.VariableHeaderArea + 4 * i);
        }
    }

    public bool HasData => DataLength != 0;
    public int DataOffset => HeaderLength * 2;
    public int PacketLength => DataOffset + DataLength;
    /// <summary>A copy of the message the segment carries.</summary>
    public byte[] Data => data.AsSpan(DataOffset, DataLength).ToArray();
    public byte[] PacketData => data;

    /// <summary>Whether everything the header speaks of lies within the datagram.</summary>
    public bool IsWellFormed =>
        data.Length >= Offset.VariableHeaderArea
        && DataOffset >= Offset.VariableHeaderArea + (Syn ? OpenLength : 0)
        && DataLength >= 0
        && PacketLength <= data.Length;

    public static int ConvertInt(byte[] bytes, int offset) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(offset));
    public static void ConvertInt(int value, byte[] bytes, int offset) => BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(offset), value);
    public static short ConvertShort(byte[] bytes, int offset) => BinaryPrimitives.ReadInt16BigEndian(bytes.AsSpan(offset));
    public static void ConvertShort(int value, byte[] bytes, int offset) => BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(offset), (short)value);

    public override string ToString()
    {
        if (!IsWellFormed) return $"malformed, {data.Length} bytes";
        var text = new StringBuilder($"{Syn}:{Ack}:{Eak}:{Rst}:{Nul} - {HeaderLength}\tdatalen: {DataLength} seq: {SeqNumber} ack: {AckNumber}");
        if (Syn) text.Append($"\t{MaxSegments}:{MaxSegmentSize}:{Sequenced}");
        else if (EakEntries is { } numbers) text.Append("\teack:").AppendJoin("", numbers.Select(number => $" {number}"));
        return text.ToString();
    }

    bool Has(byte flag) => (data[0] & flag) != 0;
    void Mark(byte flag, bool set) => data[0] = (byte)(set ? data[0] | flag : data[0] & ~flag);
}
