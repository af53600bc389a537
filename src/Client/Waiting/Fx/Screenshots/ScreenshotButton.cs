namespace Selvane;

/// <summary>Takes a picture when its button is clicked, without some parts of the interface. Each one replaces the last.</summary>
public sealed class ScreenshotButton : Component
{
    public CanvasButton? screenshotButton;
    public SceneObject?[] uiButtons = [];

    Routine? capturing;

    public void TakeScreenshot()
    {
        if (capturing is not { IsRunning: true }) capturing = StartRoutine(ScenePicture.Take(SetUIButtonsActive, static () => "screenshot.png"));
    }

    public void SetUIButtonsActive(bool active)
    {
        foreach (var part in uiButtons) part.Live()?.Active = active;
    }

    protected override void OnStarted() => screenshotButton?.Clicked += TakeScreenshot;
    protected override void OnDestroyed() => screenshotButton?.Clicked -= TakeScreenshot;
}
