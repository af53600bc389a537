/*
 * Checks the stage that renders the character, a pet or a prop into a picture for the wardrobe.
 * Stage() makes one, gives it its subject and then wakes it. Tests read the outcome from the
 * stage's Output, from the shared avatar in SelvaneSettings, and from the pedestal under the
 * avatar's root, where pets and props stand. The last test needs no stage and tries the outline
 * reading on raw pixels.
 */
using Qel;
using Selvane;

namespace Tests.Satchel;

public class WardrobeStageTests
{
    static SceneObject Avatar => SelvaneSettings.Instance!.characterAvatar!;

    /// <summary>
    /// Gives an empty array while there is no pedestal, and leaves out inactive models, so a model
    /// that was merely switched off does not count as shown.
    /// </summary>
    static SceneObject[] OnThePedestal => [.. Avatar.Root.Find("QelWardrobePetPedestal")?.Children.Where(model => model.Active) ?? []];

    static QelWardrobeStage Stage(InvStageSubject subject)
    {
        var stage = Scenes.Kept.Add("Stage", static owner => owner.Add<QelWardrobeStage>()).Get<QelWardrobeStage>()!;
        stage.Focus(subject);
        stage.SetActive(true);
        return stage;
    }

    [Fact]
    public void The_character_shows_once_it_has_settled_and_a_sleeping_stage_holds_no_picture() => Visit.ToTheWorld(async visit =>
    {
        var stage = Stage(InvStageSubject.Character);
        await visit.Game.Seconds(1);
        // The picture must come after more than 1 second and by about 1.3 seconds, when the
        // character has settled.
        Assert.Null(stage.Output);
        await visit.Game.Seconds(0.3);
        var picture = stage.Output!;

        await visit.Arrange("give Reedcutter");
        await visit.PutOn("Reedcutter");
        Assert.Equal("Sword", Avatar.Get<SelvaneMobAppearance>()!.GetWeaponName());
        // The weapon was put on while the stage was awake, so this also covers parts that joined
        // the avatar later.
        Assert.All(Avatar.Tree(), part => Assert.Equal(Layers.Stage, part.Layer));

        stage.SetActive(false);
        await visit.Game.Frames(2);
        // The picture was kept in a variable because Output is null by now, and a null Output
        // alone would not prove that the texture was destroyed.
        Assert.Equal((null, true, false), (stage.Output, picture.Destroyed, Avatar.Active));
    });

    [Fact]
    public void Another_character_gets_another_avatar() => Visit.ToTheWorld(async visit =>
    {
        var stage = Stage(InvStageSubject.Character);
        var first = Avatar;
        // Sleeping and waking with the same character must keep the avatar. The change of
        // character below also happens while the stage sleeps, so waking has to notice it.
        stage.SetActive(false);
        stage.SetActive(true);
        Assert.Same(first, Avatar);

        stage.SetActive(false);
        await visit.ChangeCharacter("Bela");
        stage.SetActive(true);
        await visit.Game.Frames(2);
        Assert.True(first.Destroyed && Avatar.Exists());
    });

    [Fact]
    public void The_picture_is_capped_and_made_anew_only_for_a_real_change() => Visit.ToTheWorld(_ =>
    {
        var stage = Stage(InvStageSubject.Prop);
        stage.supersample = 1.5f;
        (int, int) SizeFor(int w, int h)
        {
            stage.SetViewport(w, h);
            return (stage.Output!.Width, stage.Output.Height);
        }
        // The sizes build on one another. 5000 times 1.5 would be 7500 high and is held to 2048.
        // 500 by 700 gives 750 by 1050. Going on to 521 wide would give 781, too small a change,
        // so the 750 stays. 683 gives 1024 and is worth a new picture.
        Assert.Equal((26, 2048), SizeFor(10, 5000));
        Assert.Equal((750, 1050), SizeFor(500, 700));
        Assert.Equal((750, 1050), SizeFor(521, 700));
        Assert.Equal((1024, 1050), SizeFor(683, 700));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_prop_is_dressed_undressed_and_replaced() => Visit.ToTheWorld(_ =>
    {
        var stage = Stage(InvStageSubject.Prop);
        var catalog = QelVendSkinCatalog.Load()!;
        var tiger = catalog.Get("tiger")!.material!;
        Renderer Shown() => Assert.Single(OnThePedestal).Get<Renderer>()!;

        stage.ShowProp(catalog.boxPrefab, null);
        var box = Shown();
        stage.ShowProp(catalog.boxPrefab, [tiger]);
        // The same prefab keeps its model and merely changes materials, with the one skin filling
        // every material slot.
        Assert.Same(box, Shown());
        Assert.All(box.Materials, material => Assert.Same(tiger, material));

        // An empty list undresses the prop, so the skin must not linger from the call before.
        stage.ShowProp(catalog.boxPrefab, []);
        Assert.DoesNotContain(tiger, Shown().Materials);
        stage.ShowProp(catalog.generalPrefab, null);
        Assert.Same(catalog.generalPrefab, Shown().Object.MadeFrom);
        return Task.CompletedTask;
    });

    [Fact]
    public void The_pet_stands_alone_for_as_long_as_it_is_worn() => Visit.ToTheWorld(async visit =>
    {
        var stage = Stage(InvStageSubject.Pet);
        await visit.Arrange("kit pet");
        await visit.PutOn("Kala Ratri");
        stage.Refresh();
        var cub = Assert.Single(OnThePedestal);
        await visit.Game.Seconds(1);
        // The cub must still be the same object after a second, not a copy made anew, and the
        // character must be out of sight meanwhile.
        Assert.Equal((cub, true, false), (Assert.Single(OnThePedestal), stage.HasPetModel, Avatar.Active));

        // Activating the one item that is worn takes it off again.
        visit.Inventory.equippedItems.Values.Single().Activate();
        await visit.Arrange();
        stage.Refresh();
        Assert.Equal((0, false), (OnThePedestal.Length, stage.HasPetModel));
    });

    [Theory]
    [InlineData(23, false)]
    [InlineData(24, true)]
    public void A_few_specks_are_no_outline(int solid, bool isRead)
    {
        var pixels = new byte[32 * 32 * 4];
        // Four bytes make a pixel and the fourth is its alpha, so this draws a faint line of the
        // given length in row 8, starting at the left edge.
        for (var x = 0; x < solid; x++) pixels[(8 * 32 + x) * 4 + 3] = 80;
        // The outline is a centre and a size in fractions of the picture, with 0 in its middle. 24
        // of 32 pixels give a width of 0.75 and a centre of 12 / 32 - 0.5 = -0.125. The row's
        // centre is 8.5 / 32 - 0.5. With 23 pixels there is no outline.
        Assert.Equal(isRead ? new Silhouette(new(-0.125f, 8.5f / 32 - 0.5f), new(0.75f, 1 / 32f)) : null, Silhouette.Of(pixels, 32, 32));
    }
}
