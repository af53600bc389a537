/*
 * Brings the crest and the rows in one after another and sets the padding that keeps them off the
 * screen's edges. BeginEntrance starts the clock, and StepEntrance sets each opacity from it until
 * the last element has arrived. ApplySafeArea takes the larger of a fixed margin and the unsafe
 * inset plus a gap, then places the crest by the same left and top.
 */
namespace Qel;

// How crest and rows come in, and how they keep clear of a screen's unsafe edges.
sealed partial class LoadingCover
{
    const float StripPadX = 140, StripPadBottom = 60, CrestTop = 72;

    /// <summary>Where the logo stands inside the crest, as shares of its size.</summary>
    const float LogoInsetX = 0.20625f, LogoInsetY = 0.09318182f;

    readonly Element?[] entering;
    readonly Element? strip, crestBox;
    double entranceAt;
    bool entranceDone = true;

    void BeginEntrance()
    {
        entranceAt = Clock.UnscaledTime;
        entranceDone = false;
        Opacity = 0;
        StepEntrance();
    }

    void StepEntrance()
    {
        if (entranceDone) return;
        // The last element starts latest, so its arrival ends the entrance for all.
        entranceDone = WayIn(entering.Length - 1) >= 1;
        for (var i = 0; i < entering.Length; i++) entering[i]?.Style.Opacity = entranceDone ? null : 1 - MathF.Pow(1 - WayIn(i), 2);
    }

    /// <summary>
    /// Turn 0 runs from 0.1 s to 0.55 s, turn 3 from 0.37 s to 0.82 s.
    /// </summary>
    float WayIn(int turn) => Maths.Clamp01((float)(Clock.UnscaledTime - entranceAt - 0.1 - 0.09 * turn) / 0.45f);

    void ApplySafeArea()
    {
        if (root.Panel is not { } panel || strip is null) return;
        var unsafeEdges = Insets(panel);
        var (left, top) = (MathF.Max(unsafeEdges.Left + 28, StripPadX), MathF.Max(unsafeEdges.Top + 24, CrestTop));
        strip.Style.PaddingLeft = left;
        strip.Style.PaddingRight = MathF.Max(unsafeEdges.Right + 28, StripPadX);
        strip.Style.PaddingBottom = MathF.Max(unsafeEdges.Bottom + 20, StripPadBottom);
        // The logo, not its box, must meet the margin: with left 140 and a box 400 wide, the box
        // goes to 57.5.
        if (crestBox is not { Box: { Width: > 0, Height: > 0 } box }) return;
        (crestBox.Style.Left, crestBox.Style.Top) = (left - LogoInsetX * box.Width, top - LogoInsetY * box.Height);
    }

    static Sides<float> Insets(Panel panel)
    {
        var tried = QelSceneLoaderUI.SimulateInsets;
        if (tried == default) return panel.SafeInsets;
        return panel.InsetsOf(new(tried.X, tried.W, Screen.Width - tried.X - tried.Z, Screen.Height - tried.Y - tried.W));
    }
}
