/*
 * Checks clips as the ClipMixer plays them and as PoseAt sets them directly. The marks on a clip
 * must be told once a pass, in order, whatever the speed or direction, both to the Passed event
 * and to components beside the skeleton. Other tests check poses on bodies of different size,
 * clips renamed to a new ground speed, and clips whose path moves the body.
 */
using static Tests.Animation.Bodies;

namespace Tests.Animation;

public class ClipTests
{
    /// <summary>
    /// At speed 50 a frame covers 50 / 30 = 1.67 seconds of the clip: 0, 0.5 and 1 in the first
    /// round, then 0 and 0.5 in the next. Backwards from 1, the looping clip tells 0 first, because
    /// its end and its start are the same moment. A start at 0.6 leaves only the mark at 1.
    /// </summary>
    [Theory]
    // One second long, with marks at 0, 0.5 and 1. Frames take a thirtieth of a second.
    [InlineData(true, 1f, 0f, 2.01f, "0 0.5 1 0 0.5 1 0")]
    [InlineData(true, 50f, 0f, 0.04f, "0 0.5 1 0 0.5")]
    [InlineData(true, -1f, 1f, 1.01f, "0 1 0.5 0 1")]
    [InlineData(false, 1f, 0f, 3f, "0 0.5 1")]
    [InlineData(false, 50f, 0f, 0.1f, "0 0.5 1")]
    [InlineData(false, -1f, 1f, 3f, "1 0.5 0")]
    [InlineData(false, 1f, 0.6f, 3f, "1")]
    public void Each_pass_tells_each_mark_once_however_long_the_frames(bool loops, float speed, float from,
        float seconds, string expected) => Play(async game =>
    {
        var body = Body();
        var told = new List<string>();
        body.Passed += mark => told.Add(mark.Text);
        var state = body.Add<ClipMixer>().Play(Still("Clip", 0, 1, loops).WithMarks(0, 0.5f, 1));
        state.Time = from;
        state.Speed = speed;
        await game.Seconds(seconds);
        Assert.Equal(expected, string.Join(' ', told));
    });

    /// <summary>
    /// The mark carries the name "OnMark", which finds the method here, and its text becomes the
    /// argument.
    /// </summary>
    sealed class Listener : Component
    {
        public string? Got;
        [Notice] void OnMark(string text) => Got = text;
    }

    [Fact]
    public void Components_beside_the_skeleton_hear_of_marks_but_not_from_a_clip_that_was_broken_off() => Play(async game =>
    {
        var body = Body();
        var listener = body.Add<Listener>();
        var mixer = body.Add<ClipMixer>();
        mixer.Play(Still("Blow", 0).WithMarks(0.5f));
        await game.Seconds(0.4);
        // Blow is broken off at 0.4 and fades for 0.3 seconds, so its mark at 0.5 falls within the
        // fade and must stay unheard.
        mixer.Play(Still("Flinch", 0), 0.3f);
        await game.Seconds(0.6);
        Assert.Null(listener.Got);
        mixer.Play(Still("Blow", 0).WithMarks(0.5f));
        await game.Seconds(0.6);
        Assert.Equal("0.5", listener.Got);
    });

    [Fact]
    public void A_pose_goes_onto_a_tree_without_a_player_and_onto_bodies_of_any_size() => Play(async game =>
    {
        var clip = Along("Step", false, 0, 1, 2);
        var tree = new SceneObject("Tree");
        // At ten frames a second, 0.15 seconds is frame 1.5, halfway between X = 1 and X = 2.
        clip.PoseAt(0.15f, tree.Child("b_Hips").Parent!);
        Assert.Equal(new(1.5f, 1, 0), tree.Find("b_Hips")!.LocalPosition);
        var child = Body(0.5f);
        // Time 9 is past the end, so the last frame holds with X = 2. The body is half as large,
        // which makes it 1, and its height 0.5.
        clip.PoseAt(9, child.Object);
        Assert.Equal(new(1, 0.5f, 0), child.Bone().LocalPosition);
    });

    [Fact]
    public void A_renamed_clip_keeps_step_with_another_ground_speed()
    {
        // One second at speed 2 covers 2 units. At speed 4 the same way takes 0.5 seconds, and the
        // mark moves from 0.5 to 0.25.
        var walk = new Clip("Walk", 30, 30, true) { GroundSpeed = 2, Events = [new(0.5f, "Step")] };
        var quick = walk.As("PC_DEV_WLK", 4);
        Assert.Equal((0.5f, 4f, 0.25f), (quick.Length, quick.GroundSpeed, quick.Events[0].Time));
    }

    [Fact]
    public void A_clip_with_a_path_hands_the_way_to_whoever_moves_the_body() => Play(async game =>
    {
        var body = Body();
        // Eleven points bound ten frames, so one pass leads a whole unit along Z in one second.
        var clip = new Clip("Lunge", 10, 10, true) { Path = [.. Enumerable.Range(0, 11).Select(i => new Vector3(0, 0, i * 0.1f))] };
        body.Add<ClipMixer>().Play(clip);
        await game.Seconds(0.5);
        Assert.Equal(Vector3.Zero, body.Object.Position);
        body.FollowsPath = true;
        // A quarter turn about Y makes the path's Z the world's X. Two seconds are two passes and
        // 2 units, with no jump back when the clip starts over.
        body.Object.Angles = new(0, 90, 0);
        var start = body.Object.Position;
        await game.Seconds(2);
        Assert.Equal(2, (body.Object.Position - start).X, 1);
        var way = Vector3.Zero;
        // Once somebody listens to Carried, the steps go to the listener and the body itself stays
        // where it is.
        body.Carried += step => way += step;
        start = body.Object.Position;
        await game.Seconds(1);
        Assert.Equal(start, body.Object.Position);
        Assert.Equal(1, way.X, 1);
    });
}
