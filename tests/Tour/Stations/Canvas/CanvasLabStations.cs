/*
 * Goes through the review scene page by page, by captions and arrow keys, and saves pictures on
 * the way. Part looks only beneath the demo controller, whereas ButtonOf searches all the buttons
 * of the scene. The station therefore waits for the controller before it touches anything.
 */
using Qel;

/// <summary>The scene in which the landscape kit is reviewed.</summary>
static class CanvasLabStations
{
    static CanvasBox Part(string name) => Scenes.FindComponent<VelmoorReviewDemoController>()!.Object.FindFirst(name)!.Box!;

    /// <summary>
    /// The first label found in a button counts as its caption and must match exactly. Buttons
    /// without a label are passed over.
    /// </summary>
    static CanvasButton ButtonOf(string caption) => Scenes.FindComponents<CanvasButton>()
        .First(button => button.GetInChildren<CanvasLabel>()?.Text == caption);

    [Station(95, Scene = UiLabScene.Name)]
    static async Task The_lab_of_the_landscape_kit(Tour tour)
    {
        await tour.Until(() => Scenes.FindComponent<VelmoorReviewDemoController>() is not null);
        await tour.Click(ButtonOf("Garden"));
        await tour.Save("canvas-lab-shell");
        await tour.Click(ButtonOf("Another theme"));
        await tour.Click(ButtonOf("Hide the rail"));
        await tour.Press(Key.I);
        await tour.Click(Part("notes"));
        await tour.Type("The rail is too wide.");
        await tour.Save("canvas-lab-other-theme");
        await tour.Click(ButtonOf("Next"));

        await tour.Click(ButtonOf("A blow"));
        await tour.Seconds(0.2);
        await tour.Save("canvas-lab-bars");

        await tour.Press(Key.RightArrow);
        await tour.Click(ButtonOf("Let it succeed"));
        await tour.Seconds(1.1);
        await tour.Save("canvas-lab-upgrade");
        await tour.Seconds(2);
        await tour.Save("canvas-lab-upgraded");

        await tour.Press(Key.RightArrow);
        await tour.Click(ButtonOf("Level 46"));
        await tour.Seconds(0.4);
        await tour.Save("canvas-lab-level-up");
        // The names only label the pictures, so their order has to follow that of the pages, as
        // each pass goes one page to the right.
        foreach (var page in (string[])["icons", "windows"])
        {
            await tour.Press(Key.RightArrow);
            await tour.Seconds(0.5);
            await tour.Save("canvas-lab-" + page);
        }
    }
}
