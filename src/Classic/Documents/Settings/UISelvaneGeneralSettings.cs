/*
 * Ties the controls of the general page to the settings behind them. The constructor wires each
 * control that the page has, so a change is written at once; UpdateParam goes the other way and
 * copies the settings into the controls. It does so silently, so that reading the settings does
 * not write them again. The language is chosen through SetLanguage, and the flags show which one
 * is current.
 */
namespace Selvane;

/// <summary>The page for camera, mouse, titles and what is worth picking up. Each control acts at once.</summary>
public sealed class UISelvaneGeneralSettings
{
    /// <summary>
    /// Each name is compared with Translations.Current and is also the start of an element's name,
    /// as in "PolishFlagImage".
    /// </summary>
    static readonly string[] flags = ["Polish", "English"];

    /// <summary>
    /// A control that the page lacks stays null, and both the wiring and UpdateParam pass over it.
    /// </summary>
    readonly Toggle? freeCamera, invertMouse, showTitle, showPvpTitle;
    readonly Slider? sensitivityMouse, sensitivityWheelMouse;
    readonly UIDropdown? autoLootQuality;
    readonly Element page;

    public UISelvaneGeneralSettings(Wiring wiring, Element page)
    {
        this.page = page;
        freeCamera = Follow("free-camera-toggle", static isOn => General.freeCamera = isOn);
        invertMouse = Follow("invert-mouse-toggle", static isOn => General.invertMouse = isOn);
        showTitle = Follow("show-title-toggle", static isOn => DisplayPreferences.ShowTitles = isOn);
        showPvpTitle = Follow("show-pvp-title-toggle", static isOn => General.showPvpTitle = isOn);
        sensitivityMouse = page.Find<Slider>("sensitivity-mouse-slider");
        if (sensitivityMouse is not null) wiring.On<ValueChange<float>>(sensitivityMouse, static change => PlayerOptions.MouseSpeed = change.Value);
        sensitivityWheelMouse = page.Find<Slider>("sensitivity-wheel-mouse-slider");
        if (sensitivityWheelMouse is not null)
            wiring.On<ValueChange<float>>(sensitivityWheelMouse, static change => PlayerOptions.WheelSpeed = change.Value);
        autoLootQuality = page.Find<UIDropdown>("item-quality");
        if (autoLootQuality is not null) wiring.On<ValueChange<int>>(autoLootQuality, static change => PlayerOptions.LeastLootQuality = change.Value);

        // Finds a toggle and sends its changes to the given setter; returns null when the page has
        // no such toggle.
        Toggle? Follow(string name, Action<bool> set)
        {
            var toggle = page.Find<Toggle>(name);
            if (toggle is not null) wiring.On<ValueChange<bool>>(toggle, change => set(change.Value));
            return toggle;
        }
    }

    /// <summary>
    /// Looked up anew at each use. The instance must exist by then, which is why UpdateParam tests
    /// it first.
    /// </summary>
    static SelvaneGeneralSettings General => SelvaneSettings.Instance!.GetGeneralSettings();

    /// <summary>Shows what is set, and tells nobody.</summary>
    public void UpdateParam()
    {
        if (SelvaneSettings.Instance is null) return;
        freeCamera?.SetSilently(General.freeCamera);
        invertMouse?.SetSilently(General.invertMouse);
        showTitle?.SetSilently(DisplayPreferences.ShowTitles);
        showPvpTitle?.SetSilently(General.showPvpTitle);
        sensitivityMouse?.SetSilently(PlayerOptions.MouseSpeed);
        sensitivityWheelMouse?.SetSilently(PlayerOptions.WheelSpeed);
        // The options have to be there before the choice among them is set.
        autoLootQuality?.Options(PlayerOptions.LootQualities);
        autoLootQuality?.SetSilently(PlayerOptions.LeastLootQuality);
        updateFlags();
    }

    public void updateFlags()
    {
        // Displays the current language's flag and hides the other; a flag missing from the page
        // is skipped.
        foreach (var language in flags) page.Find(language + "FlagImage")?.Displayed = language == Translations.Current;
    }

    public void SetLanguage(string language)
    {
        // The language changes first, because updateFlags reads the current one.
        PlayerOptions.Speak(language);
        updateFlags();
    }

    public void ResetWindows() => SelvaneSettings.Instance!.ResetWindows();
}
