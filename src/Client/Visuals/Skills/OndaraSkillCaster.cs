namespace Qel;

/// <summary>Plays the skills of one character, and knows the projectile that it has in the air.</summary>
public sealed partial class OndaraSkillCaster : Component
{
    /// <summary>The player's own, from its first projectile on.</summary>
    public static OndaraSkillCaster? Local { get; set; }

    /// <summary>In game time.</summary>
    public double BulletLandsAt { get; set; }

    public float BulletRemainingSeconds() => (float)Math.Max(0, BulletLandsAt - Clock.Time);
}
