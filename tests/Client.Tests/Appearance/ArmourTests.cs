/*
 * Checks how worn displays change a stranger's body: what they hide, what they add, and what comes
 * back when they are taken off. Every test but the last runs through Dressed.Play, which meets a
 * stranger with the given properties and passes on a wrapper. Change then alters slot properties,
 * and the assertions read the wrapper's Apparel list or the body's parts and renderers. Displays
 * that the game does not have must be added with Dressed.Invent before a slot names them. The last
 * test works on an EquipmentDisplay alone, without a game.
 */
using Brightfen;
using Diya.Art;
using Selvane;
using static Tests.Visit;

namespace Tests.Appearance;

public class ArmourTests
{
    static readonly (string, object?) cuirass = Wearing("Armor", "WatchCuirass"), dress = Wearing("Costume", "FestivalDress");
    /// <summary>
    /// Apparel sorts by name, so this list has to stay in alphabetical order to compare equal.
    /// </summary>
    static readonly string[] festival = ["FestivalCoat", "FestivalGloves", "FestivalRobe", "FestivalShoes"];

    /// <summary>
    /// Single over the distinct states gives one answer for a whole region. It fails when the parts
    /// disagree and also when the list is empty, so a region without parts cannot pass as hidden.
    /// </summary>
    static bool Shown(List<SceneObject>? parts) => Assert.Single(parts!.Select(part => part.Active).Distinct());

    [Fact]
    public void Armour_hides_the_parts_that_it_covers_until_it_comes_off() => Dressed.Play([cuirass], async (_, stranger) =>
    {
        var body = stranger.Body;
        Assert.Equal(["WatchCuirass"], stranger.Apparel);
        // The hips are the control: they stay visible because the cuirass covers just the torso
        // and upper arms.
        Assert.Equal((false, false, true), (Shown(body.ActiveTorso), Shown(body.ActiveUpperArms), Shown(body.ActiveHips)));
        // Naming a slot without a display empties it.
        await stranger.Change(Wearing("Armor"));
        Assert.Empty(stranger.Apparel);
        Assert.Equal((true, true), (Shown(body.ActiveTorso), Shown(body.ActiveUpperArms)));
    });

    [Fact]
    public void Armour_that_belongs_to_another_slot_gives_back_what_it_hid_there() => Dressed.Play([], async (_, stranger) =>
    {
        Dressed.Invent("Apron", display =>
        {
            display.equipDisplayType = EquipDisplayType.ModularArmor;
            display.modelName = Apparel.ChildName("WatchSkirt");
            // The apron is worn in Belt but counts for Pants, so it hides the hips. Emptying Belt
            // has to undo what was hidden on behalf of Pants.
            display.overrideSlot = "Pants";
        });
        await stranger.Change(Wearing("Belt", "Apron"));
        Assert.False(Shown(stranger.Body.ActiveHips));
        await stranger.Change(Wearing("Belt"));
        Assert.True(Shown(stranger.Body.ActiveHips));
    });

    [Fact]
    public void A_costume_covers_the_armour_and_gives_back_what_is_still_worn() =>
        Dressed.Play([cuirass, Wearing("Boots", "RoadBoots")], async (_, stranger) =>
        {
            var body = stranger.Body;
            await stranger.Change(dress);
            Assert.Equal(festival, stranger.Apparel);
            // These changes happen below the costume. Nothing may be seen of them yet, but they
            // must be remembered for when the costume comes off.
            await stranger.Change(Wearing("Boots"), Wearing("Pants", "MarshTrousers"));
            Assert.Equal(festival, stranger.Apparel);
            Assert.False(Shown(body.ActiveFeet));

            await stranger.Change(Wearing("Costume"));
            // The trousers put on meanwhile appear, the boots taken off meanwhile do not, and the
            // cuirass returns.
            Assert.Equal(["MarshTrousers", "WatchCuirass"], stranger.Apparel);
            Assert.Equal((false, false), (Shown(body.ActiveTorso), Shown(body.ActiveHips)));
            // The hands were covered by the costume alone. The feet are bare because their boots
            // went while the costume was on.
            Assert.Equal((true, true), (Shown(body.ActiveHands), Shown(body.ActiveFeet)));
        });

