/*
 * Leads the player from a kind of task to the place where it can be done. GoFor opens a page for
 * chambers, refining and brewing, and passes gathering kinds to GoGather and all others to GoMine.
 * Those two close the window only once the minimap has started a walk; otherwise they open a page
 * with a sentence that says what to do instead.
 */
using static Qel.QelMineNet;

namespace Qel;

// Where GO leads: out to the nearest vein or plant if there is one, else to the page that says where to look.
public sealed partial class QelResourcesWindow
{
    void GoFor(string kind)
    {
        switch (kind)
        {
            case "hollows" or "travel":
                Show(Pg.Veins);
                break;
            case "lode":
                // Without that chamber in the table, the veins page opens on whatever was selected
                // before.
                if (RuzizeChambers.ContainsKey(RuzizeLode)) room = RuzizeLode;
                Show(Pg.Veins);
                break;
            case "refine":
                Show(Pg.Refinery);
                break;
            case "grind" or "brew":
                ShowStation(kind == "grind" ? Station.Mortar : Station.Cauldron);
                break;
            default:
                if (GatherKinds.Contains(kind)) GoGather(kind);
                else GoMine();
                break;
        }
    }

    void GoMine()
    {
        // The pickaxe is asked for before the map, so a player without one hears that first,
        // wherever they stand. The walk comes last because trying it already starts it.
        if (ActivePick() is null) Advise(Pg.Veins, "Take a pickaxe from the Warden's Trial first.");
        else if (!InMiningMap || !MapHasVeins)
            Advise(Pg.Veins, "No veins on this map. Wild veins grow on the field maps, and in Ruzize's hollows.");
        else if (QelMinimap.WalkToNearest("vein")) Close();
        else Advise(Pg.Veins, "No vein is awake nearby. Choose another hollow on the veins page.");
    }

    void GoGather(string kind)
    {
        var isFruit = kind == "fruit";
        // "bloom" and "maps" go to the herbs page even where plants grow, since they ask for a
        // place and not for the nearest plant.
        if (kind is "bloom" or "maps" || !InMiningMap || !MapHasGather) PointToPlant(kind);
        else if (QelMinimap.WalkToNearest(isFruit ? "tree" : "herb")) Close();
        else if (isFruit) Advise(Pg.Herbs, "No fruit tree is ready nearby. Try another part of the map.");
        else Advise(Pg.Herbs, "No herb is ready nearby. Try another part of the map.");
    }

    void PointToPlant(string kind)
    {
        Show(Pg.Herbs);
        // The page is already open here, so without live alchemy it just keeps its selection and
        // says nothing. On a day without a Bloom, "bloom" falls through to the herb case.
        if (LiveAlchemy is not { Bloom: var bloom } source) return;
        (Predicate<AlchemyPlant> Fits, string Advice) way = kind switch
        {
            "fruit" => (IsFruit, "Shake the fruit trees on the maps each one grows on."),
            "bloom" when bloom.Length > 0 => (IsInBloom, $"Today's Bloom is on {bloom}: Sacred herbs come twice as often there."),
            _ => (IsHerb, "Pick herbs on the maps each one grows on."),
        };
        // Selects the first plant that fits; if none does, the old selection stays.
        plantSel = source.Plants.Find(way.Fits)?.key ?? plantSel;
        Say(way.Advice, warn: false);
    }

    void Advise(Pg where, string advice)
    {
        Show(where);
        Say(advice, warn: false);
    }
}
