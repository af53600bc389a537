namespace Selvane;

public sealed class SelvaneGuildMember
{
    public required OID oid;
    public string name = "", zone = "", note = "";
    /// <summary>The <see cref="SelvaneGuildRank.rankLevel"/> of one of the guild's ranks.</summary>
    public int rank;
    public int level;
    /// <summary>0 offline, from 1 on online.</summary>
    public int status;
    /// <summary>Not every server tells it.</summary>
    public string? race;
    /// <summary>In Unix seconds; 0 when it is not told.</summary>
    public long lastOnline;

    /// <summary>All or nothing, so that a broken update leaves the member as it was.</summary>
    /// <param name="row">What stands behind each key: the member's number in a list, nothing in an update.</param>
    internal SelvaneGuildMember Take(ReplyReader reply, string row)
    {
        name = reply.Need<string>("memberName" + row);
        rank = reply.Need<int>("memberRank" + row);
        level = reply.Need<int>("memberLevel" + row);
        zone = reply.Optional("memberZone" + row, "");
        note = reply.Optional("memberNote" + row, "");
        status = reply.Need<int>("memberStatus" + row);
        race = reply.Optional("memberRace" + row, race);
        if (reply.Values.TryGetValue("memberLastOnline" + row, out var seen)) lastOnline = SelvaneGuild.QelEpoch(seen);
        return this;
    }
}
