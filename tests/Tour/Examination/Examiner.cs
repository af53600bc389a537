/*
 * Walks the documents' visible elements once into an array that four checks share, then adds the
 * findings of the canvas check, which gathers its own elements and calls back here to judge
 * pictures.
 */
using Selvane;

/// <summary>Looks at the documents and canvases on the screen for what a player would frown at.</summary>
static class Examiner
{
    static readonly string[] standInWords = ["default", "placeholder", "missing"];

    public static List<Finding> Examine()
    {
        // Keep the order: the overlap check takes later controls of a window as drawn over earlier
        // ones.
        var shown = Shown.OnTheScreen().ToArray();
        return [.. TextFlaws.In(shown), .. ControlFlaws.In(shown), .. Collisions.In(shown), .. StandIns(shown), .. CanvasFlaws.OnTheScreen()];
    }

    static IEnumerable<Finding> StandIns(Shown[] all) =>
        from shown in all
        where shown.Area.Overlaps(shown.ScreenArea) && shown.Element.Resolved.BackgroundImage is { } picture && IsStandIn(picture)
        select new Finding(Flaw.StandIn, shown.Element, "shows a stand-in for its picture");

    /// <summary>
    /// The words match anywhere in a name, in any case, so "MissingSword" counts; without settings
    /// the name alone decides.
    /// </summary>
    public static bool IsStandIn(Picture picture) => picture == SelvaneSettings.Instance?.defaultItemIcon
        || standInWords.Any(word => picture.Name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
