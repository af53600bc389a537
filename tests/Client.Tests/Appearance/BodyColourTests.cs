/*
 * Checks how colours and materials reach the parts of a body. Each test builds a small body with
 * Make, calls its switch or update methods, and reads back the material of a named part or the
 * recorded state. Parts of one region share materials with others, so the tests look both at what
 * must change and at what must stay as it was.
 */
using static Brightfen.Selvane.ModularCustomizationManager;
using static Tests.Appearance.Doll;

namespace Tests.Appearance;

public class BodyColourTests
{
    [Fact]
    public void Colours_still_show_after_materials_were_switched() => Play(async game =>
    {
        var body = Make(body => Part(body.Object, "EarsA", body.bodyMat));
        body.SecondaryColorSet(Blue, BodyType.Torso);
        body.bodyMatList[2]!.Tint = Blue;
        // Stepping back from material 0 goes round to 2, the one tinted blue above, and the body
        // takes its colour from there.
        body.SwitchMaterial(BodyType.Skin, reverse: true);
        body.UpdateHairMaterial(0);
        Assert.Equal((2, Blue), (body.ActiveSkinMaterialId, body.ActiveBodyColor));
        Assert.Equal(Blue, body.MaterialOf("HandsA").Tint);

        body.UpdateBodyColor(Red);
        body.UpdateHairColor(Blue);
        // EarsA belongs to no region list and HandsC is hidden, yet both must follow the skin.
        Assert.All(["EarsA", "TorsoA", "HandsC"], part => Assert.Equal(Red, body.MaterialOf(part).Tint));
        Assert.Equal(Blue, body.MaterialOf("BeardB").Tint);
        // The torso's dye outlives the change of material as well as the new skin colour.
        Assert.Equal(Blue, body.MaterialOf("TorsoA").Colour("_Color_Secondary"));
    });

    [Fact]
    public void Eyes_that_share_the_skins_material_do_not_paint_the_skin() => Play(async game =>
    {
        // Make sets no eye material, so the eyes are coloured through a value of the skin's
        // material and its tint must not move.
        var body = Make();
        body.UpdateSkinMaterial(1);
        var skin = body.internalMat!.Tint;
        body.UpdateEyeColor(Blue);
        Assert.Equal((skin, Blue), (body.internalMat.Tint, body.internalMat.Colour("_Color_Eyes")));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_follows_the_hair_is_recoloured_on_this_body_alone(bool direct) => Play(async game =>
    {
        var fur = Material("MatFur");
        var body = Make(body =>
        {
            body.directSetHairColor = direct;
            body.hairMaterialsToSync = [fur];
            Part(body.Object, "TailA", fur);
        });
        body.UpdateHairColor(Red);
        // The fur material that was handed in stays white, so other users of it are not
        // recoloured.
        Assert.Equal((Red, Colour.White), (body.MaterialOf("TailA").Tint, fur.Tint));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_beard_keeps_a_colour_of_its_own_only_where_the_body_allows_it(bool apart) => Play(async game =>
    {
        var body = Make(body => body.allowDifferentHairColors = apart);
        body.UpdateBeardModel(1);
        body.SwitchMaterial(BodyType.Hair, reverse: false);
        body.UpdateHairColor(Red);
        body.UpdateBeardColor(Blue);
        // Where one colour is shared, the later call wins: the beard's blue also replaces the red
        // of the hair.
        Assert.Equal((apart ? Red : Blue, Blue), (body.MaterialOf("HairA").Tint, body.MaterialOf("BeardB").Tint));
    });

    [Fact]
    public void A_dye_goes_to_its_slot_and_the_regions_text_lists_all_slots() => Play(async game =>
    {
        var body = Make();
        body.SecondaryColorSet(Red, BodyType.Feet);
        // The dark metal is 0.5, 1.2, -0.1 in Doll.Material. Half of 255 rounds to 128, and the
        // other two are cut to 255 and 0.
        Assert.Equal("_Color_Secondary:200,10,20,255@_Color_Metal_Dark:128,255,0,255", body.ActiveFeetColor);
        Assert.Equal((Red, null), (body.ActiveSecondaryColor, body.ActiveLowerLegsColor));
        Assert.Equal(body.defaultSkinColor, body.MaterialOf("FeetA").Tint);
        Assert.Equal(Colour.Black, body.MaterialOf("TorsoA").Colour("_Color_Secondary"));
    });

    [Fact]
    public void Without_instances_for_the_regions_all_share_the_skins_dyes() => Play(async game =>
    {
        var body = Make(body => body.enableMultipleCharacterColors = false);
        body.SecondaryColorSet(Red, BodyType.Torso);
        Assert.Equal(Red, body.MaterialOf("HandsA").Colour("_Color_Secondary"));
    });

    /// <summary>
    /// Of three materials, 5 gives the skin the last and -1 the first. The eyes jump to the
    /// opposite end, so 5 gives 0 and not the remainder 2.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 0)]
    [InlineData(-1, 0, 2)]
    public void An_index_beyond_the_list_stops_at_its_end_for_skin_and_goes_round_for_eyes(int id, int skin, int eyes) => Play(async game =>
    {
        var body = Make(body =>
        {
            body.eyeMat = Material("MatEye");
            body.eyeMatList = body.bodyMatList;
        });
        body.SwitchMaterial(BodyType.Skin, id);
        body.SwitchMaterial(BodyType.Eye, id);
        Assert.Equal((skin, eyes), (body.ActiveSkinMaterialId, body.ActiveEyeMaterialId));
    });
}
