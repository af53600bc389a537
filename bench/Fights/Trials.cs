/*
 * Plays scripted fights and prints a table row for each, with what came of it beside what was
 * meant to; the two are never compared in code. The OfThe methods choose level, foe and way of
 * playing, print the header with Announce, and work inside HallsBench.InRealm. Most rows come from
 * Each, which makes a hero, lets a callback place the foes, and fights them. The king's fight and
 * the arena matches have loops of their own, since a party and a running score do not fit that
 * pattern. Make, Meet and Tell serve them all.
 */
using Realm;

namespace Bench;

/// <summary>Single fights from full health, by those who dodge and by those who do not, beside what is meant to come of them.</summary>
static class Trials
{
    /// <param name="Dodges">Automatic play does not.</param>
    sealed record Way(string Name, bool Dodges, bool HasFlasks, string Meant);

    /// <summary>
    /// Must stand above ways: static fields are set in the order of the text, and ways would
    /// otherwise take null as its first entry.
    /// </summary>
    static readonly Way dodging = new("dodging, no flask", Dodges: true, HasFlasks: false, "won, a third to three quarters are left");

    /// <summary>
    /// The order counts: OfTheHalls takes ways[1..] for those who do not dodge, and OfTheKing takes
    /// ways[2] for automatic play.
    /// </summary>
    static readonly Way[] ways =
    [
        dodging,
        new("standing still, no flask", Dodges: false, HasFlasks: false, "falls"),
        new("auto-play", Dodges: false, HasFlasks: true, "worse than dodging"),
    ];

    public static void OfTheStory()
    {
        Announce();
        // The lions stand at 0, 2 and 4 to the side, so that they do not share one place.
        Each(6, "three lions", dodging, static (world, hero) => [.. Enumerable.Range(0, 3).Select(i => Meet(world, hero, "Temple lion", aside: 2 * i))]);
        foreach (var way in ways) Each(11, "the Mire Mother", way, static (world, hero) => [Meet(world, hero, "Mire Mother")]);
        // Of the open fields.
        var inTheFields = dodging with { Meant = "won, half and more is left" };
        foreach (var (level, foe) in ((int, string)[])
            [
                (17, "Temple lion"), (24, "Stonewarden"), (29, "Mourning Shade"), (35, "Temple lion"), (45, "Restless Pisaci"), (70, "Stonewarden"),
                (85, "Mourning Shade"),
            ])
            Each(level, $"a {foe} of that level", inTheFields, (world, hero) =>
            {
                var creature = Meet(world, hero, foe);
                // A name may serve at several levels, as the Temple lion does at 17 and 35, so
                // each creature is grown to the level of its row.
                world.Do(_ => world.Get<Combat>().Grow(creature, level));
                return [creature];
            });
    }

    /// <summary>The boss of the world, whom the story asks to face "with everyone who will follow you".</summary>
    public static void OfTheKing()
    {
        Announce();
        var awake = new Way("dodging", Dodges: true, HasFlasks: true, "won, and nobody falls");
        foreach (var (count, way) in ((int, Way)[])[(1, awake with { Meant = "falls" }), (4, awake), (8, awake), (8, ways[2] with { Meant = "fall" })])
            HallsBench.InRealm(world =>
            {
                // The first four classes take turns: a party of eight has each of them twice, and
                // a party of one has only the first.
                Challenger[] party = [.. Enumerable.Range(0, count).Select(i => Make(world, $"Hero{i}", HallsBench.Classes[i % 4], 100, way))];
                var king = Meet(world, party[0], "The Drowned King");
                var isWon = Challenger.SlayTogether(party, king);
                var fallen = party.Count(static one => Combat.IsDead(one.Player));
                var outcome = isWon ? $"won, {fallen} fell, least {party.Min(static one => one.LeastHealth):0 %}"
                    : $"fell, foe had {party.Min(static one => one.FoeHealth):0 %}";
                // The seconds are those of the first hero, while the potions are summed over the
                // whole party.
                Tell($"{count} of level 100", "the Drowned King", way, outcome, party[0].Seconds, party.Sum(static one => one.Potions));
            });
    }

    public static void OfTheHalls()
    {
        Announce();
        foreach (var (key, tier, name, level) in ((string, int, string, int)[])
            [("vuded", 0, "EASY", 7), ("vuded", 1, "MEDIUM", 15), ("vuded", 2, "HARD", 25), ("zivu", 2, "Zivu's HARD", 120)])
            foreach (var way in ways) Each(level, $"the Colossus on {name}", way, (world, hero) => [Descend(world, hero, key, tier)]);
        // The hero stays at level 120, but worth: 1 picks gear for level 1. The way that dodges is
        // left out.
        foreach (var way in ways[1..])
            Each(120, "the same with a novice's weapon", way with { Meant = "falls" }, static (world, hero) => [Descend(world, hero, "zivu", 2)], worth: 1);
    }

    /// <summary>Whole matches against the house, alone, and with companions at one's side.</summary>
    public static void OfTheRing()
    {
        Announce();
        var alone = dodging with { Meant = "won, and hurt" };
        foreach (var level in (int[])[1, 10, 60, 100])
            foreach (var path in HallsBench.Classes) Match(level, path, alone, "The Ring");
        foreach (var level in (int[])[20, 50, 100])
            foreach (var path in HallsBench.Classes) Match(level, path, alone, "Three Lamps");
    }

