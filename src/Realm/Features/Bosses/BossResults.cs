namespace Realm;

/// <summary>The result of a great fight that nobody had to fight: names and numbers are made up, and no item changes hands.</summary>
[Feature]
public sealed class BossResults(World world) : Feature(world)
{
    static readonly (string Name, long Damage, long Heal)[] others =
        [("Ana", 184_200, 0), ("Devika", 96_750, 8_400), ("Harit", 61_020, 0), ("Mirel", 12_300, 74_900), ("Tavo", 900, 0)];

    static readonly string[] drops = ["Ember Garnet", "Moth Dagger", "Heron's Bow", "Lake Sapphire"];

    [Practice("boss")]
    void Fall(Player player, string kind = "world")
    {
        (string Name, long Damage, long Heal)[] fighters = [(player.Name, 212_480, 0), .. others];
        var (damage, healing) = (fighters.Sum(static one => one.Damage), fighters.Sum(static one => one.Heal));
        var result = new Properties
        {
            ["bossName"] = "The Drowned Bell", ["kind"] = kind, ["mvpName"] = player.Name, ["fightSec"] = 412,
            ["fightersCount"] = fighters.Length, ["splitCount"] = drops.Length,
        };
        Name("mvpItem", "Nightwarden");
        foreach (var (n, one) in fighters.Index())
            result.AddRow($"fighters_{n}_", new()
            {
                ["player"] = one.Name, ["damage"] = one.Damage, ["heal"] = one.Heal,
                ["pct"] = (int)Math.Round(100.0 * one.Damage / damage), ["healPct"] = (int)Math.Round(100.0 * one.Heal / healing),
            });
        foreach (var (n, drop) in drops.Index())
        {
            result[$"split_{n}_player"] = fighters[n % 3].Name;
            Name($"split_{n}_item", drop);
        }
        player.Tell("qel_boss_result", result);

        void Name(string key, string item)
        {
            var definition = World.Book.Find("items", item)!;
            result.AddRow($"{key}_", new() { ["id"] = definition.Id, ["name"] = item, ["quality"] = definition.Int("quality") });
        }
    }
}
