namespace Qel;

// What stands above every page: where the player is, what they can pay with, and how much there is to choose from.
public sealed partial class QelAtlasWindow
{
    public const int PassItemId = 505103, QzpItemId = 505102;

    void PaintHero()
    {
        var hero = Need("at_hero");
        Set(hero, "at_here", CurrentMapName());
        var showsPurse = tab is TabDungeons or TabPvp;
        hero.Need("at_purse").Displayed = showsPurse;
        Set(hero, "at_purse_v", Purse() is { } purse ? QelNum.N(purse) : "-");
        PaintWallet(hero.Need("at_pass"), PassItemId);
        PaintWallet(hero.Need("at_book"), QzpItemId);

        void PaintWallet(Element cell, int item)
        {
            cell.Displayed = !showsPurse;
            LateIcon.Show(cell.Need("item"), () => ItemSprite(item), WayfarerIcon(item) ?? Picture.None);
            Set(cell, "count", ItemCount(item) is { } count ? $"×{QelNum.N(count)}" : "-");
        }
    }

    Picture? WayfarerIcon(int item) =>
        allPlaces.SelectMany(static place => place.entry.Fares).FirstOrDefault(option => option.itemId == item && option.icon is not null)?.icon;

    void PaintMeta() => Set(Root, "at_meta", tab switch
    {
        TabDungeons => $"{QelDungeonCatalog.All.Length} DUNGEONS  ·  {QelDungeonCatalog.All.Count(CountsAsOpen)} OPEN TO YOU",
        TabPvp => $"{PvpCategories.Length} BATTLEGROUNDS  ·  {pvpPicks.OfType<Place>().Count(static pick => PvpOpen(pick, out _))} OPEN TO YOU",
        TabFavs => $"{CountShown(favs)} SAVED  ·  {CountShown(recent)} RECENT",
        _ when Battlefield => "ON THE BATTLEFIELD  ·  ONLY THE ROAD HOME",
        _ => $"{regionNames.Length} REGIONS  ·  {regionNames.Sum(CountRegionMatches)} DESTINATIONS",
    });
}
