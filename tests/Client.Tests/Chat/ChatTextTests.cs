/*
 * Checks two plain functions without a world: ChatText.Render, which turns written text into
 * safe-to-show markup, and ChatChannels.ChanOf, which maps numbers to channel names.
 */
using Qel;

namespace Tests.Talk;

public class ChatTextTests
{
    const string Gold = "<color=#F0CE8A><u>", GoldEnd = "</u></color></link>";

    /// <summary>
    /// Other tags outside a link are shown with ‹ ›, while those inside its caption vanish. An
    /// unknown target keeps its words without a link, an empty caption leaves nothing, and an
    /// unclosed link stays visible as text.
    /// </summary>
    [Theory]
    [InlineData("2 > 1", "2 > 1")]
    [InlineData("<b>a</b> <link=item#12>[Horn]</link>!", $"‹b›a‹/b› <link=\"item#12\">{Gold}[Horn]{GoldEnd}!")]
    [InlineData("<link= \"ability#7\" ><i>Spear</link>", $"<link=\"ability#7\">{Gold}Spear{GoldEnd}")]
    [InlineData("<link=http://bad>here</link>", "here")]
    [InlineData("<link=item#1\"><size=900>x</link>", $"<link=\"item#1\">{Gold}x{GoldEnd}")]
    [InlineData("<link=item#1\" size=900>x</link>", "x")]
    [InlineData("<link=item#1></link>", "")]
    [InlineData("a <link=item#1>open", "a ‹link=item#1›open")]
    [InlineData("<link=item#1><link=item#2>in</link></link>", $"<link=\"item#1\">{Gold}in{GoldEnd}‹/link›")]
    public void Only_links_to_items_and_abilities_become_markup(string written, string shown) =>
        Assert.Equal(shown, ChatText.Render(written));

    [Theory]
    [InlineData(10, "instance")]
    [InlineData(-1, "global")]
    [InlineData(-2, "events")]
    [InlineData(3, "system")]
    [InlineData(-9, "system")]
    [InlineData(-12, "pvp")]
    public void A_number_names_its_channel(int number, string chan) => Assert.Equal(chan, ChatChannels.ChanOf(number));
}
