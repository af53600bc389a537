/*
 * Runs a charge bar between two events: START_POWER_UP carries the length in milliseconds as its
 * second argument and leads to Begin, CANCEL_POWER_UP leads to End. While the image is enabled,
 * OnFrame derives the fill from startTime and endTime. Reaching endTime does not hide the bar.
 */
using System.Globalization;

namespace Selvane;

/// <summary>Fills while an ability is charged.</summary>
public sealed class CanvasPowerUp : ListeningComponent
{
    /// <summary>In milliseconds: it is full so long before the charge is let go.</summary>
    const int Lead = 100;

    public CanvasPicture? image;
    /// <summary>Shown meanwhile.</summary>
    public SceneObject? gameObject;
    public float startTime, endTime;

    protected override void OnCreated() => End();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.START_POWER_UP, charge =>
        {
            // A missing or unreadable length leaves the bar as it was.
            if (long.TryParse(charge.eventArgs.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var length)) Begin(length);
        });
        wiring.Event(EVENTS.CANCEL_POWER_UP, End);
    }

    protected override void OnFrame()
    {
        if (image is { Enabled: true }) image.FillAmount = endTime > startTime ? ((float)Clock.Time - startTime) / (endTime - startTime) : 1;
    }

    void Begin(long length)
    {
        image?.Enabled = true;
        startTime = (float)Clock.Time;
        // A length of 2000 gives 1.9 seconds. With 100 or less the end is not after the start, and
        // OnFrame then shows a full bar instead of dividing by zero.
        endTime = startTime + (length - Lead) / 1000f;
        gameObject?.Active = true;
    }

    void End()
    {
        image?.FillAmount = 0;
        image?.Enabled = false;
        gameObject?.Active = false;
    }
}
