using Qel;

namespace Selvane;

// Being challenged to a duel.
public sealed partial class SelvaneCombat
{
    const string Challenge = "has challenged you to a Duel. Do you accept the challenge?";
    const float SecondsToAnswer = 30;

    bool isChallenged;

    public void DuelChallengeResponse(object? subject, bool accepted)
    {
        if (!isChallenged) return;
        isChallenged = false;
        if (QelSafeClient.HasPlayer) NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, accepted ? "/duelAccept" : "/duelDecline");
    }

    /// <summary>A challenge that nothing can show is not declined in the player's name: the server lets it run out.</summary>
    void HandleDuelChallenge(ReplyReader reply)
    {
        var question = $"{RichText.Escape(reply.Need<string>("challenger"))} {Translations.Find(Challenge) ?? Challenge}";
        HandleDuelChallengeEnd();
        isChallenged = QelAsk.Ask(question, null, DuelChallengeResponse, SecondsToAnswer, "A DUEL", "ACCEPT", "DECLINE");
    }

    /// <summary>A question that is withdrawn hears a no, which is not the player's.</summary>
    void HandleDuelChallengeEnd()
    {
        isChallenged = false;
        QelAsk.Withdraw(DuelChallengeResponse);
    }
}
