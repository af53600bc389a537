namespace Qel;

// What is done once and then gives the body back: swings, flinches, emotes, jumps and the clips of skills.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>For those who are already on their way, in seconds.</summary>
    const float QuickFade = 0.08f;

    public List<string> swingTriggers = ["DH_ATK", "Attack2", "Attack1", "Attack", "AttackID"];
    /// <summary>The moment of the jump's clip at which the feet leave the ground, in seconds.</summary>
    public float jumpTakeOff;

    bool _inOneShot, _oneShotInterruptOnMove = true;
    ClipState? _oneShotState;
    double _oneShotStart = -10;
    /// <summary>Until then the one-shot goes round.</summary>
    double heldUntil;

    public bool InOneShot => _inOneShot;

    /// <summary>The clip that the body plays once just now; null when there is none.</summary>
    public Clip? OneShot => _inOneShot ? _oneShotState?.Clip : null;

    /// <summary>Plays the swing, emote or skill that a trigger stands for; false when it stands for none that can be played now.</summary>
    public bool PlayByTrigger(string? animName)
    {
        if (_calibratePlayback || string.IsNullOrEmpty(animName) || _dead || !IsReady) return false;
        var isSwing = IsSwingTrigger(animName);
        if (debugLog || IsLocal) Log.Info($"{Tag} trigger='{animName}' swing={isSwing} weapon='{ActiveWeapon}' attacks={attacks.Count}");
        if (isSwing)
        {
            PlayAttack(animName);
            return true;
        }
        if (_mounted) return false;
        if (PlayEmote(animName, interruptOnMove: true)) return true;
        if (skills.Find(entry => entry.clip is not null && SameName(entry.param, animName)) is not { } skill) return false;
        PlaySkill(skill);
        return true;
    }

    bool IsSwingTrigger(string name) => name.StartsWith("Attack", StringComparison.OrdinalIgnoreCase)
        || SameName(name, "DH_ATK")
        || swingTriggers.Exists(trigger => SameName(trigger, name));

    /// <summary>Makes a gesture again and again for so many seconds. An empty name ends that.</summary>
    public void Hold(string? animName, float seconds)
    {
        if (string.IsNullOrEmpty(animName))
        {
            if (_inOneShot && Now < heldUntil) EndOneShot(fade);
        }
        else if (!_mounted && IsReady && PlayEmote(animName, interruptOnMove: false))
        {
            heldUntil = Now + seconds;
        }
    }

    bool PlayEmote(string name, bool interruptOnMove)
    {
        if (emotes.Find(entry => entry.clip is not null && SameName(entry.param, name)) is not { } emote) return false;
        _skillPendingClip = null;
        PlayOneShot(emote.clip!, emote.restWeapon, interruptOnMove);
        return true;
    }

    /// <summary>Ends any skill or one-shot. A blow that has not landed yet never does.</summary>
    public void ReturnToLocomotion()
    {
        if (_inSkill || _inOneShot) _skillEndAt = Now;
        _inOneShot = false;
        _inSkill = false;
        _skillPendingClip = null;
        _pendingSwing = null;
        impact = null;
        // Who has sat down meanwhile stays seated.
        if (_sitting || _standingUp) return;
        RestWeapon(_mounted);
        Resume(_instSpeed > moveDeadzone ? QuickFade : fade);
    }

    /// <summary>The body's controller tells of its jumps. A swing or a skill that has begun goes on in the air.</summary>
    [Notice]
    public void DidJump()
    {
        if (jump is null || !IsReady || _mounted || _inSkill || impact is not null) return;
        PlayOneShot(jump, restWeapon: false, interruptOnMove: false)?.Time = jumpTakeOff;
    }

    /// <summary>Ends a jump: on the spot the knees bend and straighten, while a runner runs on.</summary>
    [Notice]
    public void DidLand()
    {
        if (!_inOneShot || _oneShotState?.Clip != jump) return;
        _footstep?.PlayFootstep();
        _oneShotInterruptOnMove = true;
    }

    ClipState? PlayOneShot(Clip clip, bool restWeapon, bool interruptOnMove)
    {
        if (_calibratePlayback || _dead) return null;
        ClearPose();
        _inOneShot = true;
        _oneShotInterruptOnMove = interruptOnMove;
        _oneShotStart = Now;
        heldUntil = 0;
        impact = null;
        if (restWeapon) RestWeapon(true);
        return _oneShotState = Play(clip);
    }

    /// <summary>Forgets fidgeting, sitting and standing up, for something that takes over without a transition.</summary>
    void ClearPose()
    {
        _idleState = null;
        _sitting = false;
        _sitDownDone = false;
        _standingUp = false;
    }

    /// <summary>Goes on with the one-shot; false once there is none.</summary>
    bool PlaysOneShot()
    {
        if (!_inOneShot) return false;
        if (_oneShotState?.NormalTime >= _impactNT) FireImpact();
        var age = Now - _oneShotStart;
        var wantsToGo = IsLocal ? HasMoveInput : _smoothSpeed > 1;
        if (_inSkill && _skillPendingClip is null && wantsToGo && age > 0.25)
        {
            if (IsLocal) Log.Info($"{Tag} skill clip released by movement");
            EndOneShot(QuickFade);
            return false;
        }
        var isInterrupted = _oneShotInterruptOnMove && _instSpeed > moveDeadzone && age > 0.2;
        if (!isInterrupted && (_oneShotState is { NormalTime: < 1 } || Now < heldUntil)) return true;
        EndOneShot(fade);
        return false;
    }

    void EndOneShot(float seconds)
    {
        // The blow counts, also when its swing is cut short.
        FireImpact();
        _inOneShot = false;
        if (_inSkill) _skillEndAt = Now;
        if (_skillPendingClip is null) _inSkill = false;
        RestWeapon(_mounted);
        Resume(seconds);
    }
}
