/*
 * Lets the player change this device's settings on one page. The controls call the public methods,
 * which write each setting at once; Refresh reads them all back into the controls, and closing the
 * window saves them. Frame rates are wired in OnStarted, and each VolumeRow ties its own slider to
 * an audio channel.
 */
using Qel;

namespace Selvane;

/// <summary>One of the six volumes, in percent.</summary>
public sealed class VolumeRow : ListeningComponent
{
    /// <summary>As <see cref="AudioChannel"/> calls it.</summary>
    public string channel = "";
    public CanvasSlider slider = null!;
    public CanvasLabel value = null!;

    /// <summary>
    /// The name must match a channel exactly; First throws if there is none.
    /// </summary>
    protected override void Listen(Wiring wiring) => slider.Follow(wiring, AudioChannel.All.First(one => one.Name == channel), value);
}

/// <summary>The settings of this device on one page: frame rate, sharpness, language, names and volumes.</summary>
public sealed class CanvasGameSettingsPanel : CanvasWindowBase
{
    public CanvasToggle fps30 = null!, fps60 = null!, fps120 = null!, titles = null!, pvpTitles = null!, frameCounter = null!;
    public CanvasDropDown languages = null!, renderScale = null!, quality = null!;

    (CanvasToggle Toggle, int Rate)[] FrameRates => [(fps30, 30), (fps60, 60), (fps120, 120)];

    static SelvaneGeneralSettings? General => SelvaneSettings.Instance?.GetGeneralSettings();
    static QualityPresetApplier Presets => QualityPresetApplier.Instance;

    // For the controls.
    public void ShowTitles(bool isOn) => DisplayPreferences.ShowTitles = isOn;
    public void ShowPvpTitles(bool isOn) => General?.showPvpTitle = isOn;
    public void CountFrames(bool isOn) => DisplayPreferences.ShowFps = isOn;
    public void ChooseScale(int place) => DisplayPreferences.ScaleIndex = place;
    /// <summary>
    /// The place counts in Presets.Presets, the same order in which Refresh fills the list.
    /// </summary>
    public void ChooseQuality(int place) => Presets.Apply(Presets.Presets.ElementAtOrDefault(place), persist: true);

    public void ChooseLanguage(int place)
    {
        QelLocalize.SetLanguage(place);
        // The captions were translated when the lists were filled, so they must be filled again in
        // the new language.
        Refresh();
    }

    public void ResetToDefaults()
    {
        SeededDefaults.Restore();
        // The controls do not follow the settings by themselves, so they are read again after the
        // defaults are restored.
        Refresh();
    }

    protected override void Listen(Wiring wiring) { }

    protected override void OnStarted()
    {
        foreach (var (toggle, rate) in FrameRates)
        {
            toggle.Changed += isOn =>
            {
                // The toggle that turns off reports too; only the one that turns on picks its
                // rate.
                if (isOn) DisplayPreferences.PickFrameRate(rate);
            };
        }
    }

    protected override void Shown() => Refresh();
    protected override void Hidden() => SelvaneSettings.SaveAll();

    /// <summary>Shows what is set, and tells nobody.</summary>
    void Refresh()
    {
        // Set silently, or showing a value would run the handler that writes it. A rate other than
        // 30, 60 or 120 leaves all three off.
        foreach (var (toggle, rate) in FrameRates) toggle.SetSilently(DisplayPreferences.FrameRate == rate);
        titles.SetSilently(DisplayPreferences.ShowTitles);
        pvpTitles.SetSilently(General is { showPvpTitle: true });
        frameCounter.SetSilently(DisplayPreferences.ShowFps);
        Fill(languages, QelLocalize.Languages.Select(static language => language.Display), QelLocalize.CurrentIndex);
        Fill(renderScale, DisplayPreferences.RenderScales.Select(static scale => scale.Label), DisplayPreferences.ScaleIndex);
        string[] presets = [.. Presets.Presets.Select(static preset => preset.displayName)];
        // A current name that is not among the presets gives -1, and the first entry is shown
        // instead.
        Fill(quality, presets, Math.Max(0, Array.IndexOf(presets, Presets.CurrentName)));
    }

    static void Fill(CanvasDropDown list, IEnumerable<string> captions, int chosen)
    {
        // The options come first, so that the chosen place refers to the new list.
        list.Options = [.. captions.Select(Translations.Say)];
        list.SetSilently(chosen);
    }
}
