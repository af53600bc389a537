/*
 * Plays an upgrade as one routine: focus, charge and flash, then a wait for the answer, then the
 * outcome and the result text. BeginServerOperation starts it and ResolveFromServer only leaves
 * the answer in two flags, which the routine polls once the flash is over. A skip shortens what
 * comes before the answer, but does not replace the answer. Both the full and the shortened way
 * end in Complete, which unblocks the input and raises the events; a reset ends the show without
 * them.
 */
namespace Qel;

/// <summary>
/// The show around an improvement that the server decides: while its answer is on the way the item is charged, and only the answer lets
/// success or failure be seen. Nothing below can be pressed meanwhile.
/// </summary>
public sealed class VelmoorUpgradeSequence : CanvasPart
{
    public enum PresentationState { Idle, Charging, WaitingForServer, Resolving, Complete }

    public CanvasGroup? interactionBlocker, chargeLayer, flashLayer, successLayer, failureLayer, resultLayer;
    public CanvasBox? focusItem, chargeCore, fullScreenBurst;
    public List<CanvasBox> clockwiseRings = [], counterClockwiseRings = [], radialRays = [];
    public List<CanvasGraphic> goldPulseGraphics = [];
    public CanvasLabel? resultTitle;
    public string successResultText = "ENHANCEMENT SUCCESSFUL", failureResultText = "ENHANCEMENT FAILED";
    /// <summary>In seconds.</summary>
    public float focusDuration = 0.35f, chargeDuration = 0.85f, flashDuration = 0.15f, resolveDuration = 0.48f, resultRevealDuration = 0.25f;
    /// <summary>In degrees a second.</summary>
    public float ringRotationSpeed = 150;

    /// <summary>How far the core, the burst and the lights are down when nothing is charged.</summary>
    const float LeastCore = 0.12f, LeastBurst = 0.72f, LeastLight = 0.16f;

    Routine? sequence, demo;
    /// <summary>
    /// The answer counts only while hasServerResult is true. A skip stays in force until the next
    /// start or reset.
    /// </summary>
    bool hasServerResult, serverSucceeded, skipRequested;
    GlowingGraphics? lights;
    /// <summary>
    /// The core and the burst are measured once, at creation; the focus item anew in each run, as
    /// its size may differ by then.
    /// </summary>
    Vector3 focusScale = Vector3.One, coreScale = Vector3.One, burstScale = Vector3.One;

    public event Action? onChargeStarted, onSuccessShown, onFailureShown, onPresentationComplete;

    public PresentationState State { get; private set; }
    public bool IsPlaying => State is not (PresentationState.Idle or PresentationState.Complete);

    /// <summary>The request has just been sent.</summary>
    public void BeginServerOperation()
    {
        // Comes first because it goes by the State of the run before, and gives the item its size
        // back before the new run measures it.
        StopSequence();
        hasServerResult = false;
        serverSucceeded = false;
        skipRequested = false;
        ResetVisualLayers();
        Block(true);
        sequence = StartRoutine(RunSequence());
    }

    /// <summary>May come at any time. The charge is never cut short by it.</summary>
    public void ResolveFromServer(bool succeeded)
    {
        serverSucceeded = succeeded;
        hasServerResult = true;
        // With no run under way nobody polls the flags, so the result is shown at once.
        if (!IsPlaying) ShowFinalImmediately();
    }

    public void SkipPresentation()
    {
        // Ends the skippable phases at their next check. Asked for during the wait, it still drops
        // the animated outcome; once that is playing, it changes nothing.
        skipRequested = true;
        Fade(0, chargeLayer, flashLayer);
    }

    public void PlayDemoSuccess() => PlayDemo(true);
    public void PlayDemoFailure() => PlayDemo(false);

    public void ResetPresentation()
    {
        // A demo still waiting would otherwise deliver its result after the reset and show it on
        // an idle screen.
        demo?.Stop();
        StopSequence();
        hasServerResult = false;
        serverSucceeded = false;
        skipRequested = false;
        State = PresentationState.Idle;
        ResetVisualLayers();
        Block(false);
    }

    protected override void OnCreated()
    {
        lights = new(goldPulseGraphics);
        coreScale = chargeCore?.Object.LocalScale ?? coreScale;
        burstScale = fullScreenBurst?.Object.LocalScale ?? burstScale;
        // Only now, since the reset dims the lights and shrinks the core and the burst: measured
        // after it, they would keep those values as their own.
        ResetPresentation();
    }

    protected override void OnDisabled() => ResetPresentation();

