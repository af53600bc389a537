using Selvane;

namespace Qel;

/// <summary>
/// Reads the nine words of <see cref="EVENTS.COMBAT_EVENT"/>, in the order in which <see cref="SelvaneCombat"/> writes them.
/// What is missing or names nothing is null, or 0 for an id.
/// </summary>
public readonly struct CombatWords(string?[] words)
{
    public const string Damage = "CombatDamage", Critical = "CombatDamageCritical";

    public string? Kind => words.ElementAtOrDefault(0);
    public string? CasterText => words.ElementAtOrDefault(1);
    public string? TargetText => words.ElementAtOrDefault(2);

    /// <summary>The part to show: a number, the name of an effect, or how a blow failed.</summary>
    public string? Shown => words.ElementAtOrDefault(3);

    /// <summary>For a blow on a building, the claim that it stands on.</summary>
    public string? SecondValue => words.ElementAtOrDefault(4);

    public int? Ability => words.ElementAtOrDefault(5).AsInt();
    public int? Effect => words.ElementAtOrDefault(6).AsInt();

    /// <summary>The stat that was healed; for a blow on a building, the piece that was hit.</summary>
    public string? Stat => words.ElementAtOrDefault(7);
    public string? DamageType => words.ElementAtOrDefault(8);

    public long CasterOid => CombatArgs.ParseOid(CasterText);
    public long TargetOid => CombatArgs.ParseOid(TargetText);
    public SelvaneObjectNode? Caster => Node(CasterOid);
    public SelvaneObjectNode? Target => Node(TargetOid);
    public bool IsByPlayer => CasterOid is not 0 and var caster && caster == QelSafeClient.PlayerOid;
    public bool IsOnPlayer => TargetOid is not 0 and var target && target == QelSafeClient.PlayerOid;

    /// <summary>Whether it tells of a number taken off somebody's health.</summary>
    public bool IsDamage => Kind is Damage or Critical;

    /// <summary>Some servers tell the damage of spells in kinds of its own. Effects show it, but it has no number.</summary>
    public bool IsWound => IsDamage || Kind is "CombatMagicalDamage" or "CombatMagicalCritical";
    public bool IsCritical => Kind is Critical or "CombatMagicalCritical";

    /// <param name="oid">In hexadecimal digits.</param>
    public static SelvaneObjectNode? Node(string? oid) => Node(CombatArgs.ParseOid(oid));
    public static SelvaneObjectNode? Node(long oid) => oid == 0 ? null : QelSafeClient.World?.GetObjectNode(oid);
}
