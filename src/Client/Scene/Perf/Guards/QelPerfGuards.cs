using Selvane;

namespace Qel;

/// <summary>
/// Keeps the game within the machine's means for the whole run. Most guards are for phones that are short of memory; on a desktop none makes
/// the picture poorer. The static fields are their settings, read at every use.
/// </summary>
public sealed partial class QelPerfGuards : Component
{
    const string Tag = "[QEL-PERF]";
    const float RoundSeconds = 1;

    static QelPerfGuards? live;

    readonly PostEffectGuard postEffects = new();
    readonly OutlinePassSweep outlines = new();
    double nextRound;

    /// <summary>Switches the effects of volumes off on the screen's cameras while no volume is loaded.</summary>
    public static bool PostOffWithoutVolume = true;
    /// <summary>Switches off the outline pass of materials that show no outline.</summary>
    public static bool OutlineSweep = true;
    /// <summary>How the names of the shaders with such a pass begin.</summary>
    public static string OutlineFamily = "Outlined/";
    public static float OutlineSweepSeconds = 10;
    public static int OutlineMaterialsPerFrame = 48;

    public static int OutlinePassesOff { get; internal set; }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        if (live.Exists()) return;
        QelCharacterLOD.MaxFullyRendered = StartingCrowdBudget;
        live = Scenes.Kept.Add("QEL Perf Guards", guards => guards.Add<QelPerfGuards>()).Get<QelPerfGuards>();
    }

    protected override void OnEnabled()
    {
        Scenes.SceneLoaded += OnSceneLoaded;
        SelvaneSettings.QualityApplied += OnQualityApplied;
        Device.MemoryRanLow += OnLowMemory;
        ApplyLowRam();
    }

    protected override void OnDisabled()
    {
        Scenes.SceneLoaded -= OnSceneLoaded;
        SelvaneSettings.QualityApplied -= OnQualityApplied;
        Device.MemoryRanLow -= OnLowMemory;
    }

    protected override void OnFrame()
    {
        var now = Clock.UnscaledTime;
        if (OutlineSweep) outlines.Step(now);
        if (now < nextRound) return;
        nextRound = now + RoundSeconds;
        ApplyLowRam();
        KeepLodBias();
        ApplyLowTier();
        ApplyFpsPolicy();
        if (PostOffWithoutVolume) postEffects.Step(now);
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        ApplyLowRam();
        postEffects.LookAgain();
        outlines.StartOver();
        nextRound = 0;
    }

    internal static void Note(string line) => Log.Info($"{Tag} {line}");
}
