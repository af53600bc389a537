/*
 * Shows items as turning models on cards, each drawn by its own QelItemStage, and pictures them at
 * rest and after a drag. The cards are laid out first; Stage then fits a stage to each card's size
 * and puts its output on the card as a background. The list covers bare items, pieces worn on a
 * body, and one entry for the case without a model.
 */
using Qel;

static class ItemStageStations
{
    [Station(37)]
    static async Task Items_on_their_stage(Tour tour)
    {
        await tour.EnterWorld(new() { Wishes = { ["prefab"] = "Characters/Deva/Woman/Traveller" } });
        var show = new Showcase(wide: true);
        (string Name, string? Path, Action<QelItemStage>? Set)[] items =
        [
            ("A sword turning", QelItemStage.CatalogPath(1001), null),
            ("A helm", QelItemStage.CatalogPath(1101), stage => stage.ModelEuler = new(0, 180, 0)),
            ("A shield swaying", QelItemStage.CatalogPath(1004), stage => (stage.Sway, stage.SwayAround) = (32, 180)),
            ("No model", QelItemStage.CatalogPath(1107), null),
            ("Armour, worn", QelItemStage.CatalogPath(1102), null),
            ("The piece alone", QelItemStage.CatalogPath(1102), stage => stage.PieceOnly = true),
            ("A wig", "Displays/HermitCoils", null),
            ("A cloak", "Displays/WatchCloak", stage => stage.WholeBody = true),
        ];
        var views = Array.ConvertAll(items, item => show.Add(item.Name, "stage"));
        // Stage reads the size of each card's box, which is there only after layout has run.
        await tour.Frames(2);
        var stages = items.Select((item, place) => Stage(views[place], place, item.Path, item.Set)).ToList();
        await tour.Seconds(0.6);
        await tour.Save("item-stage");
        foreach (var stage in stages) stage.Drag(-340);
        await tour.Frames(2);
        await tour.Save("item-stage-dragged");
    }

    /// <summary>As a window does it.</summary>
    static QelItemStage Stage(Element view, int place, string? path, Action<QelItemStage>? set)
    {
        var icon = new Icon("relief/water/Ring") { Classes = { "ga__icon" } };
        view.Add(icon);
        var stage = new SceneObject("Window").Add(set);
        // Sets the stages 400 units apart, so that none has another's model in view: the third, at
        // place 2, stands at x = 800.
        stage.stageOrigin.X = 400 * place;
        stage.LightBoost = 1.6f;
        // Subscribed before Show, so that the first output is not missed. The ring icon shows for
        // as long as the stage has no model.
        stage.OutputChanged += () =>
        {
            view.Style.BackgroundImage = stage.Output;
            icon.Displayed = !stage.HasModel;
        };
        // The viewport wants pixels, not layout units: 200 units at 1.5 pixels each make 300.
        var pixels = view.Box.Size * view.Panel!.PixelsPerUnit;
        stage.SetViewport((int)pixels.X, (int)pixels.Y);
        stage.Show(path);
        return stage;
    }
}
