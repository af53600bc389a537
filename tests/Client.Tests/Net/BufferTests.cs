/*
 * Pins down how values are written to and read from the wire, how ids are compared and how the
 * clock extends the system's tick. The expected bytes and numbers are written out, so a change of
 * format shows here first. Messages are read both from arrays and from streams, where a length may
 * promise more than follows.
 */
using Selvane;

namespace Tests.Net;

public class BufferTests
{
    [Fact]
    public void Texts_colours_and_flags_have_their_own_forms()
    {
        var outgoing = new SelvaneOutgoingMessage();
        outgoing.Write("é");
        outgoing.Write(new Colour(1, 0.5f, 0));
        outgoing.Write(true);
        // Four bytes of length and two of UTF-8 make the text, then come four for the colour, with
        // blue 00 before green 7F (half of 255, rounded down), and four for the flag.
        Assert.Equal("00000002C3A9FF007FFF00000001", Convert.ToHexString(outgoing.GetBytes()));
        outgoing.Write((byte)7);
        Assert.Equal(15, outgoing.GetBytes().Length);

        // Of the numbers 2, -1 and 1 only the last reads as true, the id 0 reads as null and the
        // count -1 as 0.
        var incoming = new SelvaneIncomingMessage(Wire.Of(2, -1, 1, 0L, -1, 5, (byte)1, (byte)2));
        Assert.Equal((false, false, true, null), (incoming.ReadBool(), incoming.ReadBool(), incoming.ReadBool(), incoming.ReadOID()));
        Assert.Equal(0, incoming.ReadCount(4));
        // Cut off by the end of the message.
        Assert.Equal([1, 2], incoming.ReadBytes());
        Assert.Throws<EndOfStreamException>(() => incoming.ReadByte());
    }

    [Fact]
    public void Ids_have_one_text_and_one_order()
    {
        foreach (var (value, text) in new[] { (1L, "0000000000000001"), (255, "00000000000000ff"), (-1, "ffffffffffffffff") })
        {
            Assert.Equal(text, OID.fromLong(value)!.ToString());
            Assert.Equal(OID.fromLong(value), OID.fromString(text));
        }
        Assert.Null(OID.fromLong(0));
        Assert.Null(OID.fromString("0"));
        Assert.Null(OID.parseLong("0"));
        // Ids compare as signed numbers, though the text of a negative one begins with f.
        Assert.Equal(-1, OID.parseLong("-5")!.compareTo(OID.parseLong("3")!));
        Assert.Equal(7, new Dictionary<OID, int> { [new(42)] = 7 }[new(42)]);
        Assert.True(new OID(42) == new OID(42) && null == (OID?)null && null != new OID(42));
    }

    /// <summary>
    /// The tick replaces the low 32 bits, and the high part grows when they wrap: -1 after 5 * 2^32
    /// gives 6 * 2^32 - 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1000, 1000)]
    [InlineData(int.MaxValue, int.MinValue, 1L << 31)]
    [InlineData(1L << 31, int.MinValue + 1648, (1L << 31) + 1648)]
    [InlineData(5L << 32, -1, (6L << 32) - 1)]
    public void The_clock_goes_on_when_the_systems_tick_wraps(long last, int tick, long time) =>
        Assert.Equal(time, SelvaneTimeTool.After(last, tick));

    [Fact]
    public void A_stream_that_promises_more_than_it_sends_takes_no_memory_for_it()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal([1, 2], new SelvaneIncomingMessage(new MemoryStream(Wire.Of(SelvaneIncomingMessage.MaxLength, (byte)1, (byte)2))).ReadBytes());
        Assert.Throws<IOException>(() => new SelvaneIncomingMessage(new MemoryStream(Wire.Of(SelvaneIncomingMessage.MaxLength + 1))).ReadBytes());
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, SelvaneIncomingMessage.MaxLength / 10);
    }
}
