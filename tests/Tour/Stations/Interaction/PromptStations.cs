using Qel;
using Selvane;

/// <summary>What the prompt offers in the village, and what goes beside the player.</summary>
static class PromptStations
{
    [Station]
    static async Task The_prompt_offers_chests_stations_and_veins(Tour tour)
    {
        var visit = await tour.EnterWorld(new()
        {
            Prepare = world =>
            {
                world.Inhabit<Realm.Fixtures>();
                world.Inhabit<Realm.Workshops>();
            },
        });
        await visit.GoTo("Qel_MainWorld", "Gate");
        foreach (var (name, picture) in ((string, string)[])[("Pilgrims' Chest", "chest"), ("Anvil", "anvil"), ("Lost Parcel", "parcel")])
        {
            await visit.StandAt(name, new(-1.1f, 0, -1.2f));
            visit.Controller.CameraYaw = 0;
            await tour.Seconds(2);
            await tour.Save(picture);
        }
        await visit.GoTo("Yard", "Gate");
        await visit.StandAt("Moon Iron Vein", new(1.1f, 0, -1.2f));
        await tour.Seconds(2);
        await tour.Save("vein");
        await tour.Press(Key.F);
        await tour.Seconds(4);
        await tour.Save("gathered");
    }

    [Station]
    static async Task A_loosed_beast_an_artifact_and_stealth(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Reedcutter");
        await visit.Try("level 20");
        await BlowStations.Wield(visit, "Lotus Lamp");
        var foe = await visit.Summon("Practice dummy", new(1, 0, 7));
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Try("cast Loose Kudu");
        await tour.Until(() => QelSafeClient.Stat(foe, "health") < QelSafeClient.Stat(foe, "health-max"));
        await tour.Seconds(2);
        await tour.Save("beast-strikes-beside-the-lamp");

        await visit.Try("cast Step into Shadow");
        await tour.Until(() => QelSafeClient.Stat(visit.Player, "stealth") > 0);
        await BlowStations.Wield(visit, "Ford Spear");
        await tour.Seconds(2);
        await tour.Save("in-stealth");
        await visit.Try("stealth");
        await tour.Seconds(1);
        await tour.Save("back-whole");
    }
}
