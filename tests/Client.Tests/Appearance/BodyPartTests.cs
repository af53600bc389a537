/*
 * Checks how a body chooses, shows and records its parts. Each test makes a doll with Doll.Make,
 * usually with parts A, B and C in a region and A shown at first, then calls the update, switch or
 * swap methods. Assertions compare the meshes that are drawn, read with Shows, with what the body
 * recorded as active. Several tests repeat or reverse a step, because leftovers of an earlier part
 * would only appear then.
 */
using Brightfen.Selvane;
using static Brightfen.Selvane.ModularCustomizationManager;

namespace Tests.Appearance;

public class BodyPartTests
{
    /// <summary>
    /// A space separates calls and a bar joins parts within one call. Each call replaces the one
    /// before, so TorsoB and then TorsoC leaves just C. Names must match in case and belong to the
    /// region: handsb and Doll change nothing, and HandsA stays.
    /// </summary>
    [Theory]
    [InlineData(BodyType.Torso, "TorsoB TorsoC TorsoA", "TorsoA")]
    [InlineData(BodyType.Torso, "TorsoB TorsoC", "TorsoC")]
    [InlineData(BodyType.Torso, "TorsoA|TorsoB", "TorsoA TorsoB")]
    [InlineData(BodyType.Hands, "HandsA|HandsB", "HandsA HandsB")]
    [InlineData(BodyType.Hands, "HandsA|HandsB HandsB|Paws", "HandsB")]
    [InlineData(BodyType.Hands, "handsb Doll", "HandsA")]
    [InlineData(BodyType.Face, "FaceB FaceC", "FaceC")]
    public void A_region_shows_and_records_just_the_parts_last_named(BodyType region, string texts, string shown) => Play(async game =>
    {
        var body = Doll.Make();
        foreach (var text in texts.Split(' ')) body.UpdateBodyModel(text, region);
        Assert.Equal(shown.Split(' '), body.Shows($"{region}"));
        Assert.Equal(shown.Split(' '), body.ActivePartsOf(region)!.Select(part => part.Name));
    });

    [Fact]
    public void A_replacement_object_shows_each_torso_in_turn() => Play(async game =>
    {
        // With a replacement object, one object takes on the look of each torso in turn.
        var body = Doll.Make(body => body.replacementObject = Doll.Part(body.Object, "Spare"));
        body.SwitchTorso(reverse: false);
        body.SwitchTorso(reverse: false);
        Assert.Equal(["TorsoC"], body.Shows("Torso"));
        // The object's name tells which part it shows, while the record still holds the torso
        // itself.
        Assert.Equal(("ReplacementItem:TorsoC", "TorsoC"), (body.replacementObject!.Name, body.ActiveTorso![0].Name));
    });

    [Fact]
    public void An_outfit_is_recorded_so_that_another_body_can_wear_it_and_gives_way_to_plain_parts() => Play(async game =>
    {
        var model = new SceneObject("Knight model");
        Doll.Part(model, "PlateTorso");
        Doll.Part(model, "PlateHands");
        // One model supplies both pieces, so choosing this outfit for the torso also has to change
        // the hands.
        var outfit = new ModularReplacementItem
        {
            ReplacementName = "Knight", fullModelReplacement = model, replacementItems = [ReplacementItems.Torso, ReplacementItems.Hands],
            TorsoModelReplacement = "PlateTorso", HandsModelReplacement = "PlateHands",
        };
        // Both bodies are set up alike, since the second must have the same outfit to find what
        // the first describes.
        ModularCustomizationManager Make() => Doll.Make(body =>
        {
            body.modularModelSwapping = true;
            body.replacementItems = [outfit];
            body.torsoReplacementObject = Doll.Part(body.Object, "Spare1");
            body.handsReplacementObject = Doll.Part(body.Object, "Spare2");
        });
        var (first, second) = (Make(), Make());
        first.SwitchTorso(0);
        var told = first.DescribeAppearance().ToDictionary();
        // Descriptions carry the prefix custom: but are asked for without it. Applying them twice
        // checks that a repeat does no harm.
        second.ApplyAppearance(name => told.GetValueOrDefault("custom:" + name));
        second.ApplyAppearance(name => told.GetValueOrDefault("custom:" + name));
        Assert.Equal(["PlateTorso", "PlateHands"], [.. second.Shows("Torso"), .. second.Shows("Hands")]);

        // Hands and torso are given up one after the other, and neither may bring a piece of the
        // outfit back.
        second.UpdateBodyModel("HandsA", BodyType.Hands);
        second.UpdateBodyModel("TorsoB", BodyType.Torso);
        Assert.Equal(["TorsoB", "HandsA"], [.. second.Shows("Torso"), .. second.Shows("Hands")]);
    });

    [Fact]
    public void What_hangs_on_a_models_bones_comes_along_every_time_it_is_worn() => Play(async game =>
    {
        var body = Doll.Make();
        var model = new SceneObject("Model");
        var belted = Doll.Part(model, "Belted");
        var plain = Doll.Part(new("Other model"), "Plain");
        // The buckle is not part of the mesh. It hangs on the model's spine and has to be carried
        // over to the body's spine.
        model.FindNearest("b_Spine")!.Child("Buckle").Add<MeshRenderer>();
        // The doll has no b_Tail. That bone must become null in its place, because dropping it
        // would shift the others to wrong indices.
        belted.Get<SkinRenderer>()!.Bones = [new("b_Tail"), .. belted.Get<SkinRenderer>()!.Bones];
        var torso = body.ActiveTorso![0];
        var spine = body.FindDeepChild("b_Spine")!;
        // The second number is how many buckles the body's spine must hold. Plain takes the buckle
        // away, and wearing Belted twice running must not add another.
        foreach (var (worn, buckles) in new[] { (belted, 1), (plain, 0), (belted, 1), (belted, 1) })
        {
            body.ChangeRenderer(torso, worn);
            Assert.Equal(buckles, spine.Children.Count);
        }
        Assert.Equal([null, spine.Parent, spine], torso.Get<SkinRenderer>()!.Bones);
    });

