/*
 * Checks how documents build and drop their trees, how panels are ordered and scaled, how points
 * are converted and picked, and how an entrance adds and removes its classes. Show runs each body
 * with a game and a root element, and the documents under test are hung into that root's panel.
 * Building, removing and ordering take effect at once, while sizes, places and picking are read
 * only after a frame has laid the tree out.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class DocumentTests
{
    /// <summary>
    /// The single element carries the given name, by which the tests find the tree again or read
    /// the order of documents.
    /// </summary>
    static Layout Window(string name) => Layout.Parse($"""<Layout><Element name="{name}"/></Layout>""");

    [Fact]
    public void Each_enabling_builds_a_fresh_tree() => Show(async (game, root) =>
    {
        var document = new SceneObject("Window").Add<Document>(document =>
        {
            document.Layout = Window("Screen");
            document.Panel = root.Panel;
        });
        // Root is there as soon as Add returns, since layout and panel were both set in its
        // callback.
        var first = document.Root!.Find("Screen")!;
        await game.Frames();
        Assert.Equal((Screen.Width, Screen.Height), (document.Root.Resolved.Width, document.Root.Resolved.Height));

        // Disabling takes the tree out of the panel and forgets it, so an element kept from before
        // has no panel any more. Enabling builds new elements, so references must be looked up
        // again.
        document.Enabled = false;
        Assert.Null(document.Root);
        Assert.Null(first.Panel);
        document.Enabled = true;
        Assert.NotSame(first, document.Root!.Find("Screen"));
        document.Object.DestroyNow();
        Assert.Empty(root.Children);
    });

    [Fact]
    public void A_document_can_have_a_panel_of_its_own_that_goes_with_it() => Show(async (game, root) =>
    {
        root.Panel!.Name = "Windows";
        var document = new SceneObject("Trade").Add<Document>(document =>
        {
            document.Layout = Window("Screen");
            document.Panel = root.Panel;
        });
        // The tree moves from the shared panel to a new one whose name joins the old panel's name
        // with the given one, which leaves the shared root empty.
        document.TakeOwnPanel("Trade", 33720);
        var own = document.Panel!;
        Assert.Equal(("Windows (Trade)", 33720, PanelScaling.Constant), (own.Name, own.Order, own.Scaling));
        Assert.Same(own, document.Root!.Panel);
        Assert.Empty(root.Children);
        // Unlike DestroyNow, this does not have to act at once, so frames pass before the panel is
        // looked for.
        document.Object.Destroy();
        await game.Frames(2);
        Assert.DoesNotContain(own, Panel.TopDown);
    });

    [Fact]
    public void Documents_and_panels_lie_in_their_order_and_the_later_on_top() => Show((game, root) =>
    {
        Document Open(string name, float order) => new SceneObject(name).Add<Document>(document =>
        {
            document.Layout = Window(name);
            document.Panel = root.Panel;
            document.Order = order;
        });
        Document a = Open("a", 5), b = Open("b", 1), c = Open("c", 5);
        // Each child of the root is one document's own root, and its first child is the named
        // element from the layout.
        string Order() => string.Concat(root.Children.Select(child => child.Children[0].Name));
        // The lowest order comes first, so b leads; a and c tie at 5 and keep the order in which
        // they were opened. When b is raised to 5 it goes behind its equals, giving acb.
        Assert.Equal("bac", Order());
        b.Order = 5;
        Assert.Equal("acb", Order());

        var other = root.Panel!.Copy("other");
        Assert.Same(other, Panel.TopDown[0]);
        // Among panels of equal order the later one is on top. Enabling a document again counts as
        // coming later and lifts its panel over the copy, until a higher Order on the copy
        // outweighs that.
        a.Enabled = false;
        a.Enabled = true;
        Assert.Same(root.Panel, Panel.TopDown[0]);
        other.Order = 1;
        Assert.Same(other, Panel.TopDown[0]);
        return Task.CompletedTask;
    });

    /// <summary>
    /// The reference size is 2960 by 1440. For 1280 by 720 the ratios are 0.432 and 0.5: Expand
    /// takes the smaller, giving 2960 by 1665, and Shrink the larger, giving 2560 by 1440. Match at
    /// 0.5 takes their geometric mean, 0.465, giving 2752.7 by 1548.4. Constant only divides by
    /// Scale, so 2 gives 640 by 360.
    /// </summary>
    [Theory]
    [InlineData(PanelScaling.Expand, 1280, 720, 2960, 1665)]
    [InlineData(PanelScaling.Expand, 2400, 1080, 3200, 1440)]
    [InlineData(PanelScaling.Shrink, 1280, 720, 2560, 1440)]
    [InlineData(PanelScaling.Width, 2400, 1080, 2960, 1332)]
    [InlineData(PanelScaling.Height, 1280, 720, 2560, 1440)]
    [InlineData(PanelScaling.Match, 1280, 720, 2752.7f, 1548.4f)]
    [InlineData(PanelScaling.Constant, 1280, 720, 640, 360)]
    public void A_panel_scales_to_its_reference(PanelScaling scaling, int width, int height, float rootWidth, float rootHeight) =>
        Show(async (game, root) =>
    {
        var panel = new Panel { Scaling = scaling, Match = 0.5f, Scale = scaling == PanelScaling.Constant ? 2 : 1 };
        Screen.Resize(width, height);
        await game.Frames();
        Assert.Equal(rootWidth, panel.Root.Resolved.Width, 0.1f);
        Assert.Equal(rootHeight, panel.Root.Resolved.Height, 0.1f);
        // The screen counts from the bottom left, documents from the top left.
        Assert.Equal(new Vector2(rootWidth, 0), panel.FromScreen(new(width, height)), (a, b) => (a - b).Length < 0.1f);
        Assert.Equal(new Vector2(10, 20), panel.ToScreen(panel.FromScreen(new(10, 20))), (a, b) => (a - b).Length < 0.01f);
    });

    [Fact]
    public void The_pointer_meets_what_is_seen_and_does_not_ignore_it() => Show(async (game, root) =>
    {
        // Left and Top count from the parent, so an element put into another moves with it.
        Element At(Element parent, string name, float x, float y, float size)
        {
            var element = parent.Put();
            element.Name = name;
            element.Style.Position = Placement.Absolute;
            element.Style.Left = x;
            element.Style.Top = y;
            element.Style.Width = size;
            element.Style.Height = size;
            return element;
        }
        var box = At(root, "box", 100, 100, 100);
        var veil = At(root, "veil", 0, 0, 500);
        veil.IgnoresPointer = true;
        var knob = At(veil, "knob", 150, 150, 100);
        // Its left edge is at 100 + 200 = 300, wholly beyond its parent, which ends at 200. It can
        // still be met there as long as the parent does not cut its overflow.
        var outside = At(box, "outside", 200, 0, 50);
        await game.Frames();
        string? Pick(float x, float y) => root.Panel!.Pick(new(x, y))?.Name;
        // The veil covers all four points but ignores the pointer, so box is met through it and
        // the last point meets nothing. Its child knob does not inherit that and lies over box at
        // 160,160.
        Assert.Equal(("box", "knob", "outside", null), (Pick(110, 110), Pick(160, 160), Pick(310, 110), Pick(20, 20)));
        Assert.Equal(["knob", "box"], root.Panel!.PickAll(new(160, 160)).Select(element => element.Name));

        box.Style.Overflow = Overflow.Hidden;
        knob.Style.Visibility = Visibility.Hidden;
        knob.Style.Opacity = 0;
        await game.Frames();
        Assert.Equal((null, "box"), (Pick(310, 110), Pick(160, 160)));

        // Turned about its centre, the corner is elsewhere.
        box.Style.Rotate = 45;
        // The box is now a diamond about 150,150 with corners 25 × √2 = 35.4 from the centre. The
        // point 130,130 is 20 + 20 = 40 away along the two axes and misses; 150,120 is 30 away and
        // hits.
        box.Style.Scale = new(0.5f, 0.5f);
        await game.Frames();
        Assert.Equal((null, "box", "box"), (Pick(130, 130), Pick(150, 120), Pick(150, 150)));
        // The turn by 45 degrees brings the top left corner straight above the centre.
        Assert.Equal(new Vector2(150, 150 - MathF.Sqrt(2) * 25), box.ToPanel(Vector2.Zero), (a, b) => (a - b).Length < 0.01f);
        Assert.Equal(new Vector2(7, 8), box.ToLocal(box.ToPanel(new(7, 8))), (a, b) => (a - b).Length < 0.01f);
    });

    [Fact]
    public void An_entrance_adds_two_classes_and_takes_them_away_even_when_it_starts_over() => Show(async (game, root) =>
    {
        var pane = root.Put("k-pane");
        pane.PlayIn("in", 30, 300);
        Assert.Equal(["k-pane", "in"], pane.Classes);
        await game.Frames(3);
        Assert.Equal(["k-pane", "in", "in--on"], pane.Classes);
        // Starting over takes the second class off at once, so that it can come on anew.
        pane.PlayIn("in", 30, 300);
        Assert.Equal(["k-pane", "in"], pane.Classes);
        // Times count from the second call: after 0.25 s the entrance still runs, after 0.25 +
        // 0.15 = 0.4 s it is over and both classes are gone.
        await game.Seconds(0.25);
        Assert.Equal(["k-pane", "in", "in--on"], pane.Classes);
        await game.Seconds(0.15);
        Assert.Equal(["k-pane"], pane.Classes);
    });
}
