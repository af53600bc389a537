/*
 * Goes through the game's windows and clicks their switches, rows and buttons twice in quick
 * succession. SwitchTwice gets a control and a condition that tells whether it is on, both as
 * functions, so each can be looked up again after a window has rebuilt its rows. ClickBoth covers
 * the opposite case: two different controls clicked one right after the other must both respond.
 * The half-second pauses keep a click that only prepares the next step from being counted together
 * with what follows.
 */
using Qel;
using Selvane;

namespace Tests;

/// <summary>Many click twice out of habit: the second click takes nothing back, and presses nothing that comes up below the first.</summary>
public class SecondClickTests
{
    [Fact]
    public void Auto_mining_goes_on() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Receive("Warden's Pickaxe");
        await visit.GoToRuzize();
        // The button appears only at the mine, so its arrival is awaited before it is clicked.
        await visit.Game.Until(() => visit.Hud.Need("qel_mine_auto").IsShown);
        await visit.SwitchTwice(() => visit.Hud.Need("qel_mine_auto"), static () => QelMineWorld.AutoOn);
    });

    [Fact]
    public void A_merchant_sells_two_and_gets_each_stack_on_the_tray() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "kit market");
        var shop = await visit.AtTheMerchant();
        await visit.DoubleClick(Visitor.PlaceOf(shop.Row("ct_shelf", "Small Amrita")));
        // Buying is the exception where both clicks count: two clicks put two on the tray.
        Assert.Contains("2", Basket());
        await shop.Click("ct_tab_sell");
        await visit.Game.Seconds(0.5);
        // Selling works by whole stacks, so one click moves all 20, and a second must not fetch
        // them back.
        await visit.SwitchTwice(() => shop.Row("ct_shelf", "River Hide"), () => Basket().Contains("River Hide ×20"));
        await visit.ClickBoth(shop.Row("ct_shelf", "River Hide"), shop.Row("ct_shelf", "Moon Iron"));
        // Other labels of the tray are in the set as well, so only the presence of these two is
        // asked for.
        Assert.Superset(new HashSet<string> { "River Hide ×20", "Moon Iron ×12" }, Basket());

        // Lines marked as gone are still among the children and have to be left out, or a stack
        // taken back would seem to be on the tray.
        HashSet<string> Basket() =>
            [.. shop["ct_basket"].Children.Where(line => !line.Classes.Has("bkl--gone")).SelectMany(line => line.FindAll<Label>()).Select(label => label.Text)];
    });

    [Fact]
    public void A_ware_of_the_store_stays_selected() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45");
        var store = await visit.OpenStore();
        await store.Click("POWER");
        // Any selection will do for the condition; what matters is that the second click doesn't
        // clear it.
        await visit.SwitchTwice(() => store["Lotus Lamp"], () => store.Window.Selected() is not null);
    });

    [Fact]
    public void A_stall_keeps_its_order_and_shows_the_card_of_what_is_picked() => Visit.ToTheWorld(async visit =>
    {
        var stall = await visit.AtAnasStall();
        // The name on top of the shelf serves as the sign of the current order, as sorting changes
        // which ware comes first.
        string First() => stall["st_shelf"].Children[0].Need<Label>("name").Text;
        var first = First();
        await visit.SwitchTwice(() => stall["st_sort"], () => First() == first);
        await stall.Click(stall.Row("st_shelf", "Moth Dagger"));
        await visit.Game.Seconds(0.5);
        // Here the state is the card, which a second click on the picked ware must not hide.
        await visit.SwitchTwice(() => stall["st_pk_well"], static () => QelTooltip.Visible);
    });

    [Fact]
    public void Wheel_battery_and_the_partys_rules_stay_as_they_are_set() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 50");
        await visit.GatherParty("Ana");
        await visit.OpenParty();
        string[] rules = ["pw_auto_accept", "pw_faction", "pw_no_pvp", "pw_no_dead"];
        foreach (var rule in rules) await visit.SwitchTwice(() => visit.PartyWindow.Need(rule), () => IsOn(rule));
        // They lie right below each other.
        var before = (IsOn("pw_faction"), IsOn("pw_no_dead"));
        await visit.ClickBoth(visit.PartyWindow.Need("pw_faction"), visit.PartyWindow.Need("pw_no_dead"));
        Assert.Equal((!before.Item1, !before.Item2), (IsOn("pw_faction"), IsOn("pw_no_dead")));
        await visit.ClickInParty("pw_close");

        var dailies = await visit.OpenDailies();
        await dailies.Click("dl_nav_spin");
        await visit.Game.Seconds(0.5);
        // The click goes to the whole row, while the mark is a class on the box inside it.
        await visit.SwitchTwice(() => dailies["dl_skip"], () => dailies["dl_skip_box"].Classes.Has("chk__box--on"));
        // The dailies have to be closed before the menu is opened.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);

        await visit.OpenMenu();
        await visit.ClickInMenu("util_power");
        await visit.SwitchTwice(() => visit.Menu.Need("bat_auto"), static () => QelAfkLock.Instance!.autoSleep);

        bool IsOn(string rule) => visit.PartyWindow.Need(rule).Classes.Has("pw__opt--on");
    }, Visit.OnAWednesday);

    [Fact]
    public void A_patrons_wings_and_glow_stay_as_they_are_set() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "kit patron", "patron 1 12");
        var window = await visit.OpenPatronage();
        await visit.UsePass(window, "pt_use_vvip");
        await window.Agree();
        // The switches below are tried only after the window has confirmed that the month began.
        await window.Says("pt_rct", "Your VVIP month has started.");
        await visit.Game.Seconds(0.6);
        await visit.SwitchTwice(() => window["pt_wings"], static () => QelWingSkin.Wanted);
        await visit.SwitchTwice(() => window["pt_glow"], static () => QelWeaponGlow.HideMine);
        // Both values are compared with their opposites after one click on each, so it doesn't
        // matter how they stand now.
        var before = (QelWingSkin.Wanted, QelWeaponGlow.HideMine);
        await visit.ClickBoth(window["pt_wings"], window["pt_glow"]);
        Assert.Equal((!before.Wanted, !before.HideMine), (QelWingSkin.Wanted, QelWeaponGlow.HideMine));
    });

    [Fact]
    public void Who_is_chosen_in_the_ashram_stays_chosen() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 5000");
        SelvaneGuild.Instance!.CreateGuild("Herons");
        await visit.Answered();
        visit.InRealm(world =>
        {
            var guild = world.Get<Realm.Guilds>().GuildOf(visit.Guest)!;
            // The members are entered directly in the realm, without invitations. Show then passes
            // the changed guild on, since the window needs their rows.
            foreach (var name in (string[])["Ana", "Belan"]) guild.Members[world.Companion(name).Id] = 2;
            world.Get<Realm.Guilds>().Show(guild);
        });
        await visit.OpenAshram();
        await visit.SwitchTwice(() => visit.MemberRow("Ana"), () => visit.MemberRow("Ana").Classes.Has("rw-row--on"));
        await visit.ClickBoth(visit.MemberRow("Ana"), visit.MemberRow("Belan"));
        // The second click falls on another row and must choose that one, not be dropped as a
        // repeat of the first.
        Assert.True(visit.MemberRow("Belan").Classes.Has("rw-row--on"));
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);

        await visit.Press(visit.GuildVerb("OPEN THE REGISTER"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "Quiet evenings");
        await visit.AgreeInAshram();
        // Two applications are expected, and Mavi's plate can be clicked only once they have
        // arrived.
        await visit.Game.Until(static () => SelvaneGuild.Instance!.GuildApplications.Count == 2);
        await visit.ChooseRoom("PETITIONS");
        await visit.SwitchTwice(() => visit.Plate("gl_petitions", "MAVI"), () => visit.Plate("gl_petitions", "MAVI").Classes.Has("gl__plate--on"));

        await visit.ChooseRoom("DUNGEON");
        // One seat is taken from the start, so Ana makes it two.
        await visit.SwitchTwice(() => visit.Plate("gl_comrades", "Ana"), () => visit.AshramText("gl_seatsn") == "2 / 16 SEATED");
        await visit.ClickBoth(visit.Plate("gl_comrades", "Ana"), visit.Plate("gl_comrades", "Belan"));
        // The count of 3 comes out only if Ana and Belan are both seated by their one click.
        Assert.Equal("3 / 16 SEATED", visit.AshramText("gl_seatsn"));
    }, new() { Prepare = static world => Array.ForEach(["Ilo", "Mavi"], name => world.Companion(name)) });

    [Fact]
    public void The_ways_to_the_founding_page_found_nothing() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 2500", "give Dovoz 1500");
        await visit.OpenAshram();
        await Twice("gl_regfound");
        // The first click leads to the founding page, and the second must not press anything there
        // that sends a request.
        Assert.Equal("Nothing sent yet.", visit.GuildReceipt);
        await visit.FillIn(visit.Ashram.Need("gl_name"), "Herons");
        await visit.Press(visit.Ashram.Need("gl_munopen"));
        await Twice("gl_munok");
        // Likewise the second click must not bring up the question that stands before the
        // founding.
        Assert.False(visit.Ashram.Need("gl_ask").IsShown);

        async Task Twice(string name)
        {
            // The place is measured once, before the first click, so the second hits whatever has
            // come up at that point.
            await visit.DoubleClick(Visitor.PlaceOf(visit.Ashram.Need(name)));
            await visit.Painted();
        }
    });
}
