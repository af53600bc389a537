using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Realm;

/// <summary>A guild, as it is saved.</summary>
public sealed partial class Guild
{
    public const int MostRanks = 10;

    /// <summary>The ranks of a new guild.</summary>
    public static IReadOnlyList<string> UsualRanks { get; } = ["Maharaja", "Raja", "Prabaja", "Dandika", "Tapasa"];

    public static IReadOnlyList<string> Permissions { get; } =
    [
        "chat", "invite", "kick", "promote", "demote", "setmotd", "disband", "addRank", "editRank", "editPublic", "delRank",
        "claimAdd", "claimEdit", "claimAction", "levelUp", "whAdd", "whGet",
    ];

    public required int Id { get; init; }
    /// <summary>It may begin with a colour: "&lt;#7AB2D6&gt;Tide Turners".</summary>
    public required string Name { get; init; }
    [JsonIgnore]
    public string PlainName => WithoutColour(Name);
    /// <summary>The id of the god that it follows.</summary>
    public required int Faction { get; init; }
    public int Level { get; set; } = 1;
    public string Emblem { get; set; } = "";
    public string Notice { get; set; } = "";
    public bool IsRecruiting { get; set; }
    public string Blurb { get; set; } = "";
    /// <summary>The rank of each member, by the character's id.</summary>
    public Dictionary<long, int> Members { get; init; } = [];
    /// <summary>The names of the ranks. The first is the master's, and has every permission.</summary>
    public List<string> Ranks { get; init; } = [.. UsualRanks];
    [JsonIgnore]
    public int LowestRank => Ranks.Count - 1;
    /// <summary>The permissions of each rank.</summary>
    public List<List<string>> Rights { get; init; } = [];
    /// <summary>The gifts towards the next level, by item template.</summary>
    public Dictionary<int, int> Tribute { get; init; } = [];
    /// <summary>How many it has passed.</summary>
    public int Exams { get; set; }
    /// <summary>Each member's share in the running exam, by its tasks.</summary>
    public Dictionary<int, Dictionary<long, long>> Shares { get; init; } = [];
    /// <summary>The ranks that may lead the others into the guild's halls, beside the master.</summary>
    public HashSet<int> LaunchRanks { get; init; } = [1];
    /// <summary>Whether it has ever cleared its halls fast.</summary>
    public bool HasSwiftVictory { get; set; }

    public bool Allows(Character member, string permission) =>
        Members.TryGetValue(member.Id, out var rank) && Rights[rank].Contains(permission);

    public bool MayLaunch(Character member) => Members.TryGetValue(member.Id, out var rank) && (rank == 0 || LaunchRanks.Contains(rank));

    public static string WithoutColour(string name) => ColourTag().Replace(name, "");

    [GeneratedRegex("^<#[0-9A-Fa-f]{6}>")]
    private static partial Regex ColourTag();
}

/// <summary>A guild has passed an exam or reached another level. The numbers are those from before.</summary>
public sealed record GuildRose(Guild Guild, int Exams, int Level);
