/*
 * Ties the controls of the graphics page to the display, the quality settings and the lens
 * effects. The constructor wires each control to act at once, and updParam copies the present
 * state back into the controls without raising their events. Choosing a quality level refreshes
 * the whole page, whereas changing a single option refreshes just the quality list. The List and
 * Switch helpers do the wiring, and Fill sets captions and choice together.
 */
namespace Selvane;

/// <summary>The page for the picture: its size, its quality, and what is done to it. Each control acts at once.</summary>
public sealed class UISelvaneGraphicSettings
{
    /// <summary>
    /// Pairs the name of each dropdown with the option it steers. The constructor wires from this
    /// table and updParam fills from it, so a new pair is handled by both, but the page must
    /// contain its element.
    /// </summary>
    static readonly (string Element, PictureOption Option)[] lists =
    [
        ("Shadows", PictureOption.Shadows), ("ShadowsDistance", PictureOption.ShadowDistance), ("ShadowsResolutions", PictureOption.ShadowResolution),
        ("LodObjects", PictureOption.Shapes), ("Badget", PictureOption.ParticleRays), ("TextureQualityPopup", PictureOption.Textures),
    ];

    readonly Element page;
    readonly Wiring wiring;
    readonly UIDropdown resolution, quality, antialiasing;
    readonly Toggle fullScreen, fps, verticalSync, softParticles;
    /// <summary>
    /// In the same order as the dropdown's captions, so that the chosen index finds its size here.
    /// </summary>
    List<(int Width, int Height)> resolutions = [];

    public UISelvaneGraphicSettings(Wiring wiring, Element page)
    {
        this.wiring = wiring;
        this.page = page;
        resolution = List("Resolution", _ => ChangeResolution());
        fullScreen = Switch("FullscreenToggle", _ => ChangeResolution());
        fps = Switch("FPSToggle", static isOn => DisplayPreferences.ShowFps = isOn);
        quality = List("GraphicQuality", ChangeQuality);
        foreach (var (element, option) in lists)
        {
            List(element, step =>
            {
                option.Choose(step);
                // The quality list is read again, since a single option can change which level
                // counts as chosen.
                ShowQuality();
            });
        }
        // The setting is a number: on is stored as 1 and off as 0, and updParam shows the switch
        // as on for 1 alone.
        verticalSync = Switch("VSyncToggle", isOn => Change(video => video.verticalSync = isOn ? 1 : 0));
        softParticles = Switch("SoftParticlesToggle", isOn => Change(video => video.softParticles = isOn));
        antialiasing = List("Antialiasing", static step => LensEffect.Smoothness = step);
        // An effect may have no switch on the page. It is looked for first because Switch demands
        // the element.
        foreach (var effect in LensEffect.All)
            if (page.Find<Toggle>(effect.Name + "Toggle") is not null) Switch(effect.Name + "Toggle", isOn => effect.IsOn = isOn);
    }

    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();

    /// <summary>Shows what is set, and tells nobody.</summary>
    public void updParam()
    {
        if (SelvaneSettings.Instance is null) return;
        updateResolutions(Window.FullScreenSizes);
        fps.SetSilently(DisplayPreferences.ShowFps);
        fullScreen.SetSilently(Window.IsFullScreen);
        Fill(quality, PictureQuality.Captions, PictureQuality.Chosen);
        // Comes before the loop that reads the step of each option into its dropdown.
        PictureQuality.FollowTheLevel();
        foreach (var (element, option) in lists) Fill(page.Need<UIDropdown>(element), option.Captions, option.Step);
        verticalSync.SetSilently(Video.verticalSync == 1);
        softParticles.SetSilently(Video.softParticles);
        Fill(antialiasing, LensEffect.SmoothnessCaptions, LensEffect.Smoothness);
        foreach (var effect in LensEffect.All) page.Find<Toggle>(effect.Name + "Toggle")?.SetSilently(effect.IsOn);
    }

    public void updateResolutions(IEnumerable<(int Width, int Height)> ofTheDisplay)
    {
        resolutions = ScreenSize.Among(ofTheDisplay);
        // The captions read like "1920x1080". If the present size is not in the list, IndexOf
        // gives -1.
        Fill(resolution, resolutions.Select(static size => $"{size.Width}x{size.Height}"), resolutions.IndexOf(ScreenSize.Present));
    }

    /// <summary>For the list of sizes, and for the switch beside it.</summary>
    void ChangeResolution()
    {
        // Size and full screen are applied together, whichever of the two controls changed. An
        // index outside the list, such as -1, yields (0, 0), which fails the test on the width,
        // and nothing is changed.
        if (resolutions.ElementAtOrDefault(resolution.Value) is { Width: > 0 } size) ScreenSize.Choose(size, fullScreen.Value);
    }

    void ChangeQuality(int place)
    {
        PictureQuality.Choose(place);
        // A level brings its own values for the other options, so all controls are read again and
        // not just this list.
        updParam();
    }

    void Change(Action<SelvaneVideoSettings> set)
    {
        PictureQuality.Change(set);
        ShowQuality();
    }

    void ShowQuality() => quality.SetSilently(PictureQuality.Chosen);

    UIDropdown List(string name, Action<int> choose)
    {
        var list = page.Need<UIDropdown>(name);
        wiring.On<ValueChange<int>>(list, change => choose(change.Value));
        return list;
    }

    Toggle Switch(string name, Action<bool> set)
    {
        var toggle = page.Need<Toggle>(name);
        wiring.On<ValueChange<bool>>(toggle, change => set(change.Value));
        return toggle;
    }

    static void Fill(UIDropdown list, IEnumerable<string> captions, int chosen)
    {
        // Captions go in first so that the index refers to the new list; the silent choice keeps
        // the wired handler from running.
        list.Options(captions);
        list.SetSilently(chosen);
    }
}
