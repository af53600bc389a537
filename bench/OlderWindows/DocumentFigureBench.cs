/*
 * Run sets the player's model, makes the windows and rehearses the figure, and then opens the
 * character's sheet again and again. One stopwatch gives two times per opening: when Show returns,
 * and when the figure has its picture.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// With <c>--ui documents</c> the character's window is on the screen with its figure 150 ms after the click, while the world keeps 30
/// frames a second.
/// </summary>
static class DocumentFigureBench
{
    const int Times = 20;

    [Measures("documents-figure")]
    public static void Run()
    {
        Yard.Start("documents");
        Yard.AddDefinitions();
        while (QelSafeClient.Player is null) Engine.Frame();
        QelSafeClient.Player.SetProperty("model", "Characters/Deva/Man/Traveller");
        SetupKeeper.Make(SetupKeeper.Marked(Made.WithTheStay).Concat(SetupKeeper.Marked(Made.InEachScene)), Scenes.Active);
        FigureRehearsal.Play();
        Pace.Measure("with the closed windows");

        var sheet = Scenes.FindComponent<UISelvaneCharacterProfileManager>()!;
        var figure = sheet.uiDocument!.Root!.Need<FigureView>("figure");
        List<double> shown = [], opened = [];
        for (var i = 0; i < Times; i++)
        {
            var watch = Stopwatch.StartNew();
            sheet.Show();
            shown.Add(watch.Elapsed.TotalMilliseconds);
            // At least one frame is played, and after five seconds the wait is given up; the time
            // reached is still recorded.
            do Engine.Frame();
            while (figure.Style.BackgroundImage is null && watch.Elapsed.TotalSeconds < 5);
            opened.Add(watch.Elapsed.TotalMilliseconds);
            // The last opening is not undone, because the measurement after the loop needs the
            // sheet open.
            if (i == Times - 1) break;
            sheet.Hide();
            Engine.Frame();
        }
        Tell("the sheet opens in", shown);
        Tell("its figure is on the screen after", opened);
        Pace.Measure("with the sheet open");
        Engine.Stop();

        // The first opening is told apart, so the lists must stay in the order of measuring. Order
        // sorts a copy of the other nineteen, of which the eleventh smallest is printed.
        static void Tell(string what, List<double> times) =>
            Console.WriteLine($"{what} {times[0]:0} ms the first time, then {times.Skip(1).Order().ElementAt(Times / 2):0} ms");
    }
}
