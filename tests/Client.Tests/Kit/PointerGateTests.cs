/*
 * Checks when the pointer counts as being over the interface, by two routes: a hit test on
 * laid-out elements, and the open state of a window handed to Doors. Both tests run inside
 * KitScreen.Show and let frames pass after a change before they ask again.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

public class PointerGateTests
{
    sealed class Chakra : Component, IChakraDoor
    {
        public bool IsOpen { get; private set; }

        public void Open() => IsOpen = true;
        public void Close() => IsOpen = false;
        public void Toggle() => IsOpen = !IsOpen;
    }

    [Fact]
    public void The_pointer_is_over_the_UI_only_where_an_element_takes_it() => KitScreen.Show("<Element/>", async (game, root) =>
    {
        var board = root.Children[0].Put(0, 0, 100, 100);
        await game.Frames(2);
        // Put counts y from the top and pointer positions count it from the bottom, so Height - 50
        // lies halfway down the 100-high board, while x 500 is beyond its right edge.
        Vector2 onBoard = new(50, Screen.Height - 50), beside = new(500, Screen.Height - 50);
        Assert.Equal((true, board), (QelUIPointer.IsOverUI(onBoard), QelUIPointer.LastHit));
        Assert.Equal((false, true), (QelUIPointer.IsOverUI(beside), QelUIPointer.IsOverUI(onBoard)));
        board.Style.Display = Display.None;
        await game.Frames(2);
        Assert.False(QelUIPointer.IsOverUI(onBoard));
    });

    [Fact]
    public void The_camera_rests_while_the_chakra_window_is_open_and_not_after_it_is_gone() => KitScreen.Show("", async (game, _) =>
    {
        var window = new SceneObject("Chakra").Add<Chakra>();
        Doors.Add(window);
        // The window is still open when it is destroyed, so the last false can come from its
        // destruction alone.
        foreach (var (change, rests) in new (Action, bool)[]
        {
            (window.Open, true), (window.Close, false), (window.Open, true), (window.DestroyNow, false),
        })
        {
            change();
            await game.Frames();
            Assert.Equal(rests, SelvaneUiSystem.IsOverUiWindow());
        }
    });
}
