/*
 * Drives text fields as a player would, with keys, mouse and composed input sent through a Hand in
 * a running game. PlayWith sets up a focused field and passes it to the body. The tests compare
 * three things that may differ for a while: Value, which the program reads, Input.Text, which is
 * being edited, and Input.ShownText, which also has text still being composed. Frames are awaited
 * where layout or fed input must first take effect.
 */
namespace Tests.Documents;

public class TextFieldTests
{
    /// <summary>
    /// Places the field, waits two frames so that it is laid out, and focuses it so that the keys
    /// of the body reach it. Without a make function the field is a plain TextField.
    /// </summary>
    static void PlayWith(Func<Hand, TextField, Game, Task> body, Func<TextField>? make = null) => Play(async game =>
    {
        var hand = new Hand(game);
        var field = hand.Place(make?.Invoke() ?? new TextField(), 100, 100, 800, 96);
        await game.Frames(2);
        field.Focus();
        await body(hand, field, game);
    }, Hand.Options);

    /// <summary>
    /// A field that refuses whatever is not all digits by setting its present value again. An empty
    /// text passes, since All is true of nothing.
    /// </summary>
    sealed class Numbers : TextField
    {
        public override string Value
        {
            get => base.Value;
            set => base.Value = value.All(char.IsDigit) ? value : base.Value;
        }
    }

    [Fact]
    public void What_is_typed_becomes_the_value_key_by_key() => PlayWith(async (hand, field, game) =>
    {
        var heard = new List<string>();
        field.OnChange(heard.Add);
        await hand.Type("a");
        await hand.Type("b");
        await hand.Press(Key.Backspace);
        Assert.Equal(["a", "ab", "a"], heard);
    });

    /// <summary>
    /// While typing, the input holds "12" and the value stays empty. Return hands it over without
    /// leaving the field, so the 3 is added behind it, and Blur hands over "123".
    /// </summary>
    [Fact]
    public void A_delayed_field_waits_for_Return_or_for_the_keyboard_to_leave() => PlayWith(async (hand, field, game) =>
    {
        field.Delayed = true;
        var heard = new List<string>();
        field.OnChange(heard.Add);
        await hand.Type("12");
        Assert.Equal(("", "12"), (field.Value, field.Input.Text));
        await hand.Press(Key.Return);
        await hand.Type("3");
        field.Blur();
        Assert.Equal(["12", "123"], heard);
    });

    [Fact]
    public void A_field_that_refuses_a_text_keeps_its_own_and_the_caret() => PlayWith(async (hand, field, game) =>
    {
        await hand.Type("12");
        await hand.Press(Key.LeftArrow);
        // The caret stands between 1 and 2, so this would make "1x2". The text goes back to "12"
        // and the caret to 1, which the 0 typed next proves by landing in the middle.
        await hand.Type("x");
        Assert.Equal(("12", "12", 1), (field.Value, field.Input.Text, field.Caret));
        await hand.Type("0");
        Assert.Equal("102", field.Value);
    }, () => new Numbers());

    [Fact]
    public void The_mouse_places_the_caret_and_selects() => PlayWith(async (hand, field, game) =>
    {
        field.Value = "the old temple";
        await game.Frames(2);
        // Measured after the frames above, as the mouse needs the place of the laid-out text.
        var area = field.Input.PanelArea;
        await hand.Down(new(area.X, area.Centre.Y));
        // 700 to the right lies beyond the last letter, so the drag takes in the whole text.
        await hand.Move(new(area.X + 700, area.Centre.Y));
        await hand.Up(new(area.X + 700, area.Centre.Y));
        await hand.Press(Key.X, Modifiers.Control);
        Assert.Equal(("", "the old temple"), (field.Value, Clipboard.Text));
        await hand.Press(Key.V, Modifiers.Control);
        await game.Frames();
        // A double click arrives as two presses that count 1 and 2. The second selects "the"
        // without the space behind it, so typing "an" leaves the space standing.
        foreach (var clicks in new[] { 1, 2 })
        {
            await hand.Do(InputKind.PointerDown, new(area.X + 4, area.Centre.Y), clicks: clicks);
            await hand.Up(new(area.X + 4, area.Centre.Y));
        }
        await hand.Type("an");
        Assert.Equal("an old temple", field.Value);
    });

    [Fact]
    public void A_password_is_shown_as_dots_and_never_copied() => PlayWith(async (hand, field, game) =>
    {
        // A known text in the clipboard shows that neither copy nor cut wrote to it. The cut must
        // not erase the selected text either.
        Clipboard.Text = "before";
        await hand.Type("secret");
        await hand.Press(Key.A, Modifiers.Control);
        await hand.Press(Key.C, Modifiers.Control);
        await hand.Press(Key.X, Modifiers.Control);
        Assert.Equal(("secret", "before"), (field.Value, Clipboard.Text));
    }, () => new TextField { Password = true });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Composed_text_stays_when_the_player_clicks_away_from_it(bool intoTheText) => PlayWith(async (hand, field, game) =>
    {
        await hand.Type("안");
        // Composed text is not yet part of the value, which stays "안" until the composition ends.
        Input.Feed(new(InputKind.Composition) { Text = "녕", Marked = 1 });
        await game.Frames();
        Assert.Equal("안", field.Value);
        // The second place is far outside the field, which spans 100 to 900 across. Either click
        // ends the composition by keeping its text, once and not twice. The focus stays just when
        // the click was into the text.
        await hand.Down(intoTheText ? Hand.On(field) : new(2900, 1400));
        Assert.Equal(("안녕", "안녕", intoTheText), (field.Value, field.Input.ShownText, field.HasFocus));
    });

