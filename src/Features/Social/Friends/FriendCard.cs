/*
 * Fills the card of the chosen friend with facts, a note and verbs. PaintCard is the way in: it
 * remembers whose card is up, gathers FactsOf and VerbsFor, and loads the note. Invitations go
 * through Invite, while removing, blocking and unblocking go through Part, the first two after a
 * question. Both ways end in FellowDesk.Done, which reports and asks for a repaint.
 */
using static Qel.FellowWords;
using static Qel.FriendNotes;
using static Qel.PersonCard;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The chosen friend: the known facts, the player's note, and what the two can do.</summary>
sealed class FriendCard
{
    const string Offline = "THEY ARE OFFLINE";

    readonly PersonCard card;
    readonly FellowDesk desk;
    readonly FriendRequests requests;
    readonly RankingBoards boards;
    readonly TextField note;
    readonly Action parted;
    /// <summary>
    /// Whose note the field holds; null until the first PaintCard, and until then typing is not
    /// stored.
    /// </summary>
    long? shown;

    /// <param name="parted">The friend leaves the list that is shown.</param>
    public FriendCard(TextField note, PersonCard card, FellowDesk desk, FriendRequests requests, RankingBoards boards, Action parted)
    {
        this.card = card;
        this.desk = desk;
        this.requests = requests;
        this.boards = boards;
        this.note = note;
        this.parted = parted;
        note.OnChange(written =>
        {
            // Stored at every change, so the repaint that follows finds the same text in
            // FriendNotes and leaves the field alone.
            if (shown is { } oid) SetNote(oid, written);
            desk.PaintSoon();
        });
    }

    public bool IsWritten => note.HasFocus;

    public void PaintCard(Friend friend, bool isBlocked)
    {
        // Has to be set before the note is loaded below, or a change could be stored under the
        // friend shown before.
        shown = friend.Oid;
        var presence = isBlocked ? "Blocked" : friend.Online ? "Online now" : "Offline";
        card.PaintWho(NameOf(friend.Name), presence.ToUpperInvariant(), boards.Ranked(friend.Name)?.Race ?? "", isLive: friend.Online);
        // Facts with an empty value are dropped here, so FactsOf may yield them without checking.
        card.Show(FactsOf(friend).Prepend(new("PRESENCE", QelLocalize.T(presence))).Where(static fact => fact.Value.Length > 0),
            "The server sends a friend's name and whether they are online. Level is live when they are near you, in your "
            + "party or in your ashram. Otherwise level, class and tribe come from a ranking board, as of their last ranked fight.",
            isBlocked ? [new("UNBLOCK", () => Unblock(friend), Look: Verb.Bright)] : VerbsFor(friend));
        // Writes to the field only when the text differs, as it does after a change of friend, so
        // a repaint does not disturb somebody who is typing.
        if (note.Value != NoteOf(friend.Oid)) note.SetSilently(NoteOf(friend.Oid));
    }

    IEnumerable<Fact> FactsOf(Friend friend)
    {
        var level = SelvaneSource.LiveLevel(friend);
        var ranked = boards.Ranked(friend.Name);
        yield return new("IN YOUR PARTY", QelLocalize.T(Src.InMyParty(friend.Oid) ? "Yes" : "No"));
        yield return new("IN YOUR ASHRAM", QelLocalize.T(Src.InMyGuild(friend.Name) ? "Yes" : "No"));
        // LevelOf falls back to the ranking boards when there is no live level. With a live level
        // of 0 and a ranked level of 42, 42 is shown with the remark about the last ranked fight.
        yield return new("LEVEL", QelLocalize.T(LevelText(LevelOf(friend, boards))), level > 0 ? "" : "   (as of their last ranked fight)");
        yield return new("CLASS", ranked?.Class ?? "");
        yield return new("TRIBE", ranked?.Race ?? "");
        yield return new("THEIR ASHRAM", ranked?.Guild ?? "");
        if (ranked is null && level < 1) yield return new("EVERYTHING ELSE", QelLocalize.T("Not sent"));
    }

    Verb[] VerbsFor(Friend friend)
    {
        var oid = friend.Oid;
        var name = friend.Name;
        var away = friend.Online ? null : Offline;
        // Each of these is the reason that bars the verb, or null when nothing does. The first
        // that applies wins: an offline friend reads as offline even when the party is full.
        var noParty = away ?? (Src.InMyParty(oid) ? "ALREADY WITH YOU" : Src.PartySize >= QelPartyCore.PartyCap ? "YOUR PARTY IS FULL" : null);
        // Being offline does not bar an invitation to the ashram, unlike one to the party.
        var noAshram = !Src.CanGuildInvite ? "YOU MAY NOT INVITE" : Src.InMyGuild(name) ? "ALREADY IN YOUR ASHRAM" : null;
        return
        [
            new("WHISPER", () => Src.Whisper(name), away, Verb.Bright),
            new("INVITE TO PARTY", () => Invite(() => Src.PartyInvite(oid), $"Party invitation sent to {name}."), noParty),
            new("INVITE TO ASHRAM", () => Invite(() => Src.GuildInvite(name), $"Ashram invitation sent to {name}."), noAshram),
            new("INVITE TO A RUN", () => Invite(() => Src.PrivateInvite(oid), $"Invited {name} into your private instance."), away),
            new("WRITE A LETTER", () => desk.LeaveFor(Src.OpenMail)),
            new("REMOVE", () => Ask("REMOVE", friend, "They leave your list at once. They are not told, and you can add them again later.",
                () => Src.DelFriend(oid), $"Removed {name}."), Look: Verb.Risky),
            new("BLOCK", () => Ask("BLOCK", friend,
                "Blocking removes them from your list and stops their messages. You can unblock them from the BLOCKED circle.",
                () => Src.Block(oid, name), $"Blocked {name}."), Look: Verb.Risky),
        ];
    }

    void Invite(Action send, string said)
    {
        send();
        // Overwrites the last friend request, so that a refusal arriving within the next seconds
        // does not strike a name from the list of those asked.
        requests.AskedOtherwise();
        desk.Done(said, Receipt.Kind.Work);
    }

    /// <summary>
    /// Nothing is sent until the question is answered with yes. The name is escaped because it
    /// stands in a title beside the verb, where markup in it could take effect.
    /// </summary>
    void Ask(string verb, Friend friend, string line, Action send, string said) => desk.Ask(new()
    {
        Title = $"{verb} {RichText.Escape(friend.Name.ToUpperInvariant())}", Message = line, Verb = verb, WayOut = "CANCEL", Danger = true,
        Yes = () => Part(send, said),
    });

    void Unblock(Friend friend) => Part(() => Src.Unblock(friend.Oid), $"Unblocked {friend.Name}. That does not make them a friend again.");

    /// <summary>
    /// The roster is told through parted before Done asks for the repaint, so that paint already
    /// works with the new selection.
    /// </summary>
    void Part(Action send, string said)
    {
        send();
        parted();
        desk.Done(said, Receipt.Kind.Good);
    }
}
