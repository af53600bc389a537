/*
 * Fills a definition cache, times the engine's stop that writes it to a folder, then has a second
 * process read the same folder back and time lookups and icons. Start serves both halves: it
 * starts the engine, adds the cache, times one frame and hands cache and time to the body, which
 * has to call Engine.Stop itself. The ids in Fill and in the measuring loops have to agree, since
 * lookups rely on items 0 to 11,999.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// The definition cache of a large game: 20,000 definitions with their icons. A start may spend half a second on it, and looking something
/// up allocates nothing.
/// </summary>
static class DefinitionBench
{
    const string Restart = "read-definitions";
    const int Lookups = 10_000_000;

    static EngineOptions Options(string folder) => new() { Screen = ScreenKind.None, DataFolder = folder };

    [Measures("definitions")]
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("definitions-").FullName;
        Start(folder, (cache, _) =>
        {
            Fill(cache);
            // Only the stop is timed, since the cache is written there; filling it stays outside.
            var watch = Stopwatch.StartNew();
            Engine.Stop();
            Console.WriteLine($"definition cache, written at the end: {watch.ElapsedMilliseconds} ms, {Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length) / 1e6:0.0} MB");
        });
        // A process of its own, as players start it, with nothing compiled yet.
        using (var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Restart, folder]) { UseShellExecute = false })!)
            child.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What a start with a full cache costs.</summary>
    [Measures(Restart, IsPart = true)]
    public static void MeasureRestart(string folder)
    {
        Start(folder, (cache, time) =>
        {
            Console.WriteLine($"definition cache, read at the start: {time.TotalMilliseconds:0} ms for {Count(cache):N0} definitions and {cache.GetIconsPrefabData().Count:N0} icons");
            MeasureLookups(cache);
            var watch = Stopwatch.StartNew();
            var atHand = cache.GetCountLoadedItemIcons();
            Console.WriteLine($"  counting {atHand:N0} icons at hand: {watch.Elapsed.TotalMilliseconds:0.0} ms");
            watch.Restart();
            for (var id = 0; id < 100; id++) _ = cache.GetItemIconByID(id)!.Size;
            Console.WriteLine($"  an icon shown for the first time: {watch.Elapsed.TotalMilliseconds / 100:0.00} ms");
            Engine.Stop();
        });
    }

    static void MeasureLookups(SelvanePrefabManager cache)
    {
        long sum = 0;
        // Warms the lookup up before bytes and time are taken. Each id comes up at least four
        // times, and a missing item throws here.
        for (var id = 0; id < 50_000; id++) sum += cache.GetItemTemplateByID(id % 12_000)!.cost;
        var before = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        // Strides over the ids out of order: i = 1 asks for 7919, i = 2 for 15,838 % 12,000 =
        // 3838. Where the product wraps and the remainder is negative, the mask turns it into a
        // large positive id that has no item and adds 0.
        for (var i = 0; i < Lookups; i++) sum += cache.GetItemTemplateByID(i * 7919 % 12_000 & int.MaxValue)?.cost ?? 0;
        var time = watch.Elapsed;
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        // Each cost is at least 1, so items that were found cannot sum to zero. Using the sum also
        // gives the loops a result, so they cannot be dropped as dead code.
        if (sum == 0) throw new InvalidOperationException("Nothing was found.");
        Console.WriteLine(
            $"  looking a definition up by its id: {time.TotalNanoseconds / Lookups:0.0} ns, {allocated} bytes allocated for {Lookups:N0}");
    }

    static void Start(string folder, Action<SelvanePrefabManager, TimeSpan> body)
    {
        Log.Output = null;
        SelvaneLogger.logLevel = Selvane.LogLevel.Info;
        Engine.Start(Options(folder));
        var cache = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        var watch = Stopwatch.StartNew();
        // Only this frame is timed; the engine's own start and the adding of the component come
        // before the watch.
        Engine.Frame();
        body(cache, watch.Elapsed);
    }

    static int Count(SelvanePrefabManager cache) =>
        cache.GetCountItems() + cache.GetCountAbilities() + cache.GetCountEffects() + cache.GetCountSkills() + cache.GetCountQuestNodes();

    static void Fill(SelvanePrefabManager cache)
    {
        // Red grows with the column and green with the index: pixel 65, in column 1 of row 1, has
        // red 1 / 64 and green 65 / 4096.
        var pixels = Enumerable.Range(0, 64 * 64).Select(i => new Colour(i % 64 / 64f, i / 4096f, 0.5f)).ToArray();
        var icon = Convert.ToBase64String(Texture.FromPixels(64, 64, pixels).ToPng());
        // 12,000 items, 3,000 abilities, 2,500 effects, 500 skills and 2,000 quests make up the
        // 20,000. Picture data is saved for the items alone, the same for each.
        for (var id = 0; id < 12_000; id++)
        {
            cache.SaveItem(new()
            {
                templateId = id, name = $"Blade of the {id}th Lamp", tooltip = "It was found standing upright in a dry well, still warm.",
                itemType = "Weapon", subType = "One Hand Sword", slot = "Main Hand",
                iconPath = $"icons/item{id}", cost = id + 1, date = id, itemEffectTypes = ["Stat", "Stat"],
                itemEffectNames = ["muscle", "attack_rate"], itemEffectValues = ["4", "12"],
                itemReqTypes = ["Level"], itemReqNames = ["Level"], itemReqValues = ["20"],
            });
            cache.SaveItemsIcon(id, null, icon, $"icons/item{id}");
        }
        for (var id = 0; id < 3000; id++)
            cache.SaveAbility(new() { id = id, name = $"Ember {id}", tooltip = "A spark with a will of its own.", iconPath = $"icons/ability{id}" });
        for (var id = 0; id < 2500; id++)
            cache.SaveEffects(new() { id = id, name = $"Warded {id}", tooltip = "Somebody stands behind you.", iconPath = $"icons/effect{id}" });
        for (var id = 0; id < 500; id++)
            cache.SaveSkill(new()
            {
                id = id, skillname = $"Way {id}", iconPath = $"icons/skill{id}", abilities = [id, id + 1], abilityLevelReqs = [1, 3],
            });
        for (var id = 0; id < 2000; id++)
            cache.SaveQuest(new()
            {
                id = id, title = $"Lamp {id}", description = new('.', 400), objectives = [new() { count = 6, name = "Lampwort", type = "item" }],
                rewardsGrades = { [0] = new() { exp = 250, rewardsItems = { [id] = 1 } } },
            });
    }
}
