/*
 * Turns the state of the Selvane social, group and guild singletons into plain values for the
 * window, and the window's wishes into messages to the server. Everything is read anew at each
 * call and nothing is kept here. Where a singleton is missing, reads give empty lists, 0 or false
 * and sends do nothing. The sends return nothing either, so callers cannot learn the outcome from
 * them.
 */
using Selvane;

namespace Qel;

// All that the window knows and asks for passes through its source.
public sealed partial class QelFellowWindow
{
    /// <summary>A friend, or somebody who is blocked. The id is 0 where the server gave none.</summary>
    public sealed record Friend(long Oid, string Name, bool Online);

    internal sealed class SelvaneSource
    {
        static SelvaneSocial? Social => SelvaneSocial.Instance;
        static IReadOnlyList<GroupMember> Party => SelvaneGroup.Instance?.Members ?? [];
        static IReadOnlyList<SelvaneGuildMember> Ashram => SelvaneGuild.Instance?.Members ?? [];

        public bool WorldReady => IsWorldReady;
        public string PlayerName => QelSafeClient.Player?.Name ?? "";
        public long PlayerOid => QelSafeClient.PlayerOid;
        public int PlayerLevel => QelSafeClient.Stat(QelSafeClient.Player, "level");
        /// <summary>
        /// Each read builds a new array of new records. Take it once where it is needed several
        /// times, and compare friends by value or Oid, not by reference.
        /// </summary>
        public IReadOnlyList<Friend> Friends => Read(Social?.Friends);
        public IReadOnlyList<Friend> Blocked => Read(Social?.Banneds);
        public int PartySize => SelvaneGroup.Instance?.Size ?? 0;
        public IEnumerable<string> PartyNames => Party.Select(static member => member.name);
        public IEnumerable<string> AshramNames => Ashram.Select(static member => member.name);

        /// <summary>
        /// Needs a named guild, the player's own entry in it, and a rank of the same level that
        /// carries the invite permission. Any of them missing gives false.
        /// </summary>
        public bool CanGuildInvite =>
            SelvaneGuild.Instance is { GuildName.Length: > 0 } guild && guild.GetGuildMemberByOid(OID.fromLong(PlayerOid)) is { } me
            && guild.Ranks.Any(rank => rank.rankLevel == me.rank && rank.permissions.Contains(SelvaneGuildRankPermission.invite));

        public bool InMyParty(long oid) => Party.Any(member => member.oid.ToLong() == oid);
        /// <summary>
        /// Matches the exact spelling, case included; an empty name belongs to nobody.
        /// </summary>
        public bool InMyGuild(string name) => name.Length > 0 && AshramNames.Contains(name);

        /// <summary>
        /// A target that is no player counts as none. The player's own character does pass, so
        /// callers have to rule it out, and the name may be empty even when the result is true.
        /// </summary>
        public bool TargetPlayer(out long oid, out string name)
        {
            var target = QelSafeClient.Target;
            (oid, name) = target is not null && QelPartyCore.IsPlayer(target) ? (target.Oid, target.Name ?? "") : (0, "");
            return oid != 0;
        }

        public void RequestFriends() => Social?.SendGetFriends();
        /// <param name="oid">0 where only the name is known.</param>
        public void AddFriend(long oid, string name) => Social?.SendInvitation(OID.fromLong(oid), name);
        public void DelFriend(long oid) => About(oid, id => Social?.SendDelFriend(id));
        /// <summary>
        /// Sends the name beside the id and does not go through About, unlike Unblock, which has
        /// only the id to go by.
        /// </summary>
        public void Block(long oid, string name) => Social?.SendAddBlock(OID.fromLong(oid), name);
        public void Unblock(long oid) => About(oid, id => Social?.SendDelBlock(id));
        public void RespondInvite(long inviterOid, bool accept) => About(inviterOid, id => Social?.InviteResponse(id, accept));
        public void Whisper(string name) => Door<IChatDoor>.Window?.StartWhisper(name);
        public void PartyInvite(long oid) => About(oid, id => SelvaneGroup.Instance?.SendInviteRequestMessage(id));
        public void PrivateInvite(long oid) => About(oid, id => Social?.SendInvitationToPtivate(id));
        public void GuildInvite(string name) => SelvaneGuild.Instance?.SendGuildCommand("invite", null, name);
        public void OpenMail() => QelMailWindow.Open();
        public void RequestRankingList() => NetworkAPI.SendRequest("sv.GET_RANKING_LIST");
        public void RequestRanking(int id) => NetworkAPI.SendRequest("sv.GET_RANKING", new() { ["id"] = id });

        /// <summary>Known while the friend is near, in the party or in the ashram; else 0.</summary>
        public static int LiveLevel(Friend friend)
        {
            // In order of preference: the friend's object in the world, the party, the ashram. The
            // ashram is also searched by name, which finds friends without an id.
            int[] levels =
            [
                QelSafeClient.HasPlayer ? QelSafeClient.Stat(ClientAPI.GetObjectNode(friend.Oid), "level") : 0,
                .. Party.Where(member => member.oid.ToLong() == friend.Oid).Select(static member => QelPartyCore.PropInt(member, "level")),
                .. Ashram.Where(member => member.oid.ToLong() == friend.Oid || friend.Name.Length > 0 && member.name == friend.Name)
                    .Select(static member => member.level),
            ];
            // The first level above 0 wins: 0, 0, 45 gives 45, and 44, 45 gives 44. With none,
            // Find returns the default, 0.
            return Array.Find(levels, static level => level > 0);
        }

        /// <summary>
        /// A missing list reads as an empty one, so callers need no null check.
        /// </summary>
        static Friend[] Read(IEnumerable<SelvaneSocialMember>? members) =>
            [.. (members ?? []).Select(static member => new Friend(member.oid.ToLong(), member.name, member.status))];

        /// <summary>
        /// Sends only when the number converts to an id; otherwise nothing goes out and the caller
        /// is not told.
        /// </summary>
        static void About(long oid, Action<OID> send)
        {
            if (OID.fromLong(oid) is { } id) send(id);
        }
    }

    /// <summary>
    /// Static, because the pages and RankingBoards use it without a window at hand. It holds no
    /// state, so sharing it is harmless.
    /// </summary>
    internal static readonly SelvaneSource Src = new();
}