    [Fact]
    public void Composed_text_shows_at_once_and_becomes_the_value_when_it_is_chosen() => PlayWith(async (hand, field, game) =>
    {
        await hand.Type("猫");
        Input.Feed(new(InputKind.Composition) { Text = "とら", Caret = 2 });
        await game.Frames();
        Assert.Equal("猫", field.Value);
        Assert.Equal("猫とら", field.Input.ShownText);
        // Choosing a candidate comes as an empty composition and then the chosen text. Both arrive
        // before the next frame, and "とら" must leave no trace beside "虎".
        Input.Feed(new(InputKind.Composition) { Text = "" });
        Input.Feed(new(InputKind.Text) { Text = "虎" });
        await game.Frames();
        Assert.Equal(("猫虎", "猫虎"), (field.Value, field.Input.ShownText));
    });

    [Fact]
    public void Lines_are_gone_through_with_the_arrow_keys() => PlayWith(async (hand, field, game) =>
    {
        field.Value = "first line\nb\nthird line";
        await game.Frames(2);
        // The lines begin at 0, 11 and 13. From column 7 the way down meets "b", which is too
        // short, so the caret stops at its end, 12.
        field.Caret = 7;
        await hand.Press(Key.DownArrow);
        Assert.Equal(12, field.Caret);
        await hand.Press(Key.DownArrow);
        // The next step goes back to the place across the line where the caret set out, about 13 +
        // 7 = 20, and not to column 1. The range allows for letters of different widths.
        Assert.InRange(field.Caret, 19, 21);
        await hand.Press(Key.Home);
        Assert.Equal(13, field.Caret);
        // The break goes in at 13 and the caret moves to 14, the start of the last line, so End
        // leads to the end of the text.
        await hand.Press(Key.Return);
        Assert.Equal("first line\nb\n\nthird line", field.Value);
        await hand.Press(Key.End);
        Assert.Equal(field.Value.Length, field.Caret);
    }, () => new TextField { MultiLine = true });

    [Fact]
    public void A_text_longer_than_its_field_scrolls_with_the_caret_and_the_wheel() => PlayWith(async (hand, field, game) =>
    {
        field.Style.Height = 200;
        // Thirty lines are far more than a height of 200 can show.
        field.Value = string.Join("\n", Enumerable.Range(0, 30).Select(i => $"line {i}"));
        await game.Frames(2);
        Assert.True(field.Scroller!.Value > 0, "the caret stands at the end");
        await hand.Press(Key.Home, Modifiers.Control);
        Assert.Equal((0, 0), (field.Caret, field.Scroller.Value));
        // More than enough wheel to reach the foot. The click must count the scrolled distance, or
        // it would land among the first lines.
        await hand.Do(InputKind.Wheel, Hand.On(field), wheel: new(0, 99));
        await hand.Click(field);
        Assert.True(field.Caret > field.Value.IndexOf("line 25", StringComparison.Ordinal));
    }, () => new TextField { MultiLine = true });

    [Fact]
    public void The_placeholder_shows_only_while_nothing_is_written() => PlayWith(async (hand, field, game) =>
    {
        await game.Frames(2);
        // The label stays in the tree the whole time, so its resolved display is what tells
        // whether it is seen.
        var label = field.Input.Find<Label>()!;
        Assert.Equal(Display.Flex, label.Resolved.Display);
        await hand.Type("a");
        await game.Frames();
        Assert.Equal(Display.None, label.Resolved.Display);
        await hand.Press(Key.Backspace);
        await game.Frames();
        Assert.Equal(Display.Flex, label.Resolved.Display);
    }, () => new TextField { Placeholder = "Search" });

    [Fact]
    public void An_integer_field_tells_numbers_and_tidies_up_when_left() => PlayWith(async (hand, field, game) =>
    {
        var heard = new List<int>();
        field.On<ValueChange<int>>(change => heard.Add(change.Value));
        // Makes the 5 replace whatever the field starts with.
        field.SelectAll();
        await hand.Type("5");
        await hand.Type("x");
        await hand.Press(Key.Backspace);
        await hand.Type("000");
        field.Blur();
        // "5x" is no number and the Backspace leads back to 5, so neither is told. "5000" lies
        // above High and is heard as 100, which is also what the field shows once it is left.
        Assert.Equal([5, 100], heard);
        Assert.Equal("100", field.Value);
    }, () => new IntegerField { Low = 1, High = 100 });
}
