/*
 * Drives the resources window through veins, pickaxes, missions, refinery, herbs and cauldron, and
 * saves a picture at each state worth looking at. A station enters the world, arranges goods or
 * switches by command, opens a page and then clicks by control name or by a row's text. Commands
 * that set luck, brewing or the mine must run before the click that depends on them. Some stations
 * also read or change the static state of QelMineNet, which the window paints from, so the order
 * of those steps matters too.
 */
using Qel;

static class ResourcesStations
{
    [Station]
    static async Task From_the_wardens_gift_to_the_mother_lode(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenResources("veins");
        await tour.Save("veins-outside");
        await visit.InResources("rs_tab_picks");
        await tour.Save("picks-none");
        // The row is found by its text and the button by its name inside that row, since the rows
        // share the same button names.
        await visit.InResources(visit.ResourcesRow("rs__pk", "WARDEN'S").Need("act"));
        await tour.Save("missions-trial");
        await visit.InResources(visit.ResourcesRow("rs__task", "The Warden's gift").Need("claim"));

        await visit.GoToRuzize();
        // The guest must stand at a vein that is not the mother lode, so that the "you" tile and
        // the "lode" tile are two different ones: with the lode at 1 this goes to 2, and with the
        // lode at 2 or more it goes to 1.
        await visit.Try($"mine go {(QelMineNet.RuzizeLode == 1 ? 2 : 1)}");
        await visit.Settle();
        await visit.OpenResources("veins");
        await visit.InResources(visit.ResourcesWindow.Root.FindByClass("rs__tile--you")!);
        await tour.Save("veins-here");
        await visit.InResources(visit.ResourcesWindow.Root.FindByClass("rs__tile--lode")!);
        await tour.Save("veins-lode");
        await visit.InResources("rs_travel");
        // Both halves are needed. Before the journey begins Travelling is false but no ready time
        // is set, and during it Travelling is true; only after arrival do both hold, and the
        // cooling time can be pictured.
        await tour.Until(() => QelMineNet.TravelReadyAt > 0 && !QelMineNet.Travelling);
        await visit.OpenResources("veins");
        await visit.InResources(visit.ResourcesRow("rs__tile", "WARDEN'S CAMP"));
        await tour.Save("veins-cooling");
    }

    [Station]
    static async Task Missions_refinery_and_pickaxes(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The goods are given before the window opens, so its first picture already shows these
        // amounts.
        await visit.Arrange("give Rough Jade 23", "give Cut Jade 6", "give Radiant Amethyst 5", "kit mining", "give Verida 1234500");
        await visit.OpenResources("refinery");
        await tour.Save("refinery");
        await visit.InResources("rs_refine");
        await visit.InResources(visit.ResourcesRow("rs__fam", "Amethyst"));
        await visit.InResources("rs_step_2");
        await tour.Save("refinery-refined");

        await visit.InResources("rs_tab_missions");
        await visit.InResources(visit.ResourcesRow("rs__task", "The Warden's gift").Need("claim"));
        await tour.Save("missions-first-steps");
        await visit.InResources("rs_ch_daily");
        await tour.Save("missions-daily");
        // Picks the first reward that is both on screen and has a tooltip, because the picture is
        // of that tooltip. First throws if there is none, which stops the station here.
        await tour.PointAt(visit.ResourcesWindow.Root.FindAllByClass("rw-rwf").First(static pay => pay.IsShown && pay.Tooltip.Length > 0));
        await tour.Seconds(0.7);
        await tour.Save("missions-reward-named");
        await visit.InResources("rs_ch_weekly");
        await tour.Save("missions-weekly");

        await visit.InResources("rs_tab_picks");
        await visit.InResources(visit.ResourcesRow("rs__pk", "LUCKY").Need("act"));
        await tour.Seconds(1.3);
        await visit.Answered();
        await tour.Save("picks-whole");
        var wardens = QelMineNet.PickOrder[0];
        var swift = QelMineNet.PickOrder[1];
        var lucky = QelMineNet.PickOrder[2];
        // Wear is written straight into the client's own table, without asking the realm. The
        // swift and lucky picks must already be there to be looked up, which is why this comes
        // after the gift is claimed and the kit is given.
        QelMineNet.Owned[swift].wear = 20;
        QelMineNet.Owned[lucky].wear = 104;
        QelMineNet.Owned.Remove(wardens);
        // Nothing has told the window about the changes made by hand above, so it is asked to
        // paint again before the picture.
        visit.ResourcesWindow.PaintSoon();
        await tour.Seconds(0.4);
        await tour.Save("picks-worn");
    }

    [Station]
    static async Task Herbs_mortar_and_cauldron(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static realm => realm.Inhabit<Realm.Mining>() });
        await visit.Arrange("kit alchemy", "patron 1");
        await visit.OpenResources("herbs");
        await tour.Save("herbs");
        await visit.InResources("rs_plant_mortar");
        await tour.Save("mortar");
        await visit.InResources("rs_tab_herbs");
        await visit.InResources(visit.ResourcesRow("rs__ptile", "KALPA APPLE"));
        await tour.Save("herbs-fruit");
        await visit.InResources("rs_plant_recipes");
        await tour.Save("cauldron-short");

        await Brew("Tonic");
        await tour.Save("cauldron-choices");
        // Set between the two brews, so that the first is not touched by it and the second is.
        await visit.Try("luck lose");
        await Brew("Silfrijan");
        await visit.Try("brew done");
        await visit.InResources(visit.ResourcesRow("rs__rec", "H.Q."));
        await tour.Save("cauldron-done");
        // Children are counted from zero, so this is the button of the second slot.
        await visit.InResources(visit.ResourcesWindow.Need("rs_slots").Children[1].Need("go"));
        await tour.Save("cauldron-collected");

        // Chooses the recipe before pressing rs_brew, which acts on the chosen one, then waits 1.2
        // seconds so that the caller's next step finds the brew under way.
        async Task Brew(string recipe)
        {
            await visit.InResources(visit.ResourcesRow("rs__rec", recipe));
            await visit.InResources("rs_brew");
            await tour.Seconds(1.2);
        }
    }

    [Station(Touch = true)]
    static async Task The_trial_of_shards_with_fingers(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("mine shards");
        await visit.OpenResources("missions");
        await tour.Save("missions-shards");
        await visit.InResources("rs_tab_picks");
        await visit.InResources(visit.ResourcesRow("rs__pk", "LUCKY").Need("act"));
        await tour.Seconds(0.6);
        await tour.Save("picks-in-the-bazaar");
    }

    [Station]
    static async Task Resources_at_rest(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Both are switched off before the window opens, so that the veins and the alchemy page
        // are each first seen at rest.
        await visit.Arrange("mine off", "brew off");
        await visit.OpenResources("veins");
        await tour.Save("veins-resting");
        await visit.InResources("rs_tab_alchemy");
        await tour.Save("alchemy-resting");

        await visit.Try("mine on");
        // The families are emptied after the mine is switched on and before the tab is turned, so
        // the page is painted while it has none to show.
        QelMineNet.Families.Clear();
        await visit.InResources("rs_tab_veins");
        await tour.Save("veins-asking");
    }
}
