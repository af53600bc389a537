/*
 * Builds the framed icons for wares and rewards and fills in pictures that arrive late. SetBg
 * stores the lookup on the icon element and marks it with NoIcon while there is no picture.
 * RefreshIconsSoon gathers icon events into one RefreshIcons call, which repeats the stored lookup
 * for the marked icons.
 */
using Selvane;
using static Qel.KitElements;

namespace Qel;

// Icons in their wells. One that has not arrived yet is put in when it comes, and the page stays as it is.
public sealed partial class QelBazaarWindow
{
    /// <summary>The state of a reward that is only shown, beside those of <see cref="QelStarterPacks.StateOf"/>.</summary>
    const int PlainReward = 3;
    /// <summary>
    /// Both a style and the mark by which RefreshIcons finds the icons that still wait.
    /// </summary>
    const string NoIcon = "bz__ico--none";
    /// <summary>Icons arrive in bursts, which are taken in at once.</summary>
    const float IconBurstMs = 120;

    ScheduledJob? iconRefresh;

    static Element Well(Ware ware, string classes) => Well(ware.item, ware.Qty, classes);

    /// <summary>
    /// The count is left out for a single piece.
    /// </summary>
    static Element Well(SelvaneInventoryItem? item, int qty, string classes) =>
        Plate(item, $"bz__well {classes}", () => IconOf(item), qty > 1 ? $"x{N(qty)}" : null);

    static Element Plate(SelvaneInventoryItem? item, string classes, Func<Picture?> findIcon, string? count) =>
        Group($"k-well {classes} {RarityClass(item)}", SetBg(Group("bz__ico"), findIcon), WordsIfAny(count, "bz__count k-count"));

    static string RarityClass(SelvaneInventoryItem? item) => item is null ? "" : $"k-cell--{Rarity.OfQuality(item.quality)}";

    internal static Element RewardWell(QelStarterPacks.Reward reward, int state, string classes)
    {
        var isMoney = reward.currency > 0;
        // Money has no item, so its well gets neither a rarity class nor an item card on click.
        var item = isMoney ? null : Src.Item(reward.item);
        var amount = isMoney ? reward.amount : reward.qty;
        // Thousands are cut down: 2500 shows as "2K" and 999 in full, while 1 gets no count.
        var count = amount >= 1000 ? $"{amount / 1000}K" : amount > 1 ? $"{amount}" : null;
        var well = Plate(item, classes, () => isMoney ? LateIcon.Usable(Src.CurrencyIcon(reward.currency)) : IconOf(item), count)
            .With("bzs__w--lock", state == QelStarterPacks.NotYet)
            .With("bzs__w--ready", state == QelStarterPacks.Ready);
        if (state == QelStarterPacks.NotYet) well.Add(Group("bzs__lock"));
        if (state == QelStarterPacks.Claimed) well.Add(Group("bzs__done"));
        return WithItemCard(well, item);
    }

    static Element WithItemCard(Element anchor, SelvaneInventoryItem? item) =>
        item is null ? anchor : anchor.OnClick(() => QelTooltip.ShowItem(item, anchor, templateOnly: true));

    static Element SetBg(Element icon, Func<Picture?> find)
    {
        var picture = find();
        // Kept on the element so that a refresh can repeat the lookup without knowing which ware
        // or reward it serves.
        icon.UserData = find;
        icon.Style.BackgroundImage = picture;
        // Set on each call, so the mark goes away once a picture has been found.
        icon.Classes.Set(NoIcon, picture is null);
        return icon;
    }

    void RefreshIconsSoon()
    {
        if (iconRefresh is not { IsRunning: true }) iconRefresh = Root.Schedule.Once(RefreshIcons, IconBurstMs);
    }

    void RefreshIcons()
    {
        // The cast relies on SetBg having marked the icon, since it stores the lookup there as
        // well.
        foreach (var icon in Root.FindAllByClass(NoIcon)) SetBg(icon, (Func<Picture?>)icon.UserData!);
    }
}
