namespace Selvane;

/// <summary>Of the flags, the one of the player's language is marked.</summary>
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
        showTitle?.SetSilently(General.showTitle);
        showPvpTitle?.SetSilently(General.showPvpTitle);
        invertMouse?.SetSilently(General.invertMouse);
        sensitivityMouse?.SetSilently(General.sensitivityMouse);
        sensitivityWheelMouse?.SetSilently(-General.sensitivityWheelMouse);
        updateFlags();
        if (autoLootQualitySelect is null) return;
        autoLootQualitySelect.Options = [.. SelvaneSettings.Instance.qualityNames.Values.Select(Translations.Say)];
        autoLootQualitySelect.SetSilently(General.autoLootGroundMinQuality - 1);
    }

    public void updateFlags()
    {
        foreach (var flag in flags) flag.flagSelectedImage?.Enabled = flag.language == Translations.Current;
    }

    // For the controls.
    public void ChangeFreeCamera(bool isOn) => General.freeCamera = isOn;
    public void ChangeShowTitle(bool isOn) => General.showTitle = isOn;
    public void ChangeShowPvpTitle(bool isOn) => General.showPvpTitle = isOn;
    public void ChangeIvnertMouse(bool isOn) => General.invertMouse = isOn;
    public void ChangeAutoLootQuality(int place) => General.autoLootGroundMinQuality = place + 1;

    public void SetSensitivityMouse(float sensitivity)
    {
        General.sensitivityMouse = sensitivity;
        SelvaneEventSystem.DispatchEvent("MOUSE_SENSITIVE", "");
    }

    /// <summary>The camera comes closer as the wheel turns away, so its velocity is below 0. A player sets how fast it is.</summary>
    public void SetWheelSpeed(float speed) => SetSensitivityWheelMouse(-speed);

    public void SetSensitivityWheelMouse(float sensitivity)
    {
        General.sensitivityWheelMouse = sensitivity;
        SelvaneEventSystem.DispatchEvent("MOUSE_SENSITIVE", "");
    }

    public void SetLanguage(string language)
    {
        if (Translations.Languages.Contains(language)) Translations.Current = language;
        General.language = Translations.Current;
        SelvaneEventSystem.DispatchEvent("UPDATE_LANGUAGE", "");
        updParam();
    }

    public void ResetWindows() => SelvaneSettings.Instance?.ResetWindows();

    protected override void Listen(Wiring wiring) => updParam();
}
