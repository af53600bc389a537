namespace Realm;

/// <summary>Items of which a chest holds some: with a chance it is rolled so many times, and each roll picks one row by its weight.</summary>
sealed class ChestTable(Definition table)
{
    public sealed record Row(int Item, string Name, int Least, int Most, int Weight);

    public string Name { get; } = table.Name;
    /// <summary>In percent.</summary>
    public int Chance { get; } = table.Int("chance", 100);
    public int Rolls { get; } = table.Int("rolls", 1);
    public Row[] Rows { get; } = [.. table.Parts("items").Select(Read)];

    int Weight => Rows.Sum(static row => row.Weight);

    public float PercentOf(Row row) => 100f * row.Weight / Weight;

    public IEnumerable<(Row Row, int Count)> Roll(Dice dice, Player player)
    {
        if (Chance < 100 && !dice.Wins(player, Chance / 100.0)) yield break;
        for (var roll = 0; roll < Rolls; roll++)
        {
            var lot = dice.Between(1, Weight);
            var row = Rows.First(row => (lot -= row.Weight) <= 0);
            yield return (row, dice.Between(row.Least, row.Most));
        }
    }

    static Row Read(Definition row) =>
        new(row.Link("name", "items"), row.Name, row.Int("least", 1), row.Int("most", row.Int("least", 1)), row.Int("weight", 1));
}
