/*
 * Checks TextBlock from its markup to its pixels. Setting Text and Style decides the Shown text;
 * Measure, CaretAt, IndexAt and LinkAt answer from its layout, and Paint draws it within Area.
 * Positions in the tests are indexes into Shown, not into Text, which matters once tags have
 * vanished. The helper Text builds the block, and most tests then change its Style or Area before
 * asking.
 */
using SkiaSharp;

namespace Tests.Drawing;

public class TextTests
{
    /// <summary>
    /// The default width is so large that nothing wraps by itself. The area starts at (100, 50), so
    /// an answer that forgot the origin would not match.
    /// </summary>
    static TextBlock Text(string text, float width = 10_000, bool rich = false) =>
        new() { Text = text, Style = new() { Size = 30, Wrap = true, RichText = rich }, Area = new(100, 50, width, 400) };

    /// <summary>
    /// What is no whole and known tag stays as letters: a &lt;b&gt; without its end, an end without
    /// its start, an unknown name or colour. A colour such as &lt;#A0F0A0&gt; needs no end. Each
    /// sprite becomes the single character U+FFFC, so it takes one index.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a <b>bold</b> <color=#EECE78>gold</color> end", "a bold gold end")]
    [InlineData("<link=\"item#12\">[Horn]</link>", "[Horn]")]
    [InlineData("1 < 2 and <3", "1 < 2 and <3")]
    [InlineData("<b>never closed", "<b>never closed")]
    [InlineData("closed only</b>", "closed only</b>")]
    [InlineData("<blink>x</blink>", "<blink>x</blink>")]
    [InlineData("<color=reddish>x</color>", "<color=reddish>x</color>")]
    [InlineData("<Lanterns> <#A0F0A0>Causeway", "<Lanterns> Causeway")]
    [InlineData("<#fffc>a<alpha=#CC>b</color>", "ab")]
    [InlineData("<sprite=2>x<sprite=\"Tags\" name=\"one\" color=#FFFFF8></sprite>", "\uFFFCx\uFFFC</sprite>")]
    [InlineData("<b><i>crossed</b></i>", "crossed")]
    public void Only_whole_and_known_tags_vanish(string text, string shown) => Assert.Equal(shown, Text(text, rich: true).Shown);

    /// <summary>
    /// A text with no capitals but those of its tags aside is judged by its words: "Left as
    /// WRITTEN" stays, yet the lone x does not keep the rest from changing. Small words go small,
    /// but not at the start or before a question mark, as in "In?  The". "PVP" and "II" keep their
    /// capitals.
    /// </summary>
    [Theory]
    [InlineData("ROAD TO THE LAKE II", "Road to the Lake II")]
    [InlineData("THE PVP GATE", "The PVP Gate")]
    [InlineData("<b>ANA'S</b> STALL · +15?", "Ana's Stall · +15?")]
    [InlineData("UPGRADE?  THE ITEM CAN BREAK", "Upgrade?  The Item Can Break")]
    [InlineData("MAKE 6 x SMALL AMRITA", "Make 6 x Small Amrita")]
    [InlineData("HOW MANY GO IN?  THE REST STAYS IN (10)", "How Many Go In?  The Rest Stays in (10)")]
    [InlineData("Left as WRITTEN", "Left as WRITTEN")]
    public void A_title_in_capitals_reads_like_others(string text, string shown)
    {
        var block = Text(text, rich: true);
        block.Style = block.Style with { Case = TextCase.Title };
        Assert.Equal(shown, block.Shown);
    }

    [Fact]
    public void Pictures_stand_among_letters_and_letters_may_be_faint() => Play(game =>
    {
        // The path is made of the sheet and the name that the sprite tag below asks for.
        Resources.Add("Sprite Assets/Tags/plate",
            new DrawnPicture(new(80, 40), (canvas, area) => canvas.DrawRect(area, new() { Color = SKColors.White })));
        var block = Text("<size=60>I</size> <sprite=\"Tags\" name=\"plate\" color=#0000FF><alpha=#40>I<sprite=9>", rich: true);
        block.Area = new(0, 0, 400, 100);
        var size = block.Measure();
        // The plate is twice as wide as high and stands 33 high at size 30, which makes 66 wide.
        // Sprite 9 is not there and adds no width.
        Assert.Equal(size.X, Text("<size=60>I</size> I", rich: true).Measure().X + 2 * 33, 0.5f);
        using var picture = new SKBitmap(400, 100);
        using var canvas = new SKCanvas(picture);
        block.Paint(canvas);
        // The columns where the white plate has taken on the blue of its tag. Their number has to
        // agree with the 66 measured above.
        var middle = Enumerable.Range(0, 400)
            .Where(x => Enumerable.Range(0, 100).Any(y => picture.GetPixel(x, y) is { Blue: 255, Red: 0, Alpha: 255 })).ToArray();
        Assert.InRange(middle.Length, 64, 67);
        var last = Enumerable.Range(middle[^1] + 2, 30).Max(x => Enumerable.Range(0, 100).Max(y => picture.GetPixel(x, y).Alpha));
        // The alpha #40 is 64 of 255, and it holds for the letter after the plate, not for the
        // plate itself.
        Assert.InRange(last, 50, 66);
        return Task.CompletedTask;
    });

