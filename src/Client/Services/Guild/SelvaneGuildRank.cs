/*
 * Reads a guild's ranks and their permissions from the numbered keys of a reply. ReadAll makes a
 * new list for HandleGuildData and HandleRankUpdate, and a single unknown permission fails the
 * whole of it.
 */
namespace Selvane;

/// <summary>They travel by these names.</summary>
public enum SelvaneGuildRankPermission
{
    /// <summary>
    /// The order counts, since ReadPermission also takes numbers: "1" is invite, and "17" is
    /// refused as undefined. A name put in between would shift those after it.
    /// </summary>
    chat, invite, kick, promote, demote, setmotd, disband, addRank, editRank, editPublic, delRank,
    claimAdd, claimEdit, claimAction, levelUp, whAdd, whGet,
}

public sealed class SelvaneGuildRank
{
    /// <summary>The number by which members and commands name the rank.</summary>
    public int rankLevel;
    public string rankName = "";
    public List<SelvaneGuildRankPermission> permissions = [];

    internal static List<SelvaneGuildRank> ReadAll(ReplyReader reply) => [.. reply.NeedRows("numRanks").Select(row => Read(reply, row))];

    /// <summary>
    /// The third permission key of rank 2 carries both numbers, as in "rankNum2Permission1" for
    /// place 1.
    /// </summary>
    static SelvaneGuildRank Read(ReplyReader reply, int row) => new()
    {
        rankLevel = reply.Need<int>($"rankLevel{row}"),
        rankName = reply.Need<string>($"rankName{row}"),
        permissions = [.. reply.NeedRows($"rankNumPermissions{row}").Select(place => ReadPermission(reply, $"rankNum{row}Permission{place}"))],
    };

    /// <summary>By its name or its number.</summary>
    static SelvaneGuildRankPermission ReadPermission(ReplyReader reply, string key) =>
        Enum.TryParse(reply.Need<string>(key), out SelvaneGuildRankPermission permission) && Enum.IsDefined(permission)
            ? permission
            : throw new InvalidDataException($"\"{key}\" names no permission.");
}
