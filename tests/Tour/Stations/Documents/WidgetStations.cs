/*
 * Pictures the states of item slots and the texts that float over creatures. The first station
 * lays hand-made cases on a SlotBoard and then clicks and drags one of them; the second stages a
 * fight through BlowStations and shows it under two settings of the text controller.
 */
using Selvane;

/// <summary>The pieces of the framework's documents that many windows share.</summary>
static class WidgetStations
{
    [Station(Ui = "documents")]
    static async Task Slot_icons_in_every_state(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var board = await SlotBoard.Open(visit);
        var potions = board.Add("potions", await visit.Receive("Small Amrita", 12));
        var sword = await visit.Receive("Nightwarden");
        // The level is raised on the received item before the board gets it, to show a slot whose
        // item asks too much of the player.
        sword.reqLevel = 60;
        board.Add("too-fine", sword);
        board.Add("linked", await visit.Receive("Ember Garnet", 3)).Icon.SetLink(potions.Icon);
        board.Add("ability", visit.Bar.Select(action => action.actionObject).OfType<SelvaneAbility>().First(), SlotBoard.Bar);
        var cooling = new CoolingThing();
        // With 70 of 120 left, a little over half of the cooldown remains.
        cooling.Cool(left: 70, of: 120);
        board.Add("cooling", cooling, SlotBoard.Bar);
        var empty = board.Add("empty", null);
        await tour.Seconds(2);
        await tour.Save("slots");

        await tour.Click(potions);
        await tour.Seconds(0.4);
        await tour.Save("selected");

        // No release follows, so the potion still hangs on the pointer over the empty slot in the
        // picture.
        await tour.PointAt(potions, InputKind.PointerDown);
        await tour.PointAt(empty);
        await tour.Seconds(0.4);
        await tour.Save("dragged");
    }

    [Station(Ui = "documents")]
    static async Task Numbers_and_bubbles_float_over_a_fight(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Reedcutter");
        var foe = await visit.Summon("Mire", new(0, 0, 2.2f));
        await visit.Bring("Ana", new(3.5f, 0, 1));
        await visit.Attack(foe);
        await tour.Until(() => Qel.QelSafeClient.Stat(foe, "health") < Qel.QelSafeClient.Stat(foe, "health-max"));
        visit.InRealm(world => world.Companion("Ana").Speak("Keep it away from the lamps, it eats the <b>wicks</b> and then the oil as well!"));
        await visit.Strike("CombatHeal", visit.Player, 24, ability: 0);
        await visit.Strike("CombatDamageCritical", foe, 118, ability: 0);
        await tour.Seconds(0.5);
        await BlowStations.Still(tour, "pooled");

        var texts = UISelvaneFloatingMobPanelController.Instance!;
        // The controller is switched off around the change, so that it starts anew with the other
        // kind of text.
        texts.Enabled = false;
        texts.UseNewCombatTexts = false;
        texts.Enabled = true;
        await visit.Summon("Stonewarden", new(2, 0, 9));
        await tour.Seconds(1.5);
        await BlowStations.Still(tour, "a-plate-each");
    }
}
