using Qel;
using Selvane;

namespace Tests.Guild;

public class ActivityTests
{
    static QelGuildNet Net => QelGuildNet.Ensure();

    [Fact]
    public void Odd_replies_are_read_as_far_as_they_make_sense() => Visit.ToTheWorld(async visit =>
    {
        _ = Net;
        visit.Listen(QelGuildNet.ObjectivesTold, QelGuildNet.DungeonTold, QelGuildNet.ShopTold);
        await visit.Hear("guildObjectivesV1", new()
        {
            ["numTiers"] = 2, ["tierStatus"] = "C||L", ["tierName2"] = "III", ["numObj"] = int.MaxValue, ["obj0Id"] = "12", ["obj0Kind"] = "DONATE_ITEM",
            ["obj0Req"] = 5L, ["obj0Cur"] = 9L, ["obj0Open"] = true, ["obj1Id"] = "none",
        });
        Assert.Equal(["", "", "III"], Net.Objectives.tierNames);
        Assert.Equal((12, true, 0, true), (Net.Objectives.objectives[0].id, Net.Objectives.objectives[0].IsDonate, Net.Objectives.objectives[0].Remaining, Net.Objectives.objectives[0].open));
        Assert.Equal(0, Net.Objectives.objectives[1].id);

        await visit.Hear("guildDungeonV1", new() { ["state"] = "RUNNING", ["trashTotal"] = 12, ["trashKilled"] = 3, ["bossState"] = "", ["numIn"] = 1, ["in0Oid"] = 7L });
        await visit.Hear("guildDungeonV1", new() { ["trashTotal"] = 99, ["numIn"] = -1 });
        Assert.Equal(("LOCKED", "MEDIUM", false, 3, "LOCKED"), (Net.Dungeon.state, Net.Dungeon.difficulty, Net.Dungeon.hasProgress, Net.Dungeon.trashKilled, Net.Dungeon.bossState));
        Assert.Empty(Net.Dungeon.inOids);

        await visit.Hear("guildShopV1", new() { ["numItems"] = 1, ["item0ID"] = 5, ["item0Cost"] = long.MaxValue, ["item0Currency"] = 4 });
        Assert.Equal(new QelShopItem(5, long.MaxValue, 4), Net.Shop.items.Single());
        Assert.Equal((1, 2, 1), (visit.Told(QelGuildNet.ObjectivesTold).Length, visit.Told(QelGuildNet.DungeonTold).Length, visit.Told(QelGuildNet.ShopTold).Length));

        await visit.ChangeCharacter("Other");
        Assert.Equal((false, 0), (Net.Shop.valid, Net.Objectives.objectives.Count));
    });
}
