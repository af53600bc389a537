namespace Realm;

// What level and gear make of a player, and how wounds close between fights.
public sealed partial class Combat
{
    const double RecoversEvery = 2;
    static readonly string[] pools = ["health", "mana"];
    static readonly string[] wornStats = ["muscle", "nerve", "heart", "mental", "attack_rate", "dodge_rate", "defense", "crit_strike_chance"];

    /// <summary>What a player adds to every blow and spell.</summary>
    public static int Power(Player player) => Power(player.Level, Stat(player, "muscle"), Stat(player, "mental"));

    static int Power(int level, int muscle, int mental) => 2 * level + (muscle + mental) / 2;

    [On]
    void Rest(Arriving arriving)
    {
        var player = arriving.Player;
        player.Properties.AddRow("", StatsOf(player));
        player.Properties.AddRow("", FullPools(player));
    }

    [On]
    void BeginToRecover(LoggedIn login) => login.Player.Every(RecoversEvery, () => Recover(login.Player));

    [On]
    void WeighGear(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is { } player) Restate(player);
    }

    void Restate(Player player)
    {
        var stats = StatsOf(player);
        foreach (var pool in pools) stats[pool] = Math.Min(Stat(player, pool), stats.Find<int>($"{pool}-max"));
        var changes = stats.Where(stat => !Equals(stat.Value, player.Properties.GetValueOrDefault(stat.Key))).ToDictionary();
        if (changes.Count > 0) player.Set(new Properties(changes));
    }

    Properties StatsOf(Player player)
    {
        var bonuses = Gear(player).SelectMany(piece => piece.Numbers("stats")).ToLookup(bonus => bonus.Name, bonus => bonus.Number);
        var weapon = WeaponOf(player);
        var stats = new Properties
        {
            ["health-max"] = 80 + 20 * player.Level + 5 * bonuses["heart"].Sum() + bonuses["health-max"].Sum(),
            ["mana-max"] = 42 + 8 * player.Level + 3 * bonuses["mental"].Sum() + bonuses["mana-max"].Sum(),
            ["dmg-base"] = weapon.Int("damage") + Power(player.Level, bonuses["muscle"].Sum(), bonuses["mental"].Sum()),
            ["attack_speed"] = weapon.Thousandths("seconds a strike", 2),
            ["combat.autoability"] = StrikeOf(weapon).Id,
            ["experience"] = Math.Min(Stat(player, "experience"), ExperienceFor(player.Level) - 1),
            ["experience-max"] = ExperienceFor(player.Level),
        };
        foreach (var stat in wornStats) stats[stat] = bonuses[stat].Sum();
        return stats;
    }

    static Properties FullPools(Thing thing) => new() { ["health"] = Stat(thing, "health-max"), ["mana"] = Stat(thing, "mana-max") };

    /// <summary>What is worn and not broken.</summary>
    IEnumerable<Definition> Gear(Player player) =>
        from item in player.Belongings.In(Area.Worn)
        let piece = Ledger.FindDefinition(item)
        where piece is not null && (item.Durability > 0 || !piece.Has("durability"))
        select piece;

    Definition WeaponOf(Player player) => Gear(player).Where(piece => piece.Has("damage")).MaxBy(piece => piece.Int("damage")) ?? Data.Part("fists");

    Definition StrikeOf(Definition weapon) => World.Book.Find("abilities", weapon.Text("strikes with", Data.Part("fists").Text("strikes with")))!;

    void Recover(Player player)
    {
        if (IsDead(player)) return;
        var isCalm = Clock.Now >= FighterOf(player).CalmAt;
        if (isCalm && FighterOf(player) is { CalmAt: > 0 } fighter)
        {
            fighter.CalmAt = 0;
            player.Set("combatstate", false);
        }
        var shares = Data.Part(isCalm ? "recovery at rest" : "recovery in a fight");
        foreach (var pool in pools)
        {
            var (now, most) = (Stat(player, pool), Stat(player, $"{pool}-max"));
            var gain = Math.Min(most - now, (int)Math.Ceiling(most * shares.Float(pool)));
            if (gain > 0) player.Set(pool, now + gain);
        }
    }
}
