/*
 * Finds the clips that a skill plays, in sets keyed by sex and weapon column. ResolveAnimSet looks
 * through the skill's own sets and, if it has none, through those of a substitute named by the
 * database. ApplyClipOverrides lays a skill's corrections over a set without changing it.
 */
using WeaponSet = Qel.OndaraSkillCaster.WeaponSet;

namespace Qel;

/// <summary>Which clips a skill has for a character's sex and weapon.</summary>
sealed class ClipChoice(OndaraSkillDatabase? database, string sex, int weaponType, CastTrace trace)
{
    /// <summary>
    /// The database's column wins if it is not empty. Otherwise the WeaponSet serves as an index,
    /// so WeaponSetColumn must keep the order of that enum.
    /// </summary>
    public string CurrentColumn() => database?.Weapon(weaponType)?.column is { Length: > 0 } own
        ? own
        : OndaraSkillCaster.WeaponSetColumn[(int)SetOf(weaponType)];

    public string CurrentColumnKey() => $"{sex}_{CurrentColumn()}";

    static WeaponSet SetOf(int itemType) => itemType switch
    {
        901 or 902 or 903 or 904 or 910 or 911 => WeaponSet.OneHand,
        906 or 907 or 908 => WeaponSet.TwoHandAxe,
        909 or 914 => WeaponSet.TwoHandSword,
        915 => WeaponSet.Bow,
        _ => WeaponSet.Fist,
    };

    /// <summary>The weapon's own column, else that of bare hands, else any that has clips.</summary>
    public SkillAnimSet? ResolveAnimSet(OndaraSkillDef skill)
    {
        // A state ignores the weapon and looks under bare hands from the start.
        if (skill.anims.Count == 0) return Borrowed(skill);
        var fist = OndaraSkillCaster.ColumnFor(sex, WeaponSet.Fist);
        var key = skill.IsState ? fist : CurrentColumnKey();
        if (skill.anims.Find(set => set.set == key) is { } own) return own;
        // Bare hands will do with a cast clip alone, while any other column must be usable. Null
        // if neither is found.
        var other = skill.anims.Find(set => set.set == fist && (set.IsUsable || set.castClip is not null))
            ?? skill.anims.Find(set => set.IsUsable);
        if (other is not null) trace.Tr("anim", $"column {key} is empty — {other.set} is used instead");
        return other;
    }

    /// <summary>
    /// The source must have sets of its own, so the call back into ResolveAnimSet cannot come here
    /// again and the search ends after one substitute.
    /// </summary>
    SkillAnimSet? Borrowed(OndaraSkillDef skill)
    {
        if (database?.AnimFallback(skill.pcSkillId) is not { } row) return null;
        if (database.Get(row.fromPcSkillId) is not { anims.Count: > 0 } source) return null;
        trace.Tr("anim", $"{skill.name} has no clip column in the client — substituted from {source.name} (#{source.pcSkillId}): {row.why}");
        return ResolveAnimSet(source);
    }

    /// <summary>
    /// Without a correction the same set is returned. Otherwise a new one is built, since the given
    /// set belongs to the database's skill. noReadyClip beats a readyClip, and a null set still
    /// yields one made of the corrections alone.
    /// </summary>
    public SkillAnimSet? ApplyClipOverrides(SkillAnimSet? set, SkillOverride? over)
    {
        if (over is null or { readyClip: null, castClip: null, atvClip: null, noReadyClip: false }) return set;
        var ready = over.noReadyClip ? "NONE (stance through the ready gate)" : over.readyClip?.Name ?? "-";
        trace.Tr("anim", $"clips overridden: ready={ready} cast={over.castClip?.Name ?? "-"} atv={over.atvClip?.Name ?? "-"}");
        return new()
        {
            set = (set?.set ?? "none") + "+override",
            readyTab = set?.readyTab ?? "",
            atvTab = set?.atvTab ?? "",
            readyClip = over.noReadyClip ? null : over.readyClip ?? set?.readyClip,
            castClip = over.castClip ?? set?.castClip,
            atvClip = over.atvClip ?? set?.atvClip,
        };
    }
}
