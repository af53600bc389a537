/*
 * Times what the inventory window costs and prints it in milliseconds; nothing here compares the
 * numbers with the limits. Run fills a world with items, builds the window and then times its
 * opening, its rest, a search and a bag update, each step working on the state that the last one
 * left. Time is the measure under the openings and the costs: it runs a change and one engine
 * frame, and MeasureOpenings and Cost print what comes of it.
 */
using System.Diagnostics;
using System.Reflection;
using System.Runtime;
using Qel;
using Selvane;

namespace Bench;

/// <summary>With 180 filled cells the window is to be on screen within 100 ms, and a typed letter or a bag update may cost 16 ms.</summary>
static class InventoryBench
{
    /// <summary>
    /// Rounds is odd, so that the sorted times have a true middle: index 41 / 2 = 20, with 20 times
    /// on either side.
    /// </summary>
    const int Items = 180, Rounds = 41, IconSide = 128;

    static readonly int[] qualities = [1, 8, 3, 4, 5, 17];

    [Measures("inventory")]
    public static void Run()
    {
        EnterWithItems(Items);
        var snapshot = ItemBench.Snapshot(Items);
        Inventory.Instance!.HandleBagInventoryUpdate(snapshot);
        // Stops before anything is timed, as a window without its pictures would have less to
        // draw.
        if (Inventory.Instance.CarriedItems.Any(item => ItemProjection.OwnIcon(item.Icon) is null))
            throw new InvalidOperationException("Icons are missing.");
        SceneObject.Build("Inventory", static owner => owner.Add<QelInventoryWindow>(window => window.theme = VelmoorUITheme.Load()));

        FigureRehearsal.Play();
        // The second opening is not followed by a close, so the window is still open for all that
        // is measured below.
        MeasureOpenings(QelInventoryWindow.Open, QelInventoryWindow.Close);
        YardBench.Measure("with the window at rest");

        var search = QelInventoryWindow.Instance!.Need<TextField>("iv_search");
        // The bare frame, against which the next two costs are to be read.
        Cost("nothing", _ => { });
        // Alternates, so that from the second round on the text differs from the one before.
        Cost("a letter of the search", round => search.Value = round % 2 == 0 ? "" : "1");
        Cost("a bag update", round =>
        {
            // The count runs from 2 to 42, so no update repeats the last.
            snapshot["item_3Count"] = round + 2;
            Inventory.Instance.HandleBagInventoryUpdate(snapshot);
            SelvaneEventSystem.Update();
        });
        Engine.Stop();
    }

    /// <summary>The yard with its HUD, and so many kinds of item with their icons.</summary>
    internal static void EnterWithItems(int kinds)
    {
        MobBench.StartInYard();
        MobBench.AddDefinitions();
        HudBench.ShowHud();
        ForgetRequestsForDefinitions();
        YardBench.Measure("the player alone");
        ClientAPI.GetPlayerObject()!.SceneObject!.Get<SelvaneNode>()!.AddLocalProperty("model", Looks.ExampleCharacter);
        SelvanePrefabManager.Instance!.useOldStoreIconsInDefinitions = true;
        Colour[] pixels = [.. Enumerable.Repeat(new Colour(0.8f, 0.7f, 0.5f, 0.6f), IconSide * IconSide)];
        for (var id = 1; id <= kinds; id++)
        {
            var icon = new Sprite(Texture.FromPixels(IconSide, IconSide, pixels));
            var quality = qualities[id % qualities.Length];
            SelvanePrefabManager.Instance.SaveItem(new() { templateId = id, name = $"Item {id}", quality = quality, icon = icon, iconloaded = true });
        }
        Inventory.Instance!.itemdataloaded = true;
    }

    /// <summary>No server will answer them, and while any waits the frames keep to the pace of the wall clock.</summary>
    static void ForgetRequestsForDefinitions()
    {
        // The field is private and found by its name: if it is renamed, GetField gives null and
        // the next line throws.
        var requests = typeof(SelvaneNetworkHelper).GetField("prefabRequests", BindingFlags.Instance | BindingFlags.NonPublic)!;
        ((Queue<SelvaneOutgoingMessage>)requests.GetValue(SelvaneClient.Instance!.NetworkHelper)!).Clear();
    }

    internal static void MeasureOpenings(Action open, Action close)
    {
        foreach (var opening in (string[])["first", "second"])
        {
            close();
            Rest();
            // Counts this thread alone; the difference of the two readings is what the opening
            // itself had translated.
            var compiled = JitInfo.GetCompilationTime(currentThread: true);
            var time = Time(open);
            compiled = JitInfo.GetCompilationTime(currentThread: true) - compiled;
            // What players are given is translated beforehand.
            Console.WriteLine($"the frame of the {opening} opening: {time:0.0} ms, of which {compiled.TotalMilliseconds:0.0} translate code");
            // Lazy: the eight frames run while the line below joins them, and a second enumeration
            // would run eight more.
            var next = Enumerable.Range(0, 8).Select(static _ => $"{Time(static () => { }):0}");
            Console.WriteLine($"the frames after it: {string.Join(", ", next)} ms");
            Rest();
        }
    }

    internal static void Rest()
    {
        for (var i = 0; i < 60; i++) Engine.Frame();
    }

    /// <summary>Of a change together with the frame that shows it, in milliseconds.</summary>
    internal static double Time(Action change)
    {
        var started = Stopwatch.GetTimestamp();
        change();
        Engine.Frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    internal static void Cost(string what, Action<int> change)
    {
        // Sorting puts a slow first round at the end, where it touches neither the best time nor,
        // by much, the middle one.
        var times = Enumerable.Range(0, Rounds).Select(round => Time(() => change(round))).Order().ToArray();
        Console.WriteLine($"a frame with {what}: {times[0]:0.0} ms at best, {times[Rounds / 2]:0.0} ms in the middle");
    }
}
