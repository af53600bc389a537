/*
 * Drives a progress bar from three events: one shows the screen, one brings the counts and one
 * hides it. Elements that the layout lacks are tolerated, and then the counts are ignored.
 */
using System.Globalization;

namespace Selvane;

/// <summary>Shows how many definitions have come, while they are fetched at the start.</summary>
[Needs(typeof(Document))]
public sealed class UISelvaneLoadingPrefabData : ListeningComponent
{
    ProgressBar? progressBar;

    protected override void Listen(Wiring wiring)
    {
        var uiDocument = Get<Document>()!;
        uiDocument.Enabled = true;
        var background = uiDocument.Root?.Find("background");
        progressBar = uiDocument.Root?.Find<ProgressBar>("slider");
        UITools.HideElement(background);
        wiring.Event(EVENTS.LOADING_PREFAB_SHOW, () => UITools.ShowElement(background));
        wiring.Event(EVENTS.LOADING_PREFAB_UPDATE, ShowCounts);
        wiring.Event(EVENTS.LOADING_PREFAB_HIDE, () => UITools.HideElement(background));
    }

    void ShowCounts(SelvaneEventData news)
    {
        // The update must bring at least two arguments, the received count before the expected
        // one. Both must be whole numbers, or the bar stays as it was: "30" and "120" fill a
        // quarter of it.
        if (progressBar is null || news.eventArgs is not [var first, var second, ..]) return;
        if (!int.TryParse(first, CultureInfo.InvariantCulture, out var received)) return;
        if (int.TryParse(second, CultureInfo.InvariantCulture, out var expected)) (progressBar.High, progressBar.Value) = (expected, received);
    }
}
