using Selvane;

namespace Qel;

/// <summary>The words of a combat event, as far as effects read them. What is missing or names nothing is null.</summary>
public readonly struct CombatWords(SelvaneEventData happened)
{
    const int KindAt = 0, CasterAt = 1, TargetAt = 2, AbilityAt = 5;

    public string? Kind => happened.eventArgs.ElementAtOrDefault(KindAt);
    public SelvaneObjectNode? Caster => Node(happened.eventArgs.ElementAtOrDefault(CasterAt));
    public SelvaneObjectNode? Target => Node(happened.eventArgs.ElementAtOrDefault(TargetAt));
    public int? Ability => happened.eventArgs.ElementAtOrDefault(AbilityAt).AsInt();

    public bool IsCritical => Kind is "CombatDamageCritical" or "CombatMagicalCritical";
    public bool IsWound => IsCritical || Kind is "CombatDamage" or "CombatMagicalDamage";

    /// <param name="oid">In hexadecimal digits.</param>
    public static SelvaneObjectNode? Node(string? oid) => Node(CombatArgs.ParseOid(oid));
    public static SelvaneObjectNode? Node(long oid) => oid == 0 ? null : QelSafeClient.World?.GetObjectNode(oid);
}
