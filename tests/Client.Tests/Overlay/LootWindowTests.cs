/*
 * Searches a corpse and checks the loot window against both the inventory and the requests sent to
 * the realm. Coins are taken by a click on their row and the rest with LootAll, each followed by a
 * wait for the server. The window outlives its contents and closes on distance or Escape.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Overlay;

public class LootWindowTests
{
    [Fact]
    public void A_corpse_is_emptied_and_its_window_stays_until_the_player_leaves() => Visit.ToTheWorld(async visit =>
    {
        var window = await visit.SearchCorpse();
        // Single throws unless the corpse holds exactly one kind of coin, which the sum below
        // relies on.
        var (coin, amount) = Inventory.Instance!.lootCurr.Single();
        var before = Inventory.Instance.GetCurrency(coin)!.current;
        await visit.Game.Click(window.Root.FindByClass("lrow--coin")!);
        await visit.Answered();
        Assert.Equal(before + amount, Inventory.Instance.GetCurrency(coin)!.current);

        window.LootAll();
        await visit.Answered();
        await visit.Game.Seconds(0.3);
        Assert.Equal((0, false, true), (window.Need("lt_list").Children.Count, window.Need("lt_all").Enabled, QelLootWindow.IsOpen));
        // The realm moves the player 12 away, and the client has to notice the distance and close
        // the window itself.
        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, 12)));
        await visit.Game.Until(() => !QelLootWindow.IsOpen);
    });

    [Fact]
    public void A_drop_is_asked_for_once_and_Escape_closes_only_what_is_seen() => Visit.ToTheWorld(async visit =>
    {
        var window = await visit.SearchCorpse();
        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        var row = window.Root.FindByClass("lrow--coin")!;
        // Both clicks arrive before the server can answer, so the row itself must remember that it
        // was asked for.
        row.Send(UiEvent.Take<Click>());
        row.Send(UiEvent.Take<Click>());
        await visit.Answered();
        Assert.Single(asked, static request => request.Contains("lootItem"));

        QelOverlay.Confirm(new QelOverlay.ConfirmSpec(), null);
        await visit.Game.Frames(2);
        // The first Escape goes to the question on top. The second finds the window hidden with
        // the HUD and must leave it open, and only the third, with the window in view again,
        // closes it.
        await visit.Game.Press(Key.Escape);
        QelHudSystem.Instance!.SetSuppressor("map", true);
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true, false), (QelOverlay.IsAsking, QelLootWindow.IsOpen, window.Need("lt_win").IsShown));
        QelHudSystem.Instance.SetSuppressor("map", false);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelLootWindow.IsOpen);
    });
}
