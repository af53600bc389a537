using System.Globalization;

namespace Selvane;

static class VolumeSlider
{
    /// <summary>Lets a slider show and set one of the volumes in percent, whichever window has changed it last.</summary>
    public static void Follow(this CanvasSlider slider, Wiring wiring, AudioChannel channel, CanvasLabel? label = null)
    {
        (slider.Low, slider.High, slider.InWholeSteps) = (0, 100, true);
        slider.Changed += Set;
        wiring.AtEnd(() => slider.Changed -= Set);
        wiring.Event(AudioChannel.Changed, Show);
        Show();

        void Set(float percent) => channel.Percent = percent;

        void Show()
        {
            slider.SetSilently(MathF.Round(channel.Percent));
            label?.Text = string.Create(CultureInfo.InvariantCulture, $"{slider.Value:0}%");
        }
    }
}
