/*
 * Checks QelItemStage, which shows an item's model in a picture: how paths and catalogue lines are
 * read, how the picture is sized, how the model stands and turns, and how armour is put on a body.
 * Most tests run through OnStage, which makes a stage on an empty screen and passes its body a
 * list with one entry for each OutputChanged, true if there was a picture at that moment. Staged
 * then finds the model itself among the stage's objects.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

public class ItemStageTests
{
    const string Sword = "Displays/Sword";

    static void OnStage(Func<Game, QelItemStage, List<bool>, Task> body) => KitScreen.Show("", (game, _) =>
    {
        var stage = new SceneObject("Forge").Add<QelItemStage>();
        var told = new List<bool>();
        stage.OutputChanged += () => told.Add(stage.Output is not null);
        return body(game, stage, told);
    });

    /// <summary>
    /// Relies on the model being the last child under the stage's own object; anything added after
    /// it would be taken for the model.
    /// </summary>
    static SceneObject Staged(QelItemStage stage) => stage.Object.Find("QelItemStage")!.Children[^1];

    /// <summary>
    /// The path begins after the Resources folder and loses its extension, both in any case of
    /// letters. An empty name, a step upwards or an absolute path gives null.
    /// </summary>
    [Theory]
    [InlineData("Assets/Art/Resources/Items/Sword_01.prefab", "Items/Sword_01")]
    [InlineData("resources/Items/Axe.PREFAB", "Items/Axe")]
    [InlineData("Assets/Resources/.prefab", null)]
    [InlineData("Assets/Resources/../Keys.prefab", null)]
    [InlineData("/Displays/Sword", null)]
    [InlineData(@"C:\Displays\Sword.prefab", null)]
    public void An_authored_path_names_a_resource_or_nothing(string authored, string? path) =>
        Assert.Equal(path, QelItemStage.ResourcePathOf(authored));

    [Fact]
    public void The_catalogue_skips_what_is_no_entry_and_takes_the_later_of_two() => OnStage((_, _, _) =>
    {
        // Only the first and last lines count: the others are a remark, an empty path, too few
        // fields and a number that is none. The last trims its fields, reads "+1" as 1, ignores
        // what follows the path and replaces "Old".
        Resources.Add("QelCraftModels", "1|a|b|Old\r\n# 2|a|b|Remark\n3|a|b|\n4|a|Short\nx|a|b|Word\n +1 |a|b| New |more\r\n");
        Assert.Equal(["New", null, null, null], Enumerable.Range(1, 4).Select(QelItemStage.CatalogPath));
        return Task.CompletedTask;
    });

    [Fact]
    public void The_picture_follows_the_viewport_in_large_steps_only() => OnStage(async (game, stage, told) =>
    {
        stage.Show(Sword);
        await game.Frames();
        // The size before any viewport is known.
        Assert.Equal(new(1434, 1434), stage.Output!.Size);
        (int W, int H, Vector2 Picture)[] viewports =
        [
            (900, 1400, new(1030, 1600)), (1000, 600, new(1400, 840)), (1020, 620, new(1400, 840)), (63, 500, new(1400, 840)),
            (1040, 600, new(1456, 840)),
        ];
        foreach (var (w, h, size) in viewports)
        {
            stage.SetViewport(w, h);
            Assert.Equal(size, stage.Output.Size);
        }
        // One notice for the first picture and one for each of the three real changes of size.
        Assert.Equal([true, true, true, true], told);

        var picture = stage.Output;
        stage.Enabled = false;
        await game.Frames(2);
        Assert.False(told[^1]);
        Assert.True(picture.Destroyed);
        Assert.Empty(stage.Object.Children);
    });

    [Fact]
    public void A_model_stands_on_the_axis_and_turns_unless_it_is_held() => OnStage(async (game, stage, _) =>
    {
        // The template sets the sword aside by 3 and 2, so the stage has to centre it by its
        // bounds rather than by its origin.
        Resources.Add("Aside", new Template("Aside", root => Resources.Load<Template>("Gear/Sword")!.Make(root).LocalPosition = new(3, 0, 2)));
        stage.Show("Aside");
        Assert.True(QelWardrobeStage.TightBounds(Staged(stage), out var bounds));
        Assert.Equal(0, (bounds.Centre - stage.stageOrigin).Flat.Length, 0.01f);

        // Signed, so that a small turn to the left reads -4.5 and not 355.5.
        float Yaw() => Maths.DeltaAngle(0, Staged(stage).LocalAngles.Y);
        stage.Drag(10);
        await game.Seconds(0.5);
        Assert.Equal(-4.5f, Yaw(), 0.1f);
        stage.EndDrag();
        await game.Seconds(1);
        // Held, it stayed at -4.5; released, it turns by about 26 degrees in the second that
        // follows.
        Assert.Equal(21.5f, Yaw(), 1.5f);
    });

    [Fact]
    public void A_model_without_a_mesh_is_tried_twice_and_then_left_to_the_icon() => OnStage(async (game, stage, told) =>
    {
        Resources.Add("Empty", new Template("Empty", _ => { }));
        stage.Show("Empty");
        await game.Seconds(9);
        Assert.Equal([false, false], told);

        // The wait of an earlier showing must not take a later model away.
        told.Clear();
        stage.Show("Empty");
        stage.Show(Sword);
        await game.Seconds(3);
        Assert.Equal([true], told);

        // Neither without a path, nor armour without a player to wear it.
        stage.Show("");
        stage.Show("Displays/WatchCuirass");
        Assert.Equal([true, false, false, false], told);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Armour_is_worn_by_a_lifeless_body_like_the_players(bool pieceOnly) => Visit.ToTheWorld(async visit =>
    {
        // The body is chosen by the player's model property, so this must be set before the stage
        // shows the armour.
        visit.Player.SceneObject!.Get<SelvaneNode>()!.AddLocalProperty("model", "Assets/Resources/Characters/Deva/Man/Traveller.prefab");
        var stage = new SceneObject("Forge").Add<QelItemStage>(made => made.PieceOnly = pieceOnly);
        stage.Show("Displays/WatchCuirass");
        await visit.Game.Seconds(0.3);

        Assert.True(stage.HasModel);
        var seen = Staged(stage).GetAllInChildren<SkinRenderer>().Where(skin => skin.Enabled).Select(skin => skin.Object.Name).ToList();
        Assert.Contains(seen, name => name.Contains("WatchCuirass"));
        // The cuirass takes the place of the bare torso. The head is seen only when the whole
        // wearer is shown.
        Assert.DoesNotContain(seen, name => name.StartsWith("Torso"));
        Assert.Equal(!pieceOnly, seen.Exists(name => name.StartsWith("Head")));
        Assert.Null(Staged(stage).GetInChildren<SelvaneMobAppearance>(inactive: true));
    });

    [Needs(typeof(BoxCollider))]
    sealed class Bumper : Component;

    [Fact]
    public void Later_variants_win_and_what_a_script_needed_goes_after_it() => OnStage((_, _, _) =>
    {
        var body = new SceneObject("Body");
        // Adding Bumper brings a BoxCollider with it, through Needs. StripWearer therefore has to
        // remove the script before the collider that it depends on.
        body.Add<Bumper>();
        var cape = body.Child("Cape");
        Assert.Contains(body.Components, other => other.Needs(body.Get<BoxCollider>()!));
        QelItemStage.StripWearer(body, null);
        Assert.Empty(body.Components);

        var display = new SceneObject("Display").Add<EquipmentDisplay>();
        display.SetForEverybody(new() { GearPartsName = ["Cape", "Cape", "Unknown"] });
        display.raceDef[0].disableGearPartsName = ["Cape"];
        // The first raceDef entry takes Cape off, yet it ends up worn. Named twice it is returned
        // once, and the unknown part is passed over.
        Assert.Equal([cape], QelItemStage.Wear(body, display, 1, 2, 3));
        Assert.True(cape.Active);
        return Task.CompletedTask;
    });
}
