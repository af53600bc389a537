namespace Qel;

// The clips of skills: at once, after a wind-up, or in phases that are fitted to the skill's times.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>Seconds from a skill's trigger to its clip.</summary>
    public float skillWindup = 0.5f;

    bool _inSkill, _skillPendingRest;
    /// <summary>The clip that waits for the end of the wind-up.</summary>
    Clip? _skillPendingClip;
    double _skillPlayTime, _skillReleaseTime, _skillEndAt = -10;
    Routine? _skillRoutine;

    /// <summary>Plays a clip as a skill: swings wait for it, and only going on ends it early. Whether it loops is the clip's own matter.</summary>
    public void PlaySkillClip(Clip? clip, float speed = 1, bool loop = false, float startTime = 0)
    {
        if (clip is null || !IsReady || _calibratePlayback || _dead) return;
        if (_instSpeed > moveDeadzone && HasMoveInput)
        {
            Log.Info($"{Tag} skill clip skipped: moving");
            return;
        }
        // Whoever sits has put it away.
        if (_sitting) RestWeapon(false);
        var state = PlayOneShot(clip, restWeapon: false, interruptOnMove: false)!;
        state.Time = startTime > 0 ? MathF.Min(startTime, clip.Length) : 0;
        state.Speed = speed > 0.01f ? speed : 0.01f;
        _inSkill = true;
        _skillPendingClip = null;
        _swingHoldUntil = 0;
        _skillReleaseTime = Now + (clip.Length - state.Time) / state.Speed;
    }

    /// <summary>Plays a skill in its phases, whose times are milliseconds; false when it cannot be played now.</summary>
    public bool PlayPhased(
        Clip? ready, Clip? activate, int readyMs, int castMs, int applyMs, bool restWeapon, SoundClip? castSound, SoundClip? hitSound)
    {
        if (ready is null && activate is null || !IsReady || _calibratePlayback || _dead || _mounted) return false;
        _skillRoutine?.Stop();
        BeginSkill();
        if (restWeapon) RestWeapon(true);
        PlaySfx(castSound, impactVolume);
        if (Now < _faceUntil) _faceUntil = Now + (readyMs + castMs + applyMs) / 1000.0;
        _skillRoutine = StartRoutine(SkillPhases());
        return true;

        IEnumerator<Wait?> SkillPhases()
        {
            if (ready is not null && readyMs > 0) yield return Phase(ready, readyMs);
            if (castMs > 0) yield return Phase(ready ?? activate!, castMs);
            if (activate is not null)
            {
                var speed = FitToGate(activate, applyMs);
                PlaySkillClip(activate, speed);
                PlaySfx(hitSound, impactVolume);
                yield return Wait.Seconds(activate.Length / speed);
            }
            ReturnToLocomotion();
        }
    }

    Wait Phase(Clip clip, int milliseconds)
    {
        PlaySkillClip(clip, FitToGate(clip, milliseconds));
        return Wait.Seconds(milliseconds / 1000f);
    }

    /// <summary>The speed at which a clip takes so many milliseconds.</summary>
    static float FitToGate(Clip clip, int gateMs) =>
        gateMs < 1 || clip.Length <= 0.001f ? 1 : Math.Clamp(clip.Length / (gateMs / 1000f), 0.05f, 20);

    void PlaySkill(SkillAnim skill)
    {
        var own = ActiveWeapon.Length == 0 ? null : skill.perWeapon.Find(entry => entry.clip is not null && SameName(entry.weaponType, ActiveWeapon));
        var clip = own?.clip ?? skill.clip!;
        var ready = own?.readyClip ?? skill.readyClip;
        int readyMs = Either(own?.readyMs, skill.readyMs), castMs = Either(own?.castMs, skill.castMs), applyMs = Either(own?.applyMs, skill.applyMs);
        var isPhased = readyMs > 0 || castMs > 0 || applyMs > 0;
        if (isPhased && PlayPhased(ready, clip, readyMs, castMs, applyMs, skill.restWeapon, skill.castSound, skill.hitSound)) return;
        BeginSkill();
        _skillReleaseTime = Now + MathF.Max(0, skillWindup) + clip.Length;
        if (skillWindup > 0) WindUp(clip, skill.restWeapon);
        else PlayOneShot(clip, skill.restWeapon, interruptOnMove: false);

        static int Either(int? withWeapon, int usual) => withWeapon > 0 ? withWeapon.Value : usual;
    }

    /// <summary>The swings begin anew after a skill.</summary>
    void BeginSkill()
    {
        _inSkill = true;
        _lastAttackTime = LongAgo;
    }

    void WindUp(Clip clip, bool restWeapon)
    {
        _inOneShot = false;
        _oneShotState = null;
        impact = null;
        // The swing that this has cut off will never land.
        if (IsLocal) CombatImpactSync.Release();
        _loco!.Value = 0;
        PlayLocomotion(fade);
        _skillPendingClip = clip;
        _skillPendingRest = restWeapon;
        _skillPlayTime = Now + skillWindup;
    }

    void PlayWoundUpSkill()
    {
        if (_skillPendingClip is not { } clip || Now < _skillPlayTime || _dead) return;
        _skillPendingClip = null;
        PlayOneShot(clip, _skillPendingRest, interruptOnMove: false);
    }

    void BreakOffSkill()
    {
        _skillRoutine?.Stop();
        _skillRoutine = null;
        _inSkill = false;
        _skillPendingClip = null;
    }
}
