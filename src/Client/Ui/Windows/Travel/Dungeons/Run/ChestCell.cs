/*
 * Builds one item of the victory chest and plays its entrance. The constructor adds the cell to
 * the chest at once, with its name, count and icon, and the end card schedules Reveal for later.
 * The item's quality sets the colour throughout and decides whether Reveal stops after a plain
 * flare or goes on to a star, sparkles and a shimmer.
 */
using Selvane;

namespace Qel;

/// <summary>One find in the chest on the end card. It waits unseen for its turn.</summary>
sealed class ChestCell
{
    const float ShimmersAfterMs = 900;

    readonly Element cell = Layout.Need("travel/end-item").CreateOne();
    readonly Element well;
    readonly int quality;

    public ChestCell(Element chest, int templateId, int count)
    {
        chest.Add(cell);
        var item = Inventory.Instance?.GetItemByTemplateID(templateId);
        well = cell.Need("well");
        // An item that the inventory does not know counts as quality 0, is given no icon and goes
        // by its number, such as "Item 503145".
        quality = item?.quality ?? 0;
        var (name, amount) = (cell.Need<Label>("name"), cell.Need<Label>("count"));
        well.Style.BorderColour = Tint;
        name.Style.Colour = Tint;
        name.Text = NameOf(item, templateId);
        amount.Text = $"×{QelNum.N(count)}";
        amount.Displayed = count > 1;
        if (item is not null) LateIcon.Show(cell.Need("icon"), () => SelvanePrefabManager.Instance?.GetItemIconByID(templateId));
    }

    Colour Tint => QelTooltip.QualityColour(quality);

    public void Reveal()
    {
        var isRare = ItemQuality.IsGreatFind(quality);
        cell.Classes.Add("dge__it--in");
        QelUIAudio.Tick();
        var (strength, size) = isRare ? (0.95f, 2.6f) : (0.6f, 2);
        QelUIFx.Flare(well, QelUIFx.Soft, behind: true, Tint.WithAlpha(strength), size, riseMs: 120, holdMs: 120, fallMs: 700);
        if (!isRare) return;
        QelUIFx.Flare(well, QelUIFx.Star, behind: true, Tint.WithAlpha(0.9f), size: 2.2f, riseMs: 140, holdMs: 160, fallMs: 800, spin: 20);
        QelUIFx.Sparkle(well, 5, new(1, 0.95f, 0.8f, 0.9f), size: 0.32f, spreadMs: 380);
        // The flare above takes 120 + 120 + 700 = 940 ms, so the shimmer takes over just as it
        // fades.
        well.Schedule.Once(() => QelUIFx.Shimmer(well, on: true, periodMs: 3600, sweepMs: 1000), ShimmersAfterMs);
    }

    /// <summary>The item's name, with its tribe where only one can use it.</summary>
    static string NameOf(SelvaneInventoryItem? item, int templateId)
    {
        if (string.IsNullOrEmpty(item?.name)) return $"Item {templateId}";
        // Zip pairs each requirement's type with the name at the same place. Two or more tribes
        // leave the name bare, since no single one could stand for them.
        var tribes = item.itemReqTypes.Zip(item.itemReqNames).Where(static need => need is ("Race", { Length: > 0 })).ToArray();
        return tribes is [var only] ? $"{item.ShownName} ({QelLocalize.T(only.Second)})" : item.ShownName;
    }
}
