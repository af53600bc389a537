/*
 * Checks the visual effects that QelHudFx attaches to interface elements, partly by counting lit
 * pixels and partly by reading styles and text. OnScreen opens a black root on an off-screen
 * display, AddHost places the element to decorate, and Lit counts what is no longer black in a
 * capture. Tests with KitScreen.Show need no pixels and look at the elements themselves. Attached
 * effects run on with the frames, so the tests wait a moment before each look.
 */
using Qel;
using static Qel.QelHudFx;

namespace Tests.Kit;

public class EffectTests
{
    /// <summary>
    /// Brings the differing signatures to one shape, host and colour, so that one test can run them
    /// all. An effect added here is covered by that test without further code.
    /// </summary>
    static readonly Dictionary<string, Action<Element, Func<Colour>>> effects = new()
    {
        ["cooldown"] = (host, colour) => AttachCooldownSweep(host, () => 0.5f, accent: colour),
        ["seal ring"] = (host, colour) => AttachSealRing(host, colour, points: 4, reach: 12, ticks: 24),
        ["ring glow"] = (host, colour) => AttachRingGlow(host, colour),
        ["run glow"] = (host, colour) => AttachRunGlow(host, colour),
        ["outline"] = (host, colour) => AttachOutlineGlow(host, colour),
        ["tip"] = AttachTipGlow,
        ["radial"] = (host, colour) => AttachRadialGlow(host, colour),
        ["dash"] = (host, colour) => AttachDashGlow(host, colour),
        ["wash"] = (host, colour) => AttachLinearWash(host, colour, colour),
        ["vignette"] = (host, colour) => AttachVignette(host, colour),
        ["pool"] = (host, colour) => AttachSoftPool(host, colour),
        ["embers"] = (host, colour) => AttachEmbers(host, () => 1, colour),
        ["wedges"] = (host, colour) => AttachRadialWedges(host, null, 8, colour),
        ["dress"] = (host, colour) => AttachSlotDress(host, colour, 4, 10, 3, 6, 48),
        ["sweep"] = (host, colour) => AttachFrameSweep(host, colour),
        ["sheen"] = (host, colour) => AttachDashSheen(host, colour, null, period: 0.4f),
        ["edge"] = (host, colour) => AttachBarEdge(host, colour),
        ["signal"] = (host, colour) => AttachSignalArcs(host, null, colour),
    };

    static readonly Rect place = new(100, 100, 120, 120);

    static void OnScreen(Func<Game, Element, Task> body) => Play(async game =>
    {
        var root = KitScreen.Open("");
        // The black ground is what Lit measures against; any other colour would count as light.
        root.Put(0, 0, 400, 400).Style.BackgroundColour = Colour.Black;
        await body(game, root);
    }, Visit.AtTheLogin() with { FirstScene = null, Screen = ScreenKind.OffScreen });

    static Element AddHost(Element root)
    {
        var host = new Element().Put(place.X, place.Y, place.Width, place.Height);
        root.Add(host);
        return host;
    }

    /// <summary>How many pixels of an area, counted from the top left, are not black.</summary>
    static int Lit(Rect area)
    {
        // Rows of the capture count from the bottom, so y is turned round. Only the red channel is
        // read, which suits the white effects used here but would miss a pure blue or green.
        var screen = Screen.Capture();
        return Enumerable.Range((int)area.X, (int)area.Width)
            .Sum(x => Enumerable.Range((int)area.Y, (int)area.Height).Count(y => screen.Texel(x, screen.Height - 1 - y).X > 0.02f));
    }

    [Fact]
    public void Every_effect_lights_its_host_and_asks_nothing_while_hidden_or_gone() => OnScreen(async (game, root) =>
    {
        foreach (var (name, attach) in effects)
        {
            var window = new Element().Put(0, 0, 400, 400);
            root.Add(window);
            var asked = 0;
            // The alpha is 1 on each call; the odd expression is there to count how often the
            // effect asks for its colour.
            attach(AddHost(window), () => Colour.White.WithAlpha(++asked > 0 ? 1 : 0));
            var lit = 0;
            // Some effects may be dark at a given moment, so there are up to three looks, 0.1
            // seconds apart.
            for (var look = 0; look < 3 && lit == 0; look++)
            {
                await game.Seconds(0.1);
                lit = Lit(place.Grown(20));
            }
            Assert.True(lit > 0, $"The {name} shows nothing.");
            // The host begins at y 100, so an effect may reach 30 above it before it touches this
            // strip.
            Assert.True(Lit(new(0, 0, 400, 70)) == 0, $"The {name} draws far outside its host.");

            // The window is first hidden and then removed. Two frames pass before the counter is
            // reset, so that work already under way is not held against the effect. Removal also
            // clears the screen for the next one.
            foreach (var leave in (Action[])[() => window.Displayed = false, () => root.Remove(window)])
            {
                leave();
                await game.Frames(2);
                asked = 0;
                await game.Seconds(0.15);
                Assert.True(asked == 0, $"The {name} works on unseen.");
            }
        }
    });

