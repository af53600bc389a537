namespace Qel;

// Whoever has no person's bones is framed by what the camera draws; and what the log says about the size that came of it all.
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
            if (pose?.IsSittingDown is true)
            {
                // Fitted while it is still on its feet, the figure would sit there far too small.
                yield return Wait.While(() => pose?.IsSittingDown is true);
                yield return pose?.CrossFadeOver;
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

    /// <summary>The edges of what is drawn and the column that halves it, in the logical view, and whether the picture cuts it.</summary>
    public readonly record struct Silhouette(float Lo, float Hi, float Left, float Right, float Mid, bool TouchTop, bool TouchSide)
    {
        const int DrawnFromAlpha = 80, FewestDrawn = 24;

        public float Rows => Hi - Lo;
        public float Cols => Right - Left;

        /// <summary>Reads a silhouette from four bytes a pixel, the bottom row first; null when next to nothing is drawn.</summary>
        public static Silhouette? Of(ReadOnlySpan<byte> pixels, int width, int height)
        {
            var drawn = new int[width];
            var lowest = height;
            var highest = -1;
            for (var pixel = 0; pixel < width * height; pixel++)
            {
                if (pixels[pixel * 4 + 3] < DrawnFromAlpha) continue;
                drawn[pixel % width]++;
                lowest = Math.Min(lowest, pixel / width);
                highest = pixel / width;
            }
            var total = drawn.Sum();
            if (total < FewestDrawn) return null;
            var (left, right) = (drawn.AsSpan().IndexOfAnyExcept(0), drawn.AsSpan().LastIndexOfAnyExcept(0));
            var middle = 0;
            for (var passed = drawn[0]; passed < total / 2; passed += drawn[middle]) middle++;
            var (row, col) = (VIEW_H / height, VIEW_W / width);
            return new(lowest * row, (highest + 1) * row, left * col, (right + 1) * col, (middle + 0.5f) * col,
                TouchTop: highest == height - 1, TouchSide: left == 0 || right == width - 1);
        }
    }

    RenderTarget? fitRT;

    /// <summary>Waits for the graphics device, so it reads a small copy, and only while the figure is being framed.</summary>
    public Silhouette? ReadSilhouette()
    {
        const int Smaller = 4, Smallest = 32;
        if (Texture.Live() is not { } picture) return null;
        fitRT ??= new(Math.Max(picture.Width / Smaller, Smallest), Math.Max(picture.Height / Smaller, Smallest), "QelStageFit");
        try
        {
            // Nothing is drawn while nobody looks, and a fit must not read the same old picture again.
            if (!Screen.IsWatched || !IsInView) stageCam.Live()?.DrawNow();
            fitRT.Fill(picture);
            var fitTex = fitRT.Read();
            var silhouette = Silhouette.Of(fitTex.Bytes, fitTex.Width, fitTex.Height);
            fitTex.Destroy();
            return silhouette;
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} pixel read failed", failure);
            return null;
        }
    }

    /// <summary>How long a pose gets to come to rest before it is looked at.</summary>
    const float CheckAfterSeconds = 0.25f;

    /// <summary>Logs what is drawn during the first four seconds: for finding out what makes a figure jump.</summary>
    public bool logSizeTrace;

    void ReportAchievedSize()
    {
        if (box?.MeasurePosed() is not { } posed || PixelsOf(posed) is not ( >= 1 and var height, var width)) return;
        Publish(height, width);
        Log.Info($"{Who} ACHIEVED {height:F0}x{width:F0} design px = {height / VIEW_H:F3} of the texture's {VIEW_H:F0} rows (target fill"
            + $" {figureFillFraction:F3} x multiplier {figureScaleMultiplier:F2} = {figureFillFraction * figureScaleMultiplier:F3})."
            + " Turn figureScaleMultiplier by target/achieved to resize.");
    }

    IEnumerable<Wait?> ReportRefine()
    {
        if (!pixelFit) yield break;
        yield return Wait.RealSeconds(CheckAfterSeconds);
        if (ReadSilhouette() is not { } s) yield break;
        Log.Info($"{Tag} settled float draws {s.Rows:F0} rows ({s.Lo:F0}-{s.Hi:F0}) of {VIEW_H:F0}"
            + " - LEFT ALONE, the open size is the one the player saw.");
    }

    IEnumerable<Wait?> TraceDrawnSize(SceneObject clone)
    {
        const int Reads = 14;
        const float Apart = 0.3f;
        for (var i = 0; i < Reads && clone == cloneRoot.Live(); i++)
        {
            if (ReadSilhouette() is { } s)
            {
                Log.Info($"[QEL Sanctum] TRACE {i * Apart:F1}s: drawn rows {s.Lo:F0}-{s.Hi:F0} = {s.Rows:F0} of {VIEW_H:F0}"
                    + $"{(s.TouchTop ? " CROWN CUT" : "")}{(s.TouchSide ? " SIDE CUT" : "")}, localScale {clone.LocalScale.X:F4}");
            }
            yield return Wait.RealSeconds(Apart);
        }
    }
}
