namespace Qel;

/// <summary>Lets a caster play its clips through the driver of a person.</summary>
public sealed class OndaraQelRigAdapter : Component, IOndaraRig
{
    public SelvaneClipMixerDriver? driver;

    public bool InOneShot => driver.Live() is { InOneShot: true };

    protected override void OnCreated() => driver ??= Get<SelvaneClipMixerDriver>();

    public void PlayClip(Clip? clip, float speed, bool loop, float startTime = 0) => driver.Live()?.PlaySkillClip(clip, speed, loop, startTime);

    public void ReturnToLocomotion() => driver.Live()?.ReturnToLocomotion();

    public void PlayHit() => driver.Live()?.OnHit();

    // The driver finds out both by itself.
    public void SetWeapon(int itemType, bool drawn) { }
    public void SetMoveSpeed(float metresPerSecond) { }
}
