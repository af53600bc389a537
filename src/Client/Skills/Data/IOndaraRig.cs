namespace Qel;

/// <summary>All that a caster asks of whatever animates its character.</summary>
public interface IOndaraRig
{
    /// <param name="startTime">Seconds into the clip.</param>
    void PlayClip(Clip? clip, float speed, bool loop, float startTime = 0);
    void ReturnToLocomotion();
    /// <param name="itemType">One of the <see cref="OndaraWeaponTypes"/>.</param>
    void SetWeapon(int itemType, bool drawn);
    void SetMoveSpeed(float metresPerSecond);
    void PlayHit();
    bool InOneShot { get; }
}
