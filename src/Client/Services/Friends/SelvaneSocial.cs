/*
 * Keeps the character's friends and blocked players, sends the player's choices to the server and
 * puts other players' invitations before the player. No request touches the lists here: they
 * change only when a "sv.friedList" reply replaces both, which SOCIAL_UPDATE then announces.
 * Invitations go to one of two Invitations objects, each built with the method that takes its
 * answer. That method sends the answer back to the server.
 */
namespace Selvane;

/// <summary>The player's friends and blocked players, and the invitations to friendship and into a private instance.</summary>
[Service]
public sealed class SelvaneSocial : SoleService<SelvaneSocial>
{
    /// <summary>
    /// Both lists sit in one object so that a single assignment replaces them together.
    /// </summary>
    sealed class Circle
    {
        public List<SelvaneSocialMember> friends = [], banneds = [];
    }

    /// <summary>
    /// Serves twice in AskIntoInstance: translated as the text of the question, and untranslated as
    /// its term.
    /// </summary>
    const string ToAnInstance = "has invited you to join Private Instance";

    readonly PerCharacter<Circle> circle = new();
    readonly Invitations friendships, instances;

    public SelvaneSocial()
    {
        friendships = new(this, "A FRIEND", "ACCEPT", InviteResponse);
        instances = new(this, "AN INSTANCE", "JOIN", PrivateInviteResponse);
    }

    /// <summary>A request for friendship can be answered in several places, and then leaves them all.</summary>
    public event Action<OID>? InviteAnswered;

    /// <summary>
    /// Looked up anew on each read. TakeLists puts new lists in place and does not refill the old
    /// ones, so a list that was kept goes out of date.
    /// </summary>
    public IReadOnlyList<SelvaneSocialMember> Friends => circle.Value.friends;
    public IReadOnlyList<SelvaneSocialMember> Banneds => circle.Value.banneds;

    /// <summary>Among the friends only.</summary>
    public SelvaneSocialMember? GetSocialMemberByOid(OID? oid) => circle.Value.friends.Find(friend => friend.oid == oid);

    public void SendGetFriends() => NetworkAPI.SendRequest("social.GET_FRIENDS");

    /// <param name="friendOid">Null where only the name is known.</param>
    public void SendInvitation(OID? friendOid, string? friendName) =>
        NetworkAPI.SendRequest("social.ADD_FRIEND", new() { ["friendOid"] = friendOid, ["friendName"] = friendName });

    public void SendDelFriend(OID targetOid) => NetworkAPI.SendRequest("social.DEL_FRIEND", new() { ["friendOid"] = targetOid });

    /// <param name="blockOid">Null where only the name is known.</param>
    public void SendAddBlock(OID? blockOid, string? blockName) =>
        NetworkAPI.SendRequest("social.ADD_BLOCK", new() { ["blockOid"] = blockOid, ["blockName"] = blockName });

    public void SendDelBlock(OID targetOid) => NetworkAPI.SendRequest("social.DEL_BLOCK", new() { ["blockOid"] = targetOid });

    /// <summary>Invites a friend into the player's private instance.</summary>
    public void SendInvitationToPtivate(OID friendOid) =>
        NetworkAPI.SendRequest("social.PRIVATE_INVITE", new() { ["targetOid"] = friendOid });

    /// <param name="response">"accept" or "decline".</param>
    public void SendInviteResponseMessage(OID targetOid, string response)
    {
        // The question is withdrawn here because the answer may have been given elsewhere, where
        // the question would otherwise stay open. InviteAnswered comes last, when the request is
        // sent and the question is gone.
        NetworkAPI.SendRequest("social.INVITE_RESPONSE", new() { ["inviterOid"] = targetOid, ["response"] = response });
        friendships.Withdraw(targetOid);
        InviteAnswered?.Invoke(targetOid);
    }

    /// <summary>
    /// The response is a bool here, where the answer to a friendship is a word. InviteAnswered is
    /// not raised, as it concerns friendships only.
    /// </summary>
    public void SendInvitePrivateResponseMessage(OID targetOid, bool response) =>
        NetworkAPI.SendRequest("social.PRIVATE_INVITE_RESPONSE", new() { ["inviterOid"] = targetOid, ["response"] = response });

    /// <summary>
    /// Turns the question's yes or no into the word that the request carries, and takes the same
    /// way as an answer from any other place, so InviteAnswered is raised for it too.
    /// </summary>
    public void InviteResponse(OID inviter, bool accepted) => SendInviteResponseMessage(inviter, accepted ? "accept" : "decline");

    public void PrivateInviteResponse(OID inviter, bool accepted) => SendInvitePrivateResponseMessage(inviter, accepted);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.friedList", TakeLists);
        wiring.Reply("social.INVITE_FRIENDS", AskForFriendship);
        // Takes the question away without an answer: nothing is sent to the server, and
        // InviteAnswered is not raised.
        wiring.Reply("social.CANCEL_FRIENDS", reply => friendships.Withdraw(reply.Need<OID>("inviterOid")));
        wiring.Reply("privateInvite", AskIntoInstance);
    }

    void TakeLists(ReplyReader reply)
    {
        // The row's number ends each field's name, so row 3 reads friendOid3, friendName3 and
        // friendOnline3.
        SelvaneSocialMember Friend(int row) => new()
        {
            oid = reply.Need<OID>($"friendOid{row}"),
            name = reply.Need<string>($"friendName{row}"),
            status = reply.Need<bool>($"friendOnline{row}"),
        };
        // These keys are written blockOID, with capitals, unlike friendOid above. No status is
        // sent for a blocked player, so it stays false.
        SelvaneSocialMember Blocked(int row) => new() { oid = reply.Need<OID>($"blockOID{row}"), name = reply.Need<string>($"blockName{row}") };

        // Both lists are read to the end before the assignment, so nobody sees new friends beside
        // old blocked players.
        circle.Value = new()
        {
            friends = [.. reply.NeedRows("friendsCount").Select(Friend)],
            banneds = [.. reply.NeedRows("blockCount").Select(Blocked)],
        };
        // Has to follow the assignment, since listeners fetch the lists from Friends and Banneds.
        SelvaneEventSystem.DispatchEvent(EVENTS.SOCIAL_UPDATE, "");
    }

    void AskForFriendship(ReplyReader reply) => friendships.Ask(
        reply.Need<OID>("inviterOid"), reply.Need<string>("inviterName"), "wants to add you as a friend", reply.Need<int>("inviteTimeout"),
        term: "has invited you to be a friend");

    /// <summary>
    /// The time allowed is called timeOut in this reply, and inviteTimeout in the one for
    /// friendship.
    /// </summary>
    void AskIntoInstance(ReplyReader reply) => instances.Ask(
        reply.Need<OID>("inviterOid"), reply.Need<string>("inviterName"), Translations.Say(ToAnInstance), reply.Need<int>("timeOut"),
        term: ToAnInstance);
}
