using Qel;

namespace Selvane;

// Being challenged to a duel.
public sealed partial class SelvaneCombat
{
    const string Challenge = "has challenged you to a Duel. Do you accept the challenge?";
    const int SecondsToAnswer = 30;

    readonly Invitations challenges;
    string challenger = "";

    public SelvaneCombat() => challenges = new(this, "A DUEL", "ACCEPT", (challenged, accepted) =>
    {
        DuelChallengeResponse(challenged, accepted);
        if (accepted) FaceTheChallenger();
    });

    public static void DuelChallengeResponse(OID challenged, bool accepted) =>
        NetworkAPI.SendTargetedCommand(challenged.ToLong(), accepted ? "/duelAccept" : "/duelDecline");

    /// <summary>The server names no id of the challenger, and has one challenge at a time: it is filed under the player's own.</summary>
    void HandleDuelChallenge(ReplyReader reply)
    {
        if (OID.fromLong(QelSafeClient.PlayerOid) is not { } player) return;
        challenger = reply.Need<string>("challenger");
        challenges.Ask(player, challenger, Translations.Say(Challenge), SecondsToAnswer, term: Challenge);
    }

    /// <summary>Three seconds later the first blow falls, and is meant for somebody.</summary>
    void FaceTheChallenger()
    {
        var world = ClientAPI.WorldManager;
        if (world.GetObjectOidList().Select(oid => world.GetObjectNode(oid)).FirstOrDefault(node =>
            node?.ObjectType == ObjectNodeType.User && node.Name == challenger) is { } rival) ClientAPI.SetTarget(rival.Oid);
    }

    void HandleDuelChallengeEnd() => challenges.WithdrawAll();
}
