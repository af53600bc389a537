/*
 * Checks the effects that QelUIFx hangs on an element by reading the host's children and their
 * resolved style at chosen moments. OnHost builds a host of 200 by 120 with one plain child and
 * passes it to the test's body. That child stays throughout, so a count of one means that the
 * effects are gone.
 */
using Qel;

namespace Tests.Kit;

public class SpriteEffectTests
{
    static void OnHost(Func<Game, Element, Task> body) => KitScreen.Show("""<Element name="host"><Element/></Element>""", async (game, root) =>
    {
        var host = root.Find("host")!.Put(0, 0, 200, 120);
        await game.Frames(2);
        await body(game, host);
    });

    [Fact]
    public void A_flare_swells_turns_and_takes_itself_away() => OnHost(async (game, host) =>
    {
        QelUIFx.Flare(host, "no such picture", behind: false, Colour.White, 2, 120, 140, 700);
        QelUIFx.Flare(host, QelUIFx.Star, behind: true, Colour.White.WithAlpha(0.8f), 2, 120, 600, 240, spin: 30);
        // The plain child and one flare make two: a picture that does not exist adds no element.
        // The flare put behind stands at index 0.
        Assert.Equal(2, host.Children.Count);
        var flare = host.Children[0].Resolved;
        await game.Seconds(0.5);
        // A 240 square centred on the host gives Left (200 - 240) / 2 = -20 and Top (120 - 240) /
        // 2 = -60.
        Assert.Equal((-20f, -60f, 240f, 0.8f, 1.02f), (flare.Left, flare.Top, flare.Width, flare.Opacity, flare.Scale.X));
        Assert.Equal(15, flare.Rotate, 1.5f);
        await game.Seconds(0.55);
        Assert.Single(host.Children);
    });

    [Fact]
    public void Twinkles_come_within_their_spread_and_leave_nothing_behind() => OnHost(async (game, host) =>
    {
        QelUIFx.Sparkle(host, 6, Colour.White, 0.2f, spreadMs: 300);
        await game.Seconds(0.4);
        Assert.Equal(7, host.Children.Count);
        await game.Seconds(0.6);
        Assert.Single(host.Children);
    });

    [Fact]
    public void A_host_has_one_shimmer_and_one_layer_of_motes_however_often_it_asks() => OnHost(async (game, host) =>
    {
        for (var time = 0; time < 2; time++)
        {
            QelUIFx.Motes(host, 5, default, 9, 4);
            QelUIFx.Shimmer(host, on: true, periodMs: 2000, sweepMs: 900);
        }
        Assert.Equal([QelUIFx.MotesName, "", QelUIFx.ShimmerName], host.Children.Select(child => child.Name));
        var band = host.Children[^1];
        await game.Seconds(0.45);
        // 0.45 s is half of the 900 ms sweep.
        Assert.Equal(72, band.PanelArea.X, 12f);
        Assert.All(host.Children[0].Children, mote => Assert.InRange(mote.Resolved.Opacity, 0.0001f, 0.2f));
        await game.Seconds(0.6);
        // At 1.05 s the sweep is over and the rest of the 2000 ms period runs, in which the band
        // is invisible but still attached.
        Assert.Equal(0, band.Resolved.Opacity);
        QelUIFx.Shimmer(host, on: false);
        Assert.Null(band.Parent);
    });
}
