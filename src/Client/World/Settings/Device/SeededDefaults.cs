using Qel;

namespace Selvane;

/// <summary>The settings that a new device starts with, and that the compact settings go back to.</summary>
public static class SeededDefaults
{
    const string SeededKey = "CanvasGameSettings_DefaultsSeeded", DefaultPreset = "Default";

    public static void SeedIfFirstLaunch()
    {
        if (Preferences.GetInt(SeededKey) == 1) return;
        Preferences.Set(SeededKey, 1);
        SelvaneSettings.Instance?.GetGeneralSettings().language = QelLocalize.Languages[0].Name;
        Write();
    }

    /// <summary>The language stays: whoever presses a button goes on reading the one that is spoken now.</summary>
    public static void Restore()
    {
        Write();
        QualityPresetApplier.Instance.ApplyByName(DefaultPreset, persist: true);
    }

    static void Write()
    {
        DisplayPreferences.Reset();
        foreach (var channel in AudioChannel.All) channel.Percent = channel.SeededPercent;
        SelvaneSettings.Instance?.GetGeneralSettings().showPvpTitle = true;
        SelvaneSettings.SaveAll();
    }
}
