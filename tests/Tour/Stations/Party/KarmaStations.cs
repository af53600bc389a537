/*
 * Follows the karma board from empty to filled, and a player killer from the first blow to several
 * deaths. The first station pictures the board, then has the realm take in its karma part and
 * turns the tabs. The second is one long chain in which every step needs the state left by the one
 * before: purple, red, a fall in town, a truce, the spirit, and a death without news. It mixes
 * clicks with direct changes in the realm, so it waits on QelPk.State and QelDeathVeil.IsUp to
 * know when the client has caught up.
 */
using Qel;

/// <summary>What comes of killing players, and of being killed.</summary>
static class KarmaStations
{
    [Station]
    static async Task The_wanted_and_their_hunters(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("karma 0");
        await tour.Until(() => visit.Hud.IsShown);
        await tour.Press(Key.Escape);
        await tour.Seconds(0.6);
        await tour.Click(QelMainMenu.Instance!.Need("mnu_karma"));
        await visit.Answered();
        await tour.Seconds(0.6);
        await tour.Save("karma/empty");

        // Comes after the picture of the empty board, which would otherwise have entries to show.
        visit.InRealm(static world => world.Inhabit<Realm.Karma>());
        await visit.Try("karma 100");
        await visit.Try("drop");
        await Turn("kb_tab_justice", "karma/waiting");
        await Turn("kb_tab_wanted", "karma/wanted");
        await Turn("kb_tab_justice", "karma/justice");

        // Waits for the realm's answer after the click, since the justice tab is turned to twice
        // and must show what holds at that time.
        async Task Turn(string tab, string picture)
        {
            await tour.Click(visit.KarmaBoard.Need(tab));
            await visit.Answered();
            await tour.Seconds(0.8);
            await tour.Save(picture);
        }
    }

    [Station]
    static async Task A_murder_a_fall_in_town_and_a_truce(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 40");
        await visit.GoTo("Qel_MainWorld", "Ring");
        await tour.Seconds(6);
        var victim = await visit.MeetCompanion("Ana");
        QelPk.SetMode(true);
        // The attack has to wait until the client too sees the victim as attackable, which follows
        // the change of mode with a delay.
        await tour.Until(() => victim.CheckBooleanProperty("attackable"));
        await visit.Attack(victim);
        await tour.Until(() => QelPk.State == QelPk.Purple);
        await tour.Seconds(0.6);
        await tour.Save("fights/purple");
        // Hurt takes the one who strikes first and the one struck second. The blow goes straight
        // to the realm, so the kill does not hang on the length of a fight.
        visit.InRealm(world => world.Get<Realm.Combat>().Hurt(visit.Guest, world.Companion("Ana"), 100_000));
        await tour.Until(() => QelPk.State == QelPk.Red);
        await tour.Seconds(1.5);
        await tour.Save("fights/red");

        await visit.GoTo("Qel_MainWorld", "Market");
        visit.InRealm(world =>
        {
            // The experience is granted in the same call and ahead of the deadly blow, so it
            // already counts when the guest falls.
            world.Get<Realm.Combat>().GiveExperience(visit.Guest, 2000);
            world.Get<Realm.Combat>().Hurt(world.Companion("Gopal"), visit.Guest, 100_000);
        });
        await tour.Until(() => QelDeathVeil.IsUp);
        await tour.Seconds(3.5);
        await tour.Click(visit.Veil.Need("ov_bir_1"));
        await tour.Seconds(0.3);
        await tour.Save("fights/town");

        // Seven characters 70 times make 490, with tags that are never closed. Used as the
        // killer's name and in 20 points, it strains the veil's layout and its handling of markup.
        var endless = string.Concat(Enumerable.Repeat("<b>Long", 70));
        await visit.Hear("qelDeath.info", new()
        {
            ["ok"] = "1", ["killer"] = endless, ["hit"] = "1240", ["expLost"] = "1200", ["expPct"] = "2.5",
            ["points"] = string.Join(';', Enumerable.Repeat(endless, 20)),
        });
        await tour.Frames(2);
        await tour.Click(visit.Veil.Need("ov_bir_1"));
        await tour.Seconds(0.3);
        await tour.Save("fights/town-overfull");
        await tour.Click(visit.Veil.Need("ov_bir_go"));
        // The veil must be down before the guest is moved, or the truce would be pictured behind
        // it.
        await tour.Until(() => !QelDeathVeil.IsUp);

        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Instance.Map.Places["Court"] + new Realm.Place(0, 0, -6)));
        await tour.Seconds(1.5);
        await tour.Save("fights/truce");
        await visit.Try("spirit");
        await tour.Seconds(3.5);
        await tour.Save("fights/spirit");
        await tour.Click(visit.Veil.Need("ov_veil_go"));
        await tour.Until(() => !QelDeathVeil.IsUp);

        await visit.Try("give Silfrijan 3");
        await visit.Answered();
        // The realm is silenced first, and the death is then set on the client's player directly.
        // In the other order an answer could arrive and fill the veil before the picture.
        GameServers.OwnRealm!.Switches.Silent = true;
        visit.Player.SetProperty("deadstate", true);
        await tour.Until(() => QelDeathVeil.IsUp);
        await tour.Seconds(0.5);
        await tour.Save("fights/no-word-yet");
    }
}
