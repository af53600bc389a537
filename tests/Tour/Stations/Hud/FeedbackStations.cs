/*
 * Provokes the things a HUD shows only for a while, such as casts, countdowns, prompts and damage
 * chains, and saves pictures of them under hud/. Each station enters a world of its own, then
 * raises a state by a message, a client event, a typed command or a direct call to the HUD's own
 * classes. The steps of a station build on one another. The pauses belong to the result, because
 * they choose which moment of a cast or an animation is caught; a changed pause gives another
 * picture.
 */
using Qel;
using Selvane;

/// <summary>What the HUD shows only at times.</summary>
static class FeedbackStations
{
    /// <summary>
    /// Skill ids, given to Strike after the amount. Strikes that leave the last argument out name
    /// no skill.
    /// </summary>
    const int FireBolt = 8004, VisaCrow = 230164, Prapad = 230104;

    [Station]
    static async Task Casts_and_the_clock_of_a_duel(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.TargetPlayer();
        await visit.BeTold("Duel_Challenge", new() { ["challenger"] = "Kesh" });
        await visit.BeTold("Duel_Challenge_End", []);
        // This goes by the client's own event system, whose arguments are text, while BeTold
        // carries named properties.
        SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, "66");
        await visit.Strike("CastingStarted", visit.Player, 2000, FireBolt);
        await tour.Seconds(1.3);
        await tour.Save("hud/cast-and-duel");

        await visit.BeTold("arena_started", new() { ["timeLeft"] = 12_000 });
        // The recall is announced with 8 seconds and pictured after 3, so it is still running when
        // the cancel below breaks it off.
        await visit.BeTold("sv.QEL_RECALL", new() { ["state"] = "start", ["seconds"] = 8f });
        await tour.Seconds(3);
        await tour.Save("hud/recall");
        await visit.BeTold("sv.QEL_RECALL", new() { ["state"] = "cancel", ["reason"] = "moved" });
        await tour.Seconds(0.3);
        await tour.Save("hud/interrupted");

        await visit.BeTold("arena_end", []);
        // The end of the arena opens a window. It has to be closed and the HUD shown again before
        // the cast rail can be pictured.
        await tour.Until(() => QelArenaWindow.IsOpen);
        QelArenaWindow.Close();
        await tour.Until(() => visit.Hud.IsShown);
        // The picture comes after 0.5 seconds and another 1.2 follow. Together that is 1.7, longer
        // than the 1.5 given here, so the rail is free before the channeling starts.
        QelCastRail.Instance!.ShowUnstuck(1.5f);
        await tour.Seconds(0.5);
        await tour.Save("hud/unstuck");
        await tour.Seconds(1.2);
        // The event takes the guest's id as hexadecimal text. The 1 and 4 seconds that follow
        // outlast the "3", so the mining cast below does not meet this one.
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, "3", $"{visit.Guest.Id:x}");
        await tour.Seconds(1);
        await tour.Save("hud/channeling");
        await tour.Seconds(4);
        // Progress is a constant 0.62, so the bar stands still whatever the pause. That lies just
        // past the second glint's 0.58, and liveGlint names index 1, the same glint.
        QelCastRail.StartCast(new()
        {
            verb = "Mining", target = "Copper Vein", chip = "Rich", chipRich = true, icon = Resources.Load<Picture>("relief/steel/Pickaxe"),
            seconds = 6, progress = () => 0.62f, cancel = () => { }, glints = [new(0.25f, 0.08f), new(0.58f, 0.1f)], liveGlint = () => 1,
            strike = _ => { },
        });
        await tour.Seconds(0.3);
        await tour.Save("hud/glints");
    }

    [Station]
    static async Task A_pet_a_totem_and_the_events(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("patron 2");
        await visit.Try("summon");
        await visit.Try("totem 2700");
        await visit.TargetBoss();
        await tour.Seconds(1);
        await tour.Click(visit.Beckon.Need("pb_follow"));
        await tour.Click(visit.Hud.Need("qel_kala_timer"));
        await tour.Seconds(0.2);
        await tour.Save("hud/pet-and-totem");

        // The same command comes again with 45 in place of 2700, so the two pictures have the
        // totem at far different values.
        await visit.Try("totem 45");
        await visit.RunEvents(7);
        await tour.Seconds(4);
        await tour.Click(visit.Hud.Need("gev_strip"));
        await tour.Seconds(0.5);
        await tour.Save("hud/events");
    }

    [Station]
    static async Task The_prompt_offers_what_is_near(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var elder = await visit.Meet("Bodies/Man/Elder", new(1.2f, 0, 1), 200, ("displayName", "Old Apva"), ("dialogue_available", 1));
        await tour.Seconds(1.5);
        await tour.Save("hud/prompt");

        // The body that offered talk is renamed and given a door, so the prompt has to change
        // while neither it nor the player moves.
        await visit.Change(elder, ("displayName", "Gate of the Lamps"));
        elder.SceneObject!.Add<SlowDoor>();
        await tour.Seconds(0.5);
        await tour.Click(visit.Beckon.Need("ixn_btn"));
        await tour.Seconds(1);
        await tour.Save("hud/door");
    }

    [Station]
    static async Task A_chain_and_the_prana_of_a_kill(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var boss = await visit.TargetBoss();
        await visit.Strike("CombatDamage", boss, 1_840, VisaCrow);
        await visit.Strike("CombatMissed", visit.Player, 0);
        await tour.Seconds(0.4);
        // The second skill follows the first by 0.4 seconds, with a miss on the player between
        // them. The picture comes 0.1 seconds later, while the chain is fresh.
        await visit.Strike("CombatDamageCritical", boss, 12_480, Prapad);
        await tour.Seconds(0.1);
        await tour.Save("hud/chain");

        await tour.Seconds(2);
        await visit.Strike("CombatDamage", boss, 0);
        // The trail is started directly from the boss's id, so the boss need not die. The two
        // pictures catch it at about 0.25 and 0.35 seconds.
        QelPranaTrail.FromCorpse(boss.Oid);
        await tour.Seconds(0.25);
        await tour.Save("hud/prana");
        await tour.Seconds(0.1);
        await tour.Save("hud/prana-lands");
    }

    [Station]
    static async Task The_HUD_plays_by_itself(Tour tour)
    {
        await tour.EnterWorld();
        // With the controller off, the values set on the driver below are not replaced by those of
        // the visiting character.
        QelHudSystem.Instance!.Get<QelHudController>()!.Enabled = false;
        var painter = QelHudSystem.Instance.Get<QelHudW7Driver>()!;
        painter.simulate = true;
        painter.vipLevel = 3;
        painter.batteryPct = 18;
        await tour.Seconds(6);
        // Raised only after six seconds of simulation, so the slow connection shows on a HUD that
        // is already in motion.
        painter.pingMs = 425;
        await tour.Seconds(1.2);
        await tour.Save("hud/demo");
    }
}
