/*
 * Turns one definition row into the gains of one set level. Read takes the number of parts, the
 * effects and the abilities directly, then hands each stat row to Raise, which keeps base damage
 * in properties of its own and appends other stats to three lists. Those lists belong together by
 * index, so they must grow together.
 */
namespace Selvane;

/// <summary>The gains from an item set once so many of its parts are worn.</summary>
public sealed class SelvaneInventoryItemSetLevel
{
    public int DamageValue { get; set; }
    public int DamageValuePercentage { get; set; }
    public int NumerOfParts { get; set; }
    public List<string> itemStatName { get; set; } = [];
    /// <summary>The gain for each stat of <see cref="itemStatName"/>.</summary>
    public List<int> itemStatValues { get; set; } = [];
    public List<int> itemStatValuesPercentage { get; set; } = [];
    public List<int> itemEffects { get; set; } = [];
    public List<int> itemAbilities { get; set; } = [];

    public static SelvaneInventoryItemSetLevel Read(DefinitionRow row)
    {
        var level = new SelvaneInventoryItemSetLevel
        {
            NumerOfParts = row.Int("numParts"),
            itemEffects = row.Rows("efnum", "ef", static effect => effect.Int("v")),
            itemAbilities = row.Rows("abnum", "ab", static ability => ability.Int("v")),
        };
        foreach (var stat in row.Rows("snum", "s", static stat => stat)) level.Raise(stat);
        return level;
    }

    void Raise(DefinitionRow stat)
    {
        var name = stat.Text("n");
        // The highest damage rises with the lowest.
        if (name == "dmg-max") return;
        var value = stat.Int("v");
        // The cast drops any fraction: 12.5 becomes 12.
        var percentage = (int)stat.Thousandths("p");
        if (name == "dmg-base")
        {
            // Assigned, not added: if "dmg-base" came twice the last would count, whereas another
            // stat that came twice would get two entries.
            DamageValue = value;
            DamageValuePercentage = percentage;
            return;
        }
        itemStatName.Add(name);
        itemStatValues.Add(value);
        itemStatValuesPercentage.Add(percentage);
    }
}
