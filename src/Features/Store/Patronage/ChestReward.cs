using Selvane;
using static Qel.KitElements;

namespace Qel;

/// <summary>One line of a patron's chest, as it is shown.</summary>
sealed class ChestReward(QelPatronState.ChestLine line)
{
    readonly SelvaneInventoryItem? item = line.IsItem ? Inventory.Instance?.GetItemByTemplateID(line.itemId) : null;

    /// <summary>0 for money, and for an item that is not known.</summary>
    public int Quality => item?.quality ?? 0;

    public string Name =>
        line.IsCurrency && Inventory.Instance is { } inventory ? inventory.GetCurrencyName(line.currencyId)
        : line.note.Length > 0 ? line.note
        : item?.ShownName ?? "";

    long Count => line.IsItem ? line.qty : line.IsCurrency ? line.amount : 0;

    /// <summary>The place of the first of the finest rewards; -1 when none stands out, because they are plain or too many share the rank.</summary>
    public static int BestOf(IReadOnlyList<int> qualities)
    {
        const int MostSharing = 2;
        var best = qualities.DefaultIfEmpty().Max();
        return ItemQuality.IsAbovePlain(best) && qualities.Count(quality => quality == best) <= MostSharing
            ? qualities.ToList().IndexOf(best) : -1;
    }

    /// <param name="prefix">What the classes of well, icon and count begin with.</param>
    public Element Well(string prefix, bool isVvip)
    {
        var icon = Group($"k-ico {prefix}ico");
        if (item is not null) LateIcon.Show(icon, () => item.Icon);
        else if (line.IsCurrency) LateIcon.Show(icon, () => SelvanePrefabManager.Instance?.GetCurrencyIconByID(line.currencyId));

        var count = Count > 1 ? Words($"x{QelNum.N(Count)}", $"k-count {prefix}count") : null;
        var well = Group($"k-well {prefix}well", icon, count).With($"{prefix}well--vvip", isVvip);
        return item is null ? well : well.Tapped(() => QelTooltip.ShowItem(item, well, templateOnly: true));
    }

    public void ColourByRarity(Element well)
    {
        const float Ground = 0.22f;
        if (!ItemQuality.IsAbovePlain(Quality) || SelvaneSettings.Instance?.ItemQualityColor(Quality) is not { } colour) return;
        well.Classes.Add("pt__cwell--rare");
        well.Style.BorderColour = colour;
        well.Style.BackgroundColour = new Colour(colour.R * Ground, colour.G * Ground, colour.B * Ground, 0.92f);
    }
}
