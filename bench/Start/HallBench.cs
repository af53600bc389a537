/*
 * Starts the engine on Yard's stepped options in a temporary folder, gives the character stage six
 * entries made here, and has Pace print frame costs for two views in turn.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>The hall with every pedestal taken, from afar and before one character.</summary>
static class HallBench
{
    static readonly string[] bodies =
        ["Deva/Woman/Guard", "Asura/Man/Guard", "Garuda/Woman/Traveller", "Gandharva/Man/Elder", "Yaksha/Man/Merchant", "Zivu/Woman/Elder"];

    [Measures("hall")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        Engine.Start(Yard.Options with { FirstScene = "CharacterSelection", DataFolder = folder.FullName });
        Engine.Frame();
        var stage = Scenes.FindComponent<QelCharacterStage>()!;
        // Each entry carries a model path and nothing else: "Zivu/Woman/Elder" becomes
        // "Characters/Zivu/Woman/Elder".
        stage.manager!.characterEntries =
            [.. bodies.Select(body => new CharacterEntry(new Dictionary<string, EncodedValue> { ["model"] = "Characters/" + body }))];
        while (!stage.IntroLanded) Engine.Frame();
        Pace.Measure("the hall with six characters");
        // Moves at once, so that no travelling view is mixed into the frames measured next.
        stage.Focus(stage.Anchors[0], instant: true);
        Pace.Measure("the hall before one character");
        Engine.Stop();
        folder.Delete(recursive: true);
    }
}
