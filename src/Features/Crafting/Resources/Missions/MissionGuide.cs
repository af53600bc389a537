/*
 * Chooses the way by the kind of a mission. Kinds with a page of their own open it at once; the
 * others go through GoMine or GoGather, which first try to walk the player to the nearest target.
 * A walk that starts clears the view, and every other outcome opens a page with a line of advice.
 */
using static Qel.Garden;
using static Qel.QelMineNet;
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>Where GO leads: out to the nearest vein or plant if there is one, else to the page that says where to look.</summary>
sealed class MissionGuide(IResources resources)
{
    /// <summary>
    /// Expects the kind in lower case, since the cases compare exactly.
    /// </summary>
    public void GoFor(string kind)
    {
        switch (kind)
        {
            case "hollows" or "travel":
                resources.Show(Pg.Veins);
                break;
            case "lode":
                resources.ShowChamber(RuzizeLode);
                break;
            case "refine":
                resources.Show(Pg.Refinery);
                break;
            case "grind":
                resources.ShowMortar(herb: null);
                break;
            case "brew":
                resources.ShowCauldron(recipe: null);
                break;
            default:
                // Any kind that is not known here counts as mining.
                if (MissionsPage.GatherKinds.Contains(kind)) GoGather(kind);
                else GoMine();
                break;
        }
    }

    /// <summary>
    /// Tests go from the most basic need to the last: a pickaxe, a map with veins, then a vein
    /// within reach. The first that fails decides the advice.
    /// </summary>
    void GoMine()
    {
        if (ActivePick() is null) Advise(Pg.Veins, "Take a pickaxe from the Warden's Trial first.");
        else if (!InMiningMap || !MapHasVeins)
            Advise(Pg.Veins, "No veins on this map. Wild veins grow on the field maps, and in Ruzize's hollows.");
        else if (QelMinimap.WalkToNearest("vein")) GameWindow.ClearTheView();
        else Advise(Pg.Veins, "No vein is awake nearby. Choose another hollow on the veins page.");
    }

    void GoGather(string kind)
    {
        var isFruit = kind == "fruit";
        // For "bloom" and "maps" the nearest plant will not do, so these always go to the page.
        if (kind is "bloom" or "maps" || !InMiningMap || !MapHasGather) PointToPlant(kind);
        else if (QelMinimap.WalkToNearest(isFruit ? "tree" : "herb")) GameWindow.ClearTheView();
        else if (isFruit) Advise(Pg.Herbs, "No fruit tree is ready nearby. Try another part of the map.");
        else Advise(Pg.Herbs, "No herb is ready nearby. Try another part of the map.");
    }

    void PointToPlant(string kind)
    {
        resources.Show(Pg.Herbs);
        // Without the plant data the page still opens, but nothing is selected or said.
        if (LiveAlchemy is not { Bloom: var bloom } source) return;
        (Predicate<AlchemyPlant> Fits, string Advice) way = kind switch
        {
            "fruit" => (IsFruit, "Shake the fruit trees on the maps each one grows on."),
            "bloom" when bloom.Length > 0 => (IsInBloom, $"Today's Bloom is on {bloom}: Sacred herbs come twice as often there."),
            _ => (IsHerb, "Pick herbs on the maps each one grows on."),
        };
        // The advice is given even if no plant fits.
        if (source.Plants.Find(way.Fits) is { } plant) resources.ShowPlant(plant.key);
        resources.Say(way.Advice, warn: false);
    }

    void Advise(Pg where, string advice)
    {
        resources.Show(where);
        resources.Say(advice, warn: false);
    }
}
