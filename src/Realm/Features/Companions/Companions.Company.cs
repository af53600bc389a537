using System.Runtime.CompilerServices;

namespace Realm;

// What the companions of the inhabited realm do of their own accord: they answer whoever whispers to them, and ask something of a player at leisure.
public sealed partial class Companions
{
    const double ThinksFor = 2;

    /// <summary>How often each has answered, so that it does not say the same twice running.</summary>
    readonly ConditionalWeakTable<Companion, StrongBox<int>> answersGiven = [];

    /// <summary>Answers a player's whisper, and none of another companion's: the two would never end.</summary>
    public void AnswerWhisper(Companion companion, Player player)
    {
        var answers = DefinitionOf(companion.Name).Texts("answers");
        if (!IsInhabited || IsOfTheWorld(player) || companion.Answers == Answers.Never || answers.Length == 0) return;
        companion.After(ThinksFor, () =>
        {
            if (player.HasLeft) return;
            var given = answersGiven.GetOrCreateValue(companion);
            companion.Command($"/whisper \"{player.Name}\" {answers[given.Value++ % answers.Length]}");
        });
    }

    /// <summary>Whether a companion may turn to a player with a question: they stand together, and neither has anything else to do.</summary>
    public bool MayAsk(Companion companion, Player player)
    {
        const float AtHand = 8;
        return IsOfTheWorld(companion) && companion.Answers == Answers.Yes && !IsOfTheWorld(player) && !Friends.Blocks(player, companion)
            && player is { IsPresent: true, HasDroppedOut: false } && player.Heading == default && player.IsNear(companion, AtHand)
            && IsFree(companion) && IsFree(player);
    }

    bool IsFree(Player player) =>
        !Combat.IsDead(player) && !Combat.IsFighting(player) && !World.Get<Trade>().IsTrading(player) && !World.Get<Arenas>().IsInMatch(player);
}
