using Realm;

namespace Bench;

/// <summary>
/// How hard the realm's fights are: by this the numbers in the realm's <c>features/combat.json</c> are set. No speeds, and no client:
/// a good player's time, least health, potions and deaths, for each path through each dungeon and on the first steps of the story.
/// </summary>
static class HallsBench
{
    /// <summary>One of each way to fight: a blade, a bow, quick daggers, and fire from afar.</summary>
    public static readonly (string Name, int Path)[] Classes = [("Banar", 1), ("Vuded", 3), ("Druka", 4), ("Samabat", 8)];

    /// <summary>Of a stretch of the way.</summary>
    static readonly string heading = $"{"",-36}{"minutes",8}{"least health",14}{"potions",9}{"deaths",8}  longest fight";

    [Measures("story")]
    public static void FollowTheStory()
    {
        Console.WriteLine(heading);
        foreach (var path in Classes) InRealm(world => WalkTheStory(world, path));
        Trials.OfTheStory();
        Trials.OfTheKing();
    }

    [Measures("ring")]
    public static void FightInTheRing() => Trials.OfTheRing();

    [Measures("halls")]
    public static void ClearTheHalls()
    {
        Console.WriteLine(heading);
        (int, int, string)[] paths = [(0, 0, ""), (1, 0, ""), (2, 0, ""), (2, 0, " in good gear"), (2, 10, " in a novice's")];
        foreach (var hall in (string[])["vuded", "zivu"])
            foreach (var (tier, more, gear) in paths)
                foreach (var path in Classes) InRealm(world => ClearHalls(world, path, hall, tier, more, gear));
        Trials.OfTheHalls();
    }

    public static void InRealm(Action<World> play)
    {
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        var options = new RealmOptions
        {
            DataFolder = folder.FullName, DataIsThrownAway = true, PasswordRounds = 1, Time = new SteppedTime(new(2031, 5, 14)),
        };
        using (var realm = new PracticeRealm(options)) play(realm.World);
        folder.Delete(recursive: true);
    }

    /// <summary>From the first mire to their mother, with what the kills alone teach.</summary>
    static void WalkTheStory(World world, (string Name, int Path) path)
    {
        var hero = new Challenger(world, "Hero", path.Path, level: 1, GearAt(1, path.Name), "Small Amrita", isNew: true);
        foreach (var (foe, count) in ((string, int)[])
            [("Mire", 3), ("Barley jackal", 5), ("Drowned pilgrim", 6), ("Temple lion", 17), ("Stonewarden", 9), ("Mire Mother", 1)])
        {
            var before = hero.Seconds;
            hero.BeginAnew();
            hero.Wear(GearAt(hero.Player.Level, path.Name));
            for (var slain = 0; slain < count;)
            {
                hero.Rest();
                hero.Train(isNew: true);
                if (hero.Slay(world.Spawn(foe, hero.Player.Instance, hero.Player.Place + new Place(0, 0, 12)))) slain++;
                else if (hero.Deaths > 9) break;
            }
            Tell($"{path.Name}, {count} × {foe}, then {hero.Player.Level}", hero, hero.Seconds - before);
        }
    }

    /// <param name="more">Levels above those that the path asks for.</param>
    static void ClearHalls(World world, (string Name, int Path) path, string key, int tier, int more, string gear)
    {
        var hall = world.Book.Features["dungeons"].Parts("halls").Single(hall => hall.Text("key") == key);
        var level = Math.Min(Combat.LastLevel, hall.Parts("tiers")[tier].Int("least level", 1) + more);
        var worth = gear switch { "" => level, " in good gear" => level + 20, _ => 1 };
        var hero = new Challenger(world, "Hero", path.Path, level, GearAt(worth, path.Name), level < 40 ? "Small Amrita" : "Ultima Amrita");
        world.Try(hero.Player, $"run halls {key} {tier}");
        var halls = hero.Player.Instance;
        world.Pass(TimeSpan.FromSeconds(1));
        while (hero.Deaths < 5 && hero.Player.Instance == halls && Nearest() is { } next)
        {
            hero.Rest();
            // By the dais.
            if (Combat.Apart(next.Place, hero.Player.Place) > 60) hero.Player.StepTo(next.Place - new Place(0, 0, 15));
            hero.Slay(next);
        }
        Tell($"{key} {tier + 1}, {path.Name} {level}{gear}", hero, hero.Seconds);

        Creature? Nearest() => halls.Things.OfType<Creature>().Where(static foe => !Combat.IsDead(foe))
            .MinBy(foe => Combat.Apart(foe.Place, hero.Player.Place));
    }

    /// <summary>What the traders of the village, and later the chests, have for somebody of a level, or a little better than that.</summary>
    public static IEnumerable<(string Slot, string Item, int Upgrade)> GearAt(int level, string path)
    {
        var weapon = (path, level) switch
        {
            (_, >= 40) => ("Main Hand", "Nightwarden", level / 20),
            ("Vuded", >= 3) => ("Two Hand", "Heron's Bow", level / 10),
            ("Vuded", _) => ("Two Hand", "Novice's Bow", 0),
            ("Druka", >= 3) => ("Main Hand", "Obsidian Knife", level / 10),
            ("Druka", _) => ("Main Hand", "Novice's Dagger", 0),
            ("Samabat", >= 3) => ("Main Hand", "Ferryman's Staff", level / 10),
            ("Samabat", _) => ("Main Hand", "Novice's Staff", 0),
            (_, >= 3) => ("Main Hand", "Reedcutter", level / 10),
            _ => ("Main Hand", "Novice's Sword", 0),
        };
        (string, string, int)[] plain = [("Armor", "Plain Tunic", 0), ("Pants", "Plain Trousers", 0), ("Boots", "Plain Shoes", 0)],
            market =
            [
                ("Pants", "Marsh Trousers", 0), ("Boots", "Boots of the Long Road", 0), ("Gloves", "Traveller's Gloves", 0),
                ("Belt", "Knotted Belt", 0),
            ],
            watch = [("Armor", "Cuirass of the Lamplit Watch", level / 10), ("Helmet", "Helm of the Lamplit Watch", level / 10)],
            // The dearest mail of the market, and a shield that Zivu's chests hold.
            late =
            [
                ("Armor", "Mail of the Last Watch", level / 20), ("Helmet", "Helm of the Lamplit Watch", level / 10),
                ("Off Hand", "Cali's Shield (Zivu / Kimnara)", level / 20),
            ];
        return [weapon, .. level < 4 ? plain : market, .. level < 10 ? [] : level < 130 ? watch : late];
    }

    static void Tell(string what, Challenger hero, double seconds)
    {
        var (longest, foe) = hero.LongestFight;
        Console.WriteLine($"{what,-36}{seconds / 60,8:0.0}{hero.LeastHealth,13:0 %}{hero.Potions,9}{hero.Deaths,8}  {longest:0} s, {foe}");
    }
}
