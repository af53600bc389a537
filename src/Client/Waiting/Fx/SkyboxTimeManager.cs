/*
 * Turns the time since OnStarted into a share of the cycle, the share into a time of day, and that
 * into a tint on the sky material. UpdateColor is the one place that changes state and colour
 * together; OnFrame calls it only when the time of day changes.
 */
namespace Selvane;

/// <summary>Tints a sky by day, in the evening and at night, on a clock of its own.</summary>
public sealed class SkyboxTimeManager : Component
{
    public enum TimeOfDay { Day, Evening, Night }

    public Material? skyboxMaterial;
    public Colour dayTint = new(0.7f, 0.85f, 1), eveningTint = new(1, 0.7f, 0.6f), nightTint = new(0.4f, 0.6f, 0.7f);
    /// <summary>In seconds.</summary>
    public float cycleDuration = 240;
    /// <summary>Shares of the cycle. The night is the rest.</summary>
    public float dayDuration = 0.4f, eveningDuration = 0.3f;

    double start;

    public TimeOfDay currentState { get; private set; }
    public Colour currentColor { get; private set; }
    public string currentTimePeriod => $"{currentState}";

    /// <summary>
    /// While the component is enabled, a time set here lasts until the next OnFrame, which goes by
    /// the clock again.
    /// </summary>
    public void SetTimeOfDay(int timeIndex) => UpdateColor((TimeOfDay)timeIndex);

    public void UpdateColor(TimeOfDay timeOfDay)
    {
        currentState = timeOfDay;
        currentColor = timeOfDay switch
        {
            TimeOfDay.Day => dayTint,
            TimeOfDay.Evening => eveningTint,
            TimeOfDay.Night => nightTint,
            _ => currentColor,
        };
        skyboxMaterial.Live()?.Set("_Tint", currentColor);
    }

    protected override void OnStarted()
    {
        if (skyboxMaterial.Live() is not { } sky)
        {
            Log.Error("SkyboxTimeManager: Skybox Material is not assigned!", this);
            Enabled = false;
            return;
        }
        start = Clock.Time;
        // Needed because currentState already begins as Day: OnFrame would see no change and leave
        // the first day untinted.
        UpdateColor(TimeOfDay.Day);
        Sky.Material = sky;
    }

    protected override void OnFrame()
    {
        var share = cycleDuration > 0 ? (Clock.Time - start) % cycleDuration / cycleDuration : 0;
        // With 240 seconds and shares of 0.4 and 0.3, day lasts to 96 seconds, evening to 168 and
        // night to 240.
        var now = share < dayDuration ? TimeOfDay.Day : share < dayDuration + eveningDuration ? TimeOfDay.Evening : TimeOfDay.Night;
        if (now != currentState) UpdateColor(now);
    }
}
