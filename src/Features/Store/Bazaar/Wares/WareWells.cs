using Selvane;
using static Qel.KitElements;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>Icons in their wells. One that has not arrived yet is put in when it comes, and the page stays as it is.</summary>
static class WareWells
{
    /// <summary>The state of a reward that is only shown, beside those of <see cref="QelStarterPacks.StateOf"/>.</summary>
    public const int PlainReward = 3;

    const string NoIcon = "bz__ico--none";

    static QelBazaarWindow.ISource Src => QelBazaarWindow.Src;

    /// <summary>Null while the icon has not arrived; it is then asked for again the next time.</summary>
    public static Picture? IconOf(StoreWare ware) => ware.icon ??= IconOf(ware.item ??= Src.Item(ware.src.sku));

    public static Picture? IconOf(SelvaneInventoryItem? item) => item is null ? null : LateIcon.Usable(Src.ItemIcon(item));

    public static Picture? CoinOf(int currency) => LateIcon.Usable(Src.CurrencyIcon(currency));

    public static string NameOf(int item) => Src.Item(item)?.name ?? $"#{item}";

    public static Element Well(StoreWare ware, string classes) => Well(ware.item, ware.Qty, classes);

    public static Element Well(SelvaneInventoryItem? item, int qty, string classes) =>
        Plate(item, $"bz__well {classes}", () => IconOf(item), qty > 1 ? $"x{QelNum.N(qty)}" : null);

    public static Element Plate(SelvaneInventoryItem? item, string classes, Func<Picture?> findIcon, string? count) =>
        Group($"k-well {classes} {RarityClass(item)}", SetBg(Group("bz__ico"), findIcon), WordsIfAny(count, "bz__count k-count"));

    static string RarityClass(SelvaneInventoryItem? item) => item is null ? "" : $"k-cell--{Rarity.OfQuality(item.quality)}";

    public static Element RewardWell(QelStarterPacks.Reward reward, int state, string classes)
    {
        var isMoney = reward.currency > 0;
        var item = isMoney ? null : Src.Item(reward.item);
        var amount = isMoney ? reward.amount : reward.qty;
        var count = amount >= 1000 ? $"{amount / 1000}K" : amount > 1 ? $"{amount}" : null;
        var well = Plate(item, classes, () => isMoney ? CoinOf(reward.currency) : IconOf(item), count)
            .With("bzs__w--lock", state == QelStarterPacks.NotYet)
            .With("bzs__w--ready", state == QelStarterPacks.Ready);
        if (state == QelStarterPacks.NotYet) well.Add(Group("bzs__lock"));
        if (state == QelStarterPacks.Claimed) well.Add(Group("bzs__done"));
        return WithItemCard(well, item);
    }

    public static Element WithItemCard(Element anchor, SelvaneInventoryItem? item) =>
        item is null ? anchor : anchor.OnClick(() => QelTooltip.ShowItem(item, anchor, templateOnly: true));

    public static Element SetBg(Element icon, Func<Picture?> find)
    {
        var picture = find();
        icon.UserData = find;
        icon.Style.BackgroundImage = picture;
        icon.Classes.Set(NoIcon, picture is null);
        return icon;
    }

    /// <summary>Puts in what has arrived since.</summary>
    public static void RefreshIcons(Element root)
    {
        foreach (var icon in root.FindAllByClass(NoIcon)) SetBg(icon, (Func<Picture?>)icon.UserData!);
    }
}
