using Selvane;

namespace Qel;

// Being struck, and turning to somebody.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>Whether a hit turns the body to whoever dealt it.</summary>
    public bool faceHitter = true;
    /// <summary>How briskly it turns, in shares a second, and for how many seconds.</summary>
    public float faceTurnSpeed = 14, faceDuration = 0.45f;
    /// <summary>The least seconds between two flinches.</summary>
    public float flinchMinInterval = 1.5f;

    float _faceYaw;
    Vector3 _facedFrom;
    double _faceUntil, _lastFlinch = -10;

    SceneObject Turned => _cc?.Object ?? Object;

    /// <summary>A hit from straight ahead.</summary>
    public void OnHit() => OnHit(Object.Position + Object.Forward);

    /// <summary>Lets the body flinch, if it has nothing else to do.</summary>
    public void OnHit(Vector3 hitterPos)
    {
        if (_calibratePlayback || _dead) return;
        if (faceHitter) SetFaceTarget(hitterPos);
        var isBusy = !IsFree || Moves || _inSkill || _skillPendingClip is not null;
        if (_aHit is null || isBusy || Now - _lastFlinch < flinchMinInterval) return;
        _lastFlinch = Now;
        PlayOneShot(_aHit, restWeapon: false, interruptOnMove: true);
    }

    public void CancelHit()
    {
        if (_inOneShot) EndOneShot(fade);
    }

    public void FaceTarget(SceneObject? target, float seconds)
    {
        if (target.Live() is { } faced) FaceTarget(faced.Position, seconds);
    }

    /// <summary>Keeps the body turned to a place for so many seconds; for the usual time when they are 0.</summary>
    public void FaceTarget(Vector3 targetPos, float seconds)
    {
        if (_calibratePlayback || _dead || _mounted || _sitting || _standingUp) return;
        if (SetFaceTarget(targetPos) && seconds > 0) _faceUntil = Now + seconds;
    }

    bool SetFaceTarget(Vector3 place)
    {
        var way = (place - Turned.Position).Flat;
        if (!way.IsFinite || way.Length is < 0.01f or > MobController3D.FarthestFoe) return false;
        _faceYaw = Quaternion.Look(way).Angles.Y;
        _faceUntil = Now + faceDuration;
        _facedFrom = Turned.Position;
        return true;
    }

    void Turn()
    {
        // A rider would be left sitting askew in the saddle, and a traveller with the back to where he has come.
        if (Now >= _faceUntil || _mounted || Vector3.Distance(Turned.Position, _facedFrom) > MobController3D.FarthestFoe) return;
        var yaw = Maths.LerpAngle(Turned.Angles.Y, _faceYaw, Maths.Clamp01(Clock.Step * MathF.Max(1, faceTurnSpeed)));
        Turned.Rotation = Quaternion.About(Vector3.Up, yaw);
    }
}
