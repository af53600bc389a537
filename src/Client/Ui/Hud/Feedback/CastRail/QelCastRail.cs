/*
 * Holds the state of the one cast and moves it through its phases. Begin starts it, Tick runs it,
 * and Finish or Break leaves the result in sight for a moment before Hide clears everything.
 * Server news and StartCast both come in through Begin, so the newest cast wins. Progress goes by
 * game time, the hold afterwards by unscaled time. The duel's clock only shares the Tick and is
 * otherwise apart.
 */
using Selvane;

namespace Qel;

/// <summary>Shows the one cast that the player is busy with, and the clock of a duel or an arena.</summary>
public sealed partial class QelCastRail : HudPiece<QelCastRail>
{
    const float SortingOrder = 31700;
    const float BrokenHoldSeconds = 0.6f, DoneHoldSeconds = 0.25f, ShortestCast = 0.01f;

    enum Phase { Hidden, Running, Done, Broken }

    CastBar? bar;
    DuelBar? duel;
    Phase phase;
    /// <summary>In game time.</summary>
    double castStart, castEnd;
    /// <summary>Until when, in unscaled time, a cast that is done or broken stays in sight.</summary>
    double holdUntil;

    /// <summary>Set while the plate of a dungeon run is up, so that the bar makes way.</summary>
    public static bool HourTabUp { get; set; }

    /// <summary>
    /// Still true while a broken cast is held in sight, unlike IsChanneling.
    /// </summary>
    public static bool IsCasting => Instance is { phase: not Phase.Hidden };

    public static bool IsChanneling => Instance is { phase: Phase.Running or Phase.Done };

    protected override string DuplicateWarning => "[Qel Cast Rail] duplicate host retired; the first rail remains authoritative.";

    bool HasTimeLeft => phase != Phase.Hidden && Clock.Time < castEnd;

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "hud/cast-rail", "Cast Rail", SortingOrder);
        owner.Add<QelCastRail>();
    }

    protected override void Bind(Element screen, Wiring wiring)
    {
        bar = new(screen);
        duel = new(screen);
        bar.Wire(wiring, cancel: TapCancel, strike: TapStrike);
        duel.Wire(wiring);
        wiring.Event(EVENTS.CASTING_STARTED, OnCastingStarted);
        wiring.Event(EVENTS.CASTING_CANCELLED, OnCastingCancelled);
        wiring.Event(EVENTS.START_POWER_UP, OnChargeBegun);
        wiring.Event(EVENTS.CANCEL_POWER_UP, OnChargeEnded);
        wiring.Reply("sv.QEL_RECALL", HandleRecall);
        // Starts from a known state: no cast, no owner and no marks on the bar.
        Hide();
    }

    protected override void Tick()
    {
        bar!.Lift(HourTabUp && !QelDesktopMode.On);
        if (phase == Phase.Running) Run(bar);
        else if (phase != Phase.Hidden && Clock.UnscaledTime >= holdUntil) Hide();
        duel!.Tick();
    }

    /// <summary>
    /// A cast of 4 seconds begun at 100 stands at 0.25 with 3 seconds left at 101. When full, a
    /// server's cast is simply hidden, while a handed-in one is judged by RunExplicit.
    /// </summary>
    void Run(CastBar bar)
    {
        var progress = Maths.Clamp01((float)((Clock.Time - castStart) / (castEnd - castStart)));
        var left = (float)Math.Max(castEnd - Clock.Time, 0);
        if (explicitSpec is { } spec) RunExplicit(bar, spec, progress, left);
        else if (progress < 1) bar.ShowProgress(progress, left);
        else Hide();
    }

    /// <summary>Takes the place of whatever runs.</summary>
    void Begin(string verb, string name, float seconds, Picture? icon = null)
    {
        // Drops the former owner's token, so that its late EndCast cannot end the new cast. It
        // also clears the spec and unstuckActive, which callers must therefore set after Begin.
        Hide();
        phase = Phase.Running;
        castStart = Clock.Time;
        // The least length keeps the end after the start, so that Run never divides by zero.
        castEnd = Clock.Time + MathF.Max(seconds, ShortestCast);
        bar?.Show(verb, name, icon);
        bar?.ShowProgress(0, MathF.Max(seconds, 0));
    }

    void Finish()
    {
        phase = Phase.Done;
        holdUntil = Clock.UnscaledTime + DoneHoldSeconds;
        bar?.ShowDone();
    }

    void Break()
    {
        phase = Phase.Broken;
        holdUntil = Clock.UnscaledTime + BrokenHoldSeconds;
        bar?.ShowBroken();
    }

    /// <summary>
    /// For a cancellation that may come late: a cast whose time is already up vanishes instead of
    /// being shown as interrupted.
    /// </summary>
    void BreakOrHide()
    {
        if (HasTimeLeft) Break();
        else Hide();
    }

    void Hide()
    {
        phase = Phase.Hidden;
        unstuckActive = false;
        explicitSpec = null;
        explicitToken = 0;
        bar?.Hide();
    }
}
