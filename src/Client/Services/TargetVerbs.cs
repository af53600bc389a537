using Selvane;
using static Qel.QelSafeClient;

namespace Qel;

/// <summary>
/// The requests that the player can make of another one who is the target: "whisper", "trade", "duel", "party", "add_friend" and "add_guild".
/// </summary>
public static class TargetVerbs
{
    /// <summary>Whether the player's rank may invite others to the guild.</summary>
    public static bool MayInviteToGuild =>
        SelvaneGuild.Instance is { } guild && guild.GetGuildMemberByOid(new(PlayerOid)) is { } me
        && guild.Ranks.ElementAtOrDefault(me.rank) is { } rank && rank.permissions.Contains(SelvaneGuildRankPermission.invite);

    /// <summary>True when the verb was sent, or refused with a notice; false for one that nothing serves.</summary>
    public static bool Do(string key)
    {
        if (Player is not { } player || Target is not { } other) return false;
        switch (key)
        {
            case "whisper" when Door<IChatDoor>.Window is { } chat:
                chat.StartWhisper(other.Name);
                return true;
            case "trade" when Vector3.Distance(player.Position, other.Position) > SelvaneTrade.Instance?.InteractionDistance:
                return Refuse("Target is too far away");
            case "duel" when IsSafe(player) || IsSafe(other):
                return Refuse("Cannot duel inside a safezone");
            case "trade" or "duel":
                NetworkAPI.SendTargetedCommand(other.Oid, $"/{key}");
                return true;
            case "party" when SelvaneGroup.Instance is { } group:
                group.SendInviteRequestMessage(new(other.Oid));
                return true;
            case "add_friend" when SelvaneSocial.Instance is { } social:
                social.SendInvitation(new(other.Oid), null);
                return true;
            case "add_guild" when SelvaneGuild.Instance is { } guild:
                guild.SendGuildCommand("invite", new(other.Oid), null);
                return true;
            default:
                return false;
        }

        static bool Refuse(string why)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(why));
            return true;
        }

        static bool IsSafe(SelvaneObjectNode who) => SelvaneRegionUtils.IsPositionInSanctuary(who.Position);
    }
}
