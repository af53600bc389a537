/*
 * Keeps a tally for each boss that players wound, and settles it when the boss falls. CountWound
 * opens a Fight and adds damage, CountHealing adds healing, and End takes the Fight out of the
 * shared dictionary and hands it to Settle. Settle picks the heirs, has Describe write the figures
 * and Split add the prizes to the same Properties, then sends these to the fighters. A blow counts
 * only if its Wounded comes before the Fell, since End removes the tally.
 */
namespace Realm;

/// <summary>Counts what each player does in the fight with a boss. When it falls, its drops are split and all who fought hear the result.</summary>
[Feature]
public sealed class BossResults(World world) : Feature(world)
{
    /// <summary>The share of the damage that entitles to a part of the split. Healers take part as well.</summary>
    const double LeastShare = 0.05;
    const float NearTheKill = 60;
    const double TellsAfter = 1;

    sealed class Fight(Definition boss, long began)
    {
        public Definition Boss => boss;
        public long Began => began;
        /// <summary>
        /// Kept in the order of first deeds, which gives the fighters their numbers in the result.
        /// </summary>
        public OrderedDictionary<Player, (long Damage, long Heal)> Deeds { get; } = [];

        /// <summary>
        /// At least 1, because the shares divide by it; the same holds for AllHealing.
        /// </summary>
        public long AllDamage => Math.Max(Deeds.Values.Sum(static deeds => deeds.Damage), 1);
        public long AllHealing => Math.Max(Deeds.Values.Sum(static deeds => deeds.Heal), 1);

        public void Count(Player fighter, long damage = 0, long heal = 0)
        {
            // A newcomer starts from the default, (0, 0).
            var before = Deeds.GetValueOrDefault(fighter);
            Deeds[fighter] = (before.Damage + damage, before.Heal + heal);
        }
    }

    /// <summary>
    /// By the creature itself, not its name, so two bosses of one name have separate fights. An
    /// entry stays until the creature falls or a new fight replaces it.
    /// </summary>
    readonly Dictionary<Thing, Fight> fights = [];

    Definition[] Bosses => field ??= Data.Parts("bosses");

    /// <summary>The finds of every kill of a boss; none for other creatures.</summary>
    public IEnumerable<string> DropsOf(string name) => BossNamed(name) is { } boss ? boss.Texts("drops").Prepend(boss.Text("prize")) : [];

    Definition? BossNamed(string name) => Array.Find(Bosses, boss => boss.Name == name);

    [On]
    void CountWound(Wounded wound)
    {
        if (wound is not { Thing: Creature struck, By: Player fighter } || BossNamed(struck.Name) is not { } boss) return;
        // A boss that was left alone is whole again, and the next blow begins a new fight.
        var wasWhole = struck.Properties.Find<int>("health") + (long)wound.Amount == struck.Properties.Find<int>("health-max");
        // The wound is already taken from the health here. With 1000 at most, a blow of 40 leaves
        // 960, and 960 + 40 = 1000 shows that the boss was whole before it.
        if (wasWhole || !fights.ContainsKey(struck)) fights[struck] = new(boss, Clock.Now);
        fights[struck].Count(fighter, damage: wound.Amount);
    }

    [On]
    void CountHealing(Healed care)
    {
        if (care is not { Thing: Player patient, By: Player healer }) return;
        // Healing counts only for a patient who already has a deed in the fight. The healer then
        // has one too, so whoever heals the healer also counts.
        foreach (var fight in fights.Values.Where(fight => fight.Deeds.ContainsKey(patient))) fight.Count(healer, heal: care.Amount);
    }

    [On]
    void End(Fell fall)
    {
        if (fights.Remove(fall.Thing, out var fight)) Settle(fight, fall.Thing);
    }

    /// <summary>Shows the result of a boss, as if the player had slain it alone.</summary>
    [Practice("boss")]
    void SlayAlone(Player player, string name = "The Drowned King")
    {
        var boss = BossNamed(name) ?? throw new Refusal($"These are bosses: {string.Join(", ", Bosses.Select(static boss => boss.Name))}.");
        var fight = new Fight(boss, Clock.Now);
        fight.Count(player, damage: 1);
        // The player stands in for the fallen boss, so the distance is measured from the player's
        // own place.
        Settle(fight, player);
    }

    void Settle(Fight fight, Thing fallen)
    {
        // Of 1000 damage in all, 50 entitle to a part, and so does any healing above 0. An heir
        // must also still be here and near the fallen. The order matters: Split gives the prize to
        // the first.
        var heirs = fight.Deeds
            .Where(one => one.Value.Heal > 0 || one.Value.Damage >= LeastShare * fight.AllDamage)
            .Where(one => !one.Key.HasLeft && one.Key.IsNear(fallen, NearTheKill))
            .OrderByDescending(static one => one.Value.Damage).Select(static one => one.Key).ToArray();
        var result = Describe(fight);
        if (heirs.Length > 0) Split(fight.Boss, heirs, result);
        // Those who get no part hear the result as well. The callback sends the same Properties
        // that Split has filled by then.
        foreach (var fighter in fight.Deeds.Keys.Where(static fighter => !fighter.HasLeft))
            fighter.After(TellsAfter, () => fighter.Tell("qel_boss_result", result));
    }

    Properties Describe(Fight fight)
    {
        var result = new Properties
        {
            ["bossName"] = fight.Boss.Name, ["kind"] = fight.Boss.Text("kind"),
            ["fightSec"] = (int)((Clock.Now - fight.Began) / 1000), ["fightersCount"] = fight.Deeds.Count,
        };
        // Each share is rounded by itself, so the percentages need not add up to 100: three equal
        // fighters have 33 each.
        foreach (var (n, (fighter, (damage, heal))) in fight.Deeds.Index())
            result.AddRow($"fighters_{n}_", new()
            {
                ["player"] = fighter.Name, ["damage"] = damage, ["heal"] = heal,
                ["pct"] = (int)Math.Round(100.0 * damage / fight.AllDamage), ["healPct"] = (int)Math.Round(100.0 * heal / fight.AllHealing),
            });
        return result;
    }

    /// <param name="heirs">The first has dealt the most.</param>
    void Split(Definition boss, Player[] heirs, Properties result)
    {
        var drops = boss.Texts("drops");
        result["mvpName"] = heirs[0].Name;
        result["eligible"] = heirs.Length;
        result["splitCount"] = drops.Length;
        result.AddRow("mvpItem_", Award(heirs[0], boss.Text("prize")));
        foreach (var (n, drop) in drops.Index())
        {
            // Every drop is drawn anew among all heirs, so one may win several, and the best
            // fighter takes part too.
            var heir = heirs[World.Dice.Between(0, heirs.Length - 1)];
            result[$"split_{n}_player"] = heir.Name;
            result.AddRow($"split_{n}_item_", Award(heir, drop));
        }
    }

    Properties Award(Player heir, string name)
    {
        var item = Ledger.Make(name);
        // Looted is raised only once the deal has closed, but the item is described in the result
        // either way.
        if (Ledger.Deal().Give(heir, item).OrByMail().CloseOrTell(heir)) World.Raise(new Looted(heir, name, item.Count));
        return new() { ["id"] = item.Template, ["name"] = name, ["quality"] = Ledger.DefinitionOf(item).Int("quality") };
    }
}