    IEnumerable<Wait?> RunSequence()
    {
        State = PresentationState.Charging;
        Guarded.Raise(onChargeStarted);
        focusScale = focusItem?.Object.LocalScale ?? Vector3.One;

        foreach (var (t, elapsed) in Phase(focusDuration, canSkip: true))
        {
            var eased = Easing.OutCubic(t);
            Fade(eased, chargeLayer);
            SwellFocus(1 + 0.08f * eased);
            Charge(0.28f * eased, light: 0.55f * eased, spin: 0.2f + 0.45f * eased);
            GrowRays(0.22f * eased, elapsed);
            yield return null;
        }
        // Starts where the focus phase ended: core 0.28, light 0.55, spin 0.65 and swelling 1.08,
        // so that none of these jumps.
        foreach (var (t, elapsed) in Phase(chargeDuration, canSkip: true))
        {
            var eased = Easing.InCubic(t);
            Charge(0.28f + 0.72f * eased, light: 0.55f + 0.45f * t, spin: 0.65f + t);
            GrowRays(eased, elapsed + focusDuration);
            SwellFocus(1.08f + 0.025f * MathF.Sin(t * MathF.PI * 6));
            yield return null;
        }
        foreach (var (t, _) in Phase(flashDuration, canSkip: true))
        {
            Fade(MathF.Sin(t * MathF.PI), flashLayer);
            fullScreenBurst?.Object.LocalScale = burstScale * (LeastBurst + 0.5f * Easing.OutCubic(t));
            Charge(1, light: 1, spin: 1.8f);
            yield return null;
        }
        Fade(0, chargeLayer, flashLayer);
        // Done while State is still Charging, the only state in which StopSequence would restore
        // the size.
        SwellFocus(1);

        // The wait has no time limit, and the blocker stays up until an answer comes or the
        // presentation is reset.
        State = PresentationState.WaitingForServer;
        while (!hasServerResult) yield return null;
        if (skipRequested)
        {
            ShowFinalImmediately();
            yield break;
        }

        State = PresentationState.Resolving;
        TellResult();
        var outcome = serverSucceeded ? successLayer : failureLayer;
        foreach (var (t, _) in Phase(resolveDuration))
        {
            // It ends half lit, behind the words.
            Fade(MathF.Sin(Easing.OutCubic(t) * MathF.PI * 0.82f), outcome);
            yield return null;
        }
        foreach (var (t, _) in Phase(resultRevealDuration))
        {
            Fade(Easing.OutCubic(t), resultLayer);
            yield return null;
        }
        Fade(0, outcome);
        Complete();
    }

    /// <summary>A share of its time for each frame, the last being the whole.</summary>
    IEnumerable<(float Share, float Elapsed)> Phase(float duration, bool canSkip = false)
    {
        // A duration of 0 yields nothing, so nothing is divided by it. With 0.35 and frames of 0.2
        // the shares are 0.57 and 1, while the elapsed time runs on to 0.4. A skipped phase ends
        // without its share of 1.
        for (var elapsed = 0f; elapsed < duration && !(canSkip && skipRequested);)
        {
            elapsed += Clock.UnscaledStep;
            yield return (Maths.Clamp01(elapsed / duration), elapsed);
        }
    }

    void PlayDemo(bool succeeds)
    {
        demo?.Stop();
        demo = StartRoutine(Play());

        IEnumerable<Wait?> Play()
        {
            BeginServerOperation();
            // Waits out the three phases and 0.2 seconds more, 1.55 with the default times, so
            // that the wait for the server is seen too.
            yield return Wait.RealSeconds(focusDuration + chargeDuration + flashDuration + 0.2f);
            ResolveFromServer(succeeds);
        }
    }

    void ShowFinalImmediately()
    {
        TellResult();
        Fade(0, chargeLayer, flashLayer, successLayer, failureLayer);
        Fade(1, resultLayer);
        Complete();
    }

    void TellResult() => resultTitle?.Text = serverSucceeded ? successResultText : failureResultText;

    void Complete()
    {
        // State and blocker are settled before the events, so that a handler finds IsPlaying false
        // and may start the next run.
        State = PresentationState.Complete;
        Block(false);
        Guarded.Raise(serverSucceeded ? onSuccessShown : onFailureShown);
        Guarded.Raise(onPresentationComplete);
    }

    /// <summary>Ends the sequence, and gives the item its size back: one that is stopped while it is swollen would leave it so.</summary>
    void StopSequence()
    {
        if (State == PresentationState.Charging) SwellFocus(1);
        sequence?.Stop();
    }

    void ResetVisualLayers()
    {
        Fade(0, chargeLayer, flashLayer, successLayer, failureLayer, resultLayer);
        chargeCore?.Object.LocalScale = coreScale * LeastCore;
        fullScreenBurst?.Object.LocalScale = burstScale * LeastBurst;
        foreach (var ray in radialRays) ray.Live()?.Object.LocalScale = new(1, 0.04f, 1);
        lights?.Shine(0, LeastLight);
    }

    void Block(bool isOn) => interactionBlocker?.Shown = interactionBlocker.Interactable = isOn;

    static void Fade(float opacity, params ReadOnlySpan<CanvasGroup?> layers)
    {
        foreach (var layer in layers) layer.Live()?.Opacity = opacity;
    }

    void SwellFocus(float by) => focusItem?.Object.LocalScale = focusScale * by;

    /// <summary>
    /// Turns the rings by one frame's step, so it is to be called once a frame. A core of 0 gives
    /// the resting size 0.12; a core of 1 gives 1.18, shivering by 4.5 percent either way.
    /// </summary>
    void Charge(float core, float light, float spin)
    {
        RingTurner.Turn(clockwiseRings, counterClockwiseRings, ringRotationSpeed * spin * Clock.UnscaledStep);
        var shiver = 1 + 0.045f * core * MathF.Sin((float)Clock.UnscaledTime * 24);
        chargeCore?.Object.LocalScale = coreScale * ((LeastCore + 1.06f * core) * shiver);
        lights!.Shine(light, LeastLight);
    }

    /// <summary>They set out one after another, and flicker at different speeds.</summary>
    void GrowRays(float amount, float elapsed)
    {
        foreach (var (place, ray) in radialRays.Index())
        {
            // Starts stay below 0.34: 0, 0.173, 0.006 and so on. With an amount of 0.22 the second
            // ray has grown by (0.22 - 0.173) / 0.827, about 0.06; at 1 all are fully grown.
            var start = Maths.Repeat(place * 0.173f, 0.34f);
            var grown = Maths.Clamp01((amount - start) / (1 - start));
            var flicker = MathF.Sin(place * 1.91f + (place % 7 + 17) * elapsed);
            ray.Live()?.Object.LocalScale = new(0.55f + 0.65f * grown, (0.84f + 0.16f * flicker) * (0.04f + 0.96f * Easing.OutCubic(grown)), 1);
        }
    }
}
