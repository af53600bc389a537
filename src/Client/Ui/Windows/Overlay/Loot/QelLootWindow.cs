/*
 * Lists the items and money that the inventory holds as loot, and asks for them by text commands
 * aimed at the loot target. The server's update opens or refreshes the window, Paint turns both
 * lists into drops, and a tap or LootAll sends the command.
 */
using Selvane;

namespace Qel;

/// <summary>The loot of a corpse. It opens when the server lists something, and closes when the player walks away.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelLootWindow() : FindsWindow<QelLootWindow>("loot/Qel_Loot", order: 33510, prefix: "lt")
{
    protected override string Tag => "[Qel Loot]";

    static Inventory? Bags => IsWorldReady ? Inventory.Instance : null;
    static IEnumerable<SelvaneInventoryItem> Items => Bags?.loot.OrderBy(static drop => drop.Key).Select(static drop => drop.Value) ?? [];
    static IReadOnlyDictionary<int, int> Money => Bags?.lootCurr ?? [];

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOOT_UPDATE, () =>
        {
            // A new list is the server's answer, so what it still contains may be asked for again.
            if (IsOpen) Rows.ForgetAsked();
            // An open window goes on even when the list is empty, to show that; a closed one opens
            // only for something.
            if (IsOpen || Items.Any() || Money.Count > 0) Open();
        });
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], PaintSoon);
        wiring.Event(EVENTS.CLOSE_LOOT_WINDOW, Close);
    }

    public void LootAll() => TakeAll();

    protected override void AskForAll() => Command("/lootAll");

    /// <summary>
    /// Goes to the inventory directly, so it is told of the closing even when the world is not
    /// ready.
    /// </summary>
    protected override void Closed() => Inventory.Instance?.LootClosed();

    protected override void Paint() => ShowDrops([.. Items.Select(OfItem), .. Money.Select(OfMoney)], "drop");

    /// <summary>
    /// The prefixes keep item 7 ("i:7") and currency 7 ("c:7") apart in the rows' keys.
    /// </summary>
    static Drop OfItem(SelvaneInventoryItem item) => new(
        $"i:{item.itemId?.ToString() ?? $"{item.templateId}"}", item.ShownName, Drop.Words(QualityName(item.quality), item.itemType, item.subType),
        item.count, QualityColour(item.quality), () => item.Icon, item, () => Command($"/lootItem {item.itemId}"));

    static Drop OfMoney(KeyValuePair<int, int> money) => new(
        $"c:{money.Key}", Bags?.GetCurrency(money.Key)?.name is { Length: > 0 } name ? name : $"Currency {money.Key}", "CURRENCY",
        money.Value, QualityColour(1), () => Bags?.GetCurrency(money.Key)?.Icon, null, () => Command($"/lootItem {money.Key}"));

    static void Command(string line)
    {
        if (Bags?.lootTarget is { } target) NetworkAPI.SendTargetedCommand(target.data, line);
    }
}
