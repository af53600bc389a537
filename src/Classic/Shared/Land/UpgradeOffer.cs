namespace Selvane;

/// <summary>The price of enlarging a claim, and its size then.</summary>
/// <param name="Items">Their templates.</param>
public sealed record UpgradeOffer(int Currency, long Cost, IReadOnlyList<int> Items, string Size)
{
    /// <param name="args">The claim, the currency, the cost, the items and three sides.</param>
    /// <returns>Null for that of another claim than the one that the player stands on.</returns>
    public static UpgradeOffer? Read(string?[] args, Claim claim)
    {
        if (args is not [{ } id, { } currency, { } cost, var items, var x, var y, var z, ..] || int.Parse(id) != claim.id) return null;
        var needed = (items ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new(int.Parse(currency), long.Parse(cost), Array.ConvertAll(needed, int.Parse), $"{x}x{y}x{z}");
    }
}
