/*
 * Leads a player through the canvas arenas and out of a dungeon, with a realm that really runs the
 * queue and the match. The tests press the same keys and buttons as a player would and wait on the
 * state of Arena or of the active scene, since moving between places takes an unknown time.
 * Leaving asks a question first, which AgreeAndGo answers.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas arenas: queue, match, board and the way out.</summary>
public class ArenaTests
{
    [Fact]
    public void A_match_is_queued_for_read_and_left() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var list = Find<CanvasArenaList>();
        var board = Find<CanvasArenaScore>();
        await visit.Arrange("level 10");
        await game.Press(Key.H);
        await visit.Painted();
        await game.Click(list.Entries[^1]);
        await game.Frames(2);
        // The last entry is one that this player may not enter, so it offers no button.
        Assert.False(list.joinSoloButton.IsActive || list.joinGroupButton.IsActive || list.leaveButton.IsActive);

        await game.Click(list.Entries[0]);
        await game.Frames(2);
        // The way out of the queue takes the place of the way in.
        await game.ClickThrice(Visitor.PlaceOf(list.joinSoloButton));
        Assert.Equal((true, false), (list.leaveButton.IsActive, Qel.QelOverlay.IsAsking));
        await game.Until(() => Arena.Instance!.InArena);
        await game.Frames(2);
        Assert.False(list.IsOpen);

        await game.Press(Key.H);
        await game.Frames(2);
        // During a match the same key opens the board instead of the list; side 0 has the player
        // as its only row.
        Assert.Equal((true, false, "0 : 0", 1), (board.IsOpen, list.IsOpen, board.Score.Text, board.RowsOf(0).Count));
        await game.Press(Key.H);
        Assert.False(board.IsOpen);

        board.LeaveInstance();
        await AgreeAndGo(visit);
        // The board comes up by itself once the player is out of the match.
        await game.Until(() => board.IsOpen && !Arena.Instance!.InArena);
    });

    [Fact]
    public void The_queue_bar_joins_an_arena_and_leaves_it_again() => OnTheCanvas(async visit =>
    {
        var bar = Put("<Box><CanvasArenaBarMenu/></Box>").Get<CanvasArenaBarMenu>()!;
        ArenaChoice.RequestList();
        await visit.Game.Until(() => Arena.Instance!.ArenaEntries.Count > 0);
        var ring = Arena.Instance!.ArenaEntries[0].ArenaId;
        foreach (var waits in (bool[])[true, false])
        {
            // One method does both: the first click queues for the arena, and the second takes the
            // player out again.
            bar.ClickArena(ring);
            await visit.Game.Until(() => bar.queued.Contains(ring) == waits);
        }
    });

    [Fact]
    public void In_a_dungeon_the_tool_bar_has_a_way_out() => OnTheCanvas(async visit =>
    {
        Assert.False(Named("Way out").IsActive);
        visit.InRealm(world => world.Try(visit.Guest, "run halls vuded"));
        // The order counts: the scene must be the dungeon and its canvas must exist before the
        // button is looked for on it.
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_VudedDungeon" && Scenes.Find("Canvas") is not null && Named("Way out").IsActive);
        // The veil of the loading takes clicks a little longer.
        await visit.Game.Until(() => Qel.GameWindow.IsWorldReady);
        await visit.Game.Seconds(2);
        Assert.False(Named("Arenas").IsActive);
        await visit.Game.Click(Named("Way out"));
        await AgreeAndGo(visit);
        await visit.Game.Until(() => Scenes.Active.Name == "Yard");
    });

    /// <summary>The answer leads elsewhere, and what is asked of the realm on the way may be lost.</summary>
    static async Task AgreeAndGo(Visit visit)
    {
        await visit.Game.Until(() => Qel.QelOverlay.IsAsking);
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.Return);
    }
}
