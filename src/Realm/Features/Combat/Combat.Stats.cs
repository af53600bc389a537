namespace Realm;

// What level, gear, training and effects make of a player, and how wounds close between fights.
public sealed partial class Combat
{
    /// <summary>Of muscle or of mental.</summary>
    internal const float PowerOfAPoint = 0.5f;
    const double RecoversEvery = 2;
    internal const string Speed = "movement_speed";
    /// <summary>In hundredths of a metre a second.</summary>
    internal const int UsualSpeed = 500, LeastSpeed = 100;
    static readonly string[] pools = ["health", "mana"];
    /// <summary>These begin at 0.</summary>
    static readonly string[] plainStats =
    [
        "muscle", "nerve", "heart", "mental", "attack_rate", "dodge_rate", "crit_strike_chance", "qel_critical_bonus",
        "defense", "physical_defense", "absorb_damage", "absorb_elemental", "reflect_damage", "reflect_damage_pct",
        "fire_resistance", "lightning_resistance", "ice_resistance", "poison_resistance",
        "stun_resistance", "sleep_resistance", "chaya_resistance", "blind_resistance",
    ];
    /// <summary>These are percentages of the usual, and begin at 100.</summary>
    static readonly string[] rates = ["hp_recovery_rate", "tp_recovery_rate", "damage_dealt", "cost", "cooldown", "range"];

    /// <summary>An amount at one of a thing's rates. Creatures have none, and keep to the usual.</summary>
    public static int AtRate(Thing thing, string rate, int amount) =>
        thing.Properties.ContainsKey(rate) ? (int)Math.Ceiling(amount * (long)Stat(thing, rate) / 100.0) : amount;

    Definition Players => Data.Part("players");

    /// <summary>The strength that somebody adds to every blow and spell.</summary>
    public int Power(Thing thing) =>
        thing is Player player ? Power(player.Level, Stat(player, "muscle"), Stat(player, "mental")) : Stat(thing, Might);

    int Power(int level, int muscle, int mental) => Players.Int("power a level") * level + (int)((muscle + mental) * PowerOfAPoint);

    /// <summary>
    /// The wound, the healing or the shield of an effect that somebody has laid, or of a creature that they have called: it grows with them.
    /// </summary>
    public int Strength(Thing by, Definition what, string does) => what.Int(does) + (int)(what.Part("power").Float(does) * Power(by));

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

    [On]
    void WeighEffects(EffectChanged change)
    {
        if (!change.Effect.Has("stats")) return;
        if (change.Thing is Player player) Restate(player);
        else if (change.Thing is Creature creature) Restate(creature, change.Effect.Numbers("stats").Select(static stat => stat.Name));
    }

    void Restate(Creature creature, IEnumerable<string> stats)
    {
        var own = creature.Definition.Values("properties");
        var bonuses = Bonuses(creature, []);
        foreach (var stat in stats) creature.Set(stat, stat == Speed ? SpeedWith(bonuses) : own.Find<int>(stat) + bonuses[stat].Sum());
    }

    ILookup<string, int> Bonuses(Thing thing, IEnumerable<(string Name, int Number)> lasting) =>
        lasting.Concat(World.Get<Effects>().BonusesOf(thing)).ToLookup(bonus => bonus.Name, bonus => bonus.Number);

    static int SpeedWith(ILookup<string, int> bonuses) => Math.Max(LeastSpeed, UsualSpeed + bonuses[Speed].Sum());

    /// <summary>The share of its own speed at which a creature walks.</summary>
    static float PaceOf(Creature creature) => creature.Properties.ContainsKey(Speed) ? (float)Stat(creature, Speed) / UsualSpeed : 1;

    /// <summary>Works a player's stats out anew, and tells those that have changed.</summary>
    public void Restate(Player player)
    {
        var stats = StatsOf(player);
        foreach (var pool in pools) stats[pool] = Math.Min(Stat(player, pool), stats.Find<int>($"{pool}-max"));
        var changes = stats.Where(stat => !Equals(stat.Value, player.Properties.GetValueOrDefault(stat.Key))).ToDictionary();
        if (changes.Count > 0) player.Set(new Properties(changes));
    }

