namespace Selvane;

/// <summary>For a thing that never moves and can only be broken, such as a gate. No played scene has it.</summary>
public sealed class SelvaneStateMachineDestructibleObject : MobController3D
{
    Animator? _animator;
    bool hasWarned;

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (InCharacterScene) return;
        _animator = _animator.Live() ?? GetInChildren<Animator>();
        _animator?.SetBool("Dead", dead);
        if (_animator is not null || hasWarned) return;
        hasWarned = true;
        Log.Warning($"There is no animator on \"{Name}\" or below it.", this);
    }

    public override void PlayAnimationFloat(string animationName, float value, float length, float valueAfter) { }
    public override void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed) { }
    public override void PlayAnimationInt(string animationName, int value, float length, int valueAfter) { }
}
