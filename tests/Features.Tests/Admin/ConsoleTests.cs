/*
 * Drives the admin console as its user would, by clicks, keys and typed text, and checks the
 * footer, the chat and the state of the realm. Each test enters the world through Visit.ToTheWorld
 * and opens the console before using its pages. WriteInConsole only fills a field, while
 * EnterInConsole also submits it. Where the realm answers later, a test waits for the visible
 * effect before it goes on.
 */
using Qel;
using Selvane;

namespace Tests.Admin;

public class ConsoleTests
{
    /// <summary>
    /// Counts in the realm's own ledger, through World.Do, and not in the client's copy of the
    /// bags.
    /// </summary>
    static long Held(Visit visit, string name) => GameServers.OwnRealm!.World.Do(world => world.Ledger.Count(visit.Guest, name));

    /// <summary>
    /// Names on the chips of recent picks, in the order shown, newest first.
    /// </summary>
    static string[] Recents(Visit visit) => [.. visit.AdminConsole.Need("adm_recent").Children.Select(chip => chip.Need<Label>("n").Text)];

    [Fact]
    public void It_opens_from_level_three_and_Escape_leaves_a_field_before_it_closes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        // Level 2 is one short of what the console needs, so the toggle must leave it closed.
        await visit.Try("admin 2");
        QelHudSystem.ToggleAdminPanel();
        Assert.False(QelAdminWindow.IsOpen);

        await visit.OpenConsole(adminLevel: 3);
        await visit.InConsole("adm_nav_teleport");
        await visit.WriteInConsole("adm_tp_player", "Ana");
        // The field still has the focus, so this Escape only leaves it; the next one closes the
        // window.
        await visit.Game.Press(Key.Escape);
        Assert.True(QelAdminWindow.IsOpen);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        Assert.False(GameWindow.AnyOpen);

