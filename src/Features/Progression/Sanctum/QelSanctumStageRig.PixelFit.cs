namespace Qel;

// Whoever has no person's bones is framed by what the camera draws.
public sealed partial class QelSanctumStageRig
{
    public bool pixelFit = true;
    /// <summary>The rows that stay free above the drawing, and the share of the view's width that it may take.</summary>
    public float pixelFitHeadroom = 104, pixelFitWidth = 0.94f;

    void StartPixelFit()
    {
        if (!pixelFit) return;
        PixelPreFit();
        fitCo = StartRoutine(PixelSnap());
    }

    /// <summary>A drawing that the picture cuts is larger than it reads, so it shrinks in any case.</summary>
    Placement? FitStep(Silhouette s)
    {
        if (s.Rows < FewestMeasuredRows) return null;
        var widest = Math.Clamp(pixelFitWidth, 0.5f, 1) * VIEW_W;
        var k = MathF.Min(RowsUpTo(FitTopRow) / s.Rows, widest / MathF.Max(s.Cols, 1));
        if (s.TouchTop) k = MathF.Min(k, 0.86f);
        if (s.TouchSide) k = MathF.Min(k, 0.9f);
        return Plan(k, s.Lo, s.Mid);
    }

    void PixelPreFit()
    {
        const string Later = "the settle pass carries the fit.";
        try
        {
            stageCam!.DrawNow();
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} the pixel pre-fit could not render - {Later}", failure);
            return;
        }
        if (ReadSilhouette() is not { } drawn)
        {
            Log.Warning($"{Who} drew nothing readable on the pre-fit render - {Later}");
            return;
        }
        if (FitStep(drawn) is not { } step) return;
        ApplyPixelStep(step, drawn, "pre-fit");
        PublishFit(drawn, "open");
    }

    IEnumerable<Wait?> PixelSnap()
    {
        const int Passes = 4;
        for (var pass = 0; pass < Passes; pass++)
        {
            // By then the camera has drawn the figure as it was last placed.
            yield return Wait.Frames(2);
            if (sittingDown)
            {
                // Fitted while it is still on its feet, the figure would sit there far too small.
                yield return Wait.While(() => sittingDown);
                yield return CrossFadeOver;
            }
            if (ReadSilhouette() is not { } drawn || FitStep(drawn) is not { } step) yield break;
            var fits = MathF.Abs(step.K - 1) < 0.03f && step.Slide.Length < 0.015f && !drawn.TouchTop;
            if (!fits) ApplyPixelStep(step, drawn, $"snap {pass}");
            if (!fits && pass < Passes - 1) continue;
            PublishFit(drawn, "snap");
            yield break;
        }
    }

    void ApplyPixelStep(Placement step, Silhouette s, string pass)
    {
        Apply(step);
        Log.Info($"{Tag} pixel {pass}: drawn {s.Rows:F0} rows ({s.Lo:F0}-{s.Hi:F0}), x{step.K:F3}, {step.Move}{(s.TouchTop ? " [crown cut]" : "")}.");
    }

    void PublishFit(Silhouette s, string tag)
    {
        PixelFitted = true;
        Publish(s.Rows, s.Cols);
        Log.Info($"{Who} PIXEL FIT ({tag}): drawn {s.Rows:F0}x{s.Cols:F0} logical px, rows {s.Lo:F0}-{s.Hi:F0} of {VIEW_H:F0},"
            + $" mass centre col {s.Mid:F0} (centre {CentreCol:F0}){(s.TouchTop ? ", CROWN CUT" : "")}{(s.TouchSide ? ", SIDE CUT" : "")}.");
    }
}
