using Qel;

namespace Selvane;

/// <summary>The guild windows' words about the members, and about founding a guild.</summary>
public static class GuildRoster
{
    extension(GuildSource guild)
    {
        /// <summary>"12/50", or "12" where there is no limit.</summary>
        public string HeadCount => guild.MemberCap > 0 ? $"{guild.Members.Count}/{guild.MemberCap}" : $"{guild.Members.Count}";

        /// <summary>Empty for a rank that is not there.</summary>
        public string RankOf(SelvaneGuildMember member) => guild.Ranks.LastOrDefault(rank => rank.rankLevel == member.rank)?.rankName ?? "";

        /// <summary>Empty until the server has told what it takes.</summary>
        public string FoundingFee => guild.CreateFee > 0 ? $"A guild is founded for {guild.CreateFee:N0} Verida." : "";
    }

    extension(SelvaneGuildMember member)
    {
        public bool IsAway => member.status > 1;
        public string Presence => member.status < 1 ? "Offline" : member.IsAway ? "Away" : "Online";
    }
}
