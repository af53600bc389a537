/*
 * Checks the modular player body: that each starting body is complete, that bodies do not share
 * changes, that properties from a node or character are applied, and that distant bodies share
 * meshes. Make creates a body from a template, Restyle changes many of its choices, and Seen turns
 * the visible result into texts that can be compared later. Tests that need no world run with
 * withArt; those that follow a real character go through a Visit and wait for the body to arrive
 * before they look at it.
 */
using Brightfen;
using Brightfen.Selvane;
using Diya.Art;
using Qel;
using Selvane;
using static Brightfen.Selvane.ModularCustomizationManager;

namespace Tests.Appearance;

public class PlayerBodyTests
{
    const string Man = "Characters/Deva/Man/Traveller";

    /// <summary>
    /// Starts from the login options but without a screen or a first scene. The preview test
    /// further down drops only the screen, because it goes on to begin a visit.
    /// </summary>
    static readonly EngineOptions withArt = Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null };
    static readonly ByteColour red = new(200, 10, 20), blue = new(10, 20, 200), green = new(10, 200, 20);

    static ModularCustomizationManager Make(string template = Man) =>
        Resources.Load<Template>(template)!.Make().Get<ModularCustomizationManager>()!;

    /// <summary>What a player sees: each piece, the colours that its corners get, and its shapes.</summary>
    static string[] Seen(ModularCustomizationManager body) =>
    [
        .. from skin in body.Object.GetAllInChildren<SkinRenderer>()
           where skin.Name is not ("Crowd" or "Far")
           let mesh = skin.Mesh!
           let colours = mesh.Parts.SelectMany((_, part) => mesh.TrianglesOf(part).ToArray().Select(corner => mesh.Slots[corner])
               .Where(slot => slot > 0).Distinct().Select(slot => ColourOf(skin.Materials[part]!, slot)))
           let shapes = mesh.Morphs.Where(shape => !shape.GoesBothWays && skin.Morph(shape.Name) > 0)
           select $"{skin.Name} {string.Join(' ', colours)} {string.Join(' ', shapes.Select(shape => shape.Name + skin.Morph(shape.Name)))}",
    ];

    /// <summary>
    /// A material can name one slot as its main one, and that slot's colour is kept under
    /// MainColour instead of its own property. Reading the slot's own property there would miss the
    /// colour in use. Seen passes only slots above 0.
    /// </summary>
    static Colour ColourOf(Material material, int slot) =>
        material.Colour(material.Int(ColourSlots.MainSlot) == slot ? ColourSlots.MainColour : ColourSlots.Properties[slot]);

    /// <summary>
    /// Many of these steps are relative, to the next or previous choice, so the result depends on
    /// where the body starts. Two bodies can be compared after it only if they looked the same
    /// before.
    /// </summary>
    static void Restyle(ModularCustomizationManager body)
    {
        body.SwitchHead(reverse: false);
        body.SwitchTorso(reverse: false);
        body.SwitchTorso(reverse: false);
        body.SwitchLowerLegs(reverse: true);
        body.SwitchHairBack();
        body.SwitchBeardForward();
        body.SwitchMouthForward();
        body.SwitchTusksForward(2);
        body.SwitchMaterial(BodyType.Skin, reverse: false);
        body.SwitchMaterial(BodyType.Eye, 2);
        body.HairColorSet(red);
        body.MouthColorSet(blue);
        body.ScarColorSet(green);
        body.SecondaryColorSet(blue, BodyType.Torso);
        body.PrimaryColorSet(green, BodyType.LowerLegs);
        body.LeatherPrimaryColorSet(blue, BodyType.Feet);
        body.SwitchBlendshapePreset(reverse: false);
        body.morphShapesManager!.UpdateMorphShapeValue("Belly", 35, "Torso_Tunic");
        body.SetMorphShapes();
    }

    [Fact]
    public void Every_player_body_starts_whole_and_keeps_to_its_triangles() => Play(async game =>
    {
        foreach (var template in from tribe in Tribe.All from sex in new[] { "Man", "Woman" } from clothes in FirstClothes.All
                                 select $"Characters/{tribe.Name}/{sex}/{clothes.Name}")
        {
            var body = Make(template);
            // Apart from the helmet, each region must have exactly one part chosen, and that part
            // must be switched on.
            foreach (var (region, _) in BodyChoices.Regions.Where(entry => entry.Region != BodyType.Helmet))
                Assert.True(Assert.Single(body.ActivePartsOf(region)!).Active);
            // Triangles holds three corners for each triangle, hence the division. Unlike Seen,
            // this sum does not leave out Crowd and Far, so the limit of 2500 covers the whole
            // object.
            var triangles = body.Object.GetAllInChildren<SkinRenderer>().Sum(skin => skin.Mesh!.Triangles.Length / 3);
            Assert.True(triangles <= 2500, $"{template} has {triangles} triangles");
            // Each body goes before the next is made, so that the bodies of all combinations do
            // not pile up in one game.
            body.Object.DestroyNow();
        }
    }, withArt);

    [Fact]
    public void Each_shape_has_one_slider_on_the_panel_where_it_belongs() => Play(async game =>
    {
        // Entries that are not visible get no slider. The comparison is by order and count, so a
        // shape offered twice, for instance once per mesh, would fail it.
        var sliders = Make().morphShapesManager!.morphShapeObjects.SelectMany(mesh => mesh.morphShapeValues).Where(shape => shape.isVisible);
        Assert.Equal(
            [("NoseWidth", true), ("JawWidth", true), ("BrowHeight", true), ("Belly", false), ("Shoulders", false), ("Height", false)],
            sliders.Select(shape => (shape.displayName, shape.isHeadItem)));
    }, withArt);

    [Fact]
    public void Changing_one_body_changes_neither_its_neighbour_nor_its_copy_nor_the_next_one_made() => Play(async game =>
    {
        var (body, neighbour) = (Make(), Make());
        // The copy is made before the restyling and must not follow it. Seen returns finished
        // texts, so "before" stays a snapshot whatever happens to the body.
        var copy = body.Object.Copy().Get<ModularCustomizationManager>()!;
        var before = Seen(body);
        Restyle(body);
        Assert.NotEqual(before, Seen(body));
        // The body made here comes after the restyling and shows that the template itself was left
        // untouched.
        Assert.All([neighbour, copy, Make()], other => Assert.Equal(before, Seen(other)));
        Restyle(copy);
        Assert.Equal(Seen(body), Seen(copy));
        // Restyle does not change the hands, so both bodies must still use one mesh: keeping
        // bodies apart may not be bought by copying every mesh.
        Assert.Same(neighbour.ActiveHands![0].Get<SkinRenderer>()!.Mesh, body.ActiveHands![0].Get<SkinRenderer>()!.Mesh);
    }, withArt);

    [Theory]
    [InlineData(false, BodyType.None)]
    [InlineData(true, BodyType.None)]
    [InlineData(false, BodyType.Mouth)]
    [InlineData(true, BodyType.Mouth)]
    [InlineData(true, BodyType.Skin)]
    [InlineData(true, BodyType.Hair)]
    public void A_new_character_comes_into_the_world_as_it_was_previewed(bool restyled, BodyType lastMaterial) => Play(async game =>
    {
        var preview = Make();
        if (restyled) Restyle(preview);
        // One more material step follows the restyling, so that the description is also tested
        // when a material was the last thing touched, and with None as the type.
        preview.SwitchMaterial(lastMaterial, reverse: true);
        var seen = Seen(preview);
        var wishes = preview.DescribeAppearance().ToDictionary();
        // The description covers the looks only, so the template to build from is added by hand.
        // It has to be the one that Make used.
        wishes["prefab"] = Man;
        var visit = await Visit.Begin(game, new() { Wishes = wishes });
        await game.Until(() => visit.Player.SceneObject?.Get<ModularCustomizationManager>() is not null);
        await visit.Answered();
        Assert.Equal(seen, Seen(visit.Player.SceneObject!.Get<ModularCustomizationManager>()!));
        await visit.End();
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    [Fact]
    public void A_body_follows_its_character_while_hidden_and_lets_go_when_it_is_destroyed() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Player.SceneObject?.Get<ModularCustomizationManager>() is not null);
        await visit.Answered();
        var body = visit.Player.SceneObject!.Get<ModularCustomizationManager>()!;
        // A disabled component must still take its character's properties, or a hidden body would
        // show old looks when it returns.
        body.Enabled = false;
        visit.Player.SetProperty("HairModel", 4);
        // The part in the middle has no name and numbers and is dropped, while the good parts on
        // either side of it are kept.
        visit.Player.SetProperty("TorsoColor", "_Color_Primary:1,2,3,255@broken@_Color_Secondary:4,5,6,255");
        Assert.Equal("Hair_Braid", body.ActiveHair!.Name);
        Assert.StartsWith("_Color_Primary:1,2,3,255@_Color_Secondary:4,5,6,255@", body.ActiveTorsoColor);
        Assert.Null(body.ActiveHelmetColor);

        // A property set locally on the node outranks the character's: the later 2 does not get
        // through and the hair stays at 1.
        body.Get<SelvaneNode>()!.AddLocalProperty("HairModel", 1);
        visit.Player.SetProperty("HairModel", 2);
        Assert.Equal(1, body.ActiveHairId);

        body.DestroyNow();
        visit.Player.SetProperty("BeardModel", 3);
        // The destroyed component can still be read. Had it kept listening, the beard would now be
        // 3.
        Assert.Equal(0, body.ActiveBeardId);
    }, new() { Wishes = { ["prefab"] = Man } });

    /// <summary>
    /// Each row is a value of the wrong type, out of range, cut short or naming something that does
    /// not exist. Values may only be int or string, because the test casts whatever is not an int
    /// to string.
    /// </summary>
    public static TheoryData<string, object> BadValues => new()
    {
        { "TorsoModel", "" }, { "TorsoModel", "Torso_Missing|" }, { "TorsoModel", 3 }, { "HeadModel", "b_Head" },
        { "HairModel", "2" }, { "HairModel", -1 }, { "SkinMaterial", 99 }, { "EyeMaterial", -4 }, { "BlendshapePresetValue", 17 },
        { "BodyColor", "" }, { "BodyColor", "1,2,3" }, { "HairColor", "1,2,300,255" }, { "TorsoColor", "_Color_Primary:1,2@:@" },
        { "BlendshapesValue", "" }, { "BlendshapesValue", MorphText.Header + ",Head_Calm,Morph_JawWidthPlus" },
        { "BlendshapesValue", MorphText.Header + ",Tail,Morph_CurlPlus,0,1,1,Head_Calm,Morph_HornsPlus,0,1,1" },
    };

    [Theory]
    [MemberData(nameof(BadValues))]
    public void A_value_that_makes_no_sense_is_skipped_and_the_rest_is_applied(string property, object value) => Play(async game =>
    {
        var (body, expected) = (Make(), Make());
        // The expected body gets nothing but the red eyes, so equality proves two things: the bad
        // value changed nothing, and the good one after it was still applied.
        expected.UpdateEyeColor(red);
        var node = body.Add<SelvaneNode>();
        node.AddLocalProperty(property, value is int number ? number : (EncodedValue)(string)value);
        // Read as 200,10,20, the same as red: blanks around the numbers and a fifth number do no
        // harm.
        node.AddLocalProperty("EyeColor", " 200, 10,20 ,255,7");
        // The body reads the node's properties on this message, so both have to be set before it
        // is sent.
        body.Object.Broadcast("ObjectNodeReady");
        Assert.Equal(Seen(expected), Seen(body));
        // One warning about the body is allowed and none is also fine, but a bad value must not
        // fill the log.
        var complaints = Log.Recent.Where(line => line.Level >= Diya.LogLevel.Warning && (line.Source as Component)?.Object == body.Object);
        Assert.InRange(complaints.Count(), 0, 1);
    }, withArt);

    [Fact]
    public void Armour_put_on_later_takes_its_wearers_build() => Play(async game =>
    {
        var body = Make();
        // The preset is chosen before the cuirass is switched on, so its 85 for the belly must be
        // passed on when the piece appears and not only when the preset changes.
        body.UpdateBlendShapePresets(3);
        var cuirass = body.FindDeepChild(Apparel.ChildName("WatchCuirass"))!;
        cuirass.Active = true;
        await game.Frames(2);
        Assert.Equal(85, cuirass.GetInChildren<SkinRenderer>()!.Morph("Morph_BellyPlus"));
    }, withArt);

    [Fact]
    public void From_afar_people_who_look_alike_share_a_mesh_until_one_of_them_changes() => Play(async game =>
    {
        QualityPresetApplier.Instance.ApplyByName("Low", persist: false);
        new SceneObject("Eye") { Position = new(0, 0, -15) }.Add<Camera>();
        var first = Make();
        var second = Make();
        var third = Make();
        // Looks the mesh up anew at each call, because a body that changes gets another mesh in
        // the same renderer.
        static Mesh Distant(ModularCustomizationManager body) => body.Object.Find("Crowd")!.Get<SkinRenderer>()!.Mesh!;
        await game.Seconds(0.6);
        var shared = Distant(first);
        Assert.Same(shared, Distant(second));

        second.UpdateBodyColor(blue);
        third.UpdateBlendShapePresets(2);
        await game.Seconds(0.6);
        // The first body did not change and must keep the shared mesh when the others leave it.
        Assert.Same(shared, Distant(first).Live());
        Assert.Contains(Distant(second).Colours, colour => colour == blue);
        Assert.True(Distant(third).Bounds.Max.Y > shared.Bounds.Max.Y + 0.01f);
    }, withArt);

    [Fact]
    public void A_body_may_go_while_its_finer_pieces_are_being_modelled() => Play(async game =>
    {
        new SceneObject("Eye").Add<Camera>();
        var body = Make();
        // Close detail sets the finer work going; the restyling and the removal then come while it
        // may still be under way.
        body.Get<BodyDetail>()!.Fixed = Detail.Close;
        await game.Frames();
        Restyle(body);
        body.Object.Destroy();
        await game.Seconds(1);
        // After a second for any leftover work, a new body must still come out whole.
        Assert.NotEmpty(Seen(Make()));
    }, withArt with { Screen = ScreenKind.OffScreen });
}
