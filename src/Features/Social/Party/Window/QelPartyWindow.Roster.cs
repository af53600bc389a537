/*
 * The window's roster of party members and the actions on them. WireRoster builds the keyed list
 * and its buttons, PaintRoster feeds it fresh lines from the group, and BindMember draws one line
 * in one row. Changes to the party are put as questions on this window, and a confirmed leave also
 * closes it.
 */
using Selvane;

namespace Qel;

// Who is in the party, and what can be done about them.
public sealed partial class QelPartyWindow
{
    /// <summary>So many stand-ins for a face the sheet has.</summary>
    const int FaceIcons = 6;

    /// <param name="Member">Null in the player's own row.</param>
    sealed record RosterLine(int Index, long Oid, string Name, string Meta, GroupMember? Member);

    KeyedList<long, RosterLine> roster = null!;

    void WireRoster(Wiring wiring)
    {
        roster = new(Need("pw_roster"), "party/member", static line => line.Oid, BindMember) { SelectedClass = null, Empty = Need("pw_alone") };
        roster.OnButton("whisper", static line => QelChatDock.StartWhisper(line.Name));
        // Member is non-null here only because BindMember keeps this button disabled in the
        // player's own row.
        roster.OnButton("promote", line => LeaderQuestions.ToPromote(line.Member!).Put(this));
        roster.OnButton("remove", line => LeaderQuestions.ToRemove(line.Member!).Put(this));
        wiring.Tap(Need("pw_leave"), AskToLeave);
    }

    void PaintRoster()
    {
        Need("pw_solo").Displayed = PartySize == 0;
        Need("pw_leave").Enabled = PartySize > 0;
        roster.Show(RosterLines());
    }

    static IEnumerable<RosterLine> RosterLines()
    {
        // Group is null-forgiven further down, so this exit for an empty party has to come first.
        if (PartySize == 0) yield break;
        if (QelSafeClient.Player is { } me)
            yield return new(0, me.Oid, Leads ? $"✦  {me.Name}" : me.Name, QelPartyCore.LevelText(QelPartyCore.ReadInt(me, "level", -1)), null);
        foreach (var (index, member) in Group!.Members.Index()) yield return new(index + 1, member.oid.ToLong(), member.name, MetaOf(member), member);
    }

    static string MetaOf(GroupMember member)
    {
        // Offline is settled before level and distance, so such a member shows neither.
        if (member.status == 0) return "offline";
        // Zero metres still counts as in sight; only the -1 of an unseen member leaves the
        // distance out.
        var away = QelPartyCore.Distance(member.oid.ToLong()) is >= 0 and var metres ? $"   {MathF.Round(metres):0}m" : "";
        return QelPartyCore.LevelText(QelPartyCore.PropInt(member, "level")) + away;
    }

    static void BindMember(Element row, RosterLine line)
    {
        var face = row.Need("face");
        var isOther = line.Member is not null;
        var portrait = line.Member is { } member ? QelPartyFrame.PortraitFor(member) : QelPartyFrame.PortraitForOid(line.Oid);
        QelPartyFrame.PaintPortrait(face, portrait);
        for (var icon = 0; icon < FaceIcons; icon++) face.Classes.Set($"icon--{icon}", portrait is null && icon == line.Index % FaceIcons);
        QelPatronTag.Bind(row.Need<Label>("name"), isOther ? QelPatronState.TierOfOid(line.Oid) : QelPatronTag.None, line.Name, " ");
        row.Need<Label>("meta").Text = line.Meta;
        row.Need("whisper").Enabled = isOther && line.Name.Length > 0;
        // Leads is read at each binding, so a change of leader reaches these buttons with the next
        // paint.
        row.Need("promote").Enabled = row.Need("remove").Enabled = isOther && Leads;
    }

    void AskToLeave() => new Question
    {
        Title = "LEAVE THE PARTY?",
        Message = Leads
            ? "You are the leader. Leaving hands the party — and its lobby — to the next member."
            : "You will be out of the party at once. Nobody is asked, and there is no way back in except another invite.",
        Verb = "LEAVE",
        WayOut = "STAY",
        Danger = true,
        Yes = static () =>
        {
            // Yes may come long after the question was put, so the party is checked again before
            // leaving it.
            if (PartySize > 0) Group!.LeaveGroup();
            Close();
        },
    }.Put(this);
}
