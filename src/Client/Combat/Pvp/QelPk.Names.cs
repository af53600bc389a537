using Selvane;

namespace Qel;

// What the rules mean for the names over other players.
public static partial class QelPk
{
    const float UsualDuelSeconds = 120, DuelSlackSeconds = 5;

    sealed class Duel
    {
        /// <summary>In unscaled time. A duel whose end is never told lapses a little after its time.</summary>
        public double Until;
    }

    static readonly PerCharacter<Duel> duel = new();

    public static bool InDuel => Clock.UnscaledTime < duel.Value.Until;

    /// <summary>These rules have colours of their own.</summary>
    public static bool IgnoreStockMark => WorldOn;

    /// <summary>Whether a player's name stays calm: where anybody may attack anybody, that alone makes none red.</summary>
    public static bool CalmPlayerName(SelvaneNode? node, bool rpColorName) =>
        node is not null && !rpColorName && !InDuel && !node.IsPlayer() && WorldOn && SelvaneMobName.IsPlayerCharacter(node);

    [Service]
    sealed class Duels : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Event(EVENTS.TimerStart, static news =>
            {
                var seconds = CombatArgs.ParseSeconds(news.eventArgs.FirstOrDefault());
                duel.Value.Until = Clock.UnscaledTime + (seconds > 0 ? seconds : UsualDuelSeconds) + DuelSlackSeconds;
            });
            wiring.Event(EVENTS.TimerStop, static () => duel.Value.Until = 0);
        }
    }
}
