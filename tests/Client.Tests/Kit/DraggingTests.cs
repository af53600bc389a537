/*
 * Checks dragging by pointer: scrolling a list by pulling its content, and carrying an element to
 * a slot. WithList and WithBag lay out fixed screens, wait for the layout and then hand over, so
 * the coordinates in the tests depend on the sizes set there. The tests send pointer moves and
 * look at offsets, positions and marker classes, both during the drag and after it has ended or
 * been broken off.
 */
using Qel;

namespace Tests.Kit;

public class DraggingTests
{
    static void WithList(Func<Game, ScrollView, Button, Task> body) => KitScreen.Show("<ScrollView><Button/></ScrollView>", async (game, root) =>
    {
        var list = root.Find<ScrollView>()!;
        var row = root.Find<Button>()!;
        list.Put(0, 0, 200, 300);
        // A row of 500 in a list of 300 leaves 200 to scroll.
        row.Style.Height = 500;
        QelDragScroll.Enable(list);
        QelScrollFade.Attach(list);
        await game.Frames(2);
        await body(game, list, row);
    });

    /// <summary>
    /// A pull of 8 moves the list and still counts as a click; one of 40 takes the press away from
    /// the row. Two counters listen, so a click adds 2, and the click afterwards shows that the row
    /// is not left blocked.
    /// </summary>
    [Theory]
    [InlineData(8, 2), InlineData(40, 0)]
    public void A_drag_moves_the_list_and_clicks_nothing(float travel, int clicksExpected) => WithList(async (game, list, row) =>
    {
        var clicks = 0;
        row.Clicked += () => clicks++;
        _ = new ClickManipulator(_ => clicks++) { target = row };
        await game.Pull((50, 200), (50, 200 - travel));
        Assert.Equal(clicksExpected > 0, row.States.HasFlag(ElementStates.Pressed));
        await game.Mouse(InputKind.PointerUp, 50, 200 - travel);
        Assert.Equal((travel, clicksExpected), (list.Offset.Y, clicks));
        await game.Click(list);
        Assert.Equal(clicksExpected + 2, clicks);
    });

    [Fact]
    public void A_drag_ends_at_the_edge_and_the_fade_with_the_content() => WithList(async (game, list, row) =>
    {
        var fade = list.Viewport.FindByClass("rw-fade")!;
        // The list moves 20 before the pointer leaves it at x 400, which ends the drag for good:
        // coming back with the button still down adds nothing. The second mouse button doesn't
        // scroll either.
        await game.Pull((50, 200), (50, 180), (400, 180), (50, 100));
        await game.Mouse(InputKind.PointerUp, 50, 100);
        await game.Mouse(InputKind.PointerDown, 50, 200, button: 1);
        await game.Mouse(InputKind.PointerMove, 50, 100);
        await game.Mouse(InputKind.PointerUp, 50, 100, button: 1);
        Assert.Equal((20f, 1f), (list.Offset.Y, fade.Style.Opacity));
        // Pulling 280 stops at the limit of 200, where the fade disappears. Growing the row to 600
        // leaves 100 more below, so the fade must return without any scrolling.
        await game.Pull((50, 290), (50, 10));
        Assert.Equal((200f, 0f), (list.Offset.Y, fade.Style.Opacity));
        row.Style.Height = 600;
        await game.Frames(2);
        Assert.Equal(1, fade.Style.Opacity);
    });

    static void WithBag(Func<Game, Element, Element, Element[], Task> body) => KitScreen.Show("""
        <Element name="bag-items">
          <Element class="droppable slot-container"><Element/></Element>
          <Element class="droppable slot-container"/>
        </Element>
        <Element name="item" class="glides"><Element name="icon"/></Element>
        """, async (game, root) =>
    {
        var slots = root.FindAllByClass("droppable").Select((slot, i) => slot.Put(200 + i * 100, 100, 100, 100)).ToArray();
        // The first slot is covered by a child, so the pointer meets the child and the slot has to
        // be found through its parent.
        slots[0].Children[0].Put(0, 0, 100, 100);
        root.Find("icon")!.Put(0, 0, 50, 50);
        var item = root.Find("item")!.Put(20, 20, 50, 50);
        await game.Frames(2);
        await body(game, root, item, slots);
    });

