/*
 * Paints the card of the selected friend and carries out what its buttons do. BuildCard must run
 * once the parts exist and before PaintCard, which fills the lists made there. PaintCard shows
 * suggestions when nobody is selected; otherwise it gathers facts from live data and the rankings,
 * loads the stored note and picks the buttons. Actions end in Done with a receipt, and those that
 * take somebody off the shown list go through Part, which drops the selection too.
 */
namespace Qel;

// The card of the chosen person: what is known, the player's note, and what the two can do.
public sealed partial class QelFellowWindow
{
    const string Offline = "THEY ARE OFFLINE";

    sealed record Fact(string Key, string Value, string Remark = "");

    KeyedList<string, Fact> facts = null!;
    VerbList verbs = null!;

    void BuildCard()
    {
        facts = new(parts["fw_facts"], "fellow/fact", static fact => fact.Key, BindFact) { SelectedClass = null };
        verbs = new(parts["fw_verbs"], "fellow/verb");
        Field("fw_notef").OnChange(note =>
        {
            // Each change is stored at once under the person selected at that moment, so the
            // selection and the field's text must change together. With nobody selected the text
            // is not stored.
            if (sel is { } oid) SetNote(oid, note);
            PaintSoon();
        });
    }

    static void BindFact(Element row, Fact fact)
    {
        row.Need<Label>("key").Text = fact.Key;
        row.Need<Label>("value").Plain = fact.Value;
        row.Need<Label>("remark").Text = fact.Remark;
    }

    void PaintCard()
    {
        parts.Show("fw_person", Selected is not null);
        parts.Show("fw_suggest", Selected is null);
        // Leaves before anything below reads the friend; the two Show calls above have already
        // swapped the card for the suggestions.
        if (Selected is not { } friend)
        {
            PaintSuggestions();
            return;
        }
        var isBlocked = circle == Circle.Blocked;
        var presence = isBlocked ? "Blocked" : friend.Online ? "Online now" : "Offline";
        PaintWho(NameOf(friend.Name), presence.ToUpperInvariant(), RaceOf(friend), isLive: friend.Online);
        // Facts with an empty value are left out here, so FactsOf may yield them freely. A friend
        // on no ranking board thus has no CLASS, TRIBE or THEIR ASHRAM row.
        facts.Show(FactsOf(friend).Prepend(new("PRESENCE", QelLocalize.T(presence))).Where(static fact => fact.Value.Length > 0));
        parts.Set("fw_factnote", "The server sends a friend's name and whether they are online. Level is live when they are near you, in your "
            + "party or in your ashram. Otherwise level, class and tribe come from a ranking board, as of their last ranked fight.");
        parts.Show("fw_notewrap", !isBlocked);
        // Typing stores the note and then repaints. By then field and store agree, so the field is
        // left alone while the player writes; it is replaced when another friend is chosen.
        if (Field("fw_notef").Value != NoteOf(friend.Oid)) Field("fw_notef").SetSilently(NoteOf(friend.Oid));
        verbs.Show(isBlocked ? [new("UNBLOCK", () => Unblock(friend), Look: Verb.Bright)] : VerbsFor(friend));
    }

    void PaintWho(string name, string line, string race, bool isLive)
    {
        parts.Mark("fw_who", "fw__who--live", isLive);
        parts.SetVerbatim("fw_whon", name);
        parts.Set("fw_whos", line);
        Tribes.Dress(parts["fw_whoface"], "fwz__face--", race);
    }

    IEnumerable<Fact> FactsOf(Friend friend)
    {
        // Below 1 when no live level is known. The level row then carries the remark about the
        // last ranked fight.
        var level = SelvaneSource.LiveLevel(friend);
        var ranked = Rankings.Ranked(friend.Name);
        yield return new("IN YOUR PARTY", QelLocalize.T(Src.InMyParty(friend.Oid) ? "Yes" : "No"));
        yield return new("IN YOUR ASHRAM", QelLocalize.T(Src.InMyGuild(friend.Name) ? "Yes" : "No"));
        yield return new("LEVEL", LevelText(LevelOf(friend)), level > 0 ? "" : "   (as of their last ranked fight)");
        yield return new("CLASS", ranked?.Class ?? "");
        yield return new("TRIBE", ranked?.Race ?? "");
        yield return new("THEIR ASHRAM", ranked?.Guild ?? "");
        // Said only when both sources are silent: no ranking row and no live level.
        if (ranked is null && level < 1) yield return new("EVERYTHING ELSE", QelLocalize.T("Not sent"));
    }

    Verb[] VerbsFor(Friend friend)
    {
        var oid = friend.Oid;
        var name = friend.Name;
        var away = friend.Online ? null : Offline;
        // The first reason that applies wins: offline, then already in the party, then party full.
        // An online friend outside a party at its cap reads YOUR PARTY IS FULL; null means nothing
        // stands in the way.
        var noParty = away ?? (Src.InMyParty(oid) ? "ALREADY WITH YOU" : Src.PartySize >= QelPartyCore.PartyCap ? "YOUR PARTY IS FULL" : null);
        // Being offline is no hindrance here, unlike for the party. The player's own right to
        // invite is tested before the friend's membership.
        var noAshram = !Src.CanGuildInvite ? "YOU MAY NOT INVITE" : Src.InMyGuild(name) ? "ALREADY IN YOUR ASHRAM" : null;
        return
        [
            new("WHISPER", () => LeaveFor(() => Src.Whisper(name)), away, Verb.Bright),
            new("INVITE TO PARTY", () => Invite(() => Src.PartyInvite(oid), $"Party invitation sent to {name}."), noParty),
            new("INVITE TO ASHRAM", () => Invite(() => Src.GuildInvite(name), $"Ashram invitation sent to {name}."), noAshram),
            new("INVITE TO A RUN", () => Invite(() => Src.PrivateInvite(oid), $"Invited {name} into your private instance."), away),
            new("WRITE A LETTER", () => LeaveFor(Src.OpenMail)),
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
        lastAsked = (null, Clock.UnscaledTime);
        Done(said, Receipt.Kind.Work);
    }

    /// <summary>
    /// Only puts the question; the action runs from Yes, through Part. The name is escaped because
    /// a player chose it and the title could otherwise read it as markup.
    /// </summary>
    void Ask(string verb, Friend friend, string line, Action send, string said) => new Question
    {
        Title = $"{verb} {RichText.Escape(friend.Name.ToUpperInvariant())}", Message = line, Verb = verb, WayOut = "CANCEL", Danger = true,
        Yes = () => Part(send, said),
    }.Put(this);

    void Unblock(Friend friend) => Part(() => Src.Unblock(friend.Oid), $"Unblocked {friend.Name}. That does not make them a friend again.");

    /// <summary>For what takes somebody off the list that is shown.</summary>
    void Part(Action send, string said)
    {
        // The selection is dropped after sending and before Done, so the card does not stay with
        // somebody who is leaving the list.
        send();
        sel = null;
        Done(said, Receipt.Kind.Good);
    }
}
