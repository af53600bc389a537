using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The words of a combat event, as far as effects read them. What is missing or names nothing is null.</summary>
public readonly struct CombatWords(SelvaneEventData happened)
{
    const int KindAt = 0, CasterAt = 1, TargetAt = 2, AbilityAt = 5;

    public string? Kind => happened.eventArgs.ElementAtOrDefault(KindAt);
    public SelvaneObjectNode? Caster => Node(happened.eventArgs.ElementAtOrDefault(CasterAt));
    public SelvaneObjectNode? Target => Node(happened.eventArgs.ElementAtOrDefault(TargetAt));
    public int? Ability => Number(happened.eventArgs.ElementAtOrDefault(AbilityAt));

    public bool IsCritical => Kind is "CombatDamageCritical" or "CombatMagicalCritical";
    public bool IsWound => IsCritical || Kind is "CombatDamage" or "CombatMagicalDamage";

    public static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <param name="oid">In hexadecimal digits.</param>
    public static SelvaneObjectNode? Node(string? oid) =>
        long.TryParse(oid, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var id) ? Node(id) : null;

    public static SelvaneObjectNode? Node(long oid) => oid == 0 ? null : QelSafeClient.World?.GetObjectNode(oid);
}