    /// <summary>
    /// A space stays at the end of its line, and a word too long for a line is cut within. "。" may
    /// not begin a line, so "く" goes down with it. The closing » keeps to its word and the h to its
    /// number.
    /// </summary>
    [Theory]
    [InlineData("Steady hands, fair weights", "Steady hands, |fair weights")]
    [InlineData("Unbreakablelongword", "Unbreakablelo|ngword")]
    [InlineData("one\ntwo\n", "one\n|two\n|")]
    [InlineData("灯りの道を歩く。そして門", "灯りの道を歩|く。そして門")]
    [InlineData("« Guardian lion »", "« Guardian |lion »")]
    [InlineData("Acaba en 21 d 11 h", "Acaba en 21 d |11 h")]
    public void Lines_break_where_custom_allows(string text, string lines)
    {
        var block = Text(text, 205);
        var broken = "";
        // Goes one past the last letter, because the caret after a final line break stands on a
        // new, empty line.
        for (var i = 0; i <= text.Length; i++)
        {
            // A caret lower than the one before it means that a line begins here.
            if (i > 0 && block.CaretAt(i).Y > block.CaretAt(i - 1).Y) broken += '|';
            if (i < text.Length) broken += text[i];
        }
        Assert.Equal(lines, broken);
    }

    [Fact]
    public void A_text_fits_into_the_width_it_asked_for()
    {
        var block = Text("Tap a ware to add it to your basket.");
        var size = block.Measure();
        // Widths get rounded on their way through a layout, so a hair less than the width asked
        // for must not wrap the text. Five less must.
        Assert.Equal(size, block.Measure(size.X - 0.05f));
        Assert.True(block.Measure(size.X - 5).Y > size.Y);
    }

    [Fact]
    public void A_line_that_is_cut_ends_in_dots_within_its_width()
    {
        var block = Text("Yaksha Stonewarden of the Lantern Causeway", 300);
        block.Style = block.Style with { Wrap = false, Ellipsis = true, Colour = Colour.White };
        Assert.Equal((1, 300f), (block.LineCount, block.Measure(300).X));
        // Without a limit the width is that of the whole text, which shows that 300 really cuts
        // it.
        Assert.True(block.Measure().X > 400);
        using var picture = new SKBitmap(500, 100);
        using var canvas = new SKCanvas(picture);
        block.Area = new(0, 0, 300, 100);
        block.Paint(canvas);
        int Last() => Enumerable.Range(0, 500).Last(x => Enumerable.Range(0, 100).Any(y => picture.GetPixel(x, y).Alpha > 128));
        // The last strong column lies near the edge but not beyond it, so the dots are drawn
        // inside the width and not added to it.
        Assert.InRange(Last(), 270, 300);
    }

    [Theory]
    [InlineData("Ember Spear")]
    [InlineData("two\nlines")]
    [InlineData("灯りの道")]
    [InlineData("a 🪔 b")]
    public void The_caret_and_the_pointer_agree(string text)
    {
        var block = Text(text);
        for (var i = 0; i <= text.Length; i++)
        {
            // This index lies between the two halves of 🪔, where no caret can stand.
            if (i < text.Length && char.IsLowSurrogate(text[i])) continue;
            var caret = block.CaretAt(i);
            // A little right and down of the caret's upper end, so that the point lies within the
            // line and nearest to this index.
            Assert.Equal(i, block.IndexAt(new(caret.X + 0.1f, caret.Y + 5)));
        }
    }