    static void Match(int level, (string Name, int Path) path, Way way, string arena) => HallsBench.InRealm(world =>
    {
        foreach (var name in (string[])["Ana", "Belan", "Chiro", "Devi", "Eshan", "Hira"]) world.Companion(name);
        var hero = Make(world, "Hero", path, level, way);
        hero.Rest();
        hero.BeginAnew();
        // Single throws unless exactly one arena bears this name, so a renamed arena stops the run
        // here.
        hero.Player.Ask("arena.joinQueue", new() { ["arenaTemp"] = world.Book.Features["arenas"].Parts("arenas").Single(one => one.Name == arena).Id });
        var begun = hero.Seconds;
        var (won, lost, own) = (0, 0, 0);
        // ForgetHeard runs after each pass, so no message is counted twice. The end is tested only
        // after that, so scores heard in the same pass as the end still count.
        for (var hasEnded = false; !hasEnded; hero.Player.ForgetHeard())
        {
            // The foe is sought anew in each pass, and may be missing, in which case the hero only
            // passes time. Slay is kept short by longest: 1, so that the messages are read between
            // blows.
            var foe = hero.Player.Instance.Things.FirstOrDefault(thing => thing is Creature && world.Get<Combat>().MayStrike(hero.Player, thing));
            if (foe is null) hero.Pass();
            else hero.Slay(foe, longest: 1);
            foreach (var heard in hero.Player.Heard)
            {
                hasEnded |= heard.Subtype == "arena_end";
                // Team 0 adds to the hero's side and any other value to the opposing one: updates
                // for 0, 1, 0 give 2 to 1.
                if (heard.Subtype == "Arena_teamstat_update") (won, lost) = heard.Values!["team"] is 0 ? (won + 1, lost) : (won, lost + 1);
                if (heard.Subtype == "Arena_stat_update" && heard.Values!["stat"] is "kill" && heard.Values.Need<Oid>("player").Value == hero.Player.Id) own++;
            }
        }
        Tell($"{path.Name} {level}", arena, way, $"{won} to {lost}, {own} own, {hero.LeastHealth:0 %}", hero.Seconds - begun - 15, hero.Potions);
    });

    /// <summary>
    /// The widths must agree with those in Tell; the 6 for the time is its 4 digits and the " s"
    /// behind them.
    /// </summary>
    static void Announce() => Console.WriteLine($"\n{"",-16}{"against",-34}{"",-26}{"came of it",-26}{"time",6}{"potions",9}  meant");

    /// <param name="worth">The level that the gear is for, where it is another.</param>
    static void Each(int level, string what, Way way, Func<World, Challenger, Creature[]> meet, int worth = 0)
    {
        foreach (var (name, path) in HallsBench.Classes)
            HallsBench.InRealm(world =>
            {
                var hero = Make(world, "Hero", (name, path), level, way, worth);
                var foes = meet(world, hero);
                // Rest and BeginAnew follow meet, and the start is read after them, so that the
                // way to the foe, as in Descend, does not count as part of the fight.
                hero.Rest();
                hero.BeginAnew();
                var begun = hero.Seconds;
                // The foes are fought one after another in the order of the array, and the first
                // fight that is lost ends the row: if the second lion wins, the third is not
                // fought.
                var isWon = Array.TrueForAll(foes, foe => hero.Slay(foe));
                var outcome = isWon ? $"won, least health {hero.LeastHealth:0 %}" : $"fell, foe had {hero.FoeHealth:0 %}";
                Tell($"{name} {level}", what, way, outcome, hero.Seconds - begun, hero.Potions);
            });
    }

    /// <summary>
    /// A worth of 0 means gear for the hero's own level. The flask goes by the level alone, so a
    /// hero of 120 with worth 1 still carries the Ultima Amrita.
    /// </summary>
    static Challenger Make(World world, string name, (string Name, int Path) path, int level, Way way, int worth = 0) =>
        new(world, name, path.Path, level, HallsBench.GearAt(worth > 0 ? worth : level, path.Name), level < 40 ? "Small Amrita" : "Ultima Amrita")
        {
            Dodges = way.Dodges, HasFlasks = way.HasFlasks,
        };

    static void Tell(string who, string what, Way way, string outcome, double seconds, int potions) =>
        Console.WriteLine($"{who,-16}{what,-34}{way.Name,-26}{outcome,-26}{seconds,4:0} s{potions,9}  {way.Meant}");

    /// <summary>
    /// The foe appears 12 away along the third axis, the same distance at which Descend places the
    /// hero before a boss.
    /// </summary>
    static Creature Meet(World world, Challenger hero, string name, float aside = 0) =>
        world.Spawn(name, hero.Player.Instance, hero.Player.Place + new Place(aside, 0, 12));

    /// <summary>To the boss, past all others.</summary>
    static Creature Descend(World world, Challenger hero, string key, int tier)
    {
        world.Try(hero.Player, $"run halls {key} {tier}");
        var halls = hero.Player.Instance;
        // A function and not a list, because it must look again on each call: first for those to
        // strike down, then for who is left.
        Creature[] Living() => [.. halls.Things.OfType<Creature>().Where(static foe => !Combat.IsDead(foe))];
        world.Do(_ => Array.ForEach(Living(), world.Get<Combat>().StrikeDown));
        // Exactly one creature must be alive by now; Single throws if there is none or more than
        // one.
        var boss = Living().Single();
        hero.Player.StepTo(boss.Place - new Place(0, 0, 12));
        return boss;
    }
}
