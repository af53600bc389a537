using Qel;

namespace Selvane;

/// <summary>A buff that lends its bearer's blows a golden number: all of them, or those of some effects.</summary>
public sealed class BonusDamageGroup : Component
{
    public int buffEffectID;
    public bool allDamageGold;
    public List<int> damageEffectIDs = [];
}

/// <summary>Remembers who bears such buffs.</summary>
sealed class BonusDamage(List<BonusDamageGroup> groups)
{
    readonly Dictionary<long, HashSet<int>> activeBonusBuffs = [];

    /// <summary>Learns from the arguments of an event of the fight.</summary>
    public void Follow(string?[] happened)
    {
        if (happened is not [var kind and ("CombatBuffGained" or "CombatBuffLost"), _, var whose, _, _, _, var effectId, ..]) return;
        var (bearer, effect) = (CombatArgs.ParseOid(whose), CombatArgs.ParseId(effectId));
        if (bearer <= 0 || effect <= 0 || !groups.Exists(group => group.buffEffectID == effect)) return;
        var buffs = activeBonusBuffs.GetValueOrDefault(bearer) ?? (activeBonusBuffs[bearer] = []);
        if (kind == "CombatBuffGained") buffs.Add(effect);
        else buffs.Remove(effect);
        if (buffs.Count == 0) activeBonusBuffs.Remove(bearer);
    }

    public bool IsIn(string?[] happened)
    {
        if (happened is not [CombatArgs.Damage, var caster, _, _, _, _, var effectId, ..]) return false;
        return activeBonusBuffs.TryGetValue(CombatArgs.ParseOid(caster), out var buffs)
            && groups.Exists(group => buffs.Contains(group.buffEffectID)
                && (group.allDamageGold || group.damageEffectIDs.Contains(CombatArgs.ParseId(effectId))));
    }
}
