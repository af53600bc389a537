/*
 * Checks what the game keeps from the shop's messages about starter packs, Dovoz wares and boons.
 * Some tests ask the realm and wait for its answer, others feed a made-up reply through BeTold,
 * and the results are read from static state such as QelStarterPacks and QelDovozShop. That state
 * outlives a character, so a change of character has to clear the personal part of it.
 */
using Qel;
using Selvane;

namespace Tests.Store;

public class ShopServiceTests
{
    [Fact]
    public void The_book_outlasts_the_character_and_its_progress_does_not() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 20", "give Starter Pass I");
        QelStarterPacks.Activate(1);
        await visit.Game.Until(() => QelStarterPacks.BookRev >= 0);
        QelStarterPacks.AskPicks(1);
        QelStarterPacks.AskCraftScope();
        await visit.Answered();
        Assert.Equal([2, 2, 2, 0, 0, 0], QelStarterPacks.Of(1).Select(QelStarterPacks.StateOf));
        Assert.Equal((2, "Starter Pack I"), (QelStarterPacks.FreeReady, QelStarterPacks.Find(1)!.name));
        Assert.DoesNotContain(QelStarterPacks.ChoicesOf(1), choice => choice.ok < 0);
        Assert.Equal([QelStarterPacks.CraftPassI, QelStarterPacks.CraftPassII], QelStarterPacks.PassesFor("swift-pickaxe"));

        await visit.ChangeCharacter("Bela");
        // The pack is still found, as the book is the same for everyone, but -1 stands for what
        // has not been heard about the new character.
        Assert.Equal((false, -1, -1), (QelStarterPacks.Find(1)!.active, QelStarterPacks.Level, QelStarterPacks.ChoicesOf(1)[0].ok));
    });

    [Fact]
    public void Odd_replies_are_read_as_far_as_they_make_sense() => Visit.ToTheWorld(async visit =>
    {
        // An enabled value of 2 does not count as on, a number sent as text is read, and a cost
        // that is no number becomes 0 without losing its line. Categories are found whatever their
        // case.
        await visit.BeTold("qelShop.list", new() { ["enabled"] = 2, ["n"] = 2, ["cost0"] = "70", ["cat0"] = "mounts", ["cost1"] = "dear" });
        Assert.Equal((false, 70, 0), (QelDovozShop.Enabled, Assert.Single(QelDovozShop.InCategory("MOUNTS")).cost, QelDovozShop.Shelf[1].cost));

        await visit.BeTold("qelStarter.state", new() { ["enabled"] = 1, ["bookRev"] = -1, ["n"] = 1, ["pack0"] = 9, ["claimed0"] = "3, 7,x,,9" });
        // This reply names pack 9 without a claimed list, and the days read from the first one
        // must stay.
        await visit.BeTold("qelStarter.state", new() { ["enabled"] = 0, ["n"] = 1, ["pack0"] = 9 });
        Assert.Equal([3, 7, 9], QelStarterPacks.Find(9)!.claimed.Order());
    });

    /// <summary>
    /// 51 hours are 2 days and 3 hours. The segments fit a bar of 30 filled in proportion and
    /// rounded up: 20 of 40 days fill 15, and 45 seconds of 30 days still fill one.
    /// </summary>
    [Theory]
    [InlineData(51 * 3600, 30, "2D 3H", 3, true), InlineData(45, 30, "1M", 1, true), InlineData(0, 30, "DUE", 0, true)]
    [InlineData(20 * 86_400, 40, "20D 0H", 15, false)]
    public void A_boon_shows_what_is_left_of_its_days(int left, int days, string words, int segments, bool isEnding) => Game.Play(_ =>
    {
        // The extra second keeps the text from dropping to the next lower value while the test
        // runs; for 0 it goes the other way, so that the boon is surely over.
        var boon = new Boon(new(), new SelvaneEffect { length = days * 86_400, expiration = (float)Clock.Time + left + (left > 0 ? 1 : -1) });
        Assert.Equal((words, segments, isEnding, days), (boon.TimeLeft, boon.FilledSegments, boon.IsEnding, (boon.Expiry - boon.Consumed).Days));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_boon_is_back_after_a_death_and_its_card_leads_to_more() => Visit.ToTheWorld(async visit =>
    {
        (await visit.Receive("Tikoy Power Pack")).Activate();
        await visit.Answered();
        // Death and return must not lose the boon, which the count of 1 RUNNING confirms.
        await visit.Arrange("die");
        visit.InRealm(world => world.Get<Realm.Combat>().Raise(visit.Guest));
        await visit.Answered();
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        QelTikoyWindow.Open();
        var window = await visit.Opened<QelTikoyWindow>();
        Assert.Equal(("1 RUNNING", "Not in the Bazaar right now."), (window.Text("tk_count"), window.Text("tk_why_2")));
        await window.Click("tk_get_0");
        Assert.Equal((false, true), (QelTikoyWindow.IsOpen, QelBazaarWindow.IsOpen));
    });
}
