/*
 * Draws the longest active cooldown of the icon's thing as a picture that empties and a caption
 * that counts down. RunCooldownUpdate clears the old display and starts the UpdateCooldown
 * routine, which redraws once a frame until the time is up.
 */
namespace Selvane;

public sealed partial class CanvasSelvaneActivatable
{
    /// <summary>
    /// The bounds themselves stay in the smaller unit: 60 seconds read "60s", 61 read "1m".
    /// </summary>
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>Without it the icon shows no cooldown at all.</summary>
    public CanvasPicture? cooldownImage;

    public CanvasLabel? cooldownText;

    Routine? cor;

    /// <summary>Whether a cooldown is being counted.</summary>
    public bool cooldownRun => cor is { IsRunning: true };

    /// <summary>The time that is left, in its largest unit. Halves go to the even second.</summary>
    public static string CooldownCaption(double seconds) => (long)Math.Round(seconds) switch
    {
        > Day and var left => $"{left / Day}d",
        > Hour and var left => $"{left / Hour}h",
        > Minute and var left => $"{left / Minute}m",
        > 0 and var left => $"{left}s",
        _ => "",
    };

    public void RunCooldownUpdate()
    {
        if (cooldownImage is null) return;
        // Stops the earlier routine first, so that two never write to the same picture.
        EndCooldown();
        if (IsActive && activatableObject?.GetLongestActiveCooldown() is not null) cor = StartRoutine(UpdateCooldown());
    }

    public IEnumerator<Wait?> UpdateCooldown()
    {
        if (cooldownImage is null || activatableObject?.GetLongestActiveCooldown() is not { } cooldown) yield break;
        // NaN equals nothing, so the first pass writes the caption; later ones do so only when the
        // rounded second changes.
        for (var written = double.NaN; cooldown.expiration - Clock.Time is > 0 and var left;)
        {
            cooldownImage.FillAmount = (float)(left / cooldown.length);
            if (Math.Round(left) != written) cooldownText?.Text = CooldownCaption(written = Math.Round(left));
            yield return null;
        }
        ShowNoCooldown();
    }

    void EndCooldown()
    {
        cor?.Stop();
        ShowNoCooldown();
    }

    void ShowNoCooldown()
    {
        cooldownImage?.FillAmount = 0;
        cooldownText?.Text = "";
    }
}
