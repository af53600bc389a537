/*
 * Lists the friends that SelvaneSocial holds, with a count of those who are in the world.
 * Attaching sends the request for the list, and Refresh draws whatever has arrived by then. The
 * verbs go to the chat dock, the group or the social service, mostly for the selected friend.
 */
using Selvane;

namespace Qel;

/// <summary>The player's friends. Their rows have no level, for the server never tells it.</summary>
public sealed class QelFellowshipBinder() : QelSelectionBinder<SelvaneSocialMember>("FriendList", "f")
{
    public override string WindowId => QelWindowCatalog.Fellowship;

    protected override string[] Events => ["SOCIAL_UPDATE", "GROUP_UPDATE", "GROUP_MEMBERS_UPDATED"];

    protected override OID IdOf(SelvaneSocialMember friend) => friend.oid;

    /// <summary>The list comes only when it is asked for.</summary>
    protected override void OnAttached() => SelvaneSocial.Instance?.SendGetFriends();

    protected override void Refresh()
    {
        if (View is not { } view || SelvaneSocial.Instance is not { } social) return;
        Take(social.Friends);
        // Status is true for a friend in the world, so five friends with two of them online read 5
        // companions · 2 abroad.
        var counts = $"{Shown.Count} companions · {Shown.Count(static friend => friend.status)} abroad";
        view.SetSubtitle(counts);
        view.SetStatus(counts);
        if (Shown.Count == 0) SayWhyEmpty("You keep no companions.", "ADD ONE BY NAME");
        else FillRows();
    }

    /// <summary>
    /// The chip appears only for a friend in the world, and is solid only if that friend is also
    /// selected.
    /// </summary>
    protected override QelRowData RowOf(SelvaneSocialMember friend, int index) => new()
    {
        Title = friend.name,
        Sub = friend.status ? "In the world" : "Resting",
        Chip = friend.status ? "ABROAD" : null,
        ChipKind = friend.status && friend == Selected ? "solid" : null,
        Dim = !friend.status,
        Selected = friend == Selected,
    };

    protected override void OnAction(string verb)
    {
        if (SelvaneSocial.Instance is not { } social) return;
        // Matching on the pair lets the first four verbs apply only with a friend selected;
        // without one they match no case and do nothing. The cases with a discard ignore the
        // selection.
        switch (verb, Selected)
        {
            case ("whisper", { } friend):
                QelChatDock.StartWhisper(friend.name);
                break;
            case ("party", { } friend):
                SelvaneGroup.Instance?.SendInviteRequestMessage(friend.oid);
                break;
            case ("visit", { } friend):
                social.SendInvitationToPtivate(friend.oid);
                break;
            case ("unfriend", { } friend):
                social.SendDelFriend(friend.oid);
                // Redraws at once from the friends held at that moment.
                Refresh();
                break;
            // Lifts the block of the first entry only, whoever is selected. With nobody blocked,
            // no case matches.
            case ("unblock", _) when social.Banneds is [var blocked, ..]:
                social.SendDelBlock(blocked.oid);
                break;
            case ("addfriend", _):
                Pending(verb, "a name-to-OID lookup — the invite call takes an OID");
                break;
            case ("trade", _):
                Pending(verb, "a trade-request-by-OID verb reachable from outside the target frame");
                break;
        }
    }
}
