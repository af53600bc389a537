namespace Realm;

/// <summary>How one creature's loot is shared.</summary>
/// <param name="Heir">The only one who may take it; null for whoever comes first.</param>
/// <param name="Rollers">Who rolls for the items from the rarity <paramref name="Grade"/> on; nobody without dice.</param>
public sealed record LootShare(Player? Heir, Player[] Rollers, int Grade)
{
    /// <summary>The qualities from poor to divine: their numbers are not in that order. Any other is common.</summary>
    static readonly int[] byRarity = [0, 1, 8, 3, 4, 5, 17, 18];

    /// <summary>The quality that each of a party's grades stands for: poor, common, uncommon, rare, epic, legendary.</summary>
    static readonly int[] byGrade = [0, 1, 8, 4, 5, 17];

    public bool RollsFor(Definition item) =>
        Rollers.Length > 1 && RarityOf(item.Int("quality", 1)) >= RarityOf(byGrade[Math.Clamp(Grade, 0, byGrade.Length - 1)]);

    static int RarityOf(int quality) => Array.IndexOf(byRarity, quality) is >= 0 and var rarity ? rarity : 1;
}

// The party's loot rules.
public sealed partial class Party
{
    const int InTurn = 1, ToTheLeader = 2;
    /// <summary>In metres: who is further from the slain has no share.</summary>
    const float SharingDistance = 60;

    /// <summary>Ask once for each creature: under the rule "in turn" the turn moves on.</summary>
    public LootShare Share(Thing slain, Player slayer)
    {
        if (BandOf(slayer) is not { } band) return new(null, [], 0);
        var near = Array.FindAll(Online(band), member => member == slayer || member.IsNear(slain, SharingDistance));
        var heir = band.Loot.Roll switch
        {
            InTurn => near[band.Turn++ % near.Length],
            ToTheLeader => Array.Find(near, member => member.Character == band.Leader),
            _ => null,
        };
        return new(heir, band.Loot.Dice == 1 ? near : [], band.Loot.Grade);
    }
}
