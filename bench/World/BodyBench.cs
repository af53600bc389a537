/*
 * Makes and dresses forty bodies one after another, each under its own stopwatch, and times the
 * yard before and after they come. Dress derives the whole look and place of a body from its
 * number, so that one run can be compared with the next.
 */
using System.Diagnostics;
using Brightfen.Selvane;
using Qel;

namespace Bench;

/// <summary>Forty players on the causeway, no two alike, and how long it takes to make and dress one.</summary>
static class BodyBench
{
    const int Players = 40;

    [Measures("bodies")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { FirstScene = "Yard", DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        Pace.Measure("the yard without them");
        double[] times = [.. Enumerable.Range(0, Players).Select(Dress)];
        // Of the 38 times after the first two, sorted, this takes the one at index 20, just above
        // the middle.
        Console.WriteLine($"making a player's body: the first man {times[0]:0} ms, the first woman {times[1]:0} ms, "
            + $"the others {times[2..].Order().ElementAt(Players / 2):0.0} ms in the middle");
        Pace.Measure($"the yard with {Players} players");
        Engine.Stop();
    }

    static double Dress(int i)
    {
        var watch = Stopwatch.StartNew();
        var tribe = Tribe.All[i % Tribe.All.Length];
        // Clothes change after every three bodies, while tribe and sex change with each, so the
        // combinations shift against one another.
        var clothes = FirstClothes.All[i / 3 % FirstClothes.All.Length];
        var template = Resources.Load<Template>($"Characters/{tribe.Name}/{(i % 2 == 0 ? "Man" : "Woman")}/{clothes.Name}")!;
        var body = template.Make(new(i * 7 % 11 * 0.55f - 2.75f, 0, i * 0.45f - 4), Quaternion.About(Vector3.Up, i * 47))
            .Get<ModularCustomizationManager>()!;
        body.SwitchHairForward(i % 6);
        body.SetBlendShapePreset(i % 4);
        body.SetMorphShapes();
        // Without the cast the division would be between whole numbers, and all forty would get
        // hue 0.
        body.PrimaryColorSet(ByteColour.From(Colour.FromHsv(i / (float)Players, 0.6f, 0.5f)), ModularCustomizationManager.BodyType.Hips);
        var looks = body.DescribeAppearance().ToDictionary();
        body.ApplyAppearance(name => looks.GetValueOrDefault("custom:" + name));
        body.Get<ClipMixer>()!.Play(Resources.Load<Clip>("Clips/Walk")!);
        return watch.Elapsed.TotalMilliseconds;
    }
}
