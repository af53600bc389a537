/*
 * Finds a body whose clip mixer is disabled, paused or empty and gets it moving again, and writes
 * playback details to the log. HealWhenDue decides whether a check is due and makes sense, then
 * HealIfFrozen repairs the mixer. The trace and the configuration log change nothing in the
 * playback; the trace only remembers its last line, to compare the next with.
 */
namespace Qel;

// Getting a frozen body going again, and telling developers what it plays.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>Whether a body that others have left without any clip is found and mended, every so many seconds.</summary>
    public static bool TPoseHeal { get; set; } = true;
    /// <summary>
    /// Zero or less makes every call check.
    /// </summary>
    public static float TPoseHealInterval { get; set; } = 1;
    /// <summary>Logs what the player's body plays during a skill and just after it.</summary>
    public static bool TraceAnim { get; set; }

    double _tposeHealAt, _traceAt;
    string _tposeHealLogged = "", _traceLast = "";
    Vector3 _traceLastPos;

    void HealWhenDue()
    {
        if (!TPoseHeal || Now < _tposeHealAt) return;
        // Set before the exits below, so a skipped check also waits a full interval.
        _tposeHealAt = Now + TPoseHealInterval;
        if (_dead || _sitting || _standingUp || _mounted || clipMixer.Live() is not { } mixer) return;
        if (mixer is not { Enabled: true, Paused: false, States.Count: > 0 }) HealIfFrozen(mixer);
    }

    void HealIfFrozen(ClipMixer mixer)
    {
        // Gathered before the flags are set, since afterwards the cause could not be told.
        List<string> reasons = [];
        if (!mixer.Enabled) reasons.Add("the clip mixer was disabled");
        if (mixer.Paused) reasons.Add("graph was paused");
        mixer.Enabled = true;
        mixer.Paused = false;
        if (mixer.States.Count == 0)
        {
            reasons.Add("nothing was playing (bind pose)");
            // With these flags left on, the body would still count as busy. The pending blow is
            // dropped here, whereas EndOneShot lets it land.
            _inOneShot = false;
            impact = null;
            _skillPendingClip = null;
            _inSkill = false;
            RestWeapon(false);
            PlayLocomotion(0.15f);
        }
        var why = string.Join(" + ", reasons);
        // The same cause in succession is logged once, though it is mended each time.
        if (why != _tposeHealLogged) Log.Info($"[QEL-TPOSE-HEAL] {Name}: {why}; locomotion restored (local={IsLocal}, weapon={ActiveWeapon})");
        _tposeHealLogged = why;
    }

    void Trace()
    {
        if (!IsLocal || !_inSkill && Now - _skillEndAt >= 1.5) return;
        var shown = string.Concat(clipMixer!.States.Where(state => state.Weight >= 0.01f).Select(state =>
            $"{NameOf(state)} w={state.Weight:F2} nt={state.NormalTime:F2} | "));
        // An unchanged picture is logged at most every 0.1 s; a weight or time that differs in its
        // second decimal is logged at once.
        if (shown == _traceLast && Now - _traceAt < 0.1) return;
        Log.Info($"[ANIM-TRACE] t={Now:F2} {shown}mixer={_loco!.Value:F2} inst={_instSpeed:F2} smooth={_smoothSpeed:F2}"
            + $" inSkill={_inSkill} oneShot={_inOneShot} rootΔ={Vector3.Distance(Object.Position, _traceLastPos):F3}m");
        _traceLast = shown;
        _traceAt = Now;
        // The logged distance therefore runs from the last logged line, not from the last frame.
        _traceLastPos = Object.Position;

        string NameOf(MixState state) => state == _loco ? "LOCO(stand/walk/run)" : state.Clip?.Name ?? state.GetType().Name;
    }

    void LogConfiguration()
    {
        Log.Info($"{Tag} live config: attacks={attacks.Count} swingTriggers=[{string.Join(",", swingTriggers)}]"
            + $" sitGroundOffset={sitGroundOffset} hips={_hips?.Name ?? "NULL"} rootScaleY={Object.Scale.Y}"
            + $" footstep={_footstep is not null} sfxBus={_sfx?.Group is not null}");
        // Empty places are written out, because a swing finds its sound by the same index.
        foreach (var combo in attacks)
            Log.Info($"{Tag}   combo '{combo.weaponType}': hits=[{string.Join(",", combo.hits.Select(clip => clip?.Name ?? "NULL"))}]"
                + $" sounds=[{string.Join(",", combo.sounds.Select(sound => sound?.Name ?? "-"))}]");
    }
}
