using Selvane;

namespace Qel;

/// <summary>What a corpse holds. It opens when the server lists something, and closes when the player walks away.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelLootWindow() : FindsWindow<QelLootWindow>("loot/Qel_Loot", order: 33510, prefix: "lt")
{
    protected override string Tag => "[Qel Loot]";

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOOT_UPDATE, () =>
        {
            if (IsOpen) Rows.ForgetAsked();
            if (IsOpen || Src.Items.Count + Src.Currencies.Count > 0) Open();
        });
        wiring.Events([EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], PaintSoon);
        wiring.Event(EVENTS.CLOSE_LOOT_WINDOW, Close);
    }

    public void LootAll() => TakeAll();

    protected override void AskForAll() => Src.LootAll();
    protected override void Closed() => Src.Clear();

    protected override void Paint() => ShowDrops([.. Src.Items.Select(OfItem), .. Src.Currencies.Select(OfMoney)], "drop");

    static Drop OfItem(SelvaneInventoryItem item) => new(
        $"i:{item.itemId?.ToString() ?? $"{item.templateId}"}", item.ShownName, Drop.Words(Src.QualityName(item.quality), item.itemType, item.subType),
        item.count, Src.QualityColour(item.quality), () => item.Icon, item, () => Src.LootItem(item));

    static Drop OfMoney((int Id, int Amount) money) => new(
        $"c:{money.Id}", Src.CurrencyName(money.Id) is { Length: > 0 } name ? name : $"Currency {money.Id}", "CURRENCY",
        money.Amount, Src.QualityColour(1), () => Src.CurrencyIcon(money.Id), null, () => Src.LootCurrency(money.Id));
}
