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

    static int Place() => Scenes.FindComponent<QelQueueUI>()?.Get<Document>()?.Root?.Need("queue-panel") is { Displayed: true } panel
        && int.TryParse(panel.Need<Label>("qel_queuePos").Text.Replace(",", ""), out var place) ? place : 0;
}
