namespace Selvane;

/// <summary>Size of the screen, quality and effects. Whoever changes one option of a quality level has a quality of his own.</summary>
public sealed partial class UIGraphicSettings : ListeningComponent
{
    const string Custom = "Custom";

    public CanvasDropDown? resolutionSelect, qualitySelect;
    public CanvasToggle? fullscreenToggle, fpsToggle;

    /// <summary>The sizes to choose from: those of the display, and the present one.</summary>
    public List<(int Width, int Height)> resolutions = [];

    static SelvaneSettings Settings => SelvaneSettings.Instance!;
    static SelvaneVideoSettings Video => Settings.GetVideoSettings();

    /// <summary>Shows what is set, and tells nobody.</summary>
    public void updParam()
    {
        updateResolutions(Window.FullScreenSizes);
        fullscreenToggle?.SetSilently(Window.IsFullScreen);
        fpsToggle?.SetSilently(Video.fps);
        qualitySelect?.Options = [.. Quality.Levels.Append(Custom).Select(Translations.Say)];
        qualitySelect?.SetSilently(Video.customSettings ? Quality.Levels.Count : Quality.Level);
        ShowOptions();
        foreach (var (toggle, isOn) in Effects) toggle?.SetSilently(isOn(Video));
        ShowChoice(antialiasingDropdown, antialiasingTerms, Video.antialiasing);
    }

    public void updateResolutions(IEnumerable<(int Width, int Height)> resolutionsAll)
    {
        var present = (Screen.Width, Screen.Height);
        resolutions = [.. resolutionsAll.Append(present).Distinct()];
        resolutionSelect?.Options = [.. resolutions.Select(static size => $"{size.Width} × {size.Height}")];
        resolutionSelect?.SetSilently(resolutions.IndexOf(present));
    }

    public void ChangeQuality(int place)
    {
        if (place < Quality.Levels.Count) Settings.ChooseLevel(place);
        else
        {
            Settings.ReadBackQuality();
            Video.customSettings = true;
        }
        updParam();
    }

    public void ChangeFps(bool isOn) => Video.fps = isOn;

    /// <summary>For the list of sizes, and for the switch beside it.</summary>
    public void ChangeResolution()
    {
        if (resolutions.ElementAtOrDefault(resolutionSelect?.Value ?? -1) is not { Width: > 0 } size) return;
        Window.IsFullScreen = fullscreenToggle?.IsOn is true;
        Screen.Resize(size.Width, size.Height);
    }

    protected override void Listen(Wiring wiring) => updParam();

    static void ShowChoice(CanvasDropDown? list, string[] terms, int place)
    {
        list?.Options = [.. terms.Select(Translations.Say)];
        list?.SetSilently(place);
    }
}
