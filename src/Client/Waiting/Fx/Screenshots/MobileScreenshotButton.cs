namespace Selvane;

/// <summary>Takes a picture without the interface, for a button of the scene. Each one is kept.</summary>
public sealed class MobileScreenshotButton : Component
{
    public CanvasGroup? uiCanvas;
    public string filePrefix = "Screenshot";

    Routine? capturing;

    public void TakeScreenshot()
    {
        if (capturing is not { IsRunning: true }) capturing = StartRoutine(ScenePicture.Take(SetUI, () => ScenePicture.NameNow(filePrefix)));
    }

    public void SetUI(bool visible) => uiCanvas.Live()?.Shown = visible;
}
