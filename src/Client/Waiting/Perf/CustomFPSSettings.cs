/*
 * Ties three toggles to the rates 30, 60 and 120: the stored rate decides which is on at the
 * start, and switching one on passes its rate to the FrameRateManager.
 */
namespace Selvane;

/// <summary>Three switches for the frame rate. For a rate that none of them stands for, none is on.</summary>
public sealed class CustomFPSSettings : Component
{
    public CanvasToggle? fps30Toggle, fps60Toggle, fps120Toggle;

    (CanvasToggle? Toggle, int Rate)[] Choices => [(fps30Toggle, 30), (fps60Toggle, 60), (fps120Toggle, 120)];

    public void SetFPS(int rate)
    {
        if (FrameRateManager.Instance is { } manager) manager.ChangeFrameRate(rate);
        else Log.Error("FrameRateManager instance not found! Make sure FrameRateManager is in your first scene.", this);
    }

    public void UpdateTogglesBasedOnSavedFPS(int fps)
    {
        foreach (var (toggle, rate) in Choices) toggle?.SetSilently(rate == fps);
    }

    protected override void OnStarted()
    {
        UpdateTogglesBasedOnSavedFPS(DisplayPreferences.FrameRate);
        // Attached only after the toggles show the stored rate, so showing it cannot call SetFPS.
        // A toggle going off is ignored.
        foreach (var (toggle, rate) in Choices) toggle?.Changed += isOn =>
        {
            if (isOn) SetFPS(rate);
        };
    }
}
