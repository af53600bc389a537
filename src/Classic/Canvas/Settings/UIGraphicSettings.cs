namespace Selvane;

/// <summary>Size of the screen, quality and effects. Whoever changes one option of a quality level has a quality of his own.</summary>
public sealed partial class UIGraphicSettings : ListeningComponent
{
    public CanvasDropDown? resolutionSelect, qualitySelect;
    public CanvasToggle? fullscreenToggle, fpsToggle;

    public List<(int Width, int Height)> resolutions = [];

    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();

    /// <summary>Shows what is set, and tells nobody.</summary>
    public void updParam()
    {
        updateResolutions(Window.FullScreenSizes);
        fullscreenToggle?.SetSilently(Window.IsFullScreen);
        fpsToggle?.SetSilently(DisplayPreferences.ShowFps);
        qualitySelect?.Options = [.. PictureQuality.Captions];
        ShowQuality();
        ShowOptions();
        foreach (var (toggle, effect) in Effects) toggle?.SetSilently(effect.IsOn);
        antialiasingDropdown?.Options = [.. LensEffect.SmoothnessCaptions];
        antialiasingDropdown?.SetSilently(LensEffect.Smoothness);
    }

    public void updateResolutions(IEnumerable<(int Width, int Height)> resolutionsAll)
    {
        resolutions = ScreenSize.Among(resolutionsAll);
        resolutionSelect?.Options = [.. resolutions.Select(static size => $"{size.Width} × {size.Height}")];
        resolutionSelect?.SetSilently(resolutions.IndexOf(ScreenSize.Present));
    }

    public void ChangeQuality(int place)
    {
        PictureQuality.Choose(place);
        updParam();
    }

    public void ChangeFps(bool isOn) => DisplayPreferences.ShowFps = isOn;

    /// <summary>For the list of sizes, and for the switch beside it.</summary>
    public void ChangeResolution()
    {
        if (resolutions.ElementAtOrDefault(resolutionSelect?.Value ?? -1) is { Width: > 0 } size)
            ScreenSize.Choose(size, fullscreenToggle?.IsOn is true);
    }

    protected override void Listen(Wiring wiring) => updParam();

    void ShowQuality() => qualitySelect?.SetSilently(PictureQuality.Chosen);
}
