/*
 * Offers the officers' verbs for the house and for a single member, and sends the commands behind
 * them. PaintManage shows the house verbs, while PaintCard shows those from VerbsFor on the open
 * card. A verb comes with its reason for being off, and null leaves it on. Verbs that need text
 * open a sheet with Show, and those with grave results ask first through Ask; the command goes out
 * only from the confirmed callback.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// What officers do for the house and with its members. The server decides; a verb that it would refuse is off and says why.
public sealed partial class QelAshramWindow
{
    const int BlurbCap = 120, MotdCap = 255, PlayerNameCap = 64;
    const string LeaderOnly = "MAHARAJA ONLY";

    VerbList houseVerbs = null!;
    bool isManaging;

    void BuildManage(Wiring wiring)
    {
        houseVerbs = new(parts["as_m_verbs"]);
        wiring.Tap(parts["as_manage_b"], () => Manage(!isManaging));
        wiring.Tap(parts["as_m_close"], () => Manage(false));
    }

    /// <summary>
    /// Opening or closing the panel also drops the chosen member, since panel and card share one
    /// place; Choose does the reverse. Both only set state and leave the drawing to the next paint.
    /// </summary>
    void Manage(bool on)
    {
        isManaging = on;
        chosen = null;
        PaintSoon();
    }

    void PaintManage()
    {
        parts.Show("as_manage", isManaging);
        parts.WritePlain("as_m_cap", $"YOUR RANK IS {(Src.MyRank == GuildSource.NoRank ? "UNKNOWN" : RankName(Src.MyRank))}");
        var leaderOnly = IsLeader ? null : LeaderOnly;
        // The list is built anew at each paint, so labels and reasons follow the recruiting state
        // and the player's current rights.
        houseVerbs.Show(
        [
            new(Src.Recruiting ? "CLOSE RECRUITING" : "OPEN RECRUITING", ToggleRecruiting, May(invite) ? null : "NEEDS THE invite PERM"),
            new("SET EMBLEM", OpenEmblem, leaderOnly),
            new("EDIT RANKS", OpenRanks, leaderOnly),
            new("DISBAND", Disband, leaderOnly, Verb.Risky),
        ]);
    }

    void ToggleRecruiting()
    {
        // Fixed when the sheet opens, so that the confirm button does what the title says even if
        // the recruiting state changes meanwhile.
        var opens = !Src.Recruiting;
        Show(new(opens ? "OPEN RECRUITING" : "CLOSE RECRUITING",
            opens ? "Your ashram appears in the browser with this blurb (120 characters, plain text)."
                : "Your ashram leaves the browser. The blurb is kept for next time.", opens ? "OPEN" : "CLOSE", () =>
        {
            // The typed blurb is sent in both directions, so an edit made while closing goes along
            // too.
            Src.SetRecruiting(opens, Written);
            SaySent(opens ? "Recruiting opened" : "Recruiting closed", "SENT - setRecruiting");
            return true;
        }) { Longest = BlurbCap, Text = Src.RecruitBlurb });
    }

    void EditAnnouncement() => Show(new("EDIT ANNOUNCEMENT", "Every member reads this on the rail and large on HALL. Plain text.", "SAVE", () =>
    {
        Src.Command("setmotd", data: Written);
        SaySent("Announcement sent", "SENT - setmotd");
        return true;
    }) { Longest = MotdCap, Text = Src.Motd });

    void AddPlayer() => Show(new("ADD PLAYER", "Invites go by name, at any distance; the server resolves it and asks them.", "INVITE", () =>
    {
        var name = Written;
        // The length test also catches an empty field, so no invite goes out without a name.
        if (name.Length < 2) return Reject("Type a player name first.");
        Src.InviteByName(name);
        SaySent($"Invite sent to {name}", "SENT - inviteByName");
        return true;
    }) { Longest = PlayerNameCap });

    void Leave()
    {
        var rank = Src.MyRank == GuildSource.NoRank ? "a member" : RankName(Src.MyRank);
        Ask($"LEAVE {Upper(HouseName)}?", $"You are {rank}. Leaving gives up the rank; rejoining starts at the bottom.",
            "The ashram keeps everything you contributed.", "LEAVE", () =>
            {
                Src.Command("quit");
                Say("Leaving the ashram...");
            }, destructive: true);
    }

    void Disband() => Ask($"DISBAND {Upper(HouseName)}?", $"This permanently disbands {HouseName} for every member. Nothing here comes back.",
        "The server refuses this from anyone but the Maharaja.", "DISBAND", () =>
        {
            Src.Command("disband");
            Say("Disband requested.");
            // Closes the panel at once, without waiting for the server's answer.
            Manage(false);
        }, destructive: true);

    /// <summary>
    /// Yields the verbs for one member with the reason that bars each. WHISPER and INVITE TO PARTY
    /// depend only on the member being online and not the player; PROMOTE, DEMOTE and KICK go
    /// through Barred.
    /// </summary>
    IEnumerable<Verb> VerbsFor(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name.Clipped();
        var theirs = member.rank;
        var mine = Src.MyRank;
        var isMe = IsMe(member);
        var isOnline = member.status > 0;
        yield return new("WHISPER", () =>
        {
            Src.Whisper(member.name);
            SaySent($"Whisper opened to {name}", "CHAT DOCK");
        }, isMe ? "THAT IS YOU" : isOnline ? null : Joined("OFFLINE", "SEND MAIL"));
        yield return new("INVITE TO PARTY", () =>
        {
            Src.PartyInvite(oid);
            SaySent($"{name} invited to your party", "SENT - GROUP_INVITE");
        }, isMe ? "THAT IS YOU" : isOnline ? null : "OFFLINE");
        // Barred is asked first, so a missing right or a higher rank is named before the member's
        // own limit. DEMOTE follows the same pattern, with LowestRank as its end.
        yield return new("PROMOTE", () => Promote(member), Barred(promote) ?? (theirs < 1 ? "ALREADY MAHARAJA" : null));
        yield return new("DEMOTE", () =>
        {
            Src.Command("demote", oid);
            SaySent($"{name} demoted", Joined("SENT - demote", "the roster follows the server"));
        }, Barred(demote) ?? (theirs >= LowestRank ? $"ALREADY {RankName(LowestRank)}" : null));
        yield return new("KICK", () => Kick(member), Barred(kick), Verb.Risky);
        // The reason is never null, so this verb stays off and its empty action is only a filler.
        yield return new("EDIT NOTE", static () => { }, Joined("SERVER ASK", "NO NOTE VERB ON THE WIRE"));

        // The player is ruled out first, then the missing right, then the rank. A smaller number
        // is the higher rank: for a player of rank 2, a member of rank 1 gives OUTRANKS YOU, one
        // of rank 2 gives EQUAL RANK, and one of rank 3 gives null, so the verb is on.
        string? Barred(SelvaneGuildRankPermission right) =>
            isMe ? "THAT IS YOU" : !May(right) ? $"NO {right} PERM" : theirs < mine ? "OUTRANKS YOU" : theirs == mine ? "EQUAL RANK" : null;
    }

    /// <summary>Whom the Maharaja promotes from the rank below becomes the Maharaja.</summary>
    void Promote(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name.Clipped();
        // From rank 3 the step goes to 2 and is sent at once. From rank 1 the same command hands
        // over the house, so it must pass the question below first.
        if (member.rank > 1)
        {
            Src.Command("promote", oid);
            SaySent($"{name} promoted", Joined("SENT - promote", "the roster follows the server"));
            return;
        }
        Ask($"TRANSFER LEADERSHIP TO {Upper(name)}?", $"{name} becomes the MAHARAJA of {HouseName}. You become RAJA.",
            "This cannot be undone from your side.", "TRANSFER", () =>
            {
                Src.Command("promote", oid);
                SaySent("Leadership transfer requested", "SENT - promote");
            }, destructive: true);
    }

    void Kick(SelvaneGuildMember member)
    {
        // Taken before the question opens, so the answer applies to the member named in it,
        // whatever card is open by then.
        var oid = member.oid;
        var name = member.name.Clipped();
        Ask($"KICK {Upper(name)}?", $"{name} leaves {HouseName} now and must apply or be invited again to return.",
            "This cannot be undone from here. Their contribution stays with the ashram.", $"KICK {Upper(name)}", () =>
            {
                Src.Command("kick", oid);
                SaySent($"{name} removal sent", "SENT - kick");
                // Closes the card, as its member is on the way out.
                Choose(null);
            }, destructive: true);
    }
}