    Properties StatsOf(Player player)
    {
        var weighing = new Weighing(player);
        World.Raise(weighing);
        var bonuses = Bonuses(player, [.. Ledger.GearOf(player).SelectMany(Ledger.BonusesOf), .. Ledger.SetBonusesOf(player), .. weighing.Bonuses]);
        var weapon = WeaponOf(player);
        var stats = new Properties
        {
            ["health-max"] = Pool("health", "heart"),
            ["mana-max"] = Pool("mana", SourcesOfMana(player)),
            ["dmg-base"] = DamageOf(player).Least + bonuses["dmg-base"].Sum() + (IsKeen(weapon) ? (int)(bonuses["nerve"].Sum() * PowerOfAPoint) : 0)
                + Power(player.Level, bonuses["muscle"].Sum(), bonuses["mental"].Sum()),
            ["attack_speed"] = weapon.Thousandths("seconds a strike", 2),
            ["combat.autoability"] = StrikeOf(weapon).Id,
            ["experience"] = Math.Min(Stat(player, "experience"), ExperienceFor(player.Level) - 1),
            ["experience-max"] = ExperienceFor(player.Level),
            [Speed] = SpeedWith(bonuses),
        };
        foreach (var stat in plainStats) stats[stat] = bonuses[stat].Sum();
        Karma.Weaken(player, stats);
        foreach (var rate in rates) stats[rate] = Math.Max(0, 100 + bonuses[rate].Sum());
        return stats;

        int Pool(string pool, params string[] chakras) => Players.Int(pool) + Players.Int($"{pool} a level") * player.Level
            + chakras.Sum(chakra => Players.Int($"{pool} of a {chakra}") * bonuses[chakra].Sum()) + bonuses[$"{pool}-max"].Sum();
    }

    /// <summary>The chakras that give mana to somebody of the player's tribe.</summary>
    string[] SourcesOfMana(Player player) =>
        Players.Part("mana comes from").Texts(player.Properties.Find<string>("raceName") ?? "") is { Length: > 0 } own ? own : ["heart"];

    /// <summary>Whether nerve makes a weapon sharper, as muscle and mental do every one.</summary>
    bool IsKeen(Definition weapon) => Players.Texts("nerve serves").Contains(weapon.Text("kind"));

    static Properties FullPools(Thing thing) => new() { ["health"] = Stat(thing, "health-max"), ["mana"] = Stat(thing, "mana-max") };

    Item? Wielded(Player player) => Ledger.GearOf(player).Where(item => Ledger.DefinitionOf(item).Has("damage")).MaxBy(item => Ledger.DamageOf(item).Least);

    Definition WeaponOf(Player player) => Wielded(player) is { } weapon ? Ledger.DefinitionOf(weapon) : Data.Part("fists");

    /// <summary>The damage of the weapon in a player's hand, upgrades included, or of the bare fist.</summary>
    public (int Least, int Most) DamageOf(Player player) =>
        Wielded(player) is { } weapon ? Ledger.DamageOf(weapon) : (Data.Part("fists").Int("damage"), Data.Part("fists").Int("highest damage"));

    /// <summary>The damage of a creature's plain blow.</summary>
    static (int Least, int Most) DamageOf(Creature creature)
    {
        var least = creature.Definition.Int("damage", 1);
        return (Stat(creature, Might) + least, Stat(creature, Might) + Math.Max(least, creature.Definition.Int("highest damage")));
    }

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
        if (Karma.IsRed(player)) return;
        var shares = Data.Part(isCalm ? "recovery at rest" : "recovery in a fight");
        foreach (var pool in pools)
        {
            var now = Stat(player, pool);
            var most = Stat(player, $"{pool}-max");
            var usual = (int)Math.Ceiling(most * shares.Float(pool));
            var gain = Math.Min(most - now, AtRate(player, pool == "health" ? "hp_recovery_rate" : "tp_recovery_rate", usual));
            if (gain > 0) player.Set(pool, now + gain);
        }
    }
}
