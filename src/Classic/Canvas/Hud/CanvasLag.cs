namespace Selvane;

/// <summary>How good the connection is, and how long the battery will last.</summary>
public sealed class CanvasLag : CanvasPart
{
    static readonly Colour good = new(0, 1, 0), poor = new(1, 0, 0);

    /// <summary>In seconds.</summary>
    public float updateInterval = 0.5f;

    /// <summary>The slowest connection that is still good, in milliseconds.</summary>
    public int lagThreshold = 505;

    public CanvasLabel? textOutput, RichTextOutput, batteryTextOutput, RichBatteryTextOutput;

    /// <summary>Goes over to the colour of the connection little by little.</summary>
    public CanvasPicture? connectionStatusImage;
    public float colorTransitionSpeed = 2;

    /// <summary>The sign of the battery, which is only there on a machine that has one.</summary>
    public SceneObject? battery;
    public CanvasSlider? batteryFillImage;

    float timeleft;

    /// <summary>The share in whole percent; a half goes to the even one.</summary>
    public static int Percent(float level) => (int)MathF.Round(level * 100);

    protected override void OnFrame()
    {
        timeleft -= Clock.Step;
        if (timeleft > 0) return;
        timeleft = updateInterval;
        ShowConnection((int)MathF.Round(NetworkAPI.GetLag() * 1000));
        ShowBattery(Device.Battery);
    }

    public void ShowConnection(int milliseconds)
    {
        var isPoor = milliseconds > lagThreshold;
        (textOutput, RichTextOutput).Write(Translations.Say(isPoor ? "Poor" : "Good"));
        if (connectionStatusImage is { } light)
            light.Colour = Colour.Lerp(light.Colour, isPoor ? poor : good, Math.Clamp(Clock.Step * colorTransitionSpeed, 0, 1));
    }

    void ShowBattery(float level)
    {
        battery?.Active = level >= 0;
        if (level < 0) return;
        var percent = Percent(level);
        (batteryTextOutput, RichBatteryTextOutput).Write($"{percent}%");
        batteryFillImage?.SetSilently(level);
        (batteryFillImage?.Fill?.Get<CanvasPicture>())?.Colour = percent < 21 ? poor : good;
    }
}
