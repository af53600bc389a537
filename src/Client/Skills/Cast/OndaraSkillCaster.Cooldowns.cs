namespace Qel;

// The cooldowns of a caster that no server drives.
public sealed partial class OndaraSkillCaster
{
    readonly Dictionary<int, (double Until, float Total)> cooldowns = [];

    public float CooldownRemaining(int id) => ignoreCooldown ? 0 : (float)Math.Max(0, cooldowns.GetValueOrDefault(id).Until - Now);

    void StartCooldown(int id, float seconds)
    {
        if (seconds > 0) cooldowns[id] = (Now + seconds, seconds);
    }
}
