/*
 * Builds the two confirmations as Question objects whose callbacks hold on to the member: Still
 * tests whether the step is possible, and Yes asks the group to carry it out.
 */
using Selvane;

namespace Qel;

/// <summary>The questions to a leader before a member is put in charge or sent away.</summary>
public static class LeaderQuestions
{
    static SelvaneGroup? Group => SelvaneGroup.Instance;

    public static Question ToPromote(GroupMember member) => new()
    {
        Title = "TRANSFER LEADERSHIP",
        Message = $"Make {RichText.Escape(member.name)} the party leader?\nYou will lose the leader controls.",
        Verb = "PROMOTE",
        WayOut = "CANCEL",
        Still = () => IsLed(member),
        Yes = () => Group!.PromoteToLeader(member.oid),
    };

    public static Question ToRemove(GroupMember member) => new()
    {
        Title = "REMOVE FROM PARTY",
        Message = $"Remove {RichText.Escape(member.name)} from the party?",
        Verb = "REMOVE",
        WayOut = "CANCEL",
        Danger = true,
        Still = () => IsLed(member),
        Yes = () => Group!.RemoveGroupMember(member.oid),
    };

    /// <summary>
    /// Reads the group anew at each call, so a change of leader or the member's leaving after the
    /// question was built makes it false.
    /// </summary>
    static bool IsLed(GroupMember member) => QelPartyCore.IsLeader(Group) && GroupMemberTracker.IsGroupMember(member.oid.ToLong());
}
