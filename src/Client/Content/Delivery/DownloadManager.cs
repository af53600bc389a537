/*
 * Runs one routine that downloads the fixed groups, shows the progress each frame and loads the
 * Login scene on success. A failed download is tried again after a pause; once the attempts are
 * used up, the routine ends with a message and Login is not loaded.
 */
namespace Selvane;

/// <summary>
/// Fetches the groups of content that the game cannot start without, and then opens the login. Its document holds the parts by the names of
/// the fields.
/// </summary>
public sealed class DownloadManager : Component
{
    /// <summary>
    /// Counts all attempts, the first included: with 3, the third failure ends the loop.
    /// </summary>
    const int maxRetries = 3;
    static readonly string[] groups = ["SceneObjects", "Scenes", "Weapons", "VFX", "Textures", "Materials"];

    public Document? uiDocument;

    Label statusText = null!;
    ProgressBar downloadProgress = null!;
    int retryCount;

    protected override void OnStarted()
    {
        statusText = uiDocument!.Root!.Find<Label>("statusText")!;
        downloadProgress = uiDocument.Root.Find<ProgressBar>("downloadProgress")!;
        statusText.Text = "Downloading...";
        StartRoutine(DownloadAndLoadScene());
    }

    IEnumerator<Wait?> DownloadAndLoadScene()
    {
        while (retryCount < maxRetries)
        {
            var download = Bundles.Download(groups);
            while (!download.IsDone)
            {
                downloadProgress.Value = download.Progress;
                statusText.Text = $"Downloading: {download.Progress:P0}";
                yield return null;
            }
            download.Release();
            if (download.Succeeded)
            {
                Qel.QelSceneLoad.LoadAsync("Login");
                // Leaves the routine, so the message after the loop is reached only through
                // failures.
                yield break;
            }
            retryCount++;
            Log.Warning($"Download failed (Retry {retryCount}/{maxRetries}): {download.Error!.Message}", this);
            statusText.Text = $"Download failed (Retry {retryCount}/{maxRetries})";
            // Keeps the failure text readable; the wait also follows the last attempt.
            yield return Wait.Seconds(2);
        }
        statusText.Text = "Download failed after multiple retries.";
    }
}
