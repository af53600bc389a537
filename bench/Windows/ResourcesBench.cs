/*
 * Fills the resources window with replies from a practice realm, adds recipes and missions up to
 * the wanted numbers, and times the turning of its pages. Stock runs before the window opens, so
 * the first page already has its full load. TurnTo does the timing while the lookup is built, and
 * the loop after it only prints.
 */
using System.Diagnostics;
using Qel;
using Selvane;
using static Qel.QelResourcesWindow;

namespace Bench;

/// <summary>A change of page in the resources window, with 60 recipes and 40 missions, takes at most 30 ms.</summary>
static class ResourcesBench
{
    const int Recipes = 60, Missions = 40, Rounds = 9;

    [Measures("resources")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        foreach (var currency in (int[])[1, 4]) Inventory.Instance!.currencies[currency] = new() { current = 250_000 };
        SceneObject.Build("Resources", owner => owner.Add<QelResourcesWindow>());
        Rest(60);
        Stock();
        QelResourcesWindow.Open();
        if (!QelResourcesWindow.IsOpen) throw new InvalidOperationException("The resources window does not open.");
        Rest(30);

        // ToLookup runs at once and in order: all pages in turn, then all again, nine times. A
        // page is thus reached from another one instead of being opened nine times in a row, and
        // its times stay in the order they were taken.
        var turns = Enumerable.Range(0, Rounds).SelectMany(static _ => Enum.GetNames<Pg>()).ToLookup(static page => page, TurnTo);
        // The second figure is the median: of nine sorted times, the one at index 4. The first
        // visit is among the nine.
        foreach (var page in turns)
            Console.WriteLine($"to {page.Key}: {page.First():0.0} ms at first, then {page.Order().ElementAt(Rounds / 2):0.0} ms");
        Pace.Measure("the open window at rest");
        Engine.Stop();
    }

    /// <summary>What the realm tells a newcomer, and then more recipes and missions than it has.</summary>
    static void Stock()
    {
        // The realm writes into a new temporary folder and is disposed of when the stocking ends.
        using var realm = new Realm.PracticeRealm(new() { DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        var scout = realm.World.Companion("Ana");
        foreach (var service in (string[])[QelMineNet.Subtype, QelAlchNet.Subtype]) scout.Ask(service, new() { ["verb"] = "hello" });
        QelMineNet.EnsureAttached();
        foreach (var reply in (string[])["qelMine.world", "qelMine.me", "qelMine.missions", "qelAlch.catalog", "qelAlch.me"])
        {
            var message = new ExtensionMessage(1, false);
            // Values become text in the invariant culture, so that a number reads the same
            // whatever the machine's language.
            foreach (var (key, value) in scout.Last(reply)!) message.Properties[key] = FormattableString.Invariant($"{value}");
            NetworkAPI.HandleExtensionMessage(message);
        }
        var recipes = Alchemy!.Recipes;
        // The added recipes borrow family and ingredients from the first, so the realm's catalogue
        // must hold at least one. A catalogue of 60 or more is left as it is.
        while (recipes.Count < Recipes)
            recipes.Add(new() { id = $"more-{recipes.Count}", family = recipes[0].family, name = "Draught", ings = recipes[0].ings });
        QelMineNet.Missions.Clear();
        // Progress runs from 0 to 6 against a target of 5: mission 4 stands at 4, mission 5 at 5,
        // mission 6 at 6, and mission 7 at 0 again.
        QelMineNet.Missions.AddRange(Enumerable.Range(1, Missions).Select(static id =>
            new QelMineNet.Mission { id = id, name = $"Mission {id}", text = "Mine five veins.", target = 5, progress = id % 7, verida = 900 }));
    }

    static double TurnTo(string page)
    {
        var start = Stopwatch.GetTimestamp();
        Open(page);
        Engine.Frame();
        var ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // Lets the page settle outside the clock, so that its after-effects do not burden the next
        // turn.
        Rest(20);
        return ms;
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }
}
