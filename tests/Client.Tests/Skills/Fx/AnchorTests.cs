/*
 * Checks how an OndaraFxEffect finds its place on a rig and how bright it is drawn, mostly without
 * letting the game run. A case builds a small rig from named bones, plays an effect on it and asks
 * for a bone, an anchor or an offset; Step moves the effect's own time forward where a wait
 * matters. The materials are shared between effects, so the tuner's case looks at the same objects
 * before and after. The last case leaves the stages aside and follows a plain effect made of
 * parts.
 */
using Qel;
using static Tests.Fx.FxFixtures;

namespace Tests.Fx;

/// <summary>Where on a body the parts of an effect stand, and how they shine.</summary>
public class AnchorTests
{
    static OndaraFxEffect On(SceneObject rig)
    {
        var effect = Effect(Record(OndaraFxStage.Control, to: 60));
        effect.Play(rig);
        return effect;
    }

    /// <summary>
    /// Case does not matter, as "head" shows, and "Hat" and "RightClaw" are other names of bones.
    /// "S2" leads to the table's entry and a socket made for it. "wing" gets a socket although the
    /// rig has no such bone, while "Tail" finds nothing.
    /// </summary>
    [Theory]
    [InlineData("RightClaw", "RWeapon"), InlineData("head", "Head"), InlineData("Hat", "Head"), InlineData("S2", "socket_Back_Din")]
    [InlineData("wing", "OFX_Socket_Wing"), InlineData("Tail", null)]
    public void A_socket_is_a_bone_an_alias_of_one_or_an_entry_of_the_table(string socket, string? expected) => Rehearse(async _ =>
    {
        var rig = Rig("RWeapon", "Head", "WeaponSpine");
        rig.Add<OndaraFxSocketTable>().entries.Add(new("Back_Din", Vector3.Back));
        var effect = On(rig);
        Assert.Equal(expected, effect.FindBone(socket, legacy: false)?.Name);
        // A second effect on the same rig must get the very same object, so sockets are made once
        // and then reused.
        Assert.Same(effect.FindBone(socket, legacy: false), On(rig).FindBone(socket, legacy: false));
    });

    [Fact]
    public void A_missed_bone_is_looked_for_again_after_a_second() => Rehearse(async _ =>
    {
        var rig = Rig();
        var effect = On(rig);
        Assert.Null(effect.FindBone("Din", legacy: false));
        var late = rig.Child("Din");
        // The miss is remembered, so the bone added in the meantime is not seen at 0.9 s. At 1.1 s
        // the memory has run out and the search is made again.
        effect.Step(0.9f);
        Assert.Null(effect.FindBone("Din", legacy: false));
        effect.Step(0.2f);
        Assert.Same(late, effect.FindBone("Din", legacy: false));
    });

    [Fact]
    public void Only_the_hands_of_a_bare_rig_turn_a_stage() => Rehearse(async _ =>
    {
        var rig = Rig("RightHand", "Din");
        // Both bones are turned by 40 degrees. The hand passes that on to the stage, while the
        // other bone gives its position alone.
        foreach (var bone in rig.Children) bone.LocalAngles = new(0, 40, 0);
        var effect = On(rig);
        Assert.Equal(40, effect.ResolveAnchor(new() { socket = "RightHand" }).rot.Angles.Y, 0.01f);
        Assert.Equal(new(Vector3.Up * 2, Quaternion.Identity, true), effect.ResolveAnchor(new() { socket = "Din" }));
    });

    [Fact]
    public void An_overhead_stage_stands_above_the_body_and_not_above_other_effects() => Rehearse(async _ =>
    {
        // The offset of 10000 is not a distance but marks a stage as overhead; the height of the
        // body decides instead.
        var overhead = new OndaraFxStage { pos = Vector3.Right * 10000 };
        Near(Vector3.Up * 22, On(Rig()).OffsetUnits(overhead, tenthSpace: true));

        var giant = Rig();
        giant.Child("Body").Add<MeshRenderer>().Mesh = new() { Positions = [Vector3.Zero, Vector3.Up * 4] };
        var beam = Authored("PFX_Recall");
        beam.unitScale = 1;
        beam.Play(giant);
        // The beam becomes part of the giant before the next effect measures it. If its size
        // counted, the result below would be larger.
        beam.Object.SetParent(giant);
        var effect = On(giant);
        // The 45 fits the mesh height of 4 at ten units each plus 5, and the 14 further down fits
        // the given height of 9 plus the same 5.
        Near(Vector3.Up * 45, effect.OffsetUnits(overhead, tenthSpace: false));
        effect.OverrideOwnerHeight(9);
        Near(Vector3.Up * 14, effect.OffsetUnits(overhead, tenthSpace: false));
    });

