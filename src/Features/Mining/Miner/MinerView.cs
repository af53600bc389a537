using Selvane;

namespace Qel;

/// <summary>Shows a character at work: its weapons gone, a pickaxe in the hand, and a swing that tells the world each time it lands.</summary>
public sealed partial class MinerView : Component
{
    /// <summary>The time for which a swing that nobody took away still shows after its announced end.</summary>
    const long GraceMs = 60_000;
    const float ReplayGap = 0.4f, Overlap = 0.02f;

    SelvaneMobAppearance? app;
    SelvaneClipMixerDriver? drv;
    Clip? clip;
    float clipSpeed = 1, clipImpact = 0.5f, cycleLen;
    double nextLoop, lastPlay = -99;
    bool active, fired;
    long endUtcMs;
    int node;

    /// <summary>The player's own character.</summary>
    public bool IsLocal { get; set; }
    /// <summary>Below 1 when the owner does not know it.</summary>
    public int Race { get; set; } = -1;

    bool OursPlaying => clip is not null && drv.Live()?.clipMixer?.Current?.Clip == clip;

    internal static bool IsLongOver(long endMs) => QelServerClock.NowOrDeviceMs - GraceMs > endMs;

    /// <summary>Starts the display or renews it. False, and nothing changes, while the library for it has not come.</summary>
    /// <param name="endMs">In Unix milliseconds; 0 when it is not known.</param>
    public bool Begin(int pickTid, int nodeId, long endMs)
    {
        var worked = QelMineNet.Nodes.GetValueOrDefault(nodeId);
        if (MotionAt(worked) is not { } motion) return false;
        if (!active || (nodeId, pickTid, motion.Clip) != (node, ShownPick, clip)) nextLoop = 0;
        (clip, clipSpeed, clipImpact) = motion;
        node = nodeId;
        endUtcMs = endMs;
        active = true;
        app = app.Live() ?? GetInChildren<SelvaneMobAppearance>();
        drv = drv.Live() ?? GetInChildren<SelvaneClipMixerDriver>();
        ShowPick(worked is { IsGather: true } ? 0 : pickTid);
        HideWeapons();
        return true;
    }

    public void End()
    {
        var wasActive = active;
        var wasSwinging = OursPlaying && drv!.InOneShot;
        active = false;
        ShowPick(0);
        if (!wasActive) return;
        RestoreWeapons();
        if (wasSwinging) drv!.ReturnToLocomotion();
    }

    static (Clip? Clip, float Speed, float Impact)? MotionAt(QelMineNet.NodeDef? worked)
    {
        if (worked is not { IsGather: true })
            return QelMineLibrary.Loaded is { } mine ? (mine.miningClip, QelMineWorld.MiningSpeed, QelMineWorld.ImpactPhase) : null;
        if (QelGatherLibrary.Loaded is not { } garden) return null;
        if (worked.IsHerb) return (garden.gatherClip, QelMineWorld.GatherSpeed, QelMineWorld.GatherImpactPhase);
        // One shake fills the whole of the work.
        var shake = garden.shakeClip ?? garden.gatherClip;
        var fit = shake is not null && QelMineNet.TreeMs > 500 ? shake.Length / (QelMineNet.TreeMs / 1000f) : 1;
        return (shake, fit * QelMineWorld.ShakeSpeed, QelMineWorld.ShakeImpactPhase);
    }

    protected override void OnFrame()
    {
        if (!active) return;
        if (!QelMineNet.InMiningMap || endUtcMs > 0 && IsLongOver(endUtcMs))
        {
            End();
            return;
        }
        if (Clock.Time >= nextHide) HideWeapons();
        // The player has given up a moment before the server takes the mark away.
        var hasGivenUp = IsLocal && QelMineNet.Current is null && QelMineNet.PendingStartNode == 0;
        if (!hasGivenUp && clip is not null && drv.Live() is { } driver) Swing(driver, clip);
    }

    protected override void OnDestroyed() => ShowPick(0);

    void Swing(SelvaneClipMixerDriver driver, Clip swing)
    {
        var now = Clock.Time;
        var isOurs = OursPlaying;
        if (isOurs && now >= nextLoop || !driver.InOneShot && now - lastPlay >= ReplayGap)
        {
            driver.PlaySkillClip(swing, clipSpeed, loop: true);
            // Whoever sat before has just taken them in hand.
            HideWeapons();
            cycleLen = swing.Length / MathF.Max(clipSpeed, 0.05f);
            lastPlay = now;
            nextLoop = now + cycleLen - Overlap;
            fired = false;
        }
        if (fired || !isOurs || cycleLen <= 0 || now - lastPlay < cycleLen * clipImpact) return;
        fired = true;
        QelMineWorld.Impact(node, IsLocal);
    }
}
