using Pack = Qel.QelStarterPacks.Pack;
using Reward = Qel.QelStarterPacks.Reward;

namespace Qel;

/// <summary>The starter packs and the season's skin pass, as the store offers them.</summary>
static class StarterOffers
{
    public static bool StarterShown => QelStarterPacks.Heard && QelStarterPacks.Enabled && QelStarterPacks.Packs.Count > 0;

    /// <summary>Gifts and rewards to claim, weapons to choose, and passes to use.</summary>
    public static int StarterWaiting =>
        QelStarterPacks.FreeReady + StarterPacks.Sum(static pack =>
            pack.active ? pack.ready + (pack.pick == 0 ? 1 : 0) : pack.held > 0 ? 1 : 0);

    /// <summary>The starter packs, without the skin pass.</summary>
    public static IEnumerable<Pack> StarterPacks => QelStarterPacks.Packs.Where(static pack => !IsSkinPack(pack));

    public static int StarterLevel => QelStarterPacks.Level >= 0 ? QelStarterPacks.Level : QelBazaarWindow.Src.Level;

    public static Pack? SkinPack => StarterShown ? QelStarterPacks.Packs.FirstOrDefault(IsSkinPack) : null;

    public static bool IsSkinPack(Pack pack) => pack.enchant < 1;

    /// <summary>The highest pack that suits a level and is not open yet.</summary>
    public static Pack? Recommended(int level) =>
        StarterPacks.Where(pack => !pack.active && pack.minLevel <= level).MaxBy(static pack => pack.minLevel);

    public static IEnumerable<Reward> AtOnce(Pack pack) => QelStarterPacks.Of(pack.id).Where(static reward => reward.level < 1);

    /// <summary>"Starlight" for the "Starlight Skin Pass".</summary>
    public static string SeasonWord(Pack pack) =>
        pack.name.IndexOf(" Skin Pass", StringComparison.OrdinalIgnoreCase) is > 0 and var end ? pack.name[..end] : "season";

    public static string SkinName(int item) => WareWells.NameOf(item).Replace("[SKIN] ", "");

    public static string Roman(int number) => number is >= 1 and <= 3 ? new('I', number) : $"{number}";
}