    [Fact]
    public void A_link_answers_where_its_letters_are()
    {
        var block = Text("selling <link=\"item#12\">[Horn]</link>, offer", rich: true);
        string? At(int index) => block.LinkAt(block.CaretAt(index).Position + new Vector2(1, 5));
        // Shown is "selling [Horn], offer". The brackets stand at 8 and 13, and the space before
        // and the comma after them belong to no link.
        Assert.Equal((null, "item#12", "item#12", null), (At(7), At(8), At(13), At(14)));
        // Below the line but still inside the area, which is 400 high.
        Assert.Null(block.LinkAt(new(block.CaretAt(9).X, 300)));
    }

    [Fact]
    public void Equal_figures_are_equally_wide()
    {
        var block = Text("1111");
        var narrow = block.Measure().X;
        block.Style = block.Style with { EqualFigures = true };
        var ones = block.Measure().X;
        block.Text = "8888";
        Assert.Equal(ones, block.Measure().X, 0.01f);
        // Shows that the style changes something: a 1 by itself is narrower than the width all
        // figures share.
        Assert.True(narrow < ones);
    }

    /// <summary>
    /// The lamp sign is taken from a fallback typeface, whose own height must not push the line
    /// apart.
    /// </summary>
    [Fact]
    public void A_missing_character_comes_from_another_typeface_and_keeps_the_line_height() =>
        Assert.Equal(Text("Lamp").Measure().Y, Text("Lamp 灯").Measure().Y);

    [Fact]
    public void Whatever_comes_from_outside_is_laid_out()
    {
        // Halves of characters, marks without a letter, joiners, right-to-left script, broken tags.
        string[] scraps = ["a", " ", "\n", "\r\n", "\t", "\uD83E", "\uDE94", "\u0301", "\u200D", "\uFE0F", "\u200B", "שלום",
            "مرحبا", "灯", "。", "<b>", "</b>", "<size=0>", "<size=99%>", "<color=#12>", "<link=\"", ">", "<", "\0", "\uFFFF", "fi", "-"];
        // A fixed seed gives the same texts in each run, so a failure can be repeated.
        var random = new Random(7);
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        for (var i = 0; i < 2000; i++)
        {
            var block = Text(string.Concat(Enumerable.Range(0, random.Next(12)).Select(_ => scraps[random.Next(scraps.Length)])),
                random.Next(1, 200), rich: i % 2 == 0);
            // The divisors 2, 3, 5 and 7 share no factor, so every mix of these settings comes up
            // within 210 rounds. The spacing runs from -3 to 3, and even a negative one may not
            // give a width below 0.
            block.Style = block.Style with { Wrap = i % 3 > 0, Ellipsis = i % 5 == 0, LetterSpacing = i % 7 - 3 };
            var size = block.Measure(block.Area.Width);
            Assert.True(size is { X: >= 0 and < 2000, Y: > 0 }, $"{size} for \"{block.Text}\"");
            block.Paint(surface.Canvas);
            // Caret and pointer need not agree on such scraps, but the index has to stay within
            // the text.
            for (var index = 0; index <= block.Shown.Length; index++)
                Assert.InRange(block.IndexAt(block.CaretAt(index).Position), 0, block.Shown.Length);
        }
    }

    [Theory]
    [InlineData(400)]
    [InlineData(500)]
    [InlineData(700)]
    public void The_display_typeface_is_seen_in_every_weight(int weight)
    {
        var block = Text("Lake");
        block.Style = block.Style with { Family = Fonts.Display, Weight = weight };
        block.Area = new(0, 0, 200, 60);
        using var picture = new SKBitmap(200, 60);
        using var canvas = new SKCanvas(picture);
        block.Paint(canvas);
        // One nearly solid pixel is enough to prove that letters were drawn in this weight.
        Assert.Contains(picture.Pixels, pixel => pixel.Alpha > 200);
    }

    [Fact]
    public void Painting_again_allocates_nothing()
    {
        using var surface = SKSurface.Create(new SKImageInfo(600, 100));
        var canvas = surface.Canvas;
        var block = Text("The <color=#EECE78>lamps</color> on the <u>left</u>", 300, rich: true);
        block.Style = block.Style with { Shadow = new(0, 2, 6, Colour.Black), FootColour = Colour.Black };
        // Sets a text and a style equal to those already there, as code that runs in every frame
        // does. Neither may cause a new layout that allocates.
        void Paint()
        {
            block.Text = "The <color=#EECE78>lamps</color> on the <u>left</u>";
            block.Style = block.Style with { Wrap = true };
            block.Paint(canvas);
        }
        // The first rounds may allocate for layout and caches, so they run before the count
        // begins.
        for (var i = 0; i < 3; i++) Paint();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) Paint();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
