/*
 * Tests the player of baked vertex animation by the three values it hands to the shader: two rows
 * of the frame texture and the blend between them. Make builds a body with a small clip table and
 * Shown reads the values back from the renderer's overrides. The last test lets a state machine
 * lead the player through a bridge.
 */
namespace Tests.Animation;

public class VATPlayerTests
{
    static VATPlayer Make()
    {
        var body = new SceneObject("Body");
        body.Add<MeshRenderer>();
        // The numbers after the name are the first row and the count of rows. "M_STD" is listed
        // twice on purpose of the lookup: the first entry must win, so rows from 90 on must not
        // appear.
        return body.Add<VATPlayer>(player => player.clips = [new("M_STD", 5, 10, 1 / 3f), new("M_DIE", 15, 10, 1 / 3f), new("M_STD", 90, 2, 1)]);
    }

    static (float A, float B, float Blend) Shown(VATPlayer player)
    {
        var values = player.Get<MeshRenderer>()!.Overrides;
        return (values.Float("_FrameA"), values.Float("_FrameB"), MathF.Round(values.Float("_Blend"), 3));
    }

    /// <summary>
    /// A loop spreads its pass over 10 rows and wraps: 0.95 is row 9.5, between 14 and 5 again, and
    /// -0.25 counts as 0.75. A clip without a loop spreads over the 9 gaps between its rows: 0.5 is
    /// 4.5, between 19 and 20, and 1 rests on row 24.
    /// </summary>
    [Theory]
    [InlineData("M_STD", 0.05f, true, 5, 6, 0.5f)]
    [InlineData("M_STD", 0.95f, true, 14, 5, 0.5f)]
    [InlineData("M_STD", 1f, true, 5, 6, 0)]
    [InlineData("M_STD", -0.25f, true, 12, 13, 0.5f)]
    [InlineData("M_DIE", 1f, false, 24, 24, 0)]
    [InlineData("M_DIE", 0.5f, false, 19, 20, 0.5f)]
    public void A_clip_can_be_shown_at_any_point(string clip, float at, bool loop, float a, float b, float blend) => Play(async game =>
    {
        var player = Make();
        player.externalDrive = true;
        player.SetFrameByClip(clip, at, loop);
        // An unknown clip must leave the values as they were.
        player.SetFrameByClip("M_RUN", 0, true);
        Assert.Equal((a, b, blend), Shown(player));
    });

    [Fact]
    public void A_clip_fades_in_tells_its_end_once_and_holds_it() => Play(async game =>
    {
        var player = Make();
        var ends = new List<string>();
        player.OnClipComplete = ends.Add;
        Assert.False(player.Play("M_RUN", true));
        Assert.True(player.Play("M_STD", true));
        await game.Frames(3);
        Assert.True(player.Play("M_STD", true));
        player.Play("M_DIE", false);
        await game.Frames(3);
        var (a, b, blend) = Shown(player);
        // During the fade the first row comes from the old clip and the second from the new one.
        Assert.True(a is >= 5 and < 15 && b is >= 15 and < 25 && blend is > 0 and < 1);
        await game.Seconds(1);
        Assert.Equal((24, 24, 0), Shown(player));
        // The looping clip reports no end, and the held one reports it a single time.
        Assert.Equal(["M_DIE"], ends);
    });

    [Fact]
    public void A_state_machine_leads_a_baked_body_and_hears_of_its_death() => Play(async game =>
    {
        var player = Make();
        Resources.Add("Clips/M_DIE", new Clip("M_DIE", 30, 10, false));
        player.Object.Add<Skeleton>();
        var animator = player.Object.Add<Animator>(animator => animator.Table =
            StateTable.Parse("Test", """{ "parameters": {}, "states": { "Die": { "clip": "M_DIE" } }, "transitions": [] }"""));
        var deaths = 0;
        player.Object.Add<VATAnimatorBridge>(bridge => bridge.OnDeathPoseReached = () => deaths++);
        await game.Seconds(1);
        Assert.Equal((24, 24, 0), Shown(player));
        animator.Play("Die");
        await game.Seconds(1);
        // "Die" is the state the machine starts in, which gives the first death; playing it anew
        // gives the second.
        Assert.Equal(2, deaths);
    });
}
