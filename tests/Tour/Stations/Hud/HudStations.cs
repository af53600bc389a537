/*
 * Pictures the usual HUD in two ways. Some stations play through a visit, with real fights,
 * changed stats and targets, and wait for the HUD to follow. Others turn off the controller that
 * feeds the HUD and write invented values straight to its driver, which gives states that are hard
 * to reach by play. In both, a picture is saved only after a pause or a condition has let the
 * wanted state appear.
 */
using Qel;

/// <summary>The HUD, in the states that a player meets.</summary>
static class HudStations
{
    [Station]
    static async Task The_HUD_at_rest_and_before_a_boss(Tour tour)
    {
        var visit = await tour.EnterWorld();
        Selvane.DisplayPreferences.ShowFps = true;
        await visit.GiveVitals();
        await tour.Seconds(2.5);
        await tour.Save("hud/rest");

        var boss = await visit.TargetBoss();
        await visit.Change(boss, ("health", 1_102_400));
        await visit.SetOwn(("health", 31_000), ("experience", 68_556));
        // Only 0.15 seconds pass after the losses, so the picture has the bars just after the
        // change.
        await tour.Seconds(0.15);
        await tour.Save("hud/boss");
    }

    [Station]
    static async Task A_level_is_won_and_a_fight_with_the_boss_lost(Tour tour)
    {
        var visit = await tour.EnterWorld();
        (await visit.Receive("Orb of Mending", 125)).Activate();
        // Experience belongs to the realm, so it is given there. The 90 come before the fight, and
        // beating the Mire has to bring what is still missing for level 2.
        visit.InRealm(world => world.Get<Realm.Combat>().GiveExperience(visit.Guest, 90));
        await visit.Attack(await visit.Summon("Mire", new(0, 0, 2)));
        // The test is for exactly level 2. More experience above could carry the player past it,
        // and the wait would then run to its limit of 90 seconds.
        await tour.Until(() => visit.Stat("level") == 2, seconds: 90);
        await tour.Seconds(0.9);
        await tour.Save("hud/level-won");

        await visit.Attack(await visit.Summon("Mire Mother", new(0, 0, 3)));
        await tour.Until(() => visit.Stat("health") < visit.Stat("health-max") / 2, seconds: 90);
        await tour.Seconds(0.15);
        await tour.Save("hud/losing");
        // The fight simply goes on until the player falls. The veil gets four seconds before its
        // button is clicked, and it must be gone before the last picture.
        await tour.Until(() => QelDeathVeil.IsUp, seconds: 90);
        await tour.Seconds(4);
        await tour.Click(visit.Veil.Need("ov_veil_go"));
        await tour.Until(() => !QelDeathVeil.IsUp);
        await tour.Seconds(1);
        await tour.Save("hud/risen");
    }

    [Station]
    static async Task The_menu_of_another_player(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GiveVitals();
        await visit.SetOwn(("level", 120), ("adminLevel", 5));
        await visit.TargetPlayer(("level", 250));
        await tour.Seconds(0.5);
        await tour.Click(visit.Hud.FindByClass("hbar--tgt")!);
        await tour.Seconds(0.6);
        await tour.Save("hud/player-menu");
    }

    [Station]
    static async Task Levels_gains_and_a_row_too_full(Tour tour)
    {
        await tour.EnterWorld();
        QelHudSystem.Instance!.Get<QelHudController>()!.Enabled = false;
        var painter = QelHudSystem.Instance.Get<QelHudW7Driver>()!;
        painter.level = 99;
        painter.pingMs = 101;
        painter.partyLeader = true;
        painter.playerPatron = 1;
        painter.target = new("Yaksha Stonewarden", Level: 100, Hp: 0.58, HpMax: 1_900_000);
        // The fields above are set first and then pushed together.
        painter.PushLive();
        var effects = Visit.SomeEffects();
        // Fourteen effects are made by going round the samples. With 5 samples, position 7 would
        // take sample 2. The copy made by "with" gets its own position and leaves the samples as
        // they are for the target below.
        painter.SetPlayerEffectsLive(Enumerable.Range(0, 14).Select(pos => effects[pos % effects.Length] with { pos = pos }));
        painter.SetTargetEffectsLive(effects);
        // Experience is set to 60,000, then 60,400 and so on up to 61,600, with 0.3 seconds
        // between, so several gains follow closely before the picture.
        for (var gains = 0; gains <= 4; gains++)
        {
            painter.SetExpLive(60_000 + 400 * gains, 100_000);
            await tour.Seconds(0.3);
        }
        await tour.Save("hud/full");
    }

    [Station]
    static async Task Effects_and_their_list(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The bridge would put the character's own effects in the place of these.
        QelHudSystem.Instance!.Get<QelHudController>()!.Enabled = false;
        var painter = QelHudSystem.Instance.Get<QelHudW7Driver>()!;
        painter.target = new("Yaksha Stonewarden", Level: 52, Hp: 0.58, HpMax: 1_900_000);
        painter.PushLive();
        painter.SetPlayerEffectsLive(Visit.SomeEffects());
        painter.SetTargetEffectsLive(Visit.SomeEffects());
        // The effects have just been handed over. Two frames let them be laid out before the click
        // looks for its place.
        await tour.Frames(2);
        await tour.Click(visit.Hud.Need("hud_ply_fx"));
        await tour.Save("hud/effects");
    }

    [Station]
    static async Task Numbers_rise_over_a_fight(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var boss = await visit.TargetBoss();
        await visit.Strike("CombatDamage", boss, 3_210);
        // The first number is half a second old in the picture and the other two a tenth, so they
        // are seen at different stages of their rise.
        await tour.Seconds(0.4);
        await visit.Strike("CombatDamageCritical", boss, 12_480);
        await visit.Strike("CombatDamage", visit.Player, 85);
        await tour.Seconds(0.1);
        await tour.Save("hud/combat-text");
    }

    [Station(Touch = true)]
    static async Task The_stick_is_pushed(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // A push of 0.7 both ways is a diagonal of about 0.99. The finger is not lifted, so the
        // stick is still held in the picture.
        await visit.Touch(InputKind.PointerDown, visit.OnStick(finger: 1, right: 0.7f, up: 0.7f));
        await tour.Seconds(0.5);
        await tour.Save("hud/stick");
    }
}
