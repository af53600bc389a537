/*
 * Sends pointer and key input to canvases and checks who receives it. Some tests ask directly
 * which elements lie under a point, others let a simulated visitor click, drag and type. Witness
 * components write what they are told into one shared list, whose order is then compared. The last
 * tests cover a canvas that is destroyed while in use, and a canvas and a panel that compete for
 * the same place and keyboard.
 */
namespace Tests.Canvases;

public class PointerTests
{
    const string Under = """<Box name="under" size="400"><CanvasPicture/></Box>""";

    /// <summary>
    /// The box "under", 400 wide around the middle, ends at x = 840, so the other point lies well
    /// outside it.
    /// </summary>
    static readonly Vector2 middle = new(640, 360), world = new(1200, 50);

    sealed class Witness : Component, IHoverable, IClickable, IDraggable, IDropTarget
    {
        public List<string> Told = [];
        /// <summary>
        /// Lets a test step in while the drag is beginning, when the pointer's Dragged can still be
        /// changed.
        /// </summary>
        public Action<CanvasPointer>? AtBegin;

        public void OnPointerEnter(CanvasPointer pointer) => Told.Add($"enter {Name}");
        public void OnPointerExit(CanvasPointer pointer) => Told.Add($"exit {Name}");
        public void OnPointerClick(CanvasPointer pointer) => Told.Add($"click {Name} {pointer.Button}");
        public void OnDrop(CanvasPointer pointer) => Told.Add($"drop {pointer.Dragged!.Name} on {Name}");
        public void OnEndDrag(CanvasPointer pointer) => Told.Add($"end {Name}{(pointer.IsOverUi ? "" : " over the world")}");

        public void OnBeginDrag(CanvasPointer pointer)
        {
            // Written before AtBegin runs, so the beginning is on record even if the drag is
            // refused or the element destroyed.
            Told.Add($"begin {Name}");
            AtBegin?.Invoke(pointer);
        }

        public void OnDrag(CanvasPointer pointer)
        {
            // Noted once per element, because the number of moves in a drag is of no interest
            // here.
            if (!Told.Contains($"drag {Name}")) Told.Add($"drag {Name}");
        }
    }

    /// <summary>
    /// A transparent picture is still hit, but a group with opacity 0 takes its content out. The
    /// point 45, 45 off a mask's centre is within the square but about 64 from the centre, beyond
    /// the round one. The turned box is 200 long and its centre is 80 away, so it reaches the
    /// middle only because it stands upright.
    /// </summary>
    [Theory]
    [InlineData("""<Box name="it"><CanvasPicture colour="transparent"/></Box>""", "it under")]
    [InlineData("""<Box name="it"><CanvasPicture/><Box name="child"><CanvasPicture/></Box></Box><Box name="later"><CanvasPicture/></Box>""",
        "later child it under")]
    [InlineData("""<Box name="it"><CanvasPicture takes-pointer="false"/></Box>""", "under")]
    [InlineData("""<Box name="it"><CanvasPicture enabled="false"/></Box>""", "under")]
    [InlineData("""<Box active="false"><Box name="it"><CanvasPicture/></Box></Box>""", "under")]
    [InlineData("""<Box><CanvasGroup blocks-pointer="false"/><Box name="it"><CanvasPicture/></Box></Box>""", "under")]
    [InlineData("""<Box><CanvasGroup opacity="0"/><Box name="it"><CanvasPicture/></Box></Box>""", "under")]
    [InlineData("""<Box><CanvasGroup interactable="false"/><Box name="it"><CanvasPicture/></Box></Box>""", "it under")]
    [InlineData("""<Box><CanvasGroup shown="false"/><Box name="it"><CanvasPicture/><CanvasGroup ignores-outer-groups="true"/></Box></Box>""",
        "it under")]
    [InlineData("""<Box at="80 0"><CanvasMask/><Box name="it" size="400"><CanvasPicture/></Box></Box>""", "under")]
    [InlineData("""<Box at="45 45"><CanvasMask/><Box name="it" size="400"><CanvasPicture/></Box></Box>""", "it under")]
    [InlineData("""<Box at="45 45"><CanvasMask is-round="true"/><Box name="it" size="400"><CanvasPicture/></Box></Box>""", "under")]
    [InlineData("""<Box name="it" at="0 80" size="200 10" turn="90"><CanvasPicture/></Box>""", "it under")]
    [InlineData("""<Box name="it"><Canvas order="-1"/><CanvasPicture/></Box>""", "under it")]
    public void Hits_are_listed_from_the_top(string elements, string hits) => Play(game =>
    {
        // Under comes first in the markup and so lies beneath whatever the case adds, unless an
        // order says otherwise.
        _ = new Board(Under + elements);
        Assert.Equal(hits, string.Join(' ', Canvas.PickAll(middle).Select(box => box.Name)));
        // The router must agree with the first entry of the full list.
        Assert.Equal(hits.Split(' ')[0], ((CanvasBox)Router.Pick(middle)!).Name);
        return Task.CompletedTask;
    });

