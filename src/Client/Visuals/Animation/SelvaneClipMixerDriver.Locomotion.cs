using Selvane;

namespace Qel;

// Standing, going and riding, by the speed at which the body is really moved.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>For so many seconds after a skill the body counts as standing: its lunge is no walk.</summary>
    const float StillAfterSkill = 0.35f;

    /// <summary>From this speed on the body counts as moving; in metres a second.</summary>
    public float moveDeadzone = 0.15f;
    /// <summary>How briskly the blend follows the speed, in shares a second; three times so when it rises.</summary>
    public float speedSmoothing = 10;
    /// <summary>Seconds of standing before an unarmed body fidgets.</summary>
    public float idleTimeout = 9;
    /// <summary>From this speed on a rider shows the run alone.</summary>
    public float runThreshold = 1.5f;
    public bool footsteps = true;
    public int stepsPerCycle = 1;
    public float footstepPhaseOffset;

    float _instSpeed, _smoothSpeed, _standTime;
    Vector3? _lastPos;
    /// <summary>The fidget, while it plays.</summary>
    ClipState? _idleState;
    int _lastStep = -9999;
    bool _mounted;
    MountLoco? _mountSet;
    ClipBlend? _mountLoco;
    AutoChaseHandler? _chase;

    bool Moves => _smoothSpeed > moveDeadzone;

    bool HasMoveInput => IsLocal && AutoAttackController.RealMoveIntent();

    bool ChaseActive => IsLocal && (_chase = _chase.Live() ?? Camera.Main?.Get<AutoChaseHandler>()) is { isChasing: true };

    void MeasureSpeed()
    {
        var place = Object.Position;
        var seen = Clock.Step > 0 && _lastPos is { } last ? (place - last).Flat.Length / Clock.Step : 0;
        _lastPos = place;
        _instSpeed = MathF.Max(seen, _cc?.Velocity.Flat.Length ?? 0);
        var isStill = (_inSkill || Now - _skillEndAt < StillAfterSkill) && !HasMoveInput && !ChaseActive;
        if (isStill || !float.IsFinite(_instSpeed)) _instSpeed = _smoothSpeed = 0;
        var rate = _instSpeed > _smoothSpeed ? 3 * speedSmoothing : speedSmoothing;
        _smoothSpeed += (_instSpeed - _smoothSpeed) * Maths.Clamp01(Clock.Step * MathF.Max(1, rate));
    }

    void WalkAbout()
    {
        _loco!.Value = Moves ? _smoothSpeed : 0;
        if (_idleState is { } fidget)
        {
            if (Moves || fidget.NormalTime >= 1) PlayLocomotion(fade);
        }
        else if (Moves)
        {
            _standTime = 0;
            TickFootsteps();
        }
        else if ((_standTime += Clock.Step) >= idleTimeout && _aIdle is not null)
        {
            _idleState = Play(_aIdle);
        }
    }

    void PlayLocomotion(float seconds)
    {
        _idleState = null;
        _standTime = 0;
        if (_loco is not null) clipMixer!.Play(_loco, seconds, FadeMode.FixedSpeed);
    }

    /// <summary>Goes back to what the body does when it does nothing else.</summary>
    void Resume(float seconds)
    {
        if (_dead) return;
        if (!_mounted) PlayLocomotion(seconds);
        else if (_mountLoco is not null) clipMixer!.Play(_mountLoco, seconds, FadeMode.FixedSpeed);
    }

    void TickFootsteps()
    {
        if (!footsteps || swims || _footstep is null || _moveState is null || _cc is { IsGrounded: false }) return;
        var step = (int)MathF.Floor((_moveState.NormalTime + footstepPhaseOffset) * Math.Max(1, stepsPerCycle));
        if (step == _lastStep) return;
        _lastStep = step;
        _footstep.PlayFootstep();
    }

    /// <summary>Seats the body in the pose of that name; an empty one sets it back on its feet.</summary>
    public void SetMounted(string? riderAnim)
    {
        if (_calibratePlayback) return;
        _mounted = !string.IsNullOrEmpty(riderAnim);
        if (!_mounted)
        {
            _mountSet = null;
            _mountLoco = null;
            RestWeapon(false);
            Resume(fade);
            return;
        }
        _mountSet = mounts.Find(set => SameName(set.riderAnim, riderAnim!)) ?? mounts.FirstOrDefault();
        BreakOffSkill();
        if (_inOneShot) EndOneShot(fade);
        ClearPose();
        if (IsReady) PlayMountBlend();
    }

    void PlayMountBlend()
    {
        RestWeapon(true);
        var sitting = _mountSet?.idle ?? stand!;
        _mountLoco = new();
        _mountLoco.Add(sitting, 0);
        _mountLoco.Add(_mountSet?.run ?? sitting, MathF.Max(0.1f, runThreshold));
        Resume(fade);
    }

    void Ride()
    {
        _mountLoco?.Value = _smoothSpeed;
        // A skill that is used from the saddle.
        if (_inOneShot && _oneShotState is not { NormalTime: < 1 }) EndOneShot(fade);
    }
}
