using Qel;

namespace Selvane;

// Being challenged to a duel.
public sealed partial class SelvaneCombat
{
    const string Challenge = "has challenged you to a Duel. Do you accept the challenge?";
    const int SecondsToAnswer = 30;

    readonly Invitations challenges;

    public SelvaneCombat() => challenges = new(this, "A DUEL", "ACCEPT", DuelChallengeResponse);

    public static void DuelChallengeResponse(OID challenged, bool accepted) =>
        NetworkAPI.SendTargetedCommand(challenged.ToLong(), accepted ? "/duelAccept" : "/duelDecline");

    /// <summary>The server names no id of the challenger, and has one challenge at a time: it is filed under the player's own.</summary>
    void HandleDuelChallenge(ReplyReader reply)
    {
        if (OID.fromLong(QelSafeClient.PlayerOid) is not { } player) return;
        challenges.Ask(player, reply.Need<string>("challenger"), Translations.Say(Challenge), SecondsToAnswer, term: Challenge);
    }

    void HandleDuelChallengeEnd() => challenges.WithdrawAll();
}
