/*
 * Shows a sample window built from a style sheet and a layout embedded in this assembly. Both
 * stations get it from Show; one rests the pointer on a button to bring up its hint, the other
 * empties the body and fills it with busts.
 */
using Qel;

/// <summary>What windows are put together from, beyond the first kit.</summary>
static class PieceStations
{
    [Station(Scene = "Yard")]
    static async Task Tables_amounts_and_hints(Tour tour)
    {
        var root = Show();
        // The button's area is read below, so the layout gets two frames to settle first.
        await tour.Frames(2);
        var reroll = root.Need("reroll");
        await tour.Point(InputKind.PointerMove, root.Panel!.ToScreen(reroll.PanelArea.Centre));
        await tour.Seconds(0.7);
        await tour.Save("windows/pieces");
    }

    [Station(Scene = "Yard")]
    static async Task Busts_of_people_and_creatures(Tour tour)
    {
        var root = Show();
        var body = root.FindByClass("win__body")!;
        body.Clear();
        foreach (var model in (string[])["Bodies/Woman/Elder", "Bodies/Man/Guard", "Creatures/Lion", "Creatures/Stonewarden", "Creatures/Mire"])
            body.Add(new() { Classes = { "k-well", "pieces__bust" }, Style = { BackgroundImage = Busts.Of(Resources.Load<Template>(model)) } });
        await tour.Frames(4);
        await tour.Save("windows/busts");
    }

    /// <summary>
    /// Both resources bear the name "pieces" and must be added before the panel is shown, which
    /// asks for them by that name.
    /// </summary>
    static Element Show()
    {
        Resources.Add("pieces", StyleSheet.Parse(Read("pieces.css"), "pieces.css"));
        Resources.Add("pieces", Layout.Parse(Read("pieces.xml"), "pieces.xml"));
        return WindowPanel.Show(new("Pieces"), "pieces", "Pieces", order: 35000).Root!;
    }

    static string Read(string file)
    {
        // The resource has to be embedded under its bare file name. If it is missing, the stream
        // is null and the reader throws.
        using var reader = new StreamReader(typeof(PieceStations).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
