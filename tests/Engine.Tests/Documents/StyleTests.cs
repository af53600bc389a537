/*
 * Reads style sheets from text, puts them on a small tree of elements and checks the values that
 * come out. Show sets its sheet on the panel's root, while tests may add more sheets, classes or
 * inline style; a frame must pass before the outcome is read. Resolved is asked for values after
 * layout and inheritance, and Now for values as the style gives them, such as a width left to
 * auto.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class StyleTests
{
    [Fact]
    public void The_more_exact_rule_wins_then_the_later_then_the_later_sheet_then_code() => Show(async (game, root) =>
    {
        var element = root.Put("a b");
        await game.Frames();
        // Width comes from .a.b, which names two classes and so beats the later .a. Height is set
        // by two equally exact rules, of which the later, .b, wins.
        Assert.Equal((1, 3), (element.Resolved.Width, element.Resolved.Height));

        // This sheet has only the less exact .a, yet beats .a.b in the root's sheet, so the order
        // of sheets counts before exactness.
        element.AddSheet(StyleSheet.Parse(".a { width: 4px; }"));
        await game.Frames();
        Assert.Equal(4, element.Resolved.Width);

        element.Style.Width = 5;
        await game.Frames();
        Assert.Equal(5, element.Resolved.Width);
        // Null takes the inline value away and lets the sheets speak again.
        element.Style.Width = null;
        await game.Frames();
        Assert.Equal(4, element.Resolved.Width);
    }, """
        .a.b { width: 1px; }
        .a { width: 2px; height: 2px; }
        .b { height: 3px; }
        """);

    /// <summary>
    /// A selector that matches lifts the width to 7 through min-width; otherwise it stays 0. Using
    /// another property than .x does keeps exactness out of the result. For example ".top &gt; .x"
    /// gives 0 because mid lies between the two.
    /// </summary>
    [Theory]
    [InlineData(".top .x", 7)]
    [InlineData(".top > .x", 0)]
    [InlineData(".mid > .x", 7)]
    [InlineData(".mid .top .x", 0)]
    [InlineData("Element#it", 7)]
    [InlineData("Label", 0)]
    [InlineData(".x:disabled", 7)]
    [InlineData(".x:hover", 0)]
    public void Selectors_speak_of_classes_names_types_states_and_elements_above(string selector, float width) => Show(async (game, root) =>
    {
        var element = root.Put("top").Put("mid").Put("x");
        element.Name = "it";
        element.Enabled = false;
        await game.Frames();
        Assert.Equal(width, element.Resolved.Width);
    }, $"{selector} {{ min-width: 7px; }} .x {{ width: 0 }}");

    [Fact]
    public void A_class_above_changes_what_lies_below() => Show(async (game, root) =>
    {
        var top = root.Put("top");
        var element = top.Put("mid").Put("x");
        await game.Frames();
        Assert.Equal(1, element.Resolved.Width);
        // Only the element at the top changes, yet the rule ".on .x" has to be tried again two
        // levels below.
        top.Classes.Add("on");
        await game.Frames();
        Assert.Equal(9, element.Resolved.Width);
        top.Classes.Remove("on");
        await game.Frames();
        Assert.Equal(1, element.Resolved.Width);
    }, ".on .x { width: 9px; } .x { width: 1px; }");

    [Fact]
    public void Variables_hold_below_the_element_that_sets_them() => Show(async (game, root) =>
    {
        var plain = root.Put("x");
        var group = root.Put();
        var inside = group.Put("x");
        await game.Frames();
        Assert.Equal(Colour.Parse("#010203"), inside.Resolved.Colour);
        // No rule sets --unknown, so the height takes the fallback of 5px.
        Assert.Equal((12, 5), (inside.Resolved.Width, inside.Resolved.Height));

        group.Classes.Add("rare");
        await game.Frames();
        Assert.Equal(Colour.Parse("#FF0000"), inside.Resolved.Colour);
        // The element outside the group keeps the root's colour.
        Assert.Equal(Colour.Parse("#010203"), plain.Resolved.Colour);
        Assert.True(inside.Resolved.TryGet("--glow", out float glow));
        Assert.Equal(0.5f, glow);
        Assert.True(inside.Resolved.TryGet("--ring", out Colour ring));
        // --ring is itself made from --line and takes the value set in the same rule, not the
        // root's.
        Assert.Equal(Colour.Parse("#FF0000"), ring);
        Assert.False(plain.Resolved.TryGet("--glow", out glow));
    }, """
        :root { --line: #010203; --size: 12px; }
        .x { color: var(--line); width: var(--size); height: var(--unknown, 5px); }
        .rare { --line: #FF0000; --glow: 0.5; --ring: var(--line); }
        """);

    [Fact]
    public void Text_style_is_handed_down_and_boxes_are_not() => Show(async (game, root) =>
    {
        var outer = root.Put("x");
        var inner = outer.Put().Put();
        await game.Frames();
        Assert.Equal(50, inner.Resolved.FontSize);
        outer.Style.FontSize = 60;
        await game.Frames();
        Assert.Equal(60, inner.Resolved.FontSize);
        // Font size passes down two levels, but the outer width of 70px does not.
        Assert.True(inner.Now.Width.IsAuto);
    }, ".x { font-size: 50px; width: 70px; }");

    [Fact]
    public void What_changes_out_of_sight_is_there_when_it_is_shown() => Show(async (game, root) =>
    {
        var hidden = root.Put("hidden");
        var element = hidden.Put().Put("x");
        await game.Frames();
        // Three kinds of change are made while nothing is shown: a class of its own, a font size
        // to inherit and a class above. Each gives one of the values expected below, so none may
        // be lost on showing.
        element.Classes.Add("wide");
        hidden.Style.FontSize = 44;
        hidden.Classes.Add("on");
        await game.Frames();
        hidden.Classes.Remove("hidden");
        await game.Frames();
        Assert.Equal((80, 30, 44), (element.Resolved.Width, element.Resolved.Height, element.Resolved.FontSize));
    }, ".hidden { display: none; } .x { width: 10px; } .wide { width: 80px; } .on .x { height: 30px; }");

    [Theory]
    [InlineData(".a { colour: #FFFFFF; }", "sheet, line 1: there is no property \"colour\"")]
    [InlineData(".a {\n  width: 12;\n}", "sheet, line 2: width: \"12\" is not a length such as 12px")]
    [InlineData("/* a\n b */ .a { color: var(--none); }", "sheet, line 2: color: there is no variable \"--none\"")]
    [InlineData(".a { width: 1px; } .b { height: 1px;", "sheet, line 1: the rule for \".b\" is not closed")]
    [InlineData(".a:open { width: 1px; }", "sheet, line 1: there is no state \":open\"")]
    [InlineData(".a { align-items: middle; }", "\"middle\" is not one of auto, flex-start, center, flex-end, stretch")]
    public void A_fault_is_named_with_its_line_and_the_rest_goes_on(string sheet, string fault) => Show(async (game, root) =>
    {
        game.Expect(fault);
        // The good rule stands in front on the same line, so it does not shift the line numbers in
        // the messages. Its max-height must hold whatever is wrong after it.
        root.AddSheet(StyleSheet.Parse(".a { max-height: 3px; } " + sheet));
        var element = root.Put("a");
        await game.Frames();
        Assert.Contains(Log.Recent, line => line.Text.Contains(fault));
        Assert.Equal(3, element.Now.MaxHeight.Value);
    });

    [Fact]
    public void Shorthands_and_value_forms_are_read() => Show(async (game, root) =>
    {
        var look = root.Put("x");
        await game.Frames();
        var now = look.Now;
        // Three values mean top, both sides and bottom, so left takes the 2 of right.
        Assert.Equal<Length>([1, 2, 3, 2], [now.MarginTop, now.MarginRight, now.MarginBottom, now.MarginLeft]);
        // border-left-width comes after the shorthand and replaces only the left side.
        Assert.Equal((6, 2), (now.BorderLeft, now.BorderTop));
        Assert.Equal("#FF000080", now.BorderTopColour.ToString());
        Assert.Equal(Length.Percent(50), now.RadiusTopLeft);
        Assert.IsType<GradientPicture>(now.BackgroundImage);
        // The word "right" is read as 100% across, with 10px down.
        Assert.Equal(new(Length.Percent(100), 10), now.BackgroundPosition);
        // The lengths are offsets, blur and spread; the first shadow names no spread and gets 0.
        Assert.Equal([new BoxShadow(0, 2, 6, 0, Colour.Parse("#000000EB")), new BoxShadow(0, 0, 24, 3, Colour.Parse("#FF963B59"))], now.Shadows);
        Assert.Equal((new LengthPair(0, 24), 90f), (now.Translate, now.Rotate));
        // The second colour of a text gradient is kept as FootColour.
        Assert.Equal("#DDB168", now.FootColour.ToString());
        Assert.Equal(TextAnchor.MiddleCentre, now.TextAnchor);
        // Brightness is kept as its lack, 1 - 0.9 = 0.1, and rounded here because floats do not
        // hit that exactly.
        Assert.Equal((0.1f, 7f), (MathF.Round(now.Filter.Darkness, 3), now.BackdropBlur));
        // Times are kept in seconds, so 320ms becomes 0.32. A second time in an entry is its
        // delay, here 40ms or 0.04, and one left out is 0.
        Assert.Equal([("opacity", 0.32f, 0f), ("translate", 0.25f, 0.04f)], now.Transitions.Select(one => (one.Property, one.Duration, one.Delay)));
    }, """
        .x {
            margin: 1px 2px 3px; padding: 4px; border: 2px solid #FF000080; border-left-width: 6px; border-radius: 50%;
            background-image: linear-gradient(to right, #FF0000, transparent 80%); background-position: right 10px; background-size: 20px auto;
            box-shadow: 0 2px 6px #000000EB, 0 0 24px 3px #FF963B59; translate: 0 24px; scale: 0.97; rotate: 90deg; transform-origin: 50% 18%;
            color: linear-gradient(#FFF6DC, #DDB168); text-align: middle-center; filter: brightness(0.9); backdrop-filter: blur(7px);
            transition: opacity 320ms ease-out, translate 0.25s cubic-bezier(0, 0, 1, 1) 40ms;
        }
        """);
}
