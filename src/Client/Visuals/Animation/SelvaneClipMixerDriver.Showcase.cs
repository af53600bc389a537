namespace Qel;

// For those who look at swings instead of fighting with them: one at random, or one held still at a moment.
public sealed partial class SelvaneClipMixerDriver
{
    bool _calibratePlayback;
    ClipState? _calibState;

    /// <summary>Plays any swing of the weapon, which hits nobody; false when there is none.</summary>
    public bool PlayShowcaseAttack()
    {
        if (!IsReady || _dead || _calibratePlayback) return false;
        var combo = ActiveWeapon.Length > 0 && ComboOf(ActiveWeapon) is { hits.Count: > 0 } own
            ? own
            : attacks.Find(candidate => candidate.hits is [not null, ..]);
        if (combo is null) return false;
        var step = Chance.Range(0, combo.hits.Count);
        if (combo.hits[step] is not { } clip) return false;
        PlayOneShot(clip, restWeapon: false, interruptOnMove: false);
        PlaySfx(combo.sounds.ElementAtOrDefault(step), 1);
        return true;
    }

    public List<Clip> CurrentWeaponClips() =>
        ActiveWeapon.Length > 0 && ComboOf(ActiveWeapon) is { } combo ? [.. combo.hits.OfType<Clip>().Distinct()] : [];

    /// <summary>While it is on, the body shows only what <see cref="CalibrateShow"/> says.</summary>
    public void SetCalibratePlayback(bool on)
    {
        if (_calibratePlayback == on) return;
        _calibratePlayback = on;
        _calibState = null;
        if (on)
        {
            _inOneShot = false;
            impact = null;
            _idleState = null;
            _standingUp = false;
        }
        else PlayLocomotion(fade);
    }

    public void CalibrateShow(Clip? clip, bool playing, float speed, float normalizedTime)
    {
        if (clip is null || clipMixer is null) return;
        if (_calibState?.Clip != clip) _calibState = clipMixer.Play(clip);
        LastSwingClip = clip.Name;
        _calibState.Speed = playing ? MathF.Max(0.01f, speed) : 0;
        if (!playing) _calibState.NormalTime = Maths.Clamp01(normalizedTime);
        else if (_calibState.NormalTime >= 1) _calibState.NormalTime %= 1;
    }
}
