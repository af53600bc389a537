/*
 * Turns dungeon rewards into cards: SampleCard for a reward of the catalogue, LootCard for a row
 * of a server table. Both get the well, sprite and count from RewardCard and then add their own
 * handlers. An item's definition may be missing when a card is made, so both can look for it again
 * when the tooltip is wanted, and show plain text if there is still none.
 */
using Selvane;
using static System.FormattableString;
using static Qel.AtlasKit;
using RewardRow = Qel.QelDungeonClient.RewardRow;
using RewardTable = Qel.QelDungeonClient.RewardTable;

namespace Qel;

/// <summary>One item that a chest may hold, and what its tooltip says.</summary>
static class RewardCards
{
    static SelvaneInventoryItem? ItemOf(int template) => Fares.Bags?.GetItemByTemplateID(template);

    /// <summary>How the chance of one row comes about: "50% × 2.5%  =  1.3%".</summary>
    public static string ChanceText(RewardTable table, RewardRow row)
    {
        // The chance of a single roll, as the number of rolls does not enter it. From 1% up it is
        // rounded as Share does; below that it keeps two decimals, so 10% × 2.5% reads 0.25% and
        // not 0.3%.
        var effective = row.pct * table.chance / 100;
        var rolls = table.rolls >= 2 ? $"  ({table.rolls} rolls)" : "";
        return $"{table.chance}% × {Share(row.pct)}{rolls}  =  {(effective >= 1 ? Share(effective) : Invariant($"{effective:0.##}%"))}";
    }

    /// <summary>
    /// 12.4 gives 12%, 2.54 gives 2.5% and 4 gives 4%.
    /// </summary>
    static string Share(float percent) => percent >= 10 ? Invariant($"{percent:0}%") : Invariant($"{percent:0.#}%");

    static Element RewardCard(int itemId, string name, int quality, string count)
    {
        var card = Make("atlas/reward");
        card.Need("well").Style.BorderColour = QelTooltip.QualityColour(quality);
        ShowItem(card, name, () => ItemSprite(itemId));
        card.Set("count", count);
        return card;
    }

    public static Element SampleCard(QelDungeonCatalog.Reward reward)
    {
        var count = reward.count > 1 ? $"×{reward.count}" : "";
        var card = RewardCard(reward.itemId, reward.name, reward.quality, count);
        card.Set("name", reward.name);
        card.Need("name").Style.Colour = QelTooltip.QualityColour(reward.quality);
        card.On<Click>(_ =>
        {
            QelUIAudio.Tick();
            if (ItemOf(reward.itemId) is { } item) QelTooltip.ShowItem(item, card.Need("well"));
            else QelTooltip.ShowMini($"{reward.name}  {count}".TrimEnd(), card.Need("well"));
        });
        card.On<PointerLeave>(_ => QelTooltip.HideMini());
        return card;
    }

    public static Element LootCard(RewardTable table, RewardRow row)
    {
        var item = ItemOf(row.itemId);
        // Settled here for the card's life: a card made before the definition came keeps the name
        // with the number.
        var name = item?.ShownName is { Length: > 0 } known ? known : $"Item {row.itemId}";
        // A range from 2 to 5 reads 2–5 and a fixed 3 reads ×3; a single one, or 0, shows nothing.
        var count = row.countMin < row.countMax ? $"{row.countMin}–{row.countMax}" : row.countMin < 2 ? "" : $"×{row.countMin}";
        var card = RewardCard(row.itemId, name, item?.quality ?? 0, count);
        card.Classes.Add("rwc--sm");
        card.Set("share", Share(row.pct));
        card.On<Click>(_ =>
        {
            QelUIAudio.Tick();
            Explain();
        });
        card.On<PointerEnter>(_ =>
        {
            if (QelDesktopMode.On) Explain();
        });
        card.On<PointerLeave>(_ =>
        {
            // Outside desktop mode a click opens the tooltip, and this handler leaves it open.
            // Otherwise both kinds are hidden, as Explain may have shown either.
            if (!QelDesktopMode.On) return;
            QelTooltip.Hide();
            QelTooltip.HideMini();
        });
        return card;

        void Explain()
        {
            var well = card.Need("well");
            var chance = ChanceText(table, row);
            var amount = row.countMin < row.countMax ? $"{row.countMin} – {row.countMax}" : $"{Math.Max(1, row.countMin)}";
            // Its definition may have come since the card was made.
            item ??= ItemOf(row.itemId);
            if (item is null) QelTooltip.ShowMini($"{name}   ·   Chance {chance}   ·   Amount {amount}", well);
            else QelTooltip.ShowItemWithRows(item, well, "Dungeon reward", [new("Chance", chance), new("Amount", amount)]);
        }
    }
}
