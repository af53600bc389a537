namespace Qel;

/// <summary>Loops the staged effect below it while it should be seen: at its time of day, and while the camera is near.</summary>
public sealed class OndaraFieldEffect : Component
{
    public enum When { Always, Day, Night }

    const float CheckSeconds = 0.25f, ClockSeconds = 1, Dawn = 6, Dusk = 18;

    /// <summary>Tells the night in place of the scene's sky.</summary>
    public static Func<bool>? IsNight;

    static double nextClock;
    static bool night;

    public When when;
    public int fxId, priority = 10;
    public string effectName = "", mapKey = "";
    public float unitScale = 0.12f;
    /// <summary>In metres.</summary>
    public float activeDistance = 180;

    double nextCheck;

    public OndaraFxEffect? Effect => field = field.Live() ?? GetInChildren<OndaraFxEffect>(inactive: true);

    // An effect that is not playing takes itself away, and this one may have to wait for the evening.
    protected override void OnCreated() => Effect?.autoDestroy = false;

    protected override void OnEnabled() => nextCheck = 0;
    protected override void OnDisabled() => Effect?.Stop(immediate: true);

    protected override void OnFrame()
    {
        if (Clock.Time < nextCheck) return;
        nextCheck = Clock.Time + CheckSeconds;
        if (Effect is not { } effect) return;
        var isWanted = TimeAllows() && WithinRange();
        if (isWanted && !effect.IsPlaying) Begin();
        else if (!isWanted && effect.IsPlaying) effect.Stop(immediate: false);
    }

    public bool TimeAllows()
    {
        if (when == When.Always) return true;
        if (Clock.Time >= nextClock)
        {
            nextClock = Clock.Time + ClockSeconds;
            night = IsNight?.Invoke() ?? Scenes.FindComponent<OndaraDayNightCycle>() is { timeOfDay: < Dawn or >= Dusk };
        }
        return night == (when == When.Night);
    }

    public bool WithinRange() => OndaraFxEffect.Cam is not { } camera || Vector3.Distance(camera.Object.Position, Object.Position) <= activeDistance;

    public void Begin()
    {
        if (Effect is not { } effect) return;
        effect.autoDestroy = false;
        effect.unitScale = unitScale;
        effect.Play(Object, loopOverride: true);
    }
}