    /// <summary>
    /// The cases are an unknown name, two paths that climb out of their folder, and a name with a
    /// null character in it.
    /// </summary>
    [Theory]
    [InlineData("Nothing")]
    [InlineData("../../settings/servers")]
    [InlineData("../Gear/Sword")]
    [InlineData("Sw\0rd")]
    public void A_display_that_the_game_lacks_shows_nothing_and_leaves_nobody_undressed(string display) =>
        Dressed.Play([cuirass, dress], async (_, stranger) =>
        {
            // The unknown display replaces the dress in its slot. The dress therefore goes, and
            // the cuirass below must be uncovered just as if the slot had been emptied.
            await stranger.Change(Wearing("Costume", display));
            Assert.Equal(["WatchCuirass"], stranger.Apparel);
        });

    [Fact]
    public void A_wig_hides_whatever_hair_is_below_and_a_helm_keeps_it_hidden() =>
        Dressed.Play([Wearing("Wigs", "MoonlitPlait")], async (_, stranger) =>
        {
            var first = stranger.Body.ActiveHair!;
            Assert.False(first.Active);
            // The remainder picks an index other than the current one: 0 gives 1, 1 gives 0, 2
            // gives 1. The new hair must arrive hidden, since the wig is still on.
            await stranger.Change(("HairModel", (stranger.Body.ActiveHairId + 1) % 2));
            var hair = stranger.Body.ActiveHair!;
            Assert.NotSame(first, hair);
            Assert.False(hair.Active);

            // The helm goes on before the wig comes off, so the hair is covered throughout and
            // must not reappear when the first of its two covers goes.
            await stranger.Change(Wearing("Helmet", "WatchHelm"));
            await stranger.Change(Wearing("Wigs"));
            Assert.False(hair.Active);
            await stranger.Change(Wearing("Helmet"));
            // Only the hair chosen last comes back. The first one was replaced while hidden and
            // must not be revived with it.
            Assert.Equal((true, false), (hair.Active, first.Active));
            Assert.Empty(stranger.Apparel);
        });

    [Fact]
    public void Hair_stays_below_a_helm_when_it_is_cut_and_when_its_wearer_changes_shape() =>
        Dressed.Play([Wearing("Helmet", "WatchHelm")], async (_, stranger) =>
        {
            await stranger.Change(("HairModel", 5));
            Assert.False(stranger.Body.ActiveHair!.Active);
            // A new model brings a new body, which is why the body is read through stranger each
            // time here and not kept in a local.
            await stranger.Change(("model", Dressed.Woman));
            Assert.False(stranger.Body.ActiveHair!.Active);
            await stranger.Change(Wearing("Helmet"));
            Assert.Equal(("Hair_Long", true), (stranger.Body.ActiveHair.Name, stranger.Body.ActiveHair.Active));
        });

    [Fact]
    public void Clothes_that_are_changed_below_armour_are_seen_only_when_it_comes_off() => Dressed.Play([cuirass, dress], async (_, stranger) =>
    {
        await stranger.Change(("TorsoModel", "Torso_Sash"), ("HipsModel", "Hips_Robe"));
        var body = stranger.Body;
        Assert.Equal(festival, stranger.Apparel);
        Assert.Equal((false, false), (Shown(body.ActiveTorso), Shown(body.ActiveHips)));
        await stranger.Change(Wearing("Costume"), Wearing("Armor"));
        // Shows reads the names of drawn meshes, so this proves that the new clothes are visible
        // and that the old ones are not drawn beside them.
        Assert.Equal(["Torso_Sash", "Hips_Robe"], [.. body.Shows("Torso_"), .. body.Shows("Hips_")]);
    });

    [Fact]
    public void Armour_presses_its_wearer_into_shape_until_it_comes_off() => Dressed.Play([], async (_, stranger) =>
    {
        // The last number, 60, is the value that the morph must read while the corset is worn.
        var shapes = MorphText.Write([new("Torso_Tunic", "Morph_ShouldersPlus", -100, 100, 60)]);
        Dressed.Invent("Corset", display =>
        {
            display.equipDisplayType = EquipDisplayType.ModularArmor;
            display.morphTextAsset = shapes;
        });
        var torso = stranger.Body.ActiveTorso![0].Get<SkinRenderer>()!;
        await stranger.Change(Wearing("Armor", "Corset"));
        // The corset has no model of its own, so the torso has to stay visible while it is
        // reshaped.
        Assert.Equal((60, true), (torso.Morph("Morph_ShouldersPlus"), torso.Object.Active));
        await stranger.Change(Wearing("Armor"));
        Assert.Equal(0, torso.Morph("Morph_ShouldersPlus"));
    });

