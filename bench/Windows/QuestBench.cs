/*
 * Puts a made-up catalogue among the resources, enters the yard and furnishes the HUD and the
 * book. Frames are measured without and then with the tracker, after which the book is opened
 * three times and three rows are chosen. The catalogue has to be in place before the yard is
 * entered, and the tracker is furnished late so that the first figure can serve as its baseline.
 */
using System.Diagnostics;
using System.Reflection;
using Qel;

namespace Bench;

/// <summary>With a thousand quests and sixty rows, opening the book or choosing a row may take 50 ms. A tracker at rest allocates nothing.</summary>
static class QuestBench
{
    const int Quests = 1000, Rows = 60;

    [Measures("quests")]
    public static void Run()
    {
        Yard.StartEmpty();
        Resources.Add(QelQuestBook.CataloguePath, Json.Write(Catalogue()));
        Yard.Enter();
        SetupKeeper.Make([Furnishing(typeof(QelHudSystem)), typeof(QelChronicleWindow)], Scenes.Active);
        Rest(300);
        // Beside the world the book would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        Pace.Measure("without the tracker");
        SetupKeeper.Make([Furnishing(typeof(QelQuestPreview))], Scenes.Active);
        // Quest 1 is the only one with nothing before it in the chain, so it can be taken without
        // finishing another.
        QelQuestBook.Accept(QelQuestBook.Get(1)!);
        Rest(120);
        Pace.Measure("with the tracker");

        foreach (var opening in (string[])["first", "second", "third"])
        {
            // Closing comes before the first opening too, and the frames it needs pass in the rest
            // at the start of Time, outside the clock.
            QelChronicleWindow.Close();
            Time($"the {opening} opening", QelChronicleWindow.Open);
        }
        for (var row = 2; row <= 4; row++) Time($"choosing row {row}", () => QelChronicleWindow.OpenQuest(row));
        Engine.Stop();
    }

    /// <summary>
    /// Finds a static method that is not public by its name. If Furnish were renamed or made
    /// public, this would give null, and the compiler would not notice.
    /// </summary>
    static MethodInfo Furnishing(Type piece) => piece.GetMethod("Furnish", BindingFlags.Static | BindingFlags.NonPublic)!;

    static void Time(string what, Action act)
    {
        Rest(90);
        var started = Stopwatch.GetTimestamp();
        act();
        // The clock includes one frame, because the work an action leaves to the next layout or
        // painting belongs to its cost.
        Engine.Frame();
        if (!QelChronicleWindow.IsOpen) throw new InvalidOperationException("The book does not open.");
        Console.WriteLine($"the frame of {what}: {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0} ms");
        Rest(60);
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }

    /// <summary>
    /// Every quest follows the one before it, and each 60 share a chapter: ids 1 to 60 get "0", id
    /// 61 gets "1" and id 1000 gets "16".
    /// </summary>
    static QuestCatalogue Catalogue() => new()
    {
        lines = [new() { id = "main", kind = "main", chapters = [new() { id = "0", region = "zurorud", title = "The Long Act" }] }],
        quests = [.. Enumerable.Range(1, Quests).Select(id => new QuestDef
        {
            id = id, order = id, line = "main", kind = "main", chapter = $"{(id - 1) / Rows}", title = $"Step {id} of a Long Road",
            after = id == 1 ? [] : [id - 1],
            objectives = [new() { kind = "kill", name = "Mire", count = 5, where = new() { map = 1, scene = "Qel_MainWorld" } }],
        })],
    };
}
