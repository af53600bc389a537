/*
 * Turns the arguments of a combat event into one translated sentence, or null when there is
 * nothing to say. Of lets CombatWords take the arguments apart, resolves caster and target to
 * names, and picks the sentence by the kind of event. The result is plain text that still holds
 * names as they came, so the caller escapes it before it is shown as markup.
 */
using Qel;

namespace Selvane;

/// <summary>Tells in a line what has happened in a fight, as the framework's chat says it.</summary>
static class FightLine
{
    /// <summary>Null for kinds that have no sentence.</summary>
    public static string? Of(string?[] args)
    {
        var words = new CombatWords(args);
        if (words is not { Kind: { Length: > 0 } kind, Shown: { } value }) return null;
        var caster = NameOf(words.CasterText);
        var target = NameOf(words.TargetText);
        var stat = words.Stat ?? "";
        // The order of the two healing cases matters: the first takes either kind of heal if the
        // stat is empty or is the health stat, and what is left names the stat it restores.
        return kind switch
        {
            "CombatDamage" => Hit("damage"),
            "CombatDamageCritical" => Hit("critical damage"),
            "CombatBuffGained" => $"{caster} {Say("gained")} {Effect()}.",
            "CombatBuffLost" => $"{caster} {Say("lost")} {Effect()}.",
            "CombatHeal" or "CombatHealCritical" when stat.Length == 0
            || stat == SelvaneCombat.Instance?.HealthStat => $"{caster} {Say("healed by")} {value}.",
            "CombatHeal" or "CombatHealCritical" => $"{caster} {Say("restore")} {Say(stat)} {Say("by")} {value}.",
            "CombatExpGained" => $"{Say("You have received")} {value} {Say("experience points")}.",
            "CombatMissed" => $"{caster} {Say("Missed")}",
            "CombatDodged" => $"{target} {Say("have Dodged")}",
            "CombatBlocked" => $"{target} {Say("have Blocked")}",
            "CombatParried" => $"{target} {Say("have Parried")}",
            "CombatEvaded" => $"{target} {Say("have Evaded")}",
            "CombatImmune" => $"{target} {Say("is Immune")}",
            _ => null,
        };

        string Hit(string what) => $"{caster} {Say("hit")} {target} {Say("for")} {value} {Type()}{Say(what)}.";
        // Brings its own trailing space, so a hit without a damage type leaves no double space
        // before "damage".
        string Type() => words.DamageType is { Length: > 0 } type ? Say(type) + " " : "";
        // Without a translation, the part after the last slash is used: "Effects/Burning" gives
        // "Burning". With no slash, LastIndexOf gives -1 and the whole value stays.
        string Effect() => Translations.Find(value) ?? value[(value.LastIndexOf('/') + 1)..];
    }

    static string Say(string term) => Translations.Say(term);

    static string NameOf(string? oid)
    {
        // A building is nobody.
        if (string.IsNullOrEmpty(oid)) return Say("something");
        if (CombatArgs.IsPlayer(oid)) return Say("You");
        // An id of 0, or an object the client does not have, leaves the name empty.
        var name = CombatArgs.ParseOid(oid) is not 0 and var id ? ClientAPI.GetObjectNode(id)?.Name ?? "" : "";
        return Translations.Find($"Mobs/{name}") is { Length: > 0 } translated ? translated : name;
    }
}
