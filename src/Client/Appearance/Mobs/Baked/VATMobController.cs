using Qel;

namespace Selvane;

/// <summary>
/// Gives life to a creature whose movement is baked: it stands, looks around, walks and runs as fast as it is moved, strikes, flinches
/// and dies. Its clips are known by the endings of their names.
/// </summary>
public sealed partial class VATMobController : MobSoundSet
{
    public enum St { Std, IdleBreak, Walk, Run, Attack, Hit, Dead }

    /// <summary>Nobody walks faster than this; in metres a second.</summary>
    const float TeleportSpeed = 40;
    /// <summary>Creatures that were left with the usual threshold would run where they are meant to walk.</summary>
    const float StockRunThreshold = 3, TunedRunThreshold = 4.2f;

    /// <summary>Seconds in which the measured speed follows the real one; 0 for at once.</summary>
    public static float SpeedSmoothing { get; set; } = 0.12f;
    /// <summary>A gait is kept down to this share of the speed at which it began.</summary>
    public static float BandDropFactor { get; set; } = 0.75f;

    /// <summary>Looked for on this object and below it when not set.</summary>
    public VATPlayer? vat;
    public float walkThreshold = 0.1f, runThreshold = StockRunThreshold;
    /// <summary>Seconds of standing before it looks around.</summary>
    public float idleBreakDelay = 3;

    SelvaneStateMachineMobController3D? mob;
    bool isBound, isAnnounced;
    int? searchedTree;
    Vector3? lastPosition;
    float speed, standing;

    public St State { get; private set; }

    protected override void OnEnabled()
    {
        mob = null;
        lastPosition = null;
        speed = 0;
        isAnnounced = false;
        SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
        TryBindVat();
        QelMobIntroFx.Prewarm();
    }

    protected override void OnDisabled()
    {
        RestoreCorpse();
        isDoor = null;
        SelvaneEventSystem.UnregisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
        QelMobOndaraFx.OnMobHidden(Object, corpse: State == St.Dead || QelSummonFarewell.Play(this, vat, dieClip));
        vat?.OnClipComplete -= OnClip;
        isBound = false;
    }

    bool TryBindVat()
    {
        if (isBound && vat.Exists()) return true;
        // A model that is still on its way is looked for only when something has come.
        vat = vat.Live() ?? (searchedTree == Object.TreeVersion ? null : GetInChildren<VATPlayer>());
        searchedTree = Object.TreeVersion;
        if (vat is null) return false;
        Resolve();
        vat.OnClipComplete += OnClip;
        EnterStd();
        return isBound = true;
    }

    protected override void OnFrame()
    {
        if (!TryBindVat()) return;
        if (!isAnnounced) Announce();
        mob ??= GetInParents<SelvaneStateMachineMobController3D>();
        MeasureSpeed(Clock.Step);
        if (mob is { IsDeadState: true })
        {
            LieDead(Clock.Step);
            return;
        }
        BeAlive();
        FollowActions();
        if (State == St.Attack) return;
        FollowSpeed();
        if (State == St.Std) Stand(Clock.Step);
    }

    void Announce()
    {
        isAnnounced = true;
        QelMobIntroFx.OnMobSpawned(Object, sfxGroup);
        QelMobOndaraFx.OnMobShown(Object);
    }

    void MeasureSpeed(float seconds)
    {
        if (seconds <= 0) return;
        var measured = (Object.Position - lastPosition)?.Flat.Length / seconds ?? 0;
        lastPosition = Object.Position;
        if (!(measured <= TeleportSpeed)) return;
        speed = SpeedSmoothing > 0 ? Maths.Lerp(speed, measured, 1 - MathF.Exp(-seconds / SpeedSmoothing)) : measured;
    }

    void FollowSpeed()
    {
        var isUnderWay = State is St.Walk or St.Run;
        var runsFrom = Maths.AboutEqual(runThreshold, StockRunThreshold) ? TunedRunThreshold : runThreshold;
        if (speed >= runsFrom * (State == St.Run ? BandDropFactor : 1)) Go(St.Run, runClip);
        else if (speed >= walkThreshold * (isUnderWay ? BandDropFactor : 1)) Go(St.Walk, walkClip);
        else if (isUnderWay) EnterStd();
    }

    void Go(St gait, string? clip)
    {
        if (State != gait) Enter(gait, clip, loops: true);
        Foot(Clock.Step);
    }

    void Stand(float seconds)
    {
        standing += seconds;
        if (standing < idleBreakDelay || !Enter(St.IdleBreak, idleClip)) return;
        if (Chance.Value < idleSoundChance) PlayPooled(idleSounds, idleVolume, idleAudibleDistance);
    }

    void EnterStd()
    {
        State = St.Std;
        standing = 0;
        if (standClip is not null) vat!.Play(standClip, loopClip: true);
        else if (walkClip is not null) HoldFirstFrame(walkClip);
    }

    void HoldFirstFrame(string clip)
    {
        vat!.externalDrive = true;
        vat.SetFrameByClip(clip, 0, loopClip: false);
    }

    /// <summary>False, and nothing changes, when there is no clip for the state.</summary>
    bool Enter(St next, string? clip, bool loops = false)
    {
        if (clip is null) return false;
        State = next;
        vat!.Play(clip, loops);
        return true;
    }

    /// <summary>A clip has come to its end.</summary>
    public void OnClip(string name)
    {
        var isOver = State switch
        {
            St.IdleBreak => name == idleClip,
            St.Hit => name == hitClip,
            St.Attack => attackCycle.Contains(name),
            _ => false,
        };
        if (isOver) EnterStd();
    }
}
