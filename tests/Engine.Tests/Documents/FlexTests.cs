/*
 * Checks the layout of flex boxes, absolute places and text, and what happens when listeners
 * change sizes during layout. The large theory writes its cases as style rules, passed to Show as
 * a style sheet, while the other tests build elements in code. All of them let frames pass before
 * they read places, and the last two rely on layout running again within a frame when a listener
 * has changed a style.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class FlexTests
{
    /// <summary>
    /// A case gives the styles of the box, its first and its second child, then both places as x,y
    /// and width x height, counted from the box's corner. Growing by 1 and 3 splits 400 into 100
    /// and 300; a maximum of 50 leaves 350 to the other. Two widths of 300 are 200 too many, so
    /// each gives up 100, unless one may not shrink and the other gives all 200.
    /// </summary>
    [Theory]
    [InlineData("", "height: 10px", "height: 20px; width: 50px", "0,0 400x10 | 0,10 50x20")]
    [InlineData("flex-direction: row", "width: 10px", "width: 20px; height: 50%", "0,0 10x300 | 10,0 20x150")]
    [InlineData("flex-direction: row", "flex: 1", "flex: 3", "0,0 100x300 | 100,0 300x300")]
    [InlineData("flex-direction: row", "flex: 1; max-width: 50px", "flex: 1", "0,0 50x300 | 50,0 350x300")]
    [InlineData("flex-direction: row", "width: 300px", "width: 300px", "0,0 200x300 | 200,0 200x300")]
    [InlineData("flex-direction: row", "width: 300px; flex-shrink: 0", "width: 300px", "0,0 300x300 | 300,0 100x300")]
    [InlineData("", "height: 200px", "height: 300px; overflow: hidden", "0,0 400x200 | 0,200 400x100")]
    [InlineData("flex-direction: row", "width: 300px; min-width: 250px", "width: 300px", "0,0 250x300 | 250,0 150x300")]
    [InlineData("flex-direction: row; justify-content: center; align-items: center", "width: 50px; height: 20px", "width: 50px; height: 40px", "150,140 50x20 | 200,130 50x40")]
    [InlineData("flex-direction: row; justify-content: space-between; align-items: flex-end", "width: 50px; height: 20px", "width: 50px; height: 40px", "0,280 50x20 | 350,260 50x40")]
    [InlineData("flex-direction: row-reverse", "width: 50px", "width: 60px", "350,0 50x300 | 290,0 60x300")]
    [InlineData("flex-direction: row-reverse", "width: 50px; margin-left: 8px", "width: 60px; margin-right: 3px", "350,0 50x300 | 279,0 60x300")]
    [InlineData("flex-direction: row; gap: 10px; padding: 5px; border: 2px solid #FFFFFF", "flex: 1", "flex: 1", "7,7 188x286 | 205,7 188x286")]
    [InlineData("flex-direction: row", "width: 50px; margin: 0 10px 0 -20px", "width: 50px; margin-left: auto", "-20,0 50x300 | 350,0 50x300")]
    [InlineData("flex-direction: row; flex-wrap: wrap; align-items: flex-start", "width: 250px; height: 30px", "width: 250px; height: 40px", "0,0 250x30 | 0,30 250x40")]
    [InlineData("", "display: none; height: 50px", "height: 20px", "NaN,NaN NaNxNaN | 0,0 400x20")]
    [InlineData("", "height: 20px; left: 5px; top: 10%", "height: 20px", "5,30 400x20 | 0,20 400x20")]
    [InlineData("border: 10px solid #FFFFFF; padding: 50px", "position: absolute; inset: 0",
        "position: absolute; left: 50%; bottom: 0; width: 20px; height: 10%; margin-left: -10px", "10,10 380x280 | 190,262 20x28")]
    [InlineData("align-items: center; justify-content: center", "position: absolute; width: 100px; height: 50px",
        "position: absolute; right: 0; top: 0; width: 10px; height: 10px", "150,125 100x50 | 390,0 10x10")]
    [InlineData("", "position: absolute; left: 10px; right: 20px; height: 5px; top: 1px",
        "position: absolute; left: 0; right: 0; width: 100px; margin: 0 auto; height: 5px; top: 0", "10,1 370x5 | 150,0 100x5")]
    public void Children_share_the_room(string parent, string first, string second, string places) => Show(async (game, root) =>
    {
        // The box is 400 by 300. With border 2, padding 5 and gap 10, two equal children get (400
        // - 14 - 10) / 2 = 188 each, the second from 7 + 188 + 10 = 205. Absolute children are
        // measured inside the border but ignore the padding: within a border of 10, a height of
        // 10% is 28, and bottom 0 puts its top at 300 - 10 - 28 = 262.
        var box = root.Put("box");
        box.Put("first");
        box.Put("second");
        await game.Frames();
        // Invariant formatting keeps the decimal point the same under any system language. A child
        // that is not displayed has no place, which prints as NaN.
        Assert.Equal(places, string.Join(" | ", box.Children.Select(child => child.Place).Select(place =>
            FormattableString.Invariant($"{place.X:0.#},{place.Y:0.#} {place.Width:0.#}x{place.Height:0.#}"))));
    }, $".box {{ width: 400px; height: 300px; {parent} }} .first {{ {first} }} .second {{ {second} }}");

    [Fact]
    public void Words_are_not_cut_while_a_neighbour_can_give_way() => Show(async (game, root) =>
    {
        var row = root.Put("row");
        row.Add(new Label("accent"));
        row.Put("other").Add(new Label("A sentence of many words that can go on in a second line"));
        await game.Frames();
        // The row is too narrow for both texts on one line. The label must keep its full measured
        // width, and the sentence beside it wraps instead.
        Assert.Equal(((TextElement)row.Children[0]).MeasureText().X, row.Children[0].Resolved.Width, 0.1f);
    }, ".row { width: 300px; flex-direction: row; }");

    [Fact]
    public void A_text_takes_its_own_size_wraps_and_pushes_what_follows() => Show(async (game, root) =>
    {
        var column = new Element();
        column.Style.Width = 200;
        // Without this the label would be stretched to the column's 200, and its own width could
        // not be seen.
        column.Style.AlignItems = Align.FlexStart;
        var label = new Label("Short");
        var below = new Element();
        column.Add(label);
        column.Add(below);
        root.Add(column);
        await game.Frames();
        // The height of one line is kept as the measure for the wrapped text below.
        var line = label.Resolved.Height;
        Assert.InRange(label.Resolved.Width, 40, 120);
        Assert.Equal(line, below.Resolved.Top);

        label.Text = "A text that is much too long for a single line of this column";
        await game.Frames();
        Assert.InRange(label.Resolved.Width, 120, 200);
        // More than two and a half lines means that the text took at least three.
        Assert.True(label.Resolved.Height > line * 2.5f);
        Assert.Equal(label.Resolved.Height, below.Resolved.Top);
        // The element below is empty and adds no height, so the column is exactly as high as the
        // label.
        Assert.Equal(label.Resolved.Height, column.Resolved.Height);
    });

    [Fact]
    public void A_listener_may_lay_out_again_within_the_frame() => Show(async (game, root) =>
    {
        Element source = new(), follower = new();
        root.Add(source);
        root.Add(follower);
        List<float> heard = [];
        source.On<GeometryChange>(change =>
        {
            heard.Add(change.Place.Height);
            // This style changes while layout is being reported, so the follower needs another
            // pass. Its 2 × 30 = 60 must come out without the source being told a second time.
            follower.Style.Height = change.Place.Height * 2;
        });
        source.Style.Height = 30;
        await game.Frames(3);
        Assert.Equal([30f], heard);
        Assert.Equal(60, follower.Resolved.Height);
    });

    [Fact]
    public void Listeners_that_never_agree_do_not_stop_the_frame() => Show(async (game, root) =>
    {
        var element = new Element();
        root.Add(element);
        element.Style.Height = 1;
        // Each answer asks for one more than was just laid out, so this never settles. Starting
        // from 1, a height of 8 shows that the eighth layout was the last before the frame went
        // on.
        element.On<GeometryChange>(change => element.Style.Height = change.Place.Height + 1);
        await game.Frames();
        Assert.Equal(8, element.Resolved.Height);
    });
}
