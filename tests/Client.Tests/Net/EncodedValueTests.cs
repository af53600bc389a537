using System.Buffers.Binary;
using Selvane;

namespace Tests.Net;

public class EncodedValueTests
{
    static EncodedValue Read(string hex) => new EncodedObjectIO(new SelvaneIncomingMessage(Convert.FromHexString(hex))).ReadEncodedObject();

    static string Write(EncodedValue value)
    {
        var outgoing = new SelvaneOutgoingMessage();
        new EncodedObjectIO(outgoing).WriteEncodedObject(value);
        return Convert.ToHexString(outgoing.GetBytes());
    }

    public static TheoryData<string, EncodedValue> Values => new()
    {
        { "00", default },
        { "0100000002C3A9", "é" },
        { "02FFFFFFFFFFFFFFFE", -2L },
        { "0300000001", 1 },
        { "04", false },
        { "05", true },
        { "063F800000", 1f },
        { "073FF0000000000000", 1d },
        { "093F8000004000000040400000", new Vector3(1, 2, 3) },
        { "0A0000000000000000000000003F800000", Quaternion.Identity },
        { "0BFF0000FF", new Colour(1, 0, 0) },
        { "0C07", (byte)7 },
        { "0DFFFF", (short)-1 },
        { "0E000000000000002A", OID.fromLong(42) },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void A_value_travels_with_its_kind(string wire, EncodedValue value)
    {
        Assert.Equal(wire, Write(value));
        Assert.Equal(value, Read(wire));
    }

    [Fact]
    public void Containers_travel_with_their_elements()
    {
        Assert.Equal("150000000200010000000161", Write(new List<EncodedValue> { default, "a" }));
        Assert.Equal([default, "a"], (List<EncodedValue>)Read("150000000200010000000161")!);
        Assert.Equal([5, "a"], (HashSet<EncodedValue>)Read("16000000020300000005010000000161")!);
        Assert.Equal([true], (LinkedList<EncodedValue>)Read("140000000105")!);
        Assert.Equal("1700000000", Write(new Dictionary<string, EncodedValue>()));
        Assert.Equal("190000000200000001610500000001620C01",
            Write(new SortedDictionary<string, EncodedValue>(StringComparer.Ordinal) { ["b"] = (byte)1, ["a"] = true }));
        Assert.Equal([1, 2, 3], (byte[])Read("1800000003010203")!);
        // A key that comes twice keeps its second value.
        Assert.False((bool)((Dictionary<string, EncodedValue>)Read("170000000200000001610500000001610400")!)["a"]);
        Assert.Throws<InvalidDataException>(() => Read("16000000020505"));
    }

    [Fact]
    public void What_is_not_on_the_wire_has_no_value()
    {
        Assert.True(Read("1E").IsNull);
        Assert.True(Read("0E0000000000000000").IsNull);
        var point = Read("08000000010000000200000003");
        Assert.Equal(new IntVector3(1, 2, 3), (IntVector3)point);
        Assert.Contains("no support for object of class IntVector3", Assert.Throws<NotSupportedException>(() => Write(point)).Message);
    }

    [Fact]
    public void A_cast_takes_only_the_right_kind()
    {
        EncodedValue value = 5;
        Assert.Equal(5, (int)value);
        Assert.Throws<InvalidCastException>(() => (long)value);
        Assert.Throws<InvalidCastException>(() => (string?)value);
        Assert.Null((string?)default(EncodedValue));
        Assert.False(value.Is(out float _));
        Assert.Equal(5f, value.ToFloat());
        Assert.Equal(12, ((EncodedValue)"12").ToInt());
        Assert.Equal(-1, ((EncodedValue)"twelve").ToInt(-1));
    }

    [Fact]
    public void Deep_and_boundless_values_are_refused_before_they_cost_anything()
    {
        static string Lists(int depth) => string.Concat(Enumerable.Repeat("1500000001", depth)) + "05";
        Assert.False(Read(Lists(SelvaneIncomingMessage.MaxDepth)).IsNull);
        Assert.Throws<InvalidDataException>(() => Read(Lists(SelvaneIncomingMessage.MaxDepth + 1)));
        Assert.Throws<InvalidDataException>(() => Read(Lists(1_000_000)));

        var zeros = new byte[SelvaneIncomingMessage.MaxLength];
        zeros[0] = (byte)EncodedObjectIO.ValueType.List;
        BinaryPrimitives.WriteInt32BigEndian(zeros.AsSpan(1), zeros.Length - 5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => new EncodedObjectIO(new SelvaneIncomingMessage(zeros)).ReadEncodedObject());
        foreach (var kind in new[] { "14", "15", "16", "17", "18", "19", "01" })
        {
            try
            {
                Read($"{kind}7FFFFFFF");
            }
            catch (Exception exception) when (exception is EndOfStreamException or InvalidDataException) { }
        }
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200_000);
    }
}
