/*
 * Checks how a QelFill sizes its element as a share of the bar around it, and how QelCarvedGlyphs
 * sets a level as a row of pictures. Each test builds its elements on a KitScreen, sets a value
 * and lets frames pass before it reads the resolved layout, since sizes change only as frames run.
 */
using Qel;

namespace Tests.Kit;

public class FigureTests
{
    static Element AddFilling(Element root)
    {
        var track = new Element().Put(0, 0, 200, 100);
        track.Add(new Element { Style = { Position = Placement.Absolute, Inset = 0 } });
        root.Add(track);
        return track.Children[0];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fill_keeps_its_share_when_its_bar_is_laid_out_late_resized_or_hidden(bool animate) => KitScreen.Show("", async (game, root) =>
    {
        var filling = AddFilling(root);
        var track = filling.Parent!;
        var fill = new QelFill(filling, horizontal: true, animate);
        async Task Becomes(float width)
        {
            // Long enough for an animated fill to arrive, so both cases can expect the same width.
            await game.Seconds(0.4);
            Assert.Equal(width, filling.Resolved.Width, 0.01f);
        }

        // Set before the new bar has been laid out; 0.3 of its 200 must still become 60.
        fill.Set(0.3f);
        await Becomes(60);
        fill.Set(0.5f);
        track.Style.Width = 400;
        await Becomes(200);
        track.Displayed = false;
        await game.Frames(2);
        track.Style.Width = 100;
        // Set while the bar is hidden. The share is held to 1, so the bar shows 100 and not 170.
        fill.Set(1.7f);
        track.Displayed = true;
        await Becomes(100);
        fill.Set(0);
        await Becomes(0);
        track.Style.Width = 300;
        await Becomes(0);
        fill.Set(0.5f);
        await Becomes(150);
    });

    [Fact]
    public void An_upright_fill_rises_from_the_foot_and_one_with_a_range_ignores_the_layout() => KitScreen.Show("", async (game, root) =>
    {
        Element upright = AddFilling(root), ranged = AddFilling(root);
        new QelFill(upright, horizontal: false).Set(0.25f);
        // 35 + 0.5 * (213 - 35) = 124, whatever the bar's width.
        new QelFill(ranged).Pixels(35, 213).Set(0.5f);
        await game.Frames(2);
        Assert.Equal(new(0, 75, 200, 25), upright.PanelArea);
        Assert.Equal(124, ranged.Resolved.Width);
    });

    /// <summary>
    /// A picture of 40 by 50 is drawn 80 by 100, so with the gap each digit starts 84 after the
    /// last. Two take 164 of 300: centred they begin at 68, at the right at 136. A level below zero
    /// reads 0, and a digit without a picture leaves no hole.
    /// </summary>
    [Theory]
    [InlineData(42, false, QelCarvedNumeral.Align.Center, "4 at 68, 2 at 152")]
    [InlineData(-5, false, QelCarvedNumeral.Align.Left, "0 at 0")]
    [InlineData(193, false, QelCarvedNumeral.Align.Right, "1 at 136, 3 at 220")]
    [InlineData(3, true, QelCarvedNumeral.Align.Left, "R at 0, dot at 84, 3 at 100")]
    public void A_level_is_set_in_a_row_of_the_glyphs_that_there_are(int level, bool prestige, QelCarvedNumeral.Align align, string row) =>
        KitScreen.Show("""<Element name="seal"><Element name="Digit0"/></Element>""", async (game, root) =>
        {
            static Picture Named(string name) => new DrawnPicture(new(40, 50), (_, _) => { }) { Name = name };
            var source = new SceneObject("Numeral");
            source.Add<QelCarvedNumeral>(numeral =>
            {
                numeral.capHeight = 80;
                numeral.gap = 4;
                numeral.alignment = align;
                numeral.inlinePrefix = true;
                // There is no 9.
                numeral.digits = [.. "012345678".Select(digit => new QelCarvedNumeral.GlyphEntry(Named($"{digit}"), -45, 40))];
                numeral.prefixA = new(Named("R"), -45, 40);
                numeral.separatorDot = Named("dot");
            });
            var seal = root.Find("seal")!.Put(0, 0, 300, 200);
            var glyphs = new QelCarvedGlyphs(seal, source);
            // Five digits first, so that the shorter row after them has to hide what it no longer
            // uses.
            glyphs.Set(12345, prestige: false);
            await game.Frames(2);
            glyphs.Set(level, prestige);
            await game.Frames(2);

            var shown = seal.Children.Where(child => child.Displayed).Select(child => child.Resolved).ToList();
            Assert.Equal(row, string.Join(", ", shown.Select(glyph => $"{glyph.BackgroundImage!.Name} at {glyph.Left}")));
            Assert.Equal((50f, 100f), (shown[^1].Top, shown[^1].Height));
        });
}
