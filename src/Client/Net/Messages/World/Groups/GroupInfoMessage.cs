/*
 * Carries a group's id, its leader's id and its members, in the same order both ways. Parsing
 * replaces the member list rather than adding to it.
 */
namespace Selvane;

public sealed record GroupInfoEntry(long MemberId, string MemberName);

public sealed class GroupInfoMessage() : BaseWorldMessage(WorldMessageType.GroupInfo)
{
    public long GroupId { get; set; }
    public long LeaderId { get; set; }
    public List<GroupInfoEntry> GroupInfoEntries { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        GroupId = incoming.ReadInt64();
        LeaderId = incoming.ReadInt64();
        // A member takes at least 12 bytes: 8 for the id and 4 for the length of the name.
        GroupInfoEntries = incoming.ReadList(12, static incoming => new GroupInfoEntry(incoming.ReadInt64(), incoming.ReadString()));
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(GroupId);
        outgoing.Write(LeaderId);
        outgoing.WriteList(GroupInfoEntries, static (outgoing, member) =>
        {
            outgoing.Write(member.MemberId);
            outgoing.Write(member.MemberName);
        });
    }
}