    [Fact]
    public void A_sheen_or_embers_that_are_switched_off_do_not_stay_frozen() => OnScreen(async (game, root) =>
    {
        var on = true;
        var host = AddHost(root);
        AttachDashSheen(host, null, () => on, period: 100);
        AttachEmbers(host, () => on ? 1 : 0, () => Colour.White);
        // The third step shows that switching off is not final, and the fourth that calm motion
        // wins over a wish to glow. Both effects share the host, so darkness proves that both have
        // stopped.
        foreach (var (wanted, calm) in new[] { (true, false), (false, false), (true, false), (true, true) })
        {
            on = wanted;
            CalmMotion.IsOn = calm;
            await game.Seconds(0.15);
            Assert.Equal(wanted && !calm, Lit(place) > 0);
        }
    });

    /// <summary>
    /// The share left is the part that ends at twelve o'clock, going clockwise: a quarter fills the
    /// upper left, a half the whole left side.
    /// </summary>
    [Theory]
    [InlineData(0.25f, false, "upper left")]
    [InlineData(0.5f, false, "upper left, lower left")]
    [InlineData(0.75f, true, "upper left, lower left, lower right")]
    public void A_pie_ends_at_twelve_and_has_corners_when_square(float share, bool square, string quarters) => OnScreen(async (game, root) =>
    {
        var host = AddHost(root);
        // Twice, for meshes that follow one another are drawn as one.
        for (var pie = 0; pie < 2; pie++) host.AddPaintStep(brush => OndaraPie(brush, host.Box, share, Colour.White, null, square));
        await game.Frames(2);
        (string Name, float X, float Y)[] all =
            [("upper left", 125, 125), ("lower left", 125, 175), ("lower right", 175, 175), ("upper right", 175, 125)];
        // The centre is at 160, 160. Each sample of 20 by 20 lies well within its quarter, so it
        // is either fully lit, 400 pixels, or dark.
        int[] lit = [.. all.Select(quarter => Lit(new(quarter.X, quarter.Y, 20, 20)))];
        Assert.Equal(all.Select(quarter => quarters.Contains(quarter.Name) ? 400 : 0), lit);
        // The corner lies about 80 from the centre, beyond the circle's radius of 60, so only the
        // square form lights its 16 pixels.
        Assert.Equal(square ? 16 : 0, Lit(new(101, 101, 4, 4)));
    });

    /// <summary>
    /// Rounding up happens before the unit is chosen: 59.2 becomes 60 and reads 1:00, and 3599.5
    /// becomes an hour. Up to 0.05 the quiet form shows nothing. The other form keeps 60 as seconds
    /// and turns 61 into 2 minutes.
    /// </summary>
    [Theory]
    [InlineData(true, 0.05f, "")]
    [InlineData(true, 0.06f, "1")]
    [InlineData(true, 59.2f, "1:00")]
    [InlineData(true, 65, "1:05")]
    [InlineData(true, 3599.5f, "1h")]
    [InlineData(true, 3601, "2h")]
    [InlineData(false, 60, "60s")]
    [InlineData(false, 61, "2m")]
    [InlineData(false, 90000, "2d")]
    public void The_time_left_is_rounded_up(bool quiet, float seconds, string text) => KitScreen.Show("", (_, _) =>
    {
        QuietSweep = quiet;
        Assert.Equal(text, FormatCooldown(seconds));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_timer_counts_down_warns_at_three_seconds_and_clears_itself() => KitScreen.Show("", async (game, root) =>
    {
        // With the radial form off, the time left shows in the size of the seal, which the test
        // reads from its inset.
        OndaraRadial = false;
        var seconds = 0f;
        var sweep = AttachCooldownSweep(AddHost(root), () => seconds / 100, numerals: true, secondsLeft: () => seconds, ondara: true);
        var numerals = sweep.Find<Label>("native-cooldown-num")!;
        (int Left, string Text, bool Soon, float Inset)[] moments =
            [(100, "1:40", false, 0), (50, "50", false, 25), (3, "3", true, 46.875f), (0, "", false, 46.875f)];
        // The inset grows from 0 to 25 percent at half time. At 3 seconds it is 46.875, not the
        // 48.5 that an exact share would give. At 0 the seal is hidden and keeps its last inset.
        foreach (var (left, text, soon, inset) in moments)
        {
            seconds = left;
            await game.Seconds(0.1);
            Assert.Equal((text, soon, left > 0), (numerals.Text, numerals.Classes.Has("cd-num--soon"), sweep.Find("cd_ondara")!.Displayed));
            Assert.Equal(Length.Percent(inset), sweep.Find("cd_ondara_seal")!.Style.Left);
        }
    });

    [Fact]
    public void A_bloom_follows_its_button_and_dims_under_the_pointer() => KitScreen.Show("", async (game, root) =>
    {
        Assert.Null(AttachRunGlow(new Element(), null));
        var host = AddHost(root);
        AttachSealRing(host, null, points: 0, reach: 10, ticks: 0, glow: true);
        var bloom = root.Find("native-sealbloom")!;
        // The host moves after the glow was attached, and the bloom must follow by itself. It
        // reaches 14 beyond each side: 200 - 14 = 186 and 100 + 28 = 128.
        host.Put(200, 100, 100, 100);
        await game.Seconds(0.1);
        Assert.Equal(new(186, 86, 128, 128), bloom.PanelArea);
        await game.Mouse(InputKind.PointerDown, 250, 150);
        await game.Seconds(0.12);
        Assert.Equal(0, bloom.Resolved.BackgroundColour.A);
        await game.Mouse(InputKind.PointerUp, 250, 150);
        await game.Seconds(0.6);
        Assert.True(bloom.Resolved.BackgroundColour.A > 0.2f);
    });
}
