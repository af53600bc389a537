/*
 * Checks how the client words things: grouped numbers, level names, recased sentences, captions on
 * dark screens and currency classes, and also what QelSafeClient answers with and without a
 * player. Most tests compare a plain call with its expected text. The caption and focus tests need
 * a KitScreen, and the player test a visit to the world.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

public class WordingTests
{
    /// <summary>
    /// A half goes to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. What rounds to zero loses
    /// its minus sign.
    /// </summary>
    [Theory]
    [InlineData(2.5, "2"), InlineData(3.5, "4"), InlineData(-2.5, "-2"), InlineData(1234.5, "1,234"), InlineData(-0.4, "0")]
    public void An_amount_is_rounded_to_the_even_neighbour(double amount, string text) => Assert.Equal(text, QelNum.N(amount));

    /// <summary>
    /// A double has 53 bits of precision and would change the last digits, so a long must not pass
    /// through one.
    /// </summary>
    [Fact]
    public void The_largest_amounts_keep_every_digit() => Assert.Equal("-9,223,372,036,854,775,807", QelNum.N(long.MinValue + 1));

    /// <summary>
    /// Digits that touch a letter, a # or a comma are left alone, as are decimals and numbers below
    /// 1000. Null stands for a text that must come back as the same instance, not as an equal copy.
    /// </summary>
    [Theory]
    [InlineData("Dealt 12345 damage to 1000 of 123456", "Dealt 12,345 damage to 1,000 of 123,456")]
    [InlineData("-1234567", "-1,234,567"), InlineData("12345.67891", "12,345.67891")]
    [InlineData("#12345 x12345 12345x 12345,6 1.23456 1,2345 999", null)]
    public void Only_amounts_in_a_sentence_get_separators(string text, string? grouped)
    {
        if (grouped is null) Assert.Same(text, QelNum.Group(text));
        else Assert.Equal(grouped, QelNum.Group(text));
    }

    /// <summary>
    /// From 100 on the number shown is the level less 99: 100 gives 1 and 150 gives 51.
    /// </summary>
    [Fact]
    public void Levels_are_counted_anew_from_a_hundred() => Assert.Equal(
        ["Lv 99", "Ridez 1", "LV 12", "Level 42", "RIDEZ 51", "7", "A1"],
        [QelLevel.Text(99), QelLevel.Text(100), QelLevel.Text(12, true), QelLevel.Word(42), QelLevel.Word(150, true),
            QelLevel.Short(7), QelLevel.Short(100)]);

    /// <summary>
    /// A minimum of 0 is shown as 1. The band is open when the maximum is 0, lies below the minimum
    /// or is 200, while 199 still counts as an end.
    /// </summary>
    [Theory]
    [InlineData(0, 10, "Lv 1 - 10"), InlineData(20, 20, "Lv 20 - 20"), InlineData(10, 199, "Lv 10 - Ridez 100"),
        InlineData(100, 104, "Ridez 1 - Ridez 5")]
    [InlineData(50, 0, "Lv 50+"), InlineData(0, 0, "Lv 1+"), InlineData(50, 40, "Lv 50+"), InlineData(102, 200, "Ridez 3+")]
    public void A_band_of_levels_may_have_no_end(int min, int max, string text) => Assert.Equal(text, QelLevel.Band(min, max));

    /// <summary>
    /// Title case leaves "of" small and keeps the double space. Sentence case still capitalises
    /// after a full stop or colon, and a name such as Friday, but turns MAY into "may".
    /// </summary>
    [Theory]
    [InlineData("the gate of zurorud", true, "The Gate of Zurorud"), InlineData("THE (PVP)  VIP \"HALL\" II", true, "The (PvP)  VIP \"Hall\" II")]
    [InlineData("HP restored. visit the bazaar: now", false, "HP restored. Visit the Bazaar: Now"),
        InlineData("YOU MAY COME FRIDAY", false, "You may come Friday")]
    public void Words_are_recased_around_names_and_acronyms(string text, bool title, string recased) =>
        Assert.Equal(recased, QelDarkCase.Recase(text, title));

    /// <summary>
    /// Left as they are: a button with rw-keep, a single letter, text with markup, and a label too
    /// deep inside its button. "Near" is reached below two nested elements, "Far" below three is
    /// not.
    /// </summary>
    [Fact]
    public void Captions_on_dark_screens_are_capitals_and_nothing_else_is() => KitScreen.Show("""
        <Element class="merchant-screen">
          <Button text="Buy"/><Button class="rw-keep" text="Keep"/><Button text="x"/><Button text="&lt;b>Rich&lt;/b>"/>
          <Label class="shop-tab-t" text="Tab"/><Label class="shop-title" text="Title"/>
          <Button><Element><Element><Label text="Near"/><Element><Label text="Far"/></Element></Element></Element></Button>
        </Element>
        <Element name="light"><Button text="Sell"/></Element>
        """, async (game, root) =>
    {
        string Shown() => string.Join(' ', root.FindAll<TextElement>().Select(label => label.ShownText).Where(text => text.Length > 0));
        Assert.Equal("BUY Keep x Rich TAB Title NEAR Far Sell", Shown());
        // Adding the class later must recase captions that are already on screen.
        root.Find("light")!.Classes.Add("k-dark");
        await game.Frames();
        Assert.EndsWith("SELL", Shown());
    });

    [Fact]
    public void An_element_has_one_coin_at_most()
    {
        var coin = new Element();
        // The second call has to replace the class of the first, or the list below would hold
        // three names.
        Assert.True(QelCurrencyArt.Apply(coin, 1) && QelCurrencyArt.Apply(coin, 12));
        Assert.Equal(["qel-cur", "qel-cur--vellumarian"], coin.Classes);
        // An unknown currency also strips the classes left by the earlier call.
        Assert.False(QelCurrencyArt.Apply(coin, 2));
        Assert.Empty(coin.Classes);
    }

    [Fact]
    public void The_player_can_be_asked_for_at_any_time() => Visit.ToTheWorld(async visit =>
    {
        var player = QelSafeClient.Player!;
        Assert.Equal(player.Oid, QelSafeClient.PlayerOid);
        // A long keeps its low 32 bits, a float is rounded with halves to even, and a double is
        // cut towards zero. Text and booleans count as 0.
        foreach (var (value, whole) in new (EncodedValue, int)[] { ((1L << 32) + 5, 5), (7.5f, 8), (6.5f, 6), (-7.99, -7), ("12", 0), (true, 0) })
        {
            player.Properties["maxhealth"] = value;
            Assert.Equal(whole, QelSafeClient.Stat(player, "maxhealth"));
        }
        // The loop has just set maxhealth, so it is the first of these names that the player has.
        Assert.Equal("maxhealth", QelSafeClient.FirstProp(player, "healthmax", "maxhealth", "level"));
        await visit.Game.Frames();
    });

    [Fact]
    public void Before_the_login_nothing_is_there_and_only_a_field_has_the_keys() => KitScreen.Show("<TextField/>", async (game, root) =>
    {
        Assert.Equal((false, 0L, 0, false),
            (QelSafeClient.HasPlayer, QelSafeClient.PlayerOid, QelSafeClient.Stat(QelSafeClient.Target, "level"), QelSafeClient.UIHasFocus()));
        root.Find<TextField>()!.Focus();
        Assert.Equal((true, false), (QelSafeClient.UIHasFocus(), QelFocusShim.LegacyInputSelected()));
        // Nobody has to remember to give the keys back.
        root.Style.Display = Display.None;
        await game.Frames(3);
        Assert.False(QelSafeClient.UIHasFocus());
    });
}
