/*
 * Shows what the body manager can change, by way of a BodyViewer: tribes and clothes, heads with
 * their hair and features, then regions, colours and builds. A station changes the viewer's Body,
 * saves, and goes on with the same body, so changes add up from picture to picture. Viewers are
 * closed before the next is made, because their stages stand at one and the same place.
 */
using Brightfen;
using Qel;
using static Brightfen.Selvane.ModularCustomizationManager;

static class BodyViewerStations
{
    const string Man = "Characters/Deva/Man/Traveller", Woman = "Characters/Deva/Woman/Traveller";

    [Station(Scene = "Yard")]
    static async Task Body_viewer_tribes(Tour tour)
    {
        // Clothes are dealt out in turn and start over when they run out. Figures are saved on the
        // first round only, so each set is pictured once: with 3 sets, the tribe at index 3 would
        // wear set 0 again and get faces alone.
        foreach (var (i, tribe) in Tribe.All.Index())
        {
            var clothes = FirstClothes.All[i % FirstClothes.All.Length].Name;
            var viewer = new BodyViewer(tour, $"Characters/{tribe.Name}/Man/{clothes}", $"Characters/{tribe.Name}/Woman/{clothes}");
            await viewer.SaveFaces($"tribe-{tribe.Name}");
            if (i < FirstClothes.All.Length) await viewer.SaveFigures($"clothes-{clothes}");
            viewer.Close();
        }
    }

    [Station(Scene = "Yard")]
    static async Task Body_viewer_heads_hair_and_beards(Tour tour)
    {
        foreach (var (sex, template) in new[] { ("man", Man), ("woman", Woman) })
        {
            var viewer = new BodyViewer(tour, template);
            var body = viewer.Body;
            // The switch comes before the picture, so step 1 shows the second look, not the one
            // the template began with. The count of heads sets the number of steps for all
            // features; even steps are turned by 40 to show the side.
            for (var step = 1; step <= body.headModels.Count; step++)
            {
                body.SwitchHead(reverse: false);
                body.SwitchHairForward();
                body.SwitchBeardForward();
                body.SwitchEyebrowForward();
                body.SwitchEyeForward();
                body.SwitchMouthForward();
                body.SwitchEarsForward();
                await viewer.SaveFaces($"head-{sex}-{step}", turn: step % 2 == 0 ? 40 : 16);
            }
            viewer.Close();
        }
    }

    [Station(Scene = "Yard")]
    static async Task Body_viewer_regions_colours_and_builds(Tour tour)
    {
        var viewer = new BodyViewer(tour, Man);
        var body = viewer.Body;
        (string Name, Action Change)[] steps =
        [
            ("torso", () => body.SwitchTorso(reverse: false)),
            ("arms", () => Both(body.SwitchUpperArm, body.SwitchLowerArm)),
            ("hips-hands", () => Both(body.SwitchHips, body.SwitchHands)),
            ("legs", () => Both(body.SwitchLowerLegs, body.SwitchFeet)),
            ("skin", () => body.SkinColorUP(6)),
            ("hair", () => body.SyncHairColorUP(6)),
            ("torso-dye", () => body.MetalPrimaryColorSet(new(190, 204, 220), BodyType.Torso)),
            ("hips-dye", () => body.PrimaryColorSet(new(150, 36, 48), BodyType.Hips)),
            ("slender", () => body.SwitchBlendshapePreset(reverse: false)),
            ("mighty", () => body.SwitchBlendshapePreset(reverse: false)),
            ("stout", () => body.SwitchBlendshapePreset(reverse: false)),
        ];
        // The steps build on one another, so moving one alters all later pictures. Numbers come
        // from the place in the list: torso gives body-01-torso and stout body-11-stout, which is
        // why the sliders below are body-12.
        foreach (var (i, (name, change)) in steps.Index())
        {
            change();
            await viewer.SaveFigures($"body-{i + 1:00}-{name}");
        }
        // The last step left a build on the body; preset 0 replaces it before the sliders are
        // moved.
        body.SetBlendShapePreset(0);
        body.EyeColorUP(4);
        foreach (var slider in new[] { "NoseWidth", "JawWidth", "BrowHeight" })
            body.Get<MorphShapesManager>()!.UpdateMorphShapeValue(slider, 100, "Head_Calm");
        await viewer.SaveFaces("body-12-sliders");
    }

    /// <summary>
    /// Lets one step change two regions, in this order, before its single picture.
    /// </summary>
    static void Both(Action<bool> first, Action<bool> second)
    {
        first(false);
        second(false);
    }
}
