using Qel;
using Selvane;

/// <summary>The HUD in its older form, and the older HUD on a canvas.</summary>
static class OlderHudStations
{
    [Station]
    static async Task The_HUD_in_its_older_form(Tour tour)
    {
        QelHudSystem.useW7Hud = false;
        var visit = await tour.EnterWorld();
        await visit.GiveVitals();
        await visit.Change(await visit.TargetBoss(), ("health", 1_102_400));
        await tour.Seconds(1.5);
        await tour.Save("hud/older-form");
        await visit.SetOwn(("adminLevel", 5));
        await tour.Click(visit.Hud.Need("MoreButton"));
        await tour.Seconds(0.3);
        await tour.Save("hud/older-menu");
        await tour.Click(visit.Hud.Need("BackButton"));
        await visit.GoTo("Qel_Vedid");
        await tour.Seconds(1);
        await tour.Save("hud/older-village");
    }

    [Station(Touch = true)]
    static async Task A_key_brings_the_older_HUD_back(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Touch = true });
        await visit.GiveVitals();
        await visit.Try("effect Iron Skin");
        await tour.Press(Key.F7);
        await visit.Change(await visit.TargetBoss(), ("health", 1_102_400));
        await tour.Seconds(1);
        await tour.Save("hud/older-canvas");

        var ana = await visit.Bring("Ana", new(1.5f, 0, 2));
        visit.InRealm(world => world.Companion("Ana").Speak("Is that the old bar? I had nearly forgotten it."));
        await visit.SetOwn(("level", 120));
        await visit.Change(ana, ("level", 250));
        ClientAPI.SetTarget(ana.Oid);
        await tour.Seconds(1);
        await tour.Click(Scenes.FindComponent<CanvasTargetPortrait>()!, button: 1);
        await tour.Seconds(0.3);
        await tour.Save("hud/older-canvas-menu");
        await tour.Press(Key.Escape);
        await tour.Click(Scenes.FindComponent<CanvasToolBarMenu>()!.Object.FindFirst("Other windows")!.Box!);
        await tour.Seconds(0.3);
        await tour.Save("hud/older-canvas-more");
        await tour.Press(Key.Escape);
        await visit.PressTool("Window (Inventory)");
        await tour.Seconds(0.5);
        await tour.Save("hud/older-canvas-bags");
        await tour.Press(Key.Escape);

        await tour.Press(Key.F7);
        await tour.Seconds(0.3);
        await tour.Save("hud/older-canvas-gone");
    }
}
