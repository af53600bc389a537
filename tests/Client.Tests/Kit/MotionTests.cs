/*
 * Checks the kit's small motions and window pictures: children that enter in turn, the blinking
 * caret, the sweep on a rail's chosen item, and grounds shared between windows. The motions show
 * themselves as classes on the elements, so the tests let game time pass and read those classes.
 * The last test instead follows which textures are in use and when they are destroyed.
 */
using Qel;

namespace Tests.Kit;

public class MotionTests
{
    [Fact]
    public void Shown_children_enter_one_after_another() => KitScreen.Show(string.Concat(Enumerable.Repeat("<Element/>", 5)), async (game, root) =>
    {
        string[] Classes() => [.. root.Children.Select(child => string.Join(' ', child.Classes))];
        QelUIMotionUI.Reveal(root, 40, 2);
        await game.Frames(3);
        Assert.Equal("qel-stagger qel-sd1 qel-stagger-in", Classes()[1]);
        root.Children[0].Style.Display = Display.None;
        await game.Frames();
        QelUIMotionUI.Reveal(root, 40, 2);
        // The hidden child takes no turn, so counting starts at the second one, and turns stop at
        // the given 2. Read before a frame has passed, the classes must also be free of the
        // earlier "qel-stagger-in".
        Assert.Equal(["qel-stagger qel-sd0", "qel-stagger qel-sd1", "qel-stagger qel-sd2", "qel-stagger qel-sd2"], Classes()[1..]);
    });

    [Fact]
    public void The_caret_blinks_while_nobody_types() => KitScreen.Show("<TextField/><TextField/>", async (game, root) =>
    {
        var fields = root.FindAll<TextField>();
        bool IsOff() => fields[0].Classes.Has("qel-caret-off");
        fields[0].Focus();
        await game.Until(IsOff, 0.7);
        // Four letters 0.3 apart take longer than the caret needs to go off, so each must start
        // its wait afresh.
        for (var i = 0; i < 4; i++)
        {
            await game.Type("a");
            await game.Seconds(0.3);
            Assert.False(IsOff());
        }
        // With the 0.3 since the last letter this makes the same 0.7 as at the start.
        await game.Until(IsOff, 0.4);
        fields[1].Focus();
        await game.Frames();
        Assert.False(IsOff());
    });

    [Fact]
    public void A_rail_sweeps_only_to_another_title_and_rests_when_motion_is_reduced() => KitScreen.Show("", async (game, rail) =>
    {
        // Builds the rail anew with one chosen item, as a window does when it redraws. Attaching
        // twice must do no more than once, hence the single sheen below. The 0.2 seconds let a
        // sweep begin but not end.
        async Task<Element> Rebuild(string chosen)
        {
            rail.Clear();
            var item = new Element { Classes = { "rw-ri", "rw-ri--on" } };
            item.Add(new Label(chosen) { Classes = { "rw-ri__t" } });
            rail.Add(item);
            for (var twice = 0; twice < 2; twice++) QelRailFx.Attach(rail);
            await game.Seconds(0.2);
            return item;
        }
        // Leaves out the item's two own classes and cuts the seven letters of "rw-ri--" from the
        // rest.
        static string States(Element item) => string.Join(' ', item.Classes.Skip(2).Select(name => name[7..]));

        // The first title has none before it to come from, so nothing sweeps.
        Assert.Equal("", States(await Rebuild("A")));
        Assert.Equal("sweep", States(await Rebuild("B")));
        var again = await Rebuild("B");
        Assert.Equal(("", 1), (States(again), again.FindAllByClass("rw-ri__sheen").Count));
        await game.Seconds(2);
        Assert.Equal("breathe ebb", States(again));

        var swept = await Rebuild("C");
        await game.Seconds(0.8);
        Assert.Equal("breathe", States(swept));
        // Reduced motion must also stop what is already running, not only what would start later.
        CalmMotion.IsOn = true;
        await game.Seconds(0.2);
        Assert.Equal(("", true), (States(swept), rail.Classes.Has("qel-calm")));
        Assert.Equal("", States(await Rebuild("D")));
    });

    [Fact]
    public void A_ground_is_shared_and_given_back_some_time_after_its_last_user() => KitScreen.Show(
        """<Element name="window"><Element><Element name="inner"/></Element></Element><Element name="other"/>""", (_, root) =>
    {
        Element inner = root.Find("inner")!, other = root.Find("other")!;
        Texture first = Texture.FromPixels(1, 1, [Colour.White]), second = Texture.FromPixels(1, 1, [Colour.Black]);
        // The missing first image must be passed over, and the focus lies outside 0 to 1 on both
        // axes, so it is held to 100% and 0%.
        Resources.Add("QelLoading/Art/pair", new QelLoaderArt { images = [null, first, second], focus = new(1.4f, -0.2f) });

        Assert.True(QelWindowGround.Paint(inner, "pair", -5) && QelWindowGround.Paint(inner, "pair", 1) && QelWindowGround.Paint(other, "pair", 3));
        Assert.Equal((second, first), (inner.Style.BackgroundImage, other.Style.BackgroundImage));
        Assert.Equal(new LengthPair(Length.Percent(100), Length.Percent(0)), inner.Style.BackgroundPosition);
        QelWindowGround.ReleaseUnder(root.Find("window"));
        // Releasing a window reaches the elements nested in it. Only the other user is left, so
        // painting inner twice counted once, and the shared texture must stay.
        Assert.Equal((null, 1, false), (inner.Style.BackgroundImage, QelWindowGround.Shown, second.Destroyed));
        // A ground that does not exist also takes away the one shown before.
        Assert.False(QelWindowGround.Paint(other, "nowhere"));
        Assert.Equal((null, 0, false), (other.Style.BackgroundImage, QelWindowGround.Shown, second.Destroyed));
        // A ground without users is kept for a while. Only after three others have been painted
        // and released is the texture gone.
        foreach (var place in new[] { "mudha", "zurorud", "shambala" }) Assert.True(QelWindowGround.Paint(other, place));
        QelWindowGround.Release(other);
        Assert.Equal((0, true), (QelWindowGround.Shown, second.Destroyed));

        // A window that opens again must not get the picture that was given back.
        Assert.True(QelWindowGround.Paint(other, "forge"));
        QelWindowGround.Release(other);
        Assert.True(QelWindowGround.Paint(other, "forge") && other.Style.BackgroundImage.Exists());
        return Task.CompletedTask;
    });
}
