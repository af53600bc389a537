namespace Selvane;

/// <summary>A bar for one of the stats that run out, such as health, with "48210/58110" written over it.</summary>
public class UISelvaneVitalityStatProgressBar : UIProgressBar
{
    public UISelvaneVitalityStatProgressBar()
    {
        containerClass = "VitalityStatSlider-container";
        backgroundClass = "VitalityStatSlider-background";
        progressBarClass = "VitalityStatSlider-progressBar";
        titleContainerClass = "VitalityStatSlider-title-container";
        titleClass = "VitalityStatSlider-title";
    }

    /// <summary>The property that it shows; its most stands in the one with "-max" behind.</summary>
    public string vitalityStatName { get; set; } = "health";

    /// <summary>A bar for what the character does not have is not there.</summary>
    public void Show(float value, float max)
    {
        Displayed = max > 0;
        if (max <= 0 || (value, max) == (Value, High)) return;
        High = max;
        Value = value;
    }
}
