/*
 * Edits the shared AutoSettings through toggles and sliders. A slider writes its setting through
 * Choose, which then calls Refresh to bring controls and labels back in line with what is stored.
 * The mode toggles write directly from handlers added in OnCreated, and the Clear methods act on
 * the potion handler or the action bar instead. Preferences are saved when the window is hidden.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>How the game plays for the player: what it fights with, when it drinks, and what.</summary>
public sealed class CanvasAutoSettingsPanel : CanvasWindowBase
{
    const int MainActionBar = 0;

    /// <summary>One for each <see cref="AutoPlayMode"/>.</summary>
    public List<CanvasToggle> modes = [];
    public CanvasToggle stuckDetectionToggle = null!;
    public CanvasSlider stuckTimeoutSlider = null!, hpThresholdSlider = null!, mpThresholdSlider = null!;
    public CanvasLabel stuckTimeoutLabel = null!, hpThresholdLabel = null!, mpThresholdLabel = null!;

    static AutoConsumableHandler? Potions => Scenes.FindComponent<AutoConsumableHandler>();

    public void SetStuckDetection(bool on) => AutoSettings.StuckDetection = on;
    public void SetStuckTimeout(float seconds) => Choose(() => AutoSettings.StuckTimeout = seconds);
    /// <summary>
    /// Sliders run in percent but settings are fractions: 35 is stored as 0.35, and Refresh
    /// multiplies by 100 to show it again.
    /// </summary>
    public void SetHPThreshold(float percent) => Choose(() => AutoSettings.HealthThreshold = percent / 100);
    public void SetManaThreshold(float percent) => Choose(() => AutoSettings.ManaThreshold = percent / 100);

    public void ClearHP() => Potions?.ClearSlot(ConsumableType.HealthPotion);
    public void ClearMana() => Potions?.ClearSlot(ConsumableType.ManaPotion);
    public void ClearOrb() => Potions?.ClearSlot(ConsumableType.OrbItem);
    public void ClearAll() => Potions?.ClearAllSlots();

    /// <summary>
    /// Clears the bar only after a yes; the question belongs to this window and is withdrawn when
    /// it hides.
    /// </summary>
    public void ClearMainSlots() =>
        Question.Put(this, Translations.Say("Clear all main action bar slots?"), yes: static () => Actions.Instance!.ClearBar(MainActionBar));

    /// <summary>
    /// Mode and the other settings change inside one Choose, so the controls are refreshed once,
    /// after both.
    /// </summary>
    public void ResetToDefaults() => Choose(static () =>
    {
        AutoSettings.Mode = AutoPlayMode.AbilityPriority;
        AutoSettings.Reset();
    });

    protected override void Listen(Wiring wiring) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The place in the list is cast to the mode, so the toggles must stand in the order of the
        // enum's values. A toggle going off is ignored, because the one going on sets the mode.
        foreach (var (mode, toggle) in modes.Index()) toggle.Changed += isOn =>
        {
            if (isOn) AutoSettings.Mode = (AutoPlayMode)mode;
        };
    }

    protected override void Shown() => Refresh();

    protected override void Hidden()
    {
        Question.WithdrawAll(this);
        Preferences.Save();
    }

    void Choose(Action change)
    {
        change();
        Refresh();
    }

    void Refresh()
    {
        // All controls are set silently here, so that showing a setting does not write it again.
        modes[(int)AutoSettings.Mode].SetSilently(true);
        stuckDetectionToggle.SetSilently(AutoSettings.StuckDetection);
        stuckTimeoutSlider.SetSilently(AutoSettings.StuckTimeout);
        hpThresholdSlider.SetSilently(AutoSettings.HealthThreshold * 100);
        mpThresholdSlider.SetSilently(AutoSettings.ManaThreshold * 100);
        // The invariant culture keeps a point in every language, as in 2.5s.
        stuckTimeoutLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{AutoSettings.StuckTimeout:0.0}s");
        // Rounded for display only: a stored 0.354 reads 35%.
        hpThresholdLabel.Text = $"{MathF.Round(AutoSettings.HealthThreshold * 100)}%";
        mpThresholdLabel.Text = $"{MathF.Round(AutoSettings.ManaThreshold * 100)}%";
    }
}