    /// <summary>
    /// The glow depends on effect and texture together: "alare3" gives 1.5 in one effect and 3 in
    /// another, whatever its case. An effect or texture that is not listed gets tier 0 and an
    /// intensity of 1, which changes nothing.
    /// </summary>
    [Theory]
    [InlineData("PAR11_ATV", "Alare1.tga", 1, 3f), InlineData("PAR11_ATV", "alare3.tga", 1, 1.5f), InlineData("PAR11_ATV", "Agnew6.tga", 2, 1.5f)]
    [InlineData("PAR11_ATV", "Other.tga", 0, 1f), InlineData("PAR23_CST", "Alare3.tga", 1, 3f), InlineData("Trial", "Alare3.tga", 0, 1f)]
    [InlineData("KALA_ALW", "", 1, 2f), InlineData("PFX_MSP2", "wing.tga", 0, 1f)]
    public void A_listed_effect_glows_by_its_texture(string name, string texture, int tier, float intensity) => Rehearse(async _ =>
    {
        var effect = Effect();
        effect.definition = new() { name = name, sourceFile = "FXPC01" };
        Assert.Equal(tier, effect.SkillGlowTier(texture, out var found));
        Assert.Equal(intensity, found, 0.001f);
    });

    [Fact]
    public void A_tuner_polishes_the_materials_that_effects_already_share() => Rehearse(async _ =>
    {
        // The materials are fetched before the tuner exists, because it has to change them in
        // place; effects that already hold them would otherwise keep the old look.
        var added = OndaraFxEffect.GetMaterial(null, additive: true);
        var model = OndaraFxEffect.GetMaterial(null, additive: false, OndaraFxEffect.MatKind.Model);
        SceneObject.Build("Tuner", root => root.Add<OndaraFxPolishTuner>(tuner => (tuner.intensityAdditive, tuner.rimBoostModels) = (2, 3)));
        Assert.Same(added, OndaraFxEffect.GetMaterial(null, additive: true));
        // The intensity reaches the additive material alone and the rim the model's alone, and
        // neither blend mode is touched by the other's setting.
        Assert.Equal((2, 0, 1), (added.Float("_Intensity"), added.Float("_Fresnel"), added.Int("_DstBlend")));
        Assert.Equal((1, 3, 10), (model.Float("_Intensity"), model.Float("_Fresnel"), model.Int("_DstBlend")));
    });

    [Fact]
    public void A_stage_is_described_in_one_line() => Rehearse(async _ =>
    {
        var effect = Effect(new OndaraFxStage { type = 1, lifeStart = 0.2f, lifeEnd = 1.5f, texture = "Point.tga", kf2Colors = [new(1, 0.5f, 0)] });
        Assert.Equal("S00 particles · Point.tga · root · 0.2–1.5 s · orange, alpha", effect.DescribeStage(0));
        // An index beyond the last stage gives an empty line and no error.
        Assert.Equal("", effect.DescribeStage(1));
    });

    [Fact]
    public void The_parts_of_a_plain_effect_ride_on_bones_until_its_life_is_over() => Rehearse(async game =>
    {
        var rig = Rig("RightHand");
        var root = new SceneObject("Effect").Add<OndaraEffectRoot>();
        foreach (var socket in (string[])["R_WPN", "Tail", ""]) root.Object.Child("Part" + socket).Add<OndaraEffectSocket>().socket = socket;
        var part = root.Object.Child("PartR_WPN");
        // Without a rig nothing is attached. With one, a single part finds its bone, since "Tail"
        // matches none and the last part names no socket.
        Assert.Equal((0, 1), (root.AttachSockets(null), root.AttachSockets(rig)));
        root.totalLife = 1;
        root.SetLoop(false);
        rig.SetPlace(Vector3.Right, Quaternion.FromAngles(0, 90, 0));
        await game.Seconds(1.4);
        // The part has followed the hand to the rig's new place but has not taken over its turn of
        // 90 degrees.
        Assert.Equal((new Vector3(1, 1, 0), Quaternion.Identity), (part.Position, part.Rotation));
        // The effect outlasts its life of 1 s a little: it is still there after 1.4 s and must be
        // gone 0.3 s later.
        await game.Until(() => root.Destroyed, seconds: 0.3);
    });
}
