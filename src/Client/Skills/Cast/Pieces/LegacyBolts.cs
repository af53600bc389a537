/*
 * Looks up the projectile and hit templates for the few skills listed in LegacyBolt. They are read
 * from the CoordProjectileEffect on the loaded template's sample, and the pair is kept by skill.
 */
using Selvane;

namespace Qel;

/// <summary>Skills whose projectile and hit are those of one of the framework's effects.</summary>
static class LegacyBolts
{
    static readonly Dictionary<int, string> LegacyBolt = new() { [3327] = "Content/NewCoord/VedAze/05_AugniTomaraProjectile" };
    static readonly Dictionary<int, (Template? Bolt, Template? Hit)> s_legacyBolt = [];

    public static bool Fx(int pcSkillId, out Template? bolt, out Template? hit)
    {
        // A failed load is stored too, as a pair of nulls, so it is tried and warned about only
        // once. A skill that is not listed gets the same empty pair, and the answer is false.
        if (LegacyBolt.TryGetValue(pcSkillId, out var path) && !s_legacyBolt.ContainsKey(pcSkillId))
        {
            var shot = Resources.Load<Template>(path)?.Sample.Get<CoordProjectileEffect>();
            if (shot is null) Log.Warning($"[Qel LegacyBolt] the template at \"{path}\" has no CoordProjectileEffect");
            s_legacyBolt[pcSkillId] = (shot?.projectileObject, shot?.hitObject);
        }
        (bolt, hit) = s_legacyBolt.GetValueOrDefault(pcSkillId);
        return bolt is not null || hit is not null;
    }
}
