namespace Realm;

/// <summary>A guild, as it is saved.</summary>
public sealed class Guild
{
    /// <summary>Rank 0 is the master's, and has every permission. The ranks themselves are fixed.</summary>
    public static IReadOnlyList<string> RankNames { get; } = ["Maharaja", "Raja", "Prabaja", "Dandika", "Tapasa"];

    public static IReadOnlyList<string> Permissions { get; } =
    [
        "chat", "invite", "kick", "promote", "demote", "setmotd", "disband", "addRank", "editRank", "editPublic", "delRank",
        "claimAdd", "claimEdit", "claimAction", "levelUp", "whAdd", "whGet",
    ];

    public static int LowestRank => RankNames.Count - 1;

    public required int Id { get; init; }
    public required string Name { get; init; }
    /// <summary>The id of the god that it follows.</summary>
    public required int Faction { get; init; }
    public int Level { get; set; } = 1;
    public string Emblem { get; set; } = "";
    public string Notice { get; set; } = "";
    public bool IsRecruiting { get; set; }
    public string Blurb { get; set; } = "";
    /// <summary>The rank of each member, by the character's id.</summary>
    public Dictionary<long, int> Members { get; init; } = [];
    /// <summary>The permissions of each rank.</summary>
    public List<List<string>> Rights { get; init; } = [];
    /// <summary>What has been given towards the next level, by item template.</summary>
    public Dictionary<int, int> Tribute { get; init; } = [];

    public bool Allows(Character member, string permission) =>
        Members.TryGetValue(member.Id, out var rank) && Rights[rank].Contains(permission);
}
