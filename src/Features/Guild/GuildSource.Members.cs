using Selvane;

namespace Qel;

// Who belongs to the guild, and what their ranks may do.
public partial class GuildSource
{
    /// <summary>Of somebody who is not on the roster: below every rank.</summary>
    public const int NoRank = int.MaxValue;

    /// <summary>0 is the Maharaja's, and a larger number a lower rank.</summary>
    public int MyRank => Member(PlayerOid)?.rank ?? NoRank;

    public SelvaneGuildMember? Member(long oid) => Members.FirstOrDefault(member => member.oid.ToLong() == oid);

    /// <summary>Whether the player's rank lists the permission. The Maharaja has none beyond that.</summary>
    public bool Can(SelvaneGuildRankPermission permission) =>
        MyRank is not NoRank and var mine && Ranks.FirstOrDefault(rank => rank.rankLevel == mine)?.permissions.Contains(permission) is true;

    public SelvaneGuildRank[] RanksInOrder => [.. Ranks.OrderBy(static rank => rank.rankLevel)];

    public int LowestRank => Ranks.Select(static rank => rank.rankLevel).Append(4).Max();

    /// <summary>By its level, or by its place in a list that skips that level.</summary>
    public string RankName(int level) =>
        (Ranks.FirstOrDefault(rank => rank.rankLevel == level) ?? Ranks.ElementAtOrDefault(level))?.rankName is { Length: > 0 } name
            ? name
            : $"RANK {level}";

    /// <summary>In the game's own words: servers still store the framework's.</summary>
    public string RankTitle(int level)
    {
        var name = Ranks.FirstOrDefault(rank => rank.rankLevel == level)?.rankName.Trim() ?? "";
        return name.ToLowerInvariant() switch
        {
            "" => $"RANK {level}",
            "guild master" => "MAHARAJA",
            "officer" => "RAJA",
            "captain" => "PRABAJA",
            "member" or "newrank" => "DANDIKA",
            "peasant" => "TAPASA",
            _ => name.Clipped().ToUpperInvariant(),
        };
    }

    public string MyRankName => MyRank is not NoRank and var mine ? RankName(mine) : "-";

    public int OnlineCount => Members.Count(static member => member.status > 0);
    public string LeaderName => Members.FirstOrDefault(static member => member.rank == 0)?.name is { Length: > 0 } name ? name : "-";
}
