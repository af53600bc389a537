using Qel;

namespace Selvane;

// Being challenged to a duel.
public sealed partial class SelvaneCombat
{
    const string Challenge = "has challenged you to a Duel. Do you accept the challenge?";
    const float SecondsToAnswer = 30;

    Question? challenge;

    public void DuelChallengeResponse(bool accepted) =>
        NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, accepted ? "/duelAccept" : "/duelDecline");

    void HandleDuelChallenge(ReplyReader reply)
    {
        var challenger = RichText.Escape(reply.Need<string>("challenger"));
        HandleDuelChallengeEnd();
        // A question that nothing shows would be a no in the player's name; the server lets the challenge run out.
        if (Door<IQuestionBox>.Window is null) return;
        challenge = new Question
        {
            Title = "A DUEL",
            Message = $"{challenger} {Translations.Find(Challenge) ?? Challenge}",
            Seconds = SecondsToAnswer,
            Yes = () => DuelChallengeResponse(accepted: true),
            No = () => DuelChallengeResponse(accepted: false),
        }.Put(this);
    }

    void HandleDuelChallengeEnd() => challenge?.Withdraw();
}
