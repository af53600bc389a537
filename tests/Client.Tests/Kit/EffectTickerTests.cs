/*
 * Checks the ticker that keeps registered glow layers moving, through Register, AddLayer and the
 * night settings of QelHudFx. Tests register a layer with a colour function, let frames or seconds
 * pass and read the layer's style or its baked colour. Counting how often the function is called
 * shows whether a layer is still served. The last test needs no screen and checks the outline
 * geometry.
 */
using Qel;

namespace Tests.Kit;

public class EffectTickerTests
{
    [Fact]
    public void Glows_breathe_on_after_the_first_window_is_gone_and_rest_while_hidden() => KitScreen.Show("", async (game, first) =>
    {
        var asked = 0;
        QelHudFx.Register(QelHudFx.AddLayer(first, "glow"), () => Colour.White.WithAlpha(++asked), pulses: true);
        var second = KitScreen.Open("");
        var glow = QelHudFx.AddLayer(second, "glow");
        QelHudFx.Register(glow, null, pulses: true);
        async Task<bool> Breathes()
        {
            await game.Frames(2);
            var before = glow.Style.Opacity;
            // A breath begins by chance and lingers where it turns, so two looks alone may find it on the same step.
            for (var look = 0; look < 15 && glow.Style.Opacity == before; look++) await game.Seconds(0.2);
            return glow.Style.Opacity != before;
        }

        // The first window goes while the second still has a glow. The ticker must outlive the
        // window it started with, yet no longer ask for that window's colour.
        first.Panel!.Destroy();
        asked = 0;
        Assert.True(await Breathes());
        Assert.Equal(0, asked);
        second.Style.Display = Display.None;
        Assert.False(await Breathes());
        second.Style.Display = null;
        Assert.True(await Breathes());
        CalmMotion.IsOn = true;
        Assert.False(await Breathes());
    });

    [Fact]
    public void The_quickest_tap_puts_a_tint_out_long_enough_to_be_seen() => KitScreen.Show("", async (game, root) =>
    {
        var bloom = QelHudFx.AddLayer(root, "bloom");
        var node = QelHudFx.Register(bloom, () => new(1, 0.5f, 0), pulses: false, tints: true, tintBase: 0.9f);
        node.Press();
        // Press and release fall within one frame. The tint must still go fully out, be on its way
        // back after 0.2 seconds, and rest at the 0.9 of tintBase, not at the colour's own alpha
        // of 1.
        node.Release();
        await game.Frames(3);
        Assert.Equal(0, bloom.Style.BackgroundColour!.Value.A);
        await game.Seconds(0.2);
        Assert.InRange(bloom.Style.BackgroundColour!.Value.A, 0.2, 0.7);
        await game.Seconds(0.3);
        Assert.Equal(new Colour(1, 0.5f, 0, 0.9f), bloom.Style.BackgroundColour);
    });

    [Fact]
    public void A_failing_colour_stops_its_own_glow_alone() => KitScreen.Show("", async (game, root) =>
    {
        var asked = 0;
        var colour = Colour.White;
        var sound = QelHudFx.Register(QelHudFx.AddLayer(root, "sound"), () => colour, pulses: false);
        // The first call, made on registering, succeeds and the next one throws. A count that
        // stays at 2 shows that the layer was dropped after its failure.
        QelHudFx.Register(QelHudFx.AddLayer(root, "broken"), () => asked++ == 0 ? colour : throw new InvalidOperationException(), pulses: false);
        game.Expect("native-broken");
        colour = Colour.White.WithAlpha(0.99f);
        await game.Frames(3);
        // The sound layer still has alpha 1 although its colour is now 0.99, because so small a
        // change is not baked again. The step to 0.97 is large enough, and proves that this layer
        // is still served.
        Assert.Equal((2, 1f), (asked, QelHudFx.Baked(sound).A));
        colour = Colour.White.WithAlpha(0.97f);
        await game.Frames(2);
        Assert.Equal(colour, QelHudFx.Baked(sound));
    });

    [Fact]
    public void Faint_light_is_dimmed_as_the_sun_goes_down() => KitScreen.Show("", async (game, _) =>
    {
        Assert.Equal((0.3f, 0.3f), (QelHudFx.NightAlpha(0.3f), QelHudFx.NightBandAlpha(0.3f, 0)));
        QelHudFx.LinearNight = true;
        Assert.Equal(0.225, QelHudFx.NightAlpha(0.3f), 1e-4);
        Assert.Equal(0.0527, QelHudFx.NightBandAlpha(0.3f, 0), 1e-3);

        var sun = new SceneObject("Sun").Add<Light>(light => (light.Shape, light.Intensity) = (LightShape.Sun, 1));
        sun.Object.Rotation = Quaternion.About(Vector3.Right, 60);
        QelHudFx.EnsureTicker();
        // Once a sun shines, the night amount falls evenly from 1 and takes about four seconds:
        // half is left after two, nothing after 4.2, and faint light has its full 0.3 again.
        await game.Seconds(2);
        Assert.Equal(0.5, QelHudFx.LinearNightAmount, 0.03);
        await game.Seconds(2.2);
        Assert.Equal(0.3f, QelHudFx.NightAlpha(0.3f));
        // Forcing night overrides the sun, which is still up, and takes the same time to arrive.
        QelHudFx.LinearNightForce = true;
        await game.Seconds(4.2);
        Assert.Equal(1, QelHudFx.LinearNightAmount);
    });

    [Fact]
    public void Outlines_follow_a_pill()
    {
        // With a radius of 10 the inset at x 4 is 10 - √(100 - 36) = 2, and 96 mirrors it. The
        // straight part in between has none.
        Assert.Equal([10, 2, 0, 2], new[] { 0, 4, 50, 96 }.Select(x => QelHudFx.CornerInset(x, 100, 10)));
        // A radius of 99 is cut to half the height, 10. The short sides then have no length left,
        // so their three points fall together at 100, 10 and at 0, 10.
        var points = QelHudFx.RoundRect(new(0, 0, 100, 20), 99, 2, 1).Select(point => (MathF.Round(point.X), MathF.Round(point.Y)));
        Assert.Equal([(10, 0), (50, 0), (90, 0), (100, 10), (100, 10), (100, 10), (90, 20), (50, 20), (10, 20), (0, 10), (0, 10), (0, 10)], points);
        Assert.Equal(0.640895, QelHudFx.MenuHash01(0), 1e-6);
    }
}