    /// <summary>
    /// Classes with a double dash mark the state of a drag, so an empty result means that it
    /// cleaned up after itself.
    /// </summary>
    static string[] Marks(Element root) => [.. root.Descendants.SelectMany(element => element.Classes).Where(name => name.Contains("--"))];

    [Fact]
    public void A_carried_element_is_dropped_on_the_place_below_it_or_goes_home() => WithBag(async (game, root, item, slots) =>
    {
        var drops = new List<Element?>();
        root.On<DropEvent>(drop => drops.Add(drop.droppable));
        _ = new DragManipulator { target = item, removeClassOnDrag = "glides" };

        // The way leads over a slot but ends over nothing. The item returns to its start, and no
        // drop is reported, since the list checked below holds the second drop alone.
        await game.Pull((30, 30), (350, 150), (600, 400));
        await game.Mouse(InputKind.PointerUp, 600, 400);
        Assert.Equal(new Vector2(20, 20), item.PanelArea.Position);

        await game.Pull((30, 30), (350, 150), (250, 150));
        Assert.Equal([slots[0]], root.FindAllByClass("droppable--can-drop"));
        Assert.False(item.Classes.Has("glides"));
        await game.Mouse(InputKind.PointerUp, 250, 150);
        await game.Frames();
        Assert.Equal([slots[0]], drops);
        Assert.Empty(Marks(root));

        // The item was grabbed 10 inside its corner and dropped at 250, 150, so it lies at 240,
        // 140. Changing the parent must keep it there on screen although its coordinates now count
        // from the slot.
        DragManipulator.ChangeParent(item, slots[1]);
        await game.Frames();
        Assert.Equal((new Vector2(240, 140), slots[1], true), (item.PanelArea.Position, item.Parent, item.Classes.Has("glides")));
    });

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_drag_that_loses_the_pointer_leaves_no_trace(bool snaps) => WithBag(async (game, root, item, slots) =>
    {
        _ = snaps ? new EnhancedDragAndDropManipulator(item) : (Manipulator)new DragManipulator { target = item };
        await game.Pull((30, 30), (350, 150));
        Assert.Equal(["droppable--can-drop", "draggable--dragging", "draggable--can-drop"], Marks(root));
        // Another element captures the pointer in mid-drag, so no release reaches the item. Losing
        // the capture must undo the marks, the position and the ignoring of the pointer.
        slots[0].Capture(0);
        await game.Frames();
        Assert.Empty(Marks(root));
        Assert.Equal((new Vector2(20, 20), false), (item.PanelArea.Position, item.IgnoresPointer));
    });

    [Fact]
    public void A_snapping_drag_lands_on_the_nearer_slot() => WithBag(async (game, root, item, slots) =>
    {
        Element? taken = null;
        item.On<EnhancedDragAndDropDropEvent>(drop => taken = drop.DroppableElement);
        _ = new EnhancedDragAndDropManipulator(item, root);
        // This would put the left edge at -9, outside the root. Only that axis is held back: x
        // stays 20 while y follows by 30 to 50.
        await game.Pull((30, 30), (1, 60));
        Assert.Equal(new Vector2(20, 50), item.PanelArea.Position);
        // The pointer is still over the first slot, which ends at 300, but the item now spans 280
        // to 330 and is nearer to the second. Nearness of the item decides, not the pointer.
        await game.Mouse(InputKind.PointerMove, 290, 130);
        await game.Mouse(InputKind.PointerUp, 290, 130);
        Assert.Equal((new Vector2(295, 95), slots[1]), (item.PanelArea.Position, taken));
    });
}
