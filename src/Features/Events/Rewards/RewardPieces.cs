using Selvane;
using static Qel.KitElements;

namespace Qel;

/// <summary>How the windows of events show and name what can be earned.</summary>
static class RewardPieces
{
    static QelAlmanacWindow.SelvaneSource Src => QelAlmanacWindow.Src;

    public static string ItemName(int id) => Src.Item(id)?.name ?? "";

    /// <summary>One name for both bodies that a costume is made for.</summary>
    public static string PrizeName(QelEventFeed.Reward reward) => ForBothBodies(Either(ItemName(reward.item), reward.label));

    public static string ForBothBodies(string name) => name.Replace(" (Male)", "").Replace(" (Female)", "");

    /// <summary>The text at the foot of a cell; empty for a single one.</summary>
    public static string CountOn(QelEventFeed.Reward reward) =>
        QelTimedOrbs.IsTimed(reward.item) ? QelTimedOrbs.Minutes((int)Math.Clamp(reward.count, 0, int.MaxValue))
        : reward.count > 1 ? AlmanacTexts.Short(reward.count)
        : "";

    /// <summary>The class of the cell's plate.</summary>
    public static string PlateOf(QelEventFeed.Reward reward) =>
        Src.Item(reward.item) is { } item ? $"k-cell--{Rarity.OfQuality(item.quality)}" : "";

    /// <summary>Its picture, or a pouch or a coin until that comes.</summary>
    public static Element Icon(QelEventFeed.Reward reward, string classes)
    {
        var icon = Group(classes);
        if (reward.item < 1 && QelCurrencyArt.Apply(icon, reward.cur)) return icon;
        var standIn = reward.item > 0 ? "rw__i--pouch" : "rw__i--coin";
        icon.Classes.Add(standIn);
        LateIcon.ShowWhenThere(icon, Find, () => icon.Classes.Remove(standIn));
        return icon;

        Picture? Find() => reward.item > 0 ? Src.ItemIcon(reward.item) : Src.CurrencyIcon(reward.cur);
    }
}
