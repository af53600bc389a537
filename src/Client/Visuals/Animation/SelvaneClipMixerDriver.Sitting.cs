using Selvane;

namespace Qel;

// Sitting down, sitting, and standing up again.
public sealed partial class SelvaneClipMixerDriver
{
    public float standUpSpeed = 1;
    /// <summary>How much higher the hips are put while the body sits, in metres: for clips that sit on something that is not there.</summary>
    public float sitGroundOffset = -0.5f;

    bool _sitting, _sitDownDone, _standingUp, _boundsForced;
    ClipState? _sitState, _standUpState;
    float _sitOffsetCur;

    public void SetSit(bool on)
    {
        if (_calibratePlayback || _dead || _mounted || !IsReady || on == _sitting) return;
        if (!on)
        {
            BeginStandUp();
            return;
        }
        if (_inOneShot) EndOneShot(fade);
        if ((sitDown ?? sit) is not { } clip) return;
        ClearPose();
        _sitting = true;
        RestWeapon(true);
        _sitState = Play(clip);
    }

    void HandleSitState(EncodedValue value)
    {
        if (value.ToLong(long.MinValue) is not long.MinValue and var state) SetSit(state == 1);
    }

    /// <summary>Goes on sitting; false when the body does not, or no longer.</summary>
    bool Sits()
    {
        if (_sitting && Moves) BeginStandUp();
        if (!_sitting || _sitDownDone || sit is null || _sitState is { NormalTime: < 1 }) return _sitting;
        _sitDownDone = true;
        _sitState = Play(sit);
        return true;
    }

    /// <summary>Gets up; without a clip for it, by sitting down backwards.</summary>
    void BeginStandUp()
    {
        ClearPose();
        RestWeapon(false);
        if ((standUp ?? sitDown) is not { } clip)
        {
            PlayLocomotion(fade);
            return;
        }
        var speed = standUpSpeed > 0 ? standUpSpeed : 1;
        _standingUp = true;
        _standUpState = Play(clip);
        (_standUpState.NormalTime, _standUpState.Speed) = standUp is null ? (1, -speed) : (0, speed);
    }

    /// <summary>Goes on standing up; false once that is over.</summary>
    bool StandsUp()
    {
        if (!_standingUp) return false;
        if (!Moves && _standUpState is { Speed: > 0, NormalTime: < 1 } or { Speed: < 0, NormalTime: > 0.02f }) return true;
        _standingUp = false;
        PlayLocomotion(fade);
        return false;
    }

    void LowerHips()
    {
        _sitOffsetCur += ((_sitDownDone ? sitGroundOffset : 0) - _sitOffsetCur) * Maths.Clamp01(Clock.Step * 8);
        var isShifted = _hips is not null && MathF.Abs(_sitOffsetCur) > 0.0001f;
        if (isShifted) _hips!.Position += Vector3.Up * _sitOffsetCur;
        if (debugLog && _sitting && Clock.Frame % 30 == 0)
            Log.Info($"{Tag} SIT off={_sitOffsetCur:F3} hipsWorldY={_hips?.Position.Y ?? -99:F3} rootY={Object.Position.Y:F3}");
        if (isShifted == _boundsForced) return;
        // The body has left the room that its meshes were measured for.
        _boundsForced = isShifted;
        foreach (var skin in Object.GetAllInChildren<SkinRenderer>(inactive: true)) skin.UpdatesOffScreen = isShifted;
    }
}
