/*
 * Builds the verbs for the card of one member, each with its action and the reason that bars it,
 * or null when it may be used. The reasons are worked out when For is enumerated, so the card must
 * ask again after a change of rank, rights or presence. Actions send a command and report that it
 * was sent; the roster changes only with the server's news. Kicking and handing over the house ask
 * first.
 */
using Selvane;
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>The officers' actions with members of the house. The server decides; a verb that it would refuse is off and says why.</summary>
/// <param name="removed">Somebody was sent away.</param>
sealed class MemberVerbs(AshramDesk desk, Action removed)
{
    GuildSource Src => desk.Src;

    public IEnumerable<Verb> For(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name.Clipped();
        // Ranks count downwards: 0 is the Maharaja, and a larger number is a lower seat.
        var theirs = member.rank;
        var mine = Src.MyRank;
        var isMe = oid.ToLong() == Src.PlayerOid;
        var isOnline = member.status > 0;
        yield return new("WHISPER", () =>
        {
            Src.Whisper(member.name);
            desk.SaySent($"Whisper opened to {name}", "CHAT DOCK");
        }, isMe ? "THAT IS YOU" : isOnline ? null : Joined("OFFLINE", "SEND MAIL"));
        yield return new("INVITE TO PARTY", () =>
        {
            Src.PartyInvite(oid);
            desk.SaySent($"{name} invited to your party", "SENT - GROUP_INVITE");
        }, isMe ? "THAT IS YOU" : isOnline ? null : "OFFLINE");
        yield return new("PROMOTE", () => Promote(member), Barred(promote) ?? (theirs < 1 ? "ALREADY MAHARAJA" : null));
        // Sent without a question, unlike a kick, since a promotion can reverse it.
        yield return new("DEMOTE", () =>
        {
            Src.Command("demote", oid);
            desk.SaySent($"{name} demoted", Joined("SENT - demote", "the roster follows the server"));
        }, Barred(demote) ?? (theirs >= Src.LowestRank ? $"ALREADY {Src.RankTitle(Src.LowestRank)}" : null));
        yield return new("KICK", () => Kick(member), Barred(kick), Verb.Risky);
        // This verb is barred for everybody, so its action is empty.
        yield return new("EDIT NOTE", static () => { }, Joined("SERVER ASK", "NO NOTE VERB ON THE WIRE"));

        // Gives the first bar that holds for the three rank actions. With the right and a rank of
        // 2, a member at 1 OUTRANKS YOU, one at 2 is of EQUAL RANK, and one at 3 gives null, which
        // lets the caller test its own limit.
        string? Barred(SelvaneGuildRankPermission right) =>
            isMe ? "THAT IS YOU"
            : !desk.May(right) ? $"NO {right} PERM"
            : theirs < mine ? "OUTRANKS YOU"
            : theirs == mine ? "EQUAL RANK"
            : null;
    }

    /// <summary>Promotes a member; from the rank below the Maharaja's that makes him the Maharaja.</summary>
    void Promote(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name.Clipped();
        // A rank of 2 or more moves up one seat without a question. From 1 the same command gives
        // the house away, so it goes through the question below.
        if (member.rank > 1)
        {
            Src.Command("promote", oid);
            desk.SaySent($"{name} promoted", Joined("SENT - promote", "the roster follows the server"));
            return;
        }
        desk.Ask($"TRANSFER LEADERSHIP TO {Upper(name)}?", $"{name} becomes the MAHARAJA of {desk.HouseName}. You become RAJA.",
            "This cannot be undone from your side.", "TRANSFER", () =>
            {
                Src.Command("promote", oid);
                desk.SaySent("Leadership transfer requested", "SENT - promote");
            }, destructive: true);
    }

    void Kick(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name.Clipped();
        desk.Ask($"KICK {Upper(name)}?", $"{name} leaves {desk.HouseName} now and must apply or be invited again to return.",
            "This cannot be undone from here. Their contribution stays with the ashram.", $"KICK {Upper(name)}", () =>
            {
                Src.Command("kick", oid);
                desk.SaySent($"{name} removal sent", "SENT - kick");
                // Runs as soon as the command is sent, without waiting for the roster to drop the
                // member.
                removed();
            }, destructive: true);
    }
}