    [Fact]
    public void Stepping_copied_parts_back_and_forth_leaves_one_copy_and_all_of_the_bodys_own() => Play(async game =>
    {
        var body = Doll.Make(body => body.modularBonedModelSwapping = true);
        // From HandsA the steps lead to C, A, B, A and again C.
        foreach (var reverse in new[] { true, false, false, true, true }) body.SwitchHands(reverse);
        // Removing an old copy must not destroy the part it was copied from, or later steps would
        // have nothing to copy.
        Assert.All(body.handModels, own => Assert.True(own.Exists()));
        var copy = Assert.Single(body.Object.GetAllInChildren<SkinnedEquipment>(inactive: true));
        Assert.Equal([copy.Object], body.ActiveHands);
        Assert.Equal(["HandsC"], body.Shows("Hands").Distinct());
    });

    [Fact]
    public void A_part_from_another_model_follows_the_bodys_bones() => Play(async game =>
    {
        var body = Doll.Make();
        // The item is found by the name of the object passed in, Mail, and the part it brings has
        // another name.
        Resources.Add("SkinnedReplacementItems/Mail", new SkinnedReplacementItem { modelReplacement = Doll.Part(new("Model"), "FineMail") });
        var skin = Assert.Single(body.SwapSkinnedmeshRenderer(new SceneObject("Mail"), 0)!).Get<SkinRenderer>()!;
        Assert.Equal(["FineMail"], body.Shows("Mail"));
        // The root bone and all the others must lie within the body, not in the model the part
        // came from.
        Assert.All([skin.RootBone, .. skin.Bones], bone => Assert.True(body.Object.Holds(bone)));
        // An unknown name gives an empty list and not null.
        Assert.Empty(body.SwapSkinnedmeshRenderer(new SceneObject("Nothing"), 0)!);
    });

    /// <summary>
    /// Index -1 ends at the first hair, but 7 shows no hair at all while 0 is recorded.
    /// </summary>
    [Theory]
    [InlineData(2, "HairC", 2)]
    [InlineData(-1, "HairA", 0)]
    [InlineData(7, "", 0)]
    public void Hair_is_chosen_by_its_index(int index, string shown, int recorded) => Play(async game =>
    {
        var body = Doll.Make();
        body.UpdateHairModel(index);
        Assert.Equal((shown, recorded), (string.Concat(body.Shows("Hair")), body.ActiveHairId));
    });

    [Fact]
    public void A_feature_that_is_not_built_in_is_one_copy_on_its_socket_in_the_bodys_material() => Play(async game =>
    {
        var model = Doll.Part(new("Model"), "TusksA", Doll.Material("Ivory"));
        // The offset is there to be lost: on its socket the copy has to sit at zero.
        model.LocalPosition = Vector3.Up;
        var body = Doll.Make(body => body.tuskModels = [model]);
        body.UpdateTuskModel(0);
        // Choosing the same tusks again must not leave two copies.
        body.UpdateTuskModel(0);
        Assert.Equal(["TusksA"], body.Shows("Tusks"));
        Assert.Equal(Vector3.Zero, Assert.Single(body.ActiveTusk!).LocalPosition);
        Assert.Same(body.internalMat, body.MaterialOf("TusksA"));
        // The copy wears the skin's material, but the model it came from keeps its own.
        Assert.Equal("Ivory", model.Get<SkinRenderer>()!.Material!.Name);
    });

    /// <summary>
    /// Hair and torso stop at the nearer end: 9 gives C and -2 gives A. Feet go round to the
    /// opposite end, so 9 gives A and -2 gives C. Hands end at C for both.
    /// </summary>
    [Theory]
    [InlineData(9, "HairC HandsC FeetA TorsoC")]
    [InlineData(-2, "HairA HandsC FeetC TorsoA")]
    public void Each_selector_brings_an_index_into_its_list_by_its_own_rule(int id, string shown) => Play(async game =>
    {
        var body = Doll.Make();
        body.SwitchHairForward(id);
        body.SwitchHands(id);
        body.SwitchFeet(id);
        body.SwitchTorso(id);
        Assert.Equal(shown.Split(' '), new[] { "Hair", "Hands", "Feet", "Torso" }.SelectMany(body.Shows));
    });

    [Fact]
    public void Steppers_go_round_and_an_empty_list_stops_them() => Play(async game =>
    {
        var body = Doll.Make();
        Action[] steps = [body.SwitchHairForward, body.SwitchHairBack, body.SwitchHairBack, body.SwitchHairForward, body.SwitchHairForward];
        // The first step forward lands on 0 and not on 1. From there two steps back give 2 and 1,
        // and two forward give 2 and 0.
        Assert.Equal([0, 2, 1, 2, 0], steps.Select(step =>
        {
            step();
            return body.ActiveHairId;
        }));
        // The doll has no hips or eyes to choose from, so these calls must return without
        // throwing, and the skin colour must stay at its default.
        body.SwitchHips(reverse: true);
        body.SwitchEyeBack();
        body.SkinColorUP();
        body.SwitchBlendshapePreset(reverse: false);
        Assert.Equal(body.defaultSkinColor, body.ActiveBodyColor);
    });
}
