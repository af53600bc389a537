/*
 * Carries values between the controls of a settings page and their stores, and keeps no copy of
 * its own. updParam reads SelvaneSettings, DisplayPreferences and PlayerOptions into the controls,
 * silently, so that filling them does not call the Change and Set methods that write back. Listen
 * fills the page at first, and UISettings calls updParam again whenever it opens or closes on this
 * page.
 */
namespace Selvane;

/// <summary>A flag, which is marked when its language is the player's.</summary>
public sealed class LanguageFlag : CanvasPart
{
    public string language = "";
    public CanvasPicture? flagSelectedImage;
}

/// <summary>Camera, mouse, titles and language.</summary>
public sealed class UIGeneralSettings : ListeningComponent
{
    public CanvasToggle? freeCamera, showTitle, showPvpTitle, invertMouse;
    public CanvasSlider? sensitivityMouse, sensitivityWheelMouse;
    public CanvasDropDown? autoLootQualitySelect;
    public List<LanguageFlag> flags = [];

    static SelvaneGeneralSettings General => SelvaneSettings.Instance!.GetGeneralSettings();

    /// <summary>Shows what is set, and tells nobody.</summary>
    public void updParam()
    {
        if (SelvaneSettings.Instance is null) return;
        freeCamera?.SetSilently(General.freeCamera);
        showTitle?.SetSilently(DisplayPreferences.ShowTitles);
        showPvpTitle?.SetSilently(General.showPvpTitle);
        invertMouse?.SetSilently(General.invertMouse);
        sensitivityMouse?.SetSilently(PlayerOptions.MouseSpeed);
        sensitivityWheelMouse?.SetSilently(PlayerOptions.WheelSpeed);
        updateFlags();
        // The options go in before the selection, which is a place among them.
        autoLootQualitySelect?.Options = [.. PlayerOptions.LootQualities];
        autoLootQualitySelect?.SetSilently(PlayerOptions.LeastLootQuality);
    }

    public void updateFlags()
    {
        // Compares exactly, so a language that has no flag here leaves all of them unmarked.
        foreach (var flag in flags) flag.flagSelectedImage?.Enabled = flag.language == Translations.Current;
    }

    // For the controls.
    public void ChangeFreeCamera(bool isOn) => General.freeCamera = isOn;
    public void ChangeShowTitle(bool isOn) => DisplayPreferences.ShowTitles = isOn;
    public void ChangeShowPvpTitle(bool isOn) => General.showPvpTitle = isOn;
    public void ChangeIvnertMouse(bool isOn) => General.invertMouse = isOn;
    public void ChangeAutoLootQuality(int place) => PlayerOptions.LeastLootQuality = place;
    public void SetSensitivityMouse(float speed) => PlayerOptions.MouseSpeed = speed;
    public void SetWheelSpeed(float speed) => PlayerOptions.WheelSpeed = speed;

    public void SetLanguage(string language)
    {
        PlayerOptions.Speak(language);
        // Comes after Speak, so that the flag marks and the loot captions are read under the new
        // language.
        updParam();
    }

    public void ResetWindows() => SelvaneSettings.Instance!.ResetWindows();

    protected override void Listen(Wiring wiring) => updParam();
}
