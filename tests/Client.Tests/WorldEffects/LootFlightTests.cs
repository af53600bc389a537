/*
 * Tests which look and sound a piece of loot gets and when it flies to the player. The choice is
 * tested on a small hand-made table, without a world. The flights are tested in a visited world,
 * where Prepared has to run first, since nothing flies before its look is downloaded. The last two
 * tests check which drops are picked up from the ground by a detector and by auto play.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.WorldEffects;

public class LootFlightTests
{
    const string Flying = "FX_loot_";

    /// <summary>
    /// The order of entries matters, as heaps and rules are tried one after another. Several rules
    /// leave out their sound on purpose, to show where it is then taken from.
    /// </summary>
    static readonly QelLootFx.Table table = new()
    {
        coins = [new() { max = 100, fx = "few" }, new() { max = 250, fx = "many" }],
        names = [new() { match = "King", fx = "never" }, new() { match = "wolf", fx = "fang" }],
        types = [new() { type = "weapon", sub = "Sword | Axe", fx = "blade" }, new() { type = "Weapon", fx = "stick", sfx = "clang" }],
        coinSfx = "clink", defaultFx = "bundle", defaultSfx = "thud",
    };

    static async Task Prepared(Visit visit)
    {
        await visit.Settle();
        // A thing flies once its look has been downloaded.
        await visit.Game.Until(() =>
        {
            QelLootFx.Burst(visit.Player.Position, [new(0, 1)]);
            return Shown(Flying).Length > 0;
        });
        // The trial coins have to be gone, or they would be counted by the test that follows.
        await visit.SeesNoMore(Flying);
    }

    /// <summary>
    /// A name rule needs a whole word: wolf is found in Wolf-King but not in Wolfsbane. Case and
    /// the spaces around the bar do not matter for types, but type and kind both have to fit, so
    /// Rope gets the default. The wolf rule has no sound and gets clang, while the blade rule, also
    /// without one, gets the default thud.
    /// </summary>
    [Theory]
    [InlineData("Sword of the Wolf-King", "Weapon", "Sword", "fang", "clang")]
    [InlineData("Wolfsbane", "Weapon", "axe", "blade", "thud")]
    [InlineData("King's Rod", "Weapon", "", "stick", "clang")]
    [InlineData("Rope", "Material", "Sword", "bundle", "thud")]
    public void An_item_is_known_by_a_word_of_its_name_else_by_its_type(string name, string type, string kind, string fx, string sfx) =>
        Assert.Equal((fx, sfx), table.Choose(new ItemPrefabData { name = name, itemType = type, subType = kind }));

    /// <summary>
    /// The max of a heap belongs to it, so 100 is still few. Sums beyond the largest max take the
    /// last heap.
    /// </summary>
    [Theory]
    [InlineData(100, "few")]
    [InlineData(250, "many")]
    [InlineData(9000, "many")]
    public void Coins_take_the_first_heap_that_holds_them(long coins, string fx) =>
        Assert.Equal((fx, "clink"), table.Choose(new QelLootFx.Entry(0, coins)));

    [Fact]
    public void Coins_fly_from_the_corpse_into_the_player_and_other_gains_do_not() => ToTheWorld(async visit =>
    {
        await Prepared(visit);
        var corpse = await visit.Summon("Mire", new(0, 0, 3));
        await visit.Slay(corpse);
        await visit.Try("give Verida 900");
        // Waiting out the bracket keeps the gift apart from the looting that follows.
        await visit.Game.Seconds(QelLootFx.BracketTimeout + 0.1);

        NetworkAPI.SendTargetedCommand(corpse.Oid, "/lootAll");
        var coins = await visit.Sees(Flying + "Drop_FewCoins");
        Assert.Empty(Shown(Flying + "Drop_Hoard"));
        Assert.InRange(Vector3.Distance(coins.Position, corpse.Position), 0, 1);
        await visit.Sees("SFX_loot");
        // The sound marks the arrival, so at that moment the coins have to be at the player,
        // raised by LiftTo.
        Assert.InRange(Vector3.Distance(coins.LocalPosition, visit.Player.Position + Vector3.Up * QelLootFx.LiftTo), 0, 0.1f);
    });

    [Fact]
    public void Six_of_a_burst_fly_and_eighteen_at_once_and_nothing_from_afar() => ToTheWorld(async visit =>
    {
        await Prepared(visit);
        int After(float away)
        {
            // Seven entries are asked for each time, one more than a burst may send up.
            QelLootFx.Burst(visit.Player.Position + Vector3.Forward * away, [.. Enumerable.Repeat(new QelLootFx.Entry(0, 1), 7)]);
            return Shown(Flying).Length;
        }
        // The calls run from left to right with no frame between them, so flights add up: none
        // from 50 units away, then 6, 12 and 18, and the fourth near burst adds nothing.
        Assert.Equal([0, 6, 12, 18, 18], [After(50), After(10), After(10), After(10), After(10)]);
        // The eighteen are still in the air here, and a single drop is turned away too.
        Assert.False(QelLootFx.FlyToPlayer(new("Drop"), 1301));
        await visit.SeesNoMore(Flying);
        await visit.SeesNoMore("trail");
    });

    /// <summary>
    /// The claim holds for a time that ends between 4.5 and 5.2 seconds. Null stands for a drop
    /// that the player never claimed.
    /// </summary>
    [Theory]
    [InlineData(0.0, true)]
    [InlineData(4.5, true)]
    [InlineData(5.2, false)]
    [InlineData(null, false)]
    public void A_drop_flies_when_it_goes_soon_after_the_players_claim(double? claimedBefore, bool flies) => ToTheWorld(async visit =>
    {
        await Prepared(visit);
        await visit.Scatter(new(0, 0, 6), ("Lampwort", 1));
        await visit.Landed(1);
        // The object is kept, as the drop will no longer be listed once it leaves the ground.
        var drop = visit.Drops[0].Object;
        if (claimedBefore is { } seconds)
        {
            QelGroundLoot.OnClaim(visit.Drops[0]);
            await visit.Game.Seconds(seconds);
        }
        // An update with no loot in it tells the client that the drop is gone, whoever took it.
        GroundLootManager.Instance!.HandleLootGroundUpdate(new() { ["num"] = 0 });
        await visit.Game.Frames(2);
        Assert.Equal(flies, drop.Get<QelLootFx.Flight>() is not null);
        await visit.Game.Until(() => drop.Destroyed, seconds: 2);
    });

    [Fact]
    public void A_detector_takes_what_lies_near() => ToTheWorld(async visit =>
    {
        await Prepared(visit);
        await visit.Scatter(new(0, 0, 7), ("Lampwort", 1));
        await visit.Scatter(new(0, 0, 13), ("Moon Iron Ore", 1));
        await visit.Landed(2);
        // Without the detector both drops have to stay, or the later check would prove nothing.
        await visit.Game.Seconds(1.5);
        Assert.Equal(2, visit.Drops.Length);

        await visit.Try("effect Auto Loot Detector");
        await visit.Sees("trail");
        await visit.Game.Seconds(1.5);
        // The drop at 7 units is taken, and the one at 13 is out of reach.
        Assert.Equal("Moon Iron Ore", Assert.Single(visit.Drops).Definition!.name);
    });

    [Fact]
    public void Auto_play_takes_what_a_quest_asks_for_and_leaves_the_rest() => ToTheWorld(async visit =>
    {
        await Prepared(visit);
        await visit.Try("level 5");
        // One quest is accepted through the book and the other given by command.
        Assert.True(QelQuestBook.Accept(Quest("A Flame for the Mountain")));
        await visit.Try("quest The Steward's Count");
        await visit.Scatter(new(0, 0, 4), ("Lampwort", 1), ("River Hide", 1), ("Moon Iron Ore", 1));
        await visit.Landed(3);
        await visit.Game.Seconds(1.5);
        Assert.Equal(3, visit.Drops.Length);

        var play = visit.Controller.Get<AutoPlayHandler>()!;
        // The mode is set before the start. The quest things then have to go within 2.5 seconds,
        // and the ore, which no quest here asks for, has to stay.
        play.mode = AutoPlayMode.SupportOnly;
        play.StartAutoPlay();
        await visit.Game.Seconds(2.5);
        Assert.Equal("Moon Iron Ore", Assert.Single(visit.Drops).Definition!.name);
    });
}
