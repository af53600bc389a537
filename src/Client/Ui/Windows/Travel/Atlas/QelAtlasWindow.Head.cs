/*
 * Paints the head of the window, which Paint refreshes before the page itself. The dungeon and
 * battleground tabs show the purse; the other two show the counts of the pass and the book
 * instead.
 */
using static Qel.AtlasKit;

namespace Qel;

// What stands above every page: where the player is, and what they can pay with.
public sealed partial class QelAtlasWindow
{
    void PaintHero()
    {
        var hero = Need("at_hero");
        Set("at_here", CurrentMapName());
        var showsPurse = tab is TabDungeons or TabPvp;
        hero.Need("at_purse").Displayed = showsPurse;
        Set("at_purse_v", Fares.Purse() is { } purse ? QelNum.N(purse) : "-");
        PaintWallet(hero.Need("at_pass"), PassItemId);
        PaintWallet(hero.Need("at_book"), QzpItemId);

        void PaintWallet(Element cell, int item)
        {
            cell.Displayed = !showsPurse;
            LateIcon.Show(cell.Need("item"), () => ItemSprite(item), WayfarerIcon(item) ?? Picture.None);
            // A dash stands for a count that is not known, which differs from a known "×0".
            cell.Need<Label>("count").Text = Fares.CountWithTwins(item, AllFares) is { } count ? $"×{QelNum.N(count)}" : "-";
        }
    }

    IEnumerable<PortalTravelOption> AllFares => places.All.SelectMany(static place => place.entry.Fares);

    /// <summary>
    /// Borrows the picture from the first fare that asks for this item and has one.
    /// </summary>
    Picture? WayfarerIcon(int item) =>
        AllFares.FirstOrDefault(option => option.itemId == item && option.icon is not null)?.icon;
}
