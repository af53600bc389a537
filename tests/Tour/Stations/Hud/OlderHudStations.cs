/*
 * Pictures the older HUD, reached in two ways: by F7 during a visit, or by a static switch set
 * before the world is entered. The longer station keeps one visit throughout, so the target,
 * party, pet and letter gathered on the way are all there for the later pictures. Its last step
 * presses the same key again to show the usual HUD returned.
 */
using Qel;
using Selvane;

/// <summary>The older HUD, which a key puts in the place of the usual one.</summary>
static class OlderHudStations
{
    [Station(Touch = true)]
    static async Task A_key_brings_the_older_HUD_back(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Touch = true });
        await visit.GiveVitals();
        await visit.Try("effect Iron Skin");
        await tour.Press(Key.F7);
        await visit.Change(await visit.TargetBoss(), ("health", 1_102_400));
        await tour.Seconds(1);
        await tour.Save("hud/older");

        var ana = await visit.Bring("Ana", new(1.5f, 0, 2));
        visit.InRealm(world => world.Companion("Ana").Speak("Is that the old bar? I had nearly forgotten it."));
        await visit.Bring("Chiro", new(-2, 0, 3));
        await visit.Try("party Ana Chiro");
        await visit.Try("summon");
        // The player has level 120 and Ana gets 250, so the two differ widely when she is targeted
        // and her menu opened.
        await visit.SetOwn(("level", 120), ("adminLevel", 5));
        await visit.Change(ana, ("level", 250));
        ClientAPI.SetTarget(ana.Oid);
        await tour.Seconds(1);
        await tour.Click(visit.Hud.Need("PopUp"));
        await tour.Seconds(0.3);
        await tour.Save("hud/older-people");
        visit.GetALetter();
        await tour.Click(visit.Hud.Need("MoreButton"));
        await tour.Seconds(0.7);
        await tour.Save("hud/older-menu");
        await tour.Click(visit.Hud.Need("BackButton"));

        await tour.Press(Key.F7);
        await tour.Seconds(0.3);
        await tour.Save("hud/older-gone");
    }

    [Station]
    static async Task The_older_HUD_with_a_keyboard(Tour tour)
    {
        // Set before entering, so that the HUD is in its older form from the start and no key is
        // needed.
        QelHudSystem.useW7Hud = false;
        var visit = await tour.EnterWorld();
        await visit.GiveVitals();
        await visit.GoTo("Qel_Vedid");
        await tour.Seconds(1);
        await tour.Save("hud/older-keyboard");
    }
}
