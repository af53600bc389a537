using System.Globalization;

namespace Selvane;

/// <summary>The frame rate, for players who have asked for it in the settings.</summary>
public sealed class CanvasFps : CanvasPart
{
    readonly FrameRateSample sample = new();

    /// <summary>In seconds.</summary>
    public float updateInterval = 0.5f;

    /// <summary>With the frame rate in place of the {0}.</summary>
    public string displayFormat = "{0:F1} FPS";
    public CanvasLabel? fpsTextOutput, RichFpsTextOutput;

    /// <summary>The colour of a rate as it is written: 29.97 reads "30.0", and is as good.</summary>
    public static Colour ColourOf(float rate) => MathF.Round(rate, 1) switch
    {
        < 10 => new(1, 0, 0),
        < 30 => Colour.FromBytes(255, 235, 4),
        _ => new(0, 1, 0),
    };

    protected override void OnFrame()
    {
        if (SelvaneSettings.Instance?.GetVideoSettings().fps is not true)
        {
            (fpsTextOutput, RichFpsTextOutput).Write("");
            return;
        }
        if (sample.Next(updateInterval) is not { } rate) return;
        (fpsTextOutput, RichFpsTextOutput).Write(string.Format(CultureInfo.InvariantCulture, displayFormat, rate));
        (fpsTextOutput, RichFpsTextOutput).Tint(ColourOf(rate));
    }
}
