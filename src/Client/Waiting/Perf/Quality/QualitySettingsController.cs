namespace Selvane;

/// <summary>
/// Two buttons' worth of quality, and the level that was chosen last. The player's presets do this better: no played scene has it.
/// </summary>
public sealed class QualitySettingsController : Component
{
    const string LevelKey = "QualitySettings";
    const int UsualLevel = 2;

    public enum TextureQuality { Low, Medium, High }

    public enum LODLevel { Low, Medium, High }

    public TextureQuality ultraTextureQuality, mediumTextureQuality;
    public LODLevel ultraLODLevel, mediumLODLevel;
    public bool disableAntiAliasing, enableAntiAliasingMedium;

    public void SetUltraQuality() => Set(ultraTextureQuality, ultraLODLevel, !disableAntiAliasing);
    public void SetMediumQuality() => Set(mediumTextureQuality, mediumLODLevel, enableAntiAliasingMedium);

    protected override void OnStarted() => Quality.Level = Preferences.GetInt(LevelKey, UsualLevel);

    static void Set(TextureQuality textures, LODLevel detail, bool smoothEdges)
    {
        Quality.Shadows = ShadowQuality.Off;
        if (Enum.IsDefined(textures)) Quality.TextureLimit = TextureQuality.High - textures;
        Quality.DetailBias = detail switch { LODLevel.Low => 2, LODLevel.Medium => 1, LODLevel.High => 0.5f, _ => Quality.DetailBias };
        Quality.Samples = smoothEdges ? 2 : 1;
        Preferences.Set(LevelKey, Quality.Level);
    }
}