    /// <summary>
    /// Only the inner picture and the slot can be hit. The picture has no Witness, so what happens
    /// to it has to find its way out to icon and bar.
    /// </summary>
    static (Board Board, List<string> Told) Slots()
    {
        var board = new Board("""
            <Box name="bar" at="-200 0"><Box name="icon"><Box name="picture"><CanvasPicture/></Box></Box></Box>
            <Box name="slot" at="200 0"><CanvasPicture/></Box>
            """);
        var told = new List<string>();
        foreach (var name in new[] { "bar", "icon", "slot" }) board[name].Add<Witness>().Told = told;
        return (board, told);
    }

    [Fact]
    public void Entering_reaches_everything_around_a_hit_and_a_click_the_nearest() => Play(async game =>
    {
        var (board, told) = Slots();
        await game.Click(board["picture"], button: 1);
        await game.PointAt(board["slot"]);
        // Bar could take the click as well, but icon is nearer and keeps it. Entering and leaving
        // are told to both, from the inside out.
        Assert.Equal(["enter icon", "enter bar", "click icon 1", "exit icon", "exit bar", "enter slot"], told);
    });

    [Theory]
    [InlineData("taken", "begin icon, drag icon, drop icon on slot, end icon")]
    [InlineData("refused", "begin icon")]
    [InlineData("handed over", "begin icon, drag bar, drop bar on slot, end bar")]
    [InlineData("released over the world", "begin icon, drag icon, end icon over the world")]
    [InlineData("destroyed", "begin icon")]
    public void A_drag_is(string fate, string expected) => Play(async game =>
    {
        var (board, told) = Slots();
        board.Get<Witness>("icon").AtBegin = pointer =>
        {
            // Without a dragged object the drag is over: no drag, drop or end follows.
            if (fate == "refused") pointer.Dragged = null;
            // From here on the events go to bar, and the slot is told that bar was dropped on it.
            if (fate == "handed over") pointer.Dragged = board["bar"].Object;
            if (fate == "destroyed") board["icon"].Object.DestroyNow();
        };
        await game.Drag(PlaceOf(board["icon"]), fate.EndsWith("world") ? world : PlaceOf(board["slot"]));
        // Entering and leaving are left out, as they depend on the way the pointer takes.
        Assert.Equal(expected, string.Join(", ", told.Where(line => !line.StartsWith("enter") && !line.StartsWith("exit"))));

        await game.Point(InputKind.PointerMove, world);
        // Whatever became of the drag, the router must not go on claiming a pointer that is over
        // nothing.
        Assert.False(Router.HasPointer(0));
    });

    [Fact]
    public void A_canvas_that_goes_while_it_is_pressed_or_typed_in_keeps_neither_pointer_nor_keys() => Play(async game =>
    {
        var board = new Board("""<Box name="field"><CanvasPicture/><CanvasField/></Box>""");
        await game.PointAt(board["field"], InputKind.PointerDown);
        Assert.True(Router.IsTyping);
        // The canvas goes between press and release, so the release finds nothing of what was
        // pressed.
        board.Root.DestroyNow();
        await game.Point(InputKind.PointerUp, middle);
        await game.Frames();
        Assert.False(Router.IsTyping || Router.HasPointer(0) || TextEntry.IsOn);

        // A new canvas must get clicks as usual, which it would not if the old press were still
        // held.
        var (next, told) = Slots();
        await game.Click(next["slot"]);
        Assert.Contains("click slot 0", told);
    });

    /// <summary>
    /// With equal orders, here 0, the panel is on top.
    /// </summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_canvas_and_a_panel_share_one_order_and_one_keyboard(float order, bool isCanvasOnTop) => Play(async game =>
    {
        // This covers x from 400 to 660 and the canvas field 620 to 820, so both lie under the
        // middle at 640. Their centres, 530 and 720, are outside the overlap, so either can be
        // clicked whichever is on top.
        var written = new TextField { Style = { Position = Placement.Absolute, Left = 400, Top = 340, Width = 260, Height = 40 } };
        new Panel { Scaling = PanelScaling.Constant }.Root.Add(written);
        var board = new Board("""<Box name="field" at="80 0" size="200 40"><CanvasPicture/><CanvasField/></Box>""");
        board.Root.Get<Canvas>()!.Order = order;
        var field = board.Get<CanvasField>("field");
        await game.Frames(2);
        Assert.Equal(isCanvasOnTop, Router.Pick(middle) is CanvasBox);

        await game.Click(field);
        await game.Type("a");
        await game.Click(written);
        await game.Type("b");
        Assert.True(written.HasFocus && !field.IsFocused && TextEntry.IsOn);
        await game.Click(field);
        await game.Type("c");
        Assert.True(field.IsFocused && !written.HasFocus && TextEntry.IsOn);
        // The field kept its "a" while the other had the keyboard, and "c" was added behind it.
        Assert.Equal(("ac", "b"), (field.Text, written.Value));
    });

    static Vector2 PlaceOf(CanvasBox box) => Visitor.PlaceOf(box);
}
