namespace Selvane;

// Inviting, and being invited.
public sealed partial class SelvaneGroup
{
    readonly Invitations invitations;
    /// <summary>The last player who has invited.</summary>
    OID? groupRequestInviterOid;

    /// <summary>Is asked before the player, with the inviter and the name. True when it has answered by <see cref="GroupInviteResponse"/>.</summary>
    public Func<OID, string, bool>? AutoAccept { get; set; }

    public void SendInviteRequestMessage(OID targetOid) => NetworkAPI.SendRequest("sv.GROUP_INVITE", new() { ["target"] = targetOid });

    /// <param name="response">"accept" or "decline".</param>
    public void SendInviteResponseMessage(OID targetOid, string response) =>
        NetworkAPI.SendRequest("sv.GROUP_INVITE_RESPONSE", new() { ["groupLeaderOid"] = targetOid, ["response"] = response });

    public void GroupInviteResponse(OID inviter, bool accepted)
    {
        TakeBack(inviter);
        SendInviteResponseMessage(inviter, accepted ? "accept" : "decline");
    }

    public void ConfirmGroupRequestInvitation() => AnswerTheLast(accepted: true);

    public void DeclineGroupRequestInvitation() => AnswerTheLast(accepted: false);

    void AnswerTheLast(bool accepted)
    {
        if (groupRequestInviterOid is { } inviter) GroupInviteResponse(inviter, accepted);
    }

    void HandleGroupInviteRequest(ReplyReader reply)
    {
        var inviter = reply.Need<OID>("groupLeaderOid");
        var name = reply.Need<string>("groupLeaderName");
        var seconds = reply.Need<int>("groupInviteTimeout");
        groupRequestInviterOid = inviter;
        if (AutoAccept?.Invoke(inviter, name) is true) return;
        invitations.Ask(inviter, name, "has invited you to join their group", seconds);
        CountAsWindow();
    }

    void HandleGroupCancelInviteRequest(ReplyReader reply) => TakeBack(reply.Need<OID>("groupLeaderOid"));

    void TakeBack(OID inviter)
    {
        if (groupRequestInviterOid == inviter) groupRequestInviterOid = null;
        invitations.Withdraw(inviter);
        CountAsWindow();
    }

    /// <summary>Their questions have gone with the character, unanswered.</summary>
    void ForgetInvitations()
    {
        groupRequestInviterOid = null;
        SelvaneSettings.Instance?.CloseWindow(this);
    }

    /// <summary>A question that is on the screen frees the pointer, as an open window does.</summary>
    void CountAsWindow()
    {
        SelvaneSettings.Instance?.CloseWindow(this);
        if (invitations.AnyInOverlay) SelvaneSettings.Instance?.OpenWindow(this);
    }
}
