/*
 * Plays the wait in the queue on the way from the world back to the characters. Both tests close
 * the gate, send the logout and read the place from the queue's panel; one then opens the gate,
 * the other leaves by the button.
 */
using Qel;
using Selvane;

namespace Tests.Net;

public class WaitingTests
{
    [Fact]
    public void Who_waits_for_the_way_back_to_the_characters_sees_his_place_and_keeps_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(static () => GameWindow.IsWorldReady);
        var gate = GameServers.OwnRealm!.Switches;
        // Has to be set before the logout, or the player would pass without waiting.
        gate.Queue = 5000;
        NetworkAPI.SendLogoutMessage();
        await visit.Game.Until(static () => Place() > 0);
        // Longer than a world may be silent.
        await visit.Game.Seconds(25);
        Assert.Equal((GameState.World, true), (visit.Me.SelvaneState, Place() > 0));
        gate.Queue = 0;
        await visit.Game.Until(static () => Scenes.Active.Name == "CharacterSelection");
        Assert.Null(Scenes.FindComponent<QelQueueUI>());
    });

    [Fact]
    public void Who_leaves_that_queue_is_back_at_the_login_and_has_lost_nothing() => Visit.ToTheWorld(async visit =>
    {
        GameServers.OwnRealm!.Switches.Queue = 5000;
        NetworkAPI.SendLogoutMessage();
        await visit.Game.Until(static () => Place() > 0);
        await visit.Game.Click(Scenes.FindComponent<QelQueueUI>()!.Get<Document>()!.Root!.Need("qel_queueLeave"));
        await visit.Game.Until(static () => Scenes.Active.Name == "Login" && !SceneCover.IsShown);
        await visit.Game.Seconds(2);
        // He left by his own choice, so no notice about the connection may show, not even two
        // seconds later.
        Assert.DoesNotContain(Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<Label>()),
            static label => label.IsShown && label.Text.StartsWith("The connection", StringComparison.Ordinal));
    });

    /// <summary>
    /// Yields 0 when the panel is absent or hidden or its text is no number. Commas go first, so
    /// "5,000" gives 5000.
    /// </summary>
    static int Place() => Scenes.FindComponent<QelQueueUI>()?.Get<Document>()?.Root?.Need("queue-panel") is { Displayed: true } panel
        && int.TryParse(panel.Need<Label>("qel_queuePos").Text.Replace(",", ""), out var place) ? place : 0;
}
