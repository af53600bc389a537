namespace Selvane;

// What an item is worth, does and gives. Every card, window and set asks here, so that all of them promise the same, and what the server then does.
public sealed partial class SelvaneInventoryItem
{
    const string GearScoreKey = "gearScore", LeastDamageKey = "dmg-base", MostDamageKey = "dmg-max";

    /// <summary>A stack counts as one at least.</summary>
    public int Units => Math.Max(count, 1);

    /// <summary>Bound items stay with their owner.</summary>
    public bool IsSellable => sellable && !isBound;

    /// <summary>Whether merchants buy it.</summary>
    public bool IsForMerchants => IsSellable && cost > 0;

    /// <summary>A merchant's price for one piece, in the smallest coin of its currency; an amount of 0 when he does not take it.</summary>
    public (int Currency, long Amount) SellPrice
    {
        get
        {
            if (!IsForMerchants || Inventory.Instance is not { } inventory) return (currencyType, 0);
            inventory.ConvertCurrencyToBaseCurrency(currencyType, cost, out var currency, out var worth);
            return (currency, Math.Max(1, long.CreateSaturating(Math.Round(worth * (double)inventory.sellFactor))));
        }
    }

    /// <summary>The damage that its card begins with. Some servers tell that of an upgraded weapon beside it.</summary>
    public (long Least, long Most) OwnDamage => (damageValue, Math.Max(damageValue, damageMaxValue));

    /// <summary>The damage that it does, upgrades included.</summary>
    public (long Least, long Most) Damage =>
        enchantStats.ContainsKey(LeastDamageKey) || enchantStats.ContainsKey(MostDamageKey)
            ? (GainOf(LeastDamageKey), Math.Max(GainOf(LeastDamageKey), GainOf(MostDamageKey)))
            : OwnDamage;

    public long AverageDamage => Average(Damage);

    /// <summary>How much more <see cref="Damage"/> is on average than <see cref="OwnDamage"/>.</summary>
    public long DamageGain => AverageDamage - Average(OwnDamage);

    /// <summary>Upgrades included, where the server tells what they make of it.</summary>
    public long GearScore => enchantStats.GetValueOrDefault(GearScoreKey, gear_score);

    public bool TellsGearScore => enchantStats.ContainsKey(GearScoreKey);

    /// <summary>The stats of its kind, in the order of its definition. What the server says of the piece serves where that has none.</summary>
    public List<(string Name, long Amount)> OwnStats => this.EffectsOf("Stat") is { Count: > 0 } defined
        ? defined.ConvertAll(static stat => (stat.Name, stat.Value.AsLong() ?? 0))
        : [.. stats.Select(static stat => (stat.Key, (long)stat.Value))];

    /// <summary>The gains from its upgrades by stat, also for those that it has not by itself.</summary>
    public IEnumerable<(string Name, long Amount)> StatGains =>
        from gain in enchantStats
        where gain.Key is not (GearScoreKey or LeastDamageKey or MostDamageKey)
        select (gain.Key, (long)gain.Value);

    /// <summary>The gain from its upgrades for one stat.</summary>
    public long GainOf(string stat) => enchantStats.GetValueOrDefault(stat);

    /// <summary>Its amount of a stat, upgrades included; null when that is not among its own.</summary>
    public long? StatOf(string stat) =>
        OwnStats.Where(own => own.Name == stat).Select(static own => (long?)own.Amount).FirstOrDefault() + GainOf(stat);

    /// <summary>An amount of a stat as players read it: of some, servers count the tenths.</summary>
    public static double Shown(string stat, long amount) =>
        SelvanePrefabManager.Instance is { } definitions && definitions.GetStatProfile(stat) is not null
            // By way of a decimal, or 1.2 would be 1.2000000476837158.
            ? (double)(decimal)definitions.GetStatValueWithPrecision(stat, int.CreateSaturating(amount))
            : amount;

    static long Average((long Least, long Most) damage) => (damage.Least + damage.Most) / 2;
}
