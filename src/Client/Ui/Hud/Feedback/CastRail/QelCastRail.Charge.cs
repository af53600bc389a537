using Selvane;

namespace Qel;

// An ability that is being charged fills the bar up to its last stage.
public sealed partial class QelCastRail
{
    int chargeToken;

    void OnChargeBegun(SelvaneEventData news)
    {
        if (news.eventArgs is not [var id, var milliseconds] || Abilities.Instance?.GetAbility(CombatArgs.ParseId(id)) is not { } ability) return;
        var seconds = CombatArgs.ParseSeconds(milliseconds) / 1000;
        chargeToken = StartCast(new() { verb = "CHARGING", target = ability.name, icon = ability.Icon, seconds = seconds });
    }

    /// <summary>Ends the bar of a charge. One that is let go early goes off all the same.</summary>
    void OnChargeEnded() => EndCast(chargeToken, completed: true);
}
