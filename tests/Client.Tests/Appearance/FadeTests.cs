/*
 * Checks how models fade when they appear, sneak, block the camera or leave. The tests meet
 * somebody in a running game, let game time pass, and then compare opacity or a shader value with
 * the range expected at that moment. Some use the game's own models, and others add a small
 * template to Resources first, so that just one kind of fade is at work.
 */
using Selvane;
using static Tests.Visit;

namespace Tests.Appearance;

public class FadeTests
{
    /// <summary>
    /// All renderers of a model must share one opacity, or Single fails.
    /// </summary>
    static float OpacityOf(SceneObject model) => Assert.Single(model.GetAllInChildren<Renderer>().Select(part => part.Opacity).Distinct());

    [Fact]
    public void Somebody_fades_in_and_is_unseen_before_being_removed() => Dressed.Play([], async (visit, stranger) =>
    {
        var model = stranger.Model;
        await visit.Game.Frames(3);
        Assert.InRange(OpacityOf(model), 0.01f, 0.6f);
        await visit.Game.Seconds(1);
        Assert.Equal(1, OpacityOf(model));

        await visit.Dismiss(stranger.Node);
        // A late change of stealth must not interrupt the fade or make the model visible again.
        stranger.Node.SetProperty("stealth", 0);
        var last = 1f;
        for (; !model.Destroyed; await visit.Game.Frames())
        {
            // Opacity may stay level or fall from frame to frame but never rise, and it has to
            // reach 0 before the model is destroyed.
            Assert.InRange(OpacityOf(model), 0, last);
            last = OpacityOf(model);
        }
        Assert.Equal(0, last);
    });

    [Fact]
    public void Who_sneaks_is_see_through_with_all_that_is_put_on_and_the_player_is_not_seen_at_all() =>
        Dressed.Play([("stealth", 1)], async (visit, stranger) =>
        {
            await visit.Game.Seconds(1);
            // The sword is put on after the fade has settled and must still take the same opacity
            // of 0.6.
            await stranger.Change(Wearing("Main Hand", "Sword"));
            await visit.Change(visit.Player, ("stealth", 2));
            await visit.Game.Frames();
            Assert.Equal((0.6f, 0), (OpacityOf(stranger.Model), OpacityOf(visit.Player.SceneObject!)));

            await stranger.Change(("stealth", 0));
            await visit.Change(visit.Player, ("stealth", 0));
            await visit.Game.Frames();
            Assert.Equal((1, 1), (OpacityOf(stranger.Model), OpacityOf(visit.Player.SceneObject!)));
        });

    [Fact]
    public void A_large_creature_between_camera_and_player_is_seen_through_but_not_its_name() => ToTheWorld(async visit =>
    {
        // This points from the player to the camera along the ground with length 1. Twice that
        // puts the creature in the way, and minus twice puts it behind the player.
        var back = (Camera.Main!.Object.Position - visit.Player.Position).Flat.Normalised;
        foreach (var (away, isWhole) in new[] { (back * 2, false), (back * -2, true) })
        {
            var body = (await visit.Meet("Creatures/Colossus", away, 0)).SceneObject!;
            await visit.Game.Seconds(1.5);
            var name = body.Get<SelvaneMobName>()!.NameRichLabel!;
            var skin = body.GetInChildren<MeshRenderer>()!;
            Assert.Equal((isWhole, 1), (skin.Opacity == 1, name.Opacity));
        }
    });

    [Fact]
    public void A_server_that_knows_no_stealth_is_told_of_once() => Dressed.Play([], async (visit, _) =>
    {
        await visit.Game.Seconds(3);
        Assert.Single(Log.Recent, line => line.Text == "stealth is not defined");
    });

    [Fact]
    public void A_model_may_dissolve_by_a_value_of_its_shader_while_others_of_its_material_stay() => ToTheYard(async visit =>
    {
        var mist = new Material("Lit");
        // The shared material stays at 0 throughout, so a change seen on the wraith must come from
        // its own overrides.
        mist.Set("_Solid", 0f);
        Resources.Add("Wraith", new Template("Wraith", root =>
        {
            root.Add<MeshRenderer>().Material = mist;
            root.Add<SelvaneMobStealth>(fade =>
            {
                // With both alpha fades off, opacity has to stay at 1 and the shader value alone
                // carries the fade.
                fade.useSpawnAlphaColor = fade.useDespawnAlphaColor = false;
                fade.shaderSpawnParam = fade.shaderDespawnParam = "_Solid";
            });
        }));
        var wraith = (await visit.Meet("Wraith", new(0, 0, 3), 0)).SceneObject!.Get<Renderer>()!;
        await visit.Game.Seconds(2);
        Assert.Equal((1, 0, 1), (MathF.Round(wraith.Overrides.Float("_Solid"), 3), mist.Float("_Solid"), wraith.Opacity));
        wraith.Object.Send("despawn");
        await visit.Game.Seconds(1);
        // One second brings the value about halfway down from 1.
        Assert.InRange(wraith.Overrides.Float("_Solid"), 0.4f, 0.6f);
    });

    [Fact]
    public void The_plain_fade_keeps_its_time_when_frames_are_longer_than_its_steps() => ToTheYard(async visit =>
    {
        Resources.Add("Crate", new Template("Crate", root =>
        {
            _ = root.Add<MeshRenderer>();
            _ = root.Add<SelvaneMobDespawn>();
        }));
        var crate = await visit.Meet("Crate", new(0, 0, 3), 0);
        // At 1.9 seconds the fade must already be complete. One that advanced a single step per
        // long frame would lag behind.
        await visit.Game.Seconds(1.9);
        Assert.Equal(1, crate.SceneObject!.Get<Renderer>()!.Opacity);
        crate.SceneObject.Send("despawn");
        await visit.Game.Seconds(1.9);
        Assert.Equal(0, crate.SceneObject.Get<Renderer>()!.Opacity);
    });
}
