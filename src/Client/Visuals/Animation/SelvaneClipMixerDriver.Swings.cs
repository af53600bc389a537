using Selvane;

namespace Qel;

// The swings of a weapon: which comes next, and how fast it goes.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>A swing waits for a skill that ends within so many seconds, but itself no longer than the second number.</summary>
    const float WaitsForSkill = 0.4f, WaitsAtMost = 0.6f;
    const double LongAgo = -999;

    /// <summary>After a pause of so many seconds the swings begin anew.</summary>
    public float comboResetTime = 1.5f;
    public bool scaleSwingToAttackSpeed = true;
    public float minSwingSpeed = 0.6f, maxSwingSpeed = 1.5f;

    int _comboIndex;
    double _lastAttackTime = LongAgo, _swingHoldUntil, _pendingSwingAt;
    /// <summary>The running average of the seconds between two swings.</summary>
    float _lastInterval = 1.2f;
    string? _pendingSwing;

    public string LastSwingClip { get; private set; } = "";

    /// <summary>Lets no swing begin for so many seconds: a skill has been asked for, and must not be cut off by one.</summary>
    public void HoldSwings(float seconds)
    {
        _pendingSwing = null;
        _swingHoldUntil = Now + seconds;
    }

    AttackCombo? ComboOf(string weaponType) => attacks.Find(combo => combo.weaponType == weaponType);

    void PlayAttack(string trigger)
    {
        if (_calibratePlayback || !MaySwing(trigger)) return;
        TryHookNode();
        var key = _activeCombo.Length > 0 ? _activeCombo : ActiveWeapon;
        var combo = ComboOf(key);
        if (combo is not { hits.Count: > 0 })
        {
            if (debugLog || IsLocal)
                Log.Warning($"{Tag} PlayAttack('{trigger}') — NO combo for weapon='{ActiveWeapon}' (combo={(combo is null ? "null" : "0")})");
            return;
        }
        var elapsed = (float)(Now - _lastAttackTime);
        _lastAttackTime = Now;
        if (elapsed > comboResetTime) _comboIndex = 0;
        // A copy of the first swing at the end only marks the round.
        var count = combo.hits is [var first, .., var last] && first == last ? combo.hits.Count - 1 : combo.hits.Count;
        var step = _comboIndex++ % count;
        var clip = combo.hits[step];
        var sound = combo.sounds.ElementAtOrDefault(step);
        if (debugLog || IsLocal)
            Log.Info($"{Tag} PlayAttack('{trigger}') set='{key}' step={step}/{count} clip='{clip?.Name ?? "NULL"}'"
                + $" swing='{sound?.Name ?? "none"}' impact='{combo.impactSound?.Name ?? "none"}'"
                + $" attack_speed={Property("attack_speed").Boxed ?? "n/a"} interval={elapsed:F2}s");
        if (clip is null || PlayOneShot(clip, restWeapon: false, interruptOnMove: true) is not { } swing) return;
        // A gesture that it cuts off has put the weapon away.
        RestWeapon(false);
        PlaySfx(sound, impactVolume);
        _mobSoundSet?.PlaySoundEvent(MobSoundEvent.Attack);
        FitToRhythm(swing, elapsed);
        LastSwingClip = clip.Name;
        impact = new(combo, step, slashPlacements?.Find(clip.Name));
        _impactNT = Maths.Clamp01(impact.Placement?.spawnTime ?? combo.impactTime);
    }

    bool MaySwing(string trigger)
    {
        var skillLeft = _inSkill ? _skillReleaseTime - Now : 0;
        if (_sitting || _standingUp || _mounted || _dead)
            return Refuse($"swallowed: sitting={_sitting} standingUp={_standingUp} mounted={_mounted} dead={_dead}");
        if (Now < _swingHoldUntil) return Refuse($"held: a skill press is in flight ({_swingHoldUntil - Now:F2}s left)");
        if (skillLeft <= 0) return true;
        if (skillLeft > WaitsForSkill) return Refuse($"swallowed: skill owns the graph for {skillLeft:F2}s more");
        _pendingSwing = trigger;
        _pendingSwingAt = Now;
        return Refuse($"deferred {skillLeft:F2}s: skill still owns the graph");

        bool Refuse(string why)
        {
            if (IsLocal) Log.Info($"{Tag} PlayAttack('{trigger}') {why}");
            return false;
        }
    }

    void PlayDeferredSwing()
    {
        if (Now - _pendingSwingAt > WaitsAtMost) _pendingSwing = null;
        if (_pendingSwing is not { } trigger || _inOneShot || _skillPendingClip is not null || _inSkill && Now < _skillReleaseTime) return;
        _pendingSwing = null;
        PlayAttack(trigger);
    }

    /// <summary>A swing takes as long as the server says that it does, or else as long as the last ones were apart.</summary>
    void FitToRhythm(ClipState swing, float elapsed)
    {
        if (elapsed is > 0.05f and < 2.5f) _lastInterval += (elapsed - _lastInterval) * 0.12f;
        var told = Property("attack_speed").ToFloat(-1000) / 1000;
        var isTold = told is > 0.05f and < 5;
        var (interval, slowest) = isTold ? (told, 0.5f) : (_lastInterval, minSwingSpeed);
        if (!scaleSwingToAttackSpeed || swing.Length <= 0.01f) return;
        swing.Speed = MathF.Max(slowest, MathF.Min(swing.Length / interval, maxSwingSpeed));
        if (IsLocal) Log.Info($"{Tag} swing speed={swing.Speed:F2} (clip {swing.Length:F2}s / interval {interval:F2}s, haveAS={isTold})");
    }
}
