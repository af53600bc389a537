/*
 * Covers harvesting and loot dice from the request to what ends up in the bags. Tests start an
 * event in the realm with Visit.Try, act through the window or the dice, and then wait for the
 * server with Answered. Where repeated presses matter, a queue of overheard requests is counted,
 * since the window alone would not show a request sent twice.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Overlay;

public class HarvestAndDiceTests
{
    /// <summary>The requests of one kind that the realm gets from now on.</summary>
    static ConcurrentQueue<string> Overhear(Visit visit, string request) => visit.Overhear(name => name.Contains(request));

    [Fact]
    public void A_harvest_takes_its_time_and_each_yield_is_asked_for_once() => Visit.ToTheWorld(async visit =>
    {
        var asked = Overhear(visit, "GATHER_RESOURCE");
        var window = await visit.Harvest();
        // Comes before the harvest is done and takes nothing: both yields are still listed when it
        // ends.
        window.GatherAll();
        await visit.Game.Seconds(3.6);
        Assert.Equal(("GATHERED", "2 YIELDS"), (window.Need<Label>("gl_title").Text, window.Need<Label>("gl_n").Text));

        // The first yield is asked for by this click, so the two calls that follow may add only
        // the second. Two requests in all must bring 3 ore and 1 garnet.
        window.Need("gl_list").Children[0].Send(UiEvent.Take<Click>());
        window.GatherAll();
        window.GatherAll();
        await visit.Answered();
        await visit.Game.Until(() => !QelGatherWindow.IsOpen);
        Assert.Equal((2, 3, 1), (asked.Count, visit.Carried("Moon Iron Ore").count, visit.Carried("Ember Garnet").count));
    });

    [Fact]
    public void Who_turns_away_from_a_harvest_takes_it_along() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("harvest");
        await visit.Game.Seconds(0.5);
        // Closing the window during the harvest does not give it up: the yields go to the bags all
        // the same.
        await visit.Game.Press(Key.Escape);
        await visit.Answered();
        Assert.Equal((false, 3, 1), (QelGatherWindow.IsOpen, visit.Carried("Moon Iron Ore").count, visit.Carried("Ember Garnet").count));
    });

    [Fact]
    public void A_second_harvest_takes_the_place_of_the_first_in_the_open_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("harvest");
        await visit.Game.Until(() => QelGatherWindow.IsOpen);
        List<int> told = [];
        // Registered after the first harvest has opened the window, so it hears the second alone.
        // One update with 2 yields shows that the lists were replaced and not added up to 4.
        SelvaneEventSystem.RegisterEvent(EVENTS.RESOURCE_LOOT_UPDATE, _ => told.Add(Crafting.Instance!.ResourceLoot.Count));
        await visit.Try("harvest");
        await visit.Answered();
        Assert.Equal([2], told);
        Assert.True(QelGatherWindow.IsOpen);
    });

    [Fact]
    public void Work_that_was_no_harvest_does_not_wait_for_ever() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("harvest");
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, "1", $"{visit.Guest.Id}");
        // No yield will come for this cast. The window still waits after 10 seconds and must have
        // closed itself by 11.5.
        await visit.Game.Seconds(10);
        Assert.Equal((true, "WAITING ON THE SERVER"), (QelGatherWindow.IsGathering, QelGatherWindow.Instance!.Need<Label>("gl_gather_k").Text));
        await visit.Game.Seconds(1.5);
        Assert.False(QelGatherWindow.IsOpen);
    });

    [Fact]
    public void Each_roll_is_answered_once_and_silence_sends_nothing() => Visit.ToTheWorld(async visit =>
    {
        var dice = QelLootDice.Instance!;
        var asked = Overhear(visit, "LOOT_ROLL");
        await visit.Try("luck win");
        // The number of presses for each roll: the second press on a roll is ignored, and the last
        // roll gets none. That makes two requests for three rolls.
        foreach (var answers in new[] { 2, 2, 0 })
        {
            await visit.Try("dice Moth Dagger");
            await visit.Game.Frames(3);
            for (var answer = 1; answer <= answers; answer++) dice.Answer(answer);
        }
        await visit.Game.Seconds(15.2);
        // The last roll has run out by now, so this answer is too late and sends nothing.
        dice.Answer(1);
        await visit.Answered();
        Assert.Equal((2, false, 1), (asked.Count, QelLootDice.IsShowing, visit.Carried("Moth Dagger").count));
    });

    [Fact]
    public void A_press_that_was_meant_for_the_item_before_does_not_answer_for_the_next() => Visit.ToTheWorld(async visit =>
    {
        Element Piece(string name) => QelLootDice.Instance!.Object.GetInChildren<Document>()!.Root!.Need(name);
        async Task Offer(string item)
        {
            await visit.Try($"dice {item}");
            // Waits for the name as well, because the dice may still be showing the item before.
            await visit.Game.Until(() => QelLootDice.IsShowing && Visit.Read((TextElement)Piece("loot_name")) == item);
        }

        var asked = Overhear(visit, "LOOT_ROLL");
        await Offer("Moth Dagger");
        await visit.Game.Seconds(1);
        // The place is remembered and not the button, so that the click lands where the player was
        // aiming before the item changed.
        var pass = Visitor.PlaceOf(Piece("loot_pass"));
        await visit.Game.Point(InputKind.PointerMove, pass);
        await Offer("Ember Garnet");
        await visit.ClickAt(pass);
        await visit.Answered();
        Assert.Empty(asked);

        // Half a second later the same click is taken as meant for this item and sends its answer.
        await visit.Game.Seconds(0.5);
        await visit.ClickAt(pass);
        await visit.Answered();
        Assert.Single(asked);
    });
}
