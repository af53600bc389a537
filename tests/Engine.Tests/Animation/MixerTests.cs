/*
 * Checks how clips are mixed on a single bone, whose X position tells which clip has how much say.
 * Most cases give a ClipMixer clips that hold the bone at a constant X, let game time pass and
 * read the bone or the returned state. The others cover a blend led by a speed, a state machine
 * that shares the body with a mixer, and the ClipPlayer that is driven by clip names.
 */
using static Tests.Animation.Bodies;

namespace Tests.Animation;

public class MixerTests
{
    [Fact]
    public void Clips_fade_into_each_other_and_the_old_one_leaves() => Play(async game =>
    {
        var body = Body();
        var mixer = body.Add<ClipMixer>();
        Clip left = Still("Left", -1), right = Still("Right", 1);
        mixer.Play(left);
        await game.Frames(2);
        Assert.Equal(-1, body.Bone().LocalPosition.X, 3);
        var state = mixer.Play(right, 0.3f);
        await game.Seconds(0.15);
        // Halfway through a 0.3 s fade the bone is midway between -1 and 1, give or take a frame.
        Assert.Equal(0, body.Bone().LocalPosition.X, 0.15f);
        Assert.InRange(state.Weight, 0.4f, 0.6f);
        // The old clip still has weight here, but a clip that is fading out no longer counts as
        // playing.
        Assert.False(mixer.IsPlaying(left));
        Assert.True(mixer.IsPlaying(right));
        await game.Seconds(0.3);
        // Once the fade is over the old state is dropped from the list, which leaves the new one
        // alone.
        Assert.Equal([state], mixer.States);
        Assert.Equal(1, body.Bone().LocalPosition.X, 3);
    });

    [Theory]
    [InlineData(FadeMode.Continue, 1, 0.6f)]
    [InlineData(FadeMode.FixedSpeed, 1, 0.6f)]
    [InlineData(FadeMode.FromStart, 2, 0.1f)]
    public void Playing_a_clip_again_goes_on_or_starts_anew_over_its_own_pass(FadeMode mode, int states, float time) => Play(async game =>
    {
        var mixer = Body().Add<ClipMixer>();
        var clip = Still("Clip", 0);
        mixer.Play(clip);
        await game.Seconds(0.5);
        var state = mixer.Play(clip, 0.4f, mode);
        await game.Seconds(0.1);
        // FromStart adds a second state beside the old one, which is still fading out 0.1 s into a
        // 0.4 s fade. The other modes keep the one state, whose time runs on to 0.5 + 0.1 = 0.6 s.
        Assert.Equal(states, mixer.States.Count);
        Assert.Equal(time, state.Time, 0.07f);
    });

    [Fact]
    public void The_first_clip_fades_in_from_the_pose_it_finds() => Play(async game =>
    {
        var body = Body();
        body.Bone().LocalPosition = new(5, 1, 0);
        body.Add<ClipMixer>().Play(Still("Clip", 1), 1);
        await game.Frames(2);
        // The fade from 5 to 1 takes a second, so after two frames the bone has hardly left 5.
        // Starting at the full weight of the clip would put it at 1 at once.
        Assert.InRange(body.Bone().LocalPosition.X, 4.5f, 5);
        await game.Seconds(1.1);
        Assert.Equal(1, body.Bone().LocalPosition.X, 3);
    });

    [Fact]
    public void A_mixer_takes_the_body_from_its_state_machine_and_gives_it_back() => Play(async game =>
    {
        // The table below names its clip "Idle", which is looked up under this path.
        Resources.Add("Clips/Idle", Still("Idle", 3));
        var body = Body();
        body.Add<Animator>(animator => animator.Table =
            StateTable.Parse("Test", """{ "parameters": {}, "states": { "Idle": { "clip": "Idle" } }, "transitions": [] }"""));
        await game.Frames(2);
        Assert.Equal(3, body.Bone().LocalPosition.X, 3);
        var mixer = body.Add<ClipMixer>();
        mixer.Play(Still("Seat", 7));
        await game.Frames(2);
        Assert.Equal(7, body.Bone().LocalPosition.X, 3);
        // The mixer is paused before it goes, so the state machine must get the body back even
        // from a mixer that stands still.
        mixer.Paused = true;
        mixer.DestroyNow();
        await game.Frames(2);
        Assert.Equal(3, body.Bone().LocalPosition.X, 3);
    });

