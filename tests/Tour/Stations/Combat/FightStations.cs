/*
 * Fights real foes in the world and pictures the turning points: first blows, death, loot, levels,
 * duels and automatic play. Most stations begin with Enter, which arms the player in the Yard,
 * then summon a foe and wait on health or state flags instead of guessing how long a fight lasts.
 * Attack or auto-play starts the fighting, and Slay only waits for its end. Conditions that
 * compare with full health rely on nobody having been hurt earlier in the station.
 */
using Qel;
using Selvane;

/// <summary>A newcomer's first fights: won, and lost.</summary>
static class FightStations
{
    /// <summary>
    /// Brings the player to the Yard market with a Reedcutter in hand. The fixed camera yaw gives
    /// the pictures of different stations the same view.
    /// </summary>
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.Try("go Yard Market");
        (await visit.Receive("Reedcutter")).Activate();
        await tour.Seconds(1);
        visit.Controller.CameraYaw = 35;
        return visit;
    }

    [Station]
    static async Task Two_mires_are_slain_for_their_loot_and_a_level(Tour tour)
    {
        var visit = await Enter(tour);
        var mire = await visit.Summon("Mire", new(0, 0, 12));
        await visit.Attack(mire);
        await tour.Seconds(0.8);
        await tour.Save("walking-in");
        await tour.Until(() => QelSafeClient.Stat(mire, "health") < 60);
        // The lowered health and the floating number need not appear in the same frame, so the
        // number is awaited separately before the picture.
        await tour.Until(() => visit.Floaties.Length > 0, what: "the blade has landed");
        await tour.Save("blow-lands");
        await tour.Until(() => visit.Stat("health") < visit.Stat("health-max"));
        await tour.Save("mire-strikes-back");
        await Slay(tour, mire);
        await tour.Seconds(1.5);
        await tour.Save("mire-slain");
        // Drops[0] fails on an empty list. The 1.5 seconds after the death give the loot time to
        // appear.
        await tour.Click(visit.Drops[0].uiElementItem!.m_Root);
        await tour.Until(() => visit.Inventory.CarriedItems.Any(item => item.name == "Lampwort"));

        var second = await visit.Summon("Mire", new(-1.5f, 0, 1));
        await visit.Attack(second);
        await Slay(tour, second);
        // The level must be exactly 2, so foes worth enough experience to skip past it would leave
        // this wait unmet.
        await tour.Until(() => visit.Stat("level") == 2);
        await tour.Seconds(0.5);
        await tour.Save("level-two");
    }

    [Station]
    static async Task A_stonewarden_fells_a_newcomer_who_rises_at_the_gate(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Summon("Stonewarden", new(0, 0, 2.3f));
        await tour.Until(() => visit.Stat("health") < visit.Stat("health-max"));
        await tour.Save("stonewarden-attacks");
        await visit.Game.Until(() => QelDeathVeil.IsUp, seconds: 30);
        await tour.Seconds(1.5);
        await tour.Save("fallen");
        // With the 1.5 seconds before, the veil has been up for 3.5 seconds when its button is
        // clicked, and by then it is ready to take the click.
        await tour.Seconds(2);
        await tour.Save("fallen-ready");
        await tour.Click(visit.Veil.Need("ov_veil_go"));
        await tour.Until(() => !QelDeathVeil.IsUp);
        await tour.Seconds(2);
        await tour.Save("risen");
    }

    [Station]
    static async Task A_boss_marks_the_ground_before_it_strikes(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("level 30");
        await visit.Summon("Vuded Colossus", new(0, 0, 5));
        // Successive announcements bring the fall, the sweep and the quake in that order, so the
        // picture names hold only while the calls keep their sequence. The first is pictured as a
        // mark after 1 second and as a blow after 2.2. The pauses between them let one blow finish
        // before the next is called.
        await visit.Try("announce");
        await tour.Seconds(1);
        await tour.Save("announced-fall");
        await tour.Seconds(1.2);
        await tour.Save("fallen-blow");
        await tour.Seconds(1.5);
        await visit.Try("announce");
        await tour.Seconds(1.2);
        await tour.Save("announced-sweep");
        await tour.Seconds(2.5);
        await visit.Try("announce");
        await tour.Seconds(1.8);
        await tour.Save("announced-quake");
    }

    [Station]
    static async Task A_spirit_and_a_death_in_a_town(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Die();
        await visit.Try("set state spirit");
        await tour.Seconds(1);
        await tour.Save("spirit");
        await visit.Try("set state \"\"");
        // A hand-written message gives the veil its town form although the player died in the
        // Yard. Numbers travel as text, and points holds two names parted by a semicolon.
        await visit.Hear("qelDeath.info", new()
        {
            ["ok"] = "1", ["killer"] = "Gopal", ["hit"] = "12480", ["expLost"] = "1200", ["expPct"] = "2.5",
            ["points"] = "Town of Rozoz;Rozoz Commercial Area",
        });
        await tour.Seconds(3);
        await tour.Click(visit.Veil.Need("ov_bir_1"));
        await tour.Seconds(0.3);
        await tour.Save("fallen-in-a-town");
    }

    [Station]
    static async Task A_companion_fights_a_duel(Tour tour)
    {
        var visit = await Enter(tour);
        // Only the id leaves the realm's callback. The client has its own node for Ana and finds
        // it by this number.
        var id = 0L;
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            world.SetDown(ana, visit.Guest.Place + new Realm.Place(0, 0, 5));
            id = ana.Id;
        });
        await visit.Try("level 45");
        await visit.Try("as Ana /duel");
        await tour.Seconds(1);
        await tour.Save("duel-asked");
        await tour.Click(visit.Above("ov_cnf_yes"));
        // A node that is not there yet gives null, which is not true, so the wait simply goes on.
        // Ana can be attacked only after the duel is accepted.
        await tour.Until(() => visit.World.GetObjectNode(id)?.CheckBooleanProperty("attackable") is true);
        await visit.Attack(visit.World.GetObjectNode(id)!);
        await tour.Until(() => visit.Stat("health") < visit.Stat("health-max"));
        await tour.Save("duel");
    }

    [Station]
    static async Task Auto_play_clears_the_shore(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld", "Shore");
        await visit.Settle();
        await visit.Try("level 3");
        // Spreads the three mires out: (4, 0, 6), (0, 0, 7) and (-4, 0, 8).
        for (var i = 0; i < 3; i++) await visit.Summon("Mire", new(4 - 4 * i, 0, 6 + i));
        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        // Experience must stand at exactly 100, so changing the level, the kind of foe or their
        // number calls for a new figure here.
        await tour.Until(() => visit.Stat("experience") == 100, seconds: 60);
        await tour.Until(() => visit.Player.CheckBooleanProperty("aaActive"));
        await tour.Seconds(0.4);
        await tour.Save("auto-play");
    }

    [Station]
    static async Task Auto_play_drinks_and_empties_corpses(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Try("level 6");
        await visit.Try("effect Auto Loot Detector");
        await visit.Stock(QelConsumableSlots.Kind.Hp, "Small Amrita", 5);
        var lion = await visit.Summon("Temple lion", new(0, 0, 6));
        await visit.Try("hit 110");
        await tour.Click(visit.Hud.Need("btn_auto"));
        // Five were stocked, so fewer than five means that auto-play has drunk one. The hit of 110
        // above gives it the reason to.
        await tour.Until(() => visit.Carried("Small Amrita").count < 5);
        await tour.Seconds(0.4);
        await tour.Save("auto-potion");
        await Slay(tour, lion);
        // Checked only after the death, because a living lion need not be lootable and the wait
        // could pass too early.
        await tour.Until(() => !lion.CheckBooleanProperty("lootable"));
        await tour.Seconds(0.5);
        await tour.Save("auto-loot");
    }

    /// <summary>
    /// Strikes no blow itself: Attack or auto-play must already be under way. It allows 30 seconds
    /// for the foe to die.
    /// </summary>
    static Task Slay(Tour tour, SelvaneObjectNode foe) => tour.Until(() => foe.CheckBooleanProperty("deadstate"), seconds: 30);
}
