using Qel;

namespace Selvane;

/// <summary>A buff that lends its bearer's blows a golden number: all of them, or those of some effects. No played scene has it.</summary>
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

    public void Follow(CombatWords happened)
    {
        if (happened is not { Kind: var kind and ("CombatBuffGained" or "CombatBuffLost"), TargetOid: > 0 and var bearer, Effect: > 0 and var effect }) return;
        if (!groups.Exists(group => group.buffEffectID == effect)) return;
        var buffs = activeBonusBuffs.GetValueOrDefault(bearer) ?? (activeBonusBuffs[bearer] = []);
        if (kind == "CombatBuffGained") buffs.Add(effect);
        else buffs.Remove(effect);
        if (buffs.Count == 0) activeBonusBuffs.Remove(bearer);
    }

    public bool IsIn(CombatWords happened) =>
        happened is { Kind: CombatWords.Damage, Effect: var effect }
        && activeBonusBuffs.TryGetValue(happened.CasterOid, out var buffs)
        && groups.Exists(group => buffs.Contains(group.buffEffectID) && (group.allDamageGold || group.damageEffectIDs.Contains(effect ?? 0)));
}