    [Fact]
    public void Walking_and_running_keep_step_and_speed_at_every_value_between() => Play(async game =>
    {
        var mixer = Body().Add<ClipMixer>();
        var blend = new ClipBlend();
        var stand = blend.Add(Still("Stand", 0, 3), 0, inStep: false);
        // Walk lasts 30 frames at 30 a second, so 1 s and 2 m a stride; Run lasts 18 frames, so
        // 0.6 s and 3 m.
        var walk = blend.Add(new("Walk", 30, 30, true) { GroundSpeed = 2 }, 2);
        var run = blend.Add(new("Run", 30, 18, true) { GroundSpeed = 5 }, 5);
        mixer.Play(blend);
        blend.Value = 3.5f;
        await game.Seconds(2);
        Assert.Equal(walk.NormalTime, run.NormalTime, 3);
        // 3.5 lies midway between the places of Walk (2) and Run (5), so they share the weight and
        // Stand gets none.
        Assert.Equal((0f, 0.5f, 0.5f), (stand.Weight, walk.Weight, run.Weight));
        // A stride is as long as the mix of both strides, so it must take that long at 3.5 m/s.
        Assert.Equal((2 * 1 + 5 * 0.6f) / 2 / 3.5f, blend.Length, 3);
        // Beyond the last place Run plays alone, and 0.6 s is one pass of it. NormalTime goes on
        // counting past 1, so the difference is a whole pass.
        blend.Value = 9;
        var before = run.NormalTime;
        await game.Seconds(0.6);
        Assert.Equal(1, run.NormalTime - before, 0.1f);
    });

    [Fact]
    public void Shifts_made_after_animation_do_not_add_up_on_bodies_that_are_moved_rarely() => Play(async game =>
    {
        var body = Body();
        body.EveryFrames = 4;
        body.Add<ClipMixer>().Play(Still("Clip", 1));
        body.Add<Shifter>(shifter => shifter.Bone = body.Bone());
        await game.Frames(20);
        // The clip gives 1 and the shift adds 1. If shifts piled up in the frames between two
        // animation steps, the bone would go on to 3 and further.
        Assert.Equal(2, body.Bone().LocalPosition.X, 3);
    });

    sealed class Shifter : Component
    {
        public SceneObject Bone = null!;
        /// <summary>
        /// Adding to the position works because the bone is put back to the pose of the clip before
        /// the next shift.
        /// </summary>
        protected internal override void OnLateFrame() => Bone.LocalPosition += Vector3.Right;
    }

    [Fact]
    public void The_plain_player_fades_by_name_holds_its_end_and_plays_backwards() => Play(async game =>
    {
        var body = Body();
        var player = body.Add<ClipPlayer>(player => player.Clips = [Still("Idle", 0), Along("Jump", false, 0, 1, 2, 3, 4)]);
        Assert.False(player.Play("Dance"));
        player.Play("Idle");
        player.SetEnd("Jump", ClipEnd.Hold);
        player.CrossFade("Jump", 0.1f);
        await game.Seconds(1);
        Assert.Equal("Jump", player.Current?.Name);
        Assert.Equal(4, body.Bone().LocalPosition.X, 3);
        // The held clip stands at its end, X = 4, so a negative speed takes it back to its first
        // key and holds it there.
        player.SetSpeed("Jump", -1);
        await game.Seconds(1);
        Assert.Equal(0, body.Bone().LocalPosition.X, 3);
        player.SetSpeed("Jump", 1);
        player.SetEnd("Jump", ClipEnd.Once);
        player.Play("Jump");
        await game.Seconds(1);
        // A clip that ends with Once leaves the player without a current clip, whereas Hold kept
        // "Jump" current above.
        Assert.Null(player.Current);
    });
}
