/*
 * Pins down the older wire form of a PropertyMap: a count, then for each entry its key, a letter
 * for the type and the value as text. Old lays out such bytes with Wire and parses them, and the
 * tests look at the result through the typed getters.
 */
using Selvane;

namespace Tests.Net;

public class PropertyMapTests
{
    static PropertyMap Old(params object[] wire)
    {
        var map = new PropertyMap();
        map.OldParseMessage(new(Wire.Of(wire)));
        return map;
    }

    [Fact]
    public void The_older_form_is_texts()
    {
        var outgoing = new SelvaneOutgoingMessage();
        // The empty value and the double are left out, and the count of 1 covers just what is
        // written.
        new PropertyMap(new Dictionary<string, EncodedValue> { ["none"] = default, ["level"] = 5, ["share"] = 0.5d }).OldWriteMessage(outgoing);
        Assert.Equal(Wire.Of(1, "level", "I", "5"), outgoing.GetBytes());

        var map = Old(8, "s", "S", "text", "b", "B", " tRue ", "i", "I", "-5", "l", "L", "9000000000",
            "f", "F", "2.5", "o", "O", "0", "v", "V", "Vector3(1, 2.5, -3)", "q", "Q", "Quaternion(0,0,0,1)");
        Assert.Equal("text", map.GetStringProperty("s"));
        Assert.True((bool)map.Properties["b"]);
        Assert.Equal(-5, map.GetIntProperty("i"));
        Assert.Equal(9_000_000_000, map.GetLongProperty("l"));
        Assert.Equal(2.5f, map.GetFloatProperty("f"));
        Assert.True(map.GetObjectProperty("o").IsNull);
        Assert.Equal(new Vector3(1, 2.5f, -3), map.GetVector3Property("v"));
        Assert.Equal(Quaternion.Identity, map.GetQuaternionProperty("q"));
        // The getters do not convert: an int asked for as a long fails like a missing key.
        Assert.Equal("GetLongProperty property missing or type wrong", Assert.ThrowsAny<Exception>(() => map.GetLongProperty("i")).Message);
    }

    [Theory]
    [InlineData("X", "1", "unknown property type")]
    [InlineData("I", "five", null)]
    [InlineData("V", "Vector3(1,2)", null)]
    [InlineData("V", "(1, 2, 3)", null)]
    public void A_value_that_makes_no_sense_fails(string letter, string text, string? message)
    {
        // ThrowsAny also takes derived types such as FormatException. A null message means that
        // the wording is not pinned.
        var exception = Assert.ThrowsAny<SystemException>(() => Old(1, "key", letter, text));
        if (message is not null) Assert.Equal(message, exception.Message);
    }
}
