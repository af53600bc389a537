/*
 * Times the atlas over six regions of made-up destinations. Run registers the portal configuration
 * before it builds the atlas, and measures frames without it, with it closed and with it open. The
 * search is timed last, on the window that the openings have left behind.
 */
using Qel;

namespace Bench;

/// <summary>With 300 destinations the atlas is to be on screen within 100 ms of its key, and a typed letter may cost 30 ms.</summary>
static class AtlasBench
{
    const int Destinations = 300, Items = 4;

    static readonly string[] regions = ["Zurorud", "Shambala", "Mudha", "Ruins", "Exile", "Rozoz"];

    [Measures("atlas")]
    public static void Run()
    {
        Yard.StartWithItems(Items);
        Resources.Add(QelAtlasWindow.PortalAssetPath, new PortalConfig { categories = [.. regions.Select(Region)] });
        // In play the pictures are painted while the player signs in.
        foreach (var region in regions.Append("Dragon Grave"))
            Resources.Unload(Resources.Load<Texture>($"Vistas/{QelAtlasWindow.ArtSlug(region)}/0"));
        Pace.Measure("without the atlas");
        SceneObject.Build("Atlas", static owner => owner.Add<QelAtlasWindow>());
        SceneObject.Build("Tracker", static owner => owner.Add<QelDungeonRunHud>());
        Pace.Measure("with the atlas closed and the tracker of runs idle");

        Pace.MeasureOpenings(QelAtlasWindow.Open, QelAtlasWindow.Close);
        Pace.Measure("with the atlas at rest");
        var search = QelAtlasWindow.Instance!.Need<TextField>("at_search");
        Pace.Cost("nothing", _ => { });
        // The two texts alternate, so consecutive rounds never set the value that is already
        // there.
        Pace.Cost("a letter of the search", round => search.Value = round % 2 == 0 ? "place " : "place 1");
        Engine.Stop();
    }

    /// <summary>
    /// Each of the 6 regions gets 300 / 6 = 50 places, numbered from 0. A place has number % 4
    /// travel options: place 7 has items 1 to 3, place 8 has none.
    /// </summary>
    static PortalCategory Region(string name) => new()
    {
        categoryName = name,
        entries = [.. Enumerable.Range(0, Destinations / regions.Length).Select(static number => new PortalEntry
        {
            displayName = $"Place {number}", instanceId = 1, minLevel = number,
            options = [.. Enumerable.Range(1, number % Items).Select(Option)],
        })],
    };

    static PortalTravelOption Option(int item) => new() { itemId = item, itemName = $"Item {item}" };
}
