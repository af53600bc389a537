/*
 * Turns the arguments of a combat event into one English sentence as the player would tell it, or
 * null when there is nothing to tell. CombatWords takes the raw arguments apart, and FormatCombat
 * first answers for experience, then drops fights the player has no part in, and only then builds
 * the words for both sides and picks a sentence by kind. CombatName looks names up at the moment
 * of the call, and nothing is kept between calls.
 */
using Selvane;

namespace Qel;

/// <summary>Tells in words what happens to the player in a fight, and what the player does in it.</summary>
public static class CombatSentences
{
    const string TermPrefix = "Ability/";

    /// <summary>Null for what is between others, and for kinds that have no sentence.</summary>
    public static string? FormatCombat(string?[] args)
    {
        var words = new CombatWords(args);
        if (words is not { Kind: { Length: > 0 } kind, Shown: { } value }) return null;
        var amount = QelNum.Group(value);
        // Answered before the player is looked up, as experience needs no caster or target.
        if (kind == "CombatExpGained") return $"You gained {amount} experience.";
        if (QelSafeClient.Player is not { Oid: var me }) return null;
        var (caster, target) = (words.CasterOid, words.TargetOid);
        if (caster != me && target != me) return null;

        // With the player as caster and a wolf as target the words become "You", "your" and
        // "Wolf"; the other way round "Wolf", "Wolf's" and "you".
        var subject = caster == me ? "You" : CombatName(caster);
        var owner = caster == me ? "your" : $"{subject}'s";
        var whom = target == me ? "you" : CombatName(target);
        // Taking the first character relies on CombatName never giving an empty string.
        var who = char.ToUpperInvariant(whom[0]) + whom[1..];
        var isOrAre = target == me ? "are" : "is";
        var damage = words.DamageType is { Length: > 0 } type ? $"{type} damage" : "damage";
        // Without a translation an effect comes as its term.
        var effect = value.StartsWith(TermPrefix, StringComparison.Ordinal) ? value[TermPrefix.Length..] : value;
        var stat = words.Stat;

        // The guarded heal arm must stay above the two plain ones: it takes normal and critical
        // heals of other stats, and leaves those of health to them.
        return kind switch
        {
            "CombatDamage" => $"{subject} hit {whom} for {amount} {damage}.",
            "CombatDamageCritical" => $"{subject} critically hit {whom} for {amount} {damage}!",
            "CombatMissed" => $"{subject} missed {whom}.",
            "CombatDodged" => $"{who} dodged {owner} attack.",
            "CombatBlocked" => $"{who} blocked {owner} attack.",
            "CombatParried" => $"{who} parried {owner} attack.",
            "CombatEvaded" => $"{who} evaded {owner} attack.",
            "CombatImmune" => $"{who} {isOrAre} immune to {owner} attack.",
            "CombatBuffGained" => $"{who} gained {effect}.",
            "CombatBuffLost" => $"{who} lost {effect}.",
            "CombatDebuffGained" => $"{who} {isOrAre} afflicted with {effect}.",
            "CombatDebuffLost" => $"{who} recovered from {effect}.",
            "CombatHeal" or "CombatHealCritical" when !IsHealth(stat) => $"{subject} restored {amount} {stat} to {whom}.",
            "CombatHeal" => $"{subject} healed {whom} for {amount}.",
            "CombatHealCritical" => $"{subject} healed {whom} for {amount} (critical).",
            _ => null,
        };
    }

    /// <summary>
    /// A heal that names no stat counts as one of health.
    /// </summary>
    static bool IsHealth(string? stat) => stat is null or "" or "health" || stat == SelvaneCombat.Instance?.HealthStat;

    static string CombatName(long oid)
    {
        // An object the client does not hold still gets a word, so the sentence is told without
        // its name.
        if (oid == 0 || ClientAPI.GetObjectNode(oid) is not { } node) return "something";
        if (node.Properties.GetValueOrDefault("displayName").Boxed is string { Length: > 0 } given) return given;
        return node.Name is { Length: > 0 } name ? name : "something";
    }
}
