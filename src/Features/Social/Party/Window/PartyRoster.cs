/*
 * Lists the party in a keyed roster and offers whisper, promote, remove and leave. Paint rebuilds
 * the lines from the current group, the player first and then the others, and BindMember fills a
 * row from its line. Promoting, removing and leaving go through the ask callback, so nothing
 * happens until the question is answered.
 */
using Selvane;
using static Qel.OwnParty;

namespace Qel;

/// <summary>The members of the party, and what can be done about them.</summary>
sealed class PartyRoster
{
    /// <summary>The number of the sheet's stand-ins for a face.</summary>
    const int FaceIcons = 6;

    /// <param name="Member">Null in the player's own row.</param>
    sealed record RosterLine(int Index, long Oid, string Name, string Meta, GroupMember? Member);

    readonly NamedParts parts;
    readonly KeyedList<long, RosterLine> roster;

    /// <param name="left">The player has left the party.</param>
    public PartyRoster(Wiring wiring, Element view, Action<Question> ask, Action left)
    {
        parts = new(view);
        roster = new(parts["pw_roster"], "party/member", static line => line.Oid, BindMember) { SelectedClass = null, Empty = parts["pw_alone"] };
        roster.OnButton("whisper", static line => QelChatDock.StartWhisper(line.Name));
        // Member is null in the player's own row; the null-forgiving here relies on BindMember
        // enabling promote and remove for others only.
        roster.OnButton("promote", line => ask(LeaderQuestions.ToPromote(line.Member!)));
        roster.OnButton("remove", line => ask(LeaderQuestions.ToRemove(line.Member!)));
        wiring.Tap(parts["pw_leave"], () => ask(ToLeave(left)));
    }

    public void Paint()
    {
        parts.Show("pw_solo", PartySize == 0);
        parts["pw_leave"].Enabled = PartySize > 0;
        roster.Show(RosterLines());
    }

    static IEnumerable<RosterLine> RosterLines()
    {
        if (PartySize == 0) yield break;
        // An unreadable level falls back to -1, which LevelText turns into an empty text.
        if (QelSafeClient.Player is { } me)
            yield return new(0, me.Oid, Leads ? $"✦  {me.Name}" : me.Name, QelPartyCore.LevelText(QelPartyCore.ReadInt(me, "level", -1)), null);
        // Index 0 belongs to the player, so the others count from 1, even when the player's node
        // is absent.
        foreach (var (index, member) in Group!.Members.Index()) yield return new(index + 1, member.oid.ToLong(), member.name, MetaOf(member), member);
    }

    static string MetaOf(GroupMember member)
    {
        if (member.status == 0) return "offline";
        // Distance gives -1 for a member out of sight, and then no metres are shown; 12.4 becomes
        // "12m" after the level.
        var away = QelPartyCore.Distance(member.oid.ToLong()) is >= 0 and var metres ? $"   {MathF.Round(metres):0}m" : "";
        return QelLocalize.T(QelPartyCore.LevelText(QelPartyCore.PropInt(member, "level"))) + away;
    }

    static void BindMember(Element row, RosterLine line)
    {
        var face = row.Need("face");
        var isOther = line.Member is not null;
        var portrait = line.Member is { } member ? QelPartyFrame.PortraitFor(member) : QelPartyFrame.PortraitForOid(line.Oid);
        QelPartyFrame.PaintPortrait(face, portrait);
        // Sets each icon class on or off, so a row that is bound again keeps no old face. With no
        // portrait, index 7 gets icon 1 (7 % 6); with one, all six are off.
        for (var icon = 0; icon < FaceIcons; icon++) face.Classes.Set($"icon--{icon}", portrait is null && icon == line.Index % FaceIcons);
        QelPatronTag.Bind(row.Need<Label>("name"), isOther ? QelPatronState.TierOfOid(line.Oid) : QelPatronTag.None, line.Name, " ");
        row.Need<Label>("meta").Text = line.Meta;
        row.Need("whisper").Enabled = isOther && line.Name.Length > 0;
        row.Need("promote").Enabled = row.Need("remove").Enabled = isOther && Leads;
    }

    static Question ToLeave(Action left) => new()
    {
        Title = "LEAVE THE PARTY?",
        Message = Leads
            ? "You are the leader. Leaving hands the party — and its lobby — to the next member."
            : "You will be out of the party at once. Nobody is asked, and there is no way back in except another invite.",
        Verb = "LEAVE",
        WayOut = "STAY",
        Danger = true,
        Yes = () =>
        {
            // The party may have ended while the question was open, so its size is read again;
            // left runs in either case.
            if (PartySize > 0) Group!.LeaveGroup();
            left();
        },
    };
}
