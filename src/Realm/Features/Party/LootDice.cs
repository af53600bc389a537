using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>A roll for an item, against a party that is only imagined.</summary>
[Feature]
public sealed class LootDice(World world) : Feature(world)
{
    const int Seconds = 15;
    const float ChanceToWin = 0.5f;

    readonly ConditionalWeakTable<Player, Item> offers = [];

    [Practice("dice")]
    void OfferItem(Player player, string item)
    {
        var offered = Ledger.Make(item, 1) with { Id = World.NextId() };
        offers.AddOrUpdate(player, offered);
        player.Tell("sv.GROUP_DICE", new() { ["itemId"] = offered.Template, ["time"] = Seconds, ["mob"] = new Oid(player.Id) });
    }

    [Request("inventory.LOOT_ROLL")]
    void Roll(Player player, Properties request)
    {
        if (!offers.Remove(player, out var item) || request.Need<int>("roll") != 1) return;
        if (!World.Dice.Wins(player, ChanceToWin)) player.Inform("Somebody else rolled higher.");
        else if (Ledger.Deal().Give(player, item).CloseOrTell(player))
            player.Tell("inventory_event", new() { ["event"] = "ItemLooted", ["itemID"] = item.Template, ["count"] = 1, ["data"] = "" });
    }
}
