/*
 * Shows a claim piece's building progress as a fill, a count and a time left, estimated forward
 * from the time the piece last reported. setClaimObject binds the bar to a piece and places it
 * once; from then on Look runs on each beat, refreshes through UpdateProgressBar and switches the
 * canvas. The two share value and valueMax, which hold the reported state, not the estimate that
 * is drawn.
 */
namespace Selvane;

/// <summary>How far a piece of a claim is built, and how long it will still take.</summary>
public sealed class SelvaneProgressBar : Component
{
    /// <summary>Seconds between two looks at the clock.</summary>
    const float Beat = 0.1f;

    public CanvasSlider? fillImage;
    public CanvasLabel? fillText, timeText;
    /// <summary>From further off it is not shown; in metres.</summary>
    public float renderDistance = 50;

    ClaimObject? cObject;
    float value, valueMax;

    public void setClaimObject(ClaimObject piece)
    {
        cObject = piece;
        Object.Position = piece.Object.Position + piece.positionProgressBar;
        UpdateProgressBar();
    }

    public void UpdateProgressBar()
    {
        if (cObject.Live() is not { } piece) return;
        value = piece.currentTime / 1000;
        valueMax = piece.totalTime / 1000;
        // Keeps the division below from a zero total. The old texts stay, but Look hides the
        // canvas by the same two tests.
        if (valueMax <= 0 || value >= valueMax) return;
        var since = (float)(Clock.Time - piece.lastBuildTimeUpdate);
        // With 30 of 60 reported 5 seconds ago at speed 2, done is 40, the fill two thirds, and
        // the time left 20 / 2 = 10.
        var done = MathF.Min(value + since * (float)piece.timeSpeed, valueMax);
        fillImage?.SetSilently(done / valueMax);
        fillText?.Text = $"{MathF.Floor(done)} / {MathF.Round(valueMax)}";
        timeText?.Text = piece.timeSpeed > 0 ? TimeLeft((valueMax - done) / piece.timeSpeed) : "";
    }

    /// <summary>Seconds as "1:02:05", "1:05" or "9"; nothing below one.</summary>
    public static string TimeLeft(double seconds)
    {
        var (hours, minutes) = (0L, 0L);
        // 3725 gives 1 hour and leaves 125, which gives 2 minutes and leaves 5: "1:02:05".
        if (seconds > 3600) (hours, seconds) = ((long)(seconds / 3600), seconds % 3600);
        if (seconds > 60) (minutes, seconds) = ((long)seconds / 60, seconds % 60);
        return (hours, minutes, (int)seconds) switch
        {
            ( >= 1, _, var rest) => $"{hours}:{minutes:00}:{rest:00}",
            (_, >= 1, var rest) => $"{minutes}:{rest:00}",
            (_, _, >= 1 and var rest) => $"{rest}",
            _ => "",
        };
    }

    protected override void OnStarted() => Every(Beat, Look);

    void Look()
    {
        if (Get<Canvas>() is not { } canvas || Camera.Main is not { } camera) return;
        UpdateProgressBar();
        var distance = Vector3.Distance(camera.Object.Position, Object.Position);
        // Tests the reported value, so a bar whose estimate is already full stays up until the
        // piece itself reports the end.
        canvas.Enabled = valueMax > 0 && value < valueMax && distance < renderDistance;
        if (canvas.Enabled) ClaimObject.KeepLegible(Object, distance);
    }
}
