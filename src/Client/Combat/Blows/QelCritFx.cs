using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>What a critical hit sets off.</summary>
public static partial class QelCritFx
{
    // Places among the words of a combat event.
    const int Kind = 0, Caster = 1, Ability = 5;

    /// <summary>The player has hit critically with an ability; 0 stands for a plain blow.</summary>
    public static event Action<int>? PlayerCrit;

    [OnLoad(LoadPhase.BeforeFirstScene)]
    static void Register() => SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);

    static void OnCombatEvent(SelvaneEventData happened)
    {
        var words = happened.eventArgs;
        if (words.ElementAtOrDefault(Kind) is not ("CombatDamageCritical" or "CombatMagicalCritical")) return;
        if (QelSafeClient.Player is not { } player || words.ElementAtOrDefault(Caster) != OID.fromLong(player.Oid)?.ToString()) return;

        var isAbility = int.TryParse(words.ElementAtOrDefault(Ability), CultureInfo.InvariantCulture, out var id)
            && id != QelSafeClient.Stat(player, "combat.autoability");
        PlayerCrit?.Invoke(isAbility ? id : 0);
    }
}
