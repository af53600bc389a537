/*
 * Works the forge window through its pages for upgrades, sockets, resets and transfers, picturing
 * choices, questions and outcomes. Two stations walk to an altar and open the window with a key,
 * while the others reach it through AtTheForge with commands that hand out the items needed. A
 * Smith then picks from lists, asks, commits and goes on, in that order. Outcomes are settled
 * beforehand and not left to chance, because later steps build on what earlier ones did to the
 * item.
 */
using Qel;

/// <summary>The altar in the town, and the four pages of its window.</summary>
static class ForgeStations
{
    const string Sabre = "Lampwarden's Sabre";

    [Station]
    static async Task The_altar_opens_the_forge(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Worn before the visit so that the EQUIPPED filter of the picker has an item to show.
        await visit.Wield("Reedcutter", enchanted: 3);
        await visit.GoTo("Qel_MainWorld", "Altar");
        await tour.Seconds(4);
        await tour.Save("forge/altar-and-urn");
        await tour.Press(Key.F);
        var forge = new Smith(visit, await visit.Opened<QelForgeWindow>());
        await tour.Save("forge/empty");

        await forge.Open(forge["fg_stage"]);
        await forge.Turn("EQUIPPED", "fg_pick_chips");
        await tour.Save("forge/picker-equipped");
        await tour.Press(Key.Escape);

        QelAltarVeil.On = true;
        // Stands 3 days, 4 hours, 5 minutes and 6 seconds before the opening. A different number
        // in each place makes swapped units easy to spot. It is set before the window is opened
        // again, so the veil is there from the start.
        Clock.SetCalendar(QelAltarVeil.OpensUtc - new TimeSpan(3, 4, 5, 6));
        await visit.Arrange("admin 3");
        await tour.Press(Key.Escape);
        await tour.Seconds(0.7);
        await tour.Press(Key.F);
        await visit.Opened<QelForgeWindow>();
        // The veil covers the window on purpose, so the overlap is declared before the picture is
        // taken.
        tour.Meant(Flaw.Overlap, "fg_win");
        await tour.Save("forge/veil");
        await forge.Click("fg_veil_lift");
        await tour.Save("forge/veil-lifted");
    }

    [Station]
    static async Task The_huge_forge_has_an_altar_too(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit forge");
        await visit.GoTo("Qel_Forge", "Anvil");
        await visit.StandAt(visit.Player.Position + new Vector3(7, 0, -2));
        await tour.Seconds(2);
        await tour.Save("forge/altar-in-the-hall");
        await tour.Press(Key.F);
        var forge = new Smith(visit, await visit.Opened<QelForgeWindow>());
        await forge.Pick("fg_go", Sabre);
        await forge.Open(forge["fg_stage_i"]);
        await tour.Save("forge/item-card");
    }

    [Station]
    static async Task Upgrades_at_the_forge_are_won_and_lost(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var forge = await visit.AtTheForge("give Nightwarden 1 +6", "give Verida 600000", "give Grandfather's Sword 1 +4");
        await forge.Open(forge["fg_stage"]);
        await tour.Save("forge/picker");
        // Only a name is given because the picker is already open. The picks with two arguments
        // name first the element that opens it.
        await forge.Pick("Nightwarden");
        await forge.Pick("fg_stone", "Hearth Stone");
        await forge.Pick("fg_aid", "Warding Jade");
        await forge.Pick("fg_aid2", "Lucky Lotus");
        await tour.Save("forge/safe");
        await forge.Ask();
        await tour.Save("forge/ask");
        // The station follows one item along a fixed course: this loss leaves Nightwarden as it
        // is, the win after it raises the level, and the last loss destroys it. Another result
        // here would make the later picture names untrue.
        await forge.Commit(wins: false);
        await tour.Save("forge/stays");
        await forge.GoOn();

        await forge.Pick("fg_aid", "No aid");
        await forge.Pick("fg_aid2", "Smith's Voucher");
        await tour.Save("forge/can-fall");
        await forge.Ask();
        // Luck is set by hand and the button clicked directly, because the rite must be pictured
        // between the click and the verdict. The order counts: the click starts the attempt.
        await visit.Try("luck win");
        await forge.Click("fg_ask_go");
        await tour.Seconds(1);
        await tour.Save("forge/rite");
        await forge.Verdict();
        await tour.Save("forge/success");
        await forge.GoOn();

        await tour.Seconds(2);
        await tour.Save("forge/can-break");
        await forge.Ask();
        await tour.Save("forge/risk-it");
        await forge.Commit(wins: false);
        await tour.Save("forge/destroyed");
        await forge.GoOn();

        // The stage is empty now that Nightwarden is destroyed, so another item has to be picked.
        await forge.Pick("fg_stage", "Grandfather's Sword");
        await tour.Save("forge/closed");
        await visit.Try("drop");
        await forge.Pick("fg_stage", Sabre);
        await forge.Says("fg_go_t", "ASK AGAIN");
        await tour.Save("forge/ask-again");
    }

    [Station]
    static async Task Gems_are_set_and_reclaimed_at_the_forge(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var forge = await visit.AtTheForge();
        await forge.Turn("SOCKET");
        await forge.Pick("fg_stage", "Dawnbreaker");
        foreach (var gem in (string[])["(II) Ruby", "(I) Sapphire"])
        {
            await forge.PickGem(gem);
            // Taken in the second round only, when the Ruby is already set and the Sapphire is
            // chosen but not yet asked for.
            if (gem == "(I) Sapphire") await tour.Save("forge/socket");
            await forge.Ask();
            await forge.Commit();
            await forge.GoOn();
        }
        await forge.Turn("RESET");
        await forge.Answered();
        await tour.Seconds(0.4);
        await forge.Ask(forge.Socket(0, "reclaim"));
        await tour.Save("forge/reclaim");
        await forge.Commit();
        await forge.GoOn();
        await tour.Save("forge/reset-waiting");

        // Moves the realm's calendar on by 90 seconds instead of sitting out the wait after a
        // reset. Picking Dawnbreaker again then shows its sockets as ready. A wait longer than 90
        // seconds would need a larger step.
        visit.InRealm(world => world.Clock.Calendar += TimeSpan.FromSeconds(90));
        await forge.Pick("fg_stage", "Dawnbreaker");
        await tour.Save("forge/reset-ready");
        // Asked but not committed, so the station ends on the question with the gem still in
        // place.
        await forge.Ask(forge.Socket(1, "destroy"));
        await tour.Save("forge/destroy");
    }

    [Station]
    static async Task Two_donors_give_at_the_forge(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var forge = await visit.AtTheForge("give Pilgrim's Blade 2 +15");
        await forge.Turn("TRANSFER");
        await forge.Pick("fg_stage", "Dawnbreaker");
        // Two blades were given, and each pick of this name uses one. After the first the page
        // still wants another, which is what the next picture shows.
        await forge.Pick("fg_go", "Pilgrim's Blade");
        await tour.Save("forge/one-more");
        await forge.Pick("fg_go", "Pilgrim's Blade");
        await forge.Turn("DOVOZ", "fg_tr_cur");
        // Switching the choice sends a question to the realm, so the picture waits for its reply.
        await forge.Answered();
        await tour.Save("forge/transfer");
        await forge.Ask();
        await tour.Save("forge/transfer-ask");
        await forge.Commit();
        await tour.Save("forge/transferred");
    }
}
