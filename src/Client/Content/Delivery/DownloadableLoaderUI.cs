/*
 * Asks how much of the label is missing, downloads it if there is anything, and repeats both after
 * two seconds when either fails. The work is one routine started by OnStarted; the cancel button
 * only sets a flag and hides the card, and the routine notices the flag at its next check. There
 * is no limit to the attempts.
 */
namespace Selvane;

/// <summary>
/// Fetches everything behind one label while a card shows how far it is. It tries until it succeeds or the player has enough.
/// Its document holds the parts by the names of the fields.
/// </summary>
public sealed class DownloadableLoaderUI : Component
{
    /// <summary>
    /// A float, so that dividing byte counts keeps the fraction: 1,572,864 bytes give 1.5.
    /// </summary>
    const float Megabyte = 1 << 20;

    public Document? uiDocument;
    public string labelToDownload = "default";

    Element downloaderPanel = null!;
    ProgressBar progressSlider = null!;
    Label statusText = null!, fileNameText = null!, sizeAndSpeedText = null!;
    bool cancelRequested;

    protected override void OnStarted()
    {
        var root = uiDocument!.Root!;
        downloaderPanel = root.Find("downloaderPanel")!;
        progressSlider = root.Find<ProgressBar>("progressSlider")!;
        statusText = root.Find<Label>("statusText")!;
        fileNameText = root.Find<Label>("fileNameText")!;
        sizeAndSpeedText = root.Find<Label>("sizeAndSpeedText")!;
        root.Find<Button>("cancelButton")!.Clicked += OnCancelClicked;
        StartRoutine(DownloadAndCacheDownloadables());
    }

    void OnCancelClicked()
    {
        cancelRequested = true;
        statusText.Text = "Download cancelled by user.";
        downloaderPanel.Style.Display = Display.None;
    }

    IEnumerator<Wait?> DownloadAndCacheDownloadables()
    {
        downloaderPanel.Style.Display = Display.Flex;
        while (!cancelRequested)
        {
            var query = Bundles.AskSize(labelToDownload);
            // A cancel during this wait takes effect only when the answer is in.
            yield return Wait.Task(query.Task);
            // Size 0 means that nothing is left to fetch, also in a round after a failure.
            if (query is { Succeeded: true, Result: 0 })
            {
                Log.Info("All essential bundles are already cached.");
                break;
            }
            if (query.Succeeded)
            {
                var download = Bundles.Download(labelToDownload);
                for (var before = 0f; !download.IsDone && !cancelRequested; before = download.DownloadedBytes / Megabyte)
                {
                    Show(download, before);
                    yield return null;
                }
                // Comes before the cancel check, so that a cancelled download is given back too.
                download.Release();
                if (cancelRequested) yield break;
                if (download.Succeeded)
                {
                    Log.Info("All downloadables downloaded successfully.");
                    // The loop may end before it has shown the last step, so the bar is filled by
                    // hand.
                    progressSlider.Value = 1;
                    statusText.Text = "Download complete!";
                    yield return Wait.Seconds(1.5f);
                    break;
                }
            }
            // Keeps a cancel during a failed query from being overwritten by the retry text.
            if (cancelRequested) yield break;
            Log.Warning("Download failed.");
            statusText.Text = "Download failed. Retrying...";
            yield return Wait.Seconds(2);
        }
        downloaderPanel.Style.Display = Display.None;
    }

    void Show(ContentLoad download, float before)
    {
        var now = download.DownloadedBytes / Megabyte;
        progressSlider.Value = download.Progress;
        statusText.Text = $"Downloading: {download.Progress * 100:F1}%";
        fileNameText.Text = $"Downloading label: {labelToDownload}";
        sizeAndSpeedText.Text = $"{now:F1} MB / {download.TotalBytes / Megabyte:F1} MB @ {(now - before) / Clock.UnscaledStep:F1} MB/s";
    }
}
