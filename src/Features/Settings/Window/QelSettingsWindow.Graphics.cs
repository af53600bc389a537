/*
 * Binds the picture, battery and volume rows. Chips deal in places, so the fixed arrays and the
 * list of preset names turn a place into a value and a value back into a place; a value that is
 * not listed gives -1 and lights no chip. Presets and the battery lock are looked up once at build
 * time, and their rows are dimmed if there are none.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

// The picture, the battery and the six volumes.
public sealed partial class QelSettingsWindow
{
    static readonly int[] FrameRates = [30, 45, 60, 120], SleepDelays = [1, 3, 5, 10, 20];
    static readonly SettingRows.Range Percent = new(0, 100, 5, static value => Invariant($"{MathF.Round(value)}%"));

    void WireGraphics()
    {
        WirePresets();
        rows.Chips("scale", ["FULL", "HIGH", "MEDIUM", "LOW"], () => DisplayPreferences.ScaleIndex, place => DisplayPreferences.ScaleIndex = place);
        rows.Chips("glow", ["ALL", "MY OWN", "OFF"], () => (int)QelWeaponGlow.Current, place => QelWeaponGlow.Current = (QelWeaponGlow.Mode)place);
        // Lights the chip for the rate that ShownFps gives for the stored preference, while a tap
        // passes on the listed number: place 2 picks 60.
        rows.Chips("fps", Numbers(FrameRates),
            () => Array.IndexOf(FrameRates, QelPerfGuards.ShownFps(DisplayPreferences.FrameRate)),
            place => DisplayPreferences.PickFrameRate(FrameRates[place]));
        rows.Switch("showfps", () => DisplayPreferences.ShowFps, on => DisplayPreferences.ShowFps = on);
        WireBattery();
    }

    void WirePresets()
    {
        var applier = QualityPresetApplier.Instance;
        List<string> names = [.. applier.Presets.Select(preset => preset.displayName)];
        if (names.Count == 0)
        {
            rows.Dim("No quality presets are loaded in this build.", "quality");
            return;
        }
        // Upper case is for show only. The lookup ignores case, and ApplyByName is given the name
        // as the preset spells it.
        rows.Chips("quality", names.Select(name => name.ToUpperInvariant()),
            () => names.FindIndex(name => name.Equals(applier.CurrentName, StringComparison.OrdinalIgnoreCase)),
            place => applier.ApplyByName(names[place], persist: true));
    }

    void WireBattery()
    {
        // Wired ahead of the check below, because opening the main menu does not need the battery
        // lock.
        rows.Action("batnow", () =>
        {
            Close();
            QelMainMenu.Open();
        });
        if (QelAfkLock.Instance is not { } battery)
        {
            rows.Dim("The battery lock is not installed in this scene.", "batauto", "batdelay");
            return;
        }
        rows.Switch("batauto", () => battery.autoSleep, battery.SetAutoSleep);
        rows.Chips("batdelay", Numbers(SleepDelays), () => Array.FindIndex(SleepDelays, minutes => minutes == battery.autoAfterMinutes), place =>
        {
            // Picking a delay also switches automatic sleep on. The delay is written first, so it
            // is in place when SetAutoSleep runs, and the repaint after the change brings the
            // "batauto" switch along.
            battery.autoAfterMinutes = SleepDelays[place];
            if (!battery.autoSleep) battery.SetAutoSleep(true);
        });
    }

    void WireAudio()
    {
        // The channel's name doubles as the row key, so each channel needs its "sl_" slider, label
        // and step buttons in the layout.
        foreach (var channel in AudioChannel.All) rows.Slider(channel.Name, Percent, () => channel.Percent, value => channel.Percent = value);
    }

    /// <summary>
    /// Bare digits matter here: SettingRows gives a label made only of digits the number style.
    /// </summary>
    static IEnumerable<string> Numbers(int[] numbers) => numbers.Select(static number => Invariant($"{number}"));
}
