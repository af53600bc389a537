/*
 * Checks which window the player sees when several are open, and when the world, the player's body
 * and the HUD come into view. The tests stack windows by key, by menu cell or by helper, let them
 * settle for half a second, and then compare IsInSight, which concerns what is seen, with IsOpen
 * and AnyOpen, which also count what lies behind. Pictures hide the windows without closing them,
 * while setting out on a walk closes them, save for a trade.
 */
using Qel;
using Selvane;

namespace Tests.Menu;

/// <summary>Windows lie on one another and stay open. Whoever sees the world has it to himself, and whoever sees a window, that one.</summary>
public class SightTests
{
    static Task Settle(Visit visit) => visit.Game.Seconds(0.5);

    /// <summary>
    /// One enabled renderer is enough to count as shown, so false means that the whole body is
    /// switched off, as it is behind windows that fill the screen.
    /// </summary>
    static bool IsBodyShown(Visit visit) => visit.Player.SceneObject!.GetAllInChildren<SkinRenderer>().Exists(static skin => skin.Enabled);

    [Fact]
    public void A_picture_shows_the_world_alone_and_leaves_all_windows_open() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSanctum();
        await visit.OpenBags();
        Assert.False(IsBodyShown(visit));
        await visit.OpenMenu();
        await visit.ClickInMenu("util_shot");
        Assert.Equal((true, false, false), (IsBodyShown(visit), visit.Sanctum.IsShown, visit.Bags.IsShown));
        Assert.False(GameWindow.AnyFillsScreen);

        // O ends the picture and returns to the menu, which marks with mnu--over that it lies on
        // other windows. Escape then closes only the menu, and the bags are in front again with
        // the body hidden.
        await visit.Game.Press(Key.O);
        await Settle(visit);
        Assert.Equal((false, true, true), (ScreenshotMode.IsOpen, visit.Menu.Need("mnu_root").Classes.Has("mnu--over"), visit.Sanctum.IsShown));
        await visit.Game.Press(Key.Escape);
        await Settle(visit);
        Assert.Equal((false, true), (IsBodyShown(visit), QelInventoryWindow.Instance!.IsInSight));
    });

    [Theory]
    [InlineData("mnu_titles"), InlineData("mnu_crafting"), InlineData("mnu_tikoy"), InlineData("mnu_vip"), InlineData("mnu_cumulative")]
    [InlineData("mnu_arena"), InlineData("mnu_friends"), InlineData("mnu_cargo")]
    public void A_door_of_the_menu_brings_its_window_from_behind_another(string cell) => Visit.ToTheWorld(async visit =>
    {
        // The cargo cell is there only from level 40 on, so the player is raised above that before
        // its case can run.
        await visit.Arrange("level 45");
        await visit.OpenByMenu(cell);
        // Remembers the window that the door opened. U then lays another one over it, and the door
        // must bring the same window forward instead of leaving it behind or closing it.
        var window = GameWindow.FromTheFront.First();
        await visit.Game.Press(Key.U);
        await Settle(visit);
        Assert.False(window.IsInSight);
        await visit.OpenByMenu(cell);
        Assert.True(window.IsInSight);
    });

    [Fact]
    public void The_menu_shows_the_world_after_a_picture_of_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.ClickInMenu("util_shot");
        await visit.Game.Press(Key.O);
        await Settle(visit);
        // No window was open below the menu this time, so it comes back without the mark and the
        // world shows behind it.
        Assert.Equal((true, false), (QelMainMenu.IsOpen, visit.Menu.Need("mnu_root").Classes.Has("mnu--over")));
    });

    [Fact]
    public void The_map_stays_closed_only_while_the_sanctum_is_seen() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSanctum();
        await visit.Game.Press(Key.M);
        await Settle(visit);
        Assert.False(QelWayfinderWindow.IsOpen);
        // U lays another window over the sanctum, which stays open but is no longer seen; now M
        // may open the map.
        await visit.Game.Press(Key.U);
        await Settle(visit);
        await visit.Game.Press(Key.M);
        await Settle(visit);
        Assert.True(QelWayfinderWindow.Instance!.IsInSight);
        // The first Escape takes the map and the second the window below it, which uncovers the
        // sanctum again.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Press(Key.Escape);
        await Settle(visit);
        Assert.True(QelChakraWindow.Instance!.IsInSight);
    });

    [Fact]
    public void A_walk_has_the_world_before_it_and_a_trade_waits_for_its_end() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        await visit.TradingWithAna();
        // Three more windows are laid over the trade. Going to a place closes them, but the trade
        // depends on another player and is left as the only one in the list.
        await visit.Game.Press(Key.G);
        await visit.Game.Press(Key.K);
        await visit.Game.Press(Key.M);
        await Settle(visit);
        await visit.LookUp("Places", "court");
        await visit.Game.Click(visit.Wayfinder.Need("Btn_Go"));
        await visit.Game.Frames(2);
        Assert.Equal([QelTradeWindow.Instance!], GameWindow.FromTheFront);
    });

    [Fact]
    public void A_walk_closes_the_smith_and_the_cargo_that_the_player_carries_along() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        // Unlike the trade, these two are closed when the walk begins, and so is the map that it
        // was started from.
        QelVaultWindow.OpenCargo();
        await visit.OpenByMenu("mnu_tab_repair");
        await visit.Game.Press(Key.M);
        await Settle(visit);
        await visit.LookUp("Places", "court");
        await visit.Game.Click(visit.Wayfinder.Need("Btn_Go"));
        await visit.Game.Frames(2);
        Assert.False(GameWindow.AnyOpen);
    });

    [Fact]
    public void The_wardrobe_fills_the_screen_like_any_large_window() => Visit.ToTheWorld(async visit =>
    {
        // This window is opened first so that it lies behind the wardrobe, and the next U has
        // something to bring forward.
        await visit.Game.Press(Key.U);
        await Settle(visit);
        await visit.OpenWardrobe();
        Assert.Equal((true, true), (QelInventoryWindow.Instance!.FillsScreen, QelHudSystem.Instance!.IsSuppressedBy("wardrobe")));
        // The first U brings the covered window to the front instead of closing it. The second
        // closes it, which leaves the wardrobe in front for Escape to end and frees the HUD.
        await visit.Game.Press(Key.U);
        await Settle(visit);
        Assert.True(QelChronicleWindow.Instance!.IsInSight);
        await visit.Game.Press(Key.U);
        await Settle(visit);
        await visit.Game.Press(Key.Escape);
        await Settle(visit);
        Assert.Equal((false, true), (QelInventoryWindow.InWardrobe, QelHudSystem.Instance!.IsDisplayed));
    });

    [Fact]
    public void Escape_does_not_bring_back_what_was_closed_since() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenBags();
        await visit.ClickInBags("iv_allstats");
        await Settle(visit);
        await visit.Game.Press(Key.I);
        await Settle(visit);
        await visit.Game.Press(Key.I);
        await Settle(visit);
        await visit.Game.Press(Key.Escape);
        await Settle(visit);
        Assert.False(GameWindow.AnyOpen);
    });
}
