namespace Realm;

/// <summary>The realm's one source of chance.</summary>
public sealed class Dice(int seed)
{
    readonly Random random = new(seed);

    /// <summary>From 0 up to, not including, 1.</summary>
    public double Fraction() => random.NextDouble();

    /// <summary>Both ends can come.</summary>
    public int Between(int lowest, int highest) => (int)random.NextInt64(lowest, highest + 1L);

    /// <summary>A roll that matters to a player, with a chance from 0 to 1. "/try luck" decides the next one.</summary>
    public bool Wins(Player player, double chance)
    {
        var wins = player.NextRollWins ?? Fraction() < chance;
        player.NextRollWins = null;
        return wins;
    }
}