        await visit.Game.Seconds(0.5);
        await visit.OpenConsole(adminLevel: 3);
        // The page and the typed name outlast closing and opening again.
        Assert.True(visit.AdminConsole.Need("adm_page_teleport").IsShown);
        Assert.Equal("Ana", visit.AdminConsole.Need<TextField>("adm_tp_player").Value);
    });

    [Fact]
    public void What_is_picked_arrives_and_is_remembered() => Visit.ToTheWorld(async visit =>
    {
        // The stored list holds a word, a blank and a duplicate on purpose. Only 999001 and 1301
        // survive; the first is in no catalogue and shows as gone.
        Preferences.Set("qel.admin.recent", "999001,x,,999001,1301");
        await visit.OpenConsole();
        Assert.Equal(["(gone)", "Small Amrita"], Recents(visit));
        await visit.InConsole("adm_get");
        Assert.Equal("Pick an entry first.", visit.ConsoleText("adm_foot"));

        var potions = Held(visit, "Small Amrita");
        await visit.EnterInConsole("adm_search", "SMALL AMR");
        // Blanks around a number are ignored, and a count below 1 is raised to 1. The two entries
        // thus give 7 + 1 = 8 potions.
        await visit.EnterInConsole("adm_count", " 7 ");
        await visit.EnterInConsole("adm_count", "-3");
        Assert.Equal("sent  /gi 1301 1", visit.ConsoleText("adm_foot"));
        Assert.Equal(potions + 8, Held(visit, "Small Amrita"));
        // The new pick moves to the front without a second entry, and the unreadable parts have
        // left the stored list.
        Assert.Equal("1301,999001", Preferences.GetText("qel.admin.recent"));

        // A detour to a page without a catalogue keeps the pick, while changing from items to
        // currency below clears both pick and search.
        await visit.InConsole("adm_nav_world", "adm_nav_items");
        Assert.Equal("Small Amrita", visit.ConsoleText("adm_sel_n"));
        // After the reordering the second chip is 999001, which can still be picked though no
        // entry belongs to it.
        await visit.Game.Click(visit.AdminConsole.Need("adm_recent").Children[1]);
        Assert.Equal("not in the loaded catalogue", visit.ConsoleText("adm_sel_m"));

        await visit.InConsole("adm_nav_currency");
        Assert.Equal(("nothing picked", ""), (visit.ConsoleText("adm_sel_n"), visit.AdminConsole.Need<TextField>("adm_search").Value));
        var purse = Inventory.Instance!.GetCurrency(1)!.Current;
        await visit.EnterInConsole("adm_search", "verida");
        await visit.EnterInConsole("adm_count", "500");
        Assert.Equal(purse + 500, Inventory.Instance.GetCurrency(1)!.Current);

        await visit.InConsole("adm_nav_skills");
        // Takes a skill the player has not learned, so that level 3 can only come from the
        // console.
        var skill = Selvane.Skills.Instance!.SkillsList.Values.First(skill => Selvane.Skills.Instance.GetPlayerSkillLevel(skill.id) == 0);
        await visit.EnterInConsole("adm_search", skill.skillname);
        await visit.EnterInConsole("adm_count", "3");
        Assert.Equal(3, Selvane.Skills.Instance.GetPlayerSkillLevel(skill.id));
    });

    [Fact]
    public void Mode_experience_and_the_pet_follow_the_realm() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_player", "adm_gm_toggle");
        Assert.Equal(("Active", "TURN OFF"), (visit.ConsoleText("adm_chip_gm"), visit.ConsoleText("adm_gm_toggle_t")));
        await visit.InConsole("adm_gm_toggle");
        Assert.Equal("Inactive", visit.ConsoleText("adm_gm_v"));

        await visit.EnterInConsole("adm_exp", "300");
        Assert.Equal(3, QelSafeClient.Stat(visit.Player, "level"));

        // The pet commands need a worn pet, so the realm puts one on the guest. Here an item
        // counts as a pet when it has "found at level".
        visit.InRealm(world =>
        {
            var pet = world.Book["items"].First(item => item.Has("found at level"));
            world.Ledger.Deal().Give(visit.Guest, world.Ledger.Make(pet.Name), Realm.Spot.Worn("Pet")).Close();
        });
        await visit.InConsole("adm_pet_level=10", "adm_pet_hunger=25", "adm_pet_hp=1", "adm_pet_get");
        // The hunger value comes back as fullness: 25 was set and 25 is reported.
        Assert.Contains(visit.ChatLines, line => line.Contains("level 10, health 1 of 500, fullness 25"));
    });

    [Fact]
    public void It_leads_to_a_place_a_player_and_an_instance_where_it_closes() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_teleport", "adm_tp_pos_go");
        Assert.Equal("Fill X, Y and Z.", visit.ConsoleText("adm_foot"));
        await visit.ChooseInConsole("adm_tp_loc", "Ring");
        await visit.InConsole("adm_tp_loc_go");
        Assert.Equal(36, visit.Player.Position.Z, 1f);

        // The companion is set down in the realm at Z 18. The player lands beside him, not on the
        // same spot, hence the tolerance of 2.
        visit.InRealm(world => world.SetDown(world.Companion("Ben"), new(0, 0, 18)));
        await visit.EnterInConsole("adm_tp_player", "Ben");
        await visit.Game.Until(() => Math.Abs(visit.Player.Position.Z - 18) < 2);

        await visit.WriteInConsole("adm_tp_inst", "Qel_Vedid");
        await visit.Game.Press(Key.Return);
        // The scene's name alone is not enough: the console can be used again only when the world
        // is ready.
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_Vedid" && GameWindow.IsWorldReady);
        Assert.False(QelAdminWindow.IsOpen);
        await visit.OpenConsole();
        // The list of places follows the scene, so the new map's Altar must be among the choices.
        Assert.Contains("Altar", visit.AdminConsole.Need<DropDown>("adm_tp_loc").Choices);

        var maps = GameServers.OwnRealm!.World.Maps;
        // The console's places and the realm's are kept separately and must agree in name and
        // position. A name the realm lacks would already throw at the lookup.
        foreach (var scene in SelvaneSettings.Instance!._adminLocationSettings)
            Assert.All(scene.Loc, place => Assert.Equal(new(place.Loc.X, place.Loc.Y, place.Loc.Z), maps[scene.InstanceName].Places[place.Name]));
    });

    [Fact]
    public void The_ranking_needs_two_presses_and_a_reload_gives_the_bags_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_server");
        // Three quick clicks count as one press, so a nervous hand cannot confirm the reset by
        // accident.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.AdminConsole.Need("adm_sv_pvp")));
        Assert.Equal("CONFIRM RESET", visit.ConsoleText("adm_sv_pvp_t"));
        // The question lapses in this time: the label returns to its first wording and the empty
        // footer shows that nothing was sent.
        await visit.Game.Seconds(3.2);
        Assert.Equal(("RESET PVP RANKING", ""), (visit.ConsoleText("adm_sv_pvp_t"), visit.ConsoleText("adm_foot")));
        await visit.Game.Click(visit.AdminConsole.Need("adm_sv_pvp"));
        await visit.InConsole("adm_sv_pvp");
        Assert.Contains(visit.ChatLines, line => line.Contains("The PvP ranking is empty."));

        await visit.InConsole("adm_sv_reload");
        await visit.Game.Until(() => visit.ConsoleText("adm_sv_reload_v") == "definitions reloaded");
        // A reload empties the client's definitions for a while; both flags must be set again, or
        // the bags would stay unusable.
        Assert.True(Inventory.Instance is { itemdataloaded: true, currencydataloaded: true });
    });

    [Fact]
    public void A_reload_that_failed_is_not_announced_as_done() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_server");
        // Listening starts before the reload, so that an announcement made too early would be
        // caught as well.
        visit.Listen(EVENTS.ANNOUNCEMENT);
        await visit.Try("drop");
        await visit.InConsole("adm_sv_reload");
        // The test itself sends the realm's failure message to the client.
        visit.InRealm(_ => visit.Guest.Tell("sv.reloaded", new() { ["failed"] = true }));
        await visit.Game.Until(() => visit.ConsoleText("adm_sv_reload_v").StartsWith("reload failed"));
        // Waits for outstanding answers first; otherwise the empty list could just mean that an
        // announcement was still on its way.
        await visit.Answered();
        Assert.Empty(visit.Told(EVENTS.ANNOUNCEMENT));

        // A failure must not block the button: the next reload goes through as usual.
        await visit.InConsole("adm_sv_reload");
        await visit.Game.Until(() => visit.ConsoleText("adm_sv_reload_v") == "definitions reloaded");
    });

    [Fact]
    public void A_shutdown_ends_the_stay_after_its_countdown() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_server");
        await visit.ChooseInConsole("adm_sv_profile", "Quick");
        // An empty countdown is sent as 10 seconds, as the footer shows.
        await visit.WriteInConsole("adm_sv_count", "");
        await visit.InConsole("adm_sv_shutdown");
        Assert.Equal("sent  server.Shutdown  (restart=True, time=10)", visit.ConsoleText("adm_foot"));
        Assert.Contains(visit.ChatLines, line => line.EndsWith("The realm restarts in 10 s."));
        await visit.Game.Until(() => Scenes.Active.Name == "CharacterSelection");
        // Stays a while longer to see that the player remains at the selection and that no message
        // is left for the login.
        await visit.Game.Seconds(3);
        Assert.Equal(("CharacterSelection", null), (Scenes.Active.Name, Visit.WordAtTheLogin));
    });
}