    [Fact]
    public void Armour_that_is_copied_onto_the_bones_is_there_once_however_often_it_is_put_on() => Dressed.Play([], async (visit, stranger) =>
    {
        var body = stranger.Body;
        // The armour comes from a separate preview model with bones of its own. It is renamed so
        // that its copy can be told from the body's own parts.
        var source = Looks.MakePreview(Dressed.Man, new("Armoury")).FindDeepChild("Torso_Guard")!;
        source.Name = "Mail";
        body.modularBonedModelSwapping = true;
        Dressed.Invent("Mail", display =>
        {
            display.equipDisplayType = EquipDisplayType.ModularArmor;
            // The null entry checks that a gap in the list does not stop the display from being
            // applied.
            display.SetForEverybody(new() { GearParts = [source], disableGearParts = [body.FindDeepChild("Torso_Sash"), null] });
        });
        await stranger.Change(Wearing("Armor", "Mail"));
        // Applying the same display again must not leave a second copy, which Single below would
        // catch.
        stranger.Look.ReApplyEquipDisplay();
        var mail = Assert.Single(stranger.Model.Children, child => child.Name == "Mail").Get<SkinRenderer>()!;
        // The copy has to use the stranger's bones. With those of the preview it would not move
        // with its wearer.
        Assert.Equal(stranger.Model.Get<Skeleton>()!.Bones, mail.Bones);
        Assert.Null(body.FindDeepChild("Torso_Sash"));
        await visit.Game.Seconds(0.5);
        await stranger.Change(Wearing("Armor"));
        Assert.Null(body.FindDeepChild("Mail"));
    });

    [Fact]
    public void A_child_that_two_slots_show_goes_with_the_last_of_them() =>
        Dressed.Play([Wearing("Belt", "WatchCloak"), Wearing("Charm", "WatchCloak")], async (_, stranger) =>
        {
            // Charm still shows the same cloak, so emptying Belt must not remove it.
            await stranger.Change(Wearing("Belt"));
            Assert.Equal(["WatchCloak"], stranger.Apparel);
            await stranger.Change(Wearing("Charm"));
            Assert.Empty(stranger.Apparel);
        });

    [Fact]
    public void A_material_that_was_swapped_comes_back() => Dressed.Play([], async (_, stranger) =>
    {
        var torso = stranger.Body.ActiveTorso![0].Get<Renderer>()!;
        var gilt = new Material("Lit");
        var before = torso.Materials;
        Dressed.Invent("Gilt", display =>
        {
            display.equipDisplayType = EquipDisplayType.BaseTextureSwap;
            display.modelName = torso.Name;
            display.material = gilt;
        });
        await stranger.Change(Wearing("Charm", "Gilt"));
        // The swap replaces the first material and leaves the others in their places, so the
        // expected list is gilt followed by the old one from index 1.
        Assert.Equal([gilt, .. before[1..]], torso.Materials);
        await stranger.Change(Wearing("Charm"));
        Assert.Equal(before, torso.Materials);
    });

    [Fact]
    public void Somebody_far_away_is_one_mesh_that_follows_what_is_worn() => Dressed.Play([], async (visit, stranger) =>
    {
        // The crowd level is forced here, so nobody has to be moved away from the camera.
        stranger.Model.Get<BodyDetail>()!.Fixed = Detail.Crowd;
        await visit.Game.Seconds(0.3);
        // This looks the renderer up anew at each call, and fails unless exactly one skin is not
        // forced off.
        SkinRenderer Drawn() => Assert.Single(stranger.Model.GetAllInChildren<SkinRenderer>(), skin => !skin.ForcedOff);
        float Brightness() => Drawn().Mesh!.Colours.Average(colour => colour.G);
        var plain = Brightness();
        await stranger.Change(dress);
        await visit.Game.Frames();
        // The dress must raise the average green of the vertex colours by more than 30 percent:
        // from 0.5, say, to above 0.65.
        Assert.True(Brightness() > plain * 1.3f, "The white dress is not seen from afar.");
    });

    /// <summary>
    /// The default for everybody serves race 5, which has no entry. Race 3 has one, so an aspect or
    /// gender missing below it gives null and does not go back to the default.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 1, "exact")]
    [InlineData(3, 2, 9, null)]
    [InlineData(3, 4, 1, null)]
    [InlineData(5, 4, 1, "everybody")]
    public void Each_level_of_variants_falls_back_by_itself(int race, int aspect, int gender, string? found)
    {
        var display = new EquipmentDisplay();
        display.SetForEverybody(new() { name = "everybody" });
        display.GetGanderOrCreateDef(3, 2, 1)!.name = "exact";
        Assert.Null(display.GetGanderOrCreateDef(7, 0, 1));
        Assert.Equal(found, display.GetGanderDisplayDef(race, aspect, gender)?.name);
    }
}
