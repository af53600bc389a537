/*
 * Builds the buttons for the house and for a chosen member, and carries out what they start.
 * ForHouse and ForMember yield verbs with a reason text when they are off. Most actions ask
 * through the desk, send a command through the source and then start a flight whose condition
 * watches the source for the expected change. Promoting, demoting and whispering go without a
 * question.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>
/// The actions of a rank, for the house and with its members. The server decides; a verb that it would refuse is off and says why.
/// </summary>
/// <param name="openDesigner">Shows the emblems that the house can wear.</param>
sealed class RosterVerbs(GuildDesk desk, Action openDesigner)
{
    /// <summary>
    /// Limits what can be typed here, and RosterRoom clips the displayed notice to the same length.
    /// </summary>
    public const int MotdCap = 255;
    const int NameCap = 24, BlurbCap = 120;

    GuildSource Src => desk.Src;
    string? BusyReason => desk.BusyReason;

    /// <summary>
    /// House verbs that the rank has no right to are left out altogether, unlike those in
    /// ForMember, which stay visible with a reason. As an iterator, it reads rights and rank when
    /// the result is walked.
    /// </summary>
    public IEnumerable<Verb> ForHouse()
    {
        if (Src.Can(invite)) yield return new("INVITE", AskInvite, BusyReason);
        if (Src.Can(setmotd)) yield return new("ANNOUNCE", AskAnnounce, BusyReason);
        if (Src.Can(editPublic))
            yield return Src.Recruiting ? new("CLOSE THE REGISTER", AskClose, BusyReason) : new("OPEN THE REGISTER", AskOpen, BusyReason);
        // Rank 0 is the top rank. It gets the emblems, and DISBAND if permitted, in place of
        // LEAVE; other ranks stop here.
        if (Src.MyRank != 0)
        {
            yield return new("LEAVE", AskLeave, BusyReason, Verb.Risky);
            yield break;
        }
        yield return new("THE MUNYANG", openDesigner);
        if (Src.Can(disband)) yield return new("DISBAND", AskDisband, BusyReason, Verb.Risky);
    }

    void AskInvite() => desk.Ask("INVITE A PLAYER", "Invites go by name, at any distance. The player must be online and of your faction.",
        "INVITE", name =>
        {
            Src.InviteByName(name);
            // A loose flight has no condition to watch, since an invitation changes nothing here
            // that the code could check.
            desk.StartLooseFlight("INVITE", $"Invitation sent to {name}.");
        }, new() { Longest = NameCap, Objection = static name => name.Trim().Length < 2 ? "Type a player name first." : null });

    void AskAnnounce() => desk.Ask("EDIT THE ANNOUNCEMENT", "Every member reads this on the roster.", "SAVE", text =>
    {
        // The old text is needed for the second half of the condition: if the server alters the
        // words, Motd never equals what was typed but still differs from before. Sending the same
        // text again meets the first half at once.
        var before = Src.Motd;
        Src.Command("setmotd", data: text);
        // The server may take words out of it.
        desk.StartFlight("MOTD", "Announcement sent.", () => Src.Motd == text || Src.Motd != before, "The announcement is written.");
    }, new() { Text = Src.Motd, Longest = MotdCap });

    /// <summary>
    /// Closing sends the present blurb along unchanged, so AskOpen can offer it again later.
    /// </summary>
    void AskClose() => desk.Ask("CLOSE RECRUITING", "The ashram leaves the register and stops taking petitions.", "CLOSE",
        _ => SetRecruiting(false, Src.RecruitBlurb, "Closing recruiting..."));

    void AskOpen() => desk.Ask("OPEN RECRUITING", "The ashram enters the register. A short blurb is shown beside your name.", "OPEN",
        blurb => SetRecruiting(true, blurb, "Opening recruiting..."), new() { Text = Src.RecruitBlurb, Longest = BlurbCap });

    void SetRecruiting(bool on, string blurb, string line)
    {
        Src.SetRecruiting(on, blurb);
        // Only the flag is compared; a changed blurb plays no part in settling the request.
        desk.StartFlight("RECRUIT", line, () => Src.Recruiting == on, "Recruiting updated.");
    }

    void AskLeave() => desk.Ask($"LEAVE {Src.GuildTitle}",
        "You lose your rank and your place on the roster. This cannot be undone from here.", "LEAVE", _ =>
        {
            Src.Command("quit");
            desk.StartFlight("LEAVE", "Leaving the ashram...", () => !Src.InGuild, "You have left the ashram.",
                confirming: "Leaving sent. Confirming with the server...");
        }, destructive: true);

    void AskDisband() => desk.Ask($"DISBAND {Src.GuildTitle}",
        "The ashram is dissolved for everyone in it. This cannot be undone.", "DISBAND", _ =>
        {
            Src.Command("disband");
            desk.StartFlight("DISBAND", "Disbanding the ashram...", () => !Src.InGuild, "The ashram is dissolved.");
        }, destructive: true);

    /// <summary>
    /// Lower numbers are higher ranks throughout. For the rank verbs, a bar on this member comes
    /// before the busy text, and the special case of the rank ladder comes last. WHISPER ignores
    /// the busy state, as it starts no flight.
    /// </summary>
    public IEnumerable<Verb> ForMember(SelvaneGuildMember member)
    {
        var oid = member.oid;
        var name = member.name;
        var theirs = member.rank;
        var mine = Src.MyRank;
        var isMe = oid.ToLong() == Src.PlayerOid;
        yield return new("WHISPER", () => Src.Whisper(name), isMe ? "THAT IS YOU" : member.status > 0 ? null : "OFFLINE");
        // A member directly below can't be promoted, since that would make them an equal: with
        // mine at 1 and theirs at 2, the next step up is 1.
        yield return new("PROMOTE", () => Change("promote", "Promoting", rank => rank < theirs, "Promoted."),
            Barred(promote) ?? BusyReason ?? (theirs == mine + 1 ? "JUST BELOW YOU" : null));
        // Ranks count from 0, so with five ranks the last is 4 and nothing lies below it.
        yield return new("DEMOTE", () => Change("demote", "Demoting", rank => rank > theirs, "Demoted."),
            Barred(demote) ?? BusyReason ?? (theirs >= Src.Ranks.Count - 1 ? "LOWEST RANK" : null));
        yield return new("REMOVE", () => AskRemove(oid, name), Barred(kick) ?? BusyReason, Verb.Risky);

        // Gives the first obstacle, or null when the member ranks below the player. The test for
        // oneself must precede the rank tests, or one's own row would read EQUAL RANK.
        string? Barred(SelvaneGuildRankPermission right) =>
            !Src.Can(right) ? "NO PERMISSION" : isMe ? "THAT IS YOU" : theirs < mine ? "OUTRANKS YOU" : theirs == mine ? "EQUAL RANK" : null;

        void Change(string verb, string doing, Func<int, bool> isDone, string done)
        {
            Src.Command(verb, oid);
            // The rank is looked up anew and compared with the one from when the verbs were built.
            // A member who has vanished from the roster doesn't count as promoted or demoted.
            desk.StartFlight(verb.ToUpperInvariant(), $"{doing} {name}...",
                () => Src.Member(oid.ToLong()) is { } now && isDone(now.rank), done);
        }
    }

    void AskRemove(OID oid, string name) => desk.Ask($"REMOVE {name.ToUpperInvariant()}", "They lose their place on the roster at once.",
        "REMOVE", _ =>
        {
            Src.Command("kick", oid);
            desk.StartFlight("KICK", $"Removing {name}...", () => Src.Member(oid.ToLong()) is null, "Removed from the roster.");
        }, destructive: true);
}
