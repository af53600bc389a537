using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas arenas: queue, match, board and the way out.</summary>
public class ArenaTests
{
    [Fact]
    public void A_match_is_queued_for_read_and_left() => OnTheCanvas(async visit =>
    {
        var (game, list, board) = (visit.Game, Scenes.FindComponent<CanvasArenaList>(inactive: true)!, Scenes.FindComponent<CanvasArenaScore>(inactive: true)!);
        await visit.Arrange("level 10");
        await game.Press(Key.H);
        await visit.Painted();
        await game.Click(list.Entries[^1]);
        await game.Frames(2);
        Assert.False(list.joinSoloButton.IsActive || list.joinGroupButton.IsActive || list.leaveButton.IsActive);

        await game.Click(list.Entries[0]);
        await game.Frames(2);
        await game.Click(list.joinSoloButton);
        await game.Until(() => list.leaveButton.IsActive);
        await game.Until(() => Arena.Instance!.InArena);
        await game.Frames(2);
        Assert.False(list.IsOpen);

        await game.Press(Key.H);
        await game.Frames(2);
        Assert.Equal((true, false, "0 : 0", 1), (board.IsOpen, list.IsOpen, board.Score.Text, board.RowsOf(0).Count));
        await game.Press(Key.H);
        Assert.False(board.IsOpen);

        board.LeaveInstance();
        await visit.Agree();
        await game.Until(() => board.IsOpen && !Arena.Instance!.InArena);
    });
}
