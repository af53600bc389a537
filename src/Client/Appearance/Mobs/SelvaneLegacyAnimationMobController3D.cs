namespace Selvane;

/// <summary>Moves a body with a skeleton, and plays the clip that fits by its name.</summary>
public sealed class SelvaneLegacyAnimationMobController3D : MobController3D
{
    const float StandsBelow = 0.3f, RunsFrom = 2.5f;

    public Clip? idleAnimation, walkAnimation, runAnimation;

    ClipPlayer? _animation;

    protected override void OnFrame()
    {
        DoMovement();
        _animation ??= GetInChildren<ClipPlayer>();
        if (_animation is null) return;
        var clip = Speed < StandsBelow ? idleAnimation : Speed < RunsFrom ? walkAnimation : runAnimation;
        if (clip is null || !_animation.CrossFade(clip.Name, 0.2f)) return;
        // Feet that keep to the ground.
        if (clip.GroundSpeed > 0) _animation.SetSpeed(clip.Name, Speed / clip.GroundSpeed);
    }

    public override void PlayAnimationFloat(string animationName, float value, float length, float valueAfter) { }
    public override void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed) { }
    public override void PlayAnimationInt(string animationName, int value, float length, int valueAfter) { }
}
