using Selvane;

namespace Qel;

// Back to the shipped values. The quality preset, the minimap, the skill bar, the battery lock, the mode and the seats stay as they are.
public sealed partial class QelSettingsWindow
{
    void Reset()
    {
        QelPerfGuards.MarkFpsPicked(false);
        DisplayPreferences.Reset();
        CalmMotion.IsOn = false;
        QelWeaponGlow.Current = QelWeaponGlow.Mode.All;
        QelWeaponGlow.HideMine = false;
        ResetVolumes();
        ResetGeneral();
        AutoSettings.Reset();

        SelvaneSettings.SaveAll();
        PaintSoon();
        Say("Settings are back to the shipped values");
    }

    static void ResetVolumes()
    {
        var shipped = new SelvaneAudioSettings();
        foreach (var channel in AudioChannel.All) channel.Level = channel.LevelOf(shipped);
    }

    static void ResetGeneral()
    {
        if (General is not { } general) return;
        var shipped = new SelvaneGeneralSettings();
        general.showPvpTitle = shipped.showPvpTitle;
        general.invertMouse = shipped.invertMouse;
        general.freeCamera = shipped.freeCamera;
        general.dodgeDirection = shipped.dodgeDirection;
        general.autoLootGroundMinQuality = shipped.autoLootGroundMinQuality;
        SetSensitivity(shipped.sensitivityMouse);
        QelLocalize.SetLanguage(0);
    }
}
