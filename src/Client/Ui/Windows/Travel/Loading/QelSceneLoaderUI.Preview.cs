namespace Qel;

// For those who design the screen: any state of it, standing still.
public sealed partial class QelSceneLoaderUI
{
    /// <summary>The status line of the preview, empty for the stage's own; null while there is no preview.</summary>
    string? preview;

    /// <summary>Unsafe edges to try the screen with, in pixels: left, top, right, bottom. Zero for those of the device.</summary>
    public static Vector4 SimulateInsets { get; set; }

    public void Preview(
        string scene, Stage atStage, float share, string? statusLine = null, long downloaded = 0, long total = 0, bool failure = false)
    {
        running?.Stop();
        op?.Abandon();
        Hide();
        preview = statusLine ?? "";
        BeginShow(scene, keepCover: true);
        alpha = 1;
        progress.SetStage(atStage);
        progress.Pin(share);
        progress.ShowDownload(downloaded, total);
        if (failure) cover?.ShowFailure(Title);
    }

    public void EndPreview()
    {
        preview = null;
        Hide();
    }
}
