/*
 * Follows a body's looks from the preview into the world, then fills the causeway with forty
 * previews. In the first station the looks are read from the preview as wishes, the world is
 * entered with them, and the realm then changes some, so its three pictures can be compared. The
 * second needs no realm: it derives every look and place from the player's index, so the crowd
 * comes out alike on each run.
 */
using Brightfen.Selvane;
using Qel;
using Selvane;
using static Brightfen.Selvane.ModularCustomizationManager;

static class PlayerBodyStations
{
    [Station]
    static async Task A_body_before_and_after_its_way_through_the_realm(Tour tour)
    {
        const string Model = "Characters/Gandharva/Woman/Traveller";
        var viewer = new BodyViewer(tour, Model);
        var preview = viewer.Body;
        preview.SwitchHead(3);
        preview.SwitchTorso(3);
        preview.SwitchUpperArm(0);
        preview.SwitchHips(1);
        preview.SwitchHairForward(4);
        preview.SkinColorUP(4);
        preview.SyncHairColorUP(6);
        preview.PrimaryColorSet(new(38, 60, 120), BodyType.Torso);
        preview.PrimaryColorSet(new(150, 36, 48), BodyType.Hips);
        preview.SetBlendShapePreset(1);
        await viewer.SaveFigures("looks-1-preview");
        // Read before the viewer is closed, since closing destroys the body. The template is then
        // set under prefab, so that the player is made from the same model.
        var wishes = preview.DescribeAppearance().ToDictionary();
        wishes["prefab"] = Model;
        viewer.Close();

        var visit = await tour.EnterWorld(new() { Wishes = wishes });
        await tour.Seconds(3);
        var player = visit.Player.SceneObject!;
        // The points are relative to the player, so the view holds wherever the player stands; the
        // third picture uses the same ones.
        await tour.SaveFrom("looks-2-world", player.WorldPoint(new(0.7f, 1.35f, 2.3f)), player.WorldPoint(new(0, 1, 0)));

        visit.InRealm(_ =>
        {
            visit.Guest.Keep("HairModel", 2);
            visit.Guest.Keep("BodyColor", "126,156,174,255");
            visit.Guest.Keep("TorsoModel", "Torso_Guard");
        });
        // Without this wait the picture could be taken before the kept values have reached the
        // game.
        await visit.Answered();
        await tour.SaveFrom("looks-3-changed-by-the-realm", player.WorldPoint(new(0.7f, 1.35f, 2.3f)), player.WorldPoint(new(0, 1, 0)));
    }

    [Station(Scene = "Yard")]
    static async Task Forty_players_on_the_causeway(Tour tour)
    {
        for (var i = 0; i < 40; i++)
        {
            var tribe = Tribe.All[i * 3 % Tribe.All.Length];
            var clothes = FirstClothes.All[i / 3 % FirstClothes.All.Length];
            // Remainders scatter the crowd without chance: x stays within -2.5 and 2.5, the angle
            // within 150 and 209, and z grows by 0.4. For i = 7, x is 5 * 0.5 - 2.5 = 0, z is 2.8
            // and the angle is 150 + 41 = 191.
            var place = new SceneObject("Place") { Position = new(i * 7 % 11 * 0.5f - 2.5f, 0, i * 0.4f), Angles = new(0, 150 + i * 23 % 60, 0) };
            var model = $"Characters/{tribe.Name}/{(i % 2 == 0 ? "Man" : "Woman")}/{clothes.Name}";
            var body = Looks.MakePreview(model, place).Get<ModularCustomizationManager>()!;
            // One dye for all four regions below, its hue moved on by 0.37 from player to player.
            var dye = ByteColour.From(Colour.FromHsv(i * 0.37f, 0.62f, 0.52f));
            body.SwitchHairForward(i % 6);
            body.SetBlendShapePreset(i % 4);
            foreach (var region in new[] { BodyType.Torso, BodyType.Upperarms, BodyType.LowerArms, BodyType.Hips })
                body.PrimaryColorSet(dye, region);
        }
        await tour.SaveFrom("looks-4-crowd", new(0, 2.3f, -4.2f), new(0, 1.1f, 3));
    }
}
