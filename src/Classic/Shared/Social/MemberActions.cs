using Qel;

namespace Selvane;

/// <summary>Actions with somebody on a list of friends or of blocked players, and with those who can be added to one.</summary>
public static class MemberActions
{
    static SelvaneSocial? Social => SelvaneSocial.Instance;

    /// <summary>Another player who is the target is meant before any name. Whoever has just healed himself has himself for a target.</summary>
    public static OID? TargetedPlayer =>
        QelSafeClient.Target is { } target && target.Oid != QelSafeClient.PlayerOid && target.CheckBooleanProperty("combat.userflag")
            ? new(target.Oid) : null;

    public static bool MayInviteToGuild => SelvaneGuild.Instance is { GuildName.Length: > 0 } && TargetVerbs.MayInviteToGuild;

    public static void Whisper(SelvaneSocialMember member) => Door<IChatDoor>.Window?.StartWhisper(NameOf(member));
    public static void InviteToGroup(SelvaneSocialMember member) => SelvaneGroup.Instance!.SendInviteRequestMessage(member.oid);
    public static void InviteToGuild(SelvaneSocialMember member) => SelvaneGuild.Instance!.SendGuildCommand("invite", null, NameOf(member));
    public static void InviteToInstance(SelvaneSocialMember member) => Social!.SendInvitationToPtivate(member.oid);
    public static void Unfriend(SelvaneSocialMember member) => Social!.SendDelFriend(member.oid);
    public static void Unblock(SelvaneSocialMember member) => Social!.SendDelBlock(member.oid);

    /// <summary>False when the player has to write a name.</summary>
    public static bool BefriendTarget() => WithTarget(static player => Social!.SendInvitation(player, null));

    /// <inheritdoc cref="BefriendTarget"/>
    public static bool BlockTarget() => WithTarget(static player => Social!.SendAddBlock(player, null));

    public static void Befriend(string name) => Social!.SendInvitation(null, name);
    public static void Block(string name) => Social!.SendAddBlock(null, name);

    /// <summary>The list may have been told anew since.</summary>
    static string NameOf(SelvaneSocialMember member) => Social?.GetSocialMemberByOid(member.oid)?.name ?? member.name;

    static bool WithTarget(Action<OID> act)
    {
        if (TargetedPlayer is not { } player) return false;
        act(player);
        return true;
    }
}
