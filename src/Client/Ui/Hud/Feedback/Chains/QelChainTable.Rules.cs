namespace Qel;

// The server's rules. It applies them; the client only recognises and describes them.
public static partial class QelChainTable
{
    /// <param name="OpenerCode">Shared by the variants of an opener; 0 for a skill that opens nothing.</param>
    sealed record ChainSkill(int Id, string Name, int OpenerCode, int FirstAbility, int Levels)
    {
        public int AbilityAt(int level) => level == 1 ? FirstAbility : 131_000 + 20 * Id + level;
    }

    /// <param name="Percents">The bonus for each rank of the opener, by the follower's level from 1.</param>
    sealed record Rule(int Follower, int OpenerCode, int[] Percents);

    static readonly ChainSkill[] skills =
    [
        new(5036, "Amada Cass", 3026, 230036, 10),
        new(5040, "Biszai", 0, 230039, 5),
        new(5063, "Vega", 3124, 230061, 10),
        new(5066, "Dibanda", 0, 230064, 5),
        new(5086, "Sakata Rada", 3128, 230084, 10),
        new(5091, "Irin Tirika", 3109, 230089, 5),
        new(5096, "Samayoga", 0, 230093, 5),
        new(5112, "Visa Crow (N)", 3222, 230100, 10),
        new(5113, "Tapas Asara", 3227, 230101, 10),
        new(5115, "Spura Asara", 3245, 230103, 10),
        new(5116, "Prapad", 3202, 230104, 5),
        new(5121, "Azhbata", 0, 230109, 3),
        new(5169, "Amada Cass", 3026, 230146, 10),
        new(5199, "Visa Crow", 3222, 230164, 10),
        new(5200, "Tapas Asara (V)", 3227, 230165, 10),
        new(5201, "Spura Asara (V)", 3223, 230166, 5),
        new(5202, "Prapad (V)", 3202, 230167, 5),
    ];

    static readonly Rule[] rules =
    [
        new(5040, 3026, [2, 2, 2, 2, 2]),
        new(5066, 3124, [4, 4, 4, 4, 4]),
        new(5096, 3128, [6, 7, 8, 9, 10]),
        new(5096, 3109, [6, 8, 10, 12, 14]),
        new(5116, 3222, [1, 2, 3, 4, 5]),
        new(5116, 3223, [4, 5, 6, 7, 8]),
        new(5116, 3227, [2, 3, 4, 5, 6]),
        new(5116, 3245, [4, 5, 6, 7, 8]),
        new(5121, 3202, [18, 20, 22]),
        new(5202, 3222, [1, 2, 3, 4, 5]),
        new(5202, 3223, [4, 5, 6, 7, 8]),
        new(5202, 3227, [2, 3, 4, 5, 6]),
        new(5202, 3245, [4, 5, 6, 7, 8]),
    ];
}
